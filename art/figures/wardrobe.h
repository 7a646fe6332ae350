/*
 * Names the pieces a figure can wear or grow, grouped by where they sit: hair, beards, headgear,
 * clothes, things on the back and things on the arms. They share one signature, the scene to add
 * to and the look of the wearer, so a piece can be handed over by name as a value. The bust in
 * action_things.cpp does so: it sets .hairdo to shortHair and .hat to wingedHelmet.
 */
#pragma once

#include "art/figures/look.h"

namespace qv
{

// On the head.
void shortHair(Scene& s, const Look& l);
void longHair(Scene& s, const Look& l);
void ponytail(Scene& s, const Look& l);
void braids(Scene& s, const Look& l);
void sideBraid(Scene& s, const Look& l);
void flamingHair(Scene& s, const Look& l);
void bun(Scene& s, const Look& l);
void mohawk(Scene& s, const Look& l);
void topknot(Scene& s, const Look& l);
void fringe(Scene& s, const Look& l);     // below hats and hoods
void longFringe(Scene& s, const Look& l); // the same with long hair

// Beards have the same signature as hair and hats, so the compiler does not notice when one is
// handed over in place of another.
void moustache(Scene& s, const Look& l);
void braidedBeard(Scene& s, const Look& l);
void fullBeard(Scene& s, const Look& l);
void longBeard(Scene& s, const Look& l);
void goatee(Scene& s, const Look& l);

void crestedHelmet(Scene& s, const Look& l);
void kettleHat(Scene& s, const Look& l);
void knightHelmet(Scene& s, const Look& l);
void wingedHelmet(Scene& s, const Look& l);
void hornedHelmet(Scene& s, const Look& l);
void pointedHat(Scene& s, const Look& l);
void hood(Scene& s, const Look& l);
void crown(Scene& s, const Look& l);
void circlet(Scene& s, const Look& l);
void leafWreath(Scene& s, const Look& l);
// An emblem in emblems.cpp has this name too, but takes the scene alone. It lives in an inner
// namespace, where its name hides this one.
void antlers(Scene& s, const Look& l);
void wolfHood(Scene& s, const Look& l);
void boneMask(Scene& s, const Look& l);
void feathers(Scene& s, const Look& l);
void mitre(Scene& s, const Look& l);
void goggles(Scene& s, const Look& l);
void headband(Scene& s, const Look& l);
void turban(Scene& s, const Look& l);
void featherHat(Scene& s, const Look& l);
void scarfMask(Scene& s, const Look& l);
void demonHorns(Scene& s, const Look& l);
void beret(Scene& s, const Look& l);

// On the trunk.
void tunic(Scene& s, const Look& l);
void robe(Scene& s, const Look& l);
void gown(Scene& s, const Look& l);
void shortDress(Scene& s, const Look& l);
void leafSkirt(Scene& s, const Look& l);
void furKilt(Scene& s, const Look& l); // and a bare chest

void breastplate(Scene& s, const Look& l);
void belts(Scene& s, const Look& l); // crossed over the chest
void furCollar(Scene& s, const Look& l);
void leafCollar(Scene& s, const Look& l);
void boneNecklace(Scene& s, const Look& l);
void sunTabard(Scene& s, const Look& l);
void apron(Scene& s, const Look& l);

void cape(Scene& s, const Look& l);
void royalCape(Scene& s, const Look& l); // with a collar of fur
void quiver(Scene& s, const Look& l);
void wings(Scene& s, const Look& l); // of a sprite
void darkWings(Scene& s, const Look& l);

// On both arms.
void plateShoulder(Scene& s, const Look& l);
void spikedShoulder(Scene& s, const Look& l);
void leafShoulder(Scene& s, const Look& l);
void furShoulder(Scene& s, const Look& l);
void puffedShoulder(Scene& s, const Look& l);
void metalBracer(Scene& s, const Look& l);

} // namespace qv

#pragma once

#include "art/figures/look.h"

namespace qv
{

// What only one hero wears or holds, so that he is never taken for a soldier.

// On the head.
void sunHalo(Scene& s, const Look& l);
void leafCrown(Scene& s, const Look& l);
void greatAntlers(Scene& s, const Look& l);
void boneCrown(Scene& s, const Look& l);
void ramHelmet(Scene& s, const Look& l);
void iceCrown(Scene& s, const Look& l);

// On the trunk and the shoulders.
void cuirass(Scene& s, const Look& l);
void warBanner(Scene& s, const Look& l); // and a cape
void ribFan(Scene& s, const Look& l);
void iceCollar(Scene& s, const Look& l); // and a cape
void flyingScarf(Scene& s, const Look& l);
void greatPauldron(Scene& s, const Look& l);
void tuskPauldron(Scene& s, const Look& l);
void leafPauldron(Scene& s, const Look& l);

// In the hands, see arms.h.
void gateStaff(Scene& s, const Look& l);
void oathSword(Scene& s, const Look& l);
void crownShield(Scene& s, const Look& l);
void moonBow(Scene& s, const Look& l);
void starArrow(Scene& s, const Look& l);
void groveStaff(Scene& s, const Look& l);
void huntingHorn(Scene& s, const Look& l);
void warAxe(Scene& s, const Look& l);
void totem(Scene& s, const Look& l);
void towerShield(Scene& s, const Look& l);
void mace(Scene& s, const Look& l);
void stormHammer(Scene& s, const Look& l);
void emberBlade(Scene& s, const Look& l);
void dragonLantern(Scene& s, const Look& l);
void sickle(Scene& s, const Look& l);
void frostStaff(Scene& s, const Look& l);
void iceShards(Scene& s, const Look& l);

} // namespace qv

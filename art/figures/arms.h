#pragma once

#include "art/figures/look.h"

namespace qv
{

// What hands hold. It goes through the fist at 0, 0, 0 and points up, its edge forward.
void sword(Scene& s, const Look& l);
void greatSword(Scene& s, const Look& l);
void elvenBlade(Scene& s, const Look& l);
void axe(Scene& s, const Look& l);
void club(Scene& s, const Look& l);
void spear(Scene& s, const Look& l);
void lance(Scene& s, const Look& l);
void glaive(Scene& s, const Look& l);
void bow(Scene& s, const Look& l);
void arrow(Scene& s, const Look& l);
void orbStaff(Scene& s, const Look& l);
void leafStaff(Scene& s, const Look& l);
void sunStaff(Scene& s, const Look& l);
void skullStaff(Scene& s, const Look& l);
void drumstick(Scene& s, const Look& l);
void lantern(Scene& s, const Look& l);
void pickaxe(Scene& s, const Look& l);

void openHand(Scene& s, const Look& l); // in place of the fist
void roundShield(Scene& s, const Look& l);
void kiteShield(Scene& s, const Look& l);
void leafShield(Scene& s, const Look& l);
void skullShield(Scene& s, const Look& l);
void spellBook(Scene& s, const Look& l);
void flame(Scene& s, const Look& l); // above the open hand
void flask(Scene& s, const Look& l);
void bomb(Scene& s, const Look& l);
void rolledScroll(Scene& s, const Look& l);
void purse(Scene& s, const Look& l);

} // namespace qv

/*
 * Declares the builders of things shown on buttons and a few glossy colours they share. A builder
 * adds its parts to the scene it is given and returns nothing, so builders can be called inside a
 * group to make parts of larger pictures. Those that take just a Scene can be listed by name as an
 * icon.
 */
#pragma once

#include "art/figures/look.h"

/// What buttons show. Each faces y, as an item does, and is about 1 high.
namespace qv::items::menu
{

// Inline, so that all files including this header share one object of each colour.
inline const Material red = smooth(rgb(0xE0342C), 0.5f), blue = smooth(rgb(0x2F6FD8), 0.5f),
                      green = smooth(rgb(0x5CC226), 0.6f), white = smooth(rgb(0xFFF8EA), 0.3f);

// at works on top of a fixed turn towards the viewer, and the gaze in look is replaced.
void head(Scene& s, const Place& at, Look look);
void shield(Scene& s, const Material& rim, const Material& field);

// Of the city's screen.
void crossedSwords(Scene& s);
void shieldAndFlag(Scene& s);
void hammerAndSaw(Scene& s);
void soldier(Scene& s);
void king(Scene& s);
void builder(Scene& s);
void friends(Scene& s);
void warFlags(Scene& s);
void guildBanner(Scene& s);
void tower(Scene& s);

void taskList(Scene& s);
void calendar(Scene& s);
void stall(Scene& s);
void cog(Scene& s);
void knapsack(Scene& s);
void trophy(Scene& s);
void speech(Scene& s);
void letter(Scene& s);
void royalCrown(Scene& s);
void treasureMap(Scene& s);
void lantern(Scene& s);

void arrowUp(Scene& s);
void arrowsAhead(Scene& s);
void information(Scene& s);
void tick(Scene& s);
// Also drawn small, as the mark on treasureMap.
void cross(Scene& s);

// Of the menu of a building and of lines of text, see action_things.cpp.
void clock(Scene& s, const Material& rim);
void clockDone(Scene& s);
void wingedBoot(Scene& s);
void wingedBoots(Scene& s);
void cageWithHead(Scene& s);
void openPadlock(Scene& s);
void cuffs(Scene& s);
void brokenChain(Scene& s);
void grabbingGlove(Scene& s);
void spyglass(Scene& s);
void torch(Scene& s);
void goldKey(Scene& s);
void towerShield(Scene& s);
void twoShields(Scene& s);
void towerLeft(Scene& s);
void towerRelieved(Scene& s);
void kingUp(Scene& s);
void heroBust(Scene& s);
void kingReplaced(Scene& s);
void soldierReplaced(Scene& s);
void wingedHeart(Scene& s);
void horn(Scene& s);
void handshake(Scene& s);
void openBook(Scene& s);
void anvilAndHammer(Scene& s);
void brew(Scene& s);
void sandglass(Scene& s);
void warning(Scene& s);
void wallRow(Scene& s);
void turnedWall(Scene& s);
void closedPadlock(Scene& s);
void magnifier(Scene& s);
void target(Scene& s);
void bowAndArrow(Scene& s);
void pencil(Scene& s);

} // namespace qv::items::menu

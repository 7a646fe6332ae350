#pragma once

#include "art/solid/scene.h"

/// What the buttons of the city's screen show. Each faces y, as an item does, and is about 1 high.
namespace qv::items::menu
{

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

void arrowUp(Scene& s);
void arrowsAhead(Scene& s);
void information(Scene& s);
void tick(Scene& s);
void cross(Scene& s);

} // namespace qv::items::menu

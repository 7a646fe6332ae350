#pragma once

#include "client/rules/map_id.h"
#include "client/tables/guide_type.h"

#include <cstdint>
#include <string>

/// What the server knows of the tutorial.
namespace qv::server
{

class Building;
class Player;

bool isInTutorial(const Player& player);
/// How far a step is along the chain, from 1 on; 0 for one that it does not lead to.
int placeInTutorial(int64_t step);
/// Soldiers with whom it teaches: those whom he trains, and the archers who join him.
int64_t tutorialFighter(int nation);
int64_t tutorialArcher(int nation);
inline constexpr int64_t archersWhoJoin = 16;
/// The sign that counts those whom he has trained.
inline const std::string trainedInTutorial = std::to_string(GuideType::trainSoldiers);

/// Whether finishing this work at once is a present: that of his first buildings, of the next main city, and
/// of the soldiers whom he has to train.
bool tutorPaysFor(const Building& work);

/// Takes a new player's record to where it is while he is at this step.
void leadTo(Player& player, int64_t step);

} // namespace qv::server

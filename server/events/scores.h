#pragma once

#include "server/call.h"
#include "server/events/calendar.h"

/// How players do in activities. What one has of an activity is `secret.activities.KEY`:
///     {start, is_init, stage_award [claimed], before {task: how often he had done it by then}, head_start,
///      final: his score, once it is over; last {start, final}: of the one before}
namespace qv::server
{

/// Begins those that he has not met yet, sends him what those have brought that are over, and tells his
/// client of stages that he has reached.
void keepActivities(Call& call, Player& player);

int64_t scoreOf(const Player& player, const Activity& activity);
struct Score {
    int64_t points = 0;
    std::string uid;
};
/// Of all who have enough for a place, from the best: `player` as he is now, others as last saved.
std::vector<Score> scoresIn(Call& call, const Player& player, const Activity& activity);
/// How many stages he may claim.
int64_t claimableIn(const Player& player, const Activity& activity);

/// For a player who is made: he has been at it for a while.
void joinActivities(Player& player);

} // namespace qv::server

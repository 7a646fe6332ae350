#pragma once

#include "client/tables/rows/season_award_row.h"
#include "server/call.h"

/// Trophies, and the season whose tracks follow them: `activity_slave` of the record.
namespace qv::server
{

/// Answers the change, which never takes him below 0. His best count is kept, and that of the season.
int64_t changeTrophies(Player& player, int64_t change);
/// Ends the season when it is over, and begins the next.
void keepSeason(Call& call, Player& player);
/// For a player who is made: he has claimed what he reached long ago.
void joinSeason(Player& player);
Award awardOf(const SeasonAwardRow& row);
/// The player's track as the client gets it, with the heroes and things that each stage shows.
Value seasonTrack();

} // namespace qv::server

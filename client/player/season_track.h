#pragma once

#include "client/tables/award.h"

#include <optional>
#include <string>
#include <vector>

namespace qv
{

/// A tier of a season's track, counted from 1. The first is only where the track starts.
struct SeasonTier {
    int64_t number = 0;
    int64_t trophy_min = 0;
    bool isStage = false; // is celebrated, and has no award
    bool isPlain = false; // has no numeral within its stage
    int64_t stage_index = 0;
    std::optional<Award> award;
    // What a stage shows: of the player's track, and of a hero's.
    std::vector<int64_t> show_hero;
    std::vector<Value> show_items;
    std::vector<std::string> head_bg; // badge, frame, and one that is not drawn
};
using SeasonTrack = std::vector<SeasonTier>;

/// A tier of the player's track as the server has sent it; nothing beyond the last.
Value tierOfPlayer(int64_t number);
/// The first of its things, else coins, wood or diamonds.
std::optional<Award> awardOfTier(const Value& tier);

/// Empty until the server has sent it.
SeasonTrack playersTrack();
/// All heroes have the same tiers; the awards are those of `hero`, if any.
SeasonTrack heroTrack(int64_t hero = 0);

/// The number of the highest tier reached, at least 1.
int64_t tierAt(const SeasonTrack& track, int64_t trophies);
/// 1 on an empty track.
int64_t stageAt(const SeasonTrack& track, int64_t trophies);
/// How much of the way from a tier to the next is done, from 0 to 1.
double shareToNext(const SeasonTrack& track, int64_t tier, int64_t trophies);
std::vector<SeasonTier> stagesOf(const SeasonTrack& track);
/// "Ⅰ" to "Ⅻ", and plain figures above: the place of a tier within its stage.
std::string numeralOf(const SeasonTrack& track, const SeasonTier& tier);

} // namespace qv

/*
 * Builds the season's reward tracks, the player's from a global configuration and a hero's from a
 * table, and tells where a number of trophies stands on them. Both builders give the same kind of
 * tier list, so the functions for position, stage and numeral take either. They rely on tiers in
 * ascending order of trophy_min and on tier numbers that count from 1.
 */
#include "client/player/season_track.h"

#include "client/player/record/reading.h"
#include "client/rules/figure.h"
#include "client/runtime/session/globals.h"
#include "client/tables/current.h"
#include "client/tables/rows/season_award_row.h"

#include <algorithm>

namespace qv
{

namespace
{

enum Type { pays = 0, opensStage = 1, paysPlain = 2 };

} // namespace

// A list counts from 0 and a map is keyed by the number as text, so tier 1 is rows[0] or
// rows["1"].
Value tierOfPlayer(int64_t number)
{
    const Value& rows = globals().SeasonAwardConfig;
    return rows.isList() ? rows[static_cast<size_t>(number - 1)] : rows[std::to_string(number)];
}

// A tier gives one award at most: the first entry of award_item, or else the first of coin, wood
// and credits that is not 0.
std::optional<Award> awardOfTier(const Value& row)
{
    if (const Value& first = row["award_item"][0]; first.isList())
        return Award{first[0], figureOf(first[1])};
    for (const char* resource : {"coin", "wood", "credits"})
        if (const int64_t count = figureOf(row[resource]); count != 0)
            return Award{resource, count};
    return {};
}

SeasonTrack playersTrack()
{
    SeasonTrack track;
    // Reads on until a number has no map, so a gap in the numbering ends the track there.
    for (Value row; (row = tierOfPlayer(std::ssize(track) + 1)).isMap();) {
        const int64_t type = checkint(row["type"]);
        track.push_back({.number = std::ssize(track) + 1,
                         .trophy_min = figureOf(row["trophy_min"]),
                         .isStage = type == opensStage,
                         .isPlain = type == paysPlain,
                         .stage_index = checkint(row["stage_index"]),
                         .award = awardOfTier(row),
                         .show_hero = record::readNumbers(row["show_hero"]),
                         .show_items = row["show_items"].items()});
    }
    return track;
}

SeasonTrack heroTrack(int64_t hero)
{
    const std::string id = std::to_string(hero);
    SeasonTrack track;
    for (const SeasonAwardHeroRow& row : tableOf<SeasonAwardHeroRow>()) {
        SeasonTier tier{.number = row.number,
                        .trophy_min = row.trophy_min,
                        .isStage = row.type == opensStage,
                        .isPlain = true,
                        .stage_index = row.stage_index,
                        .head_bg = row.head_bg};
        if (const auto awards = row.awards.find(id); awards != row.awards.end() && !awards->second.empty())
            tier.award = awards->second.front();
        track.push_back(std::move(tier));
    }
    return track;
}

// The index of the first tier still out of reach equals the number of the last one reached: with
// minimums 0, 100 and 200, 150 trophies give 2. Below the first minimum the result is still 1.
int64_t tierAt(const SeasonTrack& track, int64_t trophies)
{
    const auto next =
        std::ranges::find_if(track, [&](const SeasonTier& tier) { return tier.trophy_min > trophies; });
    return std::max<int64_t>(next - track.begin(), 1);
}

int64_t stageAt(const SeasonTrack& track, int64_t trophies)
{
    return track.empty() ? 1 : std::max<int64_t>(atLevel(track, tierAt(track, trophies)).stage_index, 1);
}

// The track must not be empty, because back() is read for the last tier. Between 100 and 200, 150
// trophies give 0.5; equal minimums give 0 or 1 instead of a division by 0.
double shareToNext(const SeasonTrack& track, int64_t tier, int64_t trophies)
{
    if (tier >= std::ssize(track))
        return trophies >= track.back().trophy_min ? 1 : 0;
    const int64_t from = atLevel(track, tier).trophy_min, to = atLevel(track, tier + 1).trophy_min;
    const double share = to > from ? static_cast<double>(trophies - from) / static_cast<double>(to - from)
                                   : double(trophies >= to);
    return std::clamp(share, 0.0, 1.0);
}

std::vector<SeasonTier> stagesOf(const SeasonTrack& track)
{
    std::vector<SeasonTier> stages;
    std::ranges::copy_if(track, std::back_inserter(stages), &SeasonTier::isStage);
    return stages;
}

// Counts the tiers of the same stage up to this one, without the plain ones: the second gets Ⅱ,
// the thirteenth "13". A count of 0, as on a hero's track where every tier is plain, gives Ⅰ.
std::string numeralOf(const SeasonTrack& track, const SeasonTier& tier)
{
    constexpr std::string_view numerals[] = {"Ⅰ", "Ⅱ", "Ⅲ", "Ⅳ", "Ⅴ", "Ⅵ", "Ⅶ", "Ⅷ", "Ⅸ", "Ⅹ", "Ⅺ", "Ⅻ"};
    const auto place = static_cast<size_t>(std::ranges::count_if(track, [&](const SeasonTier& other) {
        return other.stage_index == tier.stage_index && other.number <= tier.number && !other.isPlain;
    }));
    return place <= std::size(numerals) ? std::string(numerals[std::max<size_t>(place, 1) - 1])
                                        : std::to_string(place);
}

} // namespace qv

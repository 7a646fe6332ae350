/*
 * Holds the trophies of the player and of each hero, and derives tiers, claims and new stages by
 * laying them against a track. The player has one track and the heroes share another; both go
 * through the same two helpers, with the sets of taken tiers and celebrated stages telling what is
 * already done. Server data arrives through setSeason and setPlayerSlaveData, which touch just the
 * fields present. Nothing derived is stored, so a change of trophies or of a set shows at the next
 * call.
 */
#include "client/player/record/season.h"

#include "client/player/game_user.h"
#include "client/player/record/reading.h"
#include "client/player/season_track.h"
#include "client/rules/figure.h"
#include "client/runtime/events/game_event_names.h"
#include "client/runtime/session/globals.h"
#include "client/tables/config_settings.h"
#include "client/tables/current.h"
#include "client/tables/rows/hero_row.h"

#include <algorithm>

namespace qv::record
{

namespace
{
// The upper limit of what getDeductNum returns.
constexpr int64_t mostHoursDeducted = 3;

std::vector<int64_t> claimable(const SeasonTrack& track, int64_t trophies, const std::set<int64_t>& taken)
{
    std::vector<int64_t> tiers;
    // Tier 1 is the start and earns nothing. At tier 5, with 4 a stage and 2 taken, this gives 3
    // and 5. The order is ascending, and getSeasonAwardNum relies on it to find the highest tier
    // at the back.
    for (int64_t tier = 2, reached = tierAt(track, trophies); tier <= reached; ++tier)
        if (!atLevel(track, tier).isStage && !taken.contains(tier))
            tiers.push_back(tier);
    return tiers;
}

std::optional<Season::Stage> newStage(const SeasonTrack& track, int64_t trophies,
                                      const std::set<int64_t>& celebrated)
{
    // Walks down from the tier reached to the nearest stage and decides by that one alone. If it
    // was celebrated the answer is empty, even when a lower stage never was. A player who passes
    // two stages at once therefore sees the higher.
    for (int64_t number = tierAt(track, trophies); number > 1; --number)
        if (const SeasonTier& tier = atLevel(track, number); tier.isStage) {
            if (celebrated.contains(tier.stage_index))
                return {};
            return Season::Stage{tier.stage_index, number};
        }
    return {};
}

std::vector<int64_t> shownHeroes()
{
    std::vector<int64_t> ids;
    for (const HeroRow& row : tableOf<HeroRow>())
        if (!row.hide)
            ids.push_back(row.number);
    return ids;
}
} // namespace

void Season::setSeason(const Value& season)
{
    // An update may carry a few fields only. Absent ones keep their value, while a set that is
    // present replaces the old one whole.
    if (season.has("activity_max_trophy_num"))
        season_max_trophy_num = checkint(season["activity_max_trophy_num"]);
    if (season.has("activity_end_time"))
        season_activity_end_time = checkint(season["activity_end_time"]);
    if (season.has("activity_awards"))
        activity_awards = readMarked(season["activity_awards"]);
    if (season.has("tip_stage_info"))
        tip_stage_info = readNumberSet(season["tip_stage_info"]);
    if (season.has("seasonAwardConfig"))
        globals().SeasonAwardConfig = season["seasonAwardConfig"];
    if (season.has("hero_activity_awards"))
        setHeroAwardState(season["hero_activity_awards"]);
    if (season.has("tip_hero_stage_info")) {
        // A hero missing from the new data must not keep his old marks.
        hero_tip_stage_info_.clear();
        for (const auto& [hero, stages] : entriesOf(season["tip_hero_stage_info"]))
            hero_tip_stage_info_[checkint(hero)] = readNumberSet(stages);
    }
}

void Season::setPlayerSlaveData(const Value& playerSlave)
{
    // The fields that need no event are listed as pointers to members, so another such count takes
    // one more row.
    constexpr std::pair<const char*, int64_t Season::*> counts[] = {
        {"award_exp_num", &Season::award_exp_num},
        {"award_key_num", &Season::award_key_num},
        {"slave_exp_max", &Season::slave_exp_max},
        {"slave_key_max", &Season::slave_key_max},
        {"medal", &Season::medal},
        {"award_reset_time", &Season::award_reset_time_},
    };
    for (const auto& [name, count] : counts)
        if (playerSlave.has(name))
            this->*count = figureOf(playerSlave[name]);
    if (playerSlave.has("alert_setting"))
        alert_setting = playerSlave["alert_setting"];
    // Goes through the setter, so that listeners hear of the new trophies; the same holds for the
    // deductions below.
    if (playerSlave.has("trophy_num"))
        setTrophy(figureOf(playerSlave["trophy_num"]));
    if (playerSlave.has("box_key"))
        user().setBoxKey(figureOf(playerSlave["box_key"]));
    if (playerSlave.has("deduct_num"))
        setDeductNum(figureOf(playerSlave["deduct_num"]));
}

void Season::setTrophy(int64_t trophies)
{
    // Stored before the event, so that a listener who asks for the trophies gets the new number.
    trophy_num_ = trophies;
    announce(GameEvent::GAME_QV_TROPHY_NUM_REFRESH);
}

int64_t Season::getStageLevel() const { return ConfigHelp::getStageLevelConfig(trophy_num_); }

Season::Claimable Season::getSeasonAwardNum() const
{
    const SeasonTrack track = playersTrack();
    const std::vector<int64_t> tiers = claimable(track, trophy_num_, activity_awards);
    // The count covers the open tiers together, but the award shown is that of the highest one.
    return tiers.empty() ? Claimable{} : Claimable{std::ssize(tiers), tierOfPlayer(tiers.back())};
}

Season::Progress Season::getSeasonDifferNum() const
{
    const SeasonTrack track = playersTrack();
    if (track.empty())
        return {};
    const int64_t tier = tierAt(track, trophy_num_);
    const int64_t from = atLevel(track, tier).trophy_min;
    const int64_t gained = trophy_num_ - from;
    // With tiers at 200 and 300, 250 trophies give 50 of 100. At the last tier the span is 0, so
    // callers should take the share from shareToNext and not divide these two.
    const int64_t span = atLevel(track, tier + 1).trophy_min - from;
    return {gained, span, shareToNext(track, tier, trophy_num_)};
}

Season::NewStages Season::getSeasonStage() const
{
    // The player's own stage is the cup. Heroes are entered only when they have a new stage, so an
    // empty map means that none has.
    NewStages stages{.cup = newStage(playersTrack(), trophy_num_, tip_stage_info)};
    const SeasonTrack track = heroTrack();
    for (const int64_t hero : shownHeroes())
        if (const auto stage = newStage(track, getHeroTrophy(hero), getHeroTipStageInfo(hero)))
            stages.hero[hero] = *stage;
    return stages;
}

int64_t Season::getHeroTrophy(int64_t hero) const { return entryOr(hero_trophy_, hero); }

// Replaces the trophies of all heroes without an event, while setHeroTrophyes below changes just
// those sent and names them to listeners.
void Season::setHeroTrophy(const Value& trophies) { hero_trophy_ = readCounts(trophies); }

void Season::setHeroTrophyes(const Value& trophies)
{
    Value heroes = Value::list();
    for (const auto& [hero, count] : readCounts(trophies)) {
        hero_trophy_[hero] = count;
        heroes.push(hero);
    }
    announce(GameEvent::HERO_BUILD_CHANGE_SKIN, Value::map({{"heroList", heroes}}));
}

int64_t Season::getSeasonHeroStage(int64_t hero, std::optional<int64_t> trophies) const
{
    const SeasonTrack track = heroTrack();
    // A given number of trophies stands in for the hero's own, so a caller can ask about another
    // count. The lower bound of 1 covers tiers whose stage index is smaller.
    return std::max<int64_t>(
        atLevel(track, tierAt(track, trophies.value_or(getHeroTrophy(hero)))).stage_index, 1);
}

std::map<int64_t, int64_t> Season::getSeasonHeroStage() const
{
    std::map<int64_t, int64_t> stages;
    for (const int64_t hero : shownHeroes())
        stages[hero] = getSeasonHeroStage(hero);
    return stages;
}

std::vector<int64_t> Season::getHeroSeasonAwardNum(int64_t hero) const
{
    return claimable(heroTrack(), getHeroTrophy(hero), getHeroAwardState(hero));
}

std::map<int64_t, std::vector<int64_t>> Season::getHeroSeasonAwardNum() const
{
    std::map<int64_t, std::vector<int64_t>> tiers;
    // A hero with nothing to claim still gets an entry, an empty one.
    for (const int64_t hero : shownHeroes())
        tiers[hero] = getHeroSeasonAwardNum(hero);
    return tiers;
}

std::set<int64_t> Season::getHeroAwardState(int64_t hero) const
{
    // A hero without an entry has taken nothing, and asking for him adds none.
    return entryOr(activity_hero_awards_, hero);
}

void Season::setHeroAwardState(const Value& byHero)
{
    // The data covers the heroes together, so what it leaves out is forgotten.
    activity_hero_awards_.clear();
    for (const auto& [hero, taken] : entriesOf(byHero))
        activity_hero_awards_[checkint(hero)] = readMarked(taken);
}

std::set<int64_t> Season::getHeroTipStageInfo(int64_t hero) const
{
    return entryOr(hero_tip_stage_info_, hero);
}

// The stored number starts at 0 while the deduction starts at 1: 0 gives 1, 2 gives 3, and 5 still
// gives 3.
int64_t Season::getDeductNum() const { return std::min(deduct_num_ + 1, mostHoursDeducted); }

void Season::setDeductNum(int64_t occupations)
{
    deduct_num_ = occupations;
    announce(GameEvent::DEDUCT_NUM_UPDATE);
}

} // namespace qv::record

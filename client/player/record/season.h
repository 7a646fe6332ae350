#pragma once

#include "client/player/record/part.h"

#include <map>
#include <optional>
#include <set>
#include <vector>

namespace qv::record
{

/// Trophies, and what they bring on the tracks of the season: the player's (SeasonAwardConfig, from the
/// server) and each hero's (the table "seasonAwardHero"). Tiers count from 1; the first is only where a track
/// starts.
class Season : public Part<Season>
{
public:
    /// From the server's `activity_slave`.
    void setSeason(const Value& season);
    /// From the server's `player_slave`, without its cages.
    void setPlayerSlaveData(const Value& playerSlave);

    // --- the player's track --------------------------------------------------------------------------------
    int64_t getTropyNum() const { return trophy_num_; }
    void setTrophy(int64_t trophies);
    /// The level of the slaves' chest.
    int64_t getStageLevel() const;

    struct Claimable {
        int64_t count = 0;
        Value highest; // the row of that tier
    };
    Claimable getSeasonAwardNum() const;
    int64_t getSeasonCanRewardNum() const { return getSeasonAwardNum().count; }

    struct Progress {
        int64_t gained = 0; // above his tier
        int64_t span = 0;   // from there to the next; 0 at the top
        double share = 0;   // of the bar: full at the top, empty without a track
    };
    Progress getSeasonDifferNum() const;

    struct Stage {
        int64_t stage_index = 0;
        int64_t tier = 0;
    };
    struct NewStages {
        std::optional<Stage> cup;
        std::map<int64_t, Stage> hero;
    };
    /// Those reached but not yet celebrated.
    NewStages getSeasonStage() const;

    std::set<int64_t> activity_awards; // tiers whose award he has taken
    std::set<int64_t> tip_stage_info;  // stages that have been celebrated
    int64_t season_max_trophy_num = 0;
    int64_t season_activity_end_time = 0;
    Value
        seasonReset; // [trophies before, trophies after] when a season has ended; whoever shows it empties it

    // --- the heroes' tracks --------------------------------------------------------------------------------
    int64_t getHeroTrophy(int64_t hero) const;
    const std::map<int64_t, int64_t>& getHeroTrophy() const { return hero_trophy_; }
    /// Trophies by hero: of all heroes, or of those whose altars shall follow.
    void setHeroTrophy(const Value& trophies);
    void setHeroTrophyes(const Value& trophies);
    int64_t getSeasonHeroStage(int64_t hero, std::optional<int64_t> trophies = {}) const;
    /// Of all heroes that the game shows.
    std::map<int64_t, int64_t> getSeasonHeroStage() const;
    /// The tiers that can be claimed.
    std::vector<int64_t> getHeroSeasonAwardNum(int64_t hero) const;
    std::map<int64_t, std::vector<int64_t>> getHeroSeasonAwardNum() const;
    /// The tiers that have been.
    std::set<int64_t> getHeroAwardState(int64_t hero) const;
    void setHeroAwardState(const Value& byHero);
    /// The stages that have been celebrated.
    std::set<int64_t> getHeroTipStageInfo(int64_t hero) const;
    void setHeroTipStageInfo(int64_t stage, int64_t hero) { hero_tip_stage_info_[hero].insert(stage); }

    // --- a day of taking slaves ----------------------------------------------------------------------------
    /// Occupations won, which count against his shield.
    int64_t getDeductNumRaw() const { return deduct_num_; }
    /// The hours that they have cost, and with the next one; at most 3.
    int64_t getDeductNum() const;
    void setDeductNum(int64_t occupations);
    int64_t getAwardResetTime() const { return award_reset_time_; }

    int64_t award_exp_num = 0; // won today
    int64_t award_key_num = 0;
    int64_t slave_exp_max = 0; // the most in a day
    int64_t slave_key_max = 0;
    int64_t medal = 0;
    Value alert_setting;

private:
    int64_t trophy_num_ = 0;
    std::map<int64_t, int64_t> hero_trophy_;
    std::map<int64_t, std::set<int64_t>> activity_hero_awards_;
    std::map<int64_t, std::set<int64_t>> hero_tip_stage_info_;
    int64_t deduct_num_ = 0;
    int64_t award_reset_time_ = 0;
};

} // namespace qv::record

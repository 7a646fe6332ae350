#pragma once

#include "client/player/record/part.h"
#include "engine/scene/timer.h"

#include <optional>

namespace qv::record
{

/// Resources, experience and level. Amounts change only by the server's word.
class Wealth : public Part<Wealth>
{
public:
    int64_t getCoin() const { return coin_; }
    int64_t getWood() const { return wood_; }
    int64_t getCredits() const { return credits_; } // diamonds
    /// Without `notify` the reward display raises the event, when its icons have arrived.
    void updateCoin(int64_t coin, bool notify = true);
    void updateWood(int64_t wood, bool notify = true);
    void setCredits(int64_t credits, bool notify = true);

    /// What the storages hold.
    int64_t getGoldLimit() const;
    int64_t getWoodLimit() const;
    /// How full they are, from 0 to 1.
    double getGoldLimitProp() const;
    double getWoodLimitProp() const;
    /// What the city produces in an hour.
    int64_t getGoldTotalProAddition() const { return hourlyOutput("coin"); }
    int64_t getWoodTotalProAddition() const { return hourlyOutput("wood"); }

    int64_t getLevel() const { return level_; }
    void setLevel(int64_t level) { level_ = level; }
    /// A new level counts at once; is_level_upgrade and its event follow a moment later.
    void updateLevel(int64_t level);
    /// From the first level on.
    int64_t getExp() const { return exp_; }
    void setExp(int64_t exp) { exp_ = exp; }
    void updateExp(int64_t exp);

    struct ExpBar {
        int64_t gained = 0; // within the level
        int64_t needed = 0;
    };
    ExpBar getExpStr() const { return getExpStr(exp_, level_); }
    static ExpBar getExpStr(int64_t exp, int64_t level);
    struct LevelExp {
        int64_t needed = 0;
        int64_t before = 0; // of all levels below
    };
    static std::optional<LevelExp> getCurExp(int64_t level);
    bool isPlayerLevelLimit() const { return isPlayerLevelLimit(level_); }
    static bool isPlayerLevelLimit(int64_t level);
    int64_t getFriendMaxNum() const;
    /// Battles of the training hall in a day.
    int64_t getTrainMaxNumConfig() const;

    void addPrestige(int64_t amount) { prestige += amount; }
    /// False, and nothing is taken, when he has too little.
    bool reducePrestige(int64_t amount);
    int64_t getContributionValue() const { return contributionValue; }
    void setContributionValue(int64_t amount);
    void addContribution(int64_t amount) { setContributionValue(contributionValue + amount); }
    bool reduceContribution(int64_t amount);

    int64_t prestige = 0;
    int64_t contributionValue = 0;
    bool is_level_upgrade = false; // the view of the new level is due, and clears this
    bool needAddBuild = false;     // an opponent's occupied city: it stores, produces and withstands nothing

private:
    int64_t hourlyOutput(std::string_view job) const;

    int64_t coin_ = 0;
    int64_t wood_ = 0;
    int64_t credits_ = 0;
    int64_t exp_ = 0;
    int64_t level_ = 0;
    Timer levelNotice_;
};

} // namespace qv::record

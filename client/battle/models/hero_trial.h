#pragma once

#include "client/player/hero_model.h"
#include "client/rules/item_model.h"

#include <set>

namespace qv
{

/// What a floor of the hero town adds to its battle: heroes and items that the run lends, and who of the
/// player's own heroes has fallen in it. Empty in all other battles.
class HeroTrial
{
public:
    HeroTrial() = default;
    /// From the answer that tells the floor's army; it belongs to the season that runs now.
    explicit HeroTrial(const Value& answer);

    // --- what is lent -----------------------------------------------------------------------------------
    const std::map<int64_t, std::shared_ptr<HeroModel>>& getTrialHeroesHandle() const { return heroes_; }
    /// Empty for one that is not lent.
    std::shared_ptr<HeroModel> getTrialHeroesHandle(int64_t id) const;
    int64_t getTrialHeroLevel(int64_t id) const;
    const std::vector<ItemModel>& getTrialBattleItems() const { return items_; }
    int64_t getTrialBattleItemNum(int64_t id) const;

    // --- what the player takes of it into this battle -----------------------------------------------------
    void setTrialHeroInEmbattle(std::vector<int64_t> ids) { placedHeroes_ = std::move(ids); }
    const std::vector<int64_t>& getTrialHeroInEmbattle() const { return placedHeroes_; }
    bool isTrialHeroInEmbattle(int64_t id) const;
    void setTrialInBattleItems(std::vector<int64_t> ids) { carriedItems_ = std::move(ids); }
    const std::vector<int64_t>& getTrialInBattleItems() const { return carriedItems_; }
    bool isTrialInBattleItems(int64_t id) const;

    // --- his own heroes ---------------------------------------------------------------------------------
    static constexpr int64_t deadForGood = -1;
    struct Life {
        bool isAlive = true;
        int64_t secondsLeft = 0; // until he may come back, or deadForGood
    };
    Life isHeroTownHeroLive(int64_t id) const;
    /// His time is over: he comes back if he still may, else he is dead for the rest of the run.
    void onRebornHeroHandle(int64_t id);
    /// From `trial_heroes_die` and `trial_heroes_reborn` of an answer.
    void takeRevivals(const Value& answer);

    int64_t getSeasonSign() const { return seasonSign_; }
    bool isSameSeason() const;

private:
    std::map<int64_t, std::shared_ptr<HeroModel>> heroes_;
    std::vector<ItemModel> items_;
    std::vector<int64_t> placedHeroes_;
    std::vector<int64_t> carriedItems_;
    std::map<int64_t, int64_t> deadUntil_; // by hero: a server time, or deadForGood
    std::map<int64_t, int64_t> comesBack_; // by hero: 1 or 0
    int64_t seasonSign_ = 0;
};

} // namespace qv

#pragma once

#include "client/rules/trial_item_model.h"

#include <array>
#include <map>

namespace qv
{

/// The player's run through the hero town in this season, as the server last told it.
class HeroTownModel
{
public:
    static constexpr int64_t noDifficulty = -1;

    static HeroTownModel& getInstance();

    /// Takes those fields of the run that an answer has.
    void takeState(const Value& state);
    /// Counts how often the run was loaded. A battle that was set up under another count belongs to a run
    /// that may be over.
    void setSeasonSign() { ++seasonSign_; }
    int64_t getSeasonSign() const { return seasonSign_; }
    int64_t getHeroTownEndTime() const { return endTime_; }

    int64_t getDifficulty() const { return difficulty_; }
    int64_t getLastDifficulty() const { return lastDifficulty_; }
    /// Those from which he may choose.
    const Value& getSelectDifficulty() const { return selectDifficulty_; }

    // --- floors -------------------------------------------------------------------------------------------
    /// By floor: {tid, state, isAward, soldier, choseBox}.
    const Value& getHeroTownLevelInfo() const { return floors_; }
    void setHeroTownLevelInfo(const Value& floors);
    /// One field of one floor; nothing removes it.
    void setFloorField(int64_t floor, std::string_view field, const Value& value);
    /// A victory has changed these floors, and who stands on them.
    void mergeFloors(const Value& floors, const Value& friends = {});
    bool isCleared(int64_t floor) const;
    /// Its chest holds something, and may be opened now.
    bool isChestReady(int64_t floor) const;
    /// The first on which he has yet to choose a reward; 0 for none.
    int64_t floorWithChoice() const;
    /// What he has not bought there waits among the offers from now on.
    void leaveMerchants();
    /// By floor, a list of {name, portrait}.
    const Value& getStageFriendInfo() const { return friends_; }
    /// Where he fights next; the last one when he has won them all.
    int64_t getCurrentFloor() const;

    // --- its coins, never below 0 -----------------------------------------------------------------------
    void setHeroTownTrialCoin(int64_t coins);
    void addHeroTownTrialCoin(int64_t coins) { setHeroTownTrialCoin(coins_ + coins); }
    int64_t getHeroTownTrialCoin() const { return coins_; }

    // --- relics; nullptr for one that he lacks ----------------------------------------------------------
    /// Counts by id, in place of all; nothing keeps them.
    void setTrialBoxItem(const Value& counts);
    void addBoxItemModel(int64_t id, int64_t count);
    /// What he took of a floor's choice; only a "trial_item" is kept here.
    void choseBox(std::string_view kind, const Value& award);
    const std::map<int64_t, TrialItemModel>& getBoxItemModel() const { return relics_; }
    const TrialItemModel* getBoxItemModel(int64_t id) const;
    /// One that adds uses to a battle item.
    const TrialItemModel* getHeroTownBuff(int64_t itemId) const;
    /// His copies of qualities 1 to 4.
    std::array<int64_t, 4> getHeroTownQualityNum() const;
    /// By which stacked statuses are multiplied; 1 without a relic of energy.
    double getEnegyProp() const;

    // --- for sale -----------------------------------------------------------------------------------------
    /// Offers, oldest first: all anew from a list, or one more.
    void setBuyItemList(bool replace, const Value& offers);
    const Value::Items& getBuyItemList() const { return offers_; }
    const Value& getHeroTownShopGoods() const { return shopGoods_; }
    int64_t getHeroTownShopEndTime() const { return shopEndTime_; }
    int64_t getCreditsRefreshNum() const { return creditsRefresh_; }

private:
    int64_t seasonSign_ = 0;
    int64_t endTime_ = 0;
    int64_t difficulty_ = 0;
    int64_t lastDifficulty_ = noDifficulty;
    Value selectDifficulty_;
    Value floors_;
    Value friends_;
    int64_t coins_ = 0;
    std::map<int64_t, TrialItemModel> relics_;
    Value::Items offers_;
    Value shopGoods_;
    int64_t shopEndTime_ = 0;
    int64_t creditsRefresh_ = 1;
};

} // namespace qv

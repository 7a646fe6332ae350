#pragma once

#include "base/geometry.h"
#include "client/rules/status_model.h"
#include "client/tables/rows/trial_item_row.h"

namespace qv
{

/// The copies of one relic that a player holds in a season of the hero town. It acts in the battles there.
/// Ids of statuses, heroes and items are 0 for none, and a relic without a row does nothing.
class TrialItemModel
{
public:
    /// On whom it acts; the numbers are the table's.
    enum Target {
        nobody = 0,
        soldiers = 1, // and defence buildings
        heroes = 2,
        oneHeroSkills = 3,
        randomHero = 4,
        ductors = 5,
        itemBar = 6,
        onHeroDeath = 7,
        defenceBuildings = 8,
        groundStrikers = 9,
        energy = 10,
        stacked = 11,
    };

    /// Both count at least one copy.
    explicit TrialItemModel(int64_t id, int64_t count = 1);
    int64_t addNum(int64_t more);

    int64_t getId() const { return id_; }
    int64_t getNum() const { return count_; }

    // --- where and on whom ------------------------------------------------------------------------------
    int getTarget() const { return row_->target; }
    bool isInBattle() const { return !row_->is_battle; }
    bool getInFloor(int64_t floor) const;
    /// 1 for the player's side, 0 for the garrison. Entries 2 and 3 are those of stacked statuses.
    int getSelf(int entry = 1) const;
    bool isMine(int entry = 1) const { return getSelf(entry) == 1; }

    // --- what units get; percent and statuses -----------------------------------------------------------
    int getAttack() const { return row_->attack; }
    int getHp() const { return row_->hp; }
    int64_t getStatus() const { return checkint(row_->status); }
    int64_t getStatus2() const { return checkint(row_->status2); }
    int64_t getSkill() const { return checkint(row_->skill); }
    struct StatusData {
        std::string attr;
        double value = 0;
    };
    /// What each of its stacked statuses does, under the run's energy factor; empty for the id 0.
    StatusData getStatusData(int64_t statusId, double enegyProp) const;

    // --- what the skills of one hero get ----------------------------------------------------------------
    int64_t getHero() const { return row_->hero; }
    bool isHero() const { return getHero() > 40000; }
    int getValue() const { return row_->skill_value; }
    double getValuePer() const { return row_->skill_value1; }
    double getStatusValue() const { return row_->status_value; }
    double getStatusValuePer() const { return row_->status_value1; }
    double getStatusTime() const { return row_->status_time; }
    /// The last three, for a SkillModel.
    TrialBonus bonus() const { return {id_, getStatusValue(), getStatusValuePer(), getStatusTime()}; }

    // --- special effects; 0 for a relic of another kind -------------------------------------------------
    int64_t getItem() const { return checkint(row_->item); }
    bool isItem() const { return getItem() != 0; }
    /// More uses of that battle item.
    int64_t getCarryNum() const { return getTarget() == itemBar ? checkint(ownValue("carryNum")) : 0; }
    double getBuildSpeed() const { return getTarget() == defenceBuildings ? ownValue("buildSpeed") : 0; }
    double getMagicSpeed() const { return ownValue("magicSpeed"); }
    double getDuctorExtraArea() const { return ownValue("attackArea"); }
    bool isEnegy() const { return getTarget() == energy; }
    /// The energy factor that it sets; 1 for others.
    double getEnegyProp() const { return ownValue("prop", 1); }

    // --- texts and pictures -----------------------------------------------------------------------------
    std::string getName() const;
    /// `isLong`: with its story, where it has one.
    std::string getDesc(bool isLong = false) const;
    std::string getLongDesc() const;
    std::string getIcon() const;
    /// From 1, the most common, to 4.
    int getQuality() const { return row_->type; }
    std::string getQualityText() const;
    std::optional<Color> getQualityColor() const;

private:
    double ownValue(std::string_view attr, double otherwise = 0) const;

    int64_t id_;
    int64_t count_ = 0;
    const TrialItemRow* row_;
    StatusModel status_;
};

} // namespace qv

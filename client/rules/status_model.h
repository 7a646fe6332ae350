#pragma once

#include "client/rules/grow_up_model.h"
#include "client/tables/rows/status_row.h"

namespace qv
{

/// What a relic of the hero trial adds to the statuses of a skill.
struct TrialBonus {
    int64_t itemId = 0; // of the relic
    double value = 0;
    double percent = 0; // more of the value, 50 for a half
    double seconds = 0;
};

/// A lasting effect at one level. It never changes.
class StatusModel
{
public:
    explicit StatusModel(int64_t id, int64_t level = 0, std::optional<TrialBonus> trial = {});

    int64_t getId() const { return id_; }
    int64_t getLevel() const { return growth_.level(); }
    const StatusRow& getConfig() const { return *row_; }
    /// A label for developers.
    std::string getName() const;
    const std::optional<TrialBonus>& getTrialItemModel() const { return trial_; }

    double value(AtLevel level = {}) const;
    /// The share of the caster's attack that is added to the value.
    double addPercent(AtLevel level = {}) const;
    /// Seconds that it lasts.
    double time(AtLevel level = {}) const;
    /// Seconds between two times that it acts.
    double span(AtLevel level = {}) const;

    /// What it changes.
    const std::string& getAttr() const { return row_->attr; }
    /// Its value is a fraction, and shown as a percentage.
    bool isPercentage() const;
    bool isTaunt() const { return getAttr() == "taunt"; }
    bool isRepel() const { return getAttr() == "repel"; }
    bool isUnatted() const { return getAttr() == "unatted"; }
    bool isCarryNum() const { return getAttr() == "carryNum"; }
    bool isBuildSpeed() const { return getAttr() == "buildSpeed"; }
    bool isMagicSpeed() const { return getAttr() == "magicSpeed"; }
    bool isAttackArea() const { return getAttr() == "attackArea"; }
    bool isProp() const { return getAttr() == "prop"; }
    /// It cleanses: it ends those of which getIsDebuffStatus is true.
    bool isDebuff() const { return getAttr() == "debuff"; }
    bool getIsDebuffStatus() const;
    /// Its group, of which a unit carries one at a time; 0 for none.
    int getConnect() const { return row_->connect; }
    bool isConnect() const { return getConnect() != 0; }

    const std::vector<std::string>& getNeedAnimation() const { return row_->needName; }
    bool getBeHitPosY() const { return row_->beHitPosY; }

private:
    int64_t id_;
    const StatusRow* row_;
    GrowUpModel growth_;
    std::optional<TrialBonus> trial_;
};

} // namespace qv

#pragma once

#include "client/tables/rows/soldier_row.h"

#include <optional>

namespace qv
{

/// A stack of soldiers of one kind at one level. `next` asks for the figure of the level above; at the last
/// level that is its own. An id without a row is a soldier who has and can do nothing.
class SoldierModel
{
public:
    explicit SoldierModel(int64_t id, int64_t count = 0, int64_t level = 1, bool isMain = true);

    int64_t getId() const { return id_; }
    const SoldierRow& getConfigHandle() const { return *row_; }
    /// On the player's side.
    bool isMine() const { return isMain_; }

    // --- count ------------------------------------------------------------------------------------------
    int64_t getNum() const { return count_; }
    void setNum(int64_t count) { count_ = count; }
    /// Neither goes below 0.
    void addNum(int64_t more);
    void reduceNum(int64_t less = 1) { addNum(-less); }
    /// The population of the stack, and of one soldier.
    int64_t person() const { return count_ * person_single(); }
    int64_t person_single() const { return row_->population; }
    int64_t getTile() const { return person_single(); }

    // --- level ------------------------------------------------------------------------------------------
    int64_t getLevel() const { return level_; }
    /// At least 1.
    void setLevel(int64_t level);
    void upGrade() { ++level_; }
    int64_t getMaxLevel() const;
    /// What the next level costs and brings; nothing at the last.
    const Awards& gradeNeedList() const;
    int64_t getUpExp() const;
    int64_t up_level_limit() const;
    /// The badge over his head; nothing for a kind without any.
    std::optional<int> getLevelSign() const;
    /// His level in the formula of defence.
    int64_t getAtkMaxLevel() const;

    // --- figures of one soldier -------------------------------------------------------------------------
    int64_t hp(bool next = false) const { return fightingFigure(row_->growth.base_hp, next); }
    int64_t attack(bool next = false) const { return fightingFigure(row_->growth.base_attack, next); }
    int64_t def(bool next = false) const { return fightingFigure(row_->growth.base_def, next); }
    int64_t getProductionWood(bool next = false) const;
    int64_t getBuildTime(bool next = false) const;
    double speed() const { return row_->speed; }
    /// Seconds between two attacks.
    double attack_speed() const;
    double attack_speed_hero() const { return attack_speed(); }
    double getAOE() const { return row_->aoe; }
    /// That his attacks put on their target; 0 for none.
    int64_t getStatus() const { return row_->aStatus; }
    int getTileX() const { return row_->tile[0]; }
    int getTileY() const { return row_->tile[1]; }
    /// His type of attack.
    const std::string& getArmyLimits() const { return row_->army_limits; }

    // --- kind -------------------------------------------------------------------------------------------
    const std::string& getFaction() const { return row_->faction; }
    bool isFaction() const { return !row_->faction.empty(); }
    int64_t getNationContact() const { return row_->nation_contact; }
    /// His emblem.
    int64_t getItemId() const { return row_->item; }
    int getQuality() const;
    /// He heals or strengthens his own side.
    bool isDuctor() const { return row_->_self == 1; }
    bool isSpriteSoldier() const { return id_ == 20111; }
    bool isGuildSoldier() const { return id_ == 20317; }

    // --- texts and pictures -----------------------------------------------------------------------------
    std::string getName() const;
    std::string getInfoHandle() const;
    /// The key of the name.
    const std::string& getSkillName() const { return row_->skill_name; }
    std::string getArmyLimitsName() const;
    /// Against which armour he is strong and weak.
    std::string getSpecialtyDes() const;
    /// His armour.
    std::string getDType() const;
    /// Whom he can hit.
    std::string getASky() const;
    /// "[1,0,1,1]"
    std::string getAttackArea() const;
    std::string getAttackRangeStr() const;
    std::string getIconUrl() const;
    std::string getIconHeadUrl() const;
    std::string getNationIcon() const;

private:
    int64_t fightingFigure(const std::vector<int>& byLevel, bool next) const;

    int64_t id_;
    const SoldierRow* row_;
    int64_t count_;
    int64_t level_ = 1;
    bool isMain_;
};

} // namespace qv

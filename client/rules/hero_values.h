#pragma once

#include "client/rules/skill_model.h"
#include "client/tables/rows/hero_row.h"

namespace qv
{

/// Something that a hero wears.
struct Equipment {
    int64_t eid = 0;
    int64_t item_id = 0;
    double effect = 0;
    double ref = 0;           // of a hit that is thrown back
    double drainLifeRate = 0; // of a hit that heals him
};

/// A hero at one level, with his skills: all that a battle needs of him. Where he is and whether he lives is
/// told by HeroModel. `next` asks for the figure of the level above; level 0, not yet summoned, shows
/// level 1.
class HeroValues
{
public:
    /// `skillLevels`: {"30001": 2}; those that it lacks are not learnt.
    explicit HeroValues(int64_t id, int64_t level = 0, const Value& skillLevels = {},
                        std::vector<Equipment> equipment = {});

    int64_t getId() const { return id_; }
    const HeroRow& getConfigHandle() const { return *row_; }

    // --- level ------------------------------------------------------------------------------------------
    int64_t getLevel() const { return level_; }
    void setLevel(int64_t level) { level_ = level; }
    void setAddLevel() { ++level_; }
    int64_t getMaxLevel() const;
    /// The badge over his head; nothing for a hero without any.
    std::optional<int> getLevelSign() const;
    /// His level in the formula of defence.
    int64_t getAtkMaxLevel() const { return (level_ + 2) / 3; }
    /// His power, by which lists are ordered.
    int64_t zhandouli() const { return level_ * 100; }

    // --- figures; 0 beyond the last level -----------------------------------------------------------------
    int64_t hp(bool next = false) const { return figure(row_->growth.hp, next); }
    int64_t attack(bool next = false) const { return figure(row_->growth.attack, next); }
    int64_t def(bool next = false) const { return figure(row_->growth.def, next); }
    int64_t regeneration(bool next = false) const { return figure(row_->growth.regHp, next); }
    /// What the next level adds.
    int64_t hp_diff() const { return hp(true) - hp(); }
    int64_t attack_diff() const { return attack(true) - attack(); }
    int64_t def_diff() const { return def(true) - def(); }
    int64_t regeneration_diff() const { return regeneration(true) - regeneration(); }
    /// Seconds between two attacks.
    double attack_speed() const;
    double speed() const { return row_->speed; }
    /// The chance of a critical hit, and what it multiplies.
    double bombRate() const { return row_->bombRate; }
    double bomb() const { return row_->bombValue; }
    double getAOE() const { return 0.3; }
    /// His type of attack.
    const std::string& getArmyLimits() const { return row_->army_limits; }
    /// The population that he takes: heroes live on their altars.
    int64_t getTile() const { return 0; }

    // --- skills; nullptr or nothing for one that is not his -----------------------------------------------
    const std::vector<SkillModel>& getSkillModels() const { return skills_; }
    const SkillModel* getSkillModel(int64_t skillId) const;
    SkillModel* getSkillModel(int64_t skillId);
    const SkillModel* getFirstSkillModel() const { return skills_.empty() ? nullptr : &skills_.front(); }
    std::optional<int64_t> getSkillLevel(int64_t skillId) const;
    int64_t getSkillUpExp(int64_t skillLevel) const;
    /// The soldiers that he summons.
    std::vector<int64_t> getNewItems() const;
    std::vector<std::string> getAllAnimationOfStatus() const;

    // --- equipment; only what is above 0 counts -----------------------------------------------------------
    struct Reflection {
        double share = 0;
        std::vector<int64_t> itemIds;
    };
    std::vector<double> effect() const;
    Reflection refAtt() const;
    double drainLifeRate() const;
    const Equipment* getEquip(int64_t eid) const;

    // --- texts and pictures -----------------------------------------------------------------------------
    std::string getName() const;
    std::string getLongName() const;
    std::string getInfoHandle() const;
    std::string attackArea() const;
    std::string getASky() const;
    std::string getAvatarIconUrl() const;
    std::string getIconUrl() const { return "transparent.png"; }
    std::string getIconHeadUrl() const;
    std::string getNationIcon() const;
    const std::string& getClassName() const { return row_->className; }
    const std::string& getViewBg() const { return row_->setting; }
    const std::string& getPrimeAttribute() const { return row_->prime_attribute; }
    /// His emblem.
    int64_t getItemId() const { return row_->item; }
    int getQuality() const;
    bool getIsHide() const { return row_->hide; }
    const std::vector<Equipment>& getEquipment() const { return equipment_; }

private:
    int64_t figure(const std::vector<int>& byLevel, bool next) const;

    int64_t id_;
    const HeroRow* row_;
    int64_t level_;
    std::vector<SkillModel> skills_;
    std::vector<Equipment> equipment_;
};

} // namespace qv

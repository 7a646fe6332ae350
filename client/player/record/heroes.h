#pragma once

#include "client/player/hero_model.h"
#include "client/player/record/part.h"

#include <map>
#include <memory>
#include <optional>
#include <vector>

namespace qv::record
{

using Hero = std::shared_ptr<HeroModel>;

/// The heroes, on their altars or asleep, and the equipment that none of them carries.
class Heroes : public Part<Heroes>
{
public:
    const std::map<int64_t, Hero>& getHeroInfo() const { return heroInfo_; }
    /// Empty for one that he does not own.
    Hero getHeroInfo(int64_t id) const;
    /// Those that do not sleep.
    std::map<int64_t, Hero> getCanUseHeroInfo() const;
    /// Those on altars, the strongest first.
    std::vector<int64_t> getHeroList(bool includeDead = true) const;
    /// The server's rows as they were at the login, for the setup of a battle.
    const Value& getHeroes() const { return heroes_; }
    int64_t getHeroLevel(int64_t id) const;
    /// Of that hero, or of whichever has the skill.
    std::optional<int64_t> getSkillLevel(int64_t skill, std::optional<int64_t> hero = {}) const;
    /// Whether he stands in the defence.
    bool checkHeroIsInTeam(int64_t id) const;
    /// Whether any stands neither there nor in the war of the four countries.
    bool checkHeroIsInFree() const;

    /// From the server's rows: all heroes, or those that changed.
    void initHeroModel(const Value& rows);
    void updateHeroes(const Value& rows);
    /// Takes the place of the earlier model of that hero, also on his altar.
    void addHeroStatue(Hero hero, bool quiet = false);
    /// When the server has confirmed it.
    void upGradeSkill(int64_t hero, int64_t skill);
    void setHeroPos(int64_t hero, const std::string& cityUid);

    /// Heroes whose reward for being shared has been taken.
    const std::vector<int64_t>& getHeroShare() const { return hero_share_; }
    void setHeroShare(const Value& heroes);
    void inserHeroShare(int64_t id) { hero_share_.push_back(id); }
    /// Changes on the altars, and when their count begins anew.
    int64_t getHeroChangeNum() const { return hero_change_num_; }
    void setHeroChangeNum(int64_t changes) { hero_change_num_ = changes; }
    int64_t getHeroChangeResetTime() const { return hero_change_reset_time_; }
    void setHeroChangeResetTime(int64_t time);

    // --- equipment -----------------------------------------------------------------------------------------
    const std::map<int64_t, Equipment>& getEquipment() const { return equips_; }
    const Equipment* getEquipModel(int64_t id) const;
    void addEquip(const Equipment& piece);
    bool reduceEquip(int64_t id) { return equips_.erase(id) > 0; }
    /// Take it out of the store, for a hero.
    std::optional<Equipment> getHeroEquip(int64_t id);
    std::vector<Equipment> getEquipmentsObj(const Value& ids);

private:
    void addHeroes(const Value& rows, bool quiet);

    std::map<int64_t, Hero> heroInfo_;
    Value heroes_;
    std::vector<int64_t> hero_share_;
    int64_t hero_change_num_ = 0;
    int64_t hero_change_reset_time_ = 0;
    std::map<int64_t, Equipment> equips_;
};

} // namespace qv::record

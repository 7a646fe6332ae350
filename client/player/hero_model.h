#pragma once

#include "client/rules/hero_values.h"
#include "client/rules/map_id.h"

#include <map>

namespace qv
{

/// The numbers are the server's.
enum class HeroState {
    normal = 0,      // on his altar, alive or reviving
    home = 1,        // in the defence
    rewardOffer = 2, // away on a bounty task
    deadSleep = 3,   // owned, but without an altar
};

/// One hero of one city: his figures, where he is, and whether he lives.
class HeroModel : public HeroValues
{
public:
    /// `entry`: his element of the record's "heroes"; without it he is not yet summoned.
    explicit HeroModel(int64_t id, const Value& entry = {}, std::vector<Equipment> equipment = {});

    /// What the next level costs (emblems, then a resource) and brings; at the cap, what the last one did.
    const Awards& needToLvup() const;
    int64_t getUpExp() const;

    struct SkillLevelUp {
        const SkillRow* skill = nullptr;
        int64_t need = 0; // the item
        int64_t own = 0;
        int64_t lv = 0;
        int64_t needNum = 0;
        bool canUp = false;
    };
    /// By skill, for the logged-in player.
    std::map<int64_t, SkillLevelUp> skillLvUp() const;

    /// He is back from a bounty task as soon as its time has passed.
    HeroState getState() const;
    /// `endTime`: of his death or his task.
    void setState(HeroState state, std::optional<int64_t> endTime = {});
    bool isNormal() const { return getState() == HeroState::normal; }
    bool isHome() const { return getState() == HeroState::home; }
    bool isRewardOffer() const { return getState() == HeroState::rewardOffer; }
    bool isDeadSleep() const { return getState() == HeroState::deadSleep; }

    bool checkIsLive() const { return getRebornTime() == 0; }
    /// He has fallen. Only one who stands on his altar dies of that.
    void resetRebornTime();
    /// Seconds until he lives again, and all that this takes.
    int64_t getRebornTime() const;
    int64_t getRebornAllTime() const;
    /// The server time at which his death or his task ends.
    int64_t rebornTime() const { return rebornTime_; }

    /// His altar.
    const MapId& getBid() const { return altar_; }
    void setBid(MapId altar) { altar_ = std::move(altar); }
    /// The player in whose city he stands.
    const std::string& getHeroPos() const { return heroPos_; }
    void setHeroPos(std::string uid) { heroPos_ = std::move(uid); }

    /// Lent by the hero trial.
    bool getIsHeroTown() const { return isHeroTown_; }
    void setIsHeroTown(bool is) { isHeroTown_ = is; }
    /// Cannot be placed, since his twin from the trial or the city is.
    bool getHeroTownMutex() const { return isHeroTownMutex_; }
    void setHeroTownMutex(bool is) { isHeroTownMutex_ = is; }
    bool getIsFourWar() const { return isFourWar_; }
    void setIsFourWar(bool is = false) { isFourWar_ = is; }

private:
    int64_t nextLevel() const;

    HeroState state_;
    int64_t rebornTime_;
    MapId altar_;
    std::string heroPos_;
    bool isHeroTown_ = false;
    bool isHeroTownMutex_ = false;
    bool isFourWar_ = false;
};

} // namespace qv

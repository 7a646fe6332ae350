#pragma once

#include "client/battle/models/set_fight_world.h"

#include <array>

namespace qv
{

/// The setup against a city that its owner and a helper defend: they are fought in turn. A city without a
/// helper needs only a plain setup of TYPE_HELPER.
class SetRepeatWorldO : public setFightWorld
{
public:
    /// `info`: the server's row of the city, with its `helper_` and `owner_` fields. The armies are those
    /// that the city's record holds.
    SetRepeatWorldO(const Value& info, const std::shared_ptr<GameUser>& city, int64_t overTime = 0);

    std::string get_fightId() const override { return current().uid; }
    std::string getOppName() const override { return current().name; }
    std::string getPortrait() const override { return current().portrait; }
    Army get_army() const override { return current().army; }
    HeroEntries heroLv() const override { return current().heroes; }
    SoldierLevels soldierLv() const override { return current().soldierLevels; }
    int64_t maxHp() const override;
    const Opponent& current() const { return fightUsers_[turn_]; }
    const std::string& getOwnerName() const { return ownerName_; }
    int64_t getHelpOverTime() const { return overTime_; }

    /// The last one stays.
    void next() { turn_ = fightUsers_.size() - 1; }
    void previous() { turn_ = 0; }
    bool isLastTurn() const override { return turn_ + 1 == fightUsers_.size(); }

    /// With which the player himself defends here; empty when he is neither of the two.
    Army getMyArmy() const;
    /// Takes that anew from his defence, when `isMyHome`.
    void saveRrefreshData();
    bool isMyHome = false;

private:
    std::array<Opponent, 2> fightUsers_;
    size_t turn_ = 0;
    std::string ownerName_;
    int64_t overTime_;
};

} // namespace qv

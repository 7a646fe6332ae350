#pragma once

#include "client/battle/result/battle_result.h"
#include "client/battle/result/fight_result_base.h"

namespace qv
{

/// What an occupation brought: trophies, keys, experience, and the loot with its bonus.
class FightResultSlaveSecondView : public FightResultBase
{
public:
    explicit FightResultSlaveSecondView(const BattleResult& result);

    /// Of coins or wood.
    struct Loot {
        int64_t base = 0, bonus = 0, total = 0;
        bool isLimited = false;
    };

protected:
    void onPlayCompleteHandle() override;

private:
    void showSlaveWork(int64_t stars, const std::string& obstacle);
    void addBonus();
    void offerSharing();

    Value awards_;
    Loot coin_, wood_;
    std::string name_;
    int opponentNation_;
    bool isReplay_;
};

} // namespace qv

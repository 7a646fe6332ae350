#pragma once

#include "client/battle/rules/battle_start.h"

namespace qv::battle
{

class FightItem;

/// What a defence building does: it sends out soldiers and crumbles, a share each second, until it is gone.
class Dispatch
{
public:
    explicit Dispatch(const DefenceBuilding& building);

    /// The soldier whom it sends.
    int getZhaoHuanId() const { return soldier_.id; }
    /// It has sent soldiers, and has not yet seen the last of them fall.
    bool hasTroops() const { return !sendTroops_.empty(); }
    void onBuildTick(FightItem& building);

private:
    bool hasRoom();
    void send(FightItem& building);

    Fighter soldier_;
    int count_ = 0; // of soldiers at a time
    int mostAlive_ = 1;
    int interval_ = 0; // seconds
    int timeAll_ = 0;
    int stepsLeft_ = 0;
    double speedLoop_ = 0; // seconds until the next is due
    int buildCont_ = 0;    // dispatches that are due
    std::vector<const FightItem*> sendTroops_;
};

} // namespace qv::battle

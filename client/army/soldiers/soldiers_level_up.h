#pragma once

#include "client/kit/dialog.h"
#include "client/kit/lists/row_list.h"
#include "client/rules/map_id.h"

namespace qv
{

class SoldierUpgradePage;

/// The academy: all soldiers that it raises, or the page of one.
class SoldiersLevelUp : public Dialog
{
public:
    explicit SoldiersLevelUp(MapId academy);

    void showUpgradePage(int64_t soldierId);

protected:
    void onTouchMoved(const Touch&) override {} // a finger that wanders outside still leads back
    void onTouchEndedHandle(bool inside, Point point) override;
    void onBackKey() override { goBack(); }

private:
    void showList();
    void fillCell(Ui& cell, int64_t soldierId);
    void goBack();
    void guideToSoldier();
    void guideToButton();

    MapId academy_;
    std::vector<int64_t> unlocked_;
    RowList<int64_t> soldiers_{
        ui, {.row = "build/level_up/Node_Soldier_Cell"}, std::bind_front(&SoldiersLevelUp::fillCell, this)};
    Ref<SoldierUpgradePage> page_;
    NodeRef firstCell_, arrow_;
};

} // namespace qv

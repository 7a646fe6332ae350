#pragma once

#include "client/kit/dialog.h"
#include "client/kit/lists/row_list.h"
#include "client/rules/map_id.h"
#include "client/rules/soldier_model.h"

#include <map>

namespace qv
{

/// The infirmary: heals the wounded for wood, or lets them go.
class CureBuildView : public Dialog
{
public:
    /// `state`: the `data` of an answer.
    CureBuildView(MapId infirmary, const Value& state);

    void onClose() override;
    void withdraw() override {} // it follows the record

private:
    void show(const Value& state);
    void followRecord();
    void showAutomatic(bool isOn);
    void showBeds();
    void showPrices();
    void fillRow(Ui& row, const SoldierModel& wounded);
    std::vector<SoldierModel> chosen() const;

    void heal(bool all);
    void healed(const Value& answer);
    void toggleAutomatic();
    void switchOn();
    void celebrate();

    MapId infirmary_;
    bool isAuto_ = false;
    NodeRef dismissal_;             // the question that is open
    std::map<int64_t, int> chosen_; // by soldier
    RowList<SoldierModel> wounded_{ui,
                                   {.row = "build_windows/Node_Cure_Soldiers", .empty = "nobody"},
                                   std::bind_front(&CureBuildView::fillRow, this)};
};

/// Asks how many wounded of one kind shall go for good.
class DeleteCureSoldiersViews : public Dialog
{
public:
    /// `onDone` gets the answer, and closes it.
    DeleteCureSoldiersViews(const SoldierModel& wounded, Callback<const Value&> onDone);

private:
    int count_ = 1;
};

} // namespace qv

#pragma once

#include "client/guide/camp/camp_tasks.h"
#include "client/guide/guide.h"
#include "client/kit/common_bg_view.h"
#include "client/kit/lists/row_list.h"
#include "client/kit/tips/common_tip_view.h"

namespace qv
{

/// The board of a new player's first days: their tasks, and the chests for many of them.
class NewPlayerTaskView : public CommonBgView
{
public:
    /// Opens where that guide goes on; without one on the latest day.
    explicit NewPlayerTaskView(CampGuide guide);

private:
    void openWhereAwardsWait();
    void selectDay(int day);
    void selectPage(int page);
    void updateView();
    void showDays();
    void showPages();
    void showStages();
    void showTime();

    void fillTask(Ui& row, const TrainingCampRow* task);
    void claim(const TrainingCampRow& task);
    void go(const TrainingCampRow& task);
    void onStageTapped(const TrainingCampTaskRow& stage, const std::string& slot);

    void checkGuide(CampGuide guide);
    NodeRef buttonOf(int64_t task, CampOffer offer);

    int day_, page_;
    RowList<const TrainingCampRow*> tasks_;
    Ref<CommonTipView> tip_;
};

} // namespace qv

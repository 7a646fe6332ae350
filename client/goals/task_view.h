#pragma once

#include "client/goals/goals.h"
#include "client/goals/task_order.h"
#include "client/kit/common_bg_view.h"
#include "client/kit/lists/row_list.h"
#include "client/kit/tabs.h"

namespace qv
{

class GrowUpView;

/// The window of tasks: achievements, the tasks of the day with the chest of the week, and what levels bring.
class TaskView : public CommonBgView
{
public:
    explicit TaskView(std::optional<TaskTab> tab);
    ~TaskView() override;

private:
    void turned(size_t tab);
    void createTaskNumTip();

    void fillRow(Ui& row, const TaskRef& ref);
    void claim(const TaskRef& ref);
    void claimNow(const TaskRef& ref);
    /// Leads on once the record shows that it is claimed, since the answer itself may be lost.
    void followClaim();
    void go(int code);
    void createEverydayTask();

    void showChest();
    void showChestTime();
    void onChestTapped();

    // --- the tutorial, and the hint that leads to the first hero
    int64_t guidedAchievement() const;
    void checkGuide();
    /// The row's button, brought into view.
    NodeRef buttonOf(RowList<TaskRef>& list, const std::function<bool(const TaskRef&)>& isMeant,
                     const char* button);
    /// Only that button can be touched now.
    void leadTo(const NodeRef& button);

    RowList<TaskRef> achievements_, tasks_;
    std::unique_ptr<GrowUpView> growth_;
    Tabs tabs_;
    std::optional<TaskRef> claimed_;
    NodeRef lead_;
};

} // namespace qv

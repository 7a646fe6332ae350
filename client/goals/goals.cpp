#include "client/goals/goals.h"

#include "client/goals/season_view.h"
#include "client/goals/task_view.h"
#include "client/hud/hud.h"

namespace qv
{

void startGoals()
{
    hudWindows().season = [] {
        if (!playersTrack().empty()) // else it would have nothing to tell, and open again and again
            openSeason();
    };
}

void openTasks(std::optional<TaskTab> tab) { showWindow<TaskView>(tab); }

void openSeason(int64_t hero) { showWindow<SeasonView>(hero); }

} // namespace qv

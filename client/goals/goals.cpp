/*
 * Opens the windows for tasks and the season, and fills single award boxes for views that show
 * rewards. startGoals hooks the season window into the HUD and has to run before the HUD can open
 * it.
 */
#include "client/goals/goals.h"

#include "client/goals/season_view.h"
#include "client/goals/task_view.h"
#include "client/hud/hud.h"
#include "client/kit/items/item_popup_view.h"
#include "client/runtime/navigation/item_icons.h"
#include "client/runtime/values/number_format.h"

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

void showAwardBox(Ui& ui, const std::string& box, const Awards& awards, size_t place)
{
    // A layout may have more boxes than there are awards. With 2 awards, places 0 and 1 are filled
    // and place 2 is hidden.
    ui.setVisible(box, place < awards.size());
    if (place >= awards.size())
        return;
    const Award& award = awards[place];
    ui.put(box + "/layout_icon", createItemIcon(award.thing).node);
    ui.setText(box + "/ttf_num", shopNum(award.count));
    setCommonQualityBg(ui.child(box + "/img_quality"), award.thing);
    // Captures the thing by value, since the tap may come long after `awards` is gone.
    ui.onTap(box, [thing = award.thing] { ItemPopupView::show(thing); });
}

} // namespace qv

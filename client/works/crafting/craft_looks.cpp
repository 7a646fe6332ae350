/*
 * Fills the pieces that pages on workshops share: an item's picture, a time with its clock, the
 * text of a job's count and a bar for the unit in progress. The functions keep no state and read
 * the workshop's model at each call, so a page has to call again as time passes.
 */
#include "client/works/crafting/craft_looks.h"

#include "base/text.h"
#include "client/player/build_item_model.h"
#include "client/runtime/navigation/item_icons.h"
#include "client/runtime/values/number_format.h"
#include "client/runtime/values/time_format.h"
#include "client/tables/config_help.h"
#include "client/works/crafting/craft_needs.h"

namespace qv
{

void showCraftItem(Ui& ui, std::string_view name, int64_t itemId)
{
    setCommonQualityBg(ui.child(concat(name, "/img_quality")), itemId);
    ui.put(concat(name, "/node_icon"), createItemIcon(itemId).node);
}

void showCraftTime(Ui& ui, std::string_view name, int64_t seconds)
{
    ui.setText(concat(name, "/ttf_time"), craftTimeText(seconds));
    if (seconds <= 0)
        return;
    Node& clock = ui.child(concat(name, "/clock"));
    // A ring still under way is stopped first, or two turns would work on the clock at once.
    clock.stopAllActions();
    clock.run(action::sequence(action::rotateTo(0.08, 12), action::rotateTo(0.4, 0, ease::backOut)));
}

std::string craftTimeText(int64_t seconds)
{
    return seconds > 0 ? GlobalTimeFormat(seconds, {.shortForm = true, .isDuration = true}) : "0";
}

std::string jobCountText(const BuildItemModel& workshop, int64_t change)
{
    const int64_t finished = workshop.getMakeHarvestNum();
    if (!workshop.isMake())
        return shopNum(finished);
    // With 2 finished and 3 to make the text is "2/5"; a change of 2 makes it "2/7".
    return concat(finished, "/", finished + workshop.getMakeItemNum() + change);
}

std::string idleTextOf(const BuildItemModel& workshop)
{
    return ConfigHelp::getTipStr(makesSoldierItems(workshop) ? 2948 : 3015);
}

void showUnitProgress(Ui& ui, std::string_view bar, const BuildItemModel& workshop)
{
    const int64_t whole = workshop.getMakeOneTime();
    // A unit of 60 seconds with 45 left fills 15 of 60.
    ui.setShare(bar, whole - workshop.getCurrentMakeSurplusTimeShow(), whole);
}

} // namespace qv

/*
 * Fills the list of workshops of one kind, with a row for each that the player owns and one for
 * each that he could still build. show() makes the slots from the record, and the row list calls
 * fillRow() for them, which passes built ones on to fillOwned(). Taps on a built workshop go back
 * to the window through the two callbacks, while an empty slot leads to the store. Rows with a
 * workshop follow the server's clock until they are filled again.
 */
#include "client/works/crafting/workshop_overview.h"

#include "client/kit/ways/city_ways.h"
#include "client/player/game_user.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/navigation/item_icons.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/tables/config_help.h"
#include "client/tables/config_items.h"
#include "client/tables/config_limits.h"
#include "client/works/crafting/craft_looks.h"
#include "client/works/crafting/craft_needs.h"

#include <algorithm>

namespace qv
{

using ConfigHelp::getTipStr;

namespace
{

constexpr int underConstruction = 2926, notBuilt = 3016; // texts
constexpr int goThere = 2935, build = 2338;              // of the button

// The text has three marks, filled in turn with the name, the number in the list and the level.
std::string titleOf(const BuildItemModel& workshop, int64_t number)
{
    std::string title = replaceAll(getTipStr(3009), "#value1#", workshop.getName());
    title = replaceAll(std::move(title), "#value2#", concat(number));
    return replaceAll(std::move(title), "#value3#", concat(workshop.getLevel()));
}

// Used both for the first drawing and on every tick, so the two show the same.
void showTimes(Ui& row, const BuildItemModel& workshop)
{
    showCraftTime(row, "time_bg", workshop.getMakeSurplusTime());
    showUnitProgress(row, "bar", workshop);
}

} // namespace

WorkshopOverview::WorkshopOverview(Ui& window, Pick onGo, Pick onCollect)
    : onGo_(std::move(onGo)),
      onCollect_(std::move(onCollect)),
      slots_(window, {.row = "make/Node_OverView_Item"}, std::bind_front(&WorkshopOverview::fillRow, this))
{
}

void WorkshopOverview::show(int64_t buildingId)
{
    auto owned = ownPlayer().getBuildByID(buildingId);
    // Sorted by id, so that the numbers in the titles do not depend on the order in the record.
    std::ranges::sort(owned, {}, [](const auto& workshop) { return workshop->mapId().text(); });
    const auto highestMain = static_cast<int>(ConfigHelp::getCanBuildWith().size());
    const int64_t most = BuildingValues(buildingId).getConfig().highestCount(highestMain);
    // The added places are null pointers, which stand for workshops not built yet. With 2 owned
    // and 4 possible, two are added; the maximum keeps the list from being cut when he owns more
    // than the table allows.
    owned.resize(static_cast<size_t>(std::max<int64_t>(most, std::ssize(owned))));

    std::vector<Slot> slots;
    for (const auto& workshop : owned)
        slots.push_back({buildingId, std::ssize(slots) + 1, workshop});
    slots_.show(std::move(slots));
}

// Sets each part that the two kinds of row differ in, whichever kind the row showed before.
void WorkshopOverview::fillRow(Ui& row, const Slot& slot) const
{
    // A listener from an earlier filling would go on writing the times of its own workshop into
    // this row.
    GameEvent::removeAllEventListeners(row.child("time_bg"));
    const bool isBuilt = slot.workshop != nullptr;
    row.put("node_build", createBuildIcon(slot.buildingId, slot.workshop).node);
    row.child("node_build").setGrey(isBuilt ? Grey::None : Grey::Tree);
    row.child("btn_go").setGrey(isBuilt && slot.workshop->isBusy() ? Grey::Tree : Grey::None);
    row.setText("btn_go", getTipStr(isBuilt ? goThere : build));
    row.setVisible("time_bg", isBuilt);
    if (isBuilt)
        return fillOwned(row, slot);

    row.setText("ttf_title", concat(BuildingLooks(slot.buildingId).getName(), " ", slot.number));
    row.setText("ttf_note", getTipStr(notBuilt));
    for (const char* name : {"job", "btn_collect"})
        row.setVisible(name, false);
    for (const char* name : {"ttf_note", "btn_go"})
        row.setVisible(name, true);
    // Keeps a copy of the id, since the slot is only a reference during this call.
    row.onTap("btn_go", [id = slot.buildingId] {
        clearTheCity();
        goStore("army", id);
    });
}

void WorkshopOverview::fillOwned(Ui& row, const Slot& slot) const
{
    const std::shared_ptr<BuildItemModel> workshop = slot.workshop;
    // Construction goes before the job: a busy workshop shows the note even if its record has
    // units to make or to collect.
    const bool hasJob = !workshop->isBusy() && (workshop->isMake() || workshop->getMakeHarvestNum() > 0);
    const bool isDone = hasJob && !workshop->isMake();
    row.setText("ttf_title", titleOf(*workshop, slot.number));
    row.setText("ttf_note", workshop->isBusy() ? getTipStr(underConstruction) : idleTextOf(*workshop));
    row.setVisible("ttf_note", !hasJob);
    row.setVisible("job", hasJob);
    if (hasJob) {
        showCraftItem(row, "item", jobItemOf(*workshop));
        row.setText("ttf_item", ConfigHelp::getConfigName(jobItemOf(*workshop)));
        row.setText("ttf_count", jobCountText(*workshop));
        row.setVisible("bar_bg", !isDone);
    }
    showTimes(row, *workshop);
    // Tied to "time_bg", the node that fillRow() clears. The closure shares ownership of the
    // model, so the model outlives a reload of the record for as long as the row listens.
    GameEvent::addEventListener(GameEvent::UPDATE_SERVERTIME,
                                {row.child("time_bg"), [&row, workshop] { showTimes(row, *workshop); }});

    // One of the two buttons is shown, never both: collecting comes first, and the way to the
    // workshop is for all other cases.
    row.setVisible("btn_go", !isDone);
    row.setVisible("btn_collect", isDone);
    row.onTap("btn_collect", [this, workshop] { onCollect_(workshop->mapId()); });
    row.onTap("btn_go", [this, workshop] {
        // Asked at the tap, not when the row was filled, as construction may have ended or begun
        // since.
        if (workshop->isBusy())
            TipLayer::code(underConstruction);
        else
            onGo_(workshop->mapId());
    });
}

} // namespace qv

/*
 * Lists building work in a panel that springs open at the node it was called for. createView takes
 * the rows from workRows, sizes the panel to their number and passes them to the row list, which
 * is bound to fillRow. A cleaned work line builds the list anew, while ticks of the server time
 * and changes of coin or wood only refresh the rows. A tap ends in goTo, which moves the map to a
 * building or opens the store.
 */
#include "client/hud/home_view_work_line.h"

#include "client/kit/ways/city_ways.h"
#include "client/player/game_user.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/navigation/city_map.h"
#include "client/runtime/navigation/screens.h"
#include "client/runtime/screen/layout.h"
#include "client/runtime/values/constants.h"
#include "client/runtime/values/number_format.h"
#include "client/runtime/values/time_format.h"
#include "engine/text/label.h"

namespace qv
{
namespace
{

void showProgress(Ui& row, const MapId& id)
{
    const record::Building building = ownPlayer().getBuildByBid(id);
    const int64_t left = ownPlayer().getWorkerTime(id);
    // Without a building the whole is 0. Otherwise the bar gets what is done: with 600 in all and
    // 150 left, 450 of 600.
    const int64_t whole = building ? building->countdown().build_cd : 0;
    row.setShare("loading", whole - left, whole);
    row.setText("ttf_time", GlobalTimeFormat(left, {.shortForm = true, .isDuration = true}));
}

void showCost(Ui& row, const Award& cost)
{
    row.setNumber("ttf_num", cost.count);
    row.setPicture("img_icon", concat(cost.thing, ".png"));
    // Exactly the needed amount is enough. The colour is only a hint, since the row can be tapped
    // either way.
    const bool isShort = ownPlayer().getItemNum(cost.thing) < cost.count;
    row.child<Label>("ttf_num").setTextColor(isShort ? COLOR_NOT_ENOUGH_RED : COLOR_WHITE);
}

} // namespace

HomeViewWorkLine::HomeViewWorkLine(NodeRef target)
    : ui_(Layout::loadNode("home/work_line/Node_HomeView_WorkLine")),
      rows_(ui_, {.row = "home/work_line/Node_WorkLine_Item"},
            std::bind_front(&HomeViewWorkLine::fillRow, this))
{
    const Rect box = restingBox(*target);
    setCantTouchObject(target);
    Node& panel = ui_.addTo(*this);
    panel.setPosition(box.center().x, box.y);
    panel.setScale(1, 0.6f);
    panel.run(action::scaleTo(0.18, 1, ease::backOut));
    // createView resizes bg, so it has to be found before that call.
    bg = ui_.child("layout_bg");
    createView();

    using namespace GameEvent;
    addEventListener(EVENT_CLEAN_ONE_WORK_LINE, {this, [this] { createView(); }});
    for (const std::string_view event : {UPDATE_SERVERTIME, EVENT_QV_COIN_CHANGE, EVENT_QV_WOOD_CHANGE})
        addEventListener(event, {this, [this] { rows_.refresh(); }});
}

void HomeViewWorkLine::createView()
{
    constexpr float rowHeight = 44, frame = 40, fewestRows = 1.5f,
                    mostRows = 9.5f; // half a row shows that it scrolls
    std::vector<WorkRow> rows = workRows();
    // One row gives 1.5 and a height of 106, three give 172, and twenty stop at 9.5 and 458. An
    // empty list keeps the height of 1.5 rows. It must be counted before the rows are moved away
    // below.
    const float shown = std::clamp(static_cast<float>(rows.size()), fewestRows, mostRows);
    ui_.resize(*bg, {bg->width(), frame + shown * rowHeight});
    rows_.show(std::move(rows));
}

void HomeViewWorkLine::fillRow(Ui& row, const WorkRow& work)
{
    using enum WorkRow::Kind;
    row.setVisible("ttf_header", work.kind == header);
    row.setVisible("layout", work.kind != header);
    if (work.kind == header)
        return row.setText("ttf_header", work.name);

    const bool isGroup = work.buildings.size() > 1;
    row.setText("ttf_name", isGroup ? concat(work.name, " ", chengLink(work.buildings.size())) : work.name);
    row.put("picture", screens().itemIcon(work.buildingId, {}));
    row.setVisible("progress", work.kind == working);
    row.setVisible("cost", work.kind != working);
    // A working row must name at least one building, because front() of an empty list is
    // undefined.
    if (work.kind == working)
        showProgress(row, work.buildings.front());
    else
        showCost(row, work.cost);
    // The handler holds its own copy of the row, as a tap comes long after this reference has
    // served.
    row.onTap("layout", [this, work] { goTo(work); });
}

void HomeViewWorkLine::goTo(const WorkRow& work)
{
    if (work.buildings.empty()) {
        goStore(BuildItemModel(work.buildingId, 1).getBuildShowType(), work.buildingId);
        return remove();
    }
    // A new entry of turns_ starts at 0, so taps on a group of three go to buildings 0, 1, 2 and 0
    // again.
    const MapId next = work.buildings[turns_[work.buildings.front()]++ % work.buildings.size()];
    cityMap().cancelBuildClick();
    cityMap().moveMapByBid(next);
    cityMap().selectBuilding(next);
}

} // namespace qv

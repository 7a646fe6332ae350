/*
 * Draws the cell of one festival step from its row and state, and sends the claim for a step that
 * is ready. showFestivalDay() builds on showFestivalStep(), which in turn uses
 * showFestivalAward(). The cells are filled again after every change, so each call sets everything
 * that depends on the state.
 */
#include "client/festival/festival_step.h"

#include "client/festival/rpc_festival.h"
#include "client/kit/items/item_popup_view.h"
#include "client/kit/rewards/claim.h"
#include "client/runtime/navigation/item_icons.h"
#include "client/runtime/values/number_format.h"
#include "client/tables/config_help.h"

namespace qv
{

using ConfigHelp::getTipStr;
using State = FestivalProgress::State;

namespace
{

std::string labelOf(const Value& row, State state)
{
    // Only a step not yet reached names its day, from login_num; the other two states have fixed
    // texts.
    if (state == State::notReached)
        return formatText(getTipStr("newbie_drill_1004"), row["login_num"]);
    return getTipStr(state == State::ready ? "festivaI_activity_1006" : "shop_1008");
}

} // namespace

void showFestivalAward(Ui& ui, const std::string& cell, const Value& award)
{
    if (award.isNone())
        return;
    ui.put(cell + "/cont", createItemIcon(award[0]).node);
    ui.setText(cell + "/ttf_num", shopNum(award[1]));
}

void showFestivalStep(Ui& ui, const std::string& day, const Value& row, State state)
{
    constexpr Color taken{128, 128, 128};
    ui.setVisible(day, row.isMap());
    showFestivalAward(ui, day, row["awards"][0]);
    ui.setText(day + "/ttf_day", labelOf(row, state));
    ui.setVisible(day + "/ready", state == State::ready);
    // The plain colour is set again too, or a cell once greyed would stay grey when its state
    // changes.
    ui.child(day).setColor(state == State::taken ? taken : Color());
}

void claimFestivalStep(int64_t group, const Value& row)
{
    const Value& award = row["awards"][0];
    // The group and key are captured by value, so the request doesn't depend on `row` still
    // existing when it is sent. The key was put into the row by FestivalModel.
    claimWithRoom({{award[0], award[1].toInt()}},
                  withSession([group, key = row["key"]] { RpcCode::onFestivalDayHandle(group, key); }));
}

void showFestivalDay(Ui& ui, const std::string& day, const Value& row, State state)
{
    showFestivalStep(ui, day, row, state);
    // The tap acts on the row and state last drawn, so the cell must be filled anew when either
    // changes.
    ui.onTap(day, [row, state] {
        const Value& award = row["awards"][0];
        if (state == State::ready)
            claimFestivalStep(FestivalGroup::signIn, row);
        else if (!award.isNone())
            ItemPopupView::show(award[0]);
    });
}

} // namespace qv

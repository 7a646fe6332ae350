/*
 * Shows the days of recharging: five cells, a bar between them and a button for the grand award.
 * The cells and the bar are redrawn from the model in refresh(), and every claim goes through
 * claim() with the number of a row.
 */
#include "client/festival/recharge_page.h"

#include "client/festival/festival_step.h"
#include "client/festival/rpc_festival.h"

namespace qv
{

namespace
{
constexpr size_t steps = 5, grandStep = 6;
}

FestivalRechargeContinuousView::FestivalRechargeContinuousView(Size size)
    : FestivalPage("activity_festival/recharge/Layer_Five_One_Recharge_View", FestivalGroup::recharge, 40303,
                   size)
{
    // These handlers are set once and hold just the number; claim() looks the row up when tapped,
    // so they outlast a change of data.
    for (size_t step = 1; step <= steps; ++step)
        ui.onTap(concat("day_", step), [this, step] { claim(step); }); // the server knows whether it is due
    refresh();
}

void FestivalRechargeContinuousView::refresh()
{
    for (size_t step = 1; step <= steps; ++step)
        showFestivalStep(ui, concat("day_", step), row(step), model().getDateState(row(step)["key"]));
    const int64_t reached = model().onCheckCurIndex();
    // The bar runs between the first and fifth cells: 3 days reached give 2 of 4.
    ui.setShare("bar", reached - 1, steps - 1);

    constexpr Color inert{125, 125, 125};
    // Six days must be reached and the sixth not yet taken; once claimed, the button goes dull
    // again.
    const bool isReady = reached >= static_cast<int64_t>(grandStep) &&
                         model().getDateState(row(grandStep)["key"]) == FestivalProgress::State::ready;
    showFestivalAward(ui, "btn_grand", row(grandStep)["awards"][0]);
    ui.child("btn_grand").setColor(isReady ? Color() : inert);
    ui.setVisible("rays", isReady);
    // It is set anew each time because the handler holds a copy of isReady.
    ui.onTap("btn_grand", [this, isReady] {
        if (isReady)
            claim(grandStep);
    });
}

void FestivalRechargeContinuousView::claim(size_t step) const
{
    claimFestivalStep(FestivalGroup::recharge, row(step));
}

} // namespace qv

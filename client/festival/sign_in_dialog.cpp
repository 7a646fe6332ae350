/*
 * Shows the seven days of signing in, with the festival's period and ways to the rules and the
 * centre. It draws from FestivalLoginModel, and refresh() runs once at the start and again at each
 * festival event, so a claim made here or in the centre shows at once. It closes when the
 * festival's window ends.
 */
#include "client/festival/sign_in_dialog.h"

#include "client/festival/festival.h"
#include "client/festival/festival_step.h"
#include "client/festival/rules_dialog.h"
#include "client/kit/close_when_over.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/values/time_format.h"
#include "client/tables/config_help.h"

namespace qv
{

using ConfigHelp::getTipStr;

namespace
{

std::string dateOf(int64_t time)
{
    // Month and day are passed as separate arguments, so the text in the table decides their
    // order.
    return formatText(getTipStr("festival_date"), localTimeText(time, "%m"), localTimeText(time, "%d"));
}

} // namespace

ActivityFestivalView::ActivityFestivalView()
    : Dialog("activity_festival/festival/Layer_Activity_Festival", {.closesEasily = false})
{
    const FestivalLoginModel& signIn = FestivalLoginModel::getInstance();
    ui.setText("ttf_period",
               formatText(getTipStr("festivaI_activity_1001"), dateOf(signIn.getSpringFestivalStartTime()),
                          dateOf(signIn.getSpringFestivalEndTime())));
    ui.onTap("btn_help", [] { showDialog<ActivityFestivalAlertView>(FestivalGroup::signIn); });
    ui.onTap("btn_centre", [this] {
        // The dialog closes before the centre opens in its place; openFestival() needs nothing
        // from it.
        onClose();
        openFestival();
    });
    GameEvent::addEventListener(GameEvent::ACTIVITY_FESTIVAL_SING, {this, &ActivityFestivalView::refresh});
    closeWhenOver(*this, signIn.getSpringFestivalEndTime());
    refresh();
}

void ActivityFestivalView::refresh()
{
    constexpr size_t days = 7;
    const FestivalLoginModel& signIn = FestivalLoginModel::getInstance();
    for (size_t place = 0; place < days; ++place) {
        // With fewer than seven rows, the remaining places get an empty value, which hides their
        // cells.
        const Value row = place < signIn.getList().size() ? signIn.getList()[place] : Value();
        // Places count from 0 but the layout's cells from 1: place 0 fills "day_1".
        const std::string day = concat("day_", place + 1);
        const auto state = signIn.getDateState(row["key"]);
        showFestivalDay(ui, day, row, state);
        ui.setVisible(day + "/new_sign", state == FestivalProgress::State::ready);
    }
}

} // namespace qv

/*
 * Registers samples that open the festival's windows on made-up data. holdFestival() builds a
 * block in the server's form, gives it to ActivityModel, and then reads the finished pages back
 * from FestivalModel to open the days of signing in. Each sample picks the group and the number of
 * days that bring out one state of a window. The samples of the rules hold no data, since that
 * dialog reads just texts of the tables.
 */
#include "app/samples/sample.h"
#include "client/events/models/activity_model.h"
#include "client/festival/festival_view.h"
#include "client/festival/rules_dialog.h"
#include "client/festival/sign_in_dialog.h"
#include "client/runtime/session/globals.h"

namespace qv
{

namespace
{

/// The festival of a player who has signed in on so many days, and has taken all awards but the last.
void holdFestival(int days)
{
    // Rows go by their own key, progress by group: FestivalModel joins the two through each row's
    // "activity".
    Value rows = Value::map(), progress = Value::map();
    const auto addGroup = [&](int group, int steps, const Value& item) {
        Value reached = Value::list(), taken = Value::list();
        for (int step = 1; step <= steps; ++step) {
            // Group 2, step 3 gives "203". The same key names the row and marks the step in the
            // progress, so both must be built alike.
            const std::string key = concat(group, "0", step);
            rows.set(key, Value::map({{"activity", group},
                                      {"login_num", step},
                                      {"end_time", SERVERTIME() + 500'000},
                                      {"awards", Value::list({Value::list({item, 5 * step})})}}));
            // With 3 days, steps 1 to 3 are reached and 1 and 2 taken, which leaves step 3 ready
            // and the later ones not reached.
            if (step <= days)
                reached.push(Value::map({{key, 1}}));
            if (step < days)
                taken.push(Value::map({{key, 1}}));
        }
        progress.set(concat(group), Value::map({{"activity_time", reached}, {"activity_award", taken}}));
    };
    // Seven days of signing in fill the dialog's seven cells; recharging has five days and the
    // grand sixth.
    addGroup(FestivalGroup::signIn, 7, 50004);
    addGroup(FestivalGroup::recharge, 6, 58011);

    // The turntable is a single row that holds all eight prizes as [place, [item, count]], beside
    // a list of costs that runs 0, 50, 100 up to 350.
    Value prizes = Value::list(), costs = Value::list(), won = Value::list();
    const int items[] = {50004, 58012, 50106, 58013, 59239, 58000, 56201, 51306};
    for (int place = 1; place <= 8; ++place) {
        prizes.push(Value::list({place, Value::list({items[place - 1], place})}));
        costs.push((place - 1) * 50);
        // Prizes below `days` count as won: 1 gives none, 5 gives places 1 to 4, and 9 gives all
        // eight.
        if (place < days)
            won.push(Value::map({{concat(place), 1}}));
    }
    rows.set("401", Value::map({{"activity", FestivalGroup::turntable},
                                {"awards", prizes},
                                {"expend", costs},
                                {"end_time", SERVERTIME() + 500'000}}));
    // A prize is won and received at once, so both lists are the same and none of them is ever
    // merely ready.
    progress.set("4", Value::map({{"activity_time", won}, {"activity_award", won}}));
    // This has to come before the calls of getDataObj() below, which find the pages it makes.
    ActivityModel::getInstance().setActivityData(
        Value::map({{"holiday_activity",
                     Value::list({Value::map({{"data", progress}}), Value::map({{"config", rows}})})}}));
    // Arriving data opens signing in only within the real festival, so a window around the present
    // is set by hand, 500,000 seconds to either side. The page itself is passed as progress, as
    // the model does, so that both share what is claimed.
    FestivalLoginModel::getInstance().initData(
        FestivalModel::getInstance().getDataObj(FestivalGroup::signIn),
        {{{SERVERTIME() - 500'000, SERVERTIME() + 500'000},
          FestivalModel::getInstance().getDataObj(FestivalGroup::signIn)->getData()}});
}

void openCentre(int group, int days)
{
    // The window reads the groups in its constructor, so the data must be there first.
    holdFestival(days);
    showWindow<FestivalView>(group);
}

const Sample first("festival_first_day", [] {
    holdFestival(1);
    showDialog<ActivityFestivalView>();
});
// Five days are taken, the sixth is ready and the seventh not reached.
const Sample later("festival_later", [] {
    holdFestival(6);
    showDialog<ActivityFestivalView>();
});
const Sample centre("festival_centre", [] { openCentre(FestivalGroup::signIn, 3); });
const Sample recharge("festival_recharge", [] { openCentre(FestivalGroup::recharge, 3); });
// Six days reached make the grand award ready; with the three above it is still out of reach.
const Sample grand("festival_recharge_grand", [] { openCentre(FestivalGroup::recharge, 6); });
const Sample wheel("festival_wheel", [] { openCentre(FestivalGroup::turntable, 1); });
const Sample paid("festival_wheel_paid", [] { openCentre(FestivalGroup::turntable, 5); });
const Sample over("festival_wheel_over", [] { openCentre(FestivalGroup::turntable, 9); });
const Sample signInRules("festival_rules",
                         [] { showDialog<ActivityFestivalAlertView>(FestivalGroup::signIn); });
const Sample rechargeRules("festival_rules_recharge",
                           [] { showDialog<ActivityFestivalAlertView>(FestivalGroup::recharge); });
const Sample wheelRules("festival_rules_wheel",
                        [] { showDialog<ActivityFestivalAlertView>(FestivalGroup::turntable); });

} // namespace

} // namespace qv

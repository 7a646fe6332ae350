/*
 * Shows the rules of one group of the festival. A fixed table gives each group its title, an
 * optional message and the numbers of its lines; the constructor looks the group up and joins the
 * texts.
 */
#include "client/festival/rules_dialog.h"

#include "base/text.h"
#include "client/festival/models/festival_model.h"
#include "client/tables/config_help.h"

#include <algorithm>

namespace qv
{

using ConfigHelp::getTipStr;

namespace
{

struct Rules {
    int group;
    // An empty message means that the group has none.
    std::string_view title, message; // keys
    std::vector<int> lines;          // festivaI_activity_LINE
};

const Rules& rulesOf(int group)
{
    // The table is static, so the reference returned stays valid after the call. A new group needs
    // an entry here before its dialog can be opened.
    static const Rules all[] = {
        {FestivalGroup::signIn, "enter_set_1000", "festivaI_activity_1002", {1003, 1004, 1005, 1007}},
        {FestivalGroup::recharge, "festivaI_activity_1013", "", {1020, 1021, 1022, 1023, 1024}},
        {FestivalGroup::turntable, "festivaI_activity_1013", "", {1014, 1015, 1016, 1017}}};
    return *std::ranges::find(all, group, &Rules::group);
}

} // namespace

ActivityFestivalAlertView::ActivityFestivalAlertView(int group)
    : Dialog("activity_festival/activity/Layer_Activity_Festival_Alert", {.closesEasily = false})
{
    const Rules& rules = rulesOf(group);
    setTitle(getTipStr(rules.title));
    std::string text;
    // A line break goes before every line but the first.
    for (const int line : rules.lines)
        text += concat(text.empty() ? "" : "\n", getTipStr(concat("festivaI_activity_", line)));
    ui.setText("ttf", text);
    ui.setVisible("ttf_msg", !rules.message.empty());
    // Without a message, the rules move up into its place.
    if (rules.message.empty())
        ui.child("ttf").setPosition(ui.child("ttf_msg").position());
    else
        ui.setText("ttf_msg", getTipStr(rules.message));
}

} // namespace qv

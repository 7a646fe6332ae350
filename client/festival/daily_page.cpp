#include "client/festival/daily_page.h"

#include "client/festival/festival_step.h"
#include "client/tables/config_help.h"

namespace qv
{

ActivityFestivalFiveOneView::ActivityFestivalFiveOneView(Size size)
    : FestivalPage("activity_festival/five_one/Layer_Five_One_Daily_View", FestivalGroup::signIn, 40306, size)
{
    std::string text = ConfigHelp::getTipStr("festival_welcome");
    for (const char* line : {"festivaI_activity_1003", "festivaI_activity_1019", "festivaI_activity_1024"})
        text += concat("\n", ConfigHelp::getTipStr(line));
    ui.setText("ttf_desc", text);
    refresh();
}

void ActivityFestivalFiveOneView::refresh()
{
    constexpr size_t days = 5;
    for (size_t day = 1; day <= days; ++day)
        showFestivalDay(ui, concat("day_", day), row(day), model().getDateState(row(day)["key"]));
}

} // namespace qv

/*
 * Builds what the festival's pages share: the layout, the presenting hero, the help button and the
 * time the festival ends. It holds one group's data through page_, which row() and model() read
 * for the subclasses. When the festival's event arrives, it first exchanges page_ for the newest
 * object and then calls refresh(), so a subclass draws from current data.
 */
#include "client/festival/festival_page.h"

#include "client/festival/rules_dialog.h"
#include "client/runtime/assets/skeleton.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/screen/layout.h"
#include "client/runtime/values/time_format.h"
#include "client/tables/config_help.h"
#include "client/tables/config_items.h"

namespace qv
{

// The group must already be on, as showEnd() reads page_ at once. refresh() is pure virtual here,
// so the subclass's own constructor has to call it.
FestivalPage::FestivalPage(std::string_view layout, int group, int64_t herald, Size size)
    : ui(Layout::loadLayer(layout, size)),
      group_(group),
      page_(FestivalModel::getInstance().getDataObj(group))
{
    setSize(size);
    ui.addTo(*this);
    Figure& hero = ui.child("herald").add(
        Skeleton_getAvatar(ConfigHelp::getItemConfig(herald)["hero_lihui"].textView()));
    hero.setScale(1.6f);
    hero.play("stop", Loop::Yes);
    ui.onTap("btn_help", [group] { showDialog<ActivityFestivalAlertView>(group); });
    showEnd();

    GameEvent::addEventListener(GameEvent::ACTIVITY_FESTIVAL_SING,
                                {this, [this] {
                                     // A group that is no longer on gives nullptr; the old page is
                                     // then kept, so row() and model() still have something to
                                     // read.
                                     if (const auto page = FestivalModel::getInstance().getDataObj(
                                             group_)) // each answer makes it anew
                                         page_ = page;
                                     refresh();
                                 }});
}

Value FestivalPage::row(size_t number) const
{
    const Value::Items& rows = page_->getData();
    return number <= rows.size() ? rows[number - 1] : Value();
}

/// The server tells it as a moment or in words.
void FestivalPage::showEnd()
{
    const Value end = page_->getEndTime();
    // getEndTime() gives 0 when no row has an end, and the line is then hidden.
    ui.setVisible("time", end.isText() || end.toInt() > 0);
    ui.setText("time/ttf", formatText(ConfigHelp::getTipStr("festival_ends"),
                                      end.isText() ? end.toText() : serverFormatNumber3(end.toInt())));
}

} // namespace qv

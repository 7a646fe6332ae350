/*
 * Runs the festival's centre: a menu with one entry for each group that is on, and an area where
 * the chosen group's page is shown. onClickMenuItems() is the one way to change pages, used by the
 * constructor for the first group and by taps afterwards. It records the choice in shown_, redraws
 * the menu from it, makes the page if need be and hides the others. The pages follow later changes
 * themselves, through the festival's event.
 */
#include "client/festival/festival_view.h"

#include "client/festival/daily_page.h"
#include "client/festival/recharge_page.h"
#include "client/festival/rpc_festival.h"
#include "client/kit/close_when_over.h"
#include "client/runtime/builders/tip_num.h"
#include "client/runtime/events/game_event.h"
#include "engine/ui/button.h"

namespace qv
{

namespace
{

const char* signOf(int64_t group)
{
    switch (group) {
    case FestivalGroup::signIn:
        return "hud_icon_activity.png";
    case FestivalGroup::recharge:
        return "hud_icon_gift_bag.png";
    default:
        return "national_day_icon.png";
    }
}

} // namespace

FestivalView::FestivalView(int group)
    : CommonBgView({.layout = "activity/Layer_Activity",
                    .title = FestivalModel::getInstance().getName(),
                    .purses = Purses::Diamonds}),
      menu_(ui, {.row = "activity/Node_Activity_Menu_Item", .list = "menu"},
            std::bind_front(&FestivalView::fillEntry, this))
{
    const std::vector<FestivalModel::Page>& groups = FestivalModel::getInstance().getData();
    menu_.show(groups);
    ui.setVisible("ttf_none", groups.empty());
    // If this group isn't on, the call returns early and no page is shown until the player picks
    // one.
    onClickMenuItems(concat(group));
    // What is bought here makes this a day of recharging.
    GameEvent::addEventListener(GameEvent::EVENT_SHOP_BUY_SUCCESS,
                                {this, [] { RpcCode::onFestivalGetDataHandle({}); }});
    closeWhenOver(*this, FestivalLoginModel::getInstance().getSpringFestivalEndTime());
}

void FestivalView::fillEntry(Ui& row, const FestivalModel::Page& page)
{
    row.setText("btn/ttf_tab", page->getName());
    row.setPicture("btn/icon", signOf(Value(page->getKey()).toInt()));
    // This depends on shown_, so the menu must be refreshed whenever that changes.
    row.child<Button>("btn").setLook(page->getKey() == shown_ ? Button::Look::Chosen : Button::Look::Normal);
    createTipNum(0, row.child("btn/tip_num"));
    // The key is copied into the handler, so the tap doesn't rely on this page object, which the
    // next answer replaces.
    row.onTap("btn", [this, group = page->getKey()] { onClickMenuItems(group); });
}

void FestivalView::onClickMenuItems(const std::string& group)
{
    const FestivalModel::Page page = FestivalModel::getInstance().getDataObj(group);
    // Without this check a page could be made for a group that has no data, and FestivalPage reads
    // its data in the constructor.
    if (group == shown_ || !page)
        return;
    // This must be set before the menu is refreshed, as fillEntry() compares each key with it to
    // mark the chosen button.
    shown_ = group;
    setTitle(page->getName());
    menu_.refresh();
    // A group with no page of its own gives nullptr, and nothing is stored for it.
    if (!pages_.contains(group))
        if (auto made = makePage(Value(group).toInt()))
            pages_[group] = ui.child("cont").add(std::move(made));
    // Pages are hidden, not removed, so coming back to one finds it as it was.
    for (const auto& [key, made] : pages_)
        made->setVisible(key == group);
}

std::unique_ptr<Node> FestivalView::makePage(int64_t group)
{
    const Size size = ui.child("cont").size();
    switch (group) {
    case FestivalGroup::signIn:
        return create<ActivityFestivalFiveOneView>(size);
    case FestivalGroup::recharge:
        return create<FestivalRechargeContinuousView>(size);
    case FestivalGroup::turntable:
        return create<FestivalTurntableView>(size);
    default:
        return nullptr;
    }
}

} // namespace qv

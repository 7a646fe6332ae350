#include "client/events/activity_view.h"

#include "client/channel/codec/command_codes.h"
#include "client/events/rpc_events.h"
#include "client/events/scored_page.h"
#include "client/events/shop_page.h"
#include "client/kit/rewards/animation_controller_view.h"
#include "client/runtime/builders/tip_num.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/screen/layout.h"
#include "client/tables/config_help.h"
#include "engine/ui/button.h"

namespace qv
{

using ConfigHelp::getTipStr;

namespace
{

struct Sign {
    std::string_view key;
    const char* picture;
};
constexpr Sign signs[] = {{"activity_match", "hud_icon_gift_bag.png"},
                          {"activity_sports", "hud_icon_build.png"},
                          {"activity_trophy", "hud_icon_rank.png"}};

bool waitsForOpening(const ActivityItemBaseModel& entry)
{
    return !entry.getIsFirstOpen() && entry.getReleaseTime() > 0 && !entry.isLimitCityLevel();
}

} // namespace

std::string activitySign(const ActivityItemBaseModel& entry)
{
    if (entry.isShop())
        return ActivityModel::getInstance().getVoucherUrl();
    const auto* sign = std::ranges::find(signs, entry.getKey(), &Sign::key);
    return sign == std::end(signs) ? "hud_icon_activity.png" : sign->picture;
}

ActivityPage::ActivityPage(std::string_view layout, Size size)
{
    setSize(size);
    ui = Layout::loadLayer(layout, size);
    ui.addTo(*this);
}

ActivityView::ActivityView(std::string_view key)
    : CommonBgView(
          {.layout = "activity/Layer_Activity", .title = getTipStr(1545), .purses = Purses::Diamonds}),
      wanted_(key),
      menu_(ui, {.row = "activity/Node_Activity_Menu_Item", .list = "menu"},
            std::bind_front(&ActivityView::fillEntry, this))
{
    com_params.child("heroTown_juan").setPosition(-184, 0);
    com_params.setVisible("heroTown_juan", true);
    flightHosts().activitySign = com_params.child("icon_juan");
    ui.onTap("btn_retry", [this] { fetch(); });
}

void ActivityView::onEnter()
{
    CommonBgView::onEnter();
    const auto on = [this](std::string_view event, auto handler) {
        GameEvent::addEventListener(event, {this, handler});
    };
    on(GameEvent::ACT_GET_ACTIVITY_LIST, [this] { listed(); });
    on(ActivityModel::FIRST_INIT, [this](const Event& event) { firstOpened(event); });
    for (const std::string_view change : {ActivityModel::STAGE_CLAIMED, ActivityModel::HIDE_RED_ICON})
        on(change, [this] { menu_.refresh(); });
    fetch();
}

void ActivityView::fetch()
{
    if (std::exchange(isAsking_, true))
        return;
    ui.setVisible("retry", false);
    ActivityModel::getInstance().requestData({this, [this](Http::End end) {
                                                  isAsking_ = false;
                                                  ui.setVisible("retry", end != Http::End::Result);
                                              }});
}

void ActivityView::listed()
{
    const ActivityModel& activities = ActivityModel::getInstance();
    menu_.show(activities.getData());
    ui.setVisible("ttf_none", activities.getData().empty());
    if (!activities.getDataObj(wanted_)) {
        const ActivityModel::Entry first = activities.onFindNotInitKey();
        wanted_ = first ? first->getKey() : "";
    }
    shown_.clear(); // its model is a new one
    onClickMenuItems(std::string(wanted_));
}

void ActivityView::fillEntry(Ui& row, const ActivityModel::Entry& entry)
{
    row.setText("btn/ttf_tab", entry->getName());
    row.setPicture("btn/icon", activitySign(*entry));
    row.child<Button>("btn").setLook(entry->getKey() == shown_ ? Button::Look::Chosen : Button::Look::Normal);
    const NodeRef badge = row.child("btn/tip_num");
    const auto* scored = dynamic_cast<const ActivityItemModel*>(entry.get());
    if (entry->isShop() || entry->getReleaseTime() <= 0 || entry->isLimitCityLevel())
        createTipNum(0, badge);
    else if (waitsForOpening(*entry))
        createTipNum(getTipStr("shop_1004"), badge, BadgeStyle::New);
    else
        createTipNum(scored->getCanGetAwardNums(), badge);
    row.onTap("btn", [this, key = entry->getKey()] { onClickMenuItems(key); });
}

void ActivityView::onClickMenuItems(const std::string& key)
{
    wanted_ = key;
    const ActivityModel::Entry entry = ActivityModel::getInstance().getDataObj(key);
    if (!entry || key == shown_)
        return;
    if (waitsForOpening(*entry))
        static_cast<ActivityItemModel&>(*entry).onRequestFirstOpen();
    else
        showPage(entry);
}

void ActivityView::firstOpened(const Event& event)
{
    if (const ActivityModel::Entry entry = ActivityModel::getInstance().getDataObj(event["key"].toText()))
        showPage(entry);
    if (!event["is_cartoon"].toBool())
        return;
    const int place =
        static_cast<int>(std::ranges::find(menu_.elements(), shown_, &ActivityItemBaseModel::getKey) -
                         menu_.elements().begin());
    AnimationControllerView::show(ActivityModel::VOUCHER_NUM, {.startNode = menu_.view().row(place)});
}

void ActivityView::showPage(const ActivityModel::Entry& entry)
{
    shown_ = wanted_ = entry->getKey();
    menu_.refresh();
    setTitle(entry->getName());
    Node& place = ui.child("cont");
    place.removeChildren();
    if (const auto scored = std::dynamic_pointer_cast<ActivityItemModel>(entry))
        page_ = &place.add(create<ActivitySpecialView>(scored, place.size()));
    else if (const auto shop = std::dynamic_pointer_cast<ActivityShopModel>(entry))
        page_ = &place.add(create<ActivityShopView>(shop, place.size()));
}

} // namespace qv

#include "client/social/friends/friends_view.h"

#include "client/channel/rpc_friends.h"
#include "client/player/game_user.h"
#include "client/runtime/effects/guide_signs.h"
#include "client/runtime/events/game_event.h"
#include "client/tables/config_help.h"

namespace qv
{

using ConfigHelp::getTipStr;

FirendsView::FirendsView(bool isLevel, bool isGoRecommend)
    : CommonBgView(
          {.layout = "friends/Layer_Friends_View", .title = getTipStr(1522), .purses = Purses::None}),
      friends_(ui),
      applications_(ui),
      recommendations_(ui)
{
    ui.onTap("btn_find", [this] { changePage(recommendations); });
    if (isLevel)
        pointAtRecommendations();
    changePage(isGoRecommend ? recommendations : friends);
    showBadge();
    showCount();
    listenToFriends();
    fetch();
}

void FirendsView::turned(size_t page)
{
    if (page == recommendations && guide_)
        guide_->remove();
}

void FirendsView::pointAtRecommendations()
{
    const Node& tab = ui.child("btn_3");
    guide_ = tab.parent()->add(create<Node>());
    guide_->setPosition(tab.position() - Point{0, tab.height() / 2});
    LoadedLayout arrow = guideArrowAction(true, ArrowDirection::Under, 180);
    arrow.addTo(*guide_);
    Node& words = guide_->add(addGuideKuang(getTipStr("yindao_1013"), Align::Center));
    words.setPosition(words.width() / 2 + 60, -60);
}

void FirendsView::listenToFriends()
{
    using namespace GameEvent;
    addEventListener(GAME_QV_RECEIVED_TREASURE_CHEST, {this, [this](const Event& event) {
                                                           friends_.forget(event["uid"], &Friend::hasChest);
                                                       }});
    addEventListener(GAME_QV_STEAL_AWAY_SOLDIERS, {this, [this](const Event& event) {
                                                       friends_.forget(event["uid"], &Friend::hasSoldiers);
                                                   }});
    addEventListener(EVENT_REMOVE_COUNTRY_APPLY_POINT_CHANGE, {this, &FirendsView::showBadge});
    addEventListener(EVENT_FRIENDS_RENEWED, {this, [this](const Event& event) { take(event["dataList"]); }});
    addEventListener(EVENT_CHANGE_FRIEND, {this, &FirendsView::fetch});
    addEventListener(EVENT_TO_REFRESH_TIME, {this, &FirendsView::fetch});
    addEventListener(FRIEND_VIEW_REFRESH_FRIEND, {this, &FirendsView::friendsChanged});
    addEventListener(FRIEND_APPLY_VIEW_REFRESH,
                     {this, [this](const Event& event) {
                          applications_.show(readFriends(event["dataList"]["applyList"]));
                      }});
}

void FirendsView::fetch() { RpcCode::onSocialGetCode({this, &FirendsView::take}); }

void FirendsView::take(const Value& answer)
{
    const std::string_view list = answer.has("friendList") ? "friendList" : "friend";
    if (answer.has(list)) {
        Friends friends = readFriends(answer[list]);
        sortByTrophies(friends);
        friends_.show(std::move(friends));
    }
    friends_.setResetTime(checkint(answer["friendResetTime"]));
    recommendations_.setResetTime(checkint(answer["friendResetTime"]));
    if (answer.has("applyList"))
        applications_.show(readFriends(answer["applyList"]));
    if (answer.has("recommendList"))
        recommendations_.show(readFriends(answer["recommendList"]));
    showCount();
}

/// Somebody was accepted or removed: the new list keeps its order. An answer without one only says that
/// somebody has gone.
void FirendsView::friendsChanged(const Event& event)
{
    if (const Value& answer = event["dataList"]; answer.has("friend"))
        friends_.show(readFriends(answer["friend"]));
    else
        friends_.dropStrangers();
    recommendations_.refresh();
    showCount();
}

void FirendsView::showCount()
{
    ui.setText("ttf_count", concat(ownPlayer().getFriends().size(), "/", ownPlayer().getFriendMaxNum()));
}

void FirendsView::showBadge() { tabs_.setBadge(applications, ownPlayer().getNewfriendSign()); }

} // namespace qv

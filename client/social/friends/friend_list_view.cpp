#include "client/social/friends/friend_list_view.h"

#include "client/channel/rpc_friends.h"
#include "client/city/city.h"
#include "client/player/game_user.h"
#include "client/runtime/device/cutout.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/screen/layout.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/sound/sound_type.h"

#include <algorithm>

namespace qv
{

namespace
{
constexpr double slideTime = 0.2, untilHidden = 0.1;
} // namespace

FriendListView::FriendListView()
    : ui_(Layout::loadLayer("friends/Layer_Friends")),
      rows_(ui_, {.row = "friends/Node_Visite_Friend_Item"}, std::bind_front(&FriendListView::fillRow, this))
{
    using namespace GameEvent;
    setSize(ui_.root().size());
    ui_.addTo(*this);
    ui_.onTap("btn_close", [this] { hideView(); });
    listen(KeyListener{.released = [this](Key key) {
        const bool closes = key == Key::Back && isShow_;
        if (closes)
            hideView();
        return closes;
    }});
    Node& panel = ui_.child("bg");
    panel.setPosition(width() + panel.width(), panel.position().y);
    addEventListener(GAME_QV_RECEIVED_TREASURE_CHEST,
                     {this, [this](const Event& event) { forget(event["uid"], &Friend::hasChest); }});
    addEventListener(GAME_QV_STEAL_AWAY_SOLDIERS,
                     {this, [this](const Event& event) { forget(event["uid"], &Friend::hasSoldiers); }});
    addEventListener(EVENT_TO_REFRESH_TIME,
                     {this, [this](const Event& event) { fill(event["isToTime"].toBool()); }});
    showFriendChests(ui_, {});
    ui_.setText("ttf_chests", ""); // until his friends are known
}

/// The rows last for a trip, so that each city need not ask for them anew.
void FriendListView::fill(bool isNewDay)
{
    if (const Value& kept = ownPlayer().getTemporaryFriend(); !isNewDay && !kept.empty())
        return show(kept);
    const auto fetched = [this](const Value& answer) {
        ownPlayer().setTemporaryFriend(answer["friendList"]);
        show(answer["friendList"]);
    };
    RpcCode::onFriendGetCode({this, fetched});
}

void FriendListView::show(const Value& rows)
{
    Friends friends = readFriends(rows);
    sortByTrophies(friends);
    rows_.show(std::move(friends));
    isKnown_ = true;
    showFriendChests(ui_, rows_.elements());
}

void FriendListView::fillRow(Ui& row, const Friend& player)
{
    const bool isHere = player.player.uid == VISIT_UID();
    showPlayer(row, player.player);
    showFriendMarks(row, player);
    row.setVisible("btn_visit", !isHere);
    row.setVisible("btn_return", isHere);
    for (const std::string_view button : {"btn_visit", "btn_return"})
        row.onTap(button, [this, uid = player.player.uid] { goTo(uid); });
}

void FriendListView::goTo(const std::string& uid)
{
    if (uid != VISIT_UID())
        return visit(uid); // which hides this
    GameEvent::dispatchEvent(GameEvent::EVENT_GO_HOME);
    SoundTypeQV::QUORVALE_EFFECT(27);
    onGoHome(); // which removes this
}

void FriendListView::forget(const Value& uid, bool Friend::*mark)
{
    Friends friends = rows_.elements();
    if (takeMark(friends, uid, mark))
        rows_.show(std::move(friends));
    showFriendChests(ui_, rows_.elements());
}

/// With the visited friend in sight.
void FriendListView::showView()
{
    isShow_ = true;
    isKnown_ ? rows_.refresh() : fill(false);
    const Friends& friends = rows_.elements();
    const auto here =
        std::ranges::find(friends, VISIT_UID(), [](const Friend& one) { return one.player.uid; });
    if (here != friends.end())
        rows_.view().scrollToRow(static_cast<int>(here - friends.begin()));
    slide(true);
}

void FriendListView::hideView()
{
    isShow_ = false;
    slide(false);
    after(untilHidden, [this] { onHidden_(); });
}

void FriendListView::slide(bool isIn)
{
    Node& panel = ui_.child("bg");
    const float x = width() - (GlobalIsLiuHai() ? GlobalLiuHaiW() : 0) + (isIn ? 0 : panel.width() + 40);
    panel.stopAllActions();
    panel.run(action::moveTo(slideTime, {x, panel.position().y}, ease::sineOut));
}

} // namespace qv

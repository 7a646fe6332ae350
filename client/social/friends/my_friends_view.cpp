#include "client/social/friends/my_friends_view.h"

#include "client/city/city.h"
#include "client/player/game_user.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/values/time_format.h"
#include "client/tables/config_help.h"

namespace qv
{

namespace
{

void fillFriend(Ui& row, const Friend& player)
{
    showPlayer(row, player.player);
    showFriendMarks(row, player);
    showFriendActions(row, player.player);
    row.onTap("btn_visit", [uid = player.player.uid] { visit(uid); });
}

} // namespace

MyFriendsView::MyFriendsView(Ui& ui)
    : ui_(ui),
      rows_(ui,
            {.row = "friends/Node_MyFirend_Item", .list = "my_friends/list", .empty = "my_friends/ttf_empty"},
            fillFriend)
{
    showFriendChests(ui_, {});
    ui_.setText("ttf_chests", ""); // until his friends are known
    showTime();
    GameEvent::addEventListener(GameEvent::UPDATE_SERVERTIME, {ui.root(), [this] { showTime(); }});
}

void MyFriendsView::show(Friends friends)
{
    rows_.show(std::move(friends));
    showFriendChests(ui_, rows_.elements());
}

void MyFriendsView::forget(const Value& uid, bool Friend::*mark)
{
    Friends friends = rows_.elements();
    if (takeMark(friends, uid, mark))
        rows_.show(std::move(friends));
    showFriendChests(ui_, rows_.elements());
}

void MyFriendsView::dropStrangers()
{
    rows_.removeIf([](const Friend& one) { return !ownPlayer().isMyFriend(one.player.uid); });
    showFriendChests(ui_, rows_.elements());
}

void MyFriendsView::setResetTime(int64_t time)
{
    resetTime_ = time;
    showTime();
}

void MyFriendsView::showTime()
{
    ui_.setText("ttf_reset", resetTime_ > SERVERTIME()
                                 ? concat(ConfigHelp::getTipStr("state_help_1000"), " ",
                                          GlobalTimeFormat(resetTime_, {.shortForm = true}))
                                 : "");
}

} // namespace qv

/*
 * Turns the server's list of friends into records and shows them: marks and a menu for each row,
 * and one button that collects the chests of all. The display does not follow the records by
 * itself, so after `takeMark` or a new list the marks and the chest button have to be shown again.
 */
#include "client/social/friends/friend.h"

#include "client/channel/rpc_friends.h"
#include "client/kit/rewards/claim.h"
#include "client/player/game_user.h"
#include "client/player/record/reading.h"
#include "client/runtime/effects/shine.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/runtime/values/time_format.h"
#include "client/social/player_actions.h"
#include "client/tables/config_help.h"
#include "engine/ui/button.h"

#include <algorithm>

namespace qv
{

using ConfigHelp::getTipStr;

namespace
{

Friend readFriend(const Value& row)
{
    Friend player{.player = PlayerLine::of(row),
                  .lastLogin = checkint(row["last_login_time"]),
                  .hasChest = checkint(row["stealing"][0]) == 1,
                  .hasSoldiers = checkint(row["stealing"][1]) == 1};
    // A row that does not say leaves the field at its default.
    if (row.has("is_online"))
        player.isOnline = checkint(row["is_online"]) == 1;
    return player;
}

} // namespace

Friends readFriends(const Value& list)
{
    Friends friends;
    for (const Value::Entry& entry : record::entriesOf(list))
        friends.push_back(readFriend(entry.value));
    return friends;
}

// Most trophies first; friends with equal trophies keep the order they came in.
void sortByTrophies(Friends& friends)
{
    std::ranges::stable_sort(friends, std::greater(), [](const Friend& one) { return one.player.trophies; });
}

// Clears the one flag that `mark` points to, such as `&Friend::hasChest`. Uids are compared as
// text, whatever type the value has. True means the friend was found, even if the flag was already
// clear.
bool takeMark(Friends& friends, const Value& uid, bool Friend::*mark)
{
    const auto found =
        std::ranges::find(friends, uid.toText(), [](const Friend& one) { return one.player.uid; });
    if (found == friends.end())
        return false;
    (*found).*mark = false;
    return true;
}

void showFriendMarks(Ui& row, const Friend& player)
{
    row.setVisible("online", player.isOnline == true);
    // The time needs both a known absence and a login time; otherwise the text is emptied, so that
    // none stays from before.
    const bool isAway = player.isOnline == false && player.lastLogin > 0;
    row.setText("ttf_online",
                isAway ? formatText(getTipStr("lately_1000"), GlobalAgoTimeFormat(player.lastLogin)) : "");
    row.setVisible("mark_chest", player.hasChest);
    row.setVisible("mark_soldiers", player.hasSoldiers);
}

void showFriendActions(Ui& row, const PlayerLine& player)
{
    // The player is copied, since the tap comes long after this call.
    row.onTap("bg", [player, head = NodeRef(row.child("head"))] {
        PlayerActions({player.uid, player.name, player.guildId})
            .look()
            .unfriend()
            .visit()
            .guild()
            .showAt(head);
    });
}

void showFriendChests(Ui& ui, const Friends& friends)
{
    const record::Social::FriendBoxes chests = ownPlayer().friendBoxData;
    const bool hasAny = std::ranges::any_of(friends, &Friend::hasChest);
    Button& collect = ui.child<Button>("btn_collect");
    // Blank if there is no limit to show. With 3 of 10 left and no chest among the friends, a
    // message stands in place of the numbers; with none left the numbers show either way.
    ui.setText("ttf_chests", chests.max_num <= 0 ? ""
                             : hasAny || chests.left() <= 0
                                 ? formatText(getTipStr(3432), chests.left(), chests.max_num)
                                 : getTipStr("beibao_1006"));
    collect.setLook(hasAny && chests.left() > 0 ? Button::Look::Normal : Button::Look::Disabled);
    // The light is made once; later calls only switch it.
    if (!lightNode(collect))
        CreateBtnGuang(collect);
    lightNode(collect)->setVisible(hasAny && chests.left() > 0);
    // `hasAny` is fixed when the button is set up, while what is left is read afresh at each tap,
    // as earlier claims may have used it up.
    ui.onTap("btn_collect", [hasAny] {
        if (ownPlayer().friendBoxData.left() <= 0)
            return;
        if (hasAny)
            claimUnseen(withSession([] { RpcCode::onFriendBoxCode(); }));
        else
            TipLayer::code("beibao_1006");
    });
}

} // namespace qv

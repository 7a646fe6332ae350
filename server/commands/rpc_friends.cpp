// Friends: requests, lists, and their chests and soldiers.

#include "client/channel/codec/command_codes.h"
#include "client/rules/profile.h"
#include "client/tables/item_ids.h"
#include "server/battle/cages.h"
#include "server/city/chests.h"
#include "server/goals/deeds.h"
#include "server/people/friends.h"
#include "server/people/mailbox.h"
#include "server/people/names.h"
#include "server/people/stealing.h"
#include "server/shop/delivery.h"

#include <algorithm>

namespace qv::server
{

namespace
{

// A search answers with at most this many rows.
constexpr size_t mostFound = 30;

/// The `state` of an answer to a request.
enum Asked { hasAskedFirst = 0, asked = 1, areFriends = 2, listIsFull = 3 };

Value requestRows(Call& call)
{
    Value rows = Value::list();
    for (const Value& request : friendRequests(call.me()))
        rows.push(playerRow(call, request["uid"].toText()));
    return rows;
}

// The direction matters: this is true when uid waits in the player's own list, not when the player
// has asked uid.
bool hasAsked(const Player& player, const std::string& uid)
{
    return std::ranges::any_of(friendRequests(player), [&](const Value& one) { return one["uid"] == uid; });
}

Value tellAll(Call& call)
{
    Player& me = call.me();
    const Value chests = friendChests(me);
    return Value::map({{"friendList", friendRows(call)},
                       {"applyList", requestRows(call)},
                       {"recommendList", recommendedRows(call)},
                       {"friendBoxData", chests},
                       {"friendResetTime", me["player_slave"]["award_reset_time"]}});
}

Value tellFriends(Call& call) { return Value::map({{"friendList", friendRows(call)}}); }

// The first case that applies decides the state: already friends gives 2, a request waiting the
// other way gives 0, a full list of one's own gives 3. Only when none of them holds does a request
// go out, with state 1.
Value ask(Call& call)
{
    Player& me = call.me();
    const std::string other = call["uid"].toText();
    // The caller's own id and an unknown one are refused outright, so neither gets a state.
    require(other != me.uid() && !call.glanceAt(other).isNone(), Refused::noSuchPlayer);
    if (isFriend(me, other))
        return done({{"state", areFriends}});
    // No second request crosses the first; the caller settles the waiting one through agree().
    if (hasAsked(me, other))
        return done({{"state", hasAskedFirst}});
    if (!hasRoomForFriend(me))
        return done({{"state", listIsFull}});
    askToBeFriend(call, me, other);
    return done({{"state", asked}});
}

Value agree(Call& call)
{
    Player& me = call.me();
    const std::string uid = call["uid"].toText();
    // Only a request in the caller's own list can be agreed to, so nobody becomes a friend without
    // having asked. The rows below are read after befriend() and show the new state of both lists.
    require(hasAsked(me, uid));
    befriend(call, me, uid);
    const Value chests = friendChests(me);
    return done({{"applyList", requestRows(call)}, {"friend", friendRows(call)}, {"friendBoxData", chests}});
}

Value refuseRequests(Call& call)
{
    // A longer list than can ever wait is refused whole, before the first request is dropped.
    require(call["uid_list"].size() <= mostFriendRequests);
    for (const Value& uid : call["uid_list"].items())
        dropFriendRequest(call, call.me(), uid.toText());
    return done({{"applyList", requestRows(call)}});
}

Value unfriend(Call& call)
{
    const std::string uid = call["uid"].toText();
    require(isFriend(call.me(), uid));
    endFriendship(call, call.me(), uid);
    return done({{"friend", friendRows(call)}});
}

/// By a part of the name, or by the whole id.
Value find(Call& call)
{
    const std::string word = call.text("sword", longestPlayerName);
    require(!word.empty());
    Value found = Value::list();
    // The size is tested before the name is looked up, so after the thirtieth match the walk goes
    // on without glancing at further players. An id has to match entirely, while a name may match
    // in part.
    for (const std::string& uid : call.everybody())
        if (uid != call.me().uid() && found.size() < mostFound &&
            (uid == word || isInName(call.glanceAt(uid)["name"].toText(), word)))
            found.push(playerRow(call, uid));
    return Value::map({{"player_list", found}});
}

/// One friend's, or those of all as far as the day allows.
Value openChests(Call& call)
{
    // The givers are gathered first and cut to what the day allows, then each chest is opened and
    // noted. With a uid in the call, at most that one friend is left; without it, each friend who
    // has a chest.
    Player& me = call.me();
    std::vector<std::string> givers;
    for (const Value& uid : me["friends"].items())
        if (hasChestFor(me, uid.toText()) &&
            (!call.data().has("uid") || call["uid"].toText() == uid.toText()))
            givers.push_back(uid.toText());
    const Value counts = friendChests(me);
    const int64_t left = friendChestsInADay - counts["cur_num"].toInt();
    // This check has to come before the cast below, where a negative rest would turn into a huge
    // size. With five chests a day, one opened and five friends still giving, left is 4 and the
    // fifth giver is cut off.
    require(left > 0 && !givers.empty());
    givers.resize(std::min(givers.size(), static_cast<size_t>(left)));

    Value answer = done(), uids = Value::list();
    for (const std::string& uid : givers) {
        // The number given to findings() is the friend's id plus the clock's whole hours, so it
        // stays the same for one friend within an hour and differs between two friends at the same
        // moment.
        tellChest(answer, BoxOfFriendId,
                  me.give(awardsIn(findings(me, Value(uid).toInt() + call.now() / 3600))));
        uids.push(uid);
        noteChestOpened(me, uid);
    }
    // Both deeds count the chests and not the call, so four chests opened at once count as four.
    did(me, "friend_box", std::ssize(givers));
    did(me, "openbox", std::ssize(givers), std::to_string(BoxOfFriendId));
    answer.set("friendBoxData", friendChests(me));
    answer.set("friendBoxList", uids);
    return answer;
}

// The soldier's id is bounded here; the rules of the theft itself are in stealSoldiers().
Value steal(Call& call) { return stealSoldiers(call, call["uid"].toText(), call.number("sid", 1, 99'999)); }

} // namespace

void addFriends(Handlers& handlers)
{
    using namespace RpcCode;
    handlers.commands.insert({
        {ACT_SOCIAL_GET_CODE, tellAll},
        {ACT_FRIEND_GET_CODE, tellFriends},
        {ACT_SOCIAL_APPLY_FRIEND_CODE, ask},
        {ACT_SOCIAL_AGREE_CODE, agree},
        {ACT_SOCIAL_REFUSE_CODE, refuseRequests},
        {ACT_SOCIAL_DELETE_FRIEND_CODE, unfriend},
        {ACT_SOCIAL_SEARCH_CODE, find},
        {ACT_FRIEND_BOX_CODE, openChests},
        {ACT_STEAL_SOLDIER_CODE, steal},
    });
    // This one answers no command and is therefore added to the catch-ups.
    handlers.catchUps.push_back(letResidentsMeet);
}

} // namespace qv::server

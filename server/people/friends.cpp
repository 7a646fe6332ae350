/*
 * Keeps friendships, requests and friends' chests in the players' records. Between two players
 * both records change: a request lies in the secret `friend_requests` of the one asked, and
 * befriend writes the friendship into both. Residents keep no record of it: what a player asks of
 * them waits in his own `friend_asked` with the time of the answer, and letResidentsMeet settles
 * it when due. Choices that look random come from hashOf, so they can be repeated from the same
 * player and moment.
 */
#include "server/people/friends.h"

#include "base/time_spans.h"
#include "client/channel/codec/socket_ids.h"
#include "client/tables/current.h"
#include "client/tables/rows/player_level_row.h"
#include "server/battle/cages.h"
#include "server/guild/guild_views.h"
#include "server/people/mailbox.h"
#include "server/people/stealing.h"
#include "server/players/residents.h"

#include <algorithm>
#include <cstdlib>

namespace qv::server
{

namespace
{

constexpr size_t mostRecommended = 10;
constexpr int friendsRefresh = 4; // a refresh type

/// Chance that hangs on nothing but a player and a moment, so that it can be asked twice.
uint64_t hashOf(const std::string& uid, int64_t moment)
{
    return Random(static_cast<uint64_t>(Value(uid).toInt() * 7919 + moment)).whole(0, 1'000'000);
}

// For the secret lists whose rows are maps with a `uid`; `friends` holds bare uids and has
// removeFriend instead. Writes only if a row has gone.
void removeFrom(Player& player, const std::string& list, const std::string& uid)
{
    Value::Items uids = player.secret(list).items();
    if (std::erase_if(uids, [&](const Value& one) { return one["uid"] == uid; }) > 0)
        player.setSecret(list, Value::list(uids));
}

// Does not look for duplicates; noteFriend does so before it calls this.
void addFriend(Player& player, const std::string& uid)
{
    Value friends = Value::list(player["friends"].items());
    friends.push(uid);
    player.set("friends", friends);
}

void removeFriend(Player& player, const std::string& uid)
{
    Value::Items friends = player["friends"].items();
    std::erase_if(friends, [&](const Value& one) { return one.toText() == uid; });
    player.set("friends", Value::list(friends));
}

// A resident's last visit is worked out from the time, a player's is read from his record.
int64_t lastLoginOf(const Player& player)
{
    return isResident(player.uid()) ? residentLastSeen(player.uid(), player.now())
                                    : player.secret("seen").toInt();
}

bool isOnline(const Player& player) { return player.now() - lastLoginOf(player) < 20 * minute; }

/// The nearer their strength, the earlier.
std::vector<std::string> strangersTo(Call& call, const Player& player)
{
    std::vector<std::string> uids = residentIds();
    // Leaves out friends, those whose request waits for the player, and those whose answer he
    // awaits.
    std::erase_if(uids, [&](const std::string& uid) {
        const auto hasAsked = [&](const Value& one) { return one["uid"] == uid; };
        return isFriend(player, uid) || std::ranges::any_of(friendRequests(player), hasAsked) ||
               std::ranges::any_of(player.secret("friend_asked").items(), hasAsked);
    });
    const int64_t level = player.getMainCityBuildLevel();
    std::ranges::stable_sort(uids, {}, [&](const std::string& uid) {
        // Levels are compared in bands of three: for a player of level 8, residents of 6 to 10
        // come first, then those of 3 to 5 and 11 to 13. Within a band the hash decides, and as it
        // takes the number of the day, the order changes once a day.
        return std::pair(std::abs(mainLevelOfResident(uid) - level) / 3, hashOf(uid, call.now() / day));
    });
    return uids;
}

// Can be called again for the same friend without a second entry. Clears the open question in both
// directions, since the friendship answers it.
void noteFriend(Call& call, Player& player, const std::string& other)
{
    if (!isFriend(player, other))
        addFriend(player, other);
    removeFrom(player, "friend_asked", other);
    dropFriendRequest(call, player, other);
}

void answerFor(Call& call, Player& player, const std::string& resident)
{
    constexpr uint64_t refusals = 5; // one in so many
    // The hash takes the two uids and no time, so a resident who refuses a player refuses him each
    // time. Room is checked here because befriend would refuse the whole call, though the player
    // is only being answered.
    if (hashOf(resident, Value(player.uid()).toInt()) % refusals == 0 || !hasRoomForFriend(player))
        return;
    befriend(call, player, resident);
    call.push(player, PushId::refresh, friendsRefresh);
}

} // namespace

bool isFriend(const Player& player, const std::string& uid)
{
    return std::ranges::any_of(player["friends"].items(),
                               [&](const Value& one) { return one.toText() == uid; });
}

bool hasRoomForFriend(const Player& player)
{
    return player["friends"].size() <
           static_cast<size_t>(tableOf<PlayerLevelRow>().at(player.getLevel()).friend_max_num);
}

void befriend(Call& call, Player& player, const std::string& other)
{
    // Both lists are checked before either is changed; otherwise a refusal for the second could
    // leave a friendship that only one of them has.
    require(hasRoomForFriend(player), friendListFull);
    if (!isResident(other)) {
        require(hasRoomForFriend(call.player(other)), friendListFull);
        noteFriend(call, call.player(other), player.uid());
        call.push(call.player(other), PushId::refresh, friendsRefresh);
    }
    noteFriend(call, player, other);
}

void endFriendship(Call& call, Player& player, const std::string& other)
{
    removeFriend(player, other);
    // The resident has no entry to remove, as befriend made none.
    if (isResident(other))
        return;
    removeFriend(call.player(other), player.uid());
    call.push(call.player(other), PushId::refresh, friendsRefresh);
}

Value::Items friendRequests(const Player& player) { return player.secret("friend_requests").items(); }

void dropFriendRequest(Call& call, Player& player, const std::string& uid)
{
    const size_t before = friendRequests(player).size();
    removeFrom(player, "friend_requests", uid);
    // The sign carries the number of requests left, and is set only if one has gone: from three to
    // two it becomes 2.
    if (const size_t now = friendRequests(player).size(); now < before)
        setSign(call, player, "friend_sign", static_cast<int64_t>(now));
}

void addFriendRequest(Call& call, Player& player, const std::string& asker)
{
    Value::Items requests = friendRequests(player);
    const bool hasAsked =
        std::ranges::any_of(requests, [&](const Value& one) { return one["uid"] == asker; });
    // A second request from the same player, or one beyond the fifty, is dropped without a refusal
    // to the asker.
    if (hasAsked || requests.size() >= mostFriendRequests)
        return;
    requests.push_back(Value::map({{"uid", asker}, {"time", call.now()}}));
    player.setSecret("friend_requests", Value::list(requests));
    setSign(call, player, "friend_sign", std::ssize(requests));
    call.push(player, PushId::refresh, friendsRefresh);
}

void askToBeFriend(Call& call, Player& asker, const std::string& other)
{
    if (!isResident(other))
        return addFriendRequest(call, call.player(other), asker.uid());
    // Asking again replaces the earlier question, so there is one per resident and the wait starts
    // anew.
    removeFrom(asker, "friend_asked", other);
    Value::Items asked = asker.secret("friend_asked").items();
    // The answer falls due between one minute and just under five minutes from now.
    const auto wait = static_cast<int64_t>(hashOf(other, call.now()) % (4 * minute));
    asked.push_back(Value::map({{"uid", other}, {"time", call.now() + minute + wait}}));
    asker.setSecret("friend_asked", Value::list(asked));
}

void letResidentsMeet(Call& call, Player& player)
{
    if (isResident(player.uid()))
        return;
    // Walks over a copy, because removeFrom replaces the list inside the loop.
    for (const Value& asked : Value::Items(player.secret("friend_asked").items()))
        if (asked["time"].toInt() <= call.now()) {
            // Taken out before the answer, so that a refusal or a full friend list ends the
            // question too instead of bringing it up at each call.
            removeFrom(player, "friend_asked", asked["uid"].toText());
            answerFor(call, player, asked["uid"].toText());
        }

    constexpr size_t fewRequests = 5;
    const int64_t next = player.secret("next_request").toInt();
    if (next > call.now())
        return;
    // The next time is one hour to just under four hours from now, and is set even if nobody asks
    // this time. As it counts from now, a long absence brings one request, not one for each
    // interval missed.
    player.setSecret("next_request",
                     call.now() + hour + static_cast<int64_t>(hashOf(player.uid(), call.now()) % (3 * hour)));
    // `next` is 0 on the first call, which only starts the clock. Later the asker is one of the
    // first twelve strangers, so one near in strength, and residents stop asking while five
    // requests are open.
    if (next > 0 && friendRequests(player).size() < fewRequests && hasRoomForFriend(player))
        if (const std::vector<std::string> strangers = strangersTo(call, player); !strangers.empty())
            addFriendRequest(call, player,
                             strangers[hashOf(player.uid(), next) % std::min(strangers.size(), size_t{12})]);
}

// --- lists -----------------------------------------------------------------------------------------------

Value playerRow(Call& call, const std::string& uid)
{
    const Player player(call.glanceAt(uid), call.now());
    Value row = Value::map(
        {{"uid", uid}, {"is_online", isOnline(player) ? 1 : 0}, {"last_login_time", lastLoginOf(player)}});
    for (const char* field : {"name", "portrait", "level", "nation_id", "trophy_num"})
        row.set(field, player[field]);
    const Value guild = guildSign(call, player);
    row.set("sid", checkint(guild["sid"]));
    // The guild's fields go under other names in a player's row: sName becomes sociatyName, and so
    // on.
    for (const auto& [field, sign] :
         {std::pair("sociatyName", "sName"), {"sociatyFlag", "sFlag"}, {"sociatyFlag1", "sFlag1"}})
        row.set(field, guild[sign].toText());
    return row;
}

Value friendRows(Call& call)
{
    Player& me = call.me();
    Value rows = Value::list();
    for (const Value& uid : me["friends"].items()) {
        Value row = playerRow(call, uid.toText());
        // A pair of 1 or 0: first whether the friend's chest is still unopened today, then whether
        // there are soldiers for the player.
        row.set("stealing", Value::list({hasChestFor(me, uid.toText()) ? 1 : 0,
                                         hasSoldiersFor(me, uid.toText()) ? 1 : 0}));
        rows.push(row);
    }
    return rows;
}

Value recommendedRows(Call& call)
{
    std::vector<std::string> uids = strangersTo(call, call.me());
    // Cut before the rows are built, so that playerRow runs for ten strangers at most.
    uids.resize(std::min(uids.size(), mostRecommended));
    Value rows = Value::list();
    for (const std::string& uid : uids)
        rows.push(playerRow(call, uid));
    return rows;
}

// --- chests ----------------------------------------------------------------------------------------------

namespace
{
Value::Items openedToday(Player& player)
{
    // Comes before the reading, so that the list is that of the current day. This is why even
    // those who only ask need a Player that can change.
    keepDay(player);
    return player.secret("today")["friendChests"].items();
}
} // namespace

Value friendChests(Player& player)
{
    return Value::map({{"cur_num", openedToday(player).size()}, {"max_num", friendChestsInADay}});
}

bool hasChestFor(Player& player, const std::string& friendUid)
{
    // Tells only whether this friend's chest is unopened today; the five a day are not looked at
    // here, but stand in friendChests.
    return std::ranges::count(openedToday(player), Value(friendUid)) == 0;
}

// Adds the uid without looking for it, and cur_num counts entries, so note each chest once, after
// hasChestFor has said yes.
void noteChestOpened(Player& player, const std::string& friendUid)
{
    Value::Items opened = openedToday(player);
    opened.push_back(friendUid);
    player.setIn({"secret", "today", "friendChests"}, Value::list(opened));
}

} // namespace qv::server

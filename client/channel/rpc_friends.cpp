/*
 * Sends the friend commands and carries their answers into the player's record and on to the
 * screens as events. Plain questions go through Http::ask. Commands that change something go
 * through Http::post and name renewFriends in `changes`, so that after a lost or refused command
 * the lists and chests are fetched anew. Screens redraw from the `dataList` of the events, which
 * holds the whole answer.
 */
#include "client/channel/rpc_friends.h"

#include "client/channel/codec/command_codes.h"
#include "client/channel/question.h"
#include "client/channel/rpc_change.h"
#include "client/player/game_user.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/navigation/awards.h"
#include "client/runtime/values/records.h"

namespace qv
{

namespace
{
/// Tells the screens that show `list`, when the answer brings it anew.
void announce(const Value& answer, std::string_view list, std::string_view event)
{
    // An answer without the list raises nothing, so the screens keep what they show instead of
    // being emptied.
    if (answer.has(list))
        GameEvent::dispatchEvent(event, Value::map({{"dataList", answer}}));
}

void requestsChanged(const Value& answer)
{
    announce(answer, "applyList", GameEvent::FRIEND_APPLY_VIEW_REFRESH);
}

// Shared by answers that may lack the chests; a missing field leaves the record as it was.
void takeChests(const Value& answer)
{
    if (answer.has("friendBoxData"))
        ownPlayer().setFriendBoxData(answer["friendBoxData"]);
}

// The record is brought up to date before the events go out, so a listener that reads it finds the
// new friend. `uid` comes first so that onSocialAgreeCode can bind it and leave the answer as the
// only argument.
void friendGained(const Value& uid, const Value& answer)
{
    takeChests(answer);
    ownPlayer().addToFriend(uid);
    requestsChanged(answer);
    announce(answer, "friend", GameEvent::FRIEND_VIEW_REFRESH_FRIEND);
}
} // namespace

void RpcCode::onSocialGetCode(Reply done)
{
    Http::ask(ACT_SOCIAL_GET_CODE, {}, {.apply = takeChests, .reply = done});
}

// Nobody waits for this answer in person, so it reaches the screens through an event, and no
// loading sign is shown for it.
void RpcCode::renewFriends(OnEnd onEnd)
{
    const auto renewed = [](const Value& answer) {
        takeChests(answer);
        GameEvent::dispatchEvent(GameEvent::EVENT_FRIENDS_RENEWED, Value::map({{"dataList", answer}}));
    };
    Http::ask(ACT_SOCIAL_GET_CODE, {}, {.apply = renewed, .onEnd = std::move(onEnd), .showLoading = false});
}

void RpcCode::onFriendGetCode(Reply done) { Http::ask(ACT_FRIEND_GET_CODE, {}, {.reply = done}); }

void RpcCode::onSocialSearchCode(const std::string& word, Reply done)
{
    Http::ask(ACT_SOCIAL_SEARCH_CODE, Value::map({{"sword", word}}), {.reply = done});
}

void RpcCode::onSocialApplyFriendCode(const Value& uid, Reply done)
{
    Http::post(ACT_SOCIAL_APPLY_FRIEND_CODE, Value::map({{"uid", uid}}),
               {.onlyIf = succeeded, .changes = {renewFriends}, .reply = done});
}

void RpcCode::onSocialAgreeCode(const Value& uid)
{
    Http::post(ACT_SOCIAL_AGREE_CODE, Value::map({{"uid", uid}}),
               {.onlyIf = succeeded, .apply = std::bind_front(friendGained, uid), .changes = {renewFriends}});
}

void RpcCode::onSocialRefuseCode(const Value::Items& uids)
{
    Http::post(ACT_SOCIAL_REFUSE_CODE, Value::map({{"uid_list", Value::list(uids)}}),
               {.onlyIf = succeeded, .apply = requestsChanged, .changes = {renewFriends}});
}

void RpcCode::onSocialDeleteFirendCode(const Value& uid)
{
    // `uid` is held by value, since the answer comes after the function has returned. The event is
    // raised even if the answer brings no friend list, because the record has changed in any case;
    // announce would stay silent then.
    const auto lost = [uid](const Value& answer) {
        ownPlayer().deleteFriend(uid);
        GameEvent::dispatchEvent(GameEvent::FRIEND_VIEW_REFRESH_FRIEND, Value::map({{"dataList", answer}}));
    };
    Http::post(ACT_SOCIAL_DELETE_FRIEND_CODE, Value::map({{"uid", uid}}),
               {.onlyIf = succeeded, .apply = lost, .changes = {renewFriends}});
}

void RpcCode::onFriendBoxCode(const Value& uid, Reply done)
{
    const auto opened = [uid](const Value& answer) {
        takeIfGiven(ownPlayer().friendBoxData.cur_num, answer["friendBoxData"]["cur_num"]);
        // One event for each chest. With a uid that is the one friend; without one the givers are
        // read from the answer, so a `friendBoxList` of three raises three events.
        for (const Value& giver : uid.isNone() ? answer["friendBoxList"].items() : Value::Items{uid})
            GameEvent::dispatchEvent(GameEvent::GAME_QV_RECEIVED_TREASURE_CHEST,
                                     Value::map({{"uid", giver}}));
        openBoxShowAwards(answer, {}, uid.isNone()); // all at once: he may skip them
    };
    Http::post(ACT_FRIEND_BOX_CODE, Value::map({{"uid", uid}}),
               {.apply = opened, .changes = {renewFriends}, .reply = done, .isAlertPiao = true});
}

} // namespace qv

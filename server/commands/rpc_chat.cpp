/*
 * Carries what players say to the world and guild chats, and runs the requests for guild soldiers
 * that travel through the guild chat. Lines arrive as socket messages, while the lists, gifts and
 * skipped waits are commands. A request stores its demands in the chat and in the asker's own
 * record, along with the time of his next one; a gift is paid from the giver's soldiers and handed
 * to the chat. Catching up a player also lets the residents talk and give.
 */
#include "client/channel/codec/command_codes.h"
#include "client/channel/codec/socket_ids.h"
#include "client/rules/technology.h"
#include "client/tables/diamond_prices.h"
#include "server/battle/troops.h"
#include "server/chat/chat.h"
#include "server/chat/guild_mates.h"
#include "server/goals/deeds.h"
#include "server/guild/technology.h"
#include "server/players/presence.h"
#include "server/players/residents.h"

#include <algorithm>

namespace qv::server
{

namespace
{

constexpr std::string_view soonerRequests = "106"; // a technology: percent
constexpr int64_t requestPause = 600;              // as the client's bar over the guild hall shows it

/// Nobody can flood a chat. Who speaks is there.
void keepPace(Call& call)
{
    constexpr int64_t leastPause = 1;
    Player& speaker = call.me();
    require(speaker.now() - speaker.secret("spoke").toInt() >= leastPause);
    // Both chats come through here and share this time, so a line to the world also delays one to
    // the guild. A line at second 100 allows the next at 101.
    speaker.setSecret("spoke", speaker.now());
    notePresence(call, speaker);
    did(speaker, "chat");
}

void talkToWorld(Call& call)
{
    const std::string text = typedLine(call.data());
    // The level is checked before keepPace, so a refusal here leaves the time of the last line as
    // it was.
    require(call.me().getLevel() >= levelForWorld, Refused::levelTooLow);
    keepPace(call);
    sayToWorld(call, call.me().uid(), text);
    answerSoon(call, worldChat(call), text);
}

// --- in the guild ----------------------------------------------------------------------------------

/// How far he can raise soldiers himself.
int64_t levelOfAcademy(Player& player)
{
    // Stays 0 for a player without such a building.
    int64_t highest = 0;
    for (const Building& academy : player.buildings("lvUp"))
        highest = std::max(highest, academy.finishedLevel());
    return highest;
}

// The time is stored and pushed together, so that the client's bar agrees with the time the next
// request is checked against.
void setRequestTime(Call& call, int64_t time)
{
    call.me().set("next_reinforce_time", time);
    call.push(call.me(), PushId::guildRequestTime, Value::list({0, time}));
}

// The message holds the text, the mark 1 for a request, and the needs. An empty text is allowed
// here and skips typedLine. The checks come before chat.ask, so a refused request leaves no line
// in the chat.
void askForSoldiers(Call& call, GuildChat& chat)
{
    Player& me = call.me();
    const int64_t room = roomForGuildSoldiers(me);
    const SoldierRequest::Needs needs = SoldierRequest::readNeeds(call.data()[2]);
    const std::string text = call.data()[0].textView().empty() ? "" : typedLine(call.data()[0]);
    require(me["next_reinforce_time"].toInt() <= call.now(), Refused::busy);
    // All the soldiers asked for must fit into the room that is left, not just some of them.
    require(room > 0 && SoldierRequest::populationOf(needs) <= room, Refused::noRoom);
    chat.ask(me.uid(), text, room, needs, levelOfAcademy(me));
    me.setSecret("asked", SoldierRequest::written(needs));
    // A new request starts with no gifts; lastRequest would otherwise show those of the one
    // before.
    me.setSecret("given", Value::list());
    const auto sooner = static_cast<int64_t>(technologyEffect(me, soonerRequests));
    // Multiplied before it is divided, to keep whole seconds: with 10 percent, 600 * 90 / 100
    // gives 540.
    setRequestTime(call, call.now() + requestPause * (100 - sooner) / 100);
}

void talkToGuild(Call& call)
{
    const Guild guild(call);
    GuildChat chat(call, guild);
    keepPace(call);
    if (call.data()[1] == 1)
        return askForSoldiers(call, chat);
    const std::string text = typedLine(call.data()[0]);
    chat.say(call.me().uid(), text);
    answerSoon(call, guildChatroom(guild, chat), text);
}

Value readChat(Call& call)
{
    call.me().setSecret("chatRead", call.now());
    return done();
}

Value lastRequest(Call& call)
{
    // A player who has not asked yet has neither value, and gets an empty map and an empty list
    // instead.
    const Value &asked = call.me().secret("asked"), &given = call.me().secret("given");
    return done({{"need_sociaty_soldier", asked.isMap() ? asked : Value::map()},
                 {"sociaty_soldier", given.isList() ? given : Value::list()}});
}

Value skipRequestTime(Call& call)
{
    // A wait that is already over costs nothing. Setting the time to now is enough, since a
    // request is allowed from that very second on.
    if (const int64_t left = call.me()["next_reinforce_time"].toInt() - call.now(); left > 0)
        call.me().pay("credits", getDiamondsByNeedTime(static_cast<double>(left), "country"));
    setRequestTime(call, call.now());
    return done({{"next_reinforce_time", call.now()}});
}

Value shareIn(const GuildChat& chat, const Player& me, int64_t id, const Value& gifts)
{
    return done(
        {{"soldier", gifts}, {"cur_num", chat.shareOf(me.uid(), id)}, {"max_num", GuildChat::mostGifts}});
}

Value showGifts(Call& call)
{
    const Guild guild(call);
    const GuildChat chat(call, guild);
    const int64_t id = chat.request(call["id"].toInt()).id;
    return shareIn(chat, call.me(), id, chat.giftsTo(id));
}

Value giveSoldiers(Call& call)
{
    const Guild guild(call);
    GuildChat chat(call, guild);
    Player& me = call.me();
    const GuildChat::Request request = chat.request(call["id"].toInt());
    const auto bonus = static_cast<int64_t>(
        technologyEffectAt(soldierTechnologyId, guild["technology"][soldierTechnologyId]["level"].toInt()));
    // One kind of soldier for each command; the first entry is then the whole gift.
    require(call["soldier"].size() == 1);
    const Value::Entry gift = call["soldier"].entries()[0];
    const int64_t soldier = Value(gift.key).toInt(), count = numberIn(gift.value, 1, GuildChat::mostGifts);
    // The earlier share is read before the gift is added, because it decides below whether this
    // request counts as a new deed. With 3 given and 7 more, the answer shows 10.
    const int64_t earlier = chat.shareOf(me.uid(), request.id), share = earlier + count;

    me.pay(soldier, count);
    // The guild's technology is added to the giver's own level, so the gift is judged and handed
    // over at the raised level.
    const Value gifts = chat.give(me.uid(), request.id, soldier, count, levelOf(me, soldier) + bonus);
    // Further gifts to the same request add 0, so splitting a gift does not count as helping more
    // often.
    did(me, "reinforce", earlier == 0 ? 1 : 0);
    return done({{"soldier", gifts}, {"cur_num", share}});
}

void hearResidents(Call& call, Player& player)
{
    // A resident's own catch-up stops here, so the talk goes on for the sake of other players.
    if (isResident(player.uid()))
        return;
    letTalk(call, worldChat(call));
    if (!hasGuild(call, player))
        return;
    // The guild is taken from the player who is caught up, who is passed apart from the call.
    const Guild guild(call, player["mySociatyID"].toInt());
    GuildChat chat(call, guild);
    letLive(call, guild, chat);
}

} // namespace

void addChat(Handlers& handlers)
{
    handlers.messages.insert({{SocketSend::worldChat, talkToWorld}, {SocketSend::guildChat, talkToGuild}});
    handlers.commands.insert({{ACT_REMOVE_CHAT_BATTLE, readChat},
                              {RpcCode::ACT_GET_DONATE_SOLDIER_LIST, lastRequest},
                              {ACT_CLEAR_APPLY_TIME_CODE, skipRequestTime},
                              {ACT_GET_DONATE_SOLDIERS_CODE, showGifts},
                              {ACT_DONATE_SOLDIERS_CODE, giveSoldiers}});
    handlers.catchUps.push_back(hearResidents);
}

} // namespace qv::server

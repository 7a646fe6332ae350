/*
 * Keeps the residents of a guild busy in its chat: they talk, ask for soldiers and give some away.
 * letLive drives it and does only what is due by the clock, so it has to be called again and
 * again. When the next line, request and gift are due stands in the chat's document beside the
 * lines themselves, and nothing is remembered here between calls. Requests and gifts go through
 * GuildChat, while the talk itself is left to letTalk, which gets the chat as a Chatroom.
 */
#include "server/chat/guild_mates.h"

#include "client/tables/current.h"
#include "client/tables/rows/soldier_row.h"
#include "server/chat/chat.h"
#include "server/players/residents.h"

#include <algorithm>

namespace qv::server
{

namespace
{

using Request = GuildChat::Request;

// Counts open requests of residents only; those of players do not keep residents from asking.
constexpr size_t mostRequestsOfResidents = 2;

std::vector<std::string> residentsIn(const Guild& guild)
{
    std::vector<std::string> uids = guild.members();
    std::erase_if(uids, [](const std::string& uid) { return !isResident(uid); });
    return uids;
}

// The language is read from the letters of his name, so he pleads and thanks in the script he is
// named in.
Tongue tongueOfResident(const Call& call, const std::string& uid)
{
    return tongueOf(call.glanceAt(uid)["name"].textView());
}

/// Kinds that beginners have, too.
std::vector<const SoldierRow*> commonSoldiers()
{
    constexpr int latestBarracks = 4;
    std::vector<const SoldierRow*> soldiers;
    for (const SoldierRow& soldier : tableOf<SoldierRow>())
        if (soldier.lv >= 1 && soldier.lv <= latestBarracks && soldier.population > 0 &&
            !soldier.faction.empty())
            soldiers.push_back(&soldier);
    return soldiers;
}

// Half the time he names one kind, two to four of it at level 1 or better; otherwise needs stays
// empty. The room is an even number from 20 to 40.
void askForSoldiers(Call& call, const std::vector<std::string>& residents, GuildChat& chat, Random& random)
{
    const std::string uid = random.pick(residents);
    SoldierRequest::Needs needs;
    if (random.whole(0, 1) == 1)
        needs[random.pick(commonSoldiers())->number] = {random.whole(2, 4), 1};
    chat.ask(uid, plea(tongueOfResident(call, uid), random), 2 * random.whole(10, 20), needs, 0);
}

/// What the request wants most, as good as it wants it; else something common.
std::pair<int64_t, int64_t> giftFor(const Request& request, int64_t level, Random& random)
{
    // Takes the first kind still needed, in the order of the needs, and raises the giver's level
    // to the one asked for. With level 3 and a need of level 5, the gift is of level 5.
    for (const auto& [soldier, need] : request.soldiers.needs)
        if (need.count > 0)
            return {soldier, std::max(level, need.level)};
    return {random.pick(commonSoldiers())->number, level};
}

// At most one soldier per call. If the giver drawn cannot give, nobody else is tried until the
// next gift is due.
void helpSomebody(Call& call, const std::vector<std::string>& residents, GuildChat& chat, Random& random)
{
    std::vector<Request> open = chat.requests();
    if (open.empty())
        return;
    // Players do not wait long.
    std::ranges::stable_partition(open, [](const Request& request) { return !isResident(request.uid); });
    // Players' requests now stand in front, in their old order, so this is a resident's only if no
    // player waits. It refers into `open`, a copy, and can still be read after the gift has filled
    // the request.
    const Request& request = open.front();
    const std::string giver = random.pick(residents);
    const auto [soldier, ownLevel] = giftFor(request, 1 + mainLevelOfResident(giver) / 2, random);
    // The capped level is only for judging the gift here; give() gets the giver's own level. For a
    // main level of 7 that is 1 + 7 / 2 = 4, unless the need raises it.
    const int64_t level = giftLevel(soldier, ownLevel, 0, request.levelLimit);
    if (giver == request.uid || chat.shareOf(giver, request.id) >= GuildChat::mostGifts ||
        request.soldiers.judge(soldier, level) != SoldierRequest::Gift::welcome)
        return;
    chat.give(giver, request.id, soldier, 1, ownLevel);
    // requests() lists only those with room, so a request that has dropped out after the gift is
    // full.
    const bool isFull =
        std::ranges::none_of(chat.requests(), [&](const Request& left) { return left.id == request.id; });
    if (isFull && isResident(request.uid))
        chat.say(request.uid, thanks(tongueOfResident(call, request.uid), random));
}

Value saidEarlier(const Value& line, int64_t seconds)
{
    constexpr size_t time = 6;
    Value::Items fields = line.items();
    fields[time] = fields[time].toInt() - seconds;
    return Value::list(fields);
}

/// What was said before anybody listened.
Value history(const Call& call, const Guild& guild, const std::vector<std::string>& residents)
{
    Value lines = Value::list();
    int64_t secondsAgo = 6 * 3600;
    for (size_t number = 0; number < 3; ++number)
        for (size_t line = 0; line < guildTalk(number).lines.size(); ++line) {
            // Needs residents, or the remainder divides by zero; letLive makes sure of two, so
            // neighbouring lines of a talk have different speakers.
            const std::string& uid = residents[(number + line) % residents.size()];
            lines.push(saidEarlier(chatLine(call, uid, guildTalk(number).lines[line], guild.jobOf(uid)),
                                   secondsAgo));
            // A talk of three lines takes 70 + 2400 + 2400 = 4870 seconds. Three of them use 14610
            // of the 21600, so the last line still lies in the past; longer talks need an earlier
            // start.
            secondsAgo -= line == 0 ? 70 : 2400;
        }
    return lines;
}

} // namespace

// The room refers to the chat and its document, so it must not outlive the chat.
Chatroom guildChatroom(const Guild& guild, GuildChat& chat)
{
    return {.state = chat.document(),
            .residents = residentsIn(guild),
            .talk = guildTalk,
            .say = [&chat](const std::string& uid, std::string_view text) { chat.say(uid, text); }};
}

void letLive(Call& call, const Guild& guild, GuildChat& chat)
{
    const Chatroom room = guildChatroom(guild, chat);
    if (room.residents.size() < 2)
        return;
    // letTalk sets "next" in its first pass, so this runs once per chat and has to come before
    // letTalk. Lines already there go behind the invented ones, which are older.
    if (room.state["next"].isNone()) {
        Value lines = history(call, guild, room.residents);
        for (const Value& line : chat.lines().items())
            lines.push(line);
        room.state.set("lines", lines);
        // The history has used up talks 0 to 2.
        room.state.set("talk", 3);
    }
    letTalk(call, room);

    const int64_t now = call.now();
    // The guild's number in the seed lets guilds differ within the same second.
    Random random(static_cast<uint64_t>(now + guild.sid()));
    // The next time first: whoever is reached by this may be caught up by it.
    if (now >= room.state["nextRequest"].toInt()) {
        room.state.set("nextRequest", now + random.whole(120, 400));
        const auto ofResidents = std::ranges::count_if(
            chat.requests(), [](const Request& request) { return isResident(request.uid); });
        if (static_cast<size_t>(ofResidents) < mostRequestsOfResidents)
            askForSoldiers(call, room.residents, chat, random);
    }
    if (now >= room.state["nextGift"].toInt()) {
        const bool isPlayerWaiting = std::ranges::any_of(
            chat.requests(), [](const Request& request) { return !isResident(request.uid); });
        room.state.set("nextGift", now + (isPlayerWaiting ? random.whole(4, 12) : random.whole(40, 90)));
        helpSomebody(call, room.residents, chat, random);
    }
}

} // namespace qv::server

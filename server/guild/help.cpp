/*
 * Lets members of a guild shorten each other's waits. askGuildForHelp() marks the thing waited for
 * and puts a request into the guild's "help" list; helpMates() and letResidentsHelp() add helpers
 * to it, and each help takes seconds off the asker's wait. openHelpRequests() clears out what has
 * ended and adds the requests of residents. Requests are handled as copies, so a change counts
 * only once the whole list is set on the guild again.
 */
#include "server/guild/help.h"

#include "base/text.h"
#include "client/rules/training_boxes.h"
#include "server/battle/cages.h"
#include "server/city/production.h"
#include "server/guild/technology.h"
#include "server/players/residents.h"

#include <algorithm>

namespace qv::server
{

namespace
{

constexpr std::string_view longerHelp = "104"; // a technology
// How many may help a resident; for a player his own hall tells the number.
constexpr int64_t helpForResidents = 5;

// The key is spelled "htlpType" wherever requests are written and read, and has to stay so.
HelpKind kindOf(const Value& request) { return static_cast<HelpKind>(request["htlpType"].toInt()); }

// A copy built from the record: whoever changes it must write data() back.
TrainingBoxes boxesOf(const Player& player) { return TrainingBoxes(player["training"]["box_data"]); }

// --- waits -----------------------------------------------------------------------------------------------

int64_t secondsLeft(Player& player, const Value& request)
{
    // Returns 0 both when the wait is over and when the thing waited for is gone.
    // letResidentsHelp() drops the request in either case.
    switch (kindOf(request)) {
    case HelpKind::servitude:
        return player["my_slave"].has("end_time") ? secondsToServe(player["my_slave"], player.now()) : 0;
    case HelpKind::slaves: {
        const auto cage = cageOf(player, request["slaveId"].toText());
        return cage ? secondsToServe(cagesOf(player)[*cage], player.now()) : 0;
    }
    case HelpKind::trainingChest: {
        const TrainingBoxes boxes = boxesOf(player);
        // Counts only while the chest is marked as asked for, so the mark must be stored before a
        // request is made from this number.
        return boxes.isHelp ? boxes.secondsLeft(player.now()) : 0;
    }
    case HelpKind::crafting: {
        const MapId workshop(request["bid"].toText());
        // The building is looked for first, since it may be gone while its request still stands.
        return player["buildings"].has(workshop.text()) ? craftingSecondsLeft(player.building(workshop)) : 0;
    }
    }
    return 0;
}

void shorten(Player& player, const Value& request, int64_t seconds)
{
    // help() calls this only when secondsLeft() was above 0, so the slave, chest or workshop is
    // known to exist here.
    switch (kindOf(request)) {
    case HelpKind::servitude:
        return shortenServitude(player, seconds);
    case HelpKind::slaves:
        return shortenWork(player, seconds);
    case HelpKind::trainingChest: {
        TrainingBoxes boxes = boxesOf(player);
        // Adds up the seconds saved by all helpers; the start of the wait stays as it is.
        boxes.assist_time += seconds;
        return player.setIn({"training", "box_data"}, boxes.data());
    }
    case HelpKind::crafting: {
        const Building workshop = player.building(MapId(request["bid"].toText()));
        Crafting crafting = craftingIn(workshop);
        crafting.assist_time += seconds;
        return setCrafting(workshop, crafting);
    }
    }
}

// --- requests --------------------------------------------------------------------------------------------

bool hasHelped(const Value& request, const std::string& uid)
{
    // Helpers are kept as numbers, while ids are passed around as text, so they are compared as
    // text.
    return std::ranges::any_of(request["list"].items(),
                               [&](const Value& helper) { return helper.toText() == uid; });
}

bool needsHelpOf(const Value& request, const std::string& uid)
{
    // Nobody helps himself, nobody helps twice, and a full list takes no more. Players and
    // residents go through this same test.
    return request["uid"].toText() != uid &&
           std::ssize(request["list"].items()) < request["maxNum"].toInt() && !hasHelped(request, uid);
}

int64_t hallFigure(Player& player, PerLevel<int> BuildRow::Growth::*figure)
{
    // The caller names the column of the table, and the finished level picks the value. Without a
    // hall the sum is 0: a request then has room for no helper.
    int64_t sum = 0; // he has one hall
    for (const Building& hall : player.buildings("sociaty"))
        sum += (hall.row().growth.*figure).at(hall.finishedLevel());
    return sum;
}

/// His guild hall and what his guild knows tell how much one help saves.
void help(Call& call, Value& request, const std::string& helper)
{
    // Changes only the request that was passed in; the caller must store it in the guild.
    Value helpers = request["list"];
    helpers.push(Value(helper).toInt());
    request.set("list", helpers);
    const std::string uid = request["uid"].toText();
    if (isResident(uid)) // nobody watches what they wait for
        return;
    Player& asker = call.player(uid);
    // With 60 seconds from the hall and an effect of 0.25, one help saves 75. If just 40 are left,
    // it saves 40, so a wait does not fall below its end.
    const auto seconds = static_cast<double>(hallFigure(asker, &BuildRow::Growth::help_time)) *
                         (1 + technologyEffect(asker, longerHelp));
    if (const int64_t left = secondsLeft(asker, request); left > 0)
        shorten(asker, request, std::min(left, static_cast<int64_t>(seconds)));
}

/// `time`: when he asks, and for how long.
Value newRequest(const Value& id, const Value& asker, HelpKind kind, int64_t most,
                 std::pair<int64_t, int64_t> time)
{
    // The end is fixed when the request is made. Help that shortens the wait later does not move
    // it.
    return Value::map({{"id", id},
                       {"uid", asker["uid"].toInt()},
                       {"player", Value::map({{"name", asker["name"]}})},
                       {"list", Value::list()},
                       {"maxNum", most},
                       {"htlpType", kind},
                       {"time", time.first},
                       {"end", time.first + time.second}});
}

/// Each of them asks now and then, always for the same things. A request stays until its time is over, so
/// that it does not come back once it is answered.
void letResidentsAsk(Call& call, Guild& guild, Value& requests)
{
    constexpr int64_t window = 7200, everyWhich = 2;
    constexpr int64_t chests[] = {59949, 59950}, crafted[] = {59200, 59203, 59206, 59209};
    const int64_t turn = call.now() / window;
    for (const std::string& uid : guild.members()) {
        // A turn is a window of two hours. For number 7 in turn 3 the draw is 7 * 31 + 3 * 17 =
        // 268, which is even, so he asks; in turn 4 it is 285, and he does not.
        const int64_t number = Value(uid).toInt(), draw = number * 31 + turn * 17;
        // The same all through a window, which is how a request made earlier is recognised. The
        // "r" keeps these ids apart from the plain numbers of players' requests.
        const std::string id = concat("r", uid, "-", turn);
        const bool isKnown = std::ranges::any_of(
            requests.items(), [&](const Value& request) { return request["id"].toText() == id; });
        if (!isResident(uid) || draw % everyWhich != 0 || isKnown)
            continue;
        // Half the draw, taken modulo 4, gives a kind from 1 to 4: 268 / 2 = 134 leaves 2, so the
        // kind is 3.
        const auto kind = static_cast<HelpKind>(1 + draw / everyWhich % 4);
        // Begins with the window and not with the moment of reading, so it ends at the same time
        // whoever opens the list first.
        Value request = newRequest(id, call.glanceAt(uid), kind, helpForResidents, {turn * window, window});
        if (kind == HelpKind::trainingChest)
            request.set("boxId", chests[static_cast<size_t>(draw) % std::size(chests)]);
        if (kind == HelpKind::crafting)
            request.set("itemId", crafted[static_cast<size_t>(draw) % std::size(crafted)]);
        // About a quarter of the residents have already helped when the request first appears.
        // This costs no waits, as help() stops early for a resident who asks.
        for (const std::string& mate : guild.members())
            if (isResident(mate) && (Value(mate).toInt() + draw) % 4 == 0 && needsHelpOf(request, mate))
                help(call, request, mate);
        requests.push(request);
    }
}

} // namespace

void askGuildForHelp(Call& call, HelpKind kind)
{
    Player& me = call.me();
    Guild guild(call);
    // Gathers what belongs to this kind alone; it is merged into the request further down.
    Value asked;
    switch (kind) {
    case HelpKind::servitude:
        askHelpWithServitude(me);
        break;
    case HelpKind::slaves:
        asked.set("slaveId", askHelpWithSlaves(me));
        break;
    case HelpKind::trainingChest: {
        TrainingBoxes boxes = boxesOf(me);
        // There must be a running wait, and one chest can be asked for once.
        require(boxes.secondsLeft(me.now()) > 0 && !boxes.isHelp);
        boxes.isHelp = true;
        me.setIn({"training", "box_data"}, boxes.data());
        asked.set("boxId", boxes.slots.at(static_cast<size_t>(boxes.index)).boxId);
        break;
    }
    case HelpKind::crafting: {
        const Building workshop = me.building(call.mapId("bid"));
        require(workshop.row().job == "soldierItem" && craftingIn(workshop).itemNum > 0);
        // The mark lies in the action of the workshop, so each crafting can be asked for once.
        require(!workshop["action"].has("isHelp"));
        Building(workshop).setAction("isHelp", 1);
        asked.set("bid", workshop.id().text());
        asked.set("itemId", workshop["action"]["itemId"]);
        break;
    }
    }
    // Counted on and stored in the guild, so a number is not given out again after its request is
    // gone.
    const int64_t number = guild["requestCount"].toInt() + 1;
    guild.set("requestCount", number);
    // Must come before secondsLeft() below, which reads the kind, and the slave or workshop, from
    // `asked`.
    asked.set("htlpType", kind);
    Value request = newRequest(number, me.record(), kind, hallFigure(me, &BuildRow::Growth::help_frequency),
                               {call.now(), secondsLeft(me, asked)});
    for (const auto& [field, value] : asked.entries())
        request.set(field, value);
    Value requests = guild["help"].isList() ? guild["help"] : Value::list();
    requests.push(request);
    guild.set("help", requests);
    // The others fetch the list when they hear of it.
    guild.tellOthers(GuildNews::help);
}

Value openHelpRequests(Call& call, Guild& guild)
{
    Value open = Value::list();
    // Drops what has run out and the requests of those who have left the guild, whose job is then
    // 0.
    for (const Value& request : guild["help"].items())
        if (request["end"].toInt() > call.now() && guild.jobOf(request["uid"].toText()) != 0)
            open.push(request);
    letResidentsAsk(call, guild, open);
    // Reading also writes: the residents' requests and their helpers must be kept, or they would
    // be made anew at the next look.
    guild.set("help", open);
    return open;
}

int64_t helpMates(Call& call, Guild& guild, const Value& ids)
{
    const std::string& me = call.me().uid();
    int64_t helped = 0;
    Value requests = Value::list();
    const Value open = openHelpRequests(call, guild);
    for (Value request : open.items()) {
        // Compared as text, because players' requests have numbers as ids and residents' have
        // text.
        const bool isMeant = std::ranges::any_of(
            ids.items(), [&](const Value& id) { return id.toText() == request["id"].toText(); });
        // Ids that are his own, full or already helped are passed over without a refusal, so a
        // client may send all that it shows. The number returned counts real helps.
        if (isMeant && needsHelpOf(request, me)) {
            help(call, request, me);
            ++helped;
        }
        // Every open request goes back into the list, helped or not; one left out here would be
        // lost.
        requests.push(request);
    }
    guild.set("help", requests);
    return helped;
}

void letResidentsHelp(Call& call, Player& player)
{
    // In seconds: a request made at 1000 gets its first answer from 1020 on, the second from 1065
    // and the third from 1110.
    constexpr int64_t firstAnswer = 20, nextAnswer = 45;
    if (isResident(player.uid()) || !hasGuild(call, player))
        return;
    Guild guild(call, player["mySociatyID"].toInt());
    bool hasNews = false;
    Value requests = Value::list();
    for (Value request : guild["help"].items()) {
        const bool isOwn = request["uid"].toText() == player.uid();
        // Skipping the push below is what removes the request. It is checked before any answer, so
        // nobody helps with a wait that is over.
        if (isOwn && secondsLeft(player, request) == 0) {
            hasNews = true;
            continue;
        }
        const auto answers = static_cast<int64_t>(request["list"].size());
        if (isOwn && call.now() >= request["time"].toInt() + firstAnswer + answers * nextAnswer)
            for (const std::string& mate : guild.members())
                if (isResident(mate) && needsHelpOf(request, mate)) {
                    help(call, request, mate);
                    hasNews = true;
                    // One answer in each pass, even after a long absence; the rest follow in later
                    // passes.
                    break;
                }
        requests.push(request);
    }
    // Each branch that changes something sets hasNews, or its change would be dropped here.
    if (!hasNews)
        return;
    guild.set("help", requests);
    guild.tell(player, GuildNews::help);
}

} // namespace qv::server

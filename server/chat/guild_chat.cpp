/*
 * Keeps a guild's chat and its requests for soldiers in one shared document, and pushes changes to
 * the members. An open request lives in two places, as a longer line under "lines" and as an entry
 * with its gifts and shares under "requests", so asking, giving and closing have to update both.
 * Gifts also reach the receiver's own record and the guild's counts. The functions at the end work
 * out a player's unread lines and his room for guild soldiers.
 */
#include "server/chat/guild_chat.h"

#include "base/text.h"
#include "client/channel/codec/socket_ids.h"
#include "client/rules/building_values.h"
#include "client/rules/guild_technology.h"
#include "server/battle/troops.h"
#include "server/chat/chat.h"
#include "server/guild/technology.h"
#include "server/players/residents.h"

#include <algorithm>

namespace qv::server
{

namespace
{

constexpr size_t mostLines = 100;
// Guild 12's third request gets 12 * 1,000,000 + 3 = 12,000,003. Ids stay apart as long as no
// guild reaches a million requests.
constexpr int64_t requestsOfAGuild = 1'000'000; // ids are unique in the world

/// Places in a line that asks for soldiers.
enum Field : size_t { requestId = 8, donated = 9, wanted = 10, needed = 11, levelLimit = 12 };

// A plain chat line fills places 0 to 7 and a notice has four, so only a request reaches place 8.
bool isRequest(const Value& line) { return line.size() > requestId; }

GuildChat::Request readRequest(const Value& line)
{
    return {.id = line[requestId].toInt(),
            .uid = line[0].toText(),
            .soldiers = {.wanted = line[wanted].toInt(),
                         .donated = line[donated].toInt(),
                         .needs = SoldierRequest::readNeeds(line[needed])},
            .levelLimit = line[levelLimit]};
}

} // namespace

GuildChat::GuildChat(Call& call, const Guild& guild)
    : call_(call), guild_(guild), document_(call.shared(concat("guild chat ", guild.sid())))
{
}

void GuildChat::tellAll(int push, const Value& data)
{
    // The one who caused the push gets it too; only residents are left out.
    for (const std::string& uid : guild_.members())
        if (!isResident(uid))
            call_.push(uid, push, data);
}

void GuildChat::add(const Value& line)
{
    // Dropping the line alone would leave the entry under "requests" behind. close() removes the
    // line as well, so the items are read only afterwards: 100 lines become 99, nothing more is
    // erased, and the new line makes 100 again.
    if (lines().size() >= mostLines && isRequest(lines()[0]))
        close(lines()[0][requestId].toInt()); // nobody would find it any more
    Value::Items all = lines().items();
    if (all.size() >= mostLines)
        all.erase(all.begin());
    all.push_back(line);
    document_.set("lines", Value::list(all));
    tellAll(PushId::guildChat, line);
}

void GuildChat::say(const std::string& uid, std::string_view text)
{
    add(chatLine(call_, uid, text, guild_.jobOf(uid)));
}

void GuildChat::notice(Notice kind, const Value::Items& words)
{
    // The -1 stands where a chat line has the uid, and the time is in place 3 instead of 6.
    // unreadLines() relies on both.
    add(Value::list({-1, static_cast<int>(kind), Value::list(words), call_.now()}));
}

// --- requests for soldiers -------------------------------------------------------------------------

std::vector<GuildChat::Request> GuildChat::requests() const
{
    std::vector<Request> open;
    for (const Value& line : lines().items())
        if (isRequest(line))
            open.push_back(readRequest(line));
    return open;
}

GuildChat::Request GuildChat::request(int64_t id) const
{
    for (const Request& request : requests())
        if (request.id == id)
            return request;
    // Reached when the request was closed in the meantime, or never existed.
    refuse(Refused::outOfDate);
}

void GuildChat::ask(const std::string& uid, std::string_view text, int64_t room,
                    const SoldierRequest::Needs& needs, int64_t limit)
{
    closeThoseOf(uid); // one at a time
    // The counter is kept in the document and goes on when requests are closed, so their ids are
    // not given out again.
    const int64_t number = document_["asked"].toInt() + 1, id = guild_.sid() * requestsOfAGuild + number;
    document_.set("asked", number);
    Value line = chatLine(call_, uid, text, guild_.jobOf(uid));
    // The order has to match Field: these land in places 8 to 12.
    for (const Value& field :
         {Value(id), Value(0), Value(room), SoldierRequest::written(needs), Value(limit)})
        line.push(field);
    Value requests = document_["requests"].isMap() ? document_["requests"] : Value::map();
    requests.set(std::to_string(id), Value::map({{"gifts", Value::list()}, {"shares", Value::map()}}));
    // Stored before add(), which may close the oldest request and rewrite this same map. Storing
    // the local copy afterwards would bring the closed entry back.
    document_.set("requests", requests);
    add(line);
}

void GuildChat::setField(int64_t id, size_t field, const Value& value)
{
    Value::Items all = lines().items();
    for (Value& line : all)
        if (isRequest(line) && line[requestId] == id) {
            // A line is changed by rebuilding it from its items, and the whole list is then stored
            // again.
            Value::Items fields = line.items();
            fields[field] = value;
            line = Value::list(fields);
        }
    document_.set("lines", Value::list(all));
}

Value GuildChat::give(const std::string& giver, int64_t id, int64_t soldier, int64_t count, int64_t ownLevel)
{
    Request asked = request(id);
    // The limit holds for all that one giver has given to this request, not for a single gift.
    require(asked.uid != giver && shareOf(giver, id) + count <= mostGifts);
    const int64_t level = giftLevel(soldier, ownLevel, 0, asked.levelLimit);
    // Judged one by one, since each soldier taken changes what is still wanted. If the third of
    // five is not welcome, the whole gift is refused; until here only the local copy has changed.
    for (int64_t i = 0; i < count; ++i) {
        require(asked.soldiers.judge(soldier, level) == SoldierRequest::Gift::welcome);
        asked.soldiers.take(soldier);
    }

    // These are copies, so they are written back from the inside out: shares into the request, the
    // request into the map, the map into the document.
    Value requests = document_["requests"], request = requests[std::to_string(id)],
          shares = request["shares"];
    shares.set(giver, shares[giver].toInt() + count);
    request.set("shares", shares);
    request.set("gifts", withMore(request["gifts"], soldier, count, level));
    requests.set(std::to_string(id), request);
    document_.set("requests", requests);
    setField(id, donated, asked.soldiers.donated);
    setField(id, needed, SoldierRequest::written(asked.soldiers.needs));
    // Pushed and counted as room, not heads: 5 soldiers who take 2 each make 10.
    const int64_t population = SoldierRequest::populationOf(soldier) * count;
    tellAll(PushId::guildDonation, Value::list({id, population, asked.soldiers.donated,
                                                SoldierRequest::written(asked.soldiers.needs)}));
    Guild counts(call_, guild_.sid());
    for (const auto& [uid, field] :
         {std::pair(giver, "donorPopulation"), std::pair(asked.uid, "doneePopulation")})
        counts.setMember(uid, field, counts.member(uid)[field].toInt() + population);

    // A resident's gifts appear in the chat and the counts, but no soldiers are added to a record
    // of his.
    if (!isResident(asked.uid)) {
        Player& receiver = call_.player(asked.uid);
        receiver.set("sociaty_soldier", withMore(receiver["sociaty_soldier"], soldier, count, level));
        receiver.setSecret("given", request["gifts"]);
    }
    constexpr int64_t smallest = 2; // no soldier takes less room
    // One place left over could never be filled, so the request closes at 1 as well as at 0.
    if (asked.soldiers.open() < smallest)
        close(id);
    // Still whole after close(), because request is a local copy.
    return request["gifts"];
}

void GuildChat::close(int64_t id)
{
    // Read before the line goes, as the last push still tells how much was donated. An unknown id
    // is refused here.
    const Request closed = request(id);
    Value::Items all = lines().items();
    std::erase_if(all, [&](const Value& line) { return isRequest(line) && line[requestId] == id; });
    document_.set("lines", Value::list(all));
    Value requests = document_["requests"];
    requests.set(std::to_string(id), {});
    document_.set("requests", requests);
    tellAll(PushId::guildDonation, Value::list({id, 0, closed.soldiers.donated, Value::map()}));
}

void GuildChat::closeThoseOf(const std::string& uid)
{
    // requests() returns a list of its own, so close() may rewrite the lines during the loop.
    for (const Request& request : requests())
        if (request.uid == uid)
            close(request.id);
}

int64_t GuildChat::shareOf(const std::string& uid, int64_t id) const
{
    return document_["requests"][std::to_string(id)]["shares"][uid].toInt();
}

Value GuildChat::sharesOf(const std::string& uid) const
{
    Value shares = Value::map();
    for (const Value::Entry& request : document_["requests"].entries())
        if (const int64_t share = request.value["shares"][uid].toInt(); share > 0)
            shares.set(request.key, Value::map({{"cur_num", share}, {"max_num", mostGifts}}));
    return shares;
}

int64_t unreadLines(const GuildChat& chat, const Player& player)
{
    constexpr int noticeTime = 3, lineTime = 6;
    const int64_t read = player.secret("chatRead").toInt();
    return std::ranges::count_if(chat.lines().items(), [&](const Value& line) {
        // Compares strictly: with 500 as the time last read, a line of 500 is read and one of 501
        // is not. His own lines never count.
        return line[line[0] == -1 ? noticeTime : lineTime].toInt() > read && line[0].toText() != player.uid();
    });
}

int64_t roomForGuildSoldiers(Player& player)
{
    const std::vector<Building> halls = player.buildings("sociaty");
    if (halls.empty())
        return 0;
    // Only the first hall counts. With 30 places, a group of 4 soldiers who take 5 each and one
    // such defender leave 30 - 20 - 5 = 5.
    int64_t room =
        BuildingValues(halls[0].row().number, halls[0].level(), halls[0].isWorkedOn()).getReinForce() +
        static_cast<int64_t>(technologyEffect(player, campsTechnology));
    for (const Value& group : player["sociaty_soldier"].items())
        room -= SoldierRequest::populationOf(group[0].toInt()) * group[1].toInt();
    for (const Value& soldier : player["defence_sociaty_army"].items())
        if (soldier.isList())
            room -= SoldierRequest::populationOf(soldier[0].toInt());
    return room;
}

} // namespace qv::server

/*
 * Loads players and shared documents on first use, keeps one working copy of each for the whole
 * call, and finds out at the end what has changed. A player is caught up with the present before a
 * handler gets to see him. settle() runs the follow-up handlers on changed players, and since
 * these may change the record again, changes() has to come after it to collect the final state.
 */
#include "server/call.h"

#include "base/text.h"
#include "base/time_spans.h"
#include "server/players/residents.h"

#include <algorithm>

namespace qv::server
{

namespace
{

/// What is damaged and holds nothing that anybody owns.
bool beginsAnew(std::string_view key)
{
    // Matched as beginnings of the key, so the words and the spaces count: "guild chat 12" begins
    // anew, but "guild 12" does not.
    constexpr std::string_view kinds[] = {"chat world", "guild chat ", "replay "};
    return std::ranges::any_of(kinds, [key](std::string_view kind) { return key.starts_with(kind); });
}

} // namespace

Call::Call(World& world, const Handlers& handlers, std::string uid, Value data)
    : world_(world), handlers_(handlers), uid_(std::move(uid)), data_(std::move(data)), now_(world.time())
{
}

int64_t numberIn(const Value& value, int64_t lowest, int64_t highest)
{
    const int64_t number = value.toInt();
    // Comparing the texts refuses what would only convert to a number, such as "007" or "1.5".
    require(value.toText() == std::to_string(number) && number >= lowest && number <= highest);
    return number;
}

int64_t Call::number(std::string_view field, int64_t lowest, int64_t highest) const
{
    return numberIn(data_[field], lowest, highest);
}

std::string Call::text(std::string_view field, size_t mostCharacters) const
{
    // The limit counts code points, not bytes, so letters of several bytes use up no more of it
    // than plain ones.
    require(data_[field].isText() && codePoints(data_[field].textView()).size() <= mostCharacters);
    return data_[field].toText();
}

MapId Call::mapId(std::string_view field) const { return MapId(text(field, 20)); }

Random& Call::random()
{
    if (!random_) {
        // The counter is raised once in a call, at the first use, and saved with the player, so
        // the next call that needs luck gets another seed. For uid 7 with 3 throws so far, the
        // seed is 7 * 1,000,003 + 4 = 7,000,025.
        const int64_t throws = me().secret("throws").toInt() + 1;
        me().setSecret("throws", throws);
        random_.emplace(static_cast<uint64_t>(Value(uid_).toInt() * 1'000'003 + throws));
    }
    return *random_;
}

Player& Call::player(const std::string& uid)
{
    if (const auto known = players_.find(uid); known != players_.end())
        return known->second;
    const Value record = world_.record(uid);
    require(record.isMap(), Refused::noSuchPlayer);
    // He is entered before he is caught up, so a handler that asks for the same player meanwhile
    // gets this copy and starts no second catching up. References into the map stay valid when
    // others are added.
    Player& player = players_.try_emplace(uid, record, now_).first->second;
    catchUp(player);
    return player;
}

/// What ended while he was away counts for the day and the event in which it did. From the midnight on at
/// which nothing of his runs any more, the rest is one step.
void Call::catchUp(Player& player)
{
    const auto finishWork = [&] {
        bool runs = false;
        // Unlike ||, |= does not stop at the first true, so each handler gets its turn.
        for (const auto& finish : handlers_.work)
            runs |= finish(*this, player);
        return runs;
    };
    const auto closePeriods = [&] {
        for (const auto& close : handlers_.periods)
            close(*this, player);
    };
    bool runs = !isResident(player.uid());
    // Two and a half days after the stored midnight this stops at up to three midnights and then
    // goes to now. If nothing runs at the first one, it goes there at once. Residents skip the
    // midnights altogether.
    for (int64_t midnight = player.secret("day_ends").toInt(); runs && midnight > 0 && midnight <= now_;
         midnight += day) {
        player.goTo(midnight);
        runs = finishWork();
        for (const auto& follows : handlers_.afterwards)
            follows(player);
        // Comes last, so that work which ended before midnight is counted before its day is
        // closed.
        closePeriods();
    }
    player.goTo(now_);
    finishWork();
    closePeriods();
    for (const auto& finish : handlers_.catchUps)
        finish(*this, player);
}

Value Call::lookAt(const std::string& uid) const { return world_.record(uid); }

Value Call::glanceAt(const std::string& uid) const { return world_.glimpse(uid); }

std::vector<std::string> Call::everybody()
{
    std::vector<std::string> uids = residentIds();
    for (const Value& uid : shared("players").items())
        uids.push_back(uid.toText());
    return uids;
}

bool Call::isTaken(const std::string& uid)
{
    // The list alone is not enough: a saved record that is missing from it, or one that is lost,
    // takes the id as well.
    const std::vector<std::string> known = everybody();
    return std::ranges::find(known, uid) != known.end() || !lookAt(uid).isNone() ||
           world_.isLost(World::recordKey(uid));
}

Player& Call::addPlayer(Value record)
{
    const std::string uid = record["uid"].toText();
    require(!isTaken(uid), Refused::lost);
    shared("players").push(uid);
    // Not caught up, as the record is new. It differs from the world's, which has none, so
    // changes() saves it.
    return players_.try_emplace(uid, std::move(record), now_).first->second;
}

void Call::tell(Player& to, int id, Value data)
{
    Value untold = to.secret("untold");
    untold.push(Value::list({id, std::move(data)}));
    to.setSecret("untold", untold);
}

Value& Call::shared(const std::string& key)
{
    const auto [copy, isNew] = shared_.try_emplace(key);
    if (isNew) {
        copy->second = world_.read(key);
        require(!world_.isLost(key) || beginsAnew(key), Refused::lost);
    }
    return copy->second;
}

void Call::settle()
{
    // Players who were only looked at are passed over.
    for (auto& [uid, player] : players_)
        if (player.record() != world_.record(uid))
            for (const auto& follows : handlers_.afterwards)
                follows(player);
}

Documents Call::changes() const
{
    Documents changed;
    for (const auto& [uid, player] : players_)
        if (player.record() != world_.record(uid))
            changed[World::recordKey(uid)] = player.record();
    for (const auto& [key, document] : shared_)
        if (document != world_.read(key))
            changed[key] = document;
    return changed;
}

} // namespace qv::server

#include "server/game.h"

#include "base/log.h"
#include "base/places.h"
#include "base/text.h"
#include "client/channel/codec/command_codes.h"
#include "client/channel/codec/socket_ids.h"
#include "client/tables/exchange.h"
#include "client/tables/table_store.h"
#include "engine/store/files.h"
#include "engine/store/password_hash.h"
#include "server/deltas.h"
#include "server/own_fields.h"
#include "server/players/presence.h"

#include <algorithm>

namespace qv::server
{

namespace
{

constexpr int lastCodeBeforeLogin = 15;
/// Whatever a handler keeps of a command can then still be written and read again.
constexpr int deepestData = 32;
/// For a client without a socket; it refreshes its record when it has one again.
constexpr size_t mostWaitingPushes = 200;
/// The client hands pushes on one at a time, so an answer may overtake them for about so many seconds.
constexpr int64_t pushLag = 2;

bool isDeeperThan(const Value& value, int levels)
{
    const auto isDeep = [&](const Value& inner) { return levels == 0 || isDeeperThan(inner, levels - 1); };
    return std::ranges::any_of(value.items(), isDeep) ||
           std::ranges::any_of(value.entries(), isDeep, &Value::Entry::value);
}

Value refusalOf(std::string_view code) { return Value::map({{"errorCode", code}}); }

/// The server's own: the client's end with each restart, and follow hot updates. They never change, so all
/// servers of a test program share them.
TableStore& shippedTables()
{
    static const Files files({.data = dataFolder()});
    static TableStore tables({[](std::string_view name) { return files.read(name); },
                              [](std::string_view folder) { return files.list(folder); }});
    return tables;
}

/// While it lives, `tables()` and `playerFacts()` are the server's, also inside the client's process.
class ServersTurn
{
public:
    ServersTurn(TableStore& tables, std::function<const PlayerFacts*()> player)
        : tables_(exchangeTables(&tables)), player_(exchangePlayerFacts(std::move(player)))
    {
    }
    ~ServersTurn()
    {
        exchangeTables(tables_);
        exchangePlayerFacts(std::move(player_));
    }
    ServersTurn(const ServersTurn&) = delete;

private:
    TableStore* tables_;
    std::function<const PlayerFacts*()> player_;
};

} // namespace

Game::Game(const Clock& clock, const std::string& file, Handlers handlers)
    : world_(clock, file), handlers_(std::move(handlers))
{
}

// --- calls -----------------------------------------------------------------------------------------------

std::string Game::attempt(Call& call, Cause cause, const std::function<void(Call&)>& work)
{
    const PlayerFacts nobody;
    const ServersTurn turn(shippedTables(), [&] { return call.uid_.empty() ? &nobody : &call.me(); });
    try {
        require(!isDeeperThan(call.data(), deepestData));
        work(call);
        call.settle();
        commit(call, cause);
        return {};
    } catch (const Refusal& refusal) {
        return refusal.code;
    } catch (const std::exception& error) {
        logError(concat("the stand-in server dropped a call: ", error.what()));
        return std::string(Refused::serverFault);
    }
}

void Game::commit(const Call& call, Cause cause)
{
    const Documents changes = call.changes();
    std::map<std::string, Value> before;
    for (const auto& [uid, player] : call.players_)
        if (logins_.contains(uid) && changes.contains(World::recordKey(uid)))
            before[uid] = world_.record(uid);
    const Result<void> saved = world_.save(changes);
    ensure(saved.ok(), saved.error());

    for (const auto& [uid, record] : before) {
        logins_[uid].hasGoalNews = true;
        const Cause his = uid == call.uid_ ? cause : Cause::Other;
        if (his == Cause::OwnCommand)
            continue;
        Login& login = logins_[uid];
        login.hasNews |= his == Cause::Other;
        if (const Value rows = changedBuildings(record, world_.record(uid)); !rows.isNone())
            queue(login, {uid, PushId::buildings, rows});
    }
    for (const Outgoing& push : call.pushes_)
        for (auto& [uid, login] : logins_)
            if (push.uid.empty() || push.uid == uid)
                queue(login, push);
}

Game::Outcome Game::carryOut(const CommandRequest& request)
{
    const bool needsLogin = request.code > lastCodeBeforeLogin || request.code == ACT_REGISTER_CODE;
    if (needsLogin && !isLoggedIn(request.uid, request.authKey))
        return {refusalOf(Refused::notLoggedIn)};
    const auto handler = handlers_.commands.find(request.code);
    if (handler == handlers_.commands.end()) {
        logError(concat("the stand-in server does not know command ", request.code));
        return {Value::map({{"ret", 0}})};
    }

    Outcome outcome;
    if (needsLogin) {
        outcome = {.uid = request.uid, .key = request.authKey};
        catchUp(request.uid); // a call of its own: a refusal shall not undo it
    }
    Call call(world_, handlers_, outcome.uid, request.data);
    call.language = request.language;
    const std::string refusal = attempt(call, Cause::OwnCommand, [&](Call&) {
        require(call.data().isMap()); // also of a command without values
        if (needsLogin) {
            notePresence(call, call.me());
            call.settle(); // the record that he loads tells what his login has brought
        }
        outcome.result = handler->second(call);
    });
    if (!refusal.empty()) {
        outcome.result = refusalOf(refusal);
    } else if (!call.wishes.logIn.empty()) {
        outcome.result = answerLogin(call.wishes.logIn, outcome.result);
    } else if (call.wishes.loads && logins_[request.uid].heard.isNone()) {
        outcome.loaded = world_.record(request.uid);
        logins_[request.uid].pushes.clear(); // the record tells it all
    } else {
        outcome.refresh = call.wishes.refresh;
    }
    return outcome;
}

void Game::takeMessage(const std::string& uid, int id, const Value& data)
{
    const auto handler = handlers_.messages.find(id);
    if (handler == handlers_.messages.end())
        return logError(concat("the stand-in server does not know message ", id));
    Call call(world_, handlers_, uid, data);
    attempt(call, Cause::Other, handler->second); // the socket has no word for a refusal
}

std::string Game::run(const std::string& uid, const std::function<void(Call&)>& work)
{
    Call call(world_, handlers_, uid);
    return attempt(call, Cause::Order, work);
}

void Game::catchUp(const std::string& uid)
{
    Call call(world_, handlers_, uid);
    attempt(call, Cause::Other, &Call::me);
}

void Game::catchUp()
{
    const int64_t now = world_.time();
    const double before = std::exchange(ahead_, world_.ahead());
    if (ahead_ < before) // the device's clock was set right; clients go by it and end work too early
        for (auto& [uid, login] : logins_)
            queue(login, {uid, PushId::resync, 2});
    if (std::exchange(caughtUpTo_, now) == now)
        return;
    for (const auto& [uid, login] : logins_)
        catchUp(uid);
}

// --- logins, and what they hear --------------------------------------------------------------------------

std::string Game::logIn(const std::string& uid)
{
    latest_ = uid;
    logins_[uid] = {.key = randomKey()};
    return logins_[uid].key;
}

Value Game::answerLogin(const std::string& uid, Value result)
{
    const Value changes = std::exchange(nextLogin, {});
    if (changes.has("result") && changes["result"].toInt() != 1)
        return changes; // no login: the account is closed, or the like
    result.set("auth_key", logIn(uid));
    result.set("gameServer", gameServer);
    for (const auto& [field, value] : changes.entries())
        result.set(field, value);
    return result;
}

bool Game::isLoggedIn(const std::string& uid, const std::string& key) const
{
    const auto login = logins_.find(uid);
    return login != logins_.end() && login->second.key == key;
}

void Game::queue(Login& login, Outgoing push)
{
    if (login.pushes.size() == mostWaitingPushes)
        login.pushes.erase(login.pushes.begin());
    login.pushes.push_back(std::move(push));
}

Value Game::answer(const Outcome& outcome)
{
    Value answer = Value::map({{"result", outcome.result}, {"servertime", world_.time()}});
    if (!isLoggedIn(outcome.uid, outcome.key))
        return answer;
    Login& login = logins_[outcome.uid];
    if (outcome.loaded.isMap()) {
        login.heard = outcome.loaded;
        login.goals = goalsOf(outcome.loaded);
        return answer;
    }
    if (login.heard.isNone())
        return answer;

    const Value record = world_.record(outcome.uid);
    const Value heard = std::exchange(login.heard, record);
    const Deltas deltas = deltasBetween(heard, record);
    if (outcome.refresh) {
        Value whole = wholeDelta(heard, record);
        for (const auto& [field, value] : answer["result"].entries()) // what lies outside the record
            whole.set(field, value);
        answer.set("result", whole);
        login.goals = goalsOf(record);
    } else {
        answer.set("updateData", deltas.updateData);
        answer.set("baseData", deltas.baseData);
    }
    // Older amounts may still wait in the client's queue of pushes, so one behind them sets all right.
    if (!deltas.empty() && world_.time() - std::exchange(login.pushedAt, 0) <= pushLag)
        queue(login, {outcome.uid, PushId::resync, 2});
    return answer;
}

Value Game::shown(const Value& told) const { return isPlain ? withoutOwnFields(told) : told; }

std::vector<Outgoing> Game::takePushes(const std::string& uid)
{
    Login& login = logins_.at(uid);
    std::vector<Outgoing> pushes = std::exchange(login.pushes, {});
    if (login.heard.isNone())
        return pushes;
    if (!world_.record(uid)["secret"]["untold"].empty())
        run(uid, [&](Call& call) {
            for (const Value& push : call.me().secret("untold").items())
                pushes.push_back({uid, static_cast<int>(push[0].toInt()), push[1]});
            call.me().setSecret("untold", {});
        });
    const Value record = world_.record(uid);
    if (std::exchange(login.hasGoalNews, false))
        for (const Value& news : goalNews(std::exchange(login.goals, goalsOf(record)), record))
            pushes.push_back({uid, PushId::tasks, news});
    if (!std::exchange(login.hasNews, false))
        return pushes;
    Deltas deltas = deltasBetween(std::exchange(login.heard, record), record);
    if (!deltas.empty())
        login.pushedAt = world_.time();

    if (!deltas.baseData.isNone()) {
        // With a chest's own push if there is one: the client then lets the gains fly from the chest. That
        // push says itself which chest it is about.
        auto awards = std::ranges::find_if(pushes, [&](const Outgoing& push) {
            return push.id == PushId::baseValues && push.data["baseData"].has("map_box");
        });
        if (awards == pushes.end() || deltas.baseData["map_box"].size() > 1)
            awards = pushes.insert(pushes.end(), {uid, PushId::baseValues, Value::map()});
        if (!deltas.baseData.has("map_box"))
            deltas.baseData.set("map_box", awards->data["baseData"]["map_box"]);
        awards->data.set("baseData", deltas.baseData);
    }
    if (!deltas.updateData.isNone())
        pushes.insert(pushes.begin(), {uid, PushId::deltas, deltas.updateData});
    return pushes;
}

} // namespace qv::server

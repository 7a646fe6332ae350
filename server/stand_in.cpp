#include "server/stand_in.h"

#include "base/codec.h"
#include "base/text.h"
#include "client/channel/codec/envelope.h"
#include "client/channel/codec/socket_ids.h"
#include "engine/net/http_server.h"
#include "engine/store/version.h"
#include "server/battle/cages.h"
#include "server/battle/raids.h"
#include "server/game.h"
#include "server/socket_side.h"

#include <algorithm>
#include <functional>
#include <limits>
#include <optional>

namespace qv
{

namespace
{

/// Of this server alone; the real one's key is a setting of the client.
constexpr std::string_view channelKey = "quorvale-stand";
constexpr double never = std::numeric_limits<double>::infinity();

/// Form encoding, as in a query.
std::string field(const std::string& form, std::string_view name)
{
    for (const std::string& part : split(form, '&')) {
        if (part.starts_with(concat(name, "=")))
            return urlDecode(std::string_view(part).substr(name.size() + 1));
    }
    return {};
}

constexpr int anyCommand = 0;

/// What is to happen to the next command of a number.
struct Fate {
    std::string errorCode; // empty: it is carried out
    std::string words;     // in place of an answer
    double delay = 0;
    bool isCut = false;
};

struct Held {
    HttpExchange exchange;
    Value answer;
    double due; // on the client's clock
};

} // namespace

struct StandInServer::State {
    const Clock& clock;
    server::Game game;
    server::SocketSide socket{game};
    HttpServer http{[this](HttpExchange exchange) { route(std::move(exchange)); }};

    std::map<int, std::vector<Value>> sent;
    Value lost;
    std::vector<Value> logs;
    std::multimap<int, Fate> fates; // by command, in the order in which they were given
    std::vector<Held> held;
    Value nextVersion;
    Value update; // as ordered

    State(const Clock& clientClock, const std::string& file) : clock(clientClock), game(clientClock, file) {}

    std::string base() const { return concat("http://127.0.0.1:", http.port(), "/"); }

    void route(HttpExchange exchange)
    {
        const std::string& path = exchange.path();
        if (path == "/")
            return takeCommand(std::move(exchange));
        if (path == "/version_check.php")
            return checkVersion(std::move(exchange));
        if (path == "/HttpController/dotLog") {
            logs.push_back(Value::map({{"type", field(exchange.body(), "logType")},
                                       {"data", parseJson(field(exchange.body(), "data")).valueOr({})}}));
            return exchange.answer(200, "");
        }
        if (path == "/project.manifest")
            return exchange.answer(200, writeJson(manifest()));
        if (path.starts_with("/update/"))
            return sendFile(std::move(exchange));
        exchange.answer(404, "");
    }

    void takeCommand(HttpExchange exchange)
    {
        const Result<CommandRequest> request = decodeRequest(exchange.body(), channelKey);
        if (!request)
            return exchange.answer(400, request.error());
        sent[request->code].push_back(request->data);

        Fate fate;
        const int fated = fates.contains(request->code) ? request->code : anyCommand;
        if (const auto [first, end] = fates.equal_range(fated); first != end)
            fate = fates.extract(first).mapped();
        server::Game::Outcome outcome{Value::map({{"errorCode", fate.errorCode}}), request->uid,
                                      request->authKey};
        if (fate.errorCode.empty() && fate.words.empty())
            outcome = game.carryOut(*request);
        // Written now, however late it comes: the server believes that the client has heard it.
        const Value answer = fate.words.empty() ? game.shown(game.answer(outcome))
                                                : Value::map({{"result", 0}, {"msg", fate.words}});
        if (fate.delay == never || fate.isCut)
            lost = outcome.result;
        if (fate.isCut)
            return;
        held.push_back({std::move(exchange), answer, clock.now() + fate.delay});
        release();
    }

    /// For the player who logged in last.
    void change(const std::function<void(server::Call&)>& work) { game.run(game.latestPlayer(), work); }
    /// The same, and his client hears of it at once.
    void happen(const std::function<void(server::Call&)>& work)
    {
        change([&](server::Call& call) {
            work(call);
            call.push(call.me(), PushId::resync, 2);
        });
    }

    bool release()
    {
        const auto due = std::stable_partition(held.begin(), held.end(),
                                               [&](const Held& one) { return one.due > clock.now(); });
        std::vector<Held> ready(std::make_move_iterator(due), std::make_move_iterator(held.end()));
        held.erase(due, held.end());
        for (Held& one : ready)
            one.exchange.answer(200, encodeAnswer(one.answer, channelKey));
        return !ready.empty();
    }

    void checkVersion(HttpExchange exchange)
    {
        const Value ordered = std::exchange(nextVersion, {});
        if (ordered.has("status"))
            return exchange.answer(static_cast<int>(ordered["status"].toInt()), "");
        if (ordered.has("text"))
            return exchange.answer(200, ordered["text"].toText());
        // 0: start the game; 3: look for a hot update first
        exchange.answer(200,
                        writeJson(ordered.isMap() ? ordered : Value::map({{"ret", update.isMap() ? 3 : 0}})));
    }

    /// Without an update on offer: one that is older than any client.
    Value manifest() const
    {
        Value files = Value::map();
        for (const auto& [name, text] : update["files"].entries())
            files.set(name, Value::map({{"size", text.size()}, {"sha256", sha256Hex(text.textView())}}));
        return Value::map({{"version", update.isMap() ? update["version"] : "0"},
                           {"url", base() + "update/"},
                           {"files", files}});
    }

    void sendFile(HttpExchange exchange)
    {
        const std::string name = exchange.path().substr(std::string_view("/update/").size());
        const std::vector<Value::Entry>& files = update["files"].entries();
        const auto file = std::find_if(files.begin(), files.end(),
                                       [&](const Value::Entry& entry) { return entry.key == name; });
        if (file == files.end())
            return exchange.answer(404, "");
        const std::string text = file->value.toText();
        if (file - files.begin() + 1 == update["cut"].toInt())
            return exchange.answerCut(text, text.size() / 2);
        exchange.answer(200, text, "application/octet-stream");
    }
};

namespace
{

struct Order {
    std::string_view name;
    std::string_view form;
    std::function<bool(const Value&)> isRight;
    std::function<void(const Value&)> run;
    bool needsPlayer = false; // who has logged in
};

} // namespace

StandInServer::StandInServer(const Clock& clock, const std::string& file)
    : state_(std::make_unique<State>(clock, file))
{
}

StandInServer::~StandInServer() = default;

Result<void> StandInServer::listen(uint16_t port)
{
    if (storageFault() == TwinStore::Fault::inUse)
        return fail("another server keeps its players in this file");
    if (Result<void> listens = state_->socket.listen(0); !listens)
        return listens;
    state_->game.gameServer = Value::map({{"url", "127.0.0.1"}, {"port", state_->socket.port()}});
    return state_->http.listen(port);
}

TwinStore::Fault StandInServer::storageFault() const { return state_->game.world().storageFault(); }

Value StandInServer::address() const
{
    const std::string base = state_->base();
    return Value::map({{"http", base},
                       {"version", base},
                       {"log", base + "HttpController/dotLog"},
                       {"tcp", state_->socket.port()},
                       {"key", channelKey}});
}

bool StandInServer::poll()
{
    state_->game.catchUp();
    bool busy = state_->release();
    busy |= state_->http.poll();
    busy |= state_->socket.poll();
    return busy;
}

size_t StandInServer::heldBack() const { return state_->http.waiting(); }

Value StandInServer::order(const Value& orders)
{
    State& state = *state_;
    constexpr bool needsPlayer = true;
    const auto isNumber = [](const Value& value) { return value.isNumber(); };
    const auto isBool = [](const Value& value) { return value.isBool(); };
    const auto isText = [](const Value& value) { return value.isText(); };
    const auto isMap = [](const Value& value) { return value.isMap(); };
    const auto isPair = [](const Value& value) { return value.isList() && value.size() == 2; };
    const auto decide = [&state](const Value& command, Fate fate) {
        state.fates.insert({static_cast<int>(command.toInt()), std::move(fate)});
    };
    const Order known[] = {
        // how the next answers turn out
        {"fail", "[CODE, \"fcec0027\"]", isPair,
         [&](const Value& value) { decide(value[0], {.errorCode = value[1].toText()}); }},
        {"say", "[CODE, TEXT]", isPair,
         [&](const Value& value) { decide(value[0], {.words = value[1].toText()}); }},
        {"lose", "CODE", isNumber, [&](const Value& value) { decide(value, {.delay = never}); }},
        {"cut", "CODE", isNumber, [&](const Value& value) { decide(value, {.isCut = true}); }},
        {"delay", "[CODE, S]", isPair,
         [&](const Value& value) { decide(value[0], {.delay = value[1].toReal()}); }},
        {"login", "{\"result\": 2}", isMap, [&](const Value& value) { state.game.nextLogin = value; }},
        {"version", "{\"ret\": 2, \"left_time\": 120}", isMap,
         [&](const Value& value) { state.nextVersion = value; }},
        {"update", "{\"version\": \"1.0.1\", \"files\": {NAME: TEXT}}",
         [](const Value& value) {
             return parseVersion(value["version"].textView()).has_value() && value["files"].isMap();
         },
         [&](const Value& value) { state.update = value; }},

        {"plain", "true or false", isBool, [&](const Value& value) { state.game.isPlain = value.toBool(); }},

        // the line
        {"down", "true or false", isBool,
         [&](const Value& value) {
             state.http.setDown(value.toBool());
             state.socket.setDown(value.toBool());
         }},
        {"close", "true", isBool, [&](const Value&) { state.socket.closeAll(); }},
        {"mute", "true or false", isBool, [&](const Value& value) { state.socket.muteAll(value.toBool()); }},
        {"calm", "true", isBool,
         [&](const Value&) {
             state.fates.clear();
             state.http.setDown(false);
             state.socket.setDown(false);
             state.socket.muteAll(false);
         }},

        // the world
        {"clock", "S", isNumber, [&](const Value& value) { state.game.world().advance(value.toReal()); }},
        {"push", "[ID, DATA]", isPair,
         [&](const Value& value) {
             const int id = static_cast<int>(value[0].toInt());
             state.change([&](server::Call& call) { call.push(call.me(), id, value[1]); });
         },
         needsPlayer},
        {"set", "{PATH: VALUE}", isMap,
         [&](const Value& fields) {
             state.change([&](server::Call& call) {
                 for (const auto& [path, value] : fields.entries())
                     call.me().setIn(split(path, '.'), value);
             });
         },
         needsPlayer},
        {"share", "{KEY: DOCUMENT}", isMap,
         [&](const Value& documents) {
             state.change([&](server::Call& call) {
                 for (const auto& [key, document] : documents.entries())
                     call.shared(key) = document;
             });
         },
         needsPlayer},
        {"elsewhere", "true", isBool, [&](const Value&) { state.game.logIn(state.game.latestPlayer()); },
         needsPlayer},
        {"opponent", "\"robot\", \"player\" or an id", isText,
         [&](const Value& value) {
             state.change([&](server::Call& call) { call.me().setSecret("next_opponent", value); });
         },
         needsPlayer},
        {"capture", "1 to 4 hours",
         [](const Value& value) { return value.toInt() >= 1 && value.toInt() <= 4; },
         [&](const Value& hours) {
             state.happen([&](server::Call& call) { server::captureNow(call, hours.toInt()); });
         },
         needsPlayer},
        {"raid", "\"falls\" or \"holds\"",
         [](const Value& value) { return value == "falls" || value == "holds"; },
         [&](const Value& value) {
             state.happen([&](server::Call& call) { server::raidNow(call, call.me(), value == "falls"); });
         },
         needsPlayer},
    };

    // All are looked at before the first one happens.
    std::vector<std::function<void()>> steps;
    std::string problem = orders.isMap() ? "" : "orders are a map of names and values";
    const bool hasPlayer = !state.game.latestPlayer().empty();
    for (const Value::Entry& entry : orders.entries()) {
        const Order* order = std::ranges::find(known, entry.key, &Order::name);
        if (order == std::end(known))
            problem = concat("the stand-in server knows no order \"", entry.key, "\"");
        else if (!order->isRight(entry.value) || (order->needsPlayer && !hasPlayer))
            problem = concat("the order \"", entry.key, "\" takes ", order->form,
                             order->needsPlayer ? ", after a login" : "");
        else
            steps.push_back([order, &entry] { order->run(entry.value); });
    }
    if (!problem.empty())
        return Value::map({{"ok", false}, {"error", problem}});
    for (const auto& step : steps)
        step();
    return Value::map({{"ok", true}});
}

const std::map<int, std::vector<Value>>& StandInServer::sent() const { return state_->sent; }

const Value& StandInServer::lost() const { return state_->lost; }

const std::vector<Value>& StandInServer::logs() const { return state_->logs; }

} // namespace qv

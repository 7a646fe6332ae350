/*
 * Exercises the server through whole games: calls are carried out against a real store in a
 * temporary folder or a ready fixture, and the tests look at refusals, records, answers and
 * waiting pushes. The first tests cover calls that fail and stored documents that are damaged. The
 * next ones steer a Clock by hand to see that the world's time neither jumps nor runs back. The
 * rest check how changes reach the client, as the delta in an answer, as a push or as a resync.
 * Order matters throughout, since an answer or a wait tells only what came after the previous one.
 */
#include "base/log.h"
#include "client/channel/codec/socket_ids.h"
#include "tests/server_fixture.h"
#include "tests/temp_folder.h"

#include <optional>

using namespace qv;
using namespace qv::server;

namespace
{

// The command number under which a test installs its own handler.
constexpr int trial = 9000;

// Starts from the full set of handlers, so that a fixture built with it can still carry out the
// ordinary commands beside the trial.
Handlers withTrial(std::function<Value(Call&)> handler)
{
    Handlers handlers = allHandlers();
    handlers.commands[trial] = std::move(handler);
    return handlers;
}

// The parse result is dereferenced unchecked, so the text must be valid JSON.
Value json(std::string_view text) { return *parseJson(text); }

} // namespace

TEST_CASE("a call that is refused or breaks leaves nothing behind")
{
    // The handler changes the caller, another player and a shared document and sends a push before
    // it reaches anything that can fail. A failure therefore has all four kinds of effect to undo.
    ServerFixture server("new", "human", withTrial([](Call& call) {
                             call.me().pay("coin", 100);
                             call.player("1001").set("name", "robbed");
                             call.shared("trial") = 1;
                             call.push(call.me(), PushId::attacked, Value::map());
                             ensure(call["end"] != "breaks", "a mistake in a handler");
                             call.me().pay("wood", call["wood"].toInt());
                             return done();
                         }));
    // Three ways to fail: wood that he lacks, a negative amount, and a broken ensure. Only the
    // last is the server's own mistake, so exactly one error is logged.
    CHECK(server.refusalOf(trial, R"({"wood": 999999})") == Refused::lacksWood);
    CHECK(server.refusalOf(trial, R"({"wood": -5})") == Refused::outOfDate);
    CHECK(server.refusalOf(trial, R"({"end": "breaks"})") == Refused::serverFault);
    CHECK(takeLoggedErrors().size() == 1);
    CHECK(server.game.world().record("1001")["name"] != Value("robbed"));
    CHECK(server.game.world().read("trial").isNone());
    CHECK(server.wait(0).empty());

    // The same handler without data runs to its end, and now each effect shows. This proves that
    // the checks above did not pass merely because the handler did nothing.
    CHECK(server.refusalOf(trial) == "");
    CHECK(server.game.world().record("1001")["name"] == Value("robbed"));
    CHECK(server.game.world().read("trial") == Value(1));
    CHECK(server.wait(0).size() == 1);
}

TEST_CASE("a city that cannot be read is never replaced, nor its id given to another")
{
    const auto ask = [](Game& game, int command, const char* data) {
        return game.answer(game.carryOut({.code = command, .data = json(data)}))["result"];
    };
    const char *anna = R"({"account_name": "anna", "password": "x", "password1": "x", "password2": "x"})",
               *omar = R"({"account_name": "omar", "password": "x", "password1": "x", "password2": "x"})";
    using Damage = std::function<void(KeyValueStore&)>;
    // One damage removes the record altogether, the other leaves JSON that is cut off in the
    // middle.
    const std::pair<const char*, Damage> damages[] = {
        {"gone", [](KeyValueStore& store) { store.erase("record 100001"); }},
        {"unreadable", [](KeyValueStore& store) { store.setText("record 100001", "{\"uid\": 1000"); }},
    };
    for (const auto& [name, damage] : damages) {
        CAPTURE(name);
        const TempFolder folder;
        const Clock clock{1'700'000'000};
        const std::string file = folder / "players.db";
        {
            // The block closes the first game before the stores are opened and damaged below.
            Game game(clock, file);
            ask(game, ACT_REGISTER_NEW_CODE, anna);
            CHECK(ask(game, ACT_LOGIN_CODE, anna)["uid"] == "100001");
        }
        // The copy is damaged as well, so that no intact record is left to restore from.
        for (const std::string& each : {file, file + ".copy"}) {
            KeyValueStore store(each);
            damage(store);
            // With the counter gone too, the next id has to be found without it. Omar must still
            // get 100002, not the 100001 of the lost city.
            store.erase("next player");
        }
        Game game(clock, file);
        CHECK(ask(game, ACT_LOGIN_CODE, anna)["errorCode"] == Refused::lost);
        ask(game, ACT_REGISTER_NEW_CODE, omar);
        CHECK(ask(game, ACT_LOGIN_CODE, omar)["uid"] == "100002");
        // Neither the refused login nor the new registration may have put a fresh record in the
        // place of the lost one.
        CHECK(game.world().record("100001").isNone());
    }
}

TEST_CASE("what only chats and replays held begins anew when it is damaged")
{
    const TempFolder folder;
    const Clock clock{1'700'000'000};
    const std::string file = folder / "players.db";
    // The flag says whether a document may start empty when it cannot be read. Chats and replays
    // may; a guild, the list of players and an account may not, since a new one would wipe out
    // what they stood for.
    const std::pair<const char*, bool> keys[] = {{"chat world", true}, {"guild chat 3", true},
                                                 {"replay 7", true},   {"guild 3", false},
                                                 {"players", false},   {"account anna", false}};
    for (const std::string& each : {file, file + ".copy"})
        for (const auto& [key, beginsAnew] : keys)
            KeyValueStore(each).setText(key, "{\"next\": ");
    Game game(clock, file);
    for (const auto& [key, beginsAnew] : keys) {
        CAPTURE(std::string(key));
        // For a document that begins anew the write succeeds and 5 is read back. For the others
        // the call is refused as lost and the document still reads as empty.
        const std::string refusal = game.run("", [&](Call& call) { call.shared(key) = 5; });
        CHECK(refusal == (beginsAnew ? "" : std::string(Refused::lost)));
        CHECK(game.world().read(key) == (beginsAnew ? Value(5) : Value()));
    }
}

TEST_CASE("the server's time goes on when the device's clock is set right, also between two starts")
{
    const TempFolder folder;
    const std::string file = folder / "players.db";
    // The device starts 400 days ahead, which is 34,560,000 seconds.
    constexpr double right = 1'700'000'000, ahead = 400 * 86'400;
    Clock clock{right + ahead};
    const auto save = [](Game& game) {
        game.run("", [](Call& call) { call.shared("chat world") = call.now(); });
    };
    // Seconds of the world's time since the test began, counted from the wrong time at which it
    // started.
    const auto passed = [](Game& game) { return game.world().time() - static_cast<int64_t>(right + ahead); };
    {
        Game game(clock, file);
        save(game);
        // The device goes back 400 days, yet the world's time stands still instead of following
        // it.
        clock.setDeviceTime(right);
        CHECK(passed(game) == 0);
        clock.advance(100);
        CHECK(passed(game) == 100);
        save(game);
    }
    clock.advance(1000); // it is closed
    Game game(clock, file);
    // 100 seconds before the game was closed and 1000 while it was closed. The last save was made
    // at 100, so the rest must come from the device's clock at the new start.
    CHECK(passed(game) == 1100);
    // The device stands at right + 1100 by now, so this takes it back by 1100 seconds.
    clock.setDeviceTime(right); // once more, by less
    CHECK(passed(game) == 1100);
    clock.advance(50);
    CHECK(passed(game) == 1150);
}

TEST_CASE("a device's clock that was wrong for a moment throws nobody into the future")
{
    constexpr double day = 86'400;
    const struct {
        const char* name;
        // Each move is relative to where the previous one left the clock. Thus {400, -400, 10}
        // ends 10 days after the start, but the city has lived 410 days: the 400 are kept and the
        // last 10 count as time away.
        std::vector<double> moves; // of the device's clock, in days
        double passed = 0;         // of them, for the city
        const char* older = "{}";  // what the file holds
    } cases[] = {
        {"behind", {-30, 30}},
        {"behind, and set right in two steps", {-30, 15, 15}},
        {"first the date, then the hour", {-30, -0.2, 30, 0.2}},
        {"behind once more in a city that is ahead", {400, -400, -30, 30}, 400},
        {"away for days after it was ahead", {400, -400, 10}, 410},
        {"away for hours while it is behind for good", {-0.12, 0.08}, 0.08},
        {"was ahead when an older version saved",
         {30},
         0,
         R"({"clock": {"ahead": 2592000, "latest": 1702592000}})"},
        {"was ahead when one saved that kept no clock",
         {30},
         0,
         R"({"players": [100001], "record 100001": {"secret": {"seen": 1702592000}}})"},
    };
    for (const auto& one : cases)
        for (const bool restarts : {false, true}) {
            // Each case runs twice, once with the moves made under a running game and once with
            // the game closed during each move.
            CAPTURE(std::string(one.name));
            CAPTURE(restarts);
            const TempFolder folder;
            const std::string file = folder / "players.db";
            // Each top-level key of this text becomes a document of its own in the store.
            const Value older = json(one.older);
            for (const auto& [key, document] : older.entries())
                KeyValueStore(file).setText(key, writeJson(document));
            Clock clock{1'700'000'000};
            // An optional, so that the game can be destroyed and built again on the same file in
            // the middle of the test.
            std::optional<Game> game(std::in_place, clock, file);
            const int64_t before = game->world().time();
            // Both older files hold a time 30 days, or 2,592,000 seconds, after the device's
            // clock. The city must go on from there and not fall back.
            CHECK(before == (older.empty() ? 1'700'000'000 : 1'702'592'000));
            for (const double move : one.moves) {
                game->run("", [](Call& call) { call.shared("chat world") = call.now(); });
                if (restarts)
                    game.reset();
                clock.setDeviceTime(clock.deviceTimeExact() + move * day);
                if (restarts)
                    game.emplace(clock, file);
                // Reading the time here lets the game meet the move by itself, before the 12
                // seconds are added to it.
                game->world().time();
                clock.advance(12);
            }
            // Every move is followed by 12 seconds that do count. The case with {-0.12, 0.08}
            // expects 0.08 * 86,400 + 24 = 6936 seconds. One second of tolerance allows for the
            // world's time being whole seconds.
            const double passed = one.passed * day + 12 * static_cast<double>(one.moves.size());
            CHECK(std::abs(static_cast<double>(game->world().time() - before) - passed) <= 1);
        }
}

TEST_CASE_FIXTURE(ServerFixture, "who plays while the device's clock is set right loads his record anew")
{
    std::vector<Outgoing> pushes;
    for (const double move : {-7200, 7200}) {
        // In the second round this checks the first: setting the clock back two hours must send
        // nothing. Only setting it forward again brings the resync.
        CHECK(pushes.empty());
        clock.setDeviceTime(clock.deviceTimeExact() + move);
        pushes = wait(1);
    }
    REQUIRE(pushes.size() == 1);
    CHECK(pushes[0].id == PushId::resync);
}

TEST_CASE("the steps that follow a slow picture in a window make no time")
{
    for (const double ahead : {0.0, 400.0 * 86'400}) {
        constexpr double right = 1'700'000'000, step = 1.0 / 30;
        Clock clock{right + ahead};
        Game game(clock, "");
        const int64_t before = game.world().time();
        // 3000 pictures at 30 a second make 100 seconds on the device. Every 30th picture is
        // followed by 7 steps instead of 1, so the steps add up to 3600, or 120 seconds. The world
        // may follow the device but not the sum of the steps, hence the limit of 101.
        for (int picture = 0; picture < 100 * 30; ++picture) {
            clock.setDeviceTime(right + picture * step);
            for (int steps = picture % 30 == 0 ? 7 : 1; steps > 0; --steps) {
                game.world().time();
                clock.advance(step);
            }
        }
        CHECK(game.world().time() - before <= 101);
    }
}

TEST_CASE("an answer tells what has changed since the last one, in the form that the client merges")
{
    const struct {
        const char* name;
        std::function<void(Player&)> change;
        const char* baseData;
        // Most changes show in only one of the two parts, and the other must then be null.
        const char* updateData = "null";
    } cases[] = {
        {"nothing", [](Player&) {}, "null"},
        {"an amount", [](Player& me) { me.set("coin", 0); }, R"({"coin": 0})"},
        {"the last of an item", [](Player& me) { me.pay(50004, me.count(50004)); },
         R"({"items": {"50004": 0}})"},
        {"a soldier of his nation",
         [](Player& me) {
             me.setIn({"soldiers", "20007"}, 2);
         },
         R"({"soldiers": {"20007": 2}})"},
        {"one more hero",
         [](Player& me) {
             Value heroes = me["heroes"];
             heroes.push(json(R"({"hid": 40306})"));
             me.set("heroes", heroes);
         },
         "null", R"({"heroes": [{"hid": 40306}]})"},
        {"the defence", [](Player& me) { me.set("defence_army", Value::list({20001})); }, "null",
         R"({"defence_army": [20001], "defence_sociaty_army": [], "is_sociaty_auto_replenish": 0})"},
        {"a secret", [](Player& me) { me.setSecret("luck", 7); }, "null"},
    };
    // One server serves all cases in turn, so each answer must hold its own change and nothing
    // left from the case before.
    ServerFixture server;
    for (const auto& one : cases) {
        CAPTURE(one.name);
        server.with(one.change);
        server.ask(ACT_REFRESH_SERVER_TIME);
        CHECK(writeJson(server.answer["baseData"]) == writeJson(json(one.baseData)));
        CHECK(writeJson(server.answer["updateData"]) == writeJson(json(one.updateData)));
    }
    // The secret was set by the last case above. Answers that describe whole players must not
    // reveal it either.
    for (const char* request : {R"({"userId": [100001], "type": 0})", R"({"userId": [100001], "type": 5})"})
        CHECK(writeJson(server.ask(ACT_GET_USER_INFO_CODE, request)).find("luck") == std::string::npos);
    CHECK(writeJson(server.ask(ACT_REQUEST_UPDATE_USERDATA_CODE, R"({"type": 2})")).find("luck") ==
          std::string::npos);
}

TEST_CASE("a refresh also mends what a lost answer took away")
{
    ServerFixture server;
    const std::string soldier = server.me("soldiers").entries().at(0).key;
    server.with([&](Player& me) { me.pay(Value(soldier).toInt(), me.count(soldier)); });
    server.ask(ACT_REFRESH_SERVER_TIME); // the one that is lost
    const Value all = server.ask(ACT_REQUEST_UPDATE_USERDATA_CODE, R"({"type": 2})");
    // The soldier is named with 0 rather than left out, because a client that merges the answer
    // would otherwise keep its old count.
    CHECK(all["soldiers"][soldier] == Value(0));
    CHECK(all["items"] == server.me("items"));
}

TEST_CASE("what another player does to him comes by pushes, and an answer that overtakes them is mended")
{
    ServerFixture server;
    // Three changes by another player, each of which travels in a push of a different kind: a
    // plain value, a field of the record and a building.
    server.game.run("1001", [&](Call& call) {
        Player& victim = call.player(server.uid);
        victim.set("coin", 5);
        victim.set("owner_id", "1001");
        victim.building(MapId("10003_0")).setAction("harvestNum", 9);
    });
    std::map<int, Value> pushes;
    for (const Outgoing& push : server.wait(0))
        pushes[push.id] = push.data;
    CHECK(pushes[PushId::deltas] == json(R"({"owner_id": "1001"})"));
    CHECK(pushes[PushId::baseValues] == json(R"({"baseData": {"coin": 5}})"));
    CHECK(pushes[PushId::buildings]["10003_0"]["action"]["harvestNum"] == Value(9));

    // Nobody fetches the pushes between this change and the next answer, so the answer gets ahead
    // of them. The first thing to arrive is then a resync.
    server.set("coin", 6);
    server.ask(ACT_REFRESH_SERVER_TIME);
    CHECK(server.wait(0).at(0).id == PushId::resync);
}

TEST_CASE("gains stop at full stores, raise the level, and go where the client looks for them")
{
    ServerFixture server("new", "elf");
    server.with([](Player& me) {
        // Taken before the gain, as the coins must stop exactly here. The money arrives as coins,
        // and the numbered things end up in items, in buy_buildings or as keys, depending on what
        // they are.
        const int64_t limit = me.count("coin") + me.roomFor("coin");
        const Gain gain = me.give({{"money", 1'000'000}, {"exp", 1400}, {140001, 2}, {10857, 1}, {50092, 3}});
        CHECK(me.count("coin") == limit);
        CHECK(gain.max == Value("max_coin"));
        CHECK(gain.awardLimit == json(R"({"coin": 1})"));
        CHECK(me.getLevel() == 3);
        CHECK(me["items"] == json(R"({"59201": 2})"));
        CHECK(me["buy_buildings"] == json(R"({"10857": [1, 1]})"));
        CHECK(me.count("box_key_gold") == 3);
    });
}

TEST_CASE("data that would stall the server, or could not be read again, is refused")
{
    ServerFixture server("new");
    // 120 lists inside each other: short text, but deep to parse and to write.
    const std::string deep = std::string(120, '[') + std::string(120, ']');
    CHECK(server.refusalOf(ACT_CHANGE_SET, R"({"gift_prompt": )" + deep + "}") != "");
    // The same valid id 5000 times, so that only the length of the list can be the reason for
    // refusing.
    const Value many = Value::list(Value::Items(5000, server.uid));
    CHECK(server.refusalOf(ACT_GET_USER_INFO_CODE, writeJson(Value::map({{"userId", many}}))) != "");
}

/*
 * Plays whole fights against a server fixture and checks what they leave in the players' records:
 * soldiers, beds, coins, trophies, slaves, items and reports. A fight runs through the helpers in
 * a fixed order: a search finds the opponent, a start report opens the battle, losses may be
 * reported on the way, and an end report settles it. The opponent and the battle id are kept
 * between these steps, so each step builds on the one before. Further tests cover robots, the work
 * of slaves, hourly keys, and raids on a city with the ways out of them.
 */
#include "base/codec.h"
#include "base/time_spans.h"
#include "client/rules/grid.h"
#include "client/tables/current.h"
#include "client/tables/rows/hero_row.h"
#include "client/tables/rows/player_level_row.h"
#include "client/tables/rows/soldier_row.h"
#include "server/battle/cages.h"
#include "server/battle/raids.h"
#include "server/battle/robots.h"
#include "server/goals/deeds.h"
#include "tests/server_fixture.h"

#include <set>

using namespace qv;
using namespace qv::server;
using namespace qv::RpcCode;

namespace
{

constexpr int64_t footman = 20001, king = 40001;

// The numbers in the tests count from what the constructor sets: 30 footmen, empty beds and 10'000
// coins. doctest builds a new fixture for each test and for each pass through a SUBCASE, so
// nothing carries over. The opponent has to be set before a start report is built, and the battle
// before an end report.
struct FightFixture : ServerFixture {
    std::string opponent, battle;

    FightFixture()
    {
        set("soldiers", Value::map({{"20001", 30}}));
        set("medical_building_action.soldier", Value::map());
        set("coin", 10'000);
    }

    // Hides the base version of the same name, so that tests can pass a Value and it is turned
    // into JSON in one place.
    Value ask(int command, const Value& data = Value::map())
    {
        return ServerFixture::ask(command, writeJson(data));
    }
    // An empty string means that the command was accepted; the tests compare with it in both
    // directions.
    std::string refusalOf(int command, const Value& data)
    {
        return ServerFixture::refusalOf(command, writeJson(data));
    }
    // Runs work on the server as the current player, without a command. An empty result of run
    // means success, anything else ends the test.
    void order(const std::function<void(Call&)>& work) { REQUIRE(game.run(uid, work) == ""); }

    static Value army(size_t footmen, bool hasKing = false)
    {
        // One cell per soldier, not a count: army(3, true) gives 20001, 20001, 20001, 40001.
        Value::Items cells(footmen, footman);
        if (hasKing)
            cells.push_back(king);
        return Value::list(cells);
    }
    /// From the line-up: always another one, for coins.
    Value search(std::string_view whom = "robot")
    {
        set("secret.next_opponent", whom);
        // With isArmy the search is paid for even if an opponent is still free to him; without it,
        // that opponent comes back at no cost.
        const Value found = ask(ACT_SEARCH_SLAVE_CODE, Value::map({{"isArmy", 1}}));
        opponent = found["oppUid"].toText();
        return found;
    }
    std::string searchFromCity() { return opponent = ask(ACT_SEARCH_SLAVE_CODE)["oppUid"].toText(); }
    // The type goes out as status: 0 is an ordinary attack, 16 a revolt against the owner.
    Value startReport(const Value& cells, int type = 0) const
    {
        return Value::map({{"status", type}, {"uid", opponent}, {"army", cells}});
    }
    void start(const Value& cells = army(12), int type = 0)
    {
        // A started battle answers with its id as plain text, so anything else ends the test here,
        // before a later step could use an old id.
        const Value id = ask(ACT_START, startReport(cells, type));
        REQUIRE(id.isText());
        battle = id.toText();
    }
    // The survivors are listed, not the fallen. The server gets the losses from the difference: 20
    // sent and army(15) back means that 5 fell.
    Value endReport(bool isWon, const Value& survivors) const
    {
        return Value::map({{"battleId", battle}, {"result", isWon}, {"attarmy", survivors}});
    }
    /// Before anybody has fallen.
    void callOff()
    {
        // The twelve survivors match the default army of start(), so this fits only battles begun
        // with twelve footmen. The result says defeat, but the invalid mark keeps it from being
        // booked as one.
        Value report = endReport(false, army(12));
        report.set("invalid", 1);
        ask(ACT_END, report);
    }
    // Wins without a loss and returns the verdict, which has the key "1" only if a slave was
    // taken.
    Value conquer(std::string_view whom = "robot")
    {
        search(whom);
        start();
        return ask(ACT_END, endReport(true, army(12)));
    }
    // Counts from 0, while cage_id in requests counts from 1: cage(1) is cage_id 2. It reads the
    // record anew at each call, so a Value kept from before shows the old state.
    Value cage(int index) { return me("player_slave.slave")[index]; }
    Value recordOf(const std::string& other) { return game.world().record(other); }
};

} // namespace

TEST_CASE_FIXTURE(FightFixture,
                  "a victory brings what the search promised, a slave, and books each loss once")
{
    const int64_t trophies = number("trophy_num");
    // The promise has to be kept from the search, since the checks below compare it with what the
    // victory really paid.
    const Value prize = search("1022")["army"][0]["slave_arards"];
    CHECK(number("coin") == 10'000 - 200);
    start(army(20, true));
    ask(ACT_BATTLEING_CODE, Value::map({{"battle_id", battle}, {"army_loss", Value::map({{"20001", 3}})}}));
    CHECK(number("soldiers.20001") == 27);

    // Of 20 footmen 15 return, so 5 fell. Three of them are booked already, and the end may add
    // only the other two. The king is not among the survivors either, which is why a hero has an
    // end_time in the future below.
    const Value verdict = ask(ACT_END, endReport(true, army(15)));
    CHECK(verdict["starNum"] == 2);
    CHECK(verdict["1"] == uid);
    CHECK(number("win_attack_num") == 1);
    CHECK(number("max_trophy_num") == number("trophy_num"));
    CHECK(number("trophy_num") == trophies + prize["trophyNum"].toInt());
    CHECK(number("coin") == 9'800 + prize["coin"].toInt() + prize["win_coin_add"].toInt());
    CHECK(number("medical_building_action.soldier.20001") == 5);
    CHECK(me("heroes")[0]["end_time"].toInt() > game.world().time());
    CHECK(cage(0)["owner_army"].size() == 2);
    // Five lie in the beds and two guard the new slave: 30 - 5 - 2 = 23.
    CHECK(number("soldiers.20001") == 30 - 5 - 2);
    CHECK(cage(0)["end_time"].toInt() - cage(0)["begin_time"].toInt() == 3 * hour);
    CHECK(recordOf("1022")["owner_id"] == uid);
    const int64_t coins = number("coin");
    CHECK(ask(ACT_END, endReport(true, army(15))) == verdict); // the first answer may have been lost
    CHECK(number("coin") == coins);
}

TEST_CASE_FIXTURE(FightFixture,
                  "the end of a battle counts all soldiers who found no bed, also those reported before")
{
    search();
    start(army(20));
    ask(ACT_BATTLEING_CODE, Value::map({{"battle_id", battle}, {"army_loss", Value::map({{"20001", 3}})}}));
    CHECK(number("medical_building_action.soldier.20001") == 3);
    set("medical_building_action.soldier", Value::map({{"20001", 9'999}}));
    ask(ACT_BATTLEING_CODE, Value::map({{"battle_id", battle}, {"army_loss", Value::map({{"20001", 4}})}}));
    const Value verdict = ask(ACT_END, endReport(true, army(8)));
    // 20 sent and 8 back makes 12 fallen. The first 3 found beds; the 4 reported after the beds
    // were full and the last 5 did not, which gives 9.
    CHECK(verdict["no_bed_num"] == 9);
    CHECK(number("medical_building_action.soldier.20001") == 9'999);
}

TEST_CASE_FIXTURE(FightFixture, "a defeat costs trophies, also one whose end never came")
{
    const int64_t trophies = number("trophy_num");
    // For a robot the prize is read directly under army, for a player such as 1022 under army[0].
    const int64_t lost = search()["army"]["slave_arards"]["loseTrophyNum"].toInt();
    start();
    ask(ACT_END, endReport(false, army(11)));
    CHECK(lost > 0);
    CHECK(number("trophy_num") == trophies - lost);
    // The highest number of trophies ever reached must not sink with the current one.
    CHECK(number("max_trophy_num") == trophies);
    CHECK(number("win_attack_num") == 0);
    CHECK(cage(0).empty());

    search();
    start();
    // One reported loss is enough to make the unfinished battle count as a defeat. Without it, the
    // next search would merely call the battle off.
    ask(ACT_BATTLEING_CODE, Value::map({{"battle_id", battle}, {"army_loss", Value::map({{"20001", 1}})}}));
    search();
    start();
    CHECK(number("trophy_num") < trophies - lost);
    CHECK(number("free_search") == 1); // that was the other one
}

TEST_CASE_FIXTURE(FightFixture,
                  "whom he has paid for stays his until somebody falls against him, or he buys another")
{
    // The raid is needed for its entry in defenseReport, which the revenge below refers to. It
    // also makes him a slave, hence the ransom before he goes out to fight.
    order([](Call& call) { raidNow(call, call.me(), true); });
    ask(ACT_SLAVE_RANSOM_CODE);
    const Value raid = me("secret.defenseReport")[0];
    search("1022");
    // The order matters: the search runs only while the flag still promises a free one. It also
    // closes a battle that is still open and sets the opponent back to 1022, which the next
    // start() relies on.
    const auto costsNothing = [&](int64_t coins) {
        return number("free_search") == 1 && searchFromCity() == "1022" && number("coin") == coins;
    };
    const int64_t coins = number("coin");
    ask(ACT_OCCUPY_PUSH_SERVICE);
    CHECK(costsNothing(coins));
    start();
    callOff();
    CHECK(number("trophy_num") > 0);
    CHECK(costsNothing(coins));
    start(); // its end never comes
    CHECK(costsNothing(coins));

    const Value revenge = Value::map({{"id", raid["id"]}});
    // Does not use start(), because the report must also name the raid that is avenged. Sets
    // opponent to the raider, so 1022 has to be searched again afterwards.
    const auto avenge = [&] {
        opponent = ask(ACT_REVENGE_BATTLE, revenge)["oppPlayer"][0]["uid"].toText();
        Value report = startReport(army(12));
        report.set("report_id", raid["id"]);
        battle = ask(ACT_START, report).toText();
    };
    avenge();
    callOff();
    // A revenge that was called off is not used up, so the same raid can be avenged again. The
    // defeat that follows is against the raider and leaves the claim on 1022 alone.
    avenge();
    ask(ACT_END, endReport(false, army(11)));
    CHECK(costsNothing(coins));
    // Each case below begins with this battle against 1022 open, since doctest runs the test from
    // its top for each of them.
    start();

    SUBCASE("who falls")
    {
        ask(ACT_BATTLEING_CODE,
            Value::map({{"battle_id", battle}, {"army_loss", Value::map({{"20001", 1}})}}));
        // A single fallen footman ends the claim at once, before the battle itself has ended.
        CHECK(number("free_search") == 0);
        searchFromCity();
        CHECK(number("coin") == coins - 200);
    }
    SUBCASE("another one")
    {
        search();
        CHECK(opponent != "1022");
        CHECK(number("coin") == coins - 200);
        // The claim has moved to the opponent just paid for, so this search brings him back and
        // costs nothing more.
        CHECK(searchFromCity() != "1022");
        CHECK(number("coin") == coins - 200);
    }
    SUBCASE("a shield brings another one for nothing")
    {
        order([](Call& call) { call.player("1022").set("protected_time", call.now() + hour); });
        CHECK(searchFromCity() != "1022");
        CHECK(number("coin") == coins);
    }
}

TEST_CASE_FIXTURE(FightFixture, "a battle that is called off gives back items and the guild's soldiers")
{
    set("items.56002", 1);
    const Value guild = *parseJson("[[20001, 2, 3], [20002, 1, 1]]");
    set("sociaty_soldier", guild);
    // The battle ends once by a report and once by the next search. Both must restore everything
    // exactly, or the second round would lack the item and soldiers it sends.
    for (const bool isTold : {true, false}) {
        CAPTURE(isTold);
        search();
        Value report = startReport(army(12));
        report.set("atkHelpArmy", *parseJson(R"({"1": [20001, 3], "4": [20002, 1]})"));
        // Sent by hand instead of through start(), as the report carries the guild's soldiers too.
        battle = ask(ACT_START, report).toText();
        ask(ACT_ITEM_USE, Value::map({{"battleId", battle}, {"items", Value::map({{"56002", 1}})}}));
        ask(ACT_USE_COUNTRY_HELP_ARMY, Value::map({{"battle_id", battle}}));
        CHECK(number("items.56002") == 0);
        // One of each kind went out. That used up one of the two rows, while the other still has
        // soldiers left.
        CHECK(me("sociaty_soldier").size() == 1);
        if (isTold)
            callOff();
        else
            searchFromCity();
        CHECK(number("items.56002") == 1);
        CHECK(me("sociaty_soldier") == guild);
    }
}

TEST_CASE_FIXTURE(FightFixture,
                  "a battle is refused with what he does not have, or against whom he has not found")
{
    // Set by hand and not by a search, so the server has no reason to accept him.
    opponent = "1022";
    CHECK(refusalOf(ACT_START, startReport(army(1))) != "");
    search();
    const Value heroes = me("heroes");
    const Value defender =
        *std::ranges::find(heroes.items(), 1, [](const Value& row) { return row["state"]; });
    // In turn: one footman more than he owns, nobody at all, the same hero twice, and a hero whose
    // state is 1.
    for (const Value& cells : {army(31), army(0), Value::list({king, king}), Value::list({defender["hid"]})})
        CHECK(refusalOf(ACT_START, startReport(cells)) != "");
    CHECK(refusalOf(ACT_START, startReport(army(1), 16)) != ""); // a revolt of somebody who is free
    CHECK(refusalOf(ACT_START, startReport(army(1), 7)) != "");

    // None of the refusals above may use up the opponent found, or this start would fail.
    start();
    // Only twelve went out, so thirteen cannot come back.
    CHECK(refusalOf(ACT_END, endReport(true, army(13))) != "");
    set("items.56002", 9);
    const Value use = Value::map({{"battleId", battle}, {"items", Value::map({{"56002", 1}})}});
    // Three uses are allowed in a battle. The fourth is refused and takes nothing, so 9 - 3 = 6
    // remain.
    for (int time = 1; time <= 4; ++time)
        CHECK(refusalOf(ACT_ITEM_USE, use).empty() == (time <= 3));
    CHECK(number("items.56002") == 6);

    set("coin", 199);
    // One coin short of the price of 200, so this passes only because nobody has fallen and the
    // opponent is still free.
    CHECK(refusalOf(ACT_SEARCH_SLAVE_CODE, Value::map()) == ""); // that battle, whose end never came, is off
    CHECK(refusalOf(ACT_SEARCH_SLAVE_CODE, Value::map({{"isArmy", 1}})) == Refused::lacksCoin);
}

TEST_CASE_FIXTURE(FightFixture, "a replay is saved once, and only those who fought get it")
{
    conquer();
    // The first bytes are chosen for their Base64 form, "+/8g". A plus that is not escaped would
    // be read as a space in URL-encoded text, so the comparison below shows that the record
    // survives the way there and back.
    const std::string record = base64Encode("\xfb\xff plus and slash");
    const Value upload = Value::map({{"battleId", battle}, {"battleRecord", urlEncode(record)}});
    const Value download = Value::map({{"battleId", battle}});
    CHECK(ask(ACT_GET_REPLAY_BATTLE_DATA, download)["ret"] == 0);
    CHECK(refusalOf(ACT_SAVE_REPLAY_BATTLE_DATA, upload) == "");
    CHECK(refusalOf(ACT_SAVE_REPLAY_BATTLE_DATA, upload) != "");
    CHECK(ask(ACT_GET_REPLAY_BATTLE_DATA, download)["battleRecord"] == record);

    // Later requests are sent by whoever uid and key name, so both must change together. This
    // player took no part and gets the same answer as if no replay existed.
    uid = "1001";
    key = game.logIn(uid);
    CHECK(ask(ACT_GET_REPLAY_BATTLE_DATA, download)["ret"] == 0);
}

TEST_CASE("every sample player finds opponents that he can beat, players among them")
{
    for (const char* player : {"new", "grown", "full"}) {
        CAPTURE(player);
        ServerFixture server(player, "elf");
        server.set("secret.next_opponent", "player");
        const Value found = server.ask(ACT_SEARCH_SLAVE_CODE);
        REQUIRE_FALSE(found.has("isRobot"));
        CHECK(found["army"][0]["city_blood"].toInt() > 0);
        // What the other player owns must not be sent to his attacker.
        CHECK_FALSE(found["army"][0].has("items"));
    }
}

TEST_CASE_FIXTURE(FightFixture,
                  "robots differ, have about the strength that was asked for, and stand on their board")
{
    order([](Call& call) {
        std::set<std::string> armies;
        int withHeroes = 0;
        for (int i = 0; i < 60; ++i) {
            // Runs through the levels 1 to 12 five times.
            const int64_t level = 1 + i % 12;
            // The strength of 8 * level footmen of that level, for example 24 footmen of level 3.
            const double wanted = strengthOf(footman, level) * static_cast<double>(8 * level);
            // Integer division spreads the first value from 4 at level 1 to 50 at level 12; the
            // last one is 0 for levels 1 and 2 and reaches 4.
            const Value robot =
                makeRobot({level * 50 / 12, level, level, level, level / 3}, wanted, call.random());
            CAPTURE(writeJson(robot));
            CHECK(tableOf<PlayerLevelRow>().find(robot["level"].toInt()) != nullptr);
            std::set<int> taken;
            double strength = 0;
            // Cells are numbered row by row, so cell % gridNW is the column and cell / gridNW the
            // row. A unit stands only in its first cell, and the others that it covers hold 0.
            for (int cell = 0; cell < gridNW * gridNH; ++cell) {
                const int64_t unit = robot["army"][0][cell].toInt();
                if (unit == 0)
                    continue;
                const std::string id = std::to_string(unit);
                // A hero's level lies one step deeper, under "level", than a soldier's; both are
                // found by the id as text.
                strength += strengthOf(
                    unit, (isHero(unit) ? robot["hlevel"][id]["level"] : robot["slevel"][id]).toInt());
                const auto [width, height] =
                    isHero(unit) ? tableOf<HeroRow>().at(unit).tile : tableOf<SoldierRow>().at(unit).tile;
                // Without this check a unit too wide for its row would seem to go on in the next
                // one.
                REQUIRE((cell % gridNW + width <= gridNW && cell / gridNW + height <= gridNH));
                // Visits each cell that the unit covers. With a width of 2 and a height of 2 these
                // are cell, cell + 1, cell + gridNW and cell + gridNW + 1. An insert that fails
                // means that two units overlap.
                for (int part = 0; part < width * height; ++part)
                    REQUIRE(taken.insert(cell + part / width * gridNW + part % width).second);
            }
            CHECK(strength > wanted * 0.6); // the strongest run out of room
            CHECK(strength < wanted * 1.2);
            armies.insert(writeJson(robot["army"]));
            withHeroes += !robot["hlevel"].empty();
        }
        CHECK(armies.size() > 50);
        CHECK(withHeroes > 40);
    });
}

TEST_CASE_FIXTURE(FightFixture,
                  "slaves serve, are hurried or set free; what they earn stays within the day's limits")
{
    for (int i = 0; i < 4; ++i)
        conquer(i == 0 ? "1022" : "robot");
    CHECK_FALSE(conquer().has("1")); // no cage is left
    // Each of the four slaves is guarded by two footmen. The fifth victory took no slave and so no
    // guards.
    CHECK(number("soldiers.20001") == 30 - 4 * 2);
    const auto about = [&](int index) { return Value::map({{"uid", cage(index)["uid"]}}); };
    CHECK(refusalOf(ACT_SLAVE_GETREWARD_CODE, Value::map({{"cage_id", 1}})) != "");

    ask(ACT_SLAVE_RELEASE_CODE, about(0));
    CHECK(cage(0).empty());
    with([](Player& player) { CHECK(achieved(player, "slave_work") == 0); }); // he has just come
    CHECK(recordOf("1022")["owner_id"] == "1022");

    const int64_t diamonds = number("credits");
    Value guided = about(1);
    // The guided hurry is free but works only once: the second is refused, and the 60 diamonds
    // below are for the ordinary one alone.
    guided.set("isGuide", 1);
    ask(ACT_SLAVE_SPEED_FINISH_CODE, guided);
    guided.set("uid", cage(2)["uid"]);
    CHECK(refusalOf(ACT_SLAVE_SPEED_FINISH_CODE, guided) != "");
    ask(ACT_SLAVE_SPEED_FINISH_CODE, about(2));
    CHECK(number("credits") == diamonds - 60);

    set("player_slave.award_key_num", number("player_slave.slave_key_max") - 130);
    // 130 keys are left for the day. The first slave brings his full 120, the next only the
    // remaining 10.
    CHECK(ask(ACT_SLAVE_GETREWARD_CODE, Value::map({{"cage_id", 2}}))["awards"]["box_key"] == 120);
    CHECK(ask(ACT_SLAVE_GETREWARD_CODE, Value::map({{"cage_id", 3}}))["awards"]["box_key"] == 10);

    // Longer than the three hours of service, so the last slave is done and his guards are home.
    // The new day lifts the limit, and he brings the full 120.
    wait(4 * hour); // and a new day has begun
    CHECK(number("soldiers.20001") == 30);
    CHECK(ask(ACT_SLAVE_GETREWARD_CODE, Value::map({{"cage_id", 4}}))["awards"]["box_key"] == 120);
}

TEST_CASE_FIXTURE(FightFixture, "who has served his term can be taken again while his earnings wait")
{
    REQUIRE(conquer("1022").has("1"));
    wait(9 * hour); // his shield has ended, too
    // His service is over, but he keeps the cage until the earnings are collected, so the next
    // capture goes to the second cage.
    REQUIRE(cage(0)["is_award"] == 1);
    CHECK(conquer("1022").has("1"));
    CHECK((cage(0)["is_award"] == 1 && cage(1)["is_award"] == 0));
    // Both cages now hold the same uid. The hurry must reach the one still serving, not the first
    // that matches.
    ask(ACT_SLAVE_SPEED_FINISH_CODE, Value::map({{"uid", "1022"}}));
    CHECK(cage(1)["is_award"] == 1);
}

TEST_CASE_FIXTURE(FightFixture, "hourly keys add up while he is away, to the limit of a day")
{
    wait(2 * hour); // into a new day
    set("box_key", 0);
    ask(ACT_GET_SLAVE_BOX_CODE);
    CHECK(refusalOf(ACT_OPEN_SLAVE_BOX_CODE, Value::map({{"count", 1}})) != "");
    // Ten keys for each full hour make 30; the five seconds over add nothing.
    wait(3 * hour + 5);
    CHECK(ask(ACT_GET_SLAVE_BOX_CODE)["slave_box"]["box_key"] == 30);
    // 22 hours would make 220 keys, but they stop at 200, and the time for the next one is then 0.
    wait(19 * hour);
    const Value box = ask(ACT_GET_SLAVE_BOX_CODE)["slave_box"];
    CHECK(box["box_key"] == 200);
    CHECK(box["box_key_time"] == 0);
    CHECK(ask(ACT_OPEN_SLAVE_BOX_CODE, Value::map({{"count", 1}}))["boxAwards"]["59948"].size() == 1);
    // Opening one box costs 50 keys.
    CHECK(number("box_key") == 150);
}

TEST_CASE_FIXTURE(FightFixture,
                  "a fallen city gets free by ransom, by a revolt or in time, and can take revenge")
{
    order([](Call& call) { raidNow(call, call.me(), true); });
    opponent = me("owner_id").toText();
    // Makes sure that the raid really took the city, as everything below needs an owner.
    REQUIRE(opponent != uid);
    CHECK(ask(ACT_ATTACKER_DATE_CODE)["reports"][0]["trophy"].toInt() < 0);
    CHECK(ask(ACT_ATTACKER_DATE_CODE)["reports"].size() == 1); // the answer may have been lost
    const std::string owner = opponent;

    SUBCASE("ransom")
    {
        set("credits", 22);
        CHECK(ask(ACT_SLAVE_RANSOM_CODE)["ret"] == 3);
        set("credits", 23); // three hours
        // Together with the refusal at 22 this fixes the price at exactly 23.
        CHECK(ask(ACT_SLAVE_RANSOM_CODE)["ret"] == 1);
        CHECK(number("credits") == 0);
        CHECK(recordOf(owner)["player_slave"]["slave"][0].empty());
    }
    SUBCASE("revolt")
    {
        const int64_t wins = number("secret.deeds.fight");
        // No search comes before it: a revolt goes against the owner, whom opponent already names.
        start(army(12), 16);
        CHECK(ask(ACT_END, endReport(true, army(3)))["ret"] == 1);
        CHECK(number("secret.deeds.fight") == wins + 1);
        CHECK(me("secret.attackReport")[0]["armyLv"]["20001"] == me("soldier_level.20001"));
    }
    SUBCASE("time, after a revolt that failed")
    {
        start(army(12), 16);
        ask(ACT_END, endReport(false, army(3)));
        // A failed revolt cannot be repeated, so only the end of the term frees him.
        CHECK(refusalOf(ACT_START, startReport(army(12), 16)) != "");
        CHECK_FALSE(conquer().has("1")); // a slave takes none
        wait(3 * hour);
    }
    // Each of the three ways has to lead here, and the revenge below is tried after each.
    CHECK(me("owner_id") == uid);

    Value raid = me("secret.defenseReport")[0];
    // Known amounts replace whatever the raid took, and the stars set below make the training rate
    // greater than zero, so that the prize can be calculated.
    raid.set("awards", Value::map({{"coin", 900'000}, {"wood", 800'000}}));
    set("secret.defenseReport", Value::list({raid}));
    set("training.sum_star", 200);
    const Value revenge = Value::map({{"id", raid["id"]}});
    const Value enemy = ask(ACT_REVENGE_BATTLE, revenge)["oppPlayer"][0], prize = enemy["slave_arards"];
    CHECK(enemy["uid"] == owner);
    CHECK((prize["coin"] == 900'000 && prize["wood"] == 800'000)); // all that he took
    CHECK(prize["trainingRate"].toReal() > 0);
    // For example, a rate of 0.1 would add 90'000 coins. Approx allows for rounding in the
    // floating-point product.
    CHECK(prize["win_coin_add"].toReal() == doctest::Approx(900'000 * prize["trainingRate"].toReal()));
    opponent = owner;
    Value report = startReport(army(12));
    report.set("report_id", revenge["id"]);
    battle = ask(ACT_START, report).toText();
    // A lost revenge counts as taken, unlike one that was called off.
    ask(ACT_END, endReport(false, army(11)));
    CHECK(refusalOf(ACT_REVENGE_BATTLE, revenge) != "");

    // The report is repeated only for a while in case an answer was lost; after 301 seconds it no
    // longer comes.
    wait(301);
    CHECK(ask(ACT_ATTACKER_DATE_CODE)["reports"].empty());
}

TEST_CASE_FIXTURE(FightFixture, "residents attack only a city that is away and has no shield")
{
    // Adds up the reports of six visits, each after an absence of the given hours and one minute.
    // The absences are longer than the time for which a report is repeated, so none is counted
    // twice.
    const auto attacksAfter = [&](int64_t hours) {
        size_t attacks = 0;
        for (int visit = 0; visit < 6; ++visit) {
            clock.advance(static_cast<double>(hours * hour + 60));
            order([](Call& call) { raidWhileAway(call, call.me()); });
            attacks += ask(ACT_ATTACKER_DATE_CODE)["reports"].size();
        }
        return attacks;
    };
    CHECK(attacksAfter(1) == 0);
    set("protected_time", game.world().time() + 100 * hour);
    // Six visits take a little over 72 hours, so the shield of 100 hours covers them all.
    CHECK(attacksAfter(12) == 0);
    set("protected_time", 0);
    // The same absences as before, so only the missing shield can make the difference.
    CHECK(attacksAfter(12) > 0);
}

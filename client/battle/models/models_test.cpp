/*
 * Checks how server answers become opponents, setups and battle starts, and how the models behave
 * afterwards. The cases run on PlayerFixture, which supplies a player, and many of them loop over
 * a small table of inputs and expected results, with CAPTURE naming the row that failed. Two
 * sample records, one of a player and one of a robot, are fed to the same setup one after the
 * other, so that leftovers of the first would show in the second.
 */
#include "client/battle/models/battle_model.h"
#include "client/battle/models/battle_reports.h"
#include "client/battle/models/line_up.h"
#include "client/battle/models/set_repeat_world.h"
#include "client/battle/rules/battle.h"
#include "client/modes/models/hero_town_model.h"
#include "client/player/system_config.h"
#include "client/runtime/values/robot_names.h"
#include "client/tables/current.h"
#include "engine/store/key_value_store.h"
#include "tests/player_fixture.h"

using namespace qv;

namespace
{

/// Of the same kind in two nations.
struct Counterparts {
    int64_t human = 20001;
    int64_t elf = 0;

    Counterparts()
    {
        // Looks for the elf soldier with the same nation_contact as the human one. If several rows
        // fit, the last one stays.
        for (const SoldierRow& row : tableOf<SoldierRow>())
            if (row.faction == "elf" &&
                row.nation_contact == tableOf<SoldierRow>().find(human)->nation_contact)
                elf = row.number;
    }
};

// The army holds an empty cell (0) and a unit that the tables lack (29999), and the defence has an
// empty slot; all three must vanish when the row is read. The equipment and the city's level are
// absent on purpose of the reading functions, which take missing fields as empty.
const char* const playerRow = R"({"uid": 77, "name": "Mira", "portrait": "head_3", "level": 9, "nation_id": 1,
    "city_blood": 2000, "buff": [[62001, 3, 0]], "mySociatyID": 0, "sociatyName": "Oak", "sFlag": "2",
    "defence_army": [20101, 0, 40101, 29999], "heroes": [{"hid": 40101, "level": 7}], "soldier_level": {"20101": 4},
    "defence_building": {"1": 10122, "3": 0}, "buildingInfo": [[10122, 2, 1]],
    "defence_sociaty_army": [[20317, 2]], "slave_arards": {"coin": 5}})";
// The empty entry between the two buildings must not use up a row of the field. There is no
// `city_blood`, no buff and no `slave_arards`, which lets the test see what is kept from the
// opponent before.
const char* const robotRecord = R"({"level": 3, "army": [[0, 20001]], "slevel": {"20001": 2},
    "buildingInfo": [[10022, 1, 0], [], [10023, 1, 0]]})";

} // namespace

TEST_CASE_FIXTURE(PlayerFixture, "a hero's entry is read in each of its forms")
{
    // The skill's id is taken from the tables and pasted into the records, so the cases do not
    // depend on its number.
    const int64_t skill = HeroValues(40001).getFirstSkillModel()->getId();
    const struct {
        const char* name;
        std::string heroes;
        int64_t skillLevel;
    } cases[] = {
        {"a row", concat(R"([{"hid": 40001, "level": 6, "skill": {")", skill, R"(": 2}}])"), 2},
        {"by id", concat(R"({"40001": {"level": 6, "skill": {")", skill, R"(": 3}}})"), 3},
        {"of an activity", R"({"40001": {"hlevel": 6, "slevel": 4}})", 4},
        {"a level alone, beside a stranger", R"({"40001": 6, "49999": 2})", 0},
    };
    // In the activity's form one `slevel` holds for the hero's skills, hence 4. In the last case a
    // bare level gives no skill, and 49999 is not in the tables, so a single hero remains.
    for (const auto& [name, heroes, skillLevel] : cases) {
        CAPTURE(name);
        const HeroEntries read = readHeroEntries(json(heroes));
        // Must stop the case on failure, because the lines below call at(40001).
        REQUIRE(read.size() == 1);
        CHECK(read.at(40001).getLevel() == 6);
        CHECK(read.at(40001).getSkillLevel(skill) == skillLevel);
    }
    // The hero names his pieces by number and the list gives the `eid` as text; they are compared
    // as text, so 9 finds its piece. Piece 7 is not in the list and adds nothing.
    const HeroEntries armed = readHeroEntries(json(R"([{"hid": 40001, "equipment": [7, 9]}])"),
                                              json(R"([{"eid": "9", "ref": 0.5}])"));
    CHECK(armed.at(40001).refAtt().share == 0.5);
}

TEST_CASE_FIXTURE(PlayerFixture,
                  "a stolen soldier fights at the level of his counterpart, unless nobody stole him")
{
    const Counterparts soldier;
    // With a difference of 2, the human's 7 gives the elf 7 - 2 = 5. Without a human entry his
    // level counts as 1, and 1 - 2 is raised to 1. The other three cases keep the 9 that was told.
    systemConfig().DIFF_FACTION_SOLDIER_LEVEL_DIFF = 2;
    const struct {
        const char* name;
        BattleType type;
        bool isRobot;
        SoldierLevels levels;
        int64_t level;
    } cases[] = {
        {"a player", TYPE_OCCUPY, false, {{soldier.human, 7}, {soldier.elf, 9}}, 5},
        {"without the counterpart", TYPE_PK, false, {{soldier.elf, 9}}, 1},
        {"a robot", TYPE_OCCUPY, true, {{soldier.human, 7}, {soldier.elf, 9}}, 9},
        {"the training hall", TYPE_TRAIN, false, {{soldier.human, 7}, {soldier.elf, 9}}, 9},
        {"a test", TYPE_TEST, false, {{soldier.human, 7}, {soldier.elf, 9}}, 9},
    };
    for (const auto& [name, type, isRobot, levels, level] : cases) {
        CAPTURE(name);
        const setFightWorld setup(type,
                                  {.isRobot = isRobot, .army = {{0, soldier.elf}}, .soldierLevels = levels});
        CHECK(setup.getSoldierLvById(soldier.elf) == level);
    }
}

TEST_CASE_FIXTURE(PlayerFixture,
                  "a search puts another opponent in place of the last, and leaves nothing of him")
{
    setFightWorld setup;
    setup.isRevenge = true;
    // No city figure was given, so the constructor's default holds.
    CHECK(setup.maxHp() == 3000);

    setup.swapOpponent(json(concat(R"({"oppUid": 77, "mainCityLevel": 4, "army": [)", playerRow, "]}")));
    // Cells 1 and 3 are gone, but the hero keeps cell 2: removing units does not move the others
    // up.
    CHECK(setup.get_army() == Army{{0, 20101}, {2, 40101}});
    CHECK(setup.getShownName() == "Mira");
    CHECK(setup.getSociatyName() == "Oak");
    CHECK(setup.getBuilds() == DefBuildSlots{{0, 10122}});
    CHECK(setup.getDefHelpArmy() == GuildArmy{{0, {20317, 2}}});
    // A tenth of the city's 2000, because the row carries the slave owner's buff.
    CHECK(setup.getBuffRongYaoValue() == 200);

    // The robot below has uid 9000007, so a name stored for 8 lies far outside the 200 that are
    // remembered. It must be dropped, which leaves the new name alone in the store.
    theStore().setText("matchine_name", R"({"8": "met once"})");
    setup.swapOpponent(json(concat(R"({"oppUid": 9000007, "isRobot": 1, "army": )", robotRecord, "}")));
    CHECK(setup.get_fightId() == "9000007");
    CHECK(setup.get_worldId() == "9000007");
    CHECK(setup.getShownName() == ConfigHelp::getNPCName(9000007));
    CHECK(json(theStore().text("matchine_name")).size() == 1);
    // Buildings go down from row 6 in steps of two. The skipped empty entry leaves no gap, so the
    // second one stands in row 4 and not in row 2.
    CHECK(setup.getBuilds() == DefBuildSlots{{6, 10022}, {4, 10023}});
    CHECK(setup.getDefHelpArmy().empty());
    CHECK(setup.gloryLevel() == 0);
    // What the robot's record does not tell
    CHECK(setup.maxHp() == 2000);
    // The second answer has no `mainCityLevel`, so the 4 of the first one stays.
    CHECK(setup.getDefCityLevel() == 4);
    CHECK(setup.getSlaveAwards()["coin"] == 5);
    CHECK(setup.isRevenge);
}

TEST_CASE_FIXTURE(PlayerFixture, "heroes who fell in the tower wait, come back once, or stay dead")
{
    // Hero 1 has 30 seconds to wait, hero 2's time ends exactly now and hero 3 is dead for good.
    // Hero 4 is missing from the second table, hero 5's time passed a second ago and hero 6 is in
    // neither table, so these three are alive.
    HeroTrial trial(json(concat(R"({"trial_heroes_die": {"1": )", sampleTime + 30, R"(, "2": )", sampleTime,
                                R"(, "3": -1, "4": -1, "5": )", sampleTime - 1,
                                R"(}, "trial_heroes_reborn": {"1": 1, "2": 0, "3": 0, "5": 0}})")));
    CHECK(trial.isHeroTownHeroLive(1).secondsLeft == 30);
    CHECK_FALSE(trial.isHeroTownHeroLive(2).isAlive);
    CHECK(trial.isHeroTownHeroLive(3).secondsLeft == HeroTrial::deadForGood);
    for (const int alive : {4, 5, 6})
        CHECK(trial.isHeroTownHeroLive(alive).isAlive);

    // Hero 1 still had his one return and lives. Hero 2 had 0 and is now dead for the rest of the
    // run.
    trial.onRebornHeroHandle(1);
    trial.onRebornHeroHandle(2);
    CHECK(trial.isHeroTownHeroLive(1).isAlive);
    CHECK(trial.isHeroTownHeroLive(2).secondsLeft == HeroTrial::deadForGood);

    CHECK(trial.isSameSeason());
    HeroTownModel::getInstance().setSeasonSign();
    CHECK_FALSE(trial.isSameSeason());
}

TEST_CASE_FIXTURE(PlayerFixture, "owner and helper of a city are fought in their order")
{
    const auto city = *GameUser::create(json(R"({"uid": 50, "name": "Home"})"));
    city->updateHelperOfMyCity(json(R"({"helper_id": 1001, "helper_army": [20001]})"));
    // The city's owner is 50 and the helper is 1001. With no order, or with the owner named first,
    // Olaf comes first; only the third case begins with Hedda.
    for (const auto& [order, first] : {std::pair{"null", "Olaf"}, {"[50]", "Olaf"}, {"[1001]", "Hedda"}}) {
        CAPTURE(order);
        SetRepeatWorldO setup(
            json(concat(R"({"owner_name": "Olaf", "helper_name": "Hedda", "helper_order": )", order, "}")),
            city);
        CHECK(setup.getOppName() == first);
        CHECK(setup.getMyArmy() == Army{{0, 20001}});
        // Two steps lead to the last turn, where the other of the two must be the opponent.
        setup.next();
        setup.next();
        CHECK(setup.isLastTurn());
        CHECK(setup.getOppName() != first);
    }
}

TEST_CASE_FIXTURE(PlayerFixture,
                  "in the summoner's trial the player defends, and is reported as the attacker")
{
    me().setSoldiers(json(R"({"20001": 1})"));
    // Building 10022 stands here at levels 2, 5 and 5; the defence is expected to use one at level
    // 5.
    setCity({idle("10009_0", 9), idle("10022_0", 2), idle("10022_1", 5), idle("10022_2", 5),
             idle("10026_0", 1), idle("10026_1", 1), idle("10027_0", 1)});
    setFightWorld setup(TYPE_ACTIVE_1, readArmyOpponent(json(R"({"army": [[40101]], "city_blood": 900,
        "hlevel": {"40101": {"hlevel": 12, "slevel": 3}}})"),
                                                        "active_1"));
    setup.tid = 2;
    setup.activeInfo = {.army = {{1, 20001}}, .build = {{2, 10022}}};

    battle::Battle battle(lineUp(setup, 1));
    // The boss is the opponent, yet he is found on the attacker's side, because lineUp swaps the
    // sides when the player defends.
    const battle::Fighter& boss = battle.start().attacker.formation.at(0);
    CHECK(boss.level == 12);
    CHECK(boss.skills.begin()->second == 3);
    CHECK(battle.start().defender.cityHp == me().get_maxHp());
    const battle::Defences& defences = battle.start().defences;
    CHECK((defences.attAdd == 30 && defences.hpAdd == 150));
    CHECK((defences.buildings.size() == 1 && defences.buildings.at(0).level == 5));

    const Value start = startReport(setup, battle);
    // The report turns the roles round again: the player's soldier from cell 1 is listed as the
    // army, with a 0 for the empty cell before it.
    CHECK(start["army"] == json("[0, 20001]"));
    CHECK(start["uid"] == 2);
    CHECK_FALSE(start.has("friuid"));

    REQUIRE(battle.give(battle::Leave{}).ok());
    CHECK(endReport(setup, battle, "b1") ==
          json(R"({"attarmy": [0, 20001], "defarmy": [40101], "battleId": "b1",
        "result": false, "ret": 999, "battleNum": -1, "city_id": 0, "isBooster": 0})"));
}

TEST_CASE_FIXTURE(PlayerFixture, "tabs that are not open yet hide, and the later ones close up")
{
    // At level 4 each tab is open. At 3 the third hides and the last moves from place 3 to 2; at 2
    // the middle two hide and the last moves to 1.
    for (const auto& [level, places] : {std::pair{4, "0 1 2 3 "}, {3, "0 1 - 2 "}, {2, "0 - - 1 "}}) {
        setCity({idle("10009_0", level)});
        Node bar;
        std::vector<BattleModel::Tab> tabs;
        for (const char* kind : {"soldier", "hero", "buff", "country"}) {
            Node& button = bar.add(create<Node>());
            // Each button starts at an x equal to its index, so the x read afterwards tells which
            // place it has taken.
            button.setPosition(static_cast<float>(tabs.size()), 0);
            tabs.push_back({kind, button});
        }
        BattleModel::onButtonController(tabs);
        std::string seen;
        for (const auto& [kind, button] : tabs)
            seen += button->visible() ? concat(double{button->position().x}, " ") : "- ";
        CHECK(seen == places);
    }
}

/*
 * Checks prices, buildings, soldiers, attack types, heroes, skills and items against the shipped
 * tables. Most expected figures are literals, so a change of the table data can fail a case just
 * as a change of the rules can. The cases share no state beyond the tables, and many end with an
 * id that has no row, to pin down the fallback answers.
 */
#include "client/rules/building_values.h"
#include "client/rules/fight_atype.h"
#include "client/rules/hero_values.h"
#include "client/rules/item_model.h"
#include "client/rules/limits.h"
#include "client/rules/prices.h"
#include "client/tables/config_help.h"
#include "tests/tables_fixture.h"

#include <doctest/doctest.h>

using namespace qv;

namespace
{

// Joins the parts in their own order, so that one comparison covers counts, things and order: 4 of
// 59200 and 2500 of wood give "4 59200, 2500 wood".
std::string listed(const Awards& price)
{
    std::string text;
    for (const Award& part : price)
        text += concat(text.empty() ? "" : ", ", part.count, " ", part.thing);
    return text;
}

} // namespace

TEST_CASE_FIXTURE(ShippedTables, "a price is that of the level to reach")
{
    const BuildRow& mine = tableOf<BuildRow>().at(10003);
    // The second argument is the level now, not the one wanted: 0 asks what level 1 costs, 1 what
    // level 2 costs.
    CHECK(listed(upgradeOf(mine, 0).price) == "100 wood");
    CHECK(listed(upgradeOf(mine, 1).price) == "250 wood");
    CHECK(upgradeOf(mine, 1).seconds == 60);
    CHECK(listed(upgradeOf(tableOf<BuildRow>().at(10818), 0).price) == "30 credits");
    CHECK(speedUpPriceOf(mine, 7) == 8);

    const SoldierRow& soldier = tableOf<SoldierRow>().at(20001);
    CHECK(listed(upgradeOf(soldier, 1).price) == "4 59200, 2500 wood");

    const HeroRow& hero = tableOf<HeroRow>().at(40001);
    CHECK(upgradeOf(hero, 0).price[0].thing.toInt() == hero.item);
    CHECK(skillUpgradeOf(hero, 2, 1).price[0].thing.toInt() == hero.skill_need[1]);
    CHECK_FALSE(craftingOf(40001));
    CHECK_FALSE(expansionOf(9999));
}

TEST_CASE_FIXTURE(ShippedTables, "a busy building works as the level below, and a new one not at all")
{
    // Level 3 is still being built, so the effects are those of level 2, while getBuildLevel(true)
    // tells the 3 itself. isBuilding() is false because there is a finished level below.
    const BuildingValues upgraded(10009, 3, true);
    CHECK(upgraded.getLevel() == 2);
    CHECK(upgraded.getBuildLevel(true) == 3);
    CHECK(upgraded.getGoldLimitAddition() == 19000);
    CHECK(upgraded.getCityDefAddition() == 1300);
    CHECK(upgraded.getCurrentLevelCityDefAdd() == 300);
    CHECK_FALSE(upgraded.isBuilding());

    // Below level 1 there is nothing to fall back on: getLevel() stays at 1 instead of dropping to
    // 0, and the additions are 0 until the work is done.
    const BuildingValues fresh(10003, 1, true);
    CHECK(fresh.isBuilding());
    CHECK(fresh.getLevel() == 1);
    CHECK(fresh.getCapacityAddition() == 0);
    CHECK(fresh.getCityDefAddition() == 0);

    // An id without a row must still give usable answers, such as a width of 6 tiles, and add
    // nothing.
    const BuildingValues unknown(19999, 4);
    CHECK(unknown.getNumTileX() == 6);
    CHECK(unknown.getCityDefAddition() == 0);
    CHECK(unknown.getCountryHelpLine() == 4);
}

TEST_CASE_FIXTURE(ShippedTables, "the limits of a nation's building stand under that of the first nation")
{
    const BuildingValues treasury(10117, 13);
    CHECK(treasury.getIdb() == "b10017");
    CHECK(treasury.isLevelLimit());
    CHECK(treasury.getBuildLevel(true) == 13);
    // At 13 the treasury has reached its limit, so the answer for one level more is 0, no
    // requirement.
    CHECK(treasury.getBuildUpNeedMainCityLevel(1) == 0);
    CHECK(treasury.getBuildUpNeedMainCityLevel(1, 10) == 7); // the first of four with that cap
    CHECK(treasury.getBuildUpNeedMainCityLevel(1, 3) == 3);  // none has a cap of exactly 4
    CHECK(BuildingValues(10109).getLevelLimit() == 12);

    const SoldierModel sent = BuildingValues(10022, 3).dispatchedSoldier(2);
    CHECK(sent.getId() == 20002);
    CHECK(sent.getLevel() == 3);
}

TEST_CASE_FIXTURE(ShippedTables, "a soldier's figures end with his last level")
{
    SoldierModel soldier(20001, 3, -2);
    CHECK(soldier.hp() == 670);
    CHECK(soldier.hp(true) == 773);
    CHECK(soldier.person() == 6);
    CHECK(soldier.getAttackRangeStr() == "0~1 (1x1)");
    // Taking away 5 must leave 0, not a negative number.
    soldier.reduceNum(5);
    CHECK(soldier.getNum() == 0);

    soldier.setLevel(10);
    CHECK(soldier.getAtkMaxLevel() == 5);
    // Level 25 lies beyond the figures: the calls with true must still answer, and the list of
    // needs is empty because no grade follows.
    soldier.setLevel(25);
    CHECK(soldier.hp(true) == 3810);
    CHECK(soldier.getProductionWood(true) == 900);
    CHECK(soldier.gradeNeedList().empty());

    const SoldierModel unknown(29999);
    CHECK(unknown.hp() == 0);
    CHECK(unknown.getIconHeadUrl().empty());
    CHECK(unknown.getNationIcon() == "nation_any.png");
}

TEST_CASE_FIXTURE(ShippedTables, "a type of attack names the armour that it treats differently")
{
    // The text and the two lists below show the same factors. Those above 1 are strong (1.25 and
    // 1.75), those below 1 weak (0.75 and 0.5), and armour kinds 2 and 3 appear in neither list.
    CHECK(FightAtype::getAtypeDesc("atfd") ==
          "No armour x0.75, Light armour x1.25, Fortified x1.75, Heroes x0.5");
    CHECK(FightAtype::getAtypeDesc("chaos") == ConfigHelp::getTipStr("chaos"));
    // An unknown type gives empty answers instead of an error.
    CHECK(FightAtype::getAtypeDesc("tickling").empty());

    using Matchups = std::vector<FightAtype::Matchup>;
    CHECK(FightAtype::getAtypeUpDownValue("atfd").strong == Matchups{{1, 1.25}, {4, 1.75}});
    CHECK(FightAtype::getAtypeUpDownValue("atfd").weak == Matchups{{0, 0.75}, {5, 0.5}});
    CHECK(FightAtype::getAtypeUpDownValue("tickling").weak.empty());
}

TEST_CASE_FIXTURE(ShippedTables, "a hero who is not summoned shows level 1")
{
    // Level 0 stands for not summoned. The two items differ on purpose: the first has a ref and a
    // negative drainLifeRate, the second no ref and a positive rate.
    HeroValues hero(40001, 0, Value::map({{"30003", 4}}),
                    {{.item_id = 1, .ref = 0.25, .drainLifeRate = -1}, {.item_id = 2, .drainLifeRate = 0.5}});
    CHECK(hero.hp() == 1710);
    // Level 0 already shows the 1710 of level 1, so the step to level 1 gains 0; from level 1 the
    // next step gains 94.
    CHECK(hero.hp_diff() == 0);
    hero.setAddLevel();
    CHECK(hero.hp() == 1710);
    CHECK(hero.hp_diff() == 94);
    hero.setLevel(hero.getMaxLevel());
    // At the highest level the difference is below 0, which keeps it apart from the 0 of a hero
    // not yet summoned.
    CHECK(hero.hp_diff() < 0);

    CHECK(hero.getSkillLevel(30001) == 0);
    CHECK(hero.getSkillLevel(30003) == 4);
    CHECK(hero.getSkillModel(30003)->index == 2);
    CHECK_FALSE(hero.getSkillLevel(30002));
    CHECK(hero.getNewItems() == std::vector<int64_t>{20002});
    // The item without a ref is left out of the list.
    CHECK(hero.refAtt().itemIds == std::vector<int64_t>{1});
    // The -1 of the first item must not count: a plain sum would be -0.5.
    CHECK(hero.drainLifeRate() == 0.5);
}

TEST_CASE_FIXTURE(ShippedTables, "a skill reads the nearest level that it has")
{
    // Level 0 lies below the first level and 15 beyond the last, so both read the nearest one.
    const SkillModel summon(30001, 0);
    CHECK(summon.value() == 3);
    CHECK(summon.value(15) == 8);
    CHECK(summon.getZhaoHuanSoldiersLv(3) == 5);
    CHECK(summon.svalue() == "0");
    CHECK(summon.get_attack_area().width == 0);

    const Rect area = SkillModel(30003, 1).get_attack_area();
    // The area is centred on its origin: x is -240 / 2 and y is -180 / 2.
    CHECK(concat(area.x, " ", area.y, " ", area.width, " ", area.height) == "-120 -90 240 180");
    // Approx, because the percentage is reckoned in floating point and need not hit the literal
    // exactly.
    CHECK(StatusModel(60001, 3, TrialBonus{.percent = 50}).value() == doctest::Approx(-0.39));
    CHECK(StatusModel(60002, 7).span() == 2);
}

TEST_CASE_FIXTURE(ShippedTables, "a raised skill is stronger at once, and so are its statuses")
{
    SkillModel raised(30003, 1);
    raised.upGrade();
    // A model made at level 2 is the measure: if upGrade() kept a figure of level 1, the two would
    // differ.
    CHECK(raised.value() == SkillModel(30003, 2).value());
    // The status models must follow the raised skill too, not stay as they were made for level 1.
    CHECK(raised.getStatusModel()[0].value() == -0.33);
    CHECK(raised.getStatusModel()[0].time() == 3.3);
}

TEST_CASE_FIXTURE(ShippedTables, "a skill writes its figures into its description")
{
    // Covers four things: a share is written as a percentage, it is rounded (cutting off would
    // show 56% for 0.57), a placeholder without a figure stays as it stands, and level 11, past
    // the last, gives a message instead of a figure.
    const struct {
        int64_t id, level;
        const char* pattern;
        const char* text;
    } cases[] = {
        {30003, 0, "#value# #svalue# #time# #span#", "150 30% 3 3"},
        {30003, 10, "#svalue#", "57%"}, // 0.57 x 100 is not quite 57
        {30010, 1, "#actionCD# #hp# #value2#", "20% #hp# #value2#"},
        {30003, 11, "#value#", "Max level reached"},
    };
    for (const auto& c : cases)
        CHECK(SkillModel(c.id, c.level).skillDesc(c.pattern) == c.text);
    CHECK(SkillModel(30001, 1).skillDesc("#value2#") == SoldierModel(20002).getName());
    // The search leaves out the closing #, so a leftover #value2# is found as well as #value#.
    for (const SkillRow& row : tableOf<SkillRow>())
        CHECK(SkillModel(row.number, 1).skillDesc().find("#value") == std::string::npos);
}

TEST_CASE_FIXTURE(ShippedTables, "an item finds its row, also by the word of a resource")
{
    ItemModel item(50017, 1);
    CHECK(item.getQuality() == 6);
    CHECK(item.getSortId() == 116);
    CHECK(item.getIconUrl() == "50017.png");
    // Both calls answer -1: the second must not go on to -2 after the first asked for more than
    // there was.
    CHECK(item.reduceNum(2) == -1);
    CHECK(item.reduceNum() == -1);
    // The word of a resource and its item id lead to the same row.
    CHECK(ItemModel("coin").getNameStr() == ItemModel(50081).getNameStr());

    const ItemModel unknown(57777);
    CHECK(unknown.getIconUrl().empty());
    CHECK(unknown.getQuality() == 0);
    CHECK(unknown.getQualityText() == "Common");
}

/*
 * Describes heroes with their growth and the cost of their skills, checks them against the tables
 * of items, actions and voices, and draws curves for comparing nations. HeroRow::describe takes in
 * HeroGrowth and HeroSkillUp as records, whose lists hold one entry for each level. The check
 * makes sure that costs have two parts in a fixed order, and the curves rely on this when they
 * pick a part by its index.
 */
#include "client/tables/rows/hero_row.h"

#include "base/text.h"
#include "client/tables/check/curves.h"
#include "client/tables/check/table_faults.h"
#include "client/tables/current.h"
#include "client/tables/rows/action_row.h"
#include "client/tables/rows/hero_voice_row.h"
#include "client/tables/rows/item_row.h"

namespace qv
{

// Every list has 45 entries, one for each level, and the curves below run over the same 45.
// Raising the highest level means changing all of these together, and the bound of limit_lv too.
void HeroGrowth::describe(Columns<HeroGrowth>& c)
{
    c.number("hp", &HeroGrowth::hp, 1, 1e7).entries(45);
    c.number("attack", &HeroGrowth::attack, 1, 1e5).entries(45);
    c.number("def", &HeroGrowth::def, 0, 1e4).entries(45);
    c.number("regHp", &HeroGrowth::regHp, 0, 1e4).entries(45);
    c.awards("need", &HeroGrowth::need, 0, 1e8).entries(45);
    c.number("exp", &HeroGrowth::exp, 0, 1e5).entries(45);
    c.number("sign", &HeroGrowth::sign, 1, 7).entries(45);
    c.unread({"sword_level", "exp_ratio"});
}

void HeroSkillUp::describe(Columns<HeroSkillUp>& c)
{
    // The highest level of all skills is read from whichever hero comes first.
    c.awards("skill1", &HeroSkillUp::skill1, 1, 1e8).entries(10);
    c.awards("skill2", &HeroSkillUp::skill2, 1, 1e8).entries(10);
    c.number("exp", &HeroSkillUp::exp, 1, 1e5).entries(10);
    // A skill can ask for no hero level above 45, as the growth lists end there.
    c.number("limit_lv", &HeroSkillUp::limit_lv, 1, 45).entries(10);
}

void HeroRow::describe(Columns<HeroRow>& c)
{
    c.number("id", &HeroRow::id, 40001, 49999);
    c.languageKey("name", &HeroRow::name);
    c.languageKey("xxname", &HeroRow::xxname);
    c.languageKey("info", &HeroRow::info);
    c.languageKey("attack_info", &HeroRow::attack_info);
    c.languageKey("dialogue", &HeroRow::dialogue).orEmpty();
    c.picture("className", &HeroRow::className, {"icon_hero_head_{}.png", "hs/{}"});
    c.figure("hero_lihui", &HeroRow::hero_lihui).orEmpty();
    c.figure("hero_statue", &HeroRow::hero_statue).orEmpty();
    c.picture("setting", &HeroRow::setting, {"commonbg/{}.jpg"});
    c.number("faction", &HeroRow::faction, 0, 3);
    c.flag("hide", &HeroRow::hide);
    c.number("order", &HeroRow::order, 1, 99);
    // May be empty here because hidden heroes need no emblem; check asks for it from all others.
    c.link("item", &HeroRow::item, "item").orEmpty();
    c.number("population", &HeroRow::population, 0, 100);
    c.word("prime_attribute", &HeroRow::prime_attribute, {"str", "agi", "int"});
    c.number("tile", &HeroRow::tile, 1, 8);
    c.number("attack_area", &HeroRow::attack_area, -20, 20);
    c.number("speed", &HeroRow::speed, 0, 200);
    c.number("actionCD", &HeroRow::actionCD, 0.1, 10);
    c.number("bombRate", &HeroRow::bombRate, 0, 1);
    c.number("bombValue", &HeroRow::bombValue, 1, 5);
    c.link("army_limits", &HeroRow::army_limits, "fightAtype");
    // Skills and their books go by the same index, so both lists have two entries.
    c.link("skills", &HeroRow::skills, "skill").entries(2);
    c.link("skill_need", &HeroRow::skill_need, "item").entries(2);
    c.record("growth", &HeroRow::growth);
    c.record("skill_up", &HeroRow::skill_up);
    c.unread({"aAway", "aSky", "attackPos", "army_type", "aSpeed", "hero_icon", "hero_name", "headIcon",
              "file_type", "old_skills"});
}

void HeroRow::check(TableFaults& faults)
{
    faults.expectRows<HeroRow>({40001, 40101, 40202, 41001}); // who greet a new player, and the boss
    // The size is tested first because both entries are read after it. An item is given by number
    // and a resource by word, so 10 of an item followed by 500 of "coin" passes, and the reverse
    // order does not.
    const auto isCost = [](const Awards& need) {
        return need.size() == 2 && need[0].thing.isNumber() && need[1].thing.isText();
    };
    for (const HeroRow& row : tableOf<HeroRow>()) {
        if (row.id != row.number)
            faults.add(row, "id", "should be the key of its row");
        // The pairs hold pointers, so no list is copied and the name of the column is at hand for
        // the fault. An empty list would pass all_of; its length is a matter for describe.
        for (const auto& [column, costs] :
             {std::pair("growth.need", &row.growth.need), std::pair("skill_up.skill1", &row.skill_up.skill1),
              std::pair("skill_up.skill2", &row.skill_up.skill2)})
            if (!std::all_of(costs->begin(), costs->end(), isCost))
                faults.add(row, column, "each level costs an item, then a resource");
        // The area begins attack_area[0] cells ahead and is attack_area[2] wide, and its far end
        // must lie beyond his own width. For a hero 2 cells wide, 0 and 2 reach just to his edge
        // and are a fault, while 0 and 3 pass.
        if (row.attack_area[0] + row.attack_area[2] <= row.tile[0])
            faults.add(row, "attack_area", "reaches nobody before him, and no wall");
        // The test for 0 must come before at, which would otherwise be asked for an item that is
        // not there. The link has to hold both ways: the classify of his emblem is his own number.
        if (!row.hide && (row.item == 0 || tableOf<ItemRow>().at(row.item).classify != row.number))
            faults.add(row, "item", "is not his emblem, yet he can be summoned");
        if (!tableOf<ActionRow>().find(row.number) || !tableOf<HeroVoiceRow>().find(row.number))
            faults.add(row, "", "has no row in action or heroVoice");
    }
}

void HeroRow::curves(Curves& curves)
{
    // The first hero of each nation.
    const auto figure = [](std::vector<int> HeroGrowth::*list) {
        // Nations count from 0 and their heroes lie 100 apart, so nation 1 is read from 40101.
        return [list](int nation, int level) {
            return static_cast<double>(
                atLevel(tableOf<HeroRow>().at(40001 + nation * 100).growth.*list, level));
        };
    };
    // An attack of 90 with 1.5 seconds between attacks gives 60. The bounds in describe keep
    // actionCD at 0.1 or more, so it does not divide by zero. Critical hits are left out.
    const auto damage = [](int nation, int level) {
        const HeroRow& hero = tableOf<HeroRow>().at(40001 + nation * 100);
        return atLevel(hero.growth.attack, level) / hero.actionCD;
    };
    // Index 0 is the emblem and 1 the resource, in the order that isCost demands.
    const auto need = [](size_t which) {
        return [which](int nation, int level) {
            const Awards& cost = atLevel(tableOf<HeroRow>().at(40001 + nation * 100).growth.need, level);
            return static_cast<double>(cost[which].count);
        };
    };
    curves.add({"heroes",
                45,
                {{"health", figure(&HeroGrowth::hp)},
                 {"damage a second", damage},
                 {"emblems", need(0)},
                 {"coins", need(1)}}});
}

} // namespace qv

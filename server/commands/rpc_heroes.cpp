// Summoning and raising heroes, and who stands on which altar.
#include "client/channel/codec/command_codes.h"
#include "client/rules/building_values.h"
#include "client/rules/prices.h"
#include "client/tables/config_heroes.h"
#include "client/tables/current.h"
#include "client/tables/rows/hero_row.h"
#include "server/call.h"
#include "server/hero_state.h"

#include <algorithm>

namespace qv::server
{
namespace
{

constexpr int64_t changePeriod = 24 * 3600; // from the first change on an altar until they are free again

// Finds the row for the hero number in the given field of the command, and refuses numbers that
// the table lacks or hides.
const HeroRow& heroNamed(Call& call, std::string_view field)
{
    const HeroRow* row = tableOf<HeroRow>().find(call[field].toInt());
    require(row && !row->hide);
    return *row;
}

/// Of his heroes the first with that value in a field; nothing when there is none.
Value heroWith(const Player& player, std::string_view field, const Value& value)
{
    // Compared as text, so a number and its written form count as equal.
    for (const Value& hero : player["heroes"].items())
        if (hero[field].toText() == value.toText())
            return hero;
    return {};
}

// Refuses when he does not have the hero. Changes to the result must go back through store.
Value ownedHero(const Player& player, const HeroRow& row)
{
    const Value hero = heroWith(player, "hid", row.number);
    require(!hero.isNone());
    return hero;
}

// Replaces the entry with the same hid or appends a new one, so a hero never appears twice through
// this path.
void store(Player& player, const Value& hero)
{
    Value::Items heroes = player["heroes"].items();
    const auto old =
        std::ranges::find_if(heroes, [&](const Value& one) { return one["hid"] == hero["hid"]; });
    if (old == heroes.end())
        heroes.push_back(hero);
    else
        *old = hero;
    player.set("heroes", Value::list(heroes));
}

MapId altarOf(Call& call)
{
    const Building altar = call.me().building(call.mapId("bid"));
    require(altar.is("hero"));
    // An altar whose first level is still being built cannot take a hero yet.
    require(altar.finishedLevel() > 0, Refused::busy);
    return altar.id();
}

/// An empty altar puts him to sleep. One who has fallen stays dead for as long as he would have.
void place(Value& hero, const MapId& altar)
{
    hero.set("bid", altar.text());
    hero.set("state", altar ? onAltar : asleep);
}

// Takes the price, then gives the experience of that step and returns the resulting awards to the
// client.
Value payFor(Player& player, const Upgrade& step)
{
    player.pay(step.price);
    return done({{"awards", player.give("exp", step.exp).awards}});
}

// Begins at level 0, so that summoning is simply the raise to level 1. State and bid are missing
// until place sets them.
Value unsummoned(const Player& player, const HeroRow& row)
{
    return Value::map({{"hid", row.number},
                       {"level", 0},
                       {"end_time", 0},
                       {"pos", player.uid()},
                       {"skill", Value::map()},
                       {"equipment", Value::list()}});
}

Value raiseHero(Call& call)
{
    Player& me = call.me();
    const HeroRow& row = heroNamed(call, "heroId");
    const bool isSummoned = call.number("status", 0, 1) == 0;
    // Summoning needs a hero he lacks, raising one he has; when status and ownership disagree, the
    // command is refused.
    require(isSummoned != me.hero(row.number).has_value());
    Value hero = isSummoned ? unsummoned(me, row) : ownedHero(me, row);
    if (isSummoned) {
        const MapId altar = call.data().has("bid") ? altarOf(call) : MapId();
        // Without the test for an empty altar, a summons to sleep would be compared with the empty
        // bid of sleeping heroes and refused.
        require(!altar || heroWith(me, "bid", altar.text()).isNone());
        place(hero, altar);
    }
    const Building city = me.buildings("city").at(0);
    const int64_t level = hero["level"].toInt();
    // The level before the raise must lie below the limit, so a hero can reach the limit but not
    // pass it.
    require(level < BuildingValues(city.row().number, city.finishedLevel()).getHeroLevelLimit(),
            Refused::levelTooLow);
    hero.set("level", level + 1);
    store(me, hero);
    // The step is priced by the level he had before, which is 0 for a summons.
    return payFor(me, upgradeOf(row, level));
}

// Writes 0 into his cell instead of removing it, so that the others keep their places: {20001,
// 40001} becomes {20001, 0}.
void leaveDefence(Player& player, const Value& heroId)
{
    Value::Items cells = player["defence_army"].items();
    std::ranges::replace(cells, heroId, Value(0));
    player.set("defence_army", Value::list(cells));
}

void payForChange(Player& player)
{
    const int64_t changes = player["hero_change_num"].toInt();
    player.pay("credits", ConfigHelp::getHeroChangeNeed(changes));
    player.set("hero_change_num", changes + 1);
    // The first change alone starts the period; later ones raise the price without putting off the
    // reset.
    if (changes == 0)
        player.set("hero_change_reset_time", player.now() + changePeriod);
}

Value awakenHero(Call& call)
{
    Player& me = call.me();
    const MapId altar = altarOf(call);
    Value hero = ownedHero(me, heroNamed(call, "hid"));
    // A hero on another altar or on a bounty is not asleep, and so cannot be moved directly.
    require(hero["state"] == asleep);
    // An empty altar skips this block, so filling one costs nothing and does not count as a
    // change.
    if (Value earlier = heroWith(me, "bid", altar.text()); !earlier.isNone()) {
        // A hero whose bounty is still running keeps his altar; once its end has passed he may be
        // replaced.
        require(earlier["state"] != onBounty || earlier["end_time"].toInt() < call.now(), Refused::busy);
        payForChange(me);
        leaveDefence(me, earlier["hid"]);
        place(earlier, {});
        // Stored before the newcomer, so that the altar is never recorded for two heroes.
        store(me, earlier);
    }
    place(hero, altar);
    store(me, hero);
    return done({{"hero_change_num", me["hero_change_num"]}});
}

void resetChanges(Call&, Player& player)
{
    // Equality counts as due, so a change exactly 24 hours after the first is free again.
    if (player["hero_change_num"].toInt() > 0 && player["hero_change_reset_time"].toInt() <= player.now()) {
        player.set("hero_change_num", 0);
        player.set("hero_change_reset_time", player.now() + changePeriod);
    }
}

Value raiseSkill(Call& call)
{
    Player& me = call.me();
    const HeroRow& row = heroNamed(call, "hid");
    Value hero = ownedHero(me, row), skills = hero["skill"];
    const auto skill = std::ranges::find(row.skills, call["sid"].toInt());
    require(skill != row.skills.end());
    // A skill not raised before has no entry and starts from level 0.
    const int64_t level = skills[std::to_string(*skill)].toInt();
    require(level < std::ssize(row.skill_up.limit_lv));
    // The limits are counted from 1 and asked for the level to be reached: going from 2 to 3 needs
    // the hero level listed third.
    require(atLevel(row.skill_up.limit_lv, level + 1) <= hero["level"].toInt(), Refused::levelTooLow);
    skills.set(std::to_string(*skill), level + 1);
    hero.set("skill", skills);
    store(me, hero);
    // The position of the skill within the hero's row, counted from 1, selects its prices; the
    // first skill passes 1.
    return payFor(me, skillUpgradeOf(row, static_cast<int>(skill - row.skills.begin()) + 1, level));
}

} // namespace

void addHeroes(Handlers& handlers)
{
    using namespace RpcCode;
    handlers.commands.insert({
        {ACT_HEROLVUP_CODE, raiseHero},
        {ACT_HERO_AWAKEN_CODE, awakenHero},
        {ACT_HERO_SKILLS_LEVEL_UP_CODE, raiseSkill},
    });
    // Registered as a catch-up and not as a command, since the count expires with time and not at
    // a request.
    handlers.catchUps.push_back(resetChanges);
}

} // namespace qv::server

/*
 * Measures how much the use of skill cards decides a battle, by letting an army fight its own
 * double. One of three ways to play goes through winShare, which builds each nation's army from a
 * sample player of the server and fights it once per seed. The seeds are the same for each way, so
 * the three shares can be compared. Cards are given between the steps of a battle, until it has an
 * outcome.
 */
#include "app/bench/skills_figures.h"

#include "app/bench/bench_tables.h"
#include "base/log.h"
#include "client/battle/rules/battle.h"
#include "client/battle/rules/skills/aim.h"
#include "server/player.h"
#include "server/players/make_player.h"

namespace qv
{
namespace
{

constexpr int seeds = 40; // for each nation

int numberOf(const Value& value) { return static_cast<int>(value.toInt()); }

// An id that matches no hero is taken for a soldier's: its level then comes from the player's
// soldier levels, and it has no skills.
battle::Fighter fighterOf(const server::Player& player, int id)
{
    for (const Value& hero : player["heroes"].items()) {
        if (hero["hid"].toInt() != id)
            continue;
        battle::Fighter fighter{id, numberOf(hero["level"])};
        for (const auto& [skill, level] : hero["skill"].entries())
            fighter.skills[numberOf(skill)] = numberOf(level);
        return fighter;
    }
    return {id, numberOf(player["soldier_level"][concat(id)])};
}

// The city's hit points are the sum of what the player's buildings add to its defence.
battle::Army grownArmy(std::string_view nation)
{
    const server::Player player(server::makePlayer("100001", *server::sampleProfile("grown", nation), 0), 0);
    battle::Army army{.cityHp = static_cast<int>(player.sumOf(&BuildRow::Growth::cityDef))};
    for (const auto& [cell, unit] : player["cust_army_list"]["list"]["4"]["army"].entries())
        army.formation[numberOf(cell)] = fighterOf(player, numberOf(unit));
    return army;
}

/// Where it marks the most; soldiers go to the middle rows.
battle::Cast bestCast(const battle::Battle& fight, int place)
{
    const battle::Card& card = fight.hand().cards[place];
    const SkillModel skill(card.skill, card.level);
    battle::Cast best{place, {0, battle::fieldHeight / 2}};
    // Tries a grid of points and replaces the best only for strictly more marks, so the first of
    // equals wins. If no point marks anything, the card goes to the middle of the left edge.
    for (float x = 0; x <= battle::fieldWidth; x += 2 * gridCW)
        for (float y = gridCH; y < battle::fieldHeight; y += gridCH)
            if (battle::Aim seen = aim(fight, skill, fight.playerSide(), {x, y});
                seen.marked.size() > best.marked.size())
                best = {place, {x, y}, std::move(seen.marked)};
    return best;
}

/// A player who takes his cards in turn as soon as he can pay for them, and aims.
void playAimed(battle::Battle& fight, int& place)
{
    const battle::Card& card = fight.hand().cards[place];
    // Stays on a usable card that is too dear or was refused. Aiming is costly and comes last, so
    // it runs only when the energy suffices.
    const bool waits = card.state == battle::Card::State::usable &&
                       (fight.hand().energy < card.cost || !fight.give(bestCast(fight, place)));
    if (!waits)
        place = (place + 1) % static_cast<int>(fight.hand().cards.size());
}

enum class Play { none, automatic, aimed };

bool wins(const battle::Army& army, uint64_t seed, Play play)
{
    battle::Battle fight({army, army, TYPE_PK, seed});
    // Given for every way to play, so that the automatic is also switched off explicitly.
    std::ignore = fight.give(battle::SetAuto{play == Play::automatic});
    for (int place = 0; !fight.outcome(); fight.step())
        if (play == Play::aimed)
            playAimed(fight, place);
    return fight.outcome()->fightResult;
}

double winShare(Play play)
{
    const BenchTables tables;
    int won = 0, battles = 0;
    for (const char* nation : {"human", "elf", "orc"}) {
        const battle::Army army = grownArmy(nation);
        const int before = won;
        for (int seed = 1; seed <= seeds; ++seed, ++battles)
            won += wins(army, seed, play);
        logInfo(concat(nation, " wins ", won - before, " of ", seeds));
    }
    // Three nations with 40 seeds make 120 battles, so a single battle moves the share by less
    // than one percent.
    return static_cast<double>(won) / battles;
}

} // namespace

double skillsNoneWinShare() { return winShare(Play::none); }

double skillsAutoWinShare() { return winShare(Play::automatic); }

double skillsAimedWinShare() { return winShare(Play::aimed); }

} // namespace qv

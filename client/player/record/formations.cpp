/*
 * Keeps a player's attack formations, his defence and the guild's soldiers in stock. Changes to an
 * attack formation are stored at once and then sent through `save`; if that fails, the formation
 * is marked as unsaved and its number waits in the session until the listener set up by checkCust
 * sends it again. The defence is merely stored and announced here. The guild's soldiers in the
 * defence are not part of the stock, so the two are added up where the total is wanted.
 */
#include "client/player/record/formations.h"

#include "base/error.h"
#include "client/channel/http.h"
#include "client/channel/rpc_army.h"
#include "client/player/game_user.h"
#include "client/player/record/reading.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/session/session.h"

#include <algorithm>
#include <set>
#include <utility>

namespace qv::record
{

namespace
{
bool isSame(const Formation& a, const Formation& b)
{
    using std::ranges::is_permutation;
    // Buffs and exclusions may come in another order and still be the same, but repeats count: {1,
    // 2} equals {2, 1} and not {1, 1, 2}.
    return a.army == b.army && a.sociaty_army == b.sociaty_army && is_permutation(a.buff, b.buff) &&
           is_permutation(a.mutexHero, b.mutexHero) && is_permutation(a.mutexBuff, b.mutexBuff);
}

bool isFormation(int number) { return number >= 1 && number <= Formations::battleFormation; }

/// Attack formations that are sent again when the server answers.
struct FailedSaves {
    // A set, so a formation that failed twice is sent once, in the state it has by then.
    std::set<int> numbers;
};

/// False when none of them is left.
bool takeOne(std::vector<GuildGroup>& stock, GuildSoldier soldier)
{
    const auto group = std::ranges::find_if(
        stock, [&](const GuildGroup& one) { return one.soldier == soldier && one.count > 0; });
    if (group == stock.end())
        return false;
    if (--group->count == 0)
        stock.erase(group);
    return true;
}
} // namespace

const Formations::AttackFormation& Formations::getAtkFormation(int number) const
{
    // Static because a reference to it is returned. Reading number 0 or 5 thus gives an empty
    // formation, while changing one through attackFormation fails.
    static const AttackFormation none;
    return isFormation(number) ? attack_.list[static_cast<size_t>(number - 1)] : none;
}

Formations::AttackFormation& Formations::attackFormation(int number)
{
    ensure(isFormation(number), "there is no attack formation of that number");
    return attack_.list[static_cast<size_t>(number - 1)];
}

void Formations::checkCust(const Value& formations)
{
    const auto saveAgain = [this](const Event& event) {
        // The numbers stay in the session until an event says that the server does answer.
        if (!event["isAnswering"].toBool())
            return;
        // The set is emptied before anything is sent: a save that fails again joins a fresh set
        // and waits for the next answer. Formations that have been saved in the meantime are
        // skipped.
        for (const int number : std::exchange(session().get<FailedSaves>().numbers, {}))
            if (const AttackFormation formation = attackFormation(number); !formation.isSaved) {
                const int current = attack_.cur; // a battle may be using that one
                setEmbattleAndBuff(number, formation);
                attack_.cur = current;
            }
    };
    GameEvent::addEventListener(GameEvent::EVENT_SERVER_ANSWERS, {saves_, saveAgain});
    attack_ = {};
    if (const auto cur = static_cast<int>(checkint(formations["cur"])); isFormation(cur))
        attack_.cur = cur;
    // A row without `buff` holds no saved formation, perhaps just a name. It stays unsaved, so the
    // first setEmbattleAndBuff sends it even if nothing differs.
    for (const auto& [key, row] : entriesOf(formations["list"]))
        if (const auto number = static_cast<int>(checkint(key)); isFormation(number))
            attackFormation(number) = {readFormation(row), readText(row["name"]), row.has("buff")};
}

void Formations::setEmbattleAndBuff(int number, Formation formation)
{
    AttackFormation& stored = attackFormation(number);
    // This and the next line must read the old state before it is overwritten below.
    const bool isKnown = stored.isSaved && isSame(stored, formation);
    const bool mayLackName = !stored.isSaved && !stored.name.empty(); // what failed may have been a renaming
    attack_.cur = number;
    // Marked as saved before the server has answered, so that setting the same formation again
    // meanwhile sends nothing. A failure takes the mark back.
    stored = {std::move(formation), stored.name, true};
    if (isKnown)
        return;
    Value fields = writeFormation(stored);
    if (mayLackName)
        fields.set("name", stored.name);
    save(number, std::move(fields));
}

void Formations::setChangeEmbattle(int from, int to)
{
    AttackFormation& target = attackFormation(to);
    target.army = getAtkFormation(from).army;
    // Army and buffs are copied; the target keeps its name, its guild soldiers and its exclusions,
    // and just these two fields are sent.
    target.buff = getAtkFormation(from).buff;
    attack_.cur = to;
    const Value row = writeFormation(target);
    save(to, Value::map({{"army", row["army"]}, {"buff", row["buff"]}}));
}

void Formations::setNameEmbattle(int number, const std::string& name)
{
    attackFormation(number).name = name;
    save(number, Value::map({{"name", name}}));
}

void Formations::save(int number, Value fields)
{
    fields.set("id", number);
    // Runs later, when the formation may have changed, so it keeps the number and no copy of what
    // was sent.
    const auto failed = [this, number] {
        attackFormation(number).isSaved = false;
        session().get<FailedSaves>().numbers.insert(number);
    };
    RpcCode::onSaveAtkArmy(fields, {}, {saves_, failed});
}

void Formations::setDefArmy(Army army, GuildArmy guildArmy, std::optional<bool> isDef)
{
    defence_.army = std::move(army);
    defence_.sociaty_army = std::move(guildArmy);
    defence_.isDef = isDef.value_or(defence_.isDef);
    announceWithUid(GameEvent::EVENT_QV_DEF_ARMY_CHANGE);
}

void Formations::setDefArmyHandle(Army army, GuildArmy guildArmy, std::optional<bool> isDef)
{
    // By their states too: the editor has stored the same army before the server confirms it.
    for (const auto& [id, hero] : user().getHeroInfo()) {
        // A hero new to the defence becomes `home` whatever he was. One who stood there already
        // does so only from `normal`; any other state is kept. Who leaves goes back to `normal`
        // only from `home`.
        if (holds(army, id) && (hero->isNormal() || !holds(defence_.army, id)))
            hero->setState(HeroState::home);
        else if (!holds(army, id) && hero->isHome())
            hero->setState(HeroState::normal);
    }
    // Last, because the loop compares with the defence as it was.
    setDefArmy(std::move(army), std::move(guildArmy), isDef);
}

bool Formations::isEmptyArmy() const
{
    const auto defends = [this](const auto& hero) { return holds(defence_.army, hero.first); };
    // all_of is true for an empty list: without heroes, the free soldiers alone decide.
    return !user().checkSoldiersIsInFree() && std::ranges::all_of(user().getHeroInfo(), defends);
}

std::vector<GuildGroup> Formations::getCountryHelperList() const
{
    // Works on a copy: 3 of a kind in stock and 2 in the defence give 5, and the stock stays at 3.
    std::vector<GuildGroup> all = defArmyCountry_;
    for (const auto& [cell, soldier] : defence_.sociaty_army) {
        if (const auto group = std::ranges::find(all, soldier, &GuildGroup::soldier); group != all.end())
            ++group->count;
        else
            all.push_back({soldier, 1});
    }
    return all;
}

const GuildArmy& Formations::getCountryBuildArmy(int number) const
{
    return getAtkFormation(number).sociaty_army;
}

GuildArmy Formations::getCanUseCountryBuildArmy(int number) const
{
    // Taken from a copy, cell by cell. If three cells want a soldier of whom two are left, the
    // first two are filled and the third is missing from the result.
    std::vector<GuildGroup> stock = defArmyCountry_;
    GuildArmy filled;
    for (const auto& [cell, soldier] : getCountryBuildArmy(number))
        if (takeOne(stock, soldier))
            filled[cell] = soldier;
    return filled;
}

void Formations::clearCountryBuildArmy()
{
    // Takes one from the stock for each cell. A group that reaches 0 is erased before the next
    // cell, so a third cell finds nothing to take from a stock of two. The formation itself stays
    // for the next battle.
    for (const auto& [cell, soldier] : getCountryBuildArmy()) {
        for (GuildGroup& group : defArmyCountry_)
            if (group.soldier == soldier)
                --group.count;
        std::erase_if(defArmyCountry_, [](const GuildGroup& group) { return group.count <= 0; });
    }
}

} // namespace qv::record

/*
 * Answers who is fought, with what and where, for each type of battle. A table names for each type
 * the source of its army, heroes, levels, ids and name, and the getters switch on that source to
 * read from the opponent, the city or the session. What is derived from the opponent, the robot's
 * name and the corrected soldier levels, is worked out when he is set, in the constructor or in
 * swapOpponent, and must be worked out again whenever he changes.
 */
#include "client/battle/models/set_fight_world.h"

#include "client/player/game_user.h"
#include "client/player/record/reading.h"
#include "client/player/system_config.h"
#include "client/rules/building_values.h"
#include "client/rules/figure.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/session/session.h"
#include "client/runtime/values/robot_names.h"
#include "client/tables/config_help.h"
#include "client/tables/current.h"
#include "client/tables/item_ids.h"
#include "engine/engine.h"
#include "engine/store/key_value_store.h"

#include <algorithm>

namespace qv
{

namespace
{

// Used when the first opponent comes without a figure. After a swap the previous opponent's figure
// is kept instead.
constexpr int64_t defaultCityHp = 3000;
// The draw covers maps 1 and 2; map 3 can be had only by asking for it through setMapId.
constexpr int drawnMaps = 2;
constexpr int lastMap = 3;

/// Where a type takes one of its answers from.
enum Source {
    // The getters for armies, heroes, levels and the fight id answer this with an empty value.
    None,
    Given,     // the opponent
    Unchanged, // his soldiers' levels, without the rule for other nations
    City,      // the city that is fought over
    Holder,    // whoever holds that city
    Helper,    // whoever helps to defend it
    Slave,
    Player,
    Robot, // the name that was made up
    Tower,
};

// One row for each battle type, one column for each question. In TYPE_OCCUPY_SALVE, for example,
// the army is the city's, the heroes are the opponent's, the levels are those of the city's
// holder, and the fight id is the slave's. A column may only use sources that its getter handles,
// since the others end in that getter's default.
struct Sources {
    BattleType type;
    Source army, heroes, levels, fightId, worldId, name;
};

// clang-format off
constexpr Sources sourcesByType[] = {
    // type                    army    heroes  levels     fightId worldId name
    {TYPE_TRAIN,               Given,  Given,  Given,     Given,  Player, Holder},
    {TYPE_OCCUPY,              Given,  Given,  Given,     Given,  Given,  Holder},
    {TYPE_HELP_FRIEND,         Given,  Given,  Holder,    Holder, City,   Holder},
    {TYPE_EXPANDLAND,          Given,  Given,  Given,     None,   City,   Robot},
    {TYPE_TASK,                Given,  Given,  Given,     None,   City,   Robot},
    {TYPE_ARENA,               Given,  Given,  Given,     Given,  City,   Robot},
    {TYPE_HELPER,              Helper, Helper, None,      Helper, City,   City},
    {TYPE_PVE,                 Given,  Given,  Given,     None,   City,   Holder},
    {TYPE_PARADE,              None,   None,   Given,     None,   City,   Holder},
    {TYPE_COMPETITION,         Given,  None,   None,      None,   City,   Holder},
    {TYPE_HERO_TOWER,          Given,  Given,  Given,     Given,  Given,  Tower},
    {TYPE_ACTIVE_1,            Given,  Given,  Given,     None,   Given,  Holder},
    {TYPE_ACTIVE_2,            Given,  Given,  Given,     None,   Given,  Holder},
    {TYPE_OCCUPY_SALVE,        City,   Given,  Holder,    Slave,  City,   Holder},
    {TYPE_RESIST,              Given,  Given,  Given,     Holder, Player, Holder},
    {TYPE_MINERAL,             Given,  Given,  Given,     None,   City,   Holder},
    {TYPE_HEROFIGHT,           Given,  None,   None,      None,   City,   Holder},
    {TYPE_REALHEROFIGHT,       Given,  None,   None,      None,   City,   Holder},
    {TYPE_HEROFIGHTCHART,      Given,  None,   Given,     Given,  City,   Holder},
    {TYPE_SOCIATY_CITY,        Given,  Given,  Given,     Given,  City,   Holder},
    {TYPE_XMASFIGHT,           Given,  None,   Given,     Given,  City,   Holder},
    {TYPE_NULLFIGHT,           Given,  None,   None,      None,   Player, Holder},
    {TYPE_STONEFIGHT,          Given,  None,   Given,     Given,  City,   Holder},
    {TYPE_PK,                  Given,  Given,  Given,     Given,  City,   Holder},
    {TYPE_FOURWAR,             Given,  Given,  Given,     Given,  Player, City},
    {TYPE_SOCIATY,             Given,  None,   None,      None,   City,   Given},
    {TYPE_EXPEDITION,          Given,  Given,  Given,     None,   City,   Robot},
    {TYPE_GUIDE_BATTLE,        Given,  None,   Given,     None,   City,   Robot},
    {TYPE_REPLAY,              Given,  None,   None,      None,   City,   Holder},
    {TYPE_TEST,                Given,  Given,  Unchanged, None,   City,   Holder},
    {TYPE_GUIDE_BATTLE_RESIST, Given,  None,   Given,     None,   City,   Robot},
};
// clang-format on

const Sources& sourcesOf(BattleType type)
{
    const auto found = std::ranges::find(sourcesByType, type, &Sources::type);
    // A new battle type needs a row in the table before any getter is called for it.
    ensure(found != std::end(sourcesByType), "a battle of an unknown type");
    return *found;
}

// Adds one kind of bonus, chosen by the member pointer, over the levels of each building. A
// building listed with levels 2 and 3 adds its value at 2 and its value at 3. Each value is made a
// whole number before it is added, so fractions do not build up in the sum.
int64_t sumOfBonuses(const Opponent& opponent, PerLevel<double> BuildRow::Growth::*bonus)
{
    int64_t sum = 0;
    for (const auto& [building, levels] : opponent.bonusBuilds)
        for (const int64_t level : levels)
            sum += figureOf((BuildingValues(building).getConfig().growth.*bonus).at(level));
    return sum;
}

} // namespace

// The opponent's figures must be in place before the robot is named and the levels are corrected,
// because both steps read him. The type must be known too, since it decides whether they do
// anything.
setFightWorld::setFightWorld(BattleType type, Opponent opponent, std::shared_ptr<GameUser> city)
    : type_(type), opponent_(std::move(opponent)), city_(std::move(city))
{
    if (opponent_.cityHp <= 0)
        opponent_.cityHp = defaultCityHp;
    initMapIndex();
    nameRobot();
    levelForeignSoldiers();
}

// Without a city of its own the setup uses the player of the session, so callers always get a
// valid reference.
const GameUser& setFightWorld::city() const { return city_ ? *city_ : session().get<GameUser>(); }

std::string_view setFightWorld::getActiveTypeName() const
{
    if (!isActivity())
        return {};
    return isActive1() ? "summoner_trial" : "exploration";
}

// --- who is fought ---------------------------------------------------------------------------------------

std::string setFightWorld::get_fightId() const
{
    switch (sourcesOf(type_).fightId) {
    case Given:
        return opponent_.uid;
    case Holder:
        // If no city was given, the opponent himself is taken for the holder.
        return city_ ? city_->getOwnerId() : opponent_.uid;
    case Helper:
        return city().getHelperId();
    case Slave:
        return slaveUid;
    default:
        return {};
    }
}

std::string setFightWorld::get_worldId() const
{
    const Source source = sourcesOf(type_).worldId;
    if (source == Player)
        return UID();
    // The table uses only Player, City and Given in this column, so whatever is left here is the
    // opponent.
    return source == City ? city().getUid() : opponent_.uid;
}

std::string setFightWorld::getOwnerFightId() const
{
    // In a fight over a slave get_fightId() names the slave, so the owner has to come from the
    // city.
    return type_ == TYPE_OCCUPY_SALVE ? city().getOwnerId() : get_fightId();
}

std::string setFightWorld::getOppName() const
{
    switch (sourcesOf(type_).name) {
    case Given:
        return opponent_.sociatyName;
    case Tower:
        return ConfigHelp::getTipStr(1536);
    case City:
        return city_ ? city_->getName() : matchineName_;
    case Holder:
        // A robot has no owner name in the city's record, so the made-up name is shown for him
        // even when there is a city.
        return city_ && !opponent_.isRobot ? city_->getOwnerName() : matchineName_;
    default:
        return matchineName_;
    }
}

std::string setFightWorld::getShownName() const
{
    // A name that came with the opponent goes before what the table says.
    return opponent_.name.empty() ? getOppName() : opponent_.name;
}

std::string setFightWorld::getSociatyName() const
{
    // The name counts only together with an id, so a leftover name without one is not shown.
    return opponent_.mySociatyID.empty() ? "" : opponent_.sociatyName;
}

int64_t setFightWorld::getAtkCityLevel() const
{
    return std::max<int64_t>(ownPlayer().getMainCityBuildLevel(), 1);
}

int64_t setFightWorld::getDefCityLevel() const
{
    // In an activity the opponent has no city level of his own and is set equal to the player's.
    // Elsewhere an untold level of 0 becomes 1.
    return isActivity() ? getAtkCityLevel() : std::max<int64_t>(opponent_.cityLevel, 1);
}

void setFightWorld::nameRobot()
{
    if (!isOcc() || !opponent_.isRobot)
        return;
    // For the reports of battles, and for those who become slaves. The server counts robots up: older
    // names would only pile up.
    constexpr int64_t remembered = 200;
    Value names = Value::map();
    // A store that is empty or cannot be parsed gives no names, and the robot simply gets a new
    // one.
    const Value stored = parseJson(theStore().text("matchine_name")).valueOr({});
    // He meets the same one again after a battle that was called off.
    matchineName_ =
        stored.has(opponent_.uid) ? stored[opponent_.uid].toText() : ConfigHelp::getMatchineName();
    // Keeps the names of the player's slaves and of recent robots. For a robot with uid 9000007,
    // names above 8999807 stay and older ones go.
    for (const auto& [uid, name] : stored.entries())
        if (ownPlayer().getSlaveInfo(uid) || checkint(uid) > checkint(opponent_.uid) - remembered)
            names.set(uid, name);
    // Stands outside the loop because a robot met for the first time has no stored entry to copy.
    names.set(opponent_.uid, matchineName_);
    theStore().setText("matchine_name", writeJson(names));
}

// --- what he fights with ---------------------------------------------------------------------------------

Army setFightWorld::get_army() const
{
    switch (sourcesOf(type_).army) {
    case Given:
        return opponent_.army;
    case City:
        return city().getDefArmy();
    case Helper:
        return city().getHelper().army;
    default:
        return {};
    }
}

HeroEntries setFightWorld::heroLv() const
{
    const Source source = sourcesOf(type_).heroes;
    // The helper's heroes come in the server's form and are parsed on each call, so a caller with
    // many lookups should keep the result.
    if (source == Helper)
        return readHeroEntries(city().getHelper().heroes);
    return source == Given ? opponent_.heroes : HeroEntries();
}

SoldierLevels setFightWorld::soldierLv() const
{
    switch (sourcesOf(type_).levels) {
    case Given:
        // The corrected levels, not those that were told; only the test battles ask for the latter
        // through Unchanged.
        return fightSoldier_;
    case Unchanged:
        return opponent_.soldierLevels;
    case Holder:
        return city().ownerSoldierLv;
    default:
        return {};
    }
}

int64_t setFightWorld::getSoldierLvById(int64_t id) const
{
    const SoldierLevels levels = soldierLv();
    // 0 means that no level is known, which lineUp turns into level 1.
    return levels.contains(id) ? levels.at(id) : 0;
}

int64_t setFightWorld::getHeroLvById(int64_t id) const
{
    const HeroEntries heroes = heroLv();
    return heroes.contains(id) ? heroes.at(id).getLevel() : 0;
}

/// A player who has stolen soldiers of another nation fields them at the level of his own counterpart.
void setFightWorld::levelForeignSoldiers()
{
    // Starts from the told levels each time, so that a call after a swap carries nothing over from
    // the opponent before.
    fightSoldier_ = opponent_.soldierLevels;
    // In these battles the army was not put together by a player who could steal soldiers, so the
    // told levels hold.
    if (isTrain() || isHT() || isActivity() || (isOcc() && opponent_.isRobot))
        return;
    const std::string_view faction = FACTIONS.at(static_cast<size_t>(opponent_.nation_id));
    for (const auto& [cell, unit] : opponent_.army) {
        const SoldierRow* soldier = tableOf<SoldierRow>().find(unit);
        // Heroes have no row among the soldiers and fall out here too.
        if (!soldier || soldier->faction == faction)
            continue;
        for (const SoldierRow& own : tableOf<SoldierRow>()) {
            // The counterpart is the soldier of the opponent's own faction with the same
            // nation_contact.
            if (own.faction != faction || own.nation_contact != soldier->nation_contact)
                continue;
            // A counterpart without a level counts as 1. With a difference of 2, his level 7 gives
            // the stolen soldier 5, and a level of 1 or 2 gives 1. Only units of other factions
            // are written and only own ones are read, so the order of the cells does not change
            // the result.
            const int64_t level = fightSoldier_.contains(own.number) ? fightSoldier_.at(own.number) : 1;
            fightSoldier_[unit] =
                std::max<int64_t>(level - systemConfig().DIFF_FACTION_SOLDIER_LEVEL_DIFF, 1);
        }
    }
}

int64_t setFightWorld::maxHp() const { return isTestArmy() ? atk_city_hp : opponent_.cityHp; }

int64_t setFightWorld::getBuffRongYaoValue() const
{
    // A tenth of the city's figure, so 2000 gives 200, and nothing without the buff.
    return opponent_.buffs.contains(slaveOwnerBuff) ? checkint(static_cast<double>(maxHp()) / 10) : 0;
}

int64_t setFightWorld::gloryLevel() const
{
    return opponent_.buffs.contains(slaveOwnerBuff) ? opponent_.buffs.at(slaveOwnerBuff).level : 0;
}

BuildEntry setFightWorld::getBuildInfo(int64_t buildingId) const
{
    const auto entry = std::ranges::find(opponent_.buildInfo, buildingId, &BuildEntry::id);
    // A building without an entry is answered with the defaults, level 1 and summon 0, and not
    // with an error.
    return entry == opponent_.buildInfo.end() ? BuildEntry{.id = buildingId} : *entry;
}

int64_t setFightWorld::getDefBuildHpAddValue() const
{
    return sumOfBonuses(opponent_, &BuildRow::Growth::hpAdd);
}

int64_t setFightWorld::getDefBuildAttAddValue() const
{
    return sumOfBonuses(opponent_, &BuildRow::Growth::attAdd);
}

// --- where -----------------------------------------------------------------------------------------------

void setFightWorld::setMapId(int64_t map)
{
    // A number outside 1 to 3 is ignored and the map chosen before stays.
    if (map >= 1 && map <= lastMap)
        map_ = static_cast<int>(map);
}

void setFightWorld::initMapIndex()
{
    // These types are always fought on map 1; the others draw one when the setup is made. A swap
    // of the opponent does not draw again.
    const bool isFixed = isTrain() || isHT() || isGuideBattle() || isTestArmy();
    setMapId(isFixed ? 1 : theRandom().whole(1, drawnMaps));
}

// --- another opponent ------------------------------------------------------------------------------------

void setFightWorld::swapOpponent(const Value& answer)
{
    const std::string uid = record::readText(answer["oppUid"]);
    const bool isRobot = checkint(answer["isRobot"]) == 1;
    // The same field has two shapes: a robot's is one record, a player's is a list whose first row
    // is read.
    Opponent next = isRobot ? readArmyOpponent(answer["army"], uid) : readPlayerOpponent(answer["army"][0]);
    // The uid beside the army replaces the one that the reader took. It is the key under which
    // nameRobot stores a robot's name.
    next.uid = uid;
    next.isRobot = isRobot;
    next.cityLevel = figureOf(answer["mainCityLevel"]);

    // What the answer does not tell stays.
    if (next.cityHp <= 0)
        next.cityHp = opponent_.cityHp;
    if (next.cityLevel <= 0)
        next.cityLevel = opponent_.cityLevel;
    // Tested for absence and not for a sum of 0, so a reward that was told is never replaced.
    if (next.slave_arards.isNone())
        next.slave_arards = opponent_.slave_arards;

    // Only now may the old opponent go, since the lines above still read from him. The name and
    // the levels depend on the new one and come after.
    opponent_ = std::move(next);
    nameRobot();
    levelForeignSoldiers();
}

} // namespace qv

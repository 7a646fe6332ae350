/*
 * Makes a player's record from the server's whole one and brings it up to date from later parts.
 * create() checks uid and nation, then fills an empty player without raising events. update() and
 * baseInfoUpdate() take deltas, and the features' readers are told for the own player alone.
 * reloadCity() loads a second, temporary record and moves the city out of it.
 */
#include "client/player/game_user.h"

#include "client/player/record/fields.h"
#include "client/player/record/reading.h"
#include "client/player/record_readers.h"
#include "client/player/system_config.h"
#include "client/rules/figure.h"
#include "client/rules/limits.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/session/globals.h"

namespace qv
{

namespace
{
constexpr int nations = 3;

/// They are the same for all players, and come with the record of any.
void takeLevelCaps(const GameUser& player)
{
    globals().SKILL_MAX_LEVEL = static_cast<int>(topSkillLevel());
    // Without a main city the former cap for heroes stays.
    if (const record::Building city = player.getMainCityBuild())
        globals().HERO_MAX_LEVEL = atLevel(city->getConfig().growth.heroLevel, city->getLevelLimit());
}
} // namespace

void record::raise(std::string_view event, const Value& fields) { GameEvent::dispatchEvent(event, fields); }

Result<std::shared_ptr<GameUser>> GameUser::shellFor(const Value& record)
{
    const std::string uid = record::readText(record["uid"]);
    const int64_t nation = checkint(record["nation_id"]);
    if (uid.empty())
        return fail("the record of a player has no uid");
    if (nation < 0 || nation >= nations)
        return fail(concat("the record of player ", uid, " has the unknown nation ", nation));
    auto player = std::make_shared<GameUser>();
    player->setUid(uid);
    player->nation_id = static_cast<int>(nation);
    return player;
}

Result<std::shared_ptr<GameUser>> GameUser::create(const Value& record)
{
    Result<std::shared_ptr<GameUser>> made = shellFor(record);
    if (made) {
        GameUser& player = **made;
        player.isSilent_ = true;
        player.initData(record);
        player.isSilent_ = false;
    }
    return made;
}

void GameUser::initData(const Value& record)
{
    systemConfig().take(record["system_config"]); // the levels of soldiers depend on it
    record::takeFields(*this, record, record::Load);
    owner_maxHp = figureOf(record["owner_maxHp"]);
    if (isMine())
        checkCust(record["cust_army_list"]);
    initBuff(record["buff"]);
    createPrisonerCage();
    // Comes after the fields, because the cap for heroes is read from the main city.
    takeLevelCaps(*this);
}

void GameUser::update(const Value& updateData)
{
    GameEvent::raiseAfter([&] {
        // Kept before the fields are taken, which may overwrite it; the event is due only on a
        // real change.
        const std::string formerOwner = getOwnerId();
        record::takeFields(*this, updateData, record::Update);
        if (getOwnerId() != formerOwner)
            record::raise(GameEvent::EVENT_QV_MAIN_CITY_CHANGE, Value::map({{"uid", getUid()}}));
        checkBuff();
        // Last, so that a reader who looks at the record finds the delta already in it.
        if (isMine())
            tellReaders(&RecordReader::updated, updateData);
    });
}

void GameUser::baseInfoUpdate(const Value& baseData)
{
    GameEvent::raiseAfter([&] {
        record::takeFields(*this, baseData, record::Base);
        if (isMine())
            tellReaders(&RecordReader::baseUpdated, baseData);
    });
}

void GameUser::reloadCity(const Value& record)
{
    const Result<std::shared_ptr<GameUser>> loaded = create(record);
    // A refused record, or one of another player, leaves the city as it was.
    if (!loaded || (*loaded)->getUid() != getUid())
        return;
    takeCityOf(**loaded);
    setLandList(record["land_list"]);
    setBuildDefArmy((*loaded)->getDefBuilding());
    setIsAutoReplenish((*loaded)->getIsAutoReplenish());
    guide_info = (*loaded)->guide_info;
    setGuideSoldiers();
    // The heroes stay those of this record, while altars may have come from the temporary one, so
    // each altar is tied to its hero here again.
    for (const auto& [id, hero] : getHeroInfo())
        if (const record::Building altar = getBuildByBid(hero->getBid()))
            altar->setHero(hero);
}

} // namespace qv

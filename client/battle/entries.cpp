// The ways into battles whose opponent no search finds.

#include "base/text.h"
#include "client/battle/battle.h"
#include "client/battle/models/set_fight_world.h"
#include "client/battle/rpc_fight.h"
#include "client/channel/codec/command_codes.h"
#include "client/channel/question.h"
#include "client/channel/rpc_account.h"
#include "client/guide/models/guide_controller.h"
#include "client/player/game_user.h"
#include "client/player/record/reading.h"
#include "client/runtime/screen/scene_base.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/runtime/session/globals.h"
#include "client/tables/config_help.h"
#include "client/tables/current.h"
#include "client/tables/rows/army_row.h"

namespace qv
{

using ConfigHelp::getTipStr;

namespace
{

constexpr int forBattle = 4;      // the type of a player's record that holds his defence
constexpr int64_t guideEnemy = 4; // the row of "armyGuide" that is no nation's

void open(std::shared_ptr<setFightWorld> setup, std::string tag = {})
{
    app()->enterQvFightScene({.setup = std::move(setup), .tag = std::move(tag)});
}

/// The answer ends with the scene that asked.
void fetchCity(std::string uid, std::function<void(const Value& row)> fight)
{
    // Whatever comes back, `fight` runs only with a first row that is a map; otherwise the player
    // gets a tip and stays where he is.
    const auto fetched = [fight = std::move(fight)](const Value& rows) {
        if (rows[0].isMap())
            fight(rows[0]);
        else
            TipLayer::code("battle_no_opponent");
    };
    RpcCode_getUsersInfo({std::move(uid)}, forBattle, {.reply = {getRunningScene(), fetched}});
}

// Friends may duel, and so may members of one guild. Being in a guild is asked before the ids are
// compared, so that the ids of two players without one do not count as a match. A player who is
// not known here can pass only as a friend.
bool mayDuel(const std::string& uid)
{
    const GameUser& me = ownPlayer();
    const std::shared_ptr<GameUser> other = playerOf(uid);
    return me.isMyFriend(uid) ||
           (other && me.isInSociaty() && other->getMySociatyId() == me.getMySociatyId());
}

Army armyOf(const ArmyGuideRow& row)
{
    Army army;
    // The place in the list is the number of the cell, so empty entries are counted too: 0, 5, 0,
    // 7 puts 5 on cell 1 and 7 on cell 3.
    for (int cell = 0; const int unit : row.army[0]) {
        if (unit > 0)
            army[cell] = unit;
        ++cell;
    }
    return army;
}

/// `attackers` come against the player's own city, whoever defends it.
void openGuideBattle(BattleType type, const ArmyGuideRow& attackers, Army defenders)
{
    // The player himself is entered as the opponent, since it is his city that is attacked. His
    // portrait, level, nation and buildings are his own, while the city's health and the soldiers'
    // levels come from the row.
    const GameUser& me = ownPlayer();
    Opponent opponent{.uid = UID(),
                      .name = getTipStr("guide_strangers"),
                      .portrait = me.getPortrait(),
                      .level = me.getLevel(),
                      .nation_id = me.getNationId(),
                      .cityHp = attackers.city_blood,
                      .army = std::move(defenders),
                      .builds = me.getDefBuilding()};
    for (const auto& [soldier, level] : attackers.slevel)
        opponent.soldierLevels[checkint(soldier)] = level;

    const auto setup = std::make_shared<setFightWorld>(type, std::move(opponent), playerOf(UID()));
    // The setup keeps a pointer to the row, so `attackers` must be a row that outlives the battle,
    // as those of the table do, and not a local copy.
    setup->guideInfo = &attackers;
    // The attackers go here, apart from the defenders in opponent.army.
    setup->loopArmy = armyOf(attackers);
    open(setup, "guide");
}

} // namespace

void friendPK(std::string_view id)
{
    // The answer comes later, when the text behind `id` may be gone, so the callback takes a
    // string of its own.
    const std::string uid(id);
    if (uid == UID())
        return;
    // Asked before anything is sent, so a refused duel costs no request.
    if (!mayDuel(uid))
        return TipLayer::code("battle_duel_friends_only");
    fetchCity(uid, [uid](const Value& row) {
        Opponent opponent = readPlayerOpponent(row);
        opponent.uid = uid; // his defence does not name him
        const std::shared_ptr<GameUser> visited = playerOf(uid);
        // The portrait in the record goes first, and the known player's just fills a gap. With the
        // city's health below it is the other way round: a known value above 0 replaces the one in
        // the record.
        if (visited && opponent.portrait.empty())
            opponent.portrait = visited->getPortrait();
        if (visited && visited->get_maxHp() > 0)
            opponent.cityHp = visited->get_maxHp();
        opponent.helpArmy.clear(); // guilds keep out of duels
        open(std::make_shared<setFightWorld>(TYPE_PK, std::move(opponent), visited));
    });
}

void onAntiFight()
{
    // In this step of the tutorial the enemy comes from the table, so no city is fetched.
    if (guideController().isInStep(GuideType::pressRevolt))
        return onStartGuideBattleResisHandle();
    fetchCity(ownPlayer().getOwnerId(), [](const Value& row) {
        // An owner who is the player himself means that the city is free and there is nobody to
        // fight, so he goes to the main scene with a message.
        if (row["owner_id"].toText() == UID())
            return app()->enterQvMainScene(Value::map({{"error_msg", "fcec0108"}}));
        Opponent owner = readPlayerOpponent(row);
        // The record may leave out the owner's id; the one that was asked for stands in.
        owner.uid = row.has("owner_id") ? record::readText(row["owner_id"]) : ownPlayer().getOwnerId();
        owner.portrait = record::readName(row["owner_portrait"]);
        owner.helpArmy.clear();
        open(std::make_shared<setFightWorld>(TYPE_RESIST, std::move(owner)));
    });
}

void onHeroTowerBattle(int64_t floor, Callback<> onFetched)
{
    const auto fetched = [floor, onFetched](const Value& answer) {
        // Without an army neither onFetched nor the battle follows, just a tip.
        if (!answer["army"].isMap())
            return TipLayer::code("battle_no_opponent");
        Opponent garrison = readArmyOpponent(answer["army"], concat(floor));
        garrison.name = formatText(getTipStr("trial_floor"), floor);
        const auto setup = std::make_shared<setFightWorld>(TYPE_HERO_TOWER, std::move(garrison));
        // The trial is read from the whole answer, not from the army within it.
        setup->trial = HeroTrial(answer);
        // The caller hears of it before the scene changes, while its own scene is still the
        // running one.
        onFetched();
        open(setup);
    };
    Http::ask(RpcCode::ACT_HERO_TOWN_GET_ARMY, Value::map({{"id", floor}}),
              {.reply = {getRunningScene(), fetched}});
}

void onActive1BattleHandle(std::string_view kind, int64_t stage, Callback<> onFetched)
{
    // The choice of type below takes whatever is not "exploration" for the summoner's trial, so
    // other names must stop here.
    ensure(kind == "summoner_trial" || kind == "exploration", "an activity without battles");
    const BattleType type = kind == "exploration" ? TYPE_ACTIVE_2 : TYPE_ACTIVE_1;
    // The name is looked up now and stored, as `kind` is a view and may not last until the answer.
    const auto fetched = [type, stage, name = getTipStr(kind), onFetched](const Value& record) {
        Opponent army = readArmyOpponent(record, "active_1");
        army.name = name;
        if (type == TYPE_ACTIVE_1)
            army.builds.clear(); // it attacks
        const auto setup = std::make_shared<setFightWorld>(type, std::move(army));
        setup->tid = stage;
        onFetched();
        open(setup);
    };
    RpcCode::getActiveBattleData(std::string(kind), stage, {getRunningScene(), fetched});
}

void onStartGuideBattleHandle()
{
    // The player's own defence stands against the row that belongs to no nation.
    openGuideBattle(TYPE_GUIDE_BATTLE, *tableOf<ArmyGuideRow>().find(guideEnemy), ownPlayer().getDefArmy());
}

void onStartGuideBattleResisHandle()
{
    const auto& rows = tableOf<ArmyGuideRow>();
    // The sides are swapped here: the row of the player's nation attacks, and the army of the row
    // without a nation defends.
    openGuideBattle(TYPE_GUIDE_BATTLE_RESIST, *rows.find(ownPlayer().getNationId()),
                    armyOf(*rows.find(guideEnemy)));
}

} // namespace qv

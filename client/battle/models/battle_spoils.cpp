/*
 * Applies a finished battle to the player's own records, using the outcome and the server's
 * answer. Losses and the heroes' whereabouts come first, then the tally of training battles, and
 * last a city occupied or a master shaken off. Those two also send an event that names the city
 * changed.
 */
#include "client/battle/models/battle_spoils.h"

#include "client/battle/models/set_fight_world.h"
#include "client/battle/rules/outcome.h"
#include "client/player/game_user.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/session/globals.h"

namespace qv
{

namespace
{

// Only an occupation adds "slaveUid", so listeners must expect it to be missing.
void announceCity(const std::string& uid, const setFightWorld& setup)
{
    Value fields = Value::map({{"uid", uid}, {"fightStatus", setup.getType()}});
    if (setup.isOcc())
        fields.set("slaveUid", setup.get_fightId());
    GameEvent::dispatchEvent(GameEvent::EVENT_QV_MAIN_CITY_CHANGE, fields);
}

/// The cages are the answer's.
void occupy(const setFightWorld& setup, const Value& answer)
{
    GameUser& me = ownPlayer();
    // The answer names the owner under "1"; the player's own id or 0 counts as the player. The
    // visited city is changed only if it is the one fought over, and the event below goes out in
    // either case.
    if (const Value& owner = answer["1"]; owner.toText() == UID() || owner == 0) {
        if (const auto visited = playerOf(VISIT_UID()); visited && visited->getUid() == setup.get_worldId()) {
            visited->setOwnerId(UID());
            visited->ownerName = me.getName();
        }
        me.addOcc(setup.get_fightId());
        me.checkBuff();
    }
    announceCity(VISIT_UID().empty() ? UID() : VISIT_UID(), setup);
}

void breakFree(const setFightWorld& setup, const Value& answer)
{
    GameUser& me = ownPlayer();
    if (checkint(answer["ret"]) == 1)
        me.setOwnerId(UID());
    // The list is cleared whatever "ret" says; only the change of owner depends on it.
    me.setMySlave({});
    announceCity(UID(), setup);
    if (const auto visited = playerOf(VISIT_UID())) {
        visited->removeOcc(answer["1"]);
        announceCity(VISIT_UID(), setup);
    }
}

} // namespace

// Ordinary soldiers have no hero record and pass through untouched. A hero who is already down
// keeps the rebirth time he has.
void mourn(const setFightWorld& setup, int64_t unit)
{
    if (setup.isPK() || setup.isHT() || setup.isTutorial())
        return;
    if (const record::Hero hero = ownPlayer().getHeroInfo(unit); hero && hero->checkIsLive())
        hero->resetRebornTime();
}

// An invalid battle changes nothing, and neither does the tutorial. The result is read as the
// player's, also when he defends; only the choice of army depends on the side.
void takeSpoils(const setFightWorld& setup, const battle::Outcome& outcome, const Value& answer)
{
    if (outcome.invalid || setup.isTutorial())
        return;
    GameUser& me = ownPlayer();
    const battle::ArmyResult& own = setup.playerDefends() ? outcome.defender : outcome.attacker;
    const bool won = outcome.fightResult;

    for (const battle::Loss& loss : own.losses) {
        mourn(setup, loss.soldierId);
        // The fallen are placed at home, even if the battle was won abroad.
        me.setHeroPos(loss.soldierId, UID());
    }
    // Survivors stay in the city only after a won occupation, and not if the answer's
    // "releaseSlave" is 1; otherwise they go home.
    const bool heroesStay = won && setup.isOcc() && checkint(answer["releaseSlave"]) != 1;
    for (const auto& [cell, unit] : own.survivors)
        me.setHeroPos(unit, heroesStay ? setup.get_worldId() : UID());

    if (setup.isTrain()) {
        me.battleAll += 1;
        me.battleWin += won ? 1 : 0;
    }
    if (won && setup.isOcc())
        occupy(setup, answer);
    if (won && setup.isResist())
        breakFree(setup, answer);
}

} // namespace qv

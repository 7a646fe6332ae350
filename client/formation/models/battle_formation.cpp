#include "client/formation/models/battle_formation.h"

#include "client/battle/models/set_fight_world.h"
#include "client/battle/rules/unit_config.h"
#include "client/modes/models/hero_town_model.h"
#include "client/player/game_user.h"
#include "engine/store/key_value_store.h"

namespace qv::formation
{

namespace
{

std::string defenceKey() { return "default_def_army_" + ownPlayer().getUid(); }

int64_t usesFromRelics(int64_t itemId)
{
    int64_t uses = 0;
    for (const auto& [id, relic] : HeroTownModel::getInstance().getBoxItemModel())
        if (relic.getItem() == itemId)
            uses += relic.getCarryNum();
    return uses;
}

void joinHeroTown(FormationStock& stock, const HeroTrial& trial)
{
    for (StockEntry& entry : stock.entries)
        if (entry.piece.isHero()) {
            const HeroTrial::Life life = trial.isHeroTownHeroLive(entry.piece.id);
            const bool isForGood = life.secondsLeft == HeroTrial::deadForGood;
            entry.absence = life.isAlive ? Absence::None : isForGood ? Absence::DeadForGood : Absence::Dead;
        }
    for (const auto& [id, hero] : trial.getTrialHeroesHandle())
        stock.add({Piece::unit(id, hero->getLevel(), true)});

    std::vector<BattleItem> items;
    for (const ItemModel& lent : trial.getTrialBattleItems())
        items.push_back(BattleItem::of(lent));
    stock.items.insert(stock.items.begin(), items.begin(), items.end());
    for (BattleItem& item : stock.items)
        item.uses += usesFromRelics(item.id);
}

} // namespace

Stance stanceIn(const setFightWorld& setup) { return setup.isActive1() ? Stance::Defence : Stance::Attack; }

bool hasCountdown(const setFightWorld& setup)
{
    return !(setup.isTrain() || setup.isPK() || setup.isTestArmy() || setup.isActivity() || setup.isHT());
}

bool offersNextOpponent(const setFightWorld& setup) { return setup.isOcc() && !setup.isRevenge; }

FormationStock stockFor(const setFightWorld& setup)
{
    FormationStock stock = FormationStock::idleOf(ownPlayer());
    if (setup.isHT())
        joinHeroTown(stock, setup.trial);
    return stock;
}

StoredFormation storedFor(const setFightWorld& setup, int number)
{
    if (stanceIn(setup) == Stance::Defence)
        return FormationCodec::defenceFrom(theStore().text(defenceKey()));
    return {ownPlayer().getAtkFormation(number)};
}

void keepForBattle(setFightWorld& setup, const StoredFormation& formation)
{
    if (stanceIn(setup) == Stance::Defence) {
        setup.activeInfo = {formation.army, formation.build};
        theStore().setText(defenceKey(), FormationCodec::textOf(formation));
        return;
    }
    setup.trial.setTrialHeroInEmbattle(formation.mutexHero);
    setup.trial.setTrialInBattleItems(formation.mutexBuff);
    ownPlayer().setEmbattleAndBuff(GameUser::battleFormation, formation);
}

FormationBoard opponentBoard(const setFightWorld& setup)
{
    const auto unitOf = [&setup](int64_t id) {
        return Piece::unit(id,
                           Piece::unit(id).isHero() ? setup.getHeroLvById(id) : setup.getSoldierLvById(id));
    };
    const auto buildingOf = [&setup](int64_t id) {
        return Piece::building(id, setup.getBuildInfo(id).level);
    };
    const Stance stance = stanceIn(setup) == Stance::Attack ? Stance::Defence : Stance::Attack;
    return FormationCodec::boardOf(stance, setup.get_army(), setup.getBuilds(), unitOf, buildingOf);
}

int64_t bossHp(const setFightWorld& setup)
{
    int64_t hp = 0;
    for (const FormationBoard board = opponentBoard(setup); const PlacedUnit& unit : board.units())
        if (unit.piece.id == battle::activeBossId)
            hp += HeroValues(battle::activeBossId, unit.piece.level).hp();
    return hp;
}

} // namespace qv::formation

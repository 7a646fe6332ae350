/*
 * Copies what the player could place into one list of entries and his battle items into another.
 * Both builders run stockOf(), whose flag decides whether heroes in the city's defence count as
 * absent and which guild list is read; withDefenceOf() then adds the soldiers who stand in that
 * defence. Pieces enter through add(), which merges equal ones, so find() can stop at the first
 * match.
 */
#include "client/formation/models/formation_stock.h"

#include "client/player/game_user.h"

#include <algorithm>

namespace qv::formation
{

namespace
{
constexpr int leastGuildColumns = 2;

// The first reason that applies wins, so a dead hero is Dead even while his defence is edited.
// Standing in the defence counts only when something else is edited.
Absence absenceOf(const HeroModel& hero, const GameUser& player, bool editsDefence)
{
    if (!hero.checkIsLive())
        return Absence::Dead;
    if (hero.isRewardOffer())
        return Absence::OnBounty;
    const bool defends = hero.isHome() || player.checkHeroIsInTeam(hero.getId());
    return defends && !editsDefence ? Absence::AtHome : Absence::None;
}

FormationStock stockOf(const GameUser& player, bool editsDefence)
{
    FormationStock stock;
    // Absent heroes get an entry too, with their reason, so that a list can still show them.
    for (const auto& [id, hero] : player.getCanUseHeroInfo())
        stock.add({Piece::unit(id, hero->getLevel()), 1, absenceOf(*hero, player, editsDefence)});
    for (const auto& [id, soldiers] : player.getSoldiers())
        stock.add({Piece::unit(id, player.getStealSoldiersLv(id)), soldiers.getNum()});
    for (const auto& [soldier, count] :
         editsDefence ? player.getCountryHelperList() : player.getCountryBuildHelperAction())
        stock.add({Piece::guildSoldier(soldier.id, soldier.level), count});

    // A formation names a building by its kind, so it holds one of each.
    for (const record::Building& building : player.getFightDefBuilds())
        if (const Piece piece = Piece::building(building->getBid(), building->getLevel()); !stock.find(piece))
            stock.add({piece});

    for (const auto& [id, item] : player.getItems())
        if (item.getIsBatuse() && item.getItemNum() > 0 && (item.isBuff() || item.isSkill()))
            stock.items.push_back(BattleItem::of(item));
    // The partition is stable, so potions keep their order among themselves, and so do the others.
    std::ranges::stable_partition(stock.items, &BattleItem::isPotion);
    return stock;
}
} // namespace

BattleItem BattleItem::of(const ItemModel& item)
{
    return {.id = item.getId().toInt(),
            .isHeroTown = item.getIsHeroTown(),
            .isPotion = item.isBuff(),
            .owned = item.getItemNum(),
            .uses = std::min(item.getItemNum(), item.getCanUseNum())};
}

FormationStock FormationStock::idleOf(const GameUser& player) { return stockOf(player, false); }

FormationStock FormationStock::withDefenceOf(const GameUser& player)
{
    FormationStock stock = stockOf(player, true);
    // A unit counts as one for each cell that names it, on top of the idle ones: 24 idle and two
    // in the defence make 26. Heroes are skipped because stockOf() has them already and they would
    // be owned twice.
    for (const auto& [cell, id] : player.getDefArmy())
        if (const Piece piece = Piece::unit(id, player.getStealSoldiersLv(id)); !piece.isHero())
            stock.add({piece});
    return stock;
}

const StockEntry* FormationStock::find(const Piece& piece) const
{
    for (const StockEntry& entry : entries)
        if (entry.piece.isSame(piece))
            return &entry;
    return nullptr;
}

void FormationStock::add(const StockEntry& entry)
{
    for (StockEntry& known : entries)
        if (known.piece.isSame(entry.piece)) {
            // Only the number is added; the level and absence of the first entry stay.
            known.owned += entry.owned;
            return;
        }
    // A piece without a width could never fit on a board, so it gets no entry.
    if (entry.piece.width > 0)
        entries.push_back(entry);
}

int guildColumnsOf(const GameUser& player, Stance stance)
{
    const record::Building hall = player.getCountryBuild();
    // A player without that building still gets two columns.
    return hall ? hall->getCountryHelpLine(stance == Stance::Defence) : leastGuildColumns;
}

} // namespace qv::formation

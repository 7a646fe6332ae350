#pragma once

#include "client/formation/models/piece.h"

#include <vector>

namespace qv
{
class GameUser;
class ItemModel;
} // namespace qv

namespace qv::formation
{

/// Why a hero cannot be placed.
enum class Absence { None, Dead, DeadForGood, OnBounty, AtHome };

struct StockEntry {
    Piece piece;
    int64_t owned = 1; // with those on the board
    Absence absence = Absence::None;
};

/// A potion or a scroll.
struct BattleItem {
    static BattleItem of(const ItemModel& item);

    int64_t id = 0;
    bool isHeroTown = false;
    bool isPotion = false;
    int64_t owned = 0;
    int64_t uses = 0; // in one battle

    bool isSame(const BattleItem& other) const { return id == other.id && isHeroTown == other.isHeroTown; }
};

/// A copy of all that the player could place. Placing takes nothing from it: what is left is reckoned from
/// the board, so nothing can get lost or be counted twice.
struct FormationStock {
    /// His idle soldiers and those of the guild, his heroes, defence buildings and battle items.
    static FormationStock idleOf(const GameUser& player);
    /// The same with all who stand in his city's defence, for editing that.
    static FormationStock withDefenceOf(const GameUser& player);

    /// nullptr for what he lacks.
    const StockEntry* find(const Piece& piece) const;
    /// Makes it one more entry, or adds to the one that is there.
    void add(const StockEntry& entry);

    std::vector<StockEntry> entries;
    std::vector<BattleItem> items; // those of the hero town first, then potions before scrolls
};

/// How many columns his guild's building opens to the guild's soldiers.
int guildColumnsOf(const GameUser& player, Stance stance);

} // namespace qv::formation

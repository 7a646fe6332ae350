#pragma once

#include "client/formation/models/formation_board.h"
#include "client/formation/models/item_slots.h"

namespace qv::formation
{

/// Which soldiers a list shows, by whom they can hit.
enum class Reach { Any, Ground, GroundAndAir };

/// A formation while it is edited: board, item slots and the stock that they draw on. It is a copy, so giving
/// it up changes nothing, and it never holds more than the stock covers.
class FormationDraft
{
public:
    FormationDraft(Stance stance, int guildColumns, FormationStock stock);

    const FormationBoard& board() const { return board_; }
    const FormationStock& stock() const { return stock_; }
    const ItemSlots& items() const { return items_; }
    ItemSlots& items() { return items_; }

    /// How many are not on the board.
    int64_t left(const Piece& piece) const;
    /// A hero whose twin, lent or his own, stands on the board.
    bool isLocked(const Piece& piece) const;
    bool isHeroFull() const { return board_.count(Piece::Kind::Hero) >= heroLimit; }
    bool canPlace(const Piece& piece) const;
    /// Those of which some are left: soldiers from small to large, heroes who are here before those away.
    std::vector<StockEntry> offer(Piece::Kind kind, Reach reach = Reach::Any) const;

    /// Answers 0, and changes nothing, when he cannot place it or it does not fit there.
    UnitKey place(const Piece& piece, Cell cell);
    void move(UnitKey key, Cell cell) { board_.move(key, cell); }
    void remove(UnitKey key) { board_.remove(key); }
    /// The board and the slots.
    void clear();
    /// What he owns has changed. All stays that the new stock covers; of too many the last placed go.
    void restock(FormationStock stock);

private:
    FormationBoard board_;
    FormationStock stock_;
    ItemSlots items_;
};

} // namespace qv::formation

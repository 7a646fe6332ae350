/*
 * Puts the stock in front of the board: place() goes through canPlace() and fits() before the
 * board changes. What is left is computed as owned minus standing, so placing and removing need no
 * bookkeeping. restock() can therefore swap the stock first and then take off what is no longer
 * covered; left() may be negative only until that is done.
 */
#include "client/formation/models/formation_draft.h"

#include "client/rules/row_or_blank.h"
#include "client/tables/rows/soldier_row.h"

#include <algorithm>
#include <tuple>

namespace qv::formation
{

namespace
{
bool reaches(const Piece& soldier, Reach reach)
{
    const int aSky = rowOrBlank<SoldierRow>(soldier.id).aSky;
    // The match is exact: Ground leaves out those with 2, and a soldier with neither 1 nor 2 shows
    // under Any alone.
    return reach == Reach::Any || aSky == (reach == Reach::Ground ? 1 : 2);
}

auto placeInList(const StockEntry& entry)
{
    // The group outweighs the rest, and Dead shares group 0 with None. Then own heroes precede
    // those of the hero town, and a 1 x 1 soldier precedes a 2 x 2 one.
    const int group = entry.absence == Absence::AtHome ? 2 : entry.absence == Absence::OnBounty ? 1 : 0;
    const Piece& piece = entry.piece;
    return std::tuple(group, piece.isHeroTown, piece.width * piece.height, piece.id, piece.level);
}
} // namespace

FormationDraft::FormationDraft(Stance stance, int guildColumns, FormationStock stock)
    : board_(stance, guildColumns), stock_(std::move(stock))
{
}

int64_t FormationDraft::left(const Piece& piece) const
{
    const StockEntry* entry = stock_.find(piece);
    return (entry ? entry->owned : 0) - board_.count(piece);
}

bool FormationDraft::isLocked(const Piece& piece) const
{
    Piece twin = piece;
    twin.isHeroTown = !piece.isHeroTown;
    return board_.count(twin) > 0;
}

bool FormationDraft::canPlace(const Piece& piece) const
{
    // The order matters: a piece that the stock lacks has at most 0 left, so find() cannot answer
    // nullptr behind this test.
    if (left(piece) <= 0 || stock_.find(piece)->absence != Absence::None)
        return false;
    return !piece.isHero() || (!isHeroFull() && !isLocked(piece));
}

std::vector<StockEntry> FormationDraft::offer(Piece::Kind kind, Reach reach) const
{
    std::vector<StockEntry> offered;
    for (const StockEntry& entry : stock_.entries)
        if (entry.piece.kind == kind && left(entry.piece) > 0 && reaches(entry.piece, reach))
            offered.push_back(entry);
    std::ranges::sort(offered, {}, placeInList);
    return offered;
}

UnitKey FormationDraft::place(const Piece& piece, Cell cell)
{
    if (!canPlace(piece) || !board_.fits(piece, cell))
        return 0;
    // The stock's own piece goes on the board, so the caller's level does not matter.
    return board_.put(stock_.find(piece)->piece, cell);
}

void FormationDraft::clear()
{
    board_.clear();
    items_.clear();
}

void FormationDraft::restock(FormationStock stock)
{
    stock_ = std::move(stock);
    // A copy, because remove() changes the board's vector during the walk. Going backwards takes
    // the last placed first and stops as soon as the rest is covered: of ten with two owned, eight
    // go. A unit without a stock entry has less than 0 left, so find() is not asked for it.
    const std::vector<PlacedUnit> units = board_.units();
    for (auto unit = units.rbegin(); unit != units.rend(); ++unit)
        if (left(unit->piece) < 0 || stock_.find(unit->piece)->absence != Absence::None)
            board_.remove(unit->key);
    items_.restock(stock_.items);
}

} // namespace qv::formation

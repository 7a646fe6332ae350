/*
 * Translates between boards and the stored, sent and kept forms of a formation. A stored army cell
 * is row * gridNW + column in an attack's columns, so a defence's army is mirrored on reading and
 * again on storing, while guild cells and building rows are not. Reading drops hidden units first
 * and then places the rest one by one where the board is still free, so the earlier of two rivals
 * stays. load() also depends on what the draft's stock allows, whereas boardOf() asks no stock.
 */
#include "client/formation/models/formation_codec.h"

#include "client/battle/rules/board.h"

#include <algorithm>

namespace qv::formation
{

namespace
{
int64_t idOf(int64_t unit) { return unit; }
int64_t idOf(const GuildSoldier& soldier) { return soldier.id; }

// Works on a copy reduced to plain ids, because the battle check knows nothing else, and then
// erases from the original the cells that did not survive. That way guild soldiers keep their
// levels. Cells out of range and ids without a width never enter the copy, so they are erased too.
template <class Cells>
Cells withoutHidden(Cells cells, Grid grid)
{
    const int end = (grid == Grid::Guild ? guildGridColumns : gridNW) * gridNH;
    std::map<int, int> ids;
    for (const auto& [cell, content] : cells)
        if (cell >= 0 && cell < end && Piece::unit(idOf(content)).width > 0)
            ids[cell] = static_cast<int>(idOf(content));
    ids = battle::checkArmyInLow(std::move(ids), grid == Grid::Guild);
    std::erase_if(cells, [&ids](const auto& cell) { return !ids.contains(cell.first); });
    return cells;
}

/// From the stored column to the one on the board, and back.
int mirrored(Stance stance, int column, const Piece& piece)
{
    // The width counts because a cell names the lower left corner: a piece two wide at stored
    // column 3 of ten goes to 10 - 3 - 2 = 5, and the same sum takes 5 back to 3.
    return stance == Stance::Attack ? column : gridNW - column - piece.width;
}

Cell cellOnBoard(Stance stance, int stored, const Piece& piece)
{
    return {mirrored(stance, stored % gridNW, piece), stored / gridNW};
}

// Needed before placing, since put() would send away those who stand there instead of giving way
// to them.
bool isFree(const FormationBoard& board, const Piece& piece, Cell cell)
{
    return board.fits(piece, cell) && board.under(piece, cell).empty();
}

bool contains(const std::vector<int64_t>& ids, int64_t id) { return std::ranges::count(ids, id) > 0; }

// A refusal by the draft is not reported; the unit is just left out.
void placeIfFree(FormationDraft& draft, const Piece& piece, Cell cell)
{
    if (isFree(draft.board(), piece, cell))
        draft.place(piece, cell);
}

void loadArmy(FormationDraft& draft, const StoredFormation& stored)
{
    int heroes = 0; // also those who cannot come
    for (const auto& [cell, id] : FormationCodec::checkArmyInLow(stored.army)) {
        const Piece lent = Piece::unit(id, 1, true);
        // A hero listed in mutexHero comes as the lent one if the stock has that one, else as the
        // player's own.
        const Piece piece =
            contains(stored.mutexHero, id) && draft.stock().find(lent) ? lent : Piece::unit(id);
        // The count goes up before the stock is asked, so with a limit of three a fourth hero
        // stays out even when the first turns out to be missing. Soldiers never reach the
        // increment.
        if (!piece.isHero() || ++heroes <= heroLimit)
            placeIfFree(draft, piece, cellOnBoard(draft.board().stance(), cell, piece));
    }
}

void loadItems(FormationDraft& draft, const StoredFormation& stored)
{
    for (const int64_t id : stored.buff) {
        const BattleItem* best = nullptr;
        for (const BattleItem& item : draft.stock().items)
            if (item.id == id && (!best || item.isHeroTown == contains(stored.mutexBuff, id)))
                best = &item;
        if (best)
            draft.items().append(*best);
    }
    draft.items().choose(0);
}
} // namespace

Army FormationCodec::checkArmyInLow(const Army& army) { return withoutHidden(army, Grid::Army); }

void FormationCodec::load(FormationDraft& draft, const StoredFormation& stored)
{
    // Has to come first: units still on the board would block cells and count against what is left
    // in the stock.
    draft.clear();
    loadArmy(draft, stored);
    for (const auto& [cell, soldier] : withoutHidden(stored.sociaty_army, Grid::Guild))
        placeIfFree(draft, Piece::guildSoldier(soldier.id, soldier.level),
                    {cell % guildGridColumns, cell / guildGridColumns});
    for (const auto& [row, id] : stored.build)
        placeIfFree(draft, Piece::building(id, 1), {0, row});
    // Stored items are ignored for a defence, whose slots stay empty after the clear().
    if (draft.board().stance() == Stance::Attack)
        loadItems(draft, stored);
}

StoredFormation FormationCodec::store(const FormationDraft& draft)
{
    StoredFormation stored;
    for (const auto& [key, piece, cell] : draft.board().units()) {
        if (piece.grid() == Grid::Buildings)
            stored.build[cell.row] = piece.id;
        else if (piece.grid() == Grid::Guild)
            stored.sociaty_army[cell.row * guildGridColumns + cell.column] = {piece.id, piece.level};
        else
            stored.army[cell.row * gridNW + mirrored(draft.board().stance(), cell.column, piece)] = piece.id;
        if (piece.isHeroTown)
            stored.mutexHero.push_back(piece.id);
    }
    // Empty slots are skipped, so the list does not tell which slot an item lay in; loading
    // assigns slots afresh.
    for (size_t slot = 0; slot < ItemSlots::count; ++slot)
        if (const std::optional<BattleItem>& item = draft.items()[slot]) {
            stored.buff.push_back(item->id);
            if (item->isHeroTown)
                stored.mutexBuff.push_back(item->id);
        }
    return stored;
}

FormationBoard FormationCodec::boardOf(Stance stance, const Army& army, const DefBuildSlots& build,
                                       const PieceOf& pieceOf, const PieceOf& buildingOf)
{
    // Built without guild columns, so no guild soldier would fit on it.
    FormationBoard board(stance);
    const auto putIfFree = [&board](const Piece& piece, Cell cell) {
        if (isFree(board, piece, cell))
            board.put(piece, cell);
    };
    for (const auto& [cell, id] : checkArmyInLow(army)) {
        const Piece piece = pieceOf(id);
        putIfFree(piece, cellOnBoard(stance, cell, piece));
    }
    for (const auto& [row, id] : build)
        if (id != 0)
            putIfFree(buildingOf(id), {0, row});
    return board;
}

Value FormationCodec::listOf(const Army& cellsOrRows)
{
    return checkList(ArmyMap(cellsOrRows.begin(), cellsOrRows.end()));
}

Value FormationCodec::listOf(const GuildArmy& army)
{
    ArmyMap cells;
    for (const auto& [cell, soldier] : army)
        cells[cell] = Value::list({soldier.id, soldier.level});
    return checkList(cells);
}

std::string FormationCodec::textOf(const StoredFormation& defence)
{
    // Guild soldiers and items are not written, so a defence that is read back has none.
    return writeJson(Value::map({{"build", writeArmy(defence.build)}, {"army", writeArmy(defence.army)}}));
}

StoredFormation FormationCodec::defenceFrom(std::string_view text)
{
    StoredFormation defence;
    if (const Result<Value> kept = parseJson(text); kept.ok()) {
        defence.army = readArmy((*kept)["army"]);
        defence.build = readArmy((*kept)["build"]);
    }
    return defence;
}

} // namespace qv::formation

#pragma once

#include "client/formation/models/formation_draft.h"
#include "client/player/army.h"
#include "client/runtime/values/army_data.h"

#include <functional>

namespace qv::formation
{

/// As the record keeps it. Only an attack has items, only a defence has buildings.
struct StoredFormation : Formation {
    DefBuildSlots build; // by row
};

/// Between the board and the forms in which formations are kept and sent. What is read may come from anybody:
/// unknown ids, cells off the board and units that lie under others are left out.
namespace FormationCodec
{

/// The same army without the units that larger ones cover, and without the second of two equal heroes.
Army checkArmyInLow(const Army& army);

/// Puts as much of it into the draft, in place of all that is there, as the stock allows.
void load(FormationDraft& draft, const StoredFormation& stored);
StoredFormation store(const FormationDraft& draft);

/// An army that is only looked at. `pieceOf` and `buildingOf` know the levels.
using PieceOf = std::function<Piece(int64_t id)>;
FormationBoard boardOf(Stance stance, const Army& army, const DefBuildSlots& build, const PieceOf& pieceOf,
                       const PieceOf& buildingOf);

/// For the server: lists from 0 up to the last one taken, with 0 in the gaps.
Value listOf(const Army& cellsOrRows);
Value listOf(const GuildArmy& army);

/// A defence as it is kept on the device. A broken text is an empty one.
std::string textOf(const StoredFormation& defence);
StoredFormation defenceFrom(std::string_view text);

} // namespace FormationCodec

} // namespace qv::formation

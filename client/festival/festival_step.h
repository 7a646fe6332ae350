#pragma once

#include "client/festival/models/festival_model.h"
#include "client/kit/ui.h"

namespace qv
{

/// An item in a cell of the festival, with its number. Without one, the cell keeps what it has.
void showFestivalAward(Ui& ui, const std::string& cell, const Value& award);

/// Fills a "festival_day" of a layout: its award, and whether the player has earned it and taken it. Without
/// a row it is hidden. A tap is left to the caller.
void showFestivalStep(Ui& ui, const std::string& day, const Value& row, FestivalProgress::State state);

/// Of a row that is ready.
void claimFestivalStep(int64_t group, const Value& row);

/// The same for a day of signing in. A tap claims it, or tells what the award is.
void showFestivalDay(Ui& ui, const std::string& day, const Value& row, FestivalProgress::State state);

} // namespace qv

#pragma once

#include "client/guide/models/guide_controller.h"

namespace qv
{

/// Lets the record, the server's pushes and the lower floors reach the tutorial.
void startGuide();
/// Over all else, until the server has taken the name.
void askForCityName(Callback<> onNamed);
/// An altar is finished: points at the button that summons, once the action bar has come up.
void hintAtSummonButton();

/// The two short guides of new players lead through that board.
enum class CampGuide { none, hero, soldiers };
void openNewPlayerTasks(CampGuide guide = CampGuide::none);

} // namespace qv

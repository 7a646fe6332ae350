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
/// A building's menu opens: points at the button for which a short guide has led there.
void hintAtMenuButton();
/// In each second in which nothing else wants the player's eye: begins the short guide that is due.
void checkNewcomerGuides();
/// To the purple chest, from the shop's button on.
void startPurpleBoxGuide();

/// The two short guides of new players lead through that board.
enum class CampGuide { none, hero, soldiers };
void openNewPlayerTasks(CampGuide guide = CampGuide::none);

} // namespace qv

#pragma once

#include "client/kit/ui.h"

namespace qv
{

class SoldierModel;

enum class SoldierUse {
    Trained,
    Raised,   // with what the next level adds
    Summoned, // by a hero: he costs nothing and takes no room
};

/// Fills the piece `soldier_page` and the panel `soldier_skill`, as often as it is called.
void showSoldierPage(Ui& ui, const SoldierModel& soldier, SoldierUse use);
/// For a dialog whose `bg` ends with the panel of the skill: it gives up that room where he has none, and
/// fits the screen.
void shrinkToSoldierPage(Ui& ui);

} // namespace qv

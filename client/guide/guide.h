#pragma once

#include "client/guide/models/guide_controller.h"

namespace qv
{

/// Lets the record, the server's pushes and the lower floors reach the tutorial.
void startGuide();
/// An altar is finished: points at the button that summons, once the action bar has come up.
void hintAtSummonButton();

// --- not open yet: each says so in a toast
/// `isGuided`: on the task that raises a soldier, with a hint.
void openNewPlayerTasks(bool isGuided);

} // namespace qv

#pragma once

#include "client/guide/models/guide_controller.h"

namespace qv
{

/// Lets the record, the server's pushes and the lower floors reach the tutorial.
void startGuide();

// --- not open yet: each says so in a toast
/// `isGuided`: on the task that raises a soldier, with a hint.
void openNewPlayerTasks(bool isGuided);

} // namespace qv

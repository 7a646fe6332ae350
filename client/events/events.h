#pragma once

#include "client/events/models/activity_model.h"
#include "client/events/models/festival_model.h"

namespace qv
{

/// Lets the record and the server's pushes fill the models of activities and festivals.
void startEvents();

// --- not open yet: each says so in a toast
void openActivities();
void openActivityShop();

} // namespace qv

#pragma once

#include "client/events/models/activity_model.h"

namespace qv
{

/// Lets the record and the server's pushes fill the models of activities and of the festival.
void startEvents();

/// The centre of activities, at one that the player has not opened yet.
void openActivities();
/// The same at this one.
void openActivity(std::string_view key);
/// At the shop for its vouchers.
void openActivityShop();

} // namespace qv

#pragma once

/// Tasks, achievements and the season.
namespace qv
{

// --- not open yet: each says so in a toast
void openTasks();
void openSeason();

} // namespace qv

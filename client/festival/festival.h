#pragma once

namespace qv
{

/// Lets the HUD's button open the days of signing in, and fetches a festival that begins during the game.
void startFestival();

/// The festival's centre, with a page for each of its groups.
void openFestival();

} // namespace qv

#pragma once

#include <string_view>

namespace qv
{

/// Under the player's sound settings; files that do not exist are silent.
void playSound(std::string_view stem, bool loop = false, bool force = false);
void playMusic(std::string_view stem, bool loop = false);
/// Loops, and begins where it was left the last time.
void continueMusic(std::string_view stem);
void pauseMusic();

} // namespace qv

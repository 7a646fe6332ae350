#pragma once

#include <string_view>

namespace qv
{

/// Under the player's sound settings; files that do not exist are silent.
void playSound(std::string_view stem, bool loop = false, bool force = false);
void playMusic(std::string_view stem, bool loop = false);
void pauseMusic();

} // namespace qv

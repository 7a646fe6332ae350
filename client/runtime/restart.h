#pragma once

#include "engine/scene/ref.h"

namespace qv
{

/// Closes the channels, which ends the login, and starts again through the update scene; always arrives at
/// the login.
void reStartGame(bool toMainScene = true);

/// The yes/no question whether to leave the game.
NodeRef endToAppHandleQV();

/// The platform's notices, handed to the running scene.
void appGlobalfunctionOnResume();
void appGlobalfunctionOnPause();

} // namespace qv

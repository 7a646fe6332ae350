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

/// Width of the display's cut-out in design units; 0 without one. Found anew for each session.
float GlobalLiuHaiW();
inline bool GlobalIsLiuHai() { return GlobalLiuHaiW() > 0; }
void GlobalCheckLiuHai();

} // namespace qv

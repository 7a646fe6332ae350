#pragma once

namespace qv
{

/// Closes the channels, which ends the login, and starts again through the update scene; always arrives at
/// the login.
void reStartGame(bool toMainScene = true);

/// The platform's notices, handed to the running scene.
void appGlobalfunctionOnResume();
void appGlobalfunctionOnPause();

} // namespace qv

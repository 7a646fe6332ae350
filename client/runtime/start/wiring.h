#pragma once

#include "base/value.h"
#include "engine/scene/ref.h"

#include <memory>
#include <string>

namespace qv
{

class Scene;
class SceneBase;

/// What the runtime needs of the floors above it to start, restart and end the game. The process gets it when
/// it is made; client/entry/game_wiring.cpp fills it.
struct Wiring {
    std::unique_ptr<Scene> (*makeUpdateScene)(const Value& params);
    /// That of this build's store channel.
    std::unique_ptr<SceneBase> (*makeLoginScene)(const Value& params);
    std::unique_ptr<SceneBase> (*makeMainScene)(const Value& args);
    /// The first run of a player without a role.
    std::unique_ptr<SceneBase> (*makeWelcomeScene)(const Value& args);

    /// Once in each session, at the hand-over and before the first scene of the game.
    void (*startServices)();
    /// Closes the channels, which ends the login.
    void (*endLogin)();

    void (*sendErrorReport)(const std::string& report);
    /// The flags that the server keeps for the player, as JSON.
    void (*sendCommonData)(const std::string& flags);

    /// Asks whether to leave the game; answers the dialog.
    NodeRef (*askToLeave)();
    /// Closes a dialog as its own "no" would.
    void (*cancelDialog)(NodeRef dialog);
};

const Wiring& wiring();

} // namespace qv

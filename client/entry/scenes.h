#pragma once

#include "base/value.h"
#include "client/runtime/scene_base.h"

#include <memory>

/// Makes the views that the application enters, so that the runtime need not know their classes.
namespace qv
{

/// The login scene of this build's store channel.
std::unique_ptr<SceneBase> makeLoginScene(const Value& params);
std::unique_ptr<SceneBase> makeMainScene(const Value& args);
/// The first run of a player without a role.
std::unique_ptr<SceneBase> makeWelcomeScene(const Value& args);

} // namespace qv

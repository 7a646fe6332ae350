#include "client/entry/scenes.h"

#include "client/entry/login_scene.h"
#include "client/entry/main_scene.h"

namespace qv
{

std::unique_ptr<SceneBase> makeLoginScene(const Value& params) { return create<LoginScene>(params); }

std::unique_ptr<SceneBase> makeMainScene(const Value& args) { return create<MainScene>(args); }

/// Until the first run has a scene of its own, a player without a role begins in the city.
std::unique_ptr<SceneBase> makeWelcomeScene(const Value& args) { return create<MainScene>(args); }

} // namespace qv

#pragma once

#include "base/places.h"
#include "engine/engine.h"
#include "engine/engine_settings.h"
#include "engine/host/recording_host.h"
#include "engine/store/credential_store.h"

namespace qv
{

/// For an engine without a window or a game.
inline EngineSettings benchSettings()
{
    EngineSettings made;
    made.roots = {dataFolder(), artFolder(), sourceFolder() + "/build/bench"};
    made.host = std::make_unique<RecordingHost>();
    made.credentials = std::make_unique<MemoryCredentials>();
    return made;
}

} // namespace qv

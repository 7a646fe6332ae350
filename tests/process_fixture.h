#pragma once

#include "client/entry/game_wiring.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/session/session.h"
#include "client/runtime/start/app.h"
#include "client/runtime/start/process.h"
#include "client/runtime/start/start_up.h"
#include "tests/engine_fixture.h"

namespace qv
{

/// A client without a server, for tests of what needs a session.
class ProcessFixture : public EngineFixture
{
public:
    Process process{gameWiring()};
};

} // namespace qv

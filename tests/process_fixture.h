#pragma once

#include "client/runtime/app.h"
#include "client/runtime/game_event.h"
#include "client/runtime/globals.h"
#include "client/runtime/process.h"
#include "client/runtime/session.h"
#include "client/runtime/start_up.h"
#include "tests/engine_fixture.h"

namespace qv
{

/// A client without a server, for tests of what needs a session.
class ProcessFixture : public EngineFixture
{
public:
    Process process;
};

} // namespace qv

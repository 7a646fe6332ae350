#pragma once

#include "client/channel/http.h"

namespace qv::Http
{

/// As `post`, for what changes nothing: without an answer the player may simply try again, and no dialog
/// closes.
void ask(int action, const Value& data, Options options = {});

/// As `post`, for the outbox: after 10 s without a byte the answer counts as lost, since it asks again.
void report(int action, const Value& data, Options options);

} // namespace qv::Http

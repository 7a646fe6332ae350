#pragma once

#include "engine/guard.h"

namespace qv
{

/// Where all errors end that nothing else caught: records them, lets the running scene react, and reports
/// each distinct one once in the life of the process. Desktop builds write it to "ErrorLog.xml", others send
/// it to the server, after the login if it came earlier. Secrets are masked.
void onUncaughtError(const CaughtError& error);

/// Sends what waits for a login. Called when one succeeded.
void sendWaitingErrorReports();

} // namespace qv

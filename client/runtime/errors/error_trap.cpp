/*
 * Takes in uncaught errors: each is logged, but only the first with a given text goes on to the
 * view and into a report. On a desktop the report goes to the system's error log, elsewhere into a
 * list that is sent once there is an AUTH_KEY.
 */
#include "client/runtime/errors/error_trap.h"

#include "base/log.h"
#include "base/text.h"
#include "client/channel/codec/secrets.h"
#include "client/runtime/errors/error_reports.h"
#include "client/runtime/screen/node_tool.h"
#include "client/runtime/screen/scene_base.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/start/app.h"
#include "client/runtime/start/process.h"
#include "client/runtime/start/start_up.h"
#include "client/runtime/start/wiring.h"
#include "client/runtime/values/characters.h"
#include "engine/host/host.h"

namespace qv
{

namespace
{
/// What may leave the program: without secrets, and short enough for the server.
std::string presentable(std::string_view text)
{
    // Masking comes first: a cut through a secret could leave a piece that is no longer
    // recognised.
    return std::string(cutText(maskSecrets(text).toText(), 8000));
}
} // namespace

void ErrorReports::caught(const CaughtError& error)
{
    const std::string trace = presentable(error.trace);
    NodeTool::setLog(trace);
    logError(concat("错误监控: ", trace));
    // Known from here on, so that the next steps cannot lead back to themselves.
    if (!known_.insert(error.text).second)
        return;
    if (SceneBase* view = runningView(); app() && view)
        guard("onClientErrorHandle", [view] { view->onClientErrorHandle(); });
    const std::string report = presentable(startUp().ERROR_REPORT_HEAD + error.trace);
    NodeTool::setLog(trace);
    if (theHost().isDesktop()) {
        addSystemErrorLog(report + "\n");
    } else {
        // Queued even when it can go out at once, so there is one way of sending.
        waiting_.push_back(report);
        sendWaiting();
    }
}

void ErrorReports::sendWaiting()
{
    if (AUTH_KEY().empty())
        return;
    // The list is emptied before the loop, so a report added during the sending cannot disturb it.
    for (const std::string& report : std::exchange(waiting_, {}))
        wiring().sendErrorReport(report);
}

void onUncaughtError(const CaughtError& error) { theProcess().errorReports().caught(error); }
void sendWaitingErrorReports() { theProcess().errorReports().sendWaiting(); }

} // namespace qv

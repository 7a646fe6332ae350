/*
 * Offers delayed calls and countdowns that run as actions of a node, a log on the screen, the
 * question whether to leave, and an error file for desktops. The log's lines and switch live in
 * the session, while its view belongs to a scene, so setLog() makes a view again whenever the
 * running scene has none.
 */
#include "client/runtime/screen/node_tool.h"

#include "base/log.h"
#include "base/text.h"
#include "client/runtime/screen/layers.h"
#include "client/runtime/session/session.h"
#include "client/runtime/start/app.h"
#include "client/runtime/start/wiring.h"
#include "client/runtime/text/auto_scroll_view.h"
#include "client/runtime/values/time_format.h"
#include "engine/engine.h"
#include "engine/host/host.h"
#include "engine/scene/stage.h"
#include "engine/store/files.h"

#include <deque>

namespace qv
{

namespace
{
// Shared by all delayed calls: stopping this tag on a node ends every one that waits there.
constexpr int delayedCallTag = 999;

struct ScreenLog {
    bool on = false;
    std::deque<std::string> lines; // newest first
    Ref<AutoScrollView> view;
};
} // namespace

void NodeTool::remove(NodeRef node)
{
    if (node)
        node->remove();
}

void NodeTool::showLog(bool on)
{
    auto& log = session().get<ScreenLog>();
    log.on = on;
    if (log.view)
        log.view->setVisible(on);
}

bool NodeTool::setLog(std::string_view text)
{
    auto& log = session().get<ScreenLog>();
    // A line that comes while the log is off is not kept for later.
    if (!log.on)
        return false;
    constexpr size_t mostLines = 101;
    log.lines.emplace_front(text);
    if (log.lines.size() > mostLines)
        log.lines.pop_back();
    const NodeRef scene = getRunningScene();
    // The line is stored by now and appears with the next one that finds a scene.
    if (!scene)
        return true;
    if (!log.view || log.view->parent() != scene.get()) {
        const Size screen = theStage().size();
        log.view = scene->add(create<AutoScrollView>(AutoScrollView::Params{screen.width, screen.height}),
                              Layer::developer);
        log.view->setName("screen_log");
        log.view->setAnchor(0, 0);
    }
    std::string all;
    for (const std::string& line : log.lines)
        all += line + "\n";
    log.view->setString(all +
                        std::string(6, '\n')); // the oldest line can be scrolled clear of the lower edge
    log.view->setBounces(true);
    log.view->setVisible(true);
    return true;
}

ActionId delayCallBack(NodeRef node, double seconds, std::function<void()> callback)
{
    return node ? node->after(seconds, std::move(callback), delayedCallTag) : ActionId();
}

ActionId setTimeOut(NodeRef node, std::function<void()> onDone, std::function<void(double, double)> onTick,
                    double total, double step)
{
    if (!node)
        return {};
    // The closure needs the id that every() returns only after taking the closure, so both share
    // this place for it.
    auto id = std::make_shared<ActionId>();
    *id = node->every(step, [=, left = total]() mutable {
        left -= step;
        // Stopped before the callbacks, but the last tick is still reported: 1 by steps of 0.5
        // gives ticks with 0.5 and 0, then onDone. A total of 0 gives one tick with -step.
        if (left <= 0)
            node->stop(*id);
        if (onTick)
            onTick(left, step);
        if (left <= 0 && onDone)
            onDone();
    });
    return *id;
}

NodeRef endToAppHandle() { return wiring().askToLeave(); }

void addSystemErrorLog(std::string_view text)
{
    constexpr const char* file = "ErrorLog.xml";
    if (!theHost().isDesktop() || !theFiles().existsInHome(file))
        return;
    const std::string date = localTimeText(theClock().deviceTime(), "%Y-%m-%d %H:%M:%S");
    // Appending means reading the whole file and writing it back with the new entry at its end.
    const std::string before = theFiles().readHome(file).valueOr("");
    const auto written = theFiles().write(file, concat(before, date, "\n", text, "\n"));
    if (!written)
        logInfo(written.error());
}

} // namespace qv

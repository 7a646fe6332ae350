/*
 * Checks that delayed calls and countdowns run in order and fall silent with their node, and that
 * the log on the screen keeps its length and order and survives a change of scene. Callbacks write
 * into one string, so its content proves both what ran and when.
 */
#include "client/runtime/screen/node_tool.h"

#include "base/text.h"
#include "client/runtime/text/auto_scroll_view.h"
#include "tests/process_fixture.h"

using namespace qv;

TEST_CASE_FIXTURE(ProcessFixture, "delayed calls and countdowns end with their node")
{
    std::string heard;
    const auto say = [&](const char* word) { return [&heard, word] { heard += word; }; };
    const auto tick = [&](double left, double step) { heard += concat(left, "/", step, " "); };
    const NodeRef node = scene().add(create<Node>());
    delayCallBack(node, -1, say("soon "));
    CHECK(heard == "");
    wait(0.05);
    setTimeOut(node, say("done "), tick);
    wait(3);
    setTimeOut(node, say("done "), tick, 1, 0.5);
    wait(3);
    // A total of 0 falls to -1 at the first tick and is done; 1 by steps of 0.5 takes two ticks.
    // The exchange empties the string for the second half.
    CHECK(std::exchange(heard, "") == "soon -1/1 done 0.5/0.5 0/0.5 done ");

    delayCallBack(node, 1, say("stopped "));
    node->stopActionsByTag(999);
    wait(2);
    delayCallBack(node, 1, say("removed "));
    setTimeOut(node, say("removed "), tick, 5);
    NodeTool::remove(node);
    CHECK(NodeTool::isNotInStage(node));
    CHECK_FALSE(delayCallBack(node, 0, say("gone ")));
    CHECK_FALSE(setTimeOut(node, say("gone ")));
    // Longer than the countdown of 5 s, so that anything still running would be heard.
    wait(6);
    CHECK(heard == "");
}

TEST_CASE_FIXTURE(ProcessFixture, "the log on the screen has the last 101 lines, newest first, in each scene")
{
    const auto view = [this] { return static_cast<AutoScrollView*>(scene().childByName("screen_log")); };
    CHECK_FALSE(NodeTool::setLog("unseen"));
    CHECK_FALSE(view());
    NodeTool::showLog(true);
    // These fill the log exactly, so "102" pushes out "1".
    for (int line = 1; line <= 101; ++line)
        NodeTool::setLog(concat(line));
    theStage().replaceScene(create<Scene>());
    wait(0.1);
    CHECK(NodeTool::setLog("102"));
    REQUIRE(view());
    CHECK(view()->worldBox() == scene().area());
    CHECK(view()->label().text().starts_with("102\n101\n"));
    // One line break ends the line "2", and six more make the room below it.
    CHECK(view()->label().text().ends_with("\n3\n2\n\n\n\n\n\n\n"));
}

/*
 * Tests how dialogs and questions open, close and answer, by fingers, by the back key and by calls
 * to their handlers. Most cases follow a dialog through a reference that becomes empty once it is
 * gone, so checking the reference checks the closing. Waits let entrances, countdowns and restarts
 * run their course between the steps.
 */
#include "client/channel/codec/command_codes.h"
#include "client/entry/main_scene.h"
#include "client/kit/alert_base.h"
#include "client/kit/alert_notices.h"
#include "client/kit/alert_yes_no.h"
#include "client/kit/pop_up_manager.h"
#include "client/runtime/start/restart.h"
#include "engine/input/input.h"
#include "engine/layout/find_below.h"
#include "tests/game_fixture.h"
#include "tests/navigation_fixture.h"
#include "tests/process_fixture.h"

using namespace qv;

namespace
{

// The least that can be closed by a tap outside: it has no layout, only a `bg` of 200 by 100 to
// measure the taps against.
class PlainDialog : public PopUpBaseMask
{
public:
    using PopUpBaseMask::PopUpBaseMask;
    std::string_view className() const override { return "PlainDialog"; }
    void onEnter() override
    {
        node_bg = add(std::make_unique<Node>());
        node_bg->setSize(200, 100);
        node_bg->setPosition(500, 300);
    }
};

class DialogFixture : public ProcessFixture
{
public:
    // The build mode is set before the process starts, and the short wait lets a first view come
    // up for the dialogs to be added to.
    DialogFixture()
    {
        startUp().PRODUCT_MODE = false;
        process.start();
        wait(0.1);
    }
    // One finger goes down, moves once and lifts. With equal points it is a tap.
    void drag(Point from, Point to)
    {
        theInput().press(0, from);
        theInput().move(0, to);
        theInput().release(0, to);
    }
    void tap(Node& node)
    {
        const Point middle = node.worldBox().center();
        drag(middle, middle);
    }
};

} // namespace

TEST_CASE_FIXTURE(DialogFixture, "a tap outside closes a dialog")
{
    // Both kinds of dialog get the same touches. The plain one takes a finger that has moved 5
    // points for a tap and one that has moved 6 for a drag; the question accepts both. A touch
    // that begins or ends inside closes neither.
    const struct {
        const char* name;
        Point from, to;
        bool closes;
        bool cancelsQuestion; // a question does not mind a trembling finger
    } cases[] = {
        {"inside", {600, 350}, {600, 350}, false, false},
        {"outside", {100, 50}, {100, 50}, true, true},
        {"outside, 5 points further", {100, 50}, {105, 50}, true, true},
        {"outside, 6 points further", {100, 50}, {106, 50}, false, true},
        {"on a title that stands out", {640, 535}, {640, 535}, true, false},
        {"from outside to inside", {100, 50}, {600, 350}, false, false},
        {"from inside to outside", {600, 350}, {100, 50}, false, false},
    };
    for (const auto& each : cases) {
        CAPTURE(each.name);
        const NodeRef dialog = runningView()->add(create<PlainDialog>(PopUpBaseMask::modal));
        drag(each.from, each.to);
        // An empty reference means that the dialog has closed. One that is still open is removed,
        // or it would lie in the way of the question.
        CHECK(!dialog == each.closes);
        if (dialog)
            dialog->remove();

        // Stays -1 if the callback is never called, which tells silence from 0, the answer of a
        // question that is closed.
        int answer = -1;
        const auto question =
            AlertYesNo::create({.msg = "?", .callBackFunc = withSession([&](int n) { answer = n; })});
        wait(0.6); // its opening pop, and a double tap
        drag(each.from, each.to);
        CHECK(answer == (each.cancelsQuestion ? 0 : -1));
        if (question)
            question->remove();
        wait(0.6);
    }
}

TEST_CASE_FIXTURE(DialogFixture, "the close button takes a tap anywhere on it")
{
    // Two points near opposite corners, a tenth of the button's size from its edges. A button that
    // took taps only around its middle would fail both.
    for (const Point share : {Point{0.1f, 0.1f}, Point{0.9f, 0.9f}}) {
        const auto question = AlertYesNo::create({.msg = "?"});
        // Without this a tap that missed the button would still close the question, and the test
        // would pass for the wrong reason.
        question->isFreeClose(false); // a tap beside it does not close
        wait(0.3);
        const Rect button =
            question->children().front()->childByName("bg")->childByName("btn_close")->worldBox();
        const Point at{button.x + share.x * button.width, button.y + share.y * button.height};
        drag(at, at);
        CHECK_FALSE(question);
    }
}

TEST_CASE_FIXTURE(GameFixture, "a question leads another way by its button only, and never by being closed")
{
    // The number is how often the other way is taken. The back key, the close button and a tap in
    // the corner only close the question; the cancel button alone leads on.
    const std::pair<const char*, int> roads[] = {{"key back", 0},
                                                 {"tap AlertYesNo/bg/btn_close", 0},
                                                 {"tap 20 20", 0},
                                                 {"tap AlertYesNo/bg/btn_cancel", 1}};
    for (const auto& [road, expected] : roads) {
        CAPTURE(road);
        int led = 0, agreed = 0;
        AlertYesNo::confirm({.msg = "?", .otherWay = withSession([&] { ++led; })},
                            withSession([&] { ++agreed; }));
        play({"wait 0.5", road, "gone AlertYesNo 1"});
        CHECK(led == expected);
        // None of the roads is a yes, so the main callback stays silent on all four.
        CHECK(agreed == 0);
    }
}

TEST_CASE_FIXTURE(GameFixture,
                  "the back key closes what has a close button, and never asks to leave below it")
{
    play({"open activity_progress", "wait 0.5", "key back", "wait 0.5"});
    CHECK(count("ActivityProgressView") == 0);
    // This view has no close button to stand for the key, so it stays. The key must not reach what
    // lies below either, where it would bring up the question about leaving.
    play({"open level_up", "wait 0.5", "key back", "wait 0.5"});
    CHECK(count("LevelUpView") == 1);
    CHECK(count("AlertYesNo") == 0);
}

TEST_CASE_FIXTURE(DialogFixture, "a dialog is listed with the scene that was running when it was made")
{
    app()->enterQvMainScene();
    wait(0.1);
    auto& main = dynamic_cast<MainScene&>(*runningView());
    // Never added to the scene: being made while the scene runs is enough to be listed.
    const auto dialog = create<PlainDialog>();
    CHECK(main.isHaveSamallPopList());
    // This one is added and removed at once, after which the scene lists none, though the first
    // dialog still exists.
    main.add(create<PlainDialog>()).remove();
    CHECK_FALSE(main.isHaveSamallPopList());
}

TEST_CASE_FIXTURE(DialogFixture, "an alert tells its opener by events, and may be closed in one")
{
    // Every listener leaves its own mark on `heard`, so the final 3 tells which of them ran: the
    // one of the removed opener would have made it 103, and the one of the other event -1.
    const Ref<AlertBase> alert = runningView()->add(create<AlertBase>("Sweep"));
    int64_t heard = 0;
    const auto clicked = [&](const Event& event) {
        heard += checkint(event["num"]);
        // The alert goes while it is still dispatching the event that called this.
        alert->remove();
    };
    Node& opener = runningView()->add(create<Node>());
    // Tied to the life of `opener`, which is removed before the click, so the listener has to fall
    // silent with it.
    alert->addEventListener("click", {opener, [&] { heard = 100; }});
    opener.remove();
    alert->addEventListener("click", withSession(clicked));
    alert->addEventListener("not enough", withSession([&] { heard = -1; }));
    alert->dispatchEvent("click", Value::map({{"num", 3}}));
    CHECK(heard == 3);
    CHECK_FALSE(alert);
}

TEST_CASE_FIXTURE(DialogFixture, "a question may end its scene and the session in its own click")
{
    // Adds up the answers, so that 1 at the end means a single yes: a second call during the
    // restart would show as 2.
    int answers = 0;
    const auto restart = [&](int answer) {
        answers += answer;
        reStartGame(false);
    };
    const auto question = AlertYesNo::create({.msg = "?", .callBackFunc = withSession(restart)});
    wait(0.3);
    Node& sure = question->getSureBtn();
    tap(sure);
    CHECK_FALSE(question);
    // Another finger comes down after the click that asked for the restart and never lifts. The
    // game still has to arrive at the login scene.
    theInput().press(0, {640, 360});
    wait(5);
    CHECK(answers == 1);
    CHECK(runningView()->getName() == "LoginScene");
}

TEST_CASE_FIXTURE(DialogFixture, "the buttons of a question stay on the screen, however long it is")
{
    // Grows from round to round by ten characters at a time, up to two million.
    std::string message;
    for (const size_t length : {100, 2000, 2'000'000}) {
        while (message.size() < length)
            message += "and so on ";
        const auto question = AlertYesNo::create({.msg = message});
        wait(0.3);
        CHECK(question->getSureBtn().worldBox().y > 0);
        // The text on the screen has to be cut: even for two million characters fewer than 4000
        // may be shown.
        CHECK(NavigationFixture::wordsOn(question).size() < 4000);
        question->remove();
    }
}

TEST_CASE_FIXTURE(DialogFixture, "the notice of a closed account counts down and closes")
{
    // The clock starts at 1000 and the notice ends at 1003. After 1.5 seconds it must still be
    // there, after 3.5 it must have gone by itself.
    SET_SERVER_TIME(1000);
    const auto notice = AlertYesNo::create({.msg = "closed", .isOnlySure = true});
    notice->initContinueTime(1003);
    wait(1.5);
    CHECK(notice);
    wait(2);
    CHECK_FALSE(notice);
}

TEST_CASE_FIXTURE(NavigationFixture,
                  "a notice of maintenance restarts the game when that has begun meanwhile")
{
    SET_SERVER_TIME(1000);
    for (const bool hasBegun : {false, true}) {
        runningView()->add(create<AlertMaintainView>(Value::map({{"state", 2}, {"end_time", 1003}})));
        // Four seconds pass the end time, which is three away, and a tenth of a second does not.
        // Only after the long wait may the sure button restart the game.
        wait(hasBegun ? 4 : 0.1);
        question()->onSureHandle();
        CHECK(process.restarting() == hasBegun);
    }
}

TEST_CASE_FIXTURE(NavigationFixture, "the server hears when the player does not want to be asked again")
{
    // The tick counts even when the question is refused: cancelling sends the request once if the
    // box is ticked and sends nothing if it is not.
    for (const bool isTicked : {false, true}) {
        AlertYesNo::create({.msg = "?", .isShowRemind = "isShowRemindSlave"});
        wait(0.5);
        if (isTicked) {
            const Point box = findBelow(*question(), "check_box")->worldBox().center();
            theInput().press(0, box);
            theInput().release(0, box);
        }
        question()->onCancelHandle();
        CHECK(
            happened() ==
            (isTicked ? concat("send(", ACT_SET_SLAVE_GETREWARD_ALERT_CODE, R"(,{"today_alert":1}))") : ""));
    }
}

TEST_CASE_FIXTURE(DialogFixture, "a dialog with a name is open once, alone or above others")
{
    const auto make = [] { return create<PopUp>(Size{400, 300}); };
    const NodeRef first = PopUpManager::showDialog("first", make);
    // The name is already open, so the same dialog comes back and `make` adds no second one.
    CHECK(PopUpManager::showSubDialog("first", make) == first);
    const NodeRef above = PopUpManager::showSubDialog("above", make);
    PopUpManager::closeDialog("above");
    CHECK_FALSE(above);
    CHECK(first);
    // Unlike a sub dialog, which lies above the others, a dialog opened this way replaces the one
    // that is there.
    const NodeRef next = PopUpManager::showDialog("next", make);
    CHECK_FALSE(first);
    PopUpManager::doCleanup();
    CHECK_FALSE(next);
}

/*
 * Tests what becomes of errors that nothing catches. They are raised by hand inside guard, or come
 * from a click, a timer, an HTTP answer and a scene hook; then a case looks at one of two ends:
 * the text of ErrorLog.xml when the host calls itself windows, or else the number of requests in
 * flight. Each case empties the list of logged errors as its last step.
 */
#include "client/runtime/errors/error_trap.h"

#include "client/runtime/screen/click.h"
#include "client/runtime/screen/scene_base.h"
#include "engine/input/input.h"
#include "engine/net/http_client.h"
#include "engine/scene/timer.h"
#include "engine/store/files.h"
#include "tests/process_fixture.h"

using namespace qv;

namespace
{
void fail(const char* text)
{
    // The throw ends inside guard, so fail returns and the test goes on.
    guard("timer", [text] { throw BrokenPromise(text); });
}
} // namespace

TEST_CASE_FIXTURE(ProcessFixture, "each distinct error is reported once: on the desktop to a file")
{
    static_cast<RecordingHost&>(theHost()).platformName = "windows";
    // Raised before the empty log is put in place, so its text must be missing from what is read
    // below.
    fail("nobody wants to know");
    REQUIRE(theFiles().write("ErrorLog.xml", ""));
    for (int i = 0; i < 3; ++i)
        fail("no row, auth_key=0815");
    const std::string log = theFiles().readHome("ErrorLog.xml").valueOr("");
    CHECK(log.find("no row") != std::string::npos);
    // First and last find at the same position mean exactly one entry for three failures.
    CHECK(log.find("no row") == log.rfind("no row"));
    CHECK(log.find("0815") == std::string::npos);
    CHECK(log.find("nobody") == std::string::npos);
    // 1 + 3: repeated errors are still logged each time, though reported once.
    CHECK(takeLoggedErrors().size() == 4);
}

TEST_CASE_FIXTURE(ProcessFixture,
                  "wherever an error comes from, even from the scene's own hook, the client goes on")
{
    static_cast<RecordingHost&>(theHost()).platformName = "windows";
    REQUIRE(theFiles().write("ErrorLog.xml", ""));
    class Clumsy : public SceneBase
    {
    public:
        void onClientErrorHandle() override { throw BrokenPromise("hook"); }
    };
    startUp().PRODUCT_MODE = false;
    process.start();
    app()->enterScene([] { return create<Clumsy>(); });
    wait(0.1);
    Node& button = runningView()->add(std::make_unique<Node>());
    button.setSize(100, 100);
    addClickEventListenerNew(button, [](Node&) { throw BrokenPromise("click"); });
    const Timer timer = after(0.1, [] { throw BrokenPromise("timer"); });
    // The callback throws whatever the result is, so no server has to answer.
    theHttpClient().send({.url = "http://127.0.0.1:9"},
                         [](const HttpAnswer&) { throw BrokenPromise("answer"); });
    theInput().press(0, {50, 50});
    theInput().release(0, {50, 50});
    wait(1);
    const std::string log = theFiles().readHome("ErrorLog.xml").valueOr("");
    for (const char* place : {"click", "timer", "answer", "hook"})
        CHECK(log.find(place) != std::string::npos);
    // However often the hook throws, its error is the same one and leaves one entry.
    CHECK(log.find("hook\n") == log.rfind("hook\n"));
    takeLoggedErrors();
}

TEST_CASE_FIXTURE(ProcessFixture, "and on a phone to the server, as soon as someone is logged in")
{
    chooseServer(5, "http://127.0.0.1:9");
    fail("no row");
    // Without an AUTH_KEY nothing is sent, and the report must go on waiting: the next call, with
    // a key, sends it.
    sendWaitingErrorReports();
    CHECK(theHttpClient().inFlight() == 0);
    globals().AUTH_KEY = "key";
    sendWaitingErrorReports();
    CHECK(theHttpClient().inFlight() == 1);
    // The same text again after its report went out must not queue a second one.
    fail("no row");
    sendWaitingErrorReports();
    CHECK(theHttpClient().inFlight() == 1);
    takeLoggedErrors();
}

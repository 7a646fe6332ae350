/*
 * Lets the outbox repeat reports against scripted answers and checks the number of tries, the time
 * taken and what the teller hears in the end. `triesUntilSettled` plays the server for one report,
 * try by try, until `holds` is false or the clock reaches its limit. The second test replaces the
 * login by hand and calls `resume` to bring back what was stored.
 */
#include "client/channel/outbox.h"

#include "client/channel/question.h"
#include "client/kit/alert_yes_no.h"
#include "client/runtime/screen/scene_base.h"
#include "tests/channel_fixture.h"

using namespace qv;

namespace
{

constexpr int reportCode = 107, silentCode = 108, otherCode = 100;

struct OutboxFixture : ChannelFixture {
    // An empty handler is enough here: being registered is what lets the player see mere words
    // about this action. `silentCode` is left out on purpose for the opposite case.
    OutboxFixture() { outbox().onLateAnswer(reportCode, {}); }

    void tell(int code)
    {
        const auto ended = [this](Http::End end) {
            log += end == Http::End::Result ? "heard" : end == Http::End::Refused ? "refused" : "given up";
        };
        outbox().tell(code, Value::map(), {},
                      {.onError = withSession([this](const std::string& error) { log += error + " "; }),
                       .onEnd = withSession(ended)});
    }

    /// Each try is answered so, after so many seconds; nullptr: never. Answers how many there were.
    int triesUntilSettled(int code, const char* words, double seconds, bool othersAreHeard)
    {
        int tries = 0;
        // The limit is on the clock itself, which runs on through all cases of a test. It ends the
        // loop for a report that is never given up.
        for (; outbox().holds(code) && theClock().now() < 1200; ++tries) {
            deliver();
            REQUIRE(waiting.size() == 1);
            // Stops when the answer is due or the request has run out of patience. With 24 s, the
            // first two tries end after 10 and 20 s, and only the third, with 30 s, lives to be
            // answered.
            for (double passed = 0; theHttpClient().inFlight() > 0 && (!words || passed < seconds); ++passed)
                wait(1);
            if (theHttpClient().inFlight() > 0)
                answer(*parseJson(words));
            waiting.clear(); // lost
            wait(0.1);
            if (othersAreHeard) {
                // Another request that is answered makes the server count as present, so that the
                // silence about the report adds up.
                Http::ask(otherCode, Value::map());
                deliver();
                answer(Value::map({{"result", 1}}));
            }
            // Just over the pause of 3 s, so that the next try is out when the loop starts again.
            wait(3.1);
        }
        return tries;
    }

    static std::vector<NodeRef> notices()
    {
        std::vector<NodeRef> found;
        for (const auto& child : runningView()->children())
            if (child->className() == "AlertYesNo")
                found.emplace_back(child);
        return found;
    }
};

} // namespace

TEST_CASE_FIXTURE(OutboxFixture, "a report goes again until it is taken, refused for good, or given up")
{
    constexpr const char* fault = R"({"result": {"errorCode": "fcec0300"}})";
    constexpr const char* words = R"({"result": 0, "msg": "Not now."})";
    // A quick fault ends with the eleventh try, after ten repeats. At 8 s each the time decides:
    // about 8 + 5 × 11 = 63 s passes the limit of 60 at the sixth. For silence the first try does
    // not count, as nothing else was answered during it; then 23 + 33 + 7 × 38 = 322 s passes 300
    // at the tenth.
    const struct {
        const char* name;
        const char* answer;
        double delay; // seconds
        bool othersAreHeard;
        int tries;
        double longest; // seconds
        const char* heard;
        size_t notices = 0;
    } cases[] = {
        {"taken", R"({"result": 1})", 0, true, 1, 5, "heard"},
        {"taken by a slow server", R"({"result": 1})", 24, true, 3, 75, "heard"},
        {"refused", R"({"result": {"errorCode": "fcec0190"}})", 0, true, 1, 5, "fcec0190 refused"},
        {"always a fault", fault, 0, true, 11, 60, "fcec0300 refused"},
        {"a fault after long thought", fault, 8, true, 6, 75, "fcec0300 refused"},
        {"always words", words, 0, true, 11, 60, "refused", 1},
        {"ignored", nullptr, 0, true, 10, 400, "given up"},
    };
    for (const auto& each : cases) {
        CAPTURE(std::string(each.name));
        log.clear();
        tell(reportCode);
        const double start = theClock().now();
        CHECK(triesUntilSettled(reportCode, each.answer, each.delay, each.othersAreHeard) == each.tries);
        CHECK(theClock().now() - start < each.longest);
        CHECK(log == each.heard);
        CHECK(notices().size() == each.notices);
        for (const NodeRef& notice : notices())
            notice->remove();
    }

    tell(silentCode); // nobody waits for news of it
    triesUntilSettled(silentCode, words, 0, true);
    CHECK(notices().empty());

    tell(reportCode);
    // Nobody else is answered either, so no silence is counted and the loop runs until its time
    // limit with the report still held.
    triesUntilSettled(reportCode, nullptr, 0, false);
    CHECK(outbox().holds(reportCode)); // the server is away
}

TEST_CASE_FIXTURE(OutboxFixture, "a report of an earlier login ends no more than one")
{
    constexpr const char* loginEnded = R"({"result": {"errorCode": "fcec0076"}})";
    tell(reportCode);
    deliver();
    answer(*parseJson(loginEnded));
    // Told in this very login, the report survives the end of it. Only one from an earlier login
    // is dropped for that.
    CHECK(outbox().holds(reportCode));
    bool isTried = false;
    // In the first round the stored report is sent, ends the login again and is dropped. In the
    // second nothing is left, so `tried` has to come without any answer.
    for (const bool isLeft : {true, false}) {
        globals().AUTH_KEY = "another login";
        outbox().resume(withSession([&] { isTried = true; }));
        CHECK(outbox().holds(reportCode) == isLeft);
        deliver();
        if (isLeft)
            answer(*parseJson(loginEnded));
        // Reset while it is read, so that the second round cannot pass on the call of the first.
        CHECK(std::exchange(isTried, false));
    }
}

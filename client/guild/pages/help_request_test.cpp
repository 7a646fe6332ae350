/*
 * Checks the order and the helpable ones of requests read from rows, and the progress of own waits
 * against a record filled in by hand.
 */
#include "client/guild/pages/help_request.h"
#include "tests/feature_fixture.h"

#include <doctest/doctest.h>

using namespace qv;

TEST_CASE_FIXTURE(FeatureFixture,
                  "own requests come first, and of the others those that still need him count")
{
    const std::string me = R"("1001")";
    // Uids come as numbers and as text, and both have to match. Requests 3 and 5 are his own, 2 is
    // full with one of one, 4 has his help already, so 1 alone is left.
    const std::vector<HelpRequest> requests = helpRequests(json(
        R"([{"id": 1, "uid": 5, "maxNum": 2, "list": [6], "htlpType": 4, "itemId": 59200},
            {"id": 2, "uid": 6, "maxNum": 1, "list": [5], "htlpType": 1},
            {"id": 3, "uid": 1001, "maxNum": 5, "htlpType": 3, "boxId": 59949},
            {"id": 4, "uid": 7, "maxNum": 5, "list": [)" +
        me + R"(], "htlpType": 2},
            {"id": 5, "uid": )" +
        me + R"(, "maxNum": 5, "htlpType": 9}])"));
    std::string order, helpable;
    for (const HelpRequest& request : requests) {
        order += request.id.toText();
        helpable += request.canHelp() ? request.id.toText() : "";
    }
    CHECK(order == "35124");
    CHECK(helpable == "1");
    CHECK((requests[0].item == 59949 && requests[2].item == 59200));
    CHECK(requests[4].hasHelped);
}

TEST_CASE_FIXTURE(FeatureFixture, "the wait behind an own request is that of his record")
{
    // The term lasts 2000 seconds; with 500 of them left, 1500 * 100 / 2000 makes 75 percent.
    me().setMySlave(json(R"({"begin_time": 1699999000, "end_time": 1700001000, "assist_time": 500})"));
    const auto captivity = progressOf(HelpRequest{.kind = HelpRequest::captivity, .isOwn = true});
    REQUIRE(captivity);
    CHECK((captivity->secondsLeft == 500 && captivity->percent == 75));
    // No wait on the record gives nothing at all, not 0 percent.
    CHECK_FALSE(progressOf(HelpRequest{.kind = HelpRequest::slaveWork, .isOwn = true, .slave = "77"}));
    CHECK_FALSE(progressOf(HelpRequest{.kind = HelpRequest::crafting, .isOwn = true}));
}

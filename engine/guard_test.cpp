/*
 * Drives guard() with failing calls and with traps that note, provoke or throw errors, and clears
 * the trap at the end, since it is global and would stay set for other cases.
 */
#include "base/error.h"
#include "base/log.h"
#include "engine/guard.h"

#include <doctest/doctest.h>

#include <vector>

using namespace qv;

TEST_CASE("what nothing caught goes to the trap, with where it came from")
{
    std::vector<CaughtError> caught;
    setErrorTrap([&](const CaughtError& error) { caught.push_back(error); });
    CHECK(!guard("touch on btn_login", [] {
        CHECK(!guard("listener", [] { ensure(false, "no such row"); }));
        throw std::out_of_range("beyond the list");
    }));
    CHECK(guard("timer", [] {}));
    REQUIRE(caught.size() == 2);
    CHECK(caught[0].text == "no such row");
    CHECK(caught[0].trace.find("at guard_test.cpp:") != std::string::npos);
    CHECK(caught[0].trace.find("in listener\n  in touch on btn_login") != std::string::npos);
    CHECK(caught[1].trace == "beyond the list\n  in touch on btn_login");

    // An error inside the trap comes to it in its turn, but not for ever.
    int calls = 0;
    setErrorTrap([&](const CaughtError&) {
        ++calls;
        guard("report", [] { ensure(false, "no connection"); });
    });
    guard("timer", [] { ensure(false, "first"); });
    // Nine here: the first error, then eight queued ones. The one still waiting goes to the log,
    // which is why the log is emptied next.
    CHECK(calls > 1);
    CHECK(calls < 20);
    takeLoggedErrors();
    setErrorTrap([](const CaughtError&) { ensure(false, "the trap fails"); });
    guard("timer", [] { ensure(false, "first"); });
    // The trace of the original error and that of the trap's own failure.
    CHECK(takeLoggedErrors().size() == 2);
    setErrorTrap({});
}

/*
 * Checks that equal seeds give equal numbers and that ranges include both ends.
 */
#include "base/error.h"
#include "base/random.h"

#include <doctest/doctest.h>

#include <limits>
#include <set>

using namespace qv;

TEST_CASE("random numbers repeat with their seed and reach both ends")
{
    Random first(42), second(42), other(43);
    bool differs = false;
    std::set<int64_t> seen;
    for (int i = 0; i < 200; ++i) {
        const int64_t number = first.whole(-1, 2);
        CHECK(number == second.whole(-1, 2));
        differs |= number != other.whole(-1, 2);
        seen.insert(number);
        const double real = first.real();
        CHECK((real == second.real() && real >= 0 && real < 1));
        // Drawn to keep the third generator in step with the others.
        other.real();
    }
    CHECK(differs);
    CHECK(seen == std::set<int64_t>{-1, 0, 1, 2});
    // This range has 2^64 numbers, so its count wraps to 0, which must not become a divisor.
    first.whole(std::numeric_limits<int64_t>::min(), std::numeric_limits<int64_t>::max());
    CHECK_THROWS_AS(first.pick(std::vector<int>{}), BrokenPromise);
}

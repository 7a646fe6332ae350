/*
 * Checks the order in which transforms combine, their inverse and their boxes.
 */
#include "base/geometry.h"

#include <doctest/doctest.h>

using namespace qv;

TEST_CASE("transforms combine, turn back and box")
{
    const Transform move{1, 0, 0, 1, 10, 0};
    const Transform turn{0, 2, -2, 0, 0, 0}; // a quarter to the left, twice as large
    // The right one works first: (1, 0) turns into (0, 2), then moves to (10, 2).
    CHECK((move * turn).apply({1, 0}) == Point{10, 2});
    CHECK((turn * move).apply({1, 0}) == Point{0, 22});
    CHECK((move * turn).inverse().apply({10, 2}) == Point{1, 0});
    CHECK((move * turn).box({0, 0, 3, 1}) == Rect{8, 0, 2, 6});
    CHECK(Transform{0, 0, 0, 0, 5, 5}.inverse().apply({5, 5}) == Point{0, 0});
}

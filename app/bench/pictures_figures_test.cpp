#include "app/bench/figures.h"

#include <doctest/doctest.h>

TEST_CASE("the sheets of the city fit into the memory of a small phone")
{
    constexpr double fullToDraft = 4; // tests have drafts, half as wide and half as high
    const double megabytes = qv::citySheetsMb() * fullToDraft;
    CHECK(megabytes <= 200);
    CHECK(megabytes > 100); // ground and buildings alone are more: below, their names have changed
}

TEST_CASE("the sheets of the most varied battle stay within their limit")
{
    constexpr double fullToDraft = 4;
    const double megabytes = qv::battleTexturesMb() * fullToDraft;
    CHECK(megabytes <= 125); // drafts overstate it: 120 in full size
    CHECK(megabytes > 60);   // its figures alone are more
}

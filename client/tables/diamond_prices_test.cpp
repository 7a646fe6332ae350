/*
 * Checks diamond prices for the kinds of purchase against the settings that ProcessFixture
 * provides, so a change to those settings can break the expected numbers as well as a change to
 * the code.
 */
#include "client/tables/diamond_prices.h"

#include "tests/process_fixture.h"

using namespace qv;

TEST_CASE_FIXTURE(ProcessFixture, "prices in diamonds, by the shipped settings")
{
    // Amounts often sit on both sides of a step: for "country" 24 seconds cost 1 and 25 cost 2, at
    // 24 seconds a diamond. On the fixed curve 59 minutes give 1 + 58 / 3, rounded up to 21.
    const struct {
        std::string kind;
        std::vector<std::pair<double, int64_t>> prices; // by amount
    } cases[] = {
        {"build", {{0, 1}, {60, 1}, {61, 2}, {3600, 25}, {3601, 26}, {86400, 325}, {1209600, 2000}}},
        {"train", {{3600, 25}, {1209601, notForSale}}},
        {"coin", {{100, 1}, {101, 2}, {1000, 6}, {10000, 30}, {123456, 166}, {100000001, 6750}}},
        {"wood", {{123456, 166}}},
        {"country", {{-5, 1}, {0, 1}, {24, 1}, {25, 2}, {3600, 150}}},
        {"request", {{3600, 150}}},
        {"slave", {{3600, 15}}},
        {"training", {{3600, 90}}},
        {"material", {{3600, 15}}},
        {"trainBox", {{3600, 10}}},
        {"trainSoldier", {{3600, 90}}},
        {"resurrection", {{3600, 45}}},
        {"ransom", {{3600, 8}}},
        {"TrainingSpeed", {{3600, 30}}},
        // A minute less may cost more.
        {"",
         {{0, 1},
          {3540, 21},
          {3600, 20},
          {86400, 260},
          {604740, 1001},
          {604800, 1000},
          {1209540, 1864},
          {9e9, 1864}}},
    };
    for (const auto& each : cases)
        for (const auto& price : each.prices) {
            CAPTURE(each.kind);
            CAPTURE(price.first);
            CHECK(getDiamondsByNeedTime(price.first, each.kind) == price.second);
        }
}

/*
 * Builds GuildTechnology from table rows and small JSON states, and checks level, progress,
 * donation cost and lock case by case, then the choice of the recommended one. The expected
 * figures are those of the tables, so a change there must be followed here.
 */
#include "client/rules/guild_technology.h"
#include "client/tables/current.h"
#include "tests/tables_fixture.h"

#include <doctest/doctest.h>

using namespace qv;

TEST_CASE_FIXTURE(ShippedTables, "a technology tells what it needs next, and opens by another one")
{
    // The lock comes last and defaults to open, so only the locked cases spell it out.
    const struct {
        const char *name, *technologies;
        int id;
        int64_t level, done, needed, resource, diamonds;
        bool isUnlocked = true;
    } cases[] = {
        {"nothing yet", "{}", 101, 0, 0, 100'000, 1000, 5},
        {"between two levels", R"({"101": {"level": 1, "exp": 130000}})", 101, 1, 30'000, 150'000, 2000, 8},
        {"complete", R"({"101": {"level": 5, "exp": 1750000}})", 101, 5, 800'000, 800'000, 8000, 20},
        {"beyond its levels", R"({"101": {"level": 9, "exp": 9000000}})", 101, 5, 800'000, 800'000, 8000, 20},
        {"locked", "{}", 102, 0, 0, 150'000, 1000, 5, false},
        {"its key is too low", R"({"102": {"level": 2}})", 103, 0, 0, 150'000, 1000, 5, false},
        {"open", R"({"102": {"level": 3}})", 103, 0, 0, 150'000, 1000, 5},
    };
    for (const auto& one : cases) {
        // Makes a failed check name its case.
        CAPTURE(one.name);
        const GuildTechnology technology(tableOf<SociatyTechnologyRow>().at(one.id),
                                         *parseJson(one.technologies));
        CHECK(technology.level() == one.level);
        // At level 1, 130000 donated less the first threshold of 100000 leaves 30000 done.
        CHECK(technology.progress().done == one.done);
        CHECK(technology.progress().needed == one.needed);
        CHECK(technology.resource().count == one.resource);
        CHECK(technology.diamonds() == one.diamonds);
        CHECK(technology.isUnlocked() == one.isUnlocked);
    }
    // The 0 on 103 must not count as a mark, though that entry is there too.
    CHECK(recommendedTechnology(*parseJson(R"({"103": {"tj": 0}, "105": {"tj": 1}})")) == "105");
    CHECK(recommendedTechnology({}) == "101");
}

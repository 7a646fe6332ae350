/*
 * Covers the list of downloaded heads and the difference between a readable file and a readable
 * picture.
 */
#include "client/runtime/device/device_files.h"

#include "engine/store/files.h"
#include "engine/store/key_value_store.h"
#include "tests/engine_fixture.h"

using namespace qv;

TEST_CASE_FIXTURE(EngineFixture, "each downloaded head is recorded once")
{
    // Empty, broken or non-list text starts a new list. The spaces in "[ 12 ]" survive because a
    // duplicate writes nothing.
    const std::pair<const char*, const char*> cases[] = {{"", "[12]"},         {"{}", "[12]"},
                                                         {"[7", "[12]"},       {"[7]", "[7,12]"},
                                                         {"[ 12 ]", "[ 12 ]"}, {R"(["12"])", R"(["12"])"}};
    for (const auto& [before, after] : cases) {
        theStore().setText("cache_file", before);
        recordCachePlayerHead(12);
        CHECK(theStore().text("cache_file") == after);
    }
}

TEST_CASE_FIXTURE(EngineFixture, "a download that broke off is a file, but no picture")
{
    // These four bytes begin a PNG signature, with no image after them.
    REQUIRE(theFiles().write("heads/12.png", "\x89PNG"));
    CHECK(file_exists("heads/12.png"));
    CHECK_FALSE(image_file_ok("heads/12.png"));
    CHECK_FALSE(file_exists("heads"));
}

#include "engine/store/key_value_store.h"

#include "base/log.h"
#include "engine/store/files.h"
#include "tests/temp_folder.h"

#include <csignal>
#include <doctest/doctest.h>
#include <sys/wait.h>
#include <unistd.h>

using namespace qv;

TEST_CASE("the storage keeps its entries from start to start")
{
    const TempFolder folder;
    const std::string file = folder / "home/store.db";
    {
        KeyValueStore store(file);
        store.setText("lang", "en");
        store.setText("lang", "a \"quoted\" 中");
        store.setText("empty", "");
        store.setFlag("agreed", true);
        store.setText("gone", "x");
        store.erase("gone");
    }
    const KeyValueStore store(file);
    CHECK(store.text("lang") == "a \"quoted\" 中");
    CHECK(store.text("empty", "otherwise") == "");
    CHECK(store.flag("agreed"));
    CHECK(store.flag("missing", true));
    CHECK_FALSE(store.has("gone"));
    CHECK(store.text("gone", "otherwise") == "otherwise");
}

TEST_CASE("a kill loses no entry whose write was reported")
{
    const TempFolder folder;
    const std::string file = folder / "store.db";
    int reports[2];
    REQUIRE(pipe(reports) == 0);
    const pid_t writer = fork();
    REQUIRE(writer >= 0);
    if (writer == 0) {
        KeyValueStore store(file);
        for (int i = 0; i < 1'000'000; ++i) {
            store.setText(std::to_string(i), "written");
            if (write(reports[1], &i, sizeof i) != sizeof i)
                _exit(1);
        }
        _exit(0);
    }
    close(reports[1]);
    int last = -1;
    while (last < 500 && read(reports[0], &last, sizeof last) == sizeof last) {
    }
    kill(writer, SIGKILL); // in the middle of a later write
    while (read(reports[0], &last, sizeof last) == sizeof last) {
    }
    close(reports[0]);
    waitpid(writer, nullptr, 0);

    const KeyValueStore store(file);
    REQUIRE(last >= 500);
    for (int i = 0; i <= last; ++i) {
        CAPTURE(i);
        REQUIRE(store.text(std::to_string(i)) == "written");
    }
}

TEST_CASE("a broken file does not keep the game from starting")
{
    const TempFolder folder;
    const std::string file = folder / "store.db";
    REQUIRE(writeFile(file, std::string(4096, '?')).ok());
    {
        KeyValueStore store(file);
        CHECK(takeLoggedErrors().size() == 1);
        store.setText("lang", "en");
    }
    CHECK(KeyValueStore(file).text("lang") == "en");
    CHECK(readFile(file + ".broken").valueOr("") == std::string(4096, '?'));
}

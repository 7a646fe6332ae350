/*
 * Puts the storage through restarts, kills, a second process, damaged files and a full disk. A
 * store keeps its file locked while it lives, so one has to end, by its scope or with its process,
 * before the same file is opened again to see what was kept; only the case about two owners lets
 * them clash. Where errors must be logged, their number is checked as well.
 */
#include "engine/store/key_value_store.h"

#include "base/log.h"
#include "engine/store/files.h"
#include "tests/temp_folder.h"

#include <algorithm>
#include <csignal>
#include <doctest/doctest.h>
#include <sqlite3.h>
#include <sys/resource.h>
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
    // An empty value is an entry all the same, so the default must not stand in for it.
    CHECK(store.text("empty", "otherwise") == "");
    CHECK(store.flag("agreed"));
    CHECK(store.flag("missing", true));
    CHECK_FALSE(store.has("gone"));
    CHECK(store.text("gone", "otherwise") == "otherwise");
}

TEST_CASE("a kill at any moment loses no entry whose write was reported")
{
    const TempFolder folder;
    const std::string file = folder / "store.db";
    int written = 0; // entries, over all lives of the writer
    for (int life = 0; life < 30; ++life) {
        CAPTURE(life);
        int reports[2];
        REQUIRE(pipe(reports) == 0);
        const pid_t writer = fork();
        REQUIRE(writer >= 0);
        if (writer == 0) {
            KeyValueStore store(file);
            // A number is reported only after both of its entries are stored, and the loop goes on
            // until the kill.
            for (int i = written;; ++i) {
                store.setText(std::to_string(i), "written");
                store.setText("last", std::to_string(i));
                if (write(reports[1], &i, sizeof i) != sizeof i)
                    _exit(1);
            }
        }
        // Else the parent's own end would keep the pipe open, and the loop that empties it would
        // never see its end.
        close(reports[1]);
        int last = written - 1;
        // Lives grow longer, so the kill comes at different moments: the first waits for one
        // report, the one with life 3 for 10.
        for (const int enough = written + life * life; last < enough;)
            REQUIRE(read(reports[0], &last, sizeof last) == sizeof last);
        kill(writer, SIGKILL); // in the middle of a later write
        // Reports sent before the kill still wait in the pipe, and count too.
        while (read(reports[0], &last, sizeof last) == sizeof last) {
        }
        close(reports[0]);
        // Until the process is gone its lock on the file may hold.
        waitpid(writer, nullptr, 0);
        written = last + 1;

        const KeyValueStore store(file);
        // It may be one ahead: stored, but killed before the report.
        CHECK(std::stoi(store.text("last")) >= last);
        for (int i = 0; i < written; ++i)
            REQUIRE(store.text(std::to_string(i)) == "written");
    }
}

TEST_CASE("a file belongs to one store at a time, and one that cannot be written says so")
{
    using Fault = KeyValueStore::Fault;
    const TempFolder folder;
    const std::string file = folder / "store.db";
    int ready[2], done[2];
    REQUIRE(pipe(ready) == 0);
    REQUIRE(pipe(done) == 0);
    const pid_t other = fork();
    REQUIRE(other >= 0);
    char sign = 0;
    if (other == 0) {
        KeyValueStore store(file);
        store.setText("diamonds", "60");
        _exit(write(ready[1], &sign, 1) == 1 && read(done[0], &sign, 1) == 1 ? 0 : 1);
    }
    REQUIRE(read(ready[0], &sign, 1) == 1);
    {
        KeyValueStore second(file);
        CHECK(second.fault() == Fault::inUse);
        second.setText("diamonds", "0");
    }
    REQUIRE(write(done[1], &sign, 1) == 1);
    waitpid(other, nullptr, 0);
    const KeyValueStore next(file);
    CHECK(next.fault() == Fault::none);
    CHECK(next.text("diamonds") == "60");

    // A file stands where a folder is needed, so nothing can be made below it.
    CHECK(KeyValueStore(file + "/below a file/store.db").fault() == Fault::notWritable);
    CHECK(takeLoggedErrors().size() == 2);
}

TEST_CASE("a broken file does not keep the game from starting")
{
    const TempFolder folder;
    const std::string file = folder / "store.db";
    REQUIRE(writeFile(file, std::string(4096, '?')).ok());
    {
        KeyValueStore store(file);
        CHECK(takeLoggedErrors().size() == 1);
        CHECK(store.fault() == KeyValueStore::Fault::damaged);
        store.setText("lang", "en");
    }
    CHECK(KeyValueStore(file).text("lang") == "en");
    CHECK(readFile(file + ".broken").valueOr("") == std::string(4096, '?'));
}

TEST_CASE("a damaged page costs what stood there, and only once")
{
    const TempFolder folder;
    const std::string file = folder / "store.db";
    {
        KeyValueStore store(file);
        for (int i = 100; i < 300; ++i)
            store.setText(std::to_string(i), std::string(100, 'x'));
    }
    // The store has closed, and SQLite has then moved its log into the file, so the entries are in
    // these bytes.
    std::string bytes = readFile(file).valueOr("");
    REQUIRE(bytes.size() > 5 * 4096);
    std::fill(bytes.end() - 4096, bytes.end(), '?');
    REQUIRE(writeFile(file, bytes).ok());
    {
        KeyValueStore store(file);
        CHECK(takeLoggedErrors().size() == 1);
        CHECK(store.text("100") == std::string(100, 'x'));
        store.setText("299", "new");
    }
    const KeyValueStore store(file);
    CHECK(store.text("100") == std::string(100, 'x'));
    CHECK(store.text("299") == "new");
    // The first start made a whole file of what was left, so the second has nothing to report.
    CHECK(takeLoggedErrors().empty());
}

TEST_CASE("entries of earlier versions are read, and damage to them shows from then on")
{
    const TempFolder folder;
    const std::string file = folder / "store.db";
    sqlite3* old = nullptr;
    sqlite3_open(file.c_str(), &old);
    REQUIRE(sqlite3_exec(old,
                         "CREATE TABLE entry (key TEXT PRIMARY KEY, value TEXT NOT NULL) WITHOUT ROWID;"
                         "INSERT INTO entry VALUES ('coin', 'has 500')",
                         nullptr, nullptr, nullptr) == SQLITE_OK);
    sqlite3_close(old);
    // This start also adds the digest of "has 500", against which the change below shows.
    CHECK(KeyValueStore(file).text("coin") == "has 500");

    std::string bytes = readFile(file).valueOr("");
    // Makes it "has 900": the same length, so the file stays well formed and only the digest
    // tells.
    bytes[bytes.find("has 500") + 4] = '9';
    REQUIRE(writeFile(file, bytes).ok());
    const KeyValueStore store(file);
    CHECK(store.text("coin", "none") == "none");
    CHECK(store.has("coin"));
}

TEST_CASE("a full disk forgets nothing until the end of the run")
{
    const TempFolder folder;
    const std::string other = folder / "other store.db";
    KeyValueStore(other).setText("lang", "en");
    KeyValueStore store(folder / "store.db");
    store.setText("gone", "x");

    // A write above the limit sends this signal, which would end the process; ignored, the write
    // just fails.
    signal(SIGXFSZ, SIG_IGN);
    rlimit usual;
    REQUIRE(getrlimit(RLIMIT_FSIZE, &usual) == 0);
    // Only the soft limit drops, as a lowered hard one could not be raised again without
    // privileges.
    const rlimit full{0, usual.rlim_max};
    REQUIRE(setrlimit(RLIMIT_FSIZE, &full) == 0);
    store.setText("lang", "ar");
    store.erase("gone");
    const KeyValueStore opened(other);
    REQUIRE(setrlimit(RLIMIT_FSIZE, &usual) == 0);

    CHECK(takeLoggedErrors().size() == 2); // to open one needs no room
    CHECK(opened.text("lang") == "en");
    CHECK(store.text("lang") == "ar");
    // Its row is still on the disk; what is remembered of the failed erase hides it.
    CHECK_FALSE(store.has("gone"));
    // With room again the write goes through, and has to drop the remembered "ar", which would
    // else be answered first.
    store.setText("lang", "tw");
    CHECK(store.text("lang") == "tw");
}

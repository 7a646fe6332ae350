/*
 * Damages the files of a TwinStore between one opening and the next, and checks what can still be
 * read. The first case spoils one file in six ways, for each of the two files in turn. The second
 * puts back an old state of the first file, then spoils the same entry in both. Each save opens a
 * store of its own and closes it again, so that every opening has to read the disk.
 */
#include "engine/store/twin_store.h"

#include "base/log.h"
#include "engine/store/files.h"
#include "tests/temp_folder.h"

#include <doctest/doctest.h>
#include <functional>

using namespace qv;

namespace
{

// Long enough that flipping a bit in every 500 bytes hits it several times.
const std::string city = "city of " + std::string(9000, 'x');

// Starts half a step in: with 500 it changes the bytes 250, 750, 1250 and so on.
void flip(std::string& bytes, size_t every)
{
    for (size_t at = every / 2; at < bytes.size(); at += every)
        bytes[at] = static_cast<char>(bytes[at] ^ 1);
}

} // namespace

TEST_CASE("whatever happens to one of the two files, all comes back as it was last")
{
    using Damage = std::function<void(std::string&)>;
    // An empty function stands for removing the file, since there are no bytes to change then.
    const std::pair<const char*, Damage> damages[] = {
        {"removed", {}},
        {"emptied", [](std::string& bytes) { bytes.clear(); }},
        {"truncated", [](std::string& bytes) { bytes.resize(bytes.size() / 2); }},
        {"one bit of an entry", [](std::string& bytes) { bytes[bytes.rfind("xxx")] ^= 1; }},
        {"a bit here and there", [](std::string& bytes) { flip(bytes, 500); }},
        {"noise", [](std::string& bytes) { bytes.assign(bytes.size(), '?'); }},
    };
    for (const char* which : {"players.db", "players.db.copy"})
        for (const auto& [name, damage] : damages) {
            CAPTURE(which);
            CAPTURE(name);
            const TempFolder folder;
            const std::string file = folder / "players.db";
            for (const char* gold : {"1", "2", "3"})
                CHECK(TwinStore(file).setTexts({{"anna", city}, {"zoe", city}, {"gold", gold}}).ok());
            if (std::string bytes = readFile(folder / which).valueOr(""); damage) {
                damage(bytes);
                REQUIRE(writeFile(folder / which, bytes).ok());
            } else {
                std::filesystem::remove(folder / which);
            }
            // The first start may log errors while it mends the files. The second must log none,
            // which shows that the mending reached the disk.
            for (int start = 0; start < 2; ++start) {
                const TwinStore store(file);
                CHECK(store.text("anna") == city);
                CHECK(store.text("zoe") == city);
                CHECK(store.text("gold") == "3");
                CHECK_FALSE(store.has("omar"));
                CHECK((start == 0 || takeLoggedErrors().empty()));
                // Empties the log, so that errors of this start are not counted against the next.
                takeLoggedErrors();
            }
        }
}

TEST_CASE("what one file did not get any more comes from the other, and what neither has is known to be lost")
{
    const TempFolder folder;
    const std::string file = folder / "players.db", copy = file + ".copy";
    const auto save = [&](const char* gold) { CHECK(TwinStore(file).setTexts({{"gold", gold}}).ok()); };
    save("1");
    // The first file as it was after one save. Put back after the second, it has the lower count,
    // and "2" must win over its "1" although both can be read.
    const std::string old = readFile(file).valueOr("");
    save("2");
    REQUIRE(writeFile(file, old).ok());
    CHECK(TwinStore(file).text("gold") == "2");

    CHECK(TwinStore(file).setTexts({{"anna", city}}).ok());
    for (const std::string& damaged : {file, copy}) {
        std::string bytes = readFile(damaged).valueOr("");
        bytes[bytes.find("xxx")] ^= 1;
        REQUIRE(writeFile(damaged, bytes).ok());
    }
    const TwinStore store(file);
    // No text is left to return, but the key is still known: has() tells a lost entry from one
    // that was never saved.
    CHECK(store.text("anna").empty());
    CHECK(store.has("anna"));
    CHECK(store.text("gold") == "2");
}

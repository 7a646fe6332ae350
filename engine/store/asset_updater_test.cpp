/*
 * Runs the updater against a real HTTP server on this machine and a temporary folder that plays
 * the device. Bench holds both ends: a test offers a version, spoils something on one side, runs
 * the updater until nothing moves, then compares the last notice, the files asked for and what
 * Files reads. Most cases end with a second run, which shows that the device recovers and loads no
 * more than it lacks. The later cases cover silence, a device that refuses writes, manifests to be
 * refused and a listener that destroys its updater.
 */
#include "engine/store/asset_updater.h"

#include "base/codec.h"
#include "base/value.h"
#include "engine/net/http_client.h"
#include "engine/net/http_server.h"
#include "engine/store/files.h"
#include "engine/store/update_manifest.h"
#include "tests/temp_folder.h"

#include <doctest/doctest.h>
#include <map>

using namespace qv;
using Kind = UpdateNotice::Kind;

namespace
{

/// A server with an update, and a device that runs version 1.0.0.
struct Bench {
    // Members die in reverse order, so the server and the client are gone before Files and the
    // folder that they work on. A test makes its updater after the Bench, as it refers to files
    // and http.
    TempFolder folder;
    Files files{{folder / "data", folder / "art", folder / "home"}};
    HttpClient http;
    std::map<std::string, std::string> offered;
    std::string cut;       // this file breaks off
    bool isSilent = false; // for files
    std::vector<HttpExchange> unanswered;
    Value manifest;
    std::vector<std::string> requested;
    HttpServer server{[this](HttpExchange exchange) {
        if (exchange.path() == "/project.manifest")
            return exchange.answer(200, writeJson(manifest));
        // Cuts off "/files/", 7 characters: "/files/configs/hero.json" becomes
        // "configs/hero.json". Requests for the manifest have returned above and are never in
        // requested.
        const std::string name = exchange.path().substr(7);
        requested.push_back(name);
        // Holding the exchange leaves the request open without an answer, which settle() has to
        // allow for.
        if (isSilent)
            return unanswered.push_back(std::move(exchange));
        if (name == cut)
            return exchange.answerCut(offered[name], offered[name].size() / 2);
        exchange.answer(200, offered[name]);
    }};

    Bench()
    {
        // Port 0 lets the system pick a free one; address() then asks the server which it is.
        REQUIRE(server.listen(0).ok());
        put("data/project.manifest", R"({"version": "1.0.0"})");
        put("data/tables/build.json", "old build");
        put("data/tables/hero.json", "old hero");
        files.refresh();
    }

    void put(std::string_view file, std::string_view text) { REQUIRE(writeFile(folder / file, text).ok()); }

    std::string address() const { return "http://127.0.0.1:" + std::to_string(server.port()) + "/"; }

    // Sizes and hashes come from the given texts, so the offer is sound at first. Tests change
    // offered or manifest afterwards to make the two disagree.
    void offer(const std::string& version, std::map<std::string, std::string> newFiles)
    {
        offered = std::move(newFiles);
        manifest = Value::map({{"version", version}, {"url", address() + "files/"}});
        Value list = Value::map();
        for (const auto& [name, text] : offered)
            list.set(name, Value::map({{"size", text.size()}, {"sha256", sha256Hex(text)}}));
        manifest.set("files", list);
    }

    /// Runs until nothing moves; answers the last notice.
    Kind run(AssetUpdater& updater)
    {
        // The listener refers to this local, so it must not be called after run() returns;
        // settle() sees to that by finishing all requests that get an answer.
        Kind last{};
        requested.clear();
        updater.start([&](const UpdateNotice& notice) { last = notice.kind; });
        settle();
        return last;
    }

    void settle()
    {
        for (bool busy = true; busy;) {
            http.poll(0);
            // Requests that the silent server holds do not count as busy, or the loop would never
            // end: with 4 in flight and 4 unanswered, it stops.
            busy = server.poll() || http.inFlight() > unanswered.size();
        }
    }

    AssetUpdater updater() { return AssetUpdater("res/project.manifest", address(), files, http); }
};

} // namespace

TEST_CASE("a break at any file leaves the old data whole, and a later start goes on from there")
{
    const std::map<std::string, std::string> update = {{"configs/build.json", "new build"},
                                                       {"configs/hero.json", "old hero"}, // as shipped
                                                       {"quorvale_sd/bg.png", "new picture"},
                                                       {"texts/en/entry.json", "new texts"}};
    for (const auto& [broken, text] : update) {
        // This one is on the device already and is never asked for, so cutting it would break
        // nothing.
        if (text == "old hero")
            continue;
        CAPTURE(broken);
        Bench bench;
        bench.offer("1.0.1", update);
        bench.cut = broken;
        {
            AssetUpdater updater = bench.updater();
            CHECK(bench.run(updater) == Kind::FilesFailed);
            // Four files are listed, and the shipped hero is taken from the device. The broken one
            // does not keep the other two from loading.
            CHECK(bench.requested.size() == 3);
        }
        // A second Files on the same folders sees what the game would see after a restart.
        Files restarted(bench.files.roots());
        CHECK(*restarted.read("configs/build") == "old build");
        CHECK_FALSE(restarted.find("quorvale_sd/bg").has_value());

        bench.cut.clear();
        AssetUpdater updater = bench.updater();
        CHECK(bench.run(updater) == Kind::Finished);
        // The two good files of the first try waited in the loading folder.
        CHECK(bench.requested == std::vector<std::string>{broken});
        CHECK(updater.localVersion() == "1.0.1");
        restarted.refresh();
        for (const auto& [name, expected] : update)
            CHECK(restarted.read(name).valueOr("") == expected);
        CHECK(bench.run(updater) == Kind::UpToDate);
    }
}

TEST_CASE("failed files are asked for again, and a later update loads only what changed")
{
    Bench bench;
    bench.offer("1.0.1",
                {{"configs/build.json", "1"}, {"configs/hero.json", "1"}, {"configs/gone.json", "1"}});
    bench.cut = "configs/hero.json";
    AssetUpdater updater = bench.updater();
    std::vector<uint64_t> done;
    int failures = 0;
    updater.start([&](const UpdateNotice& notice) {
        if (notice.kind == Kind::Progress)
            done.push_back(notice.done);
        // The first failure retries with the file still cut, so it fails again; the second mends
        // the server before retrying. retry() runs inside the notice, which needs the updater to
        // have finished its own work before telling.
        if (notice.kind == Kind::FilesFailed && ++failures == 2)
            bench.cut.clear();
        if (notice.kind == Kind::FilesFailed)
            updater.retry();
    });
    bench.settle();
    CHECK(failures == 2);
    CHECK(done.back() == 3);
    CHECK(updater.localVersion() == "1.0.1");

    // Hero keeps its text and is copied from the folder of 1.0.1. Gone is no longer listed, and it
    // disappears together with that folder.
    bench.offer("1.0.2", {{"configs/build.json", "2"}, {"configs/hero.json", "1"}});
    CHECK(bench.run(updater) == Kind::Finished);
    CHECK(bench.requested == std::vector<std::string>{"configs/build.json"});
    CHECK(*bench.files.read("configs/build") == "2");
    CHECK(*bench.files.read("configs/hero") == "1");
    CHECK_FALSE(bench.files.find("configs/gone").has_value());
}

TEST_CASE("a damaged update is dropped at the next start, and only what it lacks is loaded again")
{
    namespace fs = std::filesystem;
    const std::map<std::string, std::string> update = {{"configs/build.json", R"({"price": 100})"},
                                                       {"configs/hero.json", "old hero"}, // as shipped
                                                       {"quorvale_sd/bg.png", "new picture"}};
    using Damage = std::function<void(const fs::path&)>;
    // The text is captured as a pointer, which is enough for the string literals passed below.
    const auto writes = [](const char* text) -> Damage {
        return [text](const fs::path& file) { REQUIRE(writeFile(file, text).ok()); };
    };
    // The other digit keeps the length, so only the hash can tell; emptied and far too long
    // already differ in size. The last two leave no regular file at the path.
    const std::pair<const char*, Damage> damages[] = {
        {"another digit", writes(R"({"price": 900})")},
        {"emptied", writes("")},
        {"removed", [](const fs::path& file) { fs::remove(file); }},
        {"far too long", [](const fs::path& file) { fs::resize_file(file, 1ULL << 40); }},
        {"a folder", [](const fs::path& file) { fs::remove(file), fs::create_directories(file / "x"); }},
    };
    for (const char* name : {"configs/build.json", "quorvale_sd/bg.png", "res/project.manifest"})
        for (const auto& [way, damage] : damages) {
            CAPTURE(name);
            CAPTURE(way);
            Bench bench;
            bench.offer("1.0.1", update);
            AssetUpdater updater = bench.updater();
            REQUIRE(bench.run(updater) == Kind::Finished);
            // First on a whole update, to show that it is left in use.
            dropDamagedUpdate(bench.files);
            CHECK(*bench.files.read("configs/build") == update.at("configs/build.json"));

            damage(bench.files.updateInUse() / name);
            dropDamagedUpdate(bench.files);
            CHECK(*bench.files.read("configs/build") == "old build");
            CHECK(updater.localVersion() == "1.0.0");
            CHECK(bench.run(updater) == Kind::Finished);
            // One damaged file costs one request. The manifest is not among the offered files, so
            // damage to it costs none: all the others are used again.
            CHECK(bench.requested.size() == (bench.offered.contains(name) ? 1 : 0));
            dropDamagedUpdate(bench.files);
            for (const auto& [each, text] : update)
                CHECK(bench.files.read(each).valueOr("") == text);
        }
}

TEST_CASE("a damaged picture that cannot be read is loaded again after the next start")
{
    Bench bench;
    bench.offer("1.0.1", {{"quorvale_sd/bg.png", "new picture"}, {"quorvale_sd/odd.png", "never was one"}});
    AssetUpdater updater = bench.updater();
    REQUIRE(bench.run(updater) == Kind::Finished);
    // As long as the true text, so the size gives nothing away.
    bench.put("home/updates/1.0.1/quorvale_sd/bg.png", "new pictura");
    // Both are reported, but odd.png still matches its hash: loading it again would bring the same
    // bytes. Only bg.png is asked for.
    for (const char* name : {"quorvale_sd/bg.png", "quorvale_sd/odd.png"})
        noteUnreadable(bench.files, *bench.files.find(name));
    dropDamagedUpdate(bench.files);
    CHECK(bench.run(updater) == Kind::Finished);
    CHECK(bench.requested == std::vector<std::string>{"quorvale_sd/bg.png"});
}

TEST_CASE("a server that falls silent holds the player for 35 s, whatever is left to load")
{
    Bench bench;
    std::map<std::string, std::string> update;
    // Nine files, of which four are asked for at once. Their size allows each 35 + 200 = 235 s in
    // all, so an end after 35 s must come from the silence.
    for (int i = 0; i < 9; ++i)
        update["configs/" + std::to_string(i)] = std::string(200'000, 'x');
    bench.offer("1.0.1", update);
    bench.isSilent = true;
    AssetUpdater updater = bench.updater();
    Kind last{};
    updater.start([&](const UpdateNotice& notice) { last = notice.kind; });
    bench.settle();
    bench.http.poll(0);
    bench.http.poll(35);
    // The five files still waiting have failed along with the first answer, without a wait of
    // their own.
    CHECK(last == Kind::FilesFailed);

    bench.isSilent = false;
    // Cleared before settle(), which would otherwise take new requests for held ones and stop too
    // early.
    bench.unanswered.clear();
    updater.retry();
    bench.settle();
    CHECK(last == Kind::Finished);
}

TEST_CASE("a device without room is told apart from a bad line, and nothing more is loaded")
{
    Bench bench;
    std::map<std::string, std::string> update;
    for (int i = 0; i < 9; ++i)
        update["configs/" + std::to_string(i)] = "new";
    bench.offer("1.0.1", update);
    // A plain file at the path of the loading folder makes every write below it fail, much as a
    // full device would.
    bench.put("home/updates/loading", "where a folder should be");
    AssetUpdater updater = bench.updater();
    CHECK(bench.run(updater) == Kind::NoRoom);
    // The first failed write empties the queue, so no more than the first four were asked for.
    CHECK(bench.requested.size() < update.size());

    std::filesystem::remove(bench.files.loadingFolder());
    CHECK(bench.run(updater) == Kind::Finished);
}

TEST_CASE("nothing that a manifest should not offer is taken")
{
    Bench bench;
    // Starts from a sound offer and replaces one field, so that this field alone can be the reason
    // for the refusal.
    const auto offerWith = [&](const char* field, Value value) {
        bench.offer("1.0.1", {{"configs/build.json", "new"}});
        bench.manifest.set(field, std::move(value));
    };
    // Size and hash agree with an empty file, so in the cases that use it the name is what must be
    // refused.
    const Value file = Value::map({{"size", 0}, {"sha256", sha256Hex("")}});
    // Twenty files of 60,000,000 bytes make 1.2 GB together.
    Value huge;
    for (int i = 0; i < 20; ++i)
        huge.set("configs/" + std::to_string(i),
                 Value::map({{"size", 60'000'000}, {"sha256", sha256Hex("")}}));
    const std::tuple<const char*, const char*, Value> cases[] = {
        {"too much in all", "files", huge},
        {"no map of files", "files", Value::list({"configs/build.json"})},
        {"the name of a file in the making", "files",
         Value::map({{"configs/a", file}, {"configs/a.part", file}})},
        {"outside its folder", "files", Value::map({{"configs/../../../x", file}})},
        {"no data", "files", Value::map({{"lib/client.so", file}})},
        {"no size", "files", Value::map({{"configs/a.json", Value::map({{"sha256", "x"}})}})},
        {"plain http", "url", "http://example.com/files/"},
        {"a version that is a path", "version", "../1.0.1"},
    };
    for (const auto& [name, field, value] : cases) {
        CAPTURE(name);
        offerWith(field, value);
        AssetUpdater updater = bench.updater();
        CHECK(bench.run(updater) == Kind::ManifestParseFailed);
    }
    // The manifest is accepted here; the file fails in takeFile(), where only the hash can tell
    // "bad" from "new".
    bench.offer("1.0.1", {{"configs/build.json", "new"}});
    bench.offered["configs/build.json"] = "bad"; // same size, other bytes
    AssetUpdater updater = bench.updater();
    CHECK(bench.run(updater) == Kind::FilesFailed);
    CHECK(*bench.files.read("configs/build") == "old build");

    // Refused inside start(), before any request is sent.
    AssetUpdater plain("res/project.manifest", "http://example.com/", bench.files, bench.http);
    CHECK(bench.run(plain) == Kind::ManifestParseFailed);
}

TEST_CASE("the listener may destroy the updater at any notice")
{
    // Each moment leaves another method on the stack: takeManifest() with files still to request,
    // takeFile() with one perhaps on its way, and loadNext() at its end.
    for (const Kind moment : {Kind::ManifestProgress, Kind::Progress, Kind::Finished}) {
        Bench bench;
        bench.offer("1.0.1", {{"configs/a.json", "a"}, {"configs/b.json", "b"}});
        auto updater =
            std::make_unique<AssetUpdater>("res/project.manifest", bench.address(), bench.files, bench.http);
        updater->start([&](const UpdateNotice& notice) {
            if (notice.kind == moment)
                updater.reset();
        });
        bench.settle();
        // Also proves that the notice came, since nothing else resets the pointer.
        CHECK(updater == nullptr);
    }
}

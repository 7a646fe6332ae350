/*
 * Checks the pure decisions of the update without a scene or a network: how an answer is read, how
 * a remaining time is worded and which step follows a notice. Answers and notices are made by
 * hand, and the texts come from the real tables.
 */
#include "client/entry/update/version_check.h"

#include "client/entry/update/update_steps.h"
#include "client/runtime/session/session_tables.h"
#include "engine/net/http_client.h"
#include "tests/engine_fixture.h"

using namespace qv;

TEST_CASE("what the answers of the version check mean")
{
    using Kind = VersionAnswer::Kind;
    const struct {
        const char* name;
        // Status and body. The numbers come both bare and in quotes, as either must be understood.
        HttpAnswer answer;
        Kind kind;
        std::string url;
        int64_t left;
    } cases[] = {
        {"no connection", {0, ""}, Kind::NoConnection, "", 0},
        {"broken server", {500, R"({"ret": 0})"}, Kind::NoConnection, "", 0},
        {"start", {200, R"({"ret": 0})"}, Kind::Start, "", 0},
        {"new package", {200, R"({"ret": 1, "url": "https://a.b"})"}, Kind::NewPackage, "https://a.b", 0},
        {"maintenance", {200, R"({"ret": "2", "left_time": "120"})"}, Kind::Maintenance, "", 120},
        {"maintenance without a time", {200, R"({"ret": 2, "left_time": "?"})"}, Kind::Maintenance, "", 0},
        {"other server", {200, R"({"ret": 9, "url": "https://a.b"})"}, Kind::OtherServer, "https://a.b", 0},
        {"not down to http", {200, R"({"ret": 9, "url": "http://a.b"})"}, Kind::NoConnection, "", 0},
        {"other server without one", {200, R"({"ret": 9})"}, Kind::NoConnection, "", 0},
        {"any other number", {200, R"({"ret": 3})"}, Kind::HotUpdate, "", 0},
        {"no JSON", {200, "<html>"}, Kind::HotUpdate, "", 0},
    };
    for (const auto& each : cases) {
        CAPTURE(each.name);
        // Read as secure, so the row with the http address must fail. The check after the loop
        // reads the same body without that demand and accepts it.
        const VersionAnswer read = readVersionAnswer(each.answer, true);
        CHECK(read.kind == each.kind);
        CHECK(read.url == each.url);
        CHECK(read.left == each.left);
    }
    CHECK(readVersionAnswer({200, R"({"ret": 9, "url": "http://a.b"})"}, false).kind == Kind::OtherServer);
}

TEST_CASE_FIXTURE(EngineFixture, "the time that a maintenance will take, in every language")
{
    // The full stop in "1h." matters: it proves that no empty minutes or seconds follow. The
    // Chinese texts do the same with the character after the unit.
    const std::pair<int64_t, std::pair<const char*, const char*>> cases[] = {
        {3601, {"1h1s", "1小時1秒"}},
        {3600, {"1h.", "1小時後"}},
        {120, {"2m.", "2分後"}},
    };
    TableStore texts(tableFiles());
    for (const auto& [seconds, durations] : cases) {
        texts.setLanguage("en");
        CHECK(maintenanceMessage(seconds, texts).find(durations.first) != std::string::npos);
        texts.setLanguage("tw");
        CHECK(maintenanceMessage(seconds, texts).find(durations.second) != std::string::npos);
    }
    // The store is still set to "tw" from the loop, but both sides read from it, so the language
    // does not matter.
    CHECK(maintenanceMessage(0, texts) == texts.updateSceneText("UPDATE_RECONNECT_RETRY"));
}

TEST_CASE("the updater's notices lead on; missing files are not asked for endlessly without the player")
{
    using Kind = UpdateNotice::Kind;
    using Next = UpdateStep::Next;
    CHECK(UpdateSteps().after({Kind::Progress, 1, 3}).percent == 33);
    CHECK(UpdateSteps().after({Kind::Progress, 0, 0}).percent == 0);
    for (const Kind good : {Kind::UpToDate, Kind::Finished})
        CHECK(UpdateSteps().after({good}).next == Next::HandOver);

    // One object goes through all that follows, so a count left over from one part would show in
    // the next.
    UpdateSteps steps;
    // Sixty manifest failures in a row never ask the player, and the file rounds below still begin
    // with a pause of 1 second, so they were not counted.
    for (int i = 0; i < 20; ++i)
        for (const Kind failure :
             {Kind::NoLocalManifest, Kind::ManifestDownloadFailed, Kind::ManifestParseFailed}) {
            const UpdateStep step = steps.after({failure});
            CHECK(step.next == Next::StartAnew);
            CHECK(step.wait == 3);
            CHECK_FALSE(step.askPlayer);
        }
    // The second round begins at 1 second again, which proves that asking the player resets the
    // count.
    for (int round = 0; round < 2; ++round) {
        for (const double pause : {1, 2, 4, 8}) {
            const UpdateStep step = steps.after({Kind::FilesFailed});
            CHECK(step.next == Next::AskForFiles);
            CHECK(step.wait == pause);
        }
        CHECK(steps.after({Kind::FilesFailed}).askPlayer);
    }
    // The count is at 0 here, so it is the lack of room alone that asks the player.
    const UpdateStep full = steps.after({Kind::NoRoom});
    CHECK(full.askPlayer);
    CHECK(full.isFull);
}

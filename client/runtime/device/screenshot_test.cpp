/*
 * Takes real pictures of a small drawn scene and follows them through the stored list, the
 * recording host and the cleanup. Time passes through wait(), which has to outlast the half second
 * before sharing and the 2 s after which silence counts as shared. `shared` counts the callbacks,
 * so the tests set it back to 0 before a new round.
 */
#include "client/runtime/device/screenshot.h"

#include "base/text.h"
#include "client/runtime/device/device_files.h"
#include "client/runtime/device/jni_util.h"
#include "engine/store/key_value_store.h"
#include "tests/drawing_fixture.h"

#include "client/entry/game_wiring.h"
#include "client/runtime/start/process.h"
#include "client/runtime/start/start_up.h"

using namespace qv;

namespace
{

// A scene with one red box to photograph, and a host that records calls instead of making them.
class Camera : public Drawing
{
public:
    Process process{gameWiring()};
    RecordingHost& phone = static_cast<RecordingHost&>(theHost());
    Node& picture = box(scene(), red, {20, 10, 32, 24});
    int shared = 0;

    /// Answers the name of its file.
    std::string shoot()
    {
        // The new name is the last one because addToStoredList() appends.
        sceneScreenshot(picture, [this] { ++shared; });
        return storedList("share").items().back().toText();
    }
};

} // namespace

TEST_CASE_FIXTURE(Camera, "a screenshot shows its node alone, and is listed once it exists")
{
    // Covers the whole picture in green. Red at (36, 18), inside the box, and a dark corner at (2,
    // 2) show that it was left out; the limits are loose because JPG is lossy.
    box(scene(), green, {0, 0, 60, 40}, 1);
    // Text that is no JSON counts as an empty list, and the first shot replaces it.
    theStore().setText("share", "no list");
    const std::string first = shoot(), second = shoot();
    const Bitmap saved = *readBitmap(theFiles().roots().home / first);
    CHECK(saved.width == 60);
    CHECK(saved.at(36, 18)[0] > 240);
    CHECK(saved.at(2, 2)[0] + saved.at(2, 2)[1] < 16);
    CHECK_THROWS(sceneScreenshot({}));
    CHECK(storedList("share") == Value::list({first, second}));
    wait(3);
    CHECK(phone.calls.empty()); // without the store's software
    CHECK(shared == 2);         // he has the files

    shared = 0;
    phone.platformName = "windows";
    const std::string third = shoot();
    // On a desktop the earlier shots are deleted before the new one is listed.
    CHECK(storedList("share") == Value::list({third}));
    CHECK_FALSE(file_exists(first));

    shareScreenshotQV([this] { ++shared; }, picture, "cards/own.png");
    shareScreenshotQV([this] { ++shared; }, {}, "none.png");
    CHECK_THROWS(shareScreenshotQV({}, picture, "../own.png"));
    // One from the third shot, one from the card; the empty node and the refused path add none.
    CHECK(shared == 2);
    CHECK(readBitmap(theFiles().roots().home / "cards/own.png")->width == 32);
}

TEST_CASE_FIXTURE(Camera, "cleaning up deletes screenshots and nothing else, whatever the list says")
{
    const std::string own = shoot(), digest = own.substr(0, 32);
    // Each breaks the form at another place: no digest at all, a wrong ending after a proper
    // digest, or a slash where only digits may stand.
    const std::string others[] = {"settings.db", "head_12.jpg", digest + "_1.png", digest + "_1/a.jpg"};
    for (const std::string& name : others) {
        REQUIRE(theFiles().write(name, "precious"));
        addToStoredList("share", name);
    }
    removeSceneScreenShotHad();
    CHECK(theStore().text("share") == "{}");
    CHECK_FALSE(file_exists(own));
    for (const std::string& name : others)
        CHECK(file_exists(name));
}

TEST_CASE_FIXTURE(Camera, "what the phone says about a shared picture")
{
    startUp().IS_SDK = true;
    constexpr double never = -1;
    // Silence keeps the file, since deleting takes a reported success. An answer after 3 s finds
    // the callback used up by the timer, but still deletes.
    const struct {
        const char* name;
        double answersAfter;
        int result, shared;
        bool deleted;
    } cases[] = {
        {"shared", 1, 1, 1, true},
        {"refused", 1, 0, 0, false},
        {"silence counts as shared", never, 0, 1, false},
        {"a late answer does not count twice", 3, 1, 1, true},
    };
    for (const auto& each : cases) {
        CAPTURE(each.name);
        shared = 0;
        // Makes calls[0] the call of this round.
        phone.calls.clear();
        const std::string file = shoot();
        // Just past the 0.5 s that sceneScreenshot() waits before sharing.
        wait(0.6);
        REQUIRE(phone.calls.size() == 1);
        CHECK(phone.calls[0].method == "shareImage");
        CHECK(image_file_ok(phone.calls[0].arguments[0].toText()));
        if (each.answersAfter != never) {
            wait(each.answersAfter);
            phone.calls[0].reply(Value::map({{"result", each.result}}));
        }
        wait(3);
        CHECK(shared == each.shared);
        CHECK(file_exists(file) != each.deleted);
    }

    shared = 0;
    phone.platformName = "ios";
    // A call that fails leaves one line in the log and starts no timer, so even 3 s later nothing
    // counts as shared.
    phone.failing = {"shareImage"};
    shoot();
    wait(3);
    CHECK(phone.calls.back().arguments[0].has("url"));
    CHECK(takeLoggedErrors().size() == 1);
    CHECK(shared == 0);
    phone.platformName = "windows";
    // IS_SDK still holds, so this goes through sdkShareImage(), which on a desktop calls back at
    // once.
    shoot();
    wait(0.6);
    CHECK(shared == 1);
}

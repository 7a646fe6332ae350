/*
 * Checks which sound files start when a sound is asked for by number, by skill id or by name, and
 * how the player's settings hold them back. Each check hands a call to hear(), which answers the
 * names of the files started during that call, so an empty text means silence. City is the running
 * view, and its two flags steer the one effect that depends on the screen.
 */
#include "client/runtime/sound/sound_type.h"

#include "base/text.h"
#include "client/runtime/screen/scene_base.h"
#include "client/runtime/session/setting_model.h"
#include "client/runtime/sound/sound.h"
#include "engine/audio/audio.h"
#include "engine/store/files.h"
#include "tests/process_fixture.h"

using namespace qv;

namespace
{

struct City : SceneBase {
    bool fights = false, isCovered = false;
    bool isInFightView() const override { return fights; }
    bool isNotPop() const override { return !isCovered; }
};

class Listener : public ProcessFixture
{
public:
    Listener()
    {
        // The voice cases below rest on these rows: 31000 names a stem, 20001 has an empty one,
        // and 5 has no row.
        CHECK(theFiles()
                  .write("updates/99.0/configs/heroVoice.json",
                         R"({"31000": {"skill1": "31000_skill_voice"}, "20001": {"skill1": ""}})")
                  .ok());
        theFiles().refresh();
        startUp().PRODUCT_MODE = false; // no server to ask
        process.start();
        app()->enterScene([] { return create<City>(); });
        wait(0.1);
    }

    // The cast holds because the constructor enters a City and no test here enters another scene.
    City& city() { return static_cast<City&>(*runningView()); }

    /// What can be heard of it.
    std::string hear(const std::function<void()>& call)
    {
        wait(0.1);
        // Drops what started before the call, so that only the call's own sounds are counted.
        theAudio().takeStarted();
        call();
        std::string heard;
        // Joined without a separator: two sounds at once can't equal the single name that a case
        // expects.
        for (const std::string& sound : theAudio().takeStarted())
            heard += sound;
        return heard;
    }
};

} // namespace

TEST_CASE_FIXTURE(Listener, "sounds by number, by skill and by name")
{
    using namespace SoundTypeQV;
    const std::string trained = "quorvale_sd/sound/award/train_end.mp3";
    const std::tuple<const char*, std::function<void()>, const char*> cases[] = {
        {"effect", [] { QUORVALE_EFFECT(sec6); }, "click"},
        {"effect without a sound", [] { QUORVALE_EFFECT(17); }, ""},
        {"music", [] { QUORVALE_MUSIC(2); }, "loading/loading"},
        {"music without a sound", [] { QUORVALE_MUSIC(3); }, ""},
        {"voice", [] { ITEM_SKILL_SOUND(31000); }, "item/skill/31000_skill_voice"},
        {"empty voice", [] { ITEM_SKILL_SOUND("20001"); }, ""},
        {"voice without a row", [] { ITEM_SKILL_SOUND(5); }, ""},
        {"name", [] { SoundTypeQV::playSound("hero/skill/a"); }, "hero/skill/a"},
    };
    for (const auto& [name, call, stem] : cases) {
        CAPTURE(name);
        // A stem such as "hero/skill/a" is expected as "quorvale_sd/sound/hero/skill/a.mp3"; an
        // empty stem expects silence, not a path without a name.
        CHECK(hear(call) == (*stem ? concat("quorvale_sd/sound/", stem, ".mp3") : ""));
    }

    const auto train = [] { QUORVALE_EFFECT(sec61); };
    CHECK(hear(train) == trained);
    city().fights = true;
    CHECK(hear(train) == "");
    // Reset before the view is covered, so that each flag is seen to silence the effect alone.
    city().fights = false;
    city().isCovered = true;
    CHECK(hear(train) == "");
}

TEST_CASE_FIXTURE(Listener, "each effect that has a number is made")
{
    // 1 to 64 are the numbers that Effect names; silent ones are skipped.
    for (int id = 1; id <= 64; ++id)
        if (const std::string file = hear([&] { SoundTypeQV::QUORVALE_EFFECT(id); }); !file.empty()) {
            CAPTURE(file);
            CHECK(theFiles().find(file).has_value());
        }
}

TEST_CASE_FIXTURE(Listener, "the player's settings silence effects and pause music")
{
    const auto tap = [] { qv::playSound("click"); };
    // 4 is silent and 5 is heard, so the pair pins the limit from both sides.
    SettingModel::getInstance().setSettingData("sound_value", 4);
    CHECK(hear(tap) == "");
    // With true as third argument the effect is heard even at 4.
    CHECK(hear([] { qv::playSound("click", false, true); }) != "");
    SettingModel::getInstance().setSettingData("sound_value", 5);
    CHECK(hear(tap) != "");

    SettingModel::getInstance().setSettingData("music_value", 0);
    // Music asked for at 0 is held back, not forgotten: resumeMusic() brings it out without a new
    // playMusic().
    playMusic("loading/loading", true);
    CHECK(theAudio().music() == "");
    theAudio().resumeMusic();
    CHECK(theAudio().music() != "");
    // Calls the handler that Process gave the engine, which marks the audio as away until
    // onForeground() takes that back.
    theEngine().onBackground();
    CHECK(theAudio().music() == "");
    theEngine().onForeground();
    CHECK(theAudio().music() != "");
}

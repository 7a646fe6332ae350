/*
 * Plays sounds through Audio and checks both what it reports and what SDL_mixer then does. Each
 * case writes three sound files into a folder of its own. The first two cases pass no card and go
 * by music() and takeStarted() alone; the other two open a real SoundCard. SDL_AUDIODRIVER decides
 * whether opening succeeds, so it has to be set before each attempt.
 */
#include "engine/audio/audio.h"

#include "base/log.h"
#include "engine/audio/sound_card.h"
#include "engine/store/files.h"
#include "tests/engine_fixture.h"
#include "tests/sounds.h"
#include "tests/temp_folder.h"

#include <SDL_mixer.h>
#include <cstdlib>
#include <doctest/doctest.h>

using namespace qv;

namespace
{

constexpr const char *click = "quorvale_sd/sound/click.mp3", *home = "quorvale_sd/sound/home.mp3",
                     *fight = "quorvale_sd/sound/fight.mp3";

struct Sounds {
    TempFolder folder;
    Files files{{folder.path(), folder.path(), {}}};

    Sounds()
    {
        // The files end in .wav while the tests ask for .mp3, so a sound that plays also shows
        // that the ending is not taken literally.
        for (const char* name : {"sound/click.wav", "sound/home.wav", "sound/fight.wav"})
            CHECK(writeFile(folder / name, wavFile(0.5)).ok());
    }
};

} // namespace

TEST_CASE("an effect that is asked for ten times in one step sounds once")
{
    Sounds sounds;
    Audio audio(sounds.files, nullptr);
    for (int i = 0; i < 10; ++i)
        audio.playEffect(click);
    CHECK(audio.takeStarted() == std::vector<std::string>{click});
    audio.poll();
    // poll() has begun a new step, so the same effect may start again. The first name was already
    // taken, hence one name and not two.
    audio.playEffect(click);
    CHECK(audio.takeStarted().size() == 1);
}

TEST_CASE("what the game paused stays paused when the application comes back")
{
    Sounds sounds;
    Audio audio(sounds.files, nullptr);
    audio.playMusic(home);
    CHECK(audio.music() == home);
    audio.setAway(true);
    CHECK(audio.music() == "");
    audio.playEffect(click); // nobody hears it
    audio.playMusic(fight);
    audio.setAway(false);
    CHECK(audio.music() == fight);
    // The click is missing because it was asked for while away; fight was too, but music counts
    // once it can be heard.
    CHECK(audio.takeStarted() == std::vector<std::string>{home, fight});

    audio.pauseMusic();
    audio.setAway(true);
    audio.setAway(false);
    CHECK(audio.music() == "");
    audio.resumeMusic();
    CHECK(audio.music() == fight);
}

TEST_CASE("a sound card plays any format; without one the game goes on")
{
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    CHECK(SoundCard::open() != nullptr); // and closed at once: the next one must not find its driver
    setenv("SDL_AUDIODRIVER", "none of these", 1);
    CHECK(SoundCard::open() == nullptr);
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    std::unique_ptr<SoundCard> card = SoundCard::open();
    REQUIRE(card);

    Sounds sounds;
    CHECK(writeFile(sounds.folder / "sound/broken.ogg", "OggS no sound").ok());
    Audio audio(sounds.files, std::move(card));
    audio.playEffect(click, true);
    CHECK(Mix_Playing(-1) == 1);
    audio.stopEffects();
    CHECK(Mix_Playing(-1) == 0);

    audio.playMusic(home);
    CHECK(Mix_PlayingMusic());
    audio.playMusic(home);
    CHECK(Mix_FadingMusic() != MIX_FADING_OUT); // it goes on
    audio.playMusic(fight);                     // while the other fades out
    // fight still waits for home to fade out. Pausing has to begin it at once, or home would be
    // the piece that is paused.
    audio.pauseMusic();
    CHECK(Mix_PausedMusic());
    audio.playMusic(home);
    CHECK_FALSE(Mix_PausedMusic());

    for (int i = 0; i < 3; ++i) {
        audio.playEffect("quorvale_sd/sound/broken.mp3");
        audio.playMusic("quorvale_sd/sound/broken.mp3");
        audio.poll();
    }
    // Six requests for the same broken file, three as an effect and three as music, leave one
    // line.
    CHECK(takeLoggedErrors().size() == 1);
    CHECK(audio.music() == "");
}

TEST_CASE_FIXTURE(EngineFixture, "a sound card that comes back plays the music on, as loud as before")
{
    Sounds sounds;
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    Audio audio(sounds.files, SoundCard::open());
    audio.setMusicVolume(0.5);
    audio.playMusic(home);

    setenv("SDL_AUDIODRIVER", "none of these", 1);
    audio.cardGone();
    wait(2);
    CHECK_FALSE(audio.hasCard());
    audio.playMusic(fight);
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    wait(3);
    REQUIRE(audio.hasCard());
    CHECK(Mix_PlayingMusic());
    // -1 asks for the volume without changing it; half of 128 is 64.
    CHECK(Mix_VolumeMusic(-1) == MIX_MAX_VOLUME / 2);
    CHECK(audio.music() == fight);
}

/*
 * Plays effects and music through SDL_mixer. Effects are decoded once, kept in a map and played on
 * whichever of the 32 channels is free. Music passes through two slots: playMusic() puts the new
 * piece into next_ and fades out the one in music_, and poll() moves it over once the mixer has
 * fallen silent, so poll() has to be called again and again. latest_ and its two flags describe
 * next_ while that is filled, otherwise music_.
 */
#include "engine/audio/sound_card.h"

#include "base/log.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <algorithm>
#include <cmath>

namespace qv
{

namespace
{

constexpr int channels = 32;
constexpr int fadeMilliseconds = 250;

int mixerVolume(double volume)
{
    return static_cast<int>(std::lround(std::clamp(volume, 0.0, 1.0) * MIX_MAX_VOLUME));
}

Failure mixerFailure(const std::filesystem::path& file)
{
    return fail("sound " + file.string() + ": " + Mix_GetError());
}

} // namespace

void SoundCard::Free::operator()(Mix_Chunk* effect) const { Mix_FreeChunk(effect); }
void SoundCard::Free::operator()(_Mix_Music* music) const { Mix_FreeMusic(music); }

std::unique_ptr<SoundCard> SoundCard::open()
{
    constexpr int rate = 44100, samples = 1024; // some 25 ms until a tap is heard
    // The mixer would begin SDL's audio itself, but never end it.
    const bool begun = SDL_InitSubSystem(SDL_INIT_AUDIO) == 0;
    if (!begun || Mix_OpenAudio(rate, MIX_DEFAULT_FORMAT, 2, samples) != 0) {
        logInfo(std::string("no sound: ") + Mix_GetError());
        // SDL counts how often a subsystem was begun, so only a successful beginning is ended
        // here.
        if (begun)
            SDL_QuitSubSystem(SDL_INIT_AUDIO);
        return nullptr;
    }
    Mix_AllocateChannels(channels);
    return std::unique_ptr<SoundCard>(new SoundCard);
}

SoundCard::~SoundCard()
{
    Mix_HaltMusic(); // else it is freed only when it has faded out
    Mix_HaltChannel(-1);
    // Effects and music are freed while the mixer is still open; after Mix_CloseAudio() that would
    // come too late.
    effects_.clear();
    music_.reset();
    next_.reset();
    Mix_CloseAudio();
    Mix_Quit();
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

Mix_Chunk* SoundCard::loadEffect(const std::filesystem::path& file)
{
    auto& effect = effects_[file];
    if (!effect) {
        SDL_RWops* source = SDL_RWFromFile(file.c_str(), "rb");
        effect.reset(
            Mix_LoadWAV_RW(source, 0)); // reads every format, but would leave a file of a few bytes open
        if (source)
            SDL_RWclose(source);
    }
    return effect.get();
}

Result<void> SoundCard::playEffect(const std::filesystem::path& file, bool loop)
{
    Mix_Chunk* effect = loadEffect(file);
    if (!effect)
        return mixerFailure(file);
    Mix_PlayChannel(-1, effect, loop ? -1 : 0);
    return {};
}

void SoundCard::fadeEffects() { Mix_FadeOutChannel(-1, fadeMilliseconds); }

// The master volume is multiplied with that of the channels, so what setEffectVolume() chose
// survives the muting.
void SoundCard::muteEffects(bool muted) { Mix_MasterVolume(muted ? 0 : MIX_MAX_VOLUME); }

void SoundCard::stopEffects() { Mix_HaltChannel(-1); }

void SoundCard::setEffectVolume(double volume) { Mix_Volume(-1, mixerVolume(volume)); }

Result<void> SoundCard::playMusic(const std::filesystem::path& file, bool loop, bool resumes)
{
    const bool comes = next_ || (Mix_PlayingMusic() && Mix_FadingMusic() != MIX_FADING_OUT);
    if (comes && file == latest_ && loop == latestLoops_)
        return {};
    // Comes before latest_ changes, because stopMusic() notes the position under the old name.
    stopMusic();
    next_.reset(Mix_LoadMUS(file.c_str()));
    if (!next_)
        return mixerFailure(file);
    latest_ = file;
    latestLoops_ = loop;
    latestResumes_ = resumes;
    poll();
    return {};
}

void SoundCard::pauseMusic(bool paused)
{
    if (paused && Mix_FadingMusic() == MIX_FADING_OUT)
        beginNext(); // the old one would come back with it
    paused ? Mix_PauseMusic() : Mix_ResumeMusic();
}

void SoundCard::stopMusic()
{
    // While next_ waits, latest_ names that piece and not the one still heard, whose position
    // would be stored under the wrong name.
    const bool plays = !next_ && Mix_PlayingMusic() && Mix_FadingMusic() != MIX_FADING_OUT;
    // The mixer answers -1 where it cannot tell the position; 0 then begins the piece anew.
    if (plays && latestResumes_)
        left_[latest_] = std::max(Mix_GetMusicPosition(music_.get()), 0.0);
    next_.reset();
    if (Mix_PausedMusic())
        Mix_HaltMusic(); // it would never fade out
    else if (Mix_FadingMusic() != MIX_FADING_OUT)
        Mix_FadeOutMusic(fadeMilliseconds);
}

void SoundCard::setMusicVolume(double volume) { Mix_VolumeMusic(mixerVolume(volume)); }

void SoundCard::poll()
{
    if (next_ && !Mix_PlayingMusic())
        beginNext();
}

void SoundCard::beginNext()
{
    Mix_HaltMusic(); // the mixer would wait for the end of the fading
    music_ = std::move(next_);
    // A piece that was never left has no entry in left_; the lookup adds one with 0, and it begins
    // at its start.
    if (music_)
        Mix_FadeInMusicPos(music_.get(), latestLoops_ ? -1 : 0, fadeMilliseconds,
                           latestResumes_ ? left_[latest_] : 0);
}

} // namespace qv

#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace qv
{

class Files;
class SoundCard;

/// Effects and one piece of music, by the names of their files ("quorvale_sd/sound/click.mp3"); the format
/// does not matter. A missing file plays as silence, a broken one not at all; either stands in the log once.
class Audio
{
public:
    /// Without a sound card nothing can be heard; everything else is the same.
    Audio(const Files& files, std::unique_ptr<SoundCard> card);
    ~Audio();

    /// The same effect asked for several times in one step sounds once, not several times as loud.
    void playEffect(std::string_view name, bool loop = false);
    /// Reads it now, so that nothing jerks when it is played first.
    void loadEffect(std::string_view name);
    void stopEffects();
    /// What still sounds dies away in a quarter of a second.
    void fadeEffects();

    /// Takes the place of the music that played; the same one goes on. `resumes`: when it comes back later,
    /// it goes on from where it was left.
    void playMusic(std::string_view name, bool loop = true, bool resumes = false);
    void pauseMusic();
    void resumeMusic();
    /// The music that can be heard; empty when it is paused or there is none.
    std::string music() const;

    // 0 to 1
    void setEffectVolume(double volume);
    void setMusicVolume(double volume);

    /// In the background nothing is heard; music that the game paused stays so afterwards.
    void setAway(bool away);
    bool hasCard() const;
    /// It has gone, or was not there when the game began: looks for one until it comes. Then the music plays
    /// on.
    void cardGone();
    /// Once in each step.
    void poll();

    /// Names of the effects and music that began since the last call, oldest first.
    std::vector<std::string> takeStarted();

private:
    struct State;
    std::unique_ptr<State> state_;
};

Audio& theAudio();

} // namespace qv

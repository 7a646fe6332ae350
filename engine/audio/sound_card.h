#pragma once

#include "base/result.h"

#include <filesystem>
#include <map>
#include <memory>

struct Mix_Chunk;
struct _Mix_Music;

namespace qv
{

/// What makes sounds audible. The rules of `Audio` are not known here.
class SoundCard
{
public:
    /// nullptr, and a line in the log, when there is none.
    static std::unique_ptr<SoundCard> open();
    ~SoundCard();
    SoundCard(const SoundCard&) = delete;

    /// Nothing for a broken file.
    Mix_Chunk* loadEffect(const std::filesystem::path& file);
    /// Left out when so many play that one more could not be told apart.
    Result<void> playEffect(const std::filesystem::path& file, bool loop);
    void muteEffects(bool muted);
    void stopEffects();
    void fadeEffects();
    void setEffectVolume(double volume);

    /// Fades in as soon as the old music has faded out. What plays already goes on.
    Result<void> playMusic(const std::filesystem::path& file, bool loop, bool resumes);
    void pauseMusic(bool paused);
    void stopMusic();
    void setMusicVolume(double volume);
    void poll();

private:
    struct Free {
        void operator()(Mix_Chunk* effect) const;
        void operator()(_Mix_Music* music) const;
    };
    using Music = std::unique_ptr<_Mix_Music, Free>;

    SoundCard() = default;
    void beginNext();

    std::map<std::filesystem::path, std::unique_ptr<Mix_Chunk, Free>> effects_; // stay once they are decoded
    Music music_;
    Music next_;
    std::filesystem::path latest_; // of the two
    bool latestLoops_ = false;
    bool latestResumes_ = false;
    std::map<std::filesystem::path, double> left_; // where music that resumes was left, in seconds
};

} // namespace qv

/*
 * Plays effects and music by name, and keeps what was wished for apart from the sound card, which
 * may be missing or vanish. Requests pass through State::begin, which finds the file, tries the
 * card and records the name. Volumes, pause and music are stored first, so that prepareCard can
 * hand them to a card found later. poll must be called regularly, since it also allows an effect
 * to sound again.
 */
#include "engine/audio/audio.h"

#include "base/log.h"
#include "base/text.h"
#include "engine/audio/sound_card.h"
#include "engine/scene/timer.h"
#include "engine/store/files.h"
#include "engine/store/update_manifest.h"

#include <algorithm>
#include <array>
#include <map>
#include <set>
#include <utility>

namespace qv
{

struct Audio::State {
    using Names = std::set<std::string, std::less<>>;

    const Files& files;
    std::unique_ptr<SoundCard> card;
    std::string music; // empty: none
    bool musicLoops = false;
    bool musicPaused = false;
    bool away = false;
    double effectVolume = 1, musicVolume = 1;
    Timer search; // for a card
    Names effectsOfStep;
    Names noted; // in the log
    std::vector<std::string> started;
    /// Finding a file may list its whole folder, so effects that were loaded ahead are not looked for again.
    std::map<std::string, std::optional<std::filesystem::path>, std::less<>> loaded;

    /// `play` gets the file. Answers whether the sound began.
    template <class Play>
    bool begin(std::string_view name, const Play& play)
    {
        // An entry may also hold no path: that a file was missing when it was loaded is remembered
        // too.
        const auto known = loaded.find(name);
        const auto file = known != loaded.end() ? known->second : files.find(name);
        if (!file && noted.emplace(name).second)
            logInfo(concat("there is no sound ", name));
        // Without a file or a card nothing is tried and this counts as success, so the name is
        // still recorded. Only a card that refuses the file leads into the branch, where file
        // therefore has a value.
        if (const Result<void> playing = file && card ? play(*file) : Result<void>(); !playing) {
            if (noted.emplace(name).second)
                logError(playing.error());
            noteUnreadable(files, *file);
            return false;
        }
        constexpr size_t kept = 1000; // nobody takes them while a player plays for days
        if (started.size() < kept)
            started.emplace_back(name);
        return true;
    }

    void applyPause() const
    {
        if (card)
            card->pauseMusic(musicPaused || away);
    }

    void lookForCard(size_t tries = 0)
    {
        // Each try may take a tenth of a second, and writes into the terminal.
        constexpr std::array pauses{1, 3, 10, 60};
        // Waits 1, 3 and 10 seconds, then 60 before each further try.
        search = after(pauses[std::min(tries, pauses.size() - 1)], [this, tries] {
            card = SoundCard::open();
            card ? prepareCard() : lookForCard(tries + 1);
        });
    }

    void prepareCard() const
    {
        card->setEffectVolume(effectVolume);
        card->setMusicVolume(musicVolume);
        card->muteEffects(away);
        // Only looping music is taken up again, from its start.
        if (const auto file = files.find(music); file && musicLoops)
            (void)card->playMusic(*file, true, false); // a broken one was logged before
        // Comes last, so that music just started is held again if it was paused or the player is
        // away.
        applyPause();
    }
};

Audio::Audio(const Files& files, std::unique_ptr<SoundCard> card) : state_(new State{files, std::move(card)})
{
}

Audio::~Audio() = default;

void Audio::playEffect(std::string_view name, bool loop)
{
    State& s = *state_;
    // A name sounds once between two calls of poll, however often it is asked for. While away a
    // single effect is dropped, but a loop still begins, since it may last until the return.
    if ((!s.away || loop) && s.effectsOfStep.emplace(name).second)
        s.begin(name, [&](const auto& file) { return s.card->playEffect(file, loop); });
}

void Audio::loadEffect(std::string_view name)
{
    const auto& file = state_->loaded[std::string(name)] = state_->files.find(name);
    if (file && state_->card)
        state_->card->loadEffect(*file); // a broken one is logged when it is played
}

void Audio::stopEffects()
{
    if (state_->card)
        state_->card->stopEffects();
}

void Audio::fadeEffects()
{
    if (state_->card)
        state_->card->fadeEffects();
}

void Audio::playMusic(std::string_view name, bool loop, bool resumes)
{
    State& s = *state_;
    if (s.card && s.music != name)
        s.card->stopMusic(); // also when no other follows
    const bool plays =
        s.begin(name, [&](const auto& file) { return s.card->playMusic(file, loop, resumes); });
    // Forgotten only if the card refused the file. Without a card the name stays, and prepareCard
    // can start it later.
    s.music = plays ? name : "";
    s.musicLoops = loop;
    // New music lifts an earlier pauseMusic, but applyPause still holds it while away.
    s.musicPaused = false;
    s.applyPause();
}

void Audio::pauseMusic()
{
    state_->musicPaused = true;
    state_->applyPause();
}

void Audio::resumeMusic()
{
    state_->musicPaused = false;
    state_->applyPause();
}

std::string Audio::music() const
{
    // The stored name is kept meanwhile and is answered again after the pause.
    return state_->musicPaused || state_->away ? std::string() : state_->music;
}

void Audio::setEffectVolume(double volume)
{
    state_->effectVolume = volume;
    if (state_->card)
        state_->card->setEffectVolume(volume);
}

void Audio::setMusicVolume(double volume)
{
    state_->musicVolume = volume;
    if (state_->card)
        state_->card->setMusicVolume(volume);
}

void Audio::setAway(bool away)
{
    state_->away = away;
    if (state_->card)
        state_->card->muteEffects(away);
    state_->applyPause();
}

bool Audio::hasCard() const { return state_->card != nullptr; }

void Audio::cardGone()
{
    // Clearing the pointer first makes the other methods skip the card until the search finds a
    // new one.
    state_->card.reset();
    state_->lookForCard();
}

void Audio::poll()
{
    state_->effectsOfStep.clear();
    if (state_->card)
        state_->card->poll();
}

// Leaves an empty list behind, which makes room again once the limit in begin was reached.
std::vector<std::string> Audio::takeStarted() { return std::exchange(state_->started, {}); }

} // namespace qv

/*
 * Turns the stem of a sound into a file path and hands it to the audio engine, after a look at the
 * player's volumes. Those are read from SettingModel at each call, so a changed setting counts
 * from the next sound on.
 */
#include "client/runtime/sound/sound.h"

#include "base/text.h"
#include "client/runtime/assets/global_fun.h"
#include "client/runtime/session/setting_model.h"
#include "client/runtime/sound/load_sound.h"
#include "engine/audio/audio.h"

namespace qv
{

namespace
{

/// 0 to 100
int64_t volume(std::string_view setting) { return SettingModel::getInstance().getSettingData(setting); }

std::string soundFile(std::string_view stem)
{
    return concat(GlobalFun::QUORVALE_PATH, "sound/", stem, ".mp3");
}

void begin(std::string_view stem, bool loop, bool resumes)
{
    theAudio().playMusic(soundFile(stem), loop, resumes);
    if (volume("music_value") <= 0)
        pauseMusic(); // not left out: switching music on resumes it
}

} // namespace

void playSound(std::string_view stem, bool loop, bool force)
{
    // A volume of 4 is silent, 5 plays; `force` passes over the setting, but not over an empty
    // stem.
    if (!stem.empty() && (force || volume("sound_value") >= 5))
        theAudio().playEffect(soundFile(stem), loop);
}

void loadSound(std::string_view stem) { theAudio().loadEffect(soundFile(stem)); }

void playMusic(std::string_view stem, bool loop) { begin(stem, loop, false); }

// Differs from playMusic() in `resumes`, and loops in any case.
void continueMusic(std::string_view stem) { begin(stem, true, true); }

void pauseMusic() { theAudio().pauseMusic(); }

} // namespace qv

#include "base/text.h"
#include "base/value.h"
#include "client/runtime/language_text.h"
#include "engine/audio/audio.h"
#include "engine/store/key_value_store.h"

namespace qv
{

namespace
{

/// 0 to 100; the settings screen writes it.
int64_t volume(std::string_view setting)
{
    const std::string kept = theStore().text(setting);
    return kept.empty() ? 100 : Value(kept).toInt();
}

std::string soundFile(std::string_view stem) { return concat("quorvale_sd/sound/", stem, ".mp3"); }

} // namespace

void playSound(std::string_view stem, bool loop, bool force)
{
    if (!stem.empty() && (force || volume("sound_value") >= 5))
        theAudio().playEffect(soundFile(stem), loop);
}

void playMusic(std::string_view stem, bool loop)
{
    theAudio().playMusic(soundFile(stem), loop);
    if (volume("music_value") <= 0)
        pauseMusic(); // not left out: switching music on resumes it
}

void pauseMusic() { theAudio().pauseMusic(); }

} // namespace qv

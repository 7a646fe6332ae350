#include "base/text.h"
#include "client/runtime/language_text.h"
#include "engine/store/files.h"
#include "engine/store/key_value_store.h"

namespace qv
{

namespace
{
enum class Order { Effect, Music, PauseMusic };

/// Where the engine's player of sounds comes in, as soon as there is one.
void tellPlayer(Order /*order*/, std::string_view /*file*/ = {}, bool /*loop*/ = false) {}

/// 0 to 100; the settings screen writes it.
int64_t volume(std::string_view setting) { return Value(theStore().text(setting, "100")).toInt(); }

std::string soundFile(std::string_view stem) { return concat("quorvale_sd/sound/", stem, ".mp3"); }
} // namespace

void playSound(std::string_view stem, bool loop, bool force)
{
    if (!stem.empty() && (force || volume("sound_value") >= 5) && theFiles().find(soundFile(stem)))
        tellPlayer(Order::Effect, soundFile(stem), loop);
}

void playMusic(std::string_view stem, bool loop)
{
    if (!theFiles().find(soundFile(stem)))
        return;
    tellPlayer(Order::Music, soundFile(stem), loop);
    if (volume("music_value") <= 0)
        pauseMusic(); // not left out: switching music on resumes it
}

void pauseMusic() { tellPlayer(Order::PauseMusic); }

} // namespace qv

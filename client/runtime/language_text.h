#pragma once

#include "base/geometry.h"
#include "engine/scene/ref.h"

#include <functional>
#include <string>
#include <string_view>

namespace qv
{

/// The font of the current language; `alt`: the one for numbers and titles.
std::string GlobalGetFont(bool alt = false);

struct TextOptions {
    bool keepAlign = false;
    std::string style; // of FontTpye
    bool alt = false;
};
/// Sets text and font on a label, the title of a button, or the placeholder of a text field.
void GlobalLanguageHandle(NodeRef node, std::string_view text, const TextOptions& options = {});
/// For names typed by players: any script, no markup.
void GlobalNameHandle(NodeRef node, std::string_view name, bool setText = true, bool keepAlign = false);
void setTTFFontSize(NodeRef node, float size);

/// Shows another picture on a sprite, when a held sheet has it; takes its size unless `keepSize`.
void GlobalUpdateSpriteFrame(NodeRef sprite, std::string_view picture, bool keepSize = false);

/// The opening pop of a dialog's body: to the middle of the screen, larger and back.
void GlobalPopViewActionQv(NodeRef node, std::function<void()> onDone = {});

/// Under the player's sound settings; files that do not exist are silent.
void playSound(std::string_view stem, bool loop = false, bool force = false);
void playMusic(std::string_view stem, bool loop = false);
void pauseMusic();

} // namespace qv

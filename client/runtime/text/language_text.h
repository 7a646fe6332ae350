#pragma once

#include "engine/scene/ref.h"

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
/// Sets text and font on a label, the title of a button, or the placeholder of a text field; the text alone
/// on a rich text or a number made of pictures.
void GlobalLanguageHandle(NodeRef node, std::string_view text, const TextOptions& options = {});
inline void GlobalLanguageHandleNew(NodeRef node, std::string_view text, const TextOptions& options = {})
{
    GlobalLanguageHandle(std::move(node), text, options);
}
/// For names typed by players: any script, no markup. Without `setText` only the font.
void GlobalNameHandle(NodeRef node, std::string_view name, bool setText = true, bool keepAlign = false);
void setTTFFontSize(NodeRef node, float size);

} // namespace qv

/*
 * Applies a named text style of the theme to a node that is a Label, and leaves other nodes alone.
 */
#include "client/runtime/text/font_tpye.h"

#include "engine/text/label.h"
#include "engine/ui/theme.h"

namespace qv::FontTpye
{

void setStyle(NodeRef label, std::string_view name)
{
    if (const auto words = label.as<Label>())
        words->apply(theTheme().text(theTheme().hasText(name) ? name : "default"));
}

} // namespace qv::FontTpye

/*
 * Colours a label and lays a rounded dark box behind its text. The box is a child of the label
 * with a fixed name, so a repeated call finds and replaces it.
 */
#include "client/kit/text/ribbon_text.h"

#include "client/runtime/screen/node_tool.h"
#include "engine/draw/shapes.h"
#include "engine/text/label.h"

namespace qv
{

void showOnRibbon(Label& label, Color color)
{
    constexpr Color ribbonColor{44, 27, 30, 240};
    constexpr const char* name = "ribbon";
    constexpr float beside = 10, above = 2;
    label.setTextColor(color);
    // Violet and red are dark themselves.
    const bool isDark = color.r * 3 + color.g * 6 + color.b < 1150;
    // Full red gives 255 * 3 = 765, below 1150, and gets a pale rim; white gives 2550 and gets
    // none.
    label.setOutline(isDark ? Color{255, 236, 250} : color, isDark ? 1.3f : 0);
    label.setShadow({0, 0, 0, 90}, {0, -1}, 0);
    // Done before the check for empty text, so a label that was emptied loses its old ribbon.
    NodeTool::remove(label.childByName(name));
    if (label.text().empty())
        return;
    // Text of 80 by 20 gets a ribbon of 100 by 24; -1 puts it behind the letters.
    auto& ribbon = label.add(
        create<ColorBox>(ribbonColor, Size{label.width() + 2 * beside, label.height() + 2 * above}), -1);
    ribbon.setName(name);
    ribbon.setRadius(7);
    ribbon.setAnchor(0.5f, 0.5f);
    ribbon.setPosition(label.area().center());
}

} // namespace qv

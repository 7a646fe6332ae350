/*
 * Shows runs already divided by script, each in the font of its script and all in one size and
 * look. The setters change only the stored look and return the widget, so they can be chained up
 * to onShow(), which hands that look to updateText. Each update builds all elements anew from the
 * stored runs.
 */
#include "client/runtime/text/rich_text_con.h"

namespace qv
{

namespace
{
const char* fontOf(Script script)
{
    return script == Script::Chinese   ? "fonts/cjk.ttf"
           : script == Script::English ? "fonts/English_new.ttf"
                                       : "fonts/system.ttf";
}
} // namespace

RichTextCon::RichTextCon(std::vector<ScriptRun> runs, const RichTextConLook& look, Size area)
    : runs_(std::move(runs)), look_(look)
{
    setBreakAnywhere(true);
    setArea(area);
}

RichTextCon& RichTextCon::setTextColor(Color color)
{
    look_.color = color;
    return *this;
}

RichTextCon& RichTextCon::enableOutline(Color color, float size)
{
    look_.outlineColor = color;
    look_.outlineSize = size;
    return *this;
}

RichTextCon& RichTextCon::enableShadow(Color color, Point offset, float blur)
{
    look_.shadowColor = color;
    look_.shadowOffset = offset;
    look_.shadowBlur = blur;
    return *this;
}

void RichTextCon::updateText(const RichTextConLook& look)
{
    TextLook letters{.color = look.color};
    if (look.outlineColor)
        letters.apply({.outlineColor = look.outlineColor, .outlineWidth = look.outlineSize});
    // A shadow without an outline is left out here but stays in look_, so adding an outline later
    // brings it out at the next onShow().
    if (look.outlineColor && look.shadowColor)
        letters.apply({.shadowColor = look.shadowColor,
                       .shadowOffset = look.shadowOffset,
                       .shadowBlur = look.shadowBlur});
    // A new list, filled with copies of the run texts: showing again neither doubles the text nor
    // uses it up.
    std::vector<RichElement> elements;
    for (const ScriptRun& run : runs_)
        elements.push_back({.text = run.val,
                            .font = fontOf(run.lng),
                            .size = look.fontSize,
                            .look = letters,
                            .tag = static_cast<int>(elements.size()) + 1});
    setElements(std::move(elements));
}

} // namespace qv

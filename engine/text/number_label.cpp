/*
 * Turns a text into a row of pictures, looked up byte by byte in a number font. setText does the
 * whole layout and sets the node's size, and draw paints what was stored. A change of font runs
 * the same layout again.
 */
#include "engine/text/number_label.h"

#include "base/log.h"
#include "base/text.h"
#include "base/value.h"
#include "engine/draw/draw_picture.h"

#include <algorithm>

namespace qv
{

NumberLabel::NumberLabel(std::string_view font, std::string_view text) : text_(text)
{
    setAnchor(0.5f, 0.5f);
    setFont(font);
}

void NumberLabel::setFont(std::string_view font)
{
    font_ = font;
    // setText assigns to text_, so it gets a copy and not a view into that same string.
    setText(std::string(text_));
}

void NumberLabel::setText(std::string_view text)
{
    text_ = text;
    signs_.clear();
    const Value& font = thePictures().numberFont(font_);
    if (!thePictures().hold(*this, font["sheet"].textView()))
        return logError(concat("there is no number font ", font_));
    const auto spacing = static_cast<float>(font["spacing"].toReal());
    Size size;
    for (const char character : text_) {
        const Value& picture = font["signs"][std::string_view(&character, 1)];
        if (!picture.isText()) {
            logError(concat("number font ", font_, " has no sign for ", text_));
            continue;
        }
        // Signs 10 and 12 wide with a spacing of 2 stand at 0 and 12 and make 24; a missing sign
        // adds no space.
        if (!signs_.empty())
            size.width += spacing;
        const Sign& sign = signs_.emplace_back(Sign{thePictures().get(picture.textView()), size.width});
        size = {size.width + sign.picture->size.width, std::max(size.height, sign.picture->size.height)};
    }
    setSize(size);
}

void NumberLabel::draw(Canvas& canvas)
{
    for (const auto& [picture, x] : signs_)
        drawPicture(canvas, *picture, {x, 0, picture->size.width, picture->size.height});
}

} // namespace qv

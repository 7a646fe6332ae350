#include "client/runtime/text/labels.h"

#include "client/runtime/language_text.h"

namespace qv
{

namespace
{
std::unique_ptr<Label> makeLabel(std::string text, float size, Size area, std::string font)
{
    auto label = create<Label>(std::move(text), size, std::move(font));
    label->setArea(area);
    return label;
}
} // namespace

std::unique_ptr<Label> LabelTTF(std::string text, float size, Size area)
{
    return makeLabel(std::move(text), size, area, GlobalGetFont());
}

std::unique_ptr<Label> LabelTTFDisplay(std::string text, float size, Size area)
{
    return makeLabel(std::move(text), size, area, GlobalGetFont(true));
}

} // namespace qv

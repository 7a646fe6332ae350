#include "engine/ui/button.h"

#include <algorithm>

namespace qv
{

namespace
{

constexpr float sideSpace = 18; // between the title and each end of the button
constexpr float lip = 5;        // the lower edge of button pictures, which belongs to no face

} // namespace

/// Tells its button when it needs another width.
class Button::Title : public Label
{
public:
    explicit Title(std::string text) : Label(std::move(text), 24, "fonts/display.ttf") {}

protected:
    void sizeChanged() override
    {
        if (parent())
            static_cast<Button*>(parent())->fitTitle();
    }
};

Button::Button(std::string_view picture, std::string title) : Sprite(picture)
{
    setAnchor(0.5f, 0.5f);
    title_ = &add(std::make_unique<Title>(std::move(title)));
    title_->setName("ttf");
    title_->setPosition(0, lip / 2);
    sizeChanged();
}

void Button::setLeastWidth(float least)
{
    leastWidth_ = least;
    fitTitle();
}

void Button::sizeChanged()
{
    if (!title_)
        return;
    // Screens may have put the title elsewhere: it only goes along with the middle.
    title_->setPosition(title_->position() +
                        Point{(width() - titledSize_.width) / 2, (height() - titledSize_.height) / 2});
    titledSize_ = size();
    if (fitting_)
        return;
    leastWidth_ = width();
    fitTitle();
}

void Button::fitTitle()
{
    const float needed = title_->text().empty() ? 0 : title_->width() + 2 * sideSpace;
    fitting_ = true;
    setSize(std::max(leastWidth_, needed), height());
    fitting_ = false;
}

} // namespace qv

#include "engine/ui/button.h"

#include "engine/draw/draw_picture.h"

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

void Button::setLookPicture(Look look, std::string_view picture)
{
    pictures_[static_cast<size_t>(look)] = thePictures().get(picture);
    if (look == Look::Pressed)
        showPresses();
    setLook(look_);
}

void Button::setLook(Look look)
{
    look_ = look;
    const bool needsGrey = look == Look::Disabled && !pictures_[static_cast<size_t>(look)];
    setGrey(needsGrey ? Grey::Alone : Grey::None);
}

void Button::showPresses()
{
    const auto press = [this](const Touch& touch) { return pressed_ = area().contains(toLocal(touch.at)); };
    const auto release = [this](const Touch&) { pressed_ = false; };
    listen(TouchListener{
        .began = press, .moved = press, .ended = release, .cancelled = release, .swallow = false});
}

void Button::draw(Canvas& canvas)
{
    const Look seen = pressed_ && look_ != Look::Disabled ? Look::Pressed : look_;
    if (const auto& picture = pictures_[static_cast<size_t>(seen)])
        drawPicture(canvas, *picture, area());
    else
        Sprite::draw(canvas);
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
    least_ = size();
    fitTitle();
}

void Button::fitTitle()
{
    const float needed = title_->text().empty() ? 0 : title_->width() + 2 * sideSpace;
    fitting_ = true;
    // A button picture is made for its height; a title alone makes its own.
    setSize(std::max(least_.width, needed),
            picture().empty() ? std::max(least_.height, title_->height()) : height());
    fitting_ = false;
}

} // namespace qv

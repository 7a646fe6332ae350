#pragma once

#include "engine/draw/sprite.h"
#include "engine/text/label.h"

#include <array>

namespace qv
{

/// A button picture with a title that it grows to hold, at once after each change. The title is its child
/// "ttf". Clicks are the business of whoever listens on it.
class Button : public Sprite
{
public:
    /// Pressed is how it looks while a finger is on it; the others last.
    enum class Look { Normal, Disabled, Chosen, Pressed };

    explicit Button(std::string_view picture = {}, std::string title = {});

    Label& title() { return *title_; }

    /// Without a picture of its own a disabled button is grey, and the others look like a normal one.
    void setLookPicture(Look look, std::string_view picture);
    /// It hears touches in each of them: a disabled button may tell why it is.
    void setLook(Look look);
    Look look() const { return look_; }

    std::string_view kind() const override { return "button"; }
    std::string shownText() const override { return title_->text(); }
    void draw(Canvas&) override;

protected:
    void sizeChanged() override;

private:
    class Title;
    void fitTitle();
    void showPresses();

    Label* title_ = nullptr;
    Size least_;      // as it was given
    Size titledSize_; // for which the title stands where it does
    bool fitting_ = false;
    Look look_ = Look::Normal;
    bool pressed_ = false;
    std::array<std::shared_ptr<const Picture>, 4> pictures_; // of the looks that have one
};

} // namespace qv

#pragma once

#include "engine/draw/sprite.h"
#include "engine/text/label.h"

namespace qv
{

/// A button picture with a title that it grows to hold, at once after each change. The title is its child
/// "ttf". Clicks are the business of whoever listens on it.
class Button : public Sprite
{
public:
    explicit Button(std::string_view picture = {}, std::string title = {});

    Label& title() { return *title_; }
    /// Never narrower than `least`, wider when the title needs it. Begins as the width that it was given.
    void setLeastWidth(float least);

    std::string_view kind() const override { return "button"; }
    std::string shownText() const override { return title_->text(); }

protected:
    void sizeChanged() override;

private:
    class Title;
    void fitTitle();

    Label* title_ = nullptr;
    float leastWidth_ = 0;
    Size titledSize_; // for which the title stands where it does
    bool fitting_ = false;
};

} // namespace qv

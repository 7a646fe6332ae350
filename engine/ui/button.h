#pragma once

#include "engine/draw/sprite.h"
#include "engine/text/label.h"

namespace qv
{

/// A button picture with a title that it grows to hold. The title is its child "ttf".
/// Clicks are the business of whoever listens on it.
class Button : public Sprite
{
public:
    explicit Button(std::string_view picture = {}, std::string title = {});

    Label& title() { return *title_; }
    /// Never narrower than `least`, wider when the title needs it.
    void setLeastWidth(float least);
    /// Call after changing the title directly.
    void fitTitle();

    std::string_view kind() const override { return "button"; }
    std::string shownText() const override { return title_->text(); }

protected:
    void sizeChanged() override;

private:
    Label* title_;
    float leastWidth_ = 0;
};

} // namespace qv

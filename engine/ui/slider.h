#pragma once

#include "engine/scene/node.h"

#include <functional>

namespace qv
{

class Panel;
class ProgressBar;

/// Chooses a whole number: a groove that is filled up to a thumb, which a finger draws or a tap sends
/// elsewhere. In a list a finger that goes up or down scrolls that instead.
class Slider : public Node
{
public:
    explicit Slider(Size size = {300, 30});

    /// The numbers at its two ends; 0 and 100 at first.
    void setRange(int first, int last);
    /// It rests at no less, although the groove goes on: 0 to 20 soldiers, of which one at least is chosen.
    void setLeast(int least);
    int value() const { return value_; }
    /// Within the range. Tells nobody.
    void setValue(int value);
    /// As the player would: for buttons with plus and minus.
    void step(int by) { choose(value_ + by); }
    /// The player has chosen another number, also while the finger is still down.
    void onChange(std::function<void(int value)> listener) { onChange_ = std::move(listener); }

    /// What is added to it goes along, such as the number.
    Node& thumb() { return *thumb_; }
    ProgressBar& fill() { return *fill_; }

    std::string_view kind() const override { return "slider"; }
    std::string shownText() const override;

protected:
    void sizeChanged() override;

private:
    bool began(const Touch& touch);
    void moved(const Touch& touch);
    void ended(const Touch& touch);
    void letGo();
    void chooseAt(Point world);
    void choose(int value);
    void show();
    float inset() const;

    Panel* groove_;
    ProgressBar* fill_;
    Node* thumb_;
    int first_ = 0, last_ = 100, least_ = 0, value_ = 0;
    float gripOffset_ = 0; // from the finger to the middle of the thumb that it took
    bool drawn_ = false;
    std::function<void(int)> onChange_;
};

} // namespace qv

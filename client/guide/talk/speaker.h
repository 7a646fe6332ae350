#pragma once

#include "client/guide/models/guide_item_model.h"
#include "client/runtime/events/callback.h"
#include "engine/layout/loaded_layout.h"

#include <string>

namespace qv
{

/// The words of one of the step's lines, filled in.
std::string spokenWords(const GuideItemModel& step, size_t line);

/// Who speaks in a step of the tutorial, with his speech bubble. Only the bubble's button hears touches.
class Speaker : public Node
{
public:
    enum class Side { left, right };
    Speaker(GuideItemModel step, Side side);

    /// Where the table puts him.
    static Side sideOf(const GuideItemModel& step) { return step.isInRight() ? Side::right : Side::left; }
    /// What he hides of a screen of this size.
    static Rect figureArea(Side side, Size screen);

    void onEnter() override;
    /// In place of the last line.
    void say(size_t line);
    /// Whether the line that is shown has a button, which alone leads on then.
    bool hasButton() const { return hasButton_; }
    /// The bubble goes, then he does.
    void leave();

    Callback<> onButton;
    bool awaitsTap = false; // anywhere, after each line without a button

private:
    float inward() const { return side_ == Side::left ? 1.0f : -1.0f; }
    std::string figureOf(size_t line) const;
    float figureScale() const;
    void makeFigure(size_t line);
    void play(const std::string& clip);
    void openBubble(size_t line);

    GuideItemModel step_;
    Side side_;
    NodeRef figure_;
    std::string clip_;
    LoadedLayout bubble_;
    bool hasButton_ = false;
};

} // namespace qv

#pragma once

#include "engine/ui/scroll_view.h"

namespace qv
{

/// Paragraphs, one under another, that scroll only when they are taller than the view.
class ScrollTextArea : public ScrollView
{
public:
    explicit ScrollTextArea(Size size = {}) : ScrollView(ScrollWays::Vertical, size) {}

    /// The caller anchors the node at its top and chooses its x. `shiftY` lifts it and all that follow.
    /// Without `relayout` it waits for ok().
    Node& addLabel(std::unique_ptr<Node> node, bool relayout = true, float shiftY = 0);
    /// As the only paragraph, in the middle.
    void addLabelCentered(std::unique_ptr<Node> node);
    /// Gives the paragraphs their places.
    void ok();
    void removeAll();
    /// More room at the end for each paragraph that is added from now on.
    void addDipHeight(float height) { dipHeight_ = height; }

    /// Of all paragraphs with their gaps. Set it to 0 before the first one for an area without a margin.
    float height_ = margin;

private:
    static constexpr float margin = 10;
    struct Paragraph {
        NodeRef node;
        float shiftY;
    };

    /// Answers the height of the content.
    float fitContent();

    std::vector<Paragraph> paragraphs_;
    float dipHeight_ = 0;
};

} // namespace qv

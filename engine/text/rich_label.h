#pragma once

#include "engine/scene/node.h"
#include "engine/text/text_style.h"

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace qv
{

/// A part of a RichLabel: some text, or a node that stands there like a letter.
struct RichElement {
    std::string text;
    std::string font = "fonts/system.ttf";
    float size = 20;
    TextLook look;
    float opacity = 255;
    std::string name; // with one it hears taps, see RichLabel::onTap
    int tag = 0;
    std::unique_ptr<Node> node; // in place of the text

    void apply(const TextStyle& style);
    /// As high as `height`, or in its own size when that is 0.
    static RichElement picture(std::string_view picture, float height = 0);
};

/// A text of parts that look different, with pictures and other nodes in it. It flows as one text: letters
/// join and sentences run in their own order across the parts. Its size is that of the text, at once after
/// each change, unless an area is set.
class RichLabel : public Node
{
public:
    RichLabel();
    ~RichLabel() override;

    size_t count() const;
    const RichElement& element(size_t index) const;
    void append(RichElement element) { insert(count(), std::move(element)); }
    /// Behind the last one when there are not so many.
    void insert(size_t index, RichElement element);
    void replace(size_t index, RichElement element);
    void removeElement(size_t index);
    /// All at once: quicker than one by one.
    void setElements(std::vector<RichElement> elements);
    /// After a node in the text got another size.
    void refresh();

    /// Lines break at `width`; `height` 0 lets the text grow. {0, 0} ends it.
    void setArea(Size area);
    void setAlign(Align horizontal, AlignV vertical = AlignV::Top);
    void setLineSpacing(float space);
    /// Lines may end within words too.
    void setBreakAnywhere(bool anywhere);
    int lineCount() const;

    /// Gets the name of the element that was tapped. A drag is no tap, so that lists scroll under the finger.
    void onTap(std::function<void(const std::string& name)> callback);

    std::string_view kind() const override { return "text"; }
    std::string shownText() const override;
    void draw(Canvas&) override;

private:
    struct State;
    std::unique_ptr<State> state_;
};

} // namespace qv

#pragma once

#include "client/kit/tips/common_tip_base.h"
#include "client/kit/tips/tip_columns.h"
#include "engine/layout/loaded_layout.h"
#include "engine/text/text_style.h"

namespace qv
{

class RichLabel;
struct RichElement;

struct TipCountDown {
    int64_t time = 0; // seconds
    bool isOnlyTwo = true;
    std::string frontText;
    std::string behindText;
    bool isOpenScheduler = true; // it runs
};

/// A bubble whose arrow points at a node: a text, a countdown, or names with their values.
class CommonTipView : public CommonTipBase
{
public:
    /// Where the arrow points: a DOWN bubble stands above its node. NORMAL does too, without an arrow.
    enum class Type { NORMAL, DOWN, DOWN_RED, UP, LEFT, RIGHT };

    struct Params {
        std::string value; // with markup
        Type type = Type::DOWN;
        NodeRef posNode;   // what it points at
        NodeRef touchNode; // the button that opens and closes it
        float width = 308;
        float anchorPointX = 0.5f; // the place of the arrow, from the left edge (0) to the right one (1)
        float offsetX = 0, offsetY = 0;
        float extraHeight = 0;
        Align alignment = Align::Start;
        Color color;
        std::optional<TipCountDown> countDown; // in place of the text
        std::vector<TipRow> special;           // likewise; the bubble grows as wide as they need
    };

    explicit CommonTipView(Params params) : params_(std::move(params)) {}
    /// For the click of a button: removes `tip` while it is open, else opens it on `parent`.
    static void toggle(Ref<CommonTipView>& tip, Node& parent, Params params);

    /// These three append to the text, and the bubble grows when it has to.
    void addText(std::string text);
    /// A picture, with or without "#" before its name.
    void addImage(std::string_view frameName);
    /// In a line of its own below the text.
    void addCountDown(const TipCountDown& countDown = {});

    std::string_view className() const override { return "CommonTipView"; }
    void init() override;
    void onEnter() override;

private:
    std::unique_ptr<Node> makeContent();
    Size firstSize() const;
    void append(RichElement element);
    void grow();
    void arrange(Size size);
    void place();
    bool standsBeside() const { return params_.type == Type::LEFT || params_.type == Type::RIGHT; }

    Params params_;
    LoadedLayout layout_;
    NodeRef content_;
    NodeRef newAddCountDown_;
    Rect target_;       // of posNode on the screen, when the bubble opened
    float targetX_ = 0; // of its anchor
};

} // namespace qv

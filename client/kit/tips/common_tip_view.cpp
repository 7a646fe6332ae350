/*
 * Builds a bubble with a text, a countdown or columns, and sets it beside its target with the
 * arrow on it. init() chooses the body and makes the content; onEnter() measures the target once,
 * and place() works from that measurement. Later additions pass through grow() and arrange(),
 * which size the bubble, centre the content and place the bubble again. The order matters: content
 * comes before size, and size before place.
 */
#include "client/kit/tips/common_tip_view.h"

#include "client/kit/text/rich_text_count_down.h"
#include "client/runtime/screen/layout.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/text/rich_text.h"
#include "engine/scene/stage.h"

namespace qv
{

namespace
{
// Indexed by CommonTipView::Type, so both must keep the same order.
constexpr const char* bodies[] = {"bg_normal", "bg_down", "bg_down_red", "bg_up", "bg_left", "bg_right"};
constexpr float fontSize = 18;
constexpr float inset = 23;      // of the text, left and right together
constexpr float aroundText = 35; // above and below together
constexpr float leastHeight = 70;
constexpr float arrowHeight = 17;
constexpr float countDownGap = 20;
constexpr float screenMargin = 8;
constexpr float corner = 26; // no arrow fits nearer to the bubble's side

std::string textFont()
{
    return LANGUAGE() == "en" ? "fonts/bold.ttf" : LANGUAGE() == "cn" ? "fonts/cjk.ttf" : "fonts/system.ttf";
}

std::unique_ptr<RichLabel> makeCountDown(const TipCountDown& countDown)
{
    auto text = createCountDownRichText(countDown.time, {.isOnlyTwo = countDown.isOnlyTwo,
                                                         .frontText = countDown.frontText,
                                                         .behindText = countDown.behindText});
    if (countDown.isOpenScheduler)
        text->openScheduler();
    return text;
}

/// The middle of the range when there is none.
float within(float value, float least, float most)
{
    return least <= most ? std::clamp(value, least, most) : (least + most) / 2;
}
} // namespace

void CommonTipView::toggle(Ref<CommonTipView>& tip, Node& parent, Params params)
{
    // The Ref is empty once the tip has gone in any way, so the next click opens a new one. Give
    // the button as touchNode too: otherwise its press would close the tip and its click would
    // open it again.
    if (tip)
        tip->remove();
    else
        tip = parent.add(create<CommonTipView>(std::move(params)));
}

void CommonTipView::init()
{
    layout_ = Layout::loadNode("tip/Node_Tip");
    layout_.addTo(*this);
    const std::string body = bodies[static_cast<size_t>(params_.type)];
    bg = layout_.child(body);
    bg->setVisible(true);
    content_ = bg->add(makeContent());
    content_->setAnchor(layout_.child(body + "/ttf").anchor());
    arrange(firstSize());
}

void CommonTipView::onEnter()
{
    // Measured here rather than in init(), as the tip has its place in the scene only now.
    setCantTouchObject(params_.touchNode);
    if (const NodeRef& node = params_.posNode) {
        target_ = restingBox(*node);
        targetX_ = target_.x + target_.width * node->anchor().x;
    }
    // The place is set before the bubble shrinks to 0.85 of its scale for the opening movement,
    // which then returns it to the scale the layout gave it.
    place();
    const float scale = bg->scale();
    bg->setScale(0.85f * scale);
    bg->run(action::scaleTo(0.12, scale, ease::backOut));
}

std::unique_ptr<Node> CommonTipView::makeContent()
{
    // A countdown wins over columns, and columns win over the text. Columns may raise
    // params_.width, so this has to run before firstSize() reads it.
    if (!params_.countDown && !params_.special.empty()) {
        auto columns = create<TipColumns>(params_.special);
        params_.width = std::max(params_.width, columns->width() + 2 * inset);
        return columns;
    }
    std::unique_ptr<RichLabel> text =
        params_.countDown ? makeCountDown(*params_.countDown)
                          : create<RichText>(params_.value, RichTextOptions{.fontSize = fontSize,
                                                                            .color = params_.color,
                                                                            .font = textFont()});
    // Lines break at the bubble's width less the inset: 300 - 23 = 277.
    text->setArea({params_.width - inset, 0});
    text->setAlign(params_.alignment);
    return text;
}

Size CommonTipView::firstSize() const
{
    // With one line of 22.5, a DOWN bubble is 22.5 + 35 = 57.5 high. An UP one would be 58.5 and
    // is raised to 70.
    const float text = content_->height(), extra = params_.extraHeight;
    if (params_.type == Type::NORMAL)
        return {std::max(bg->width(), params_.width), text + 20};
    if (params_.type == Type::UP && content_.as<TipColumns>())
        return {params_.width, std::max(leastHeight, text + extra)};
    if (params_.type == Type::UP || params_.countDown || standsBeside())
        return {params_.width, std::max(leastHeight, text + 36 + extra)};
    return {params_.width, text + aroundText + extra};
}

void CommonTipView::addText(std::string text)
{
    append({.text = std::move(text), .font = textFont(), .size = fontSize, .look = {.color = params_.color}});
}

void CommonTipView::addImage(std::string_view frameName)
{
    append(RichElement::picture(frameName.substr(frameName.starts_with('#') ? 1 : 0)));
}

void CommonTipView::addCountDown(const TipCountDown& countDown)
{
    // There is one added countdown at a time; a new one takes the place of the old. As a child of
    // the content it moves with it, and its top hangs 20 below the content's lower edge.
    if (newAddCountDown_)
        newAddCountDown_->remove();
    RichLabel& text = content_->add(makeCountDown(countDown));
    text.setArea({content_->width(), 0});
    text.setAlign(params_.alignment);
    text.setAnchor(0, 1);
    text.setPosition(0, -countDownGap);
    newAddCountDown_ = text;
    grow();
}

void CommonTipView::append(RichElement element)
{
    // Content that is no RichText, such as columns, takes no additions, and the call does nothing.
    if (const auto text = content_.as<RichText>()) {
        text->append(std::move(element));
        grow();
    }
}

void CommonTipView::grow()
{
    // The countdown's lower edge is negative in the content's coordinates. If it is 22.5 high,
    // that edge is at -42.5, and the bubble must hold 42.5 more. A bubble that is already high
    // enough keeps its height.
    const float below = newAddCountDown_ ? -newAddCountDown_->box().y : 0;
    arrange({bg->width(), std::max(bg->height(), content_->height() + below + aroundText)});
    // Lifts the content by half of that, so that text and countdown together are centred.
    // arrange() has just centred the content again, so lifts don't add up over several calls.
    content_->setPosition(content_->position() + Point{0, below / 2});
}

void CommonTipView::arrange(Size size)
{
    layout_.resize(*bg, size);
    content_->setPosition(bg->area().center());
    // Before onEnter() there is no measured target yet, and onEnter() places the bubble itself.
    if (running())
        place();
}

void CommonTipView::place()
{
    const float width = bg->width();
    const Point offset{std::round(params_.offsetX), std::round(params_.offsetY)};
    if (standsBeside()) {
        const float x = params_.type == Type::LEFT ? target_.right() + arrowHeight : target_.x - arrowHeight;
        bg->setPosition(toLocal(Point{x, target_.center().y} + offset));
        return;
    }
    // Where the screen ends, the bubble moves aside and its arrow stays.
    const float pointsAt = targetX_ + offset.x;
    // A target at x = 40 would put a bubble of 300 at 40 - 150 = -110. It is held at 8, and the
    // arrow goes to 40 - 8 = 32 inside it, which is within 26 to 274.
    const float left = within(pointsAt - width * params_.anchorPointX, screenMargin,
                              theStage().size().width - screenMargin - width);
    const float y = params_.type == Type::UP ? target_.y - arrowHeight : target_.top() + arrowHeight;
    bg->setPosition(toLocal({left + width / 2, y + offset.y}));
    if (Node* arrow = bg->childByName("img_arrow"))
        arrow->setPosition(within(pointsAt - left, corner, width - corner), arrow->position().y);
}

} // namespace qv

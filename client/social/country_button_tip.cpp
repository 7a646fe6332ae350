/*
 * Lays out a bubble of buttons and sets it beside its target. The constructor fixes the height
 * from the heading and the number of entries; the place is worked out only in `onEnter`, from
 * where the target then is on the stage. Pressing a button runs its entry and then closes the
 * bubble, if it still exists.
 */
#include "client/social/country_button_tip.h"

#include "client/runtime/screen/layout.h"
#include "engine/draw/sprite.h"
#include "engine/scene/stage.h"
#include "engine/text/label.h"

namespace qv
{

namespace
{
constexpr float edge = 14;  // between the bubble's border and its buttons
constexpr float pitch = 58; // from one button to the next
constexpr float arrowLength = 17;
constexpr float corner = 26; // no arrow fits nearer to the bubble's top or bottom
constexpr float screenMargin = 8;
} // namespace

CountryButtonTip::CountryButtonTip(NodeRef target, std::vector<Entry> entries, std::string_view heading)
    : Dialog("alert2/Node_Com_Btn_Tip", {.dim = 0, .popsIn = false}), target_(std::move(target))
{
    Label& title = ui.child<Label>("ttf_heading");
    title.setText(std::string(heading));
    const float above = edge + (heading.empty() ? 0 : title.height() + 10);
    // The gap of 8 after the last button is left off. Three entries without a heading give 14 +
    // 174 - 8 + 14 = 194, with button tops at 180, 122 and 64.
    const float height = above + pitch * static_cast<float>(entries.size()) - (pitch - 50) + edge;
    ui.resize(ui.child("bg"), {ui.child("bg").width(), height});
    for (size_t i = 0; i < entries.size(); ++i)
        addButton(entries[i], height - above - pitch * static_cast<float>(i));
}

void CountryButtonTip::onEnter()
{
    place();
    Node& bg = ui.child("bg");
    bg.setScale(0.85f);
    bg.run(action::scaleTo(0.12, 1, ease::backOut));
}

void CountryButtonTip::addButton(const Entry& entry, float top)
{
    Ui button = Layout::loadNode("button/button_new_com_tip");
    Node& node = button.addTo(ui.child("bg"));
    node.setPosition(ui.child("bg").width() / 2, top - node.height() / 2);
    button.setText("btn", entry.title);
    // `run` is copied, because the entries are gone once the constructor ends.
    button.onTap("btn", [this, run = entry.run] {
        const NodeRef self = this; // `run` may end the scene
        run();
        if (self)
            onClose();
    });
}

/// To the right of its target, or to the left where the screen ends.
void CountryButtonTip::place()
{
    Node& bg = ui.child("bg");
    // Without a target there is nothing to point at, so the bubble goes to the middle.
    if (!target_)
        return bg.setPosition(area().center());
    const Size screen = theStage().size();
    const Rect target = target_->worldTransform().box(target_->area());
    const bool fitsRight = target.right() + arrowLength + bg.width() + screenMargin < screen.width;
    const float half = bg.width() / 2 + arrowLength;
    // The `max` keeps the upper bound from falling below the lower when the bubble is taller than
    // the screen, which `std::clamp` does not allow. A bubble 194 high on a screen of 640 stays
    // between 105 and 535.
    const float y =
        std::clamp(target.center().y, screenMargin + bg.height() / 2,
                   std::max(screenMargin + bg.height() / 2, screen.height - screenMargin - bg.height() / 2));
    bg.setPosition(fitsRight ? target.right() + half : target.x - half, y);

    ui.setPicture("img_arrow", fitsRight ? "tip_arrow_left.png" : "tip_arrow_right.png");
    Node& arrow = ui.child("img_arrow");
    // The target's middle, measured from the bubble's bottom. In that example a target at 60 gives
    // 60 - 105 + 97 = 52 and keeps its arrow; one at 30 gives 22, inside the corner, and loses it.
    const float pointsAt = target.center().y - y + bg.height() / 2;
    arrow.setPosition(fitsRight ? -4 : bg.width() + 4, pointsAt);
    arrow.setVisible(pointsAt > corner && pointsAt < bg.height() - corner);
}

} // namespace qv

/*
 * Moves texts that are more than plain labels: slogans whose halves fly together, and titles too
 * long for their place. Both measure finished labels first, then run an endless action between
 * points derived from the widths. For languages read leftward the two ends are swapped, so the
 * same action serves both directions.
 */
#include "client/runtime/effects/moving_texts.h"

#include "client/runtime/session/globals.h"
#include "client/runtime/text/font_tpye.h"
#include "client/runtime/text/labels.h"
#include "client/runtime/text/language_text.h"
#include "client/runtime/text/reading_side.h"
#include "engine/draw/clip.h"

#include <algorithm>
#include <utility>

namespace qv
{

using namespace action;

namespace
{

struct FlyFields {
    bool isHaveFlyEffect = false;
};

Label& addHalf(Node& parent, std::string text, std::string_view style)
{
    Label& half = parent.add(LabelTTF(std::move(text), 34));
    FontTpye::setStyle(half, style);
    return half;
}

/// `side`: -1 for the left half, 1 for the right one.
void fly(Label& half, Point seam, float side)
{
    // The anchor is the inner edge, so the halves stay joined at the seam while their widths are
    // stretched.
    half.setAnchor(side < 0 ? 1 : 0, 0.5f);
    half.setPosition(seam);
    half.setOpacity(0);
    // The first step puts the half back 150 outside and restores its scale while it is still
    // invisible. A round takes 7.23 s, and both halves need the same times to meet.
    half.run(forever(sequence(together(place(seam + Point{150 * side, 0}), scaleTo(0.1, 1)),
                              together(fadeIn(0.17), moveTo(0.17, seam), scaleTo(0.17, 0.8688f, 1)),
                              scaleTo(0.1, 1.1312f, 1), scaleTo(0.13, 1, 1), delay(4.6),
                              together(scaleTo(0.13, 1.2626f, 1), fadeOut(0.13)), delay(2))));
}

} // namespace

void CreateTextFlyEffect(Ref<Label> label, std::string_view style)
{
    // The flag is set last: a label without a parent is not marked, and a later call can still
    // succeed.
    if (!label || !label->parent() || std::exchange(label->data<FlyFields>().isHaveFlyEffect, true))
        return;
    label->setVisible(false);
    constexpr std::string_view marker = "#value1#";
    const std::string& text = label->text();
    const size_t cut = text.find(marker);
    // Without the marker the whole text becomes the first half, and the second is empty.
    Label* left = &addHalf(*label->parent(), text.substr(0, cut), style);
    Label* right =
        &addHalf(*label->parent(), cut == text.npos ? "" : text.substr(cut + marker.size()), style);
    if (readsLeftward())
        std::swap(left, right);
    // Centres the pair on the label's position. With widths 100 and 60 the seam lies 20 to the
    // right, so the pair reaches from -80 to 80.
    const Point seam = label->position() + Point{(left->width() - right->width()) / 2, 0};
    fly(*left, seam, -1);
    fly(*right, seam, 1);
}

std::unique_ptr<Node> horseRaceLampTTF(std::string text, float size, Size clipSize)
{
    auto label = LabelTTF({}, size);
    GlobalLanguageHandle(label, text);
    label->setOutline({0, 0, 0}, 2);
    if (label->width() < clipSize.width)
        return label;

    auto clip = create<Clip>();
    clip->setPicture("common_mark.png", 0.5f);
    // Boxes are hardly higher than the font: the tails and dots of letters must stay.
    clip->setSize(clipSize.width, std::max(clipSize.height, 2 * size));
    // `end` is negative, since the label is at least as wide as the clip: 120 - 200 = -80 brings
    // the label's right edge to that of the clip.
    Point start{0, clip->height() / 2}, end{clip->width() - label->width(), start.y};
    if (readsLeftward())
        std::swap(start, end);
    label->setName("ttf");
    label->setAnchor(0, 0.5f);
    label->setPosition(start);
    label->run(forever(sequence(delay(1), moveTo(2, end), delay(1), place(start))));
    clip->add(std::move(label));
    return clip;
}

} // namespace qv

/*
 * Builds the signs with which the tutorial points at something: an arrow, which may carry a hand
 * that acts out a drag, and a glow for a button. Both public functions add their sign to a node of
 * the caller and answer a reference by which it can be taken away again. The hand is a child of
 * the arrow and shares its coordinates.
 */
#include "client/guide/models/guide_arrow.h"

#include "client/runtime/assets/global_fun.h"
#include "client/runtime/effects/guide_signs.h"
#include "engine/draw/sprite.h"
#include "engine/engine.h"

namespace qv
{
namespace
{

using namespace action;

void addFinger(Node& arrow, GuideFinger finger)
{
    GlobalFun::load(&arrow, "guide");
    Sprite& hand = arrow.add(create<Sprite>("guid_hand.png"));
    hand.setName("node");
    hand.setAnchor(0.33f, 0.95f);
    hand.setPosition(finger.start_pos);
    if (finger.followNode) { // it fades with the hand
        // The anchor is a share of the hand's size, so this puts the load at the hand's own hot
        // spot: 33 from the left for a hand 100 wide.
        Node& load = hand.add(std::move(finger.followNode), -1);
        load.setPosition(hand.width() * hand.anchor().x, hand.height() * hand.anchor().y);
        load.setVisible(true);
    }

    const Point start = finger.start_pos;
    // The conversion from the screen needs an arrow that already hangs at its final place.
    const Point end = finger.end_pos ? arrow.toLocal(*finger.end_pos) : Point{};
    // A drag from (100, 50) to the tip at (0, 0) gives the bend (-30, -40).
    const Point bend{(end.x - start.x) * 0.3f, (end.y - start.y) * 0.8f};
    const NodeRef sign = arrow.childByName("slant"); // it shows while the hand does not
    // The steps run long after this function has returned, so the inner lambdas hold copies of
    // `tell` and `sign`; the references serve only while the sequence is put together.
    const auto drag = [&, tell = finger.end_callback](double pause) {
        return sequence(call([sign] { sign->setVisible(false); }), moveOnCurve(1, start, bend, end),
                        call([tell] { tell(0); }), delay(1.5), fadeOut(0.2), call([tell, sign] {
                            tell(1);
                            sign->setVisible(true);
                        }),
                        place(start), delay(pause), fadeIn(0.2));
    };
    // The random part is drawn once for a hand, so its later rounds repeat the same pause.
    hand.run(forever(sequence(delay(0.2), drag(1), drag(2.9 + 0.6 * theRandom().real()))));
}

} // namespace

NodeRef addGuideArrow(GuideArrow arrow)
{
    // Only exactly 45 and -45 choose a slanted sign; with 90, say, the one from below is turned.
    const ArrowDirection direction = arrow.rotation == 45    ? ArrowDirection::Left
                                     : arrow.rotation == -45 ? ArrowDirection::Right
                                                             : ArrowDirection::Under;
    Node& sign = guideArrowAction(true, direction, arrow.rotation).addTo(*arrow.node);
    // This must come before addFinger(), which converts a point of the screen into the arrow's
    // space.
    sign.setPosition(arrow.pos);
    if (arrow.finger)
        addFinger(sign, std::move(*arrow.finger));
    return &sign;
}

NodeRef addGuideLight(Node& button, float scale)
{
    LoadedLayout light = guideButtonLight();
    light.timeline().play(Loop::Yes);
    Node& glow = light.addTo(button);
    glow.setPosition(button.area().center());
    glow.setScale(scale);
    return &glow;
}

} // namespace qv

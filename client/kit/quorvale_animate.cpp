/*
 * Builds small animations out of engine nodes and actions. Two functions hand the new node to the
 * caller, who owns it; playLoginStar() adds its stars to the given background and returns nothing.
 */
#include "client/kit/quorvale_animate.h"

#include "engine/anim/figure.h"
#include "engine/draw/sprite.h"
#include "engine/engine.h"
#include "engine/scene/stage.h"
#include "engine/ui/panel.h"

namespace qv
{

using namespace action;

std::unique_ptr<Node> QuorvaleAnimate::playAnimLoadingNewAni()
{
    auto plate = create<Panel>("tip");
    plate->setSize(136, 136);
    Node& sign = plate->add(create<Sprite>("loading_sign.png"));
    sign.setPosition(plate->area().center());
    sign.run(forever(rotateBy(1.2, 360)));
    // Quick answers leave no more than a hint of it.
    plate->setOpacity(0);
    plate->run(fadeIn(0.3));
    return plate;
}

void QuorvaleAnimate::playLoginStar(NodeRef background)
{
    if (!background)
        return;
    const Size screen = theStage().size();
    constexpr int count = 12;
    for (int i = 0; i < count; ++i) {
        Node& star = background->add(create<Sprite>("star.png"), 1);
        star.setAnchor(0.5f, 0.5f);
        star.setOpacity(0);
        // Keeps 50 from both sides. The height below lies 30 to 250 under the top: on a screen 750
        // high, between 500 and 720.
        const auto x = static_cast<float>(theRandom().whole(50, static_cast<int64_t>(screen.width) - 50));
        const auto y = screen.height - static_cast<float>(theRandom().whole(30, 250));
        // The place was drawn in screen coordinates, and the background may be moved or scaled.
        star.setPosition(background->toLocal({x, y}));
        // A draw of 0.5 gives a scale of 0.85.
        const auto size = static_cast<float>(theRandom().real() * 0.3 + 0.7);
        star.setScale(size);
        // Star 0 starts at once and star 11 after 3.3 s. One round of twinkling takes 0.8 + 0.8 +
        // 2 = 3.6 s, which is twelve times 0.3, so the starts are spread evenly over a round.
        star.run(sequence(delay(0.3 * i), call([&star, size] {
                              star.run(forever(sequence(
                                  together(fadeTo(0.8, 255, ease::sineInOut), scaleTo(0.8, size)),
                                  together(fadeTo(0.8, 0, ease::sineInOut), scaleTo(0.8, 0.4f * size)),
                                  delay(2))));
                              star.run(forever(rotateBy(8, 360)));
                          })));
    }
}

std::unique_ptr<Figure> QuorvaleAnimate::playGuiderAni(std::string_view name) { return create<Figure>(name); }

} // namespace qv

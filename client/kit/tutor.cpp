/*
 * Builds an animated figure and a speech bubble as two separate nodes; the caller chooses the side
 * for both. The bubble is sized from its text, so the text is set and measured first, and the
 * background, arrow, button and tap sign are placed from the result.
 */
#include "client/kit/tutor.h"

#include "client/kit/quorvale_animate.h"
#include "client/runtime/screen/layout.h"
#include "client/runtime/text/language_text.h"
#include "engine/anim/figure.h"
#include "engine/scene/stage.h"
#include "engine/text/label.h"

#include <algorithm>

namespace qv
{

using namespace action;

std::unique_ptr<Node> addOtherGuider(bool mirrored)
{
    constexpr float scale = 0.9f;
    auto box = create<Node>();
    box->setSize(350, theStage().size().height);
    Figure& tutor = box->add(QuorvaleAnimate::playGuiderAni("Tutor"));
    // The negative scale flips the figure around its own origin. 200 is 150 counted from the right
    // edge of the 350 wide box.
    tutor.setPosition(mirrored ? 200 : 150, 0);
    tutor.setScale(mirrored ? -scale : scale, scale);
    tutor.play("stop", Loop::Yes);
    return box;
}

LoadedLayout addOtherGuideDialog(const GuideDialogOptions& options)
{
    LoadedLayout layout = Layout::loadNode(options.right ? "guide/Node_Guide_Hero_Right_Dialog"
                                                         : "guide/Node_Guide_Hero_Dialog");
    auto& text = layout.child<Label>("ttf");
    const float widest = options.narrow ? 200 : 400, narrowest = 150;
    text.setArea({});
    GlobalLanguageHandle(text, options.text);
    if (text.width() > widest)
        text.setArea({widest, 0});

    // A text of 100 by 40 with a button gives 200 by 100 for the words (150 + 50, 40 + 60) and 80
    // below them: the background becomes 200 by 180 and the text is placed at height 130, above
    // the button at 50.
    const Size words{std::max(text.width(), narrowest) + 50, text.height() + 60};
    const float below = options.buttonText ? 80 : options.awaitsTap ? 22 : 0;
    layout.child("img_text_bg").setSize(words.width, words.height + below);
    text.setPosition(words.width / 2 + (options.right ? 0 : 5), words.height / 2 + below);
    Node& pointer = layout.child("img_arrow");
    pointer.setPosition(options.right ? words.width - 50 : pointer.position().x, words.height / 2);

    if (options.buttonText) {
        Node& button = layout.child("btn");
        button.setVisible(true);
        button.setPosition(words.width / 2, 50);
        GlobalLanguageHandle(layout.child("btn_ttf"), *options.buttonText);
    }
    if (options.awaitsTap) {
        Node& sign = layout.child("ttf_next");
        sign.setVisible(true);
        sign.setPosition(text.position().x, sign.position().y);
        sign.run(forever(sequence(fadeTo(0.5, 150), fadeTo(0.5, 255))));
    }
    if (options.playIntro)
        layout.timeline().play("ani1");
    return layout;
}

} // namespace qv

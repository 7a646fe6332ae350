/*
 * Raises a toast over the running scene: a band that holds a label and a plate behind it, stays
 * for a moment, floats up and removes itself. The play functions all end in play(), which does
 * nothing without a scene and otherwise hands over to show(). The session remembers the newest
 * band and label, so that a new toast removes the one before it and createPicMsg2() can add to the
 * label just shown, which is why that call comes after play().
 */
#include "client/runtime/tip_layer.h"

#include "client/runtime/app.h"
#include "client/runtime/constants.h"
#include "client/runtime/language_text.h"
#include "client/runtime/session.h"
#include "client/tables/config_help.h"
#include "engine/draw/shapes.h"
#include "engine/draw/sprite.h"
#include "engine/scene/stage.h"
#include "engine/text/label.h"
#include "engine/ui/panel.h"

namespace qv::TipLayer
{

using namespace action;

namespace
{
constexpr Color black{0, 0, 0};
constexpr double readingTime = 1.7;

// Kept in the session. Both members are tested before use, as there may have been no toast yet.
struct Newest {
    NodeRef band;
    Ref<Label> text;
};

/// Nothing behind it can be pressed for a moment, so that a second tap does not raise the next toast.
void shieldTouches(Node& scene)
{
    auto shield = std::make_unique<Node>();
    shield->setSize(theStage().size());
    shield->listen(TouchListener{.began = [](const Touch&) { return true; }});
    // At 999 the shield lies just below the band at 1000. It goes after 0.2 seconds, long before
    // the toast does.
    scene.add(std::move(shield), 999).run(sequence(delay(0.2), removeSelf()));
}

Label& addText(Node& band, std::string_view text, Color color, float size)
{
    Label& label = band.add(std::make_unique<Label>("", size));
    // The label is created empty and gets its words here, so its width can be measured only after
    // this call.
    GlobalLanguageHandle(label, text, {.keepAlign = true});
    const float widest = 0.8f * theStage().size().width;
    // Only a text wider than 80% of the stage is given a fixed width. A shorter one keeps its own,
    // from which addPlate() takes the size of the plate.
    if (label.width() > widest)
        label.setArea({widest, 0});
    label.setAlign(Align::Center, AlignV::Center);
    label.setTextColor(color);
    label.setOutline(black, 1);
    label.setShadow(black, {0, -1}, 1);
    return label;
}

/// Behind the words, so that they can be read over any screen.
void addPlate(Node& band, const Label& label)
{
    auto& plate = band.add(std::make_unique<Panel>("tip"), -1);
    plate.setSize(label.width() + 56, label.height() + 28);
    // Reads the centre of the band, so show() has to set the band's size before it calls
    // addPlate().
    plate.setPosition(band.area().center());
    plate.run(sequence(delay(readingTime), fadeOut(0.7)));
}

void show(Node& scene, std::string_view text, Color color, float size, Callback onDone)
{
    shieldTouches(scene);

    Node& band = scene.add(std::make_unique<Node>(), 1000);
    band.setTag(bandTag);
    Label& label = addText(band, text, color, size);
    const Size screen = theStage().size();
    // The height follows the text but is at least 100: a label 40 high gives 100, one 150 high
    // gives 160. It is set after the text, because only then is the label's height known, and
    // before anything is centred in the band.
    band.setSize(1.2f * screen.width, std::max(100.f, label.height() + 10));
    band.setAnchor(0.5f, 0.5f);
    band.setPosition(theStage().center());
    label.setPosition(band.area().center());
    if (!text.empty())
        addPlate(band, label);

    auto& newest = session().get<Newest>();
    // The former band has to go before `newest` is overwritten, since this is the only place that
    // still refers to it.
    if (newest.band)
        newest.band->remove();
    newest = {band, label};

    // The words and the plate have faded after 1.7 + 0.7 = 2.4 seconds, while the band lives for 2
    // + 2 = 4. So `onDone` comes well after the text is gone. It is captured by value because
    // show() has long returned by then.
    label.run(sequence(delay(readingTime), fadeOut(0.7)));
    band.run(sequence(delay(2), together(moveBy(0.9, {0, screen.width / 2}), fadeOut(2)), call([onDone] {
                          if (onDone)
                              onDone();
                      }),
                      removeSelf()));
}
} // namespace

void play(std::string_view text, std::optional<Color> color, float size, const Callback& onShown,
          Callback onDone)
{
    const NodeRef scene = getRunningScene();
    // Without a scene neither `onShown` nor `onDone` is called, so a caller must not wait for
    // them.
    if (!scene)
        return;
    show(*scene, text, color.value_or(Color{255, 104, 88}), size, std::move(onDone));
    // Runs within this call, as soon as the toast is set up, and not after some frames.
    if (onShown)
        onShown();
}

void play2(std::string_view text, float size, const Callback& onShown, Callback onDone)
{
    play(text, COLOR_WHITE, size, onShown, std::move(onDone));
}

void playErrorCode(const Value& key, std::optional<Color> color, float size)
{
    play(ConfigHelp::getTipStr(key), color, size);
}

void playTipCode(const Value& key, std::optional<Color> color, float size)
{
    playErrorCode(key, color, size);
}

void playWithPictures(std::string_view text, std::string_view picture, std::string_view extraText,
                      std::optional<Color> color, float size, const Callback& onShown, Callback onDone)
{
    // The toast has to exist first, because createPicMsg2() works on the label that show() has
    // just stored.
    play(text, color, size, onShown, std::move(onDone));
    createPicMsg2(picture, extraText);
}

void createPicMsg2(std::string_view picture, std::string_view extraText, std::optional<Color> color)
{
    const auto text = session().get<Newest>().text;
    if (!text)
        return;
    const auto dress = [&](Label& label) {
        label.setTextColor(color.value_or(COLOR_WHITE));
        label.setOutline(black, 2);
        label.setShadow(black, {0, -1.5f}, 1);
    };
    dress(*text);
    // The new parts become children of the label, so this point counts from the label's own
    // corner: its right edge, at half its height.
    Point end{text->width(), text->height() / 2}; // where the next part starts
    const auto append = [&](Node& part) {
        part.setAnchor(0, 0.5f);
        part.setPosition(end);
        // Each part fades by its own actions, with the same times as the label, so parts added
        // right after play() vanish together with it.
        part.run(sequence(delay(readingTime), fadeOut(0.7)));
    };
    if (!extraText.empty()) {
        Label& extra = text->add(std::make_unique<Label>("", 30));
        GlobalLanguageHandle(extra, extraText, {.keepAlign = true});
        dress(extra);
        append(extra);
        end.x += extra.width();
        // The text grew to the right, so the label moves left by half of that to keep the whole
        // centred: 40 for an extra text 80 wide.
        text->setPosition(text->position() - Point{extra.width() / 2, 0});
    }
    // A picture that is not known is left out and the texts stay as they are. Otherwise it follows
    // the extra text, as `end` has already moved past it.
    if (thePictures().has(picture)) {
        auto& icon = text->add(std::make_unique<Sprite>(picture));
        icon.setScale(0.25f);
        append(icon);
        text->setPosition(text->position() - Point{icon.width() / 4 - 20, 0});
    }
}

} // namespace qv::TipLayer

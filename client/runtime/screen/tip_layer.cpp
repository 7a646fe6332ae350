/*
 * Raises toasts: words on a plate that spring open, rise, fade and go. The play functions lead to
 * show(), which puts a band on the running scene, hangs the label on it and the plate on the
 * label, moves the band clear of text fields and removes the toast before it. The session
 * remembers the newest one; makeWay() and createPicMsg2() change that one and do nothing once its
 * text is gone.
 */
#include "client/runtime/screen/tip_layer.h"

#include "client/runtime/screen/layers.h"
#include "client/runtime/session/session.h"
#include "client/runtime/start/app.h"
#include "client/runtime/text/labels.h"
#include "client/runtime/text/language_text.h"
#include "client/runtime/values/constants.h"
#include "client/tables/config_help.h"
#include "engine/draw/sprite.h"
#include "engine/scene/stage.h"
#include "engine/text/label.h"
#include "engine/ui/panel.h"
#include "engine/ui/text_field.h"

#include <algorithm>

namespace qv::TipLayer
{

using namespace action;

namespace
{
constexpr Color black{0, 0, 0};
constexpr const char *refusal = "bubble_red", *notice = "bubble"; // the looks of the plate
// Must outlast the longest show of the text, 3.2 s of reading and 0.7 s of fading, since the band
// takes the label with it.
constexpr double lifetime = 4;

/// In all scripts a byte takes about as long to read.
double readingTime(std::string_view text)
{
    // Up to 21 bytes get 2 s, 36 bytes get 0.8 + 2 = 2.8 s, and from 44 bytes on it stays at 3.2
    // s.
    return std::clamp(0.8 + static_cast<double>(text.size()) / 18, 2., 3.2);
}

struct Newest {
    NodeRef band;
    Ref<Label> text; // all else that is seen hangs on it, and fades with it
    // Set by the first makeWay() and cleared when show() stores a new toast, so each toast moves
    // away once at most.
    bool madeWay = false;
};

// Kept on the scene: the share of the screen's height at which its toasts appear, the middle
// unless keepAt() says otherwise.
struct ToastPlace {
    float height = 0.5f;
};

/// Nothing behind it can be pressed for a moment, so that a second tap does not raise the next toast.
void shieldTouches(Node& scene)
{
    auto shield = std::make_unique<Node>();
    shield->setSize(theStage().size());
    shield->listen(TouchListener{.began = [](const Touch&) { return true; }});
    scene.add(std::move(shield), Layer::shield).run(sequence(delay(0.2), removeSelf()));
}

Label& addText(Node& band, std::string_view text, Color color, float size)
{
    Label& label = band.add(std::make_unique<Label>("", size));
    GlobalLanguageHandle(label, text, {.keepAlign = true});
    // Only longer texts get a fixed width, 1024 on a screen of 1280; shorter ones keep their own,
    // and the plate fits them closely.
    const float widest = 0.8f * theStage().size().width;
    if (label.width() > widest)
        label.setArea({widest, 0});
    label.setAlign(Align::Center, AlignV::Center);
    label.setTextColor(color);
    label.setOutline(black, 1);
    label.setShadow(black, {0, -1}, 1);
    return label;
}

/// Behind the words, so that they can be read over any screen. It reaches over `room`, from the label's left.
void fitPlate(Label& label, Size room, const char* look)
{
    // Looked up by name, so that a second call for the same label fits the old plate again.
    // makeWay() relies on the name too.
    auto* plate = dynamic_cast<Panel*>(label.childByName("plate"));
    if (!plate) {
        plate = &label.add(std::make_unique<Panel>(), -1);
        plate->setName("plate");
    }
    plate->setLook(look);
    // An empty text leaves no bare plate on the screen.
    plate->setVisible(room.width > 0);
    // Leaves 28 at each side. Words of 200 x 40 get a plate of 256 x 68; a room 80 high beside
    // them makes it 92 high.
    plate->setSize(room.width + 56, std::max(room.height + 12, label.height() + 28));
    plate->setPosition(room.width / 2, label.height() / 2);
}

// Does not look inside a field, and skips a hidden child with all that it holds.
void eachField(const Node& node, const std::function<void(const Node&)>& visit)
{
    if (dynamic_cast<const TextField*>(&node))
        return visit(node);
    for (const auto& child : node.children())
        if (child->visible())
            eachField(*child, visit);
}

/// Upward until it covers no field, which it may speak of.
void clearFields(const Node& scene, Node& band, const Label& label)
{
    std::vector<Rect> fields;
    eachField(scene, [&](const Node& field) { fields.push_back(field.worldBox()); });
    // From the lowest up: a band pushed above one field may then cover a higher one, which is
    // still to come in the same pass.
    std::ranges::sort(fields, {}, &Rect::y);
    // Half the plate's size, with 4 more in height as a gap: a label 40 high has a plate of 68, so
    // `half` is 38.
    const float half = label.height() / 2 + 18, reach = label.width() / 2 + 28;
    for (const Rect& field : fields) {
        const Point at = band.position();
        if (field.x < at.x + reach && field.right() > at.x - reach && field.y < at.y + half &&
            field.top() > at.y - half)
            band.setPosition(at.x, std::min(field.top() + half, theStage().size().height - half));
    }
}
} // namespace

void show(std::string_view text, std::optional<Color> color, float size, Callback onDone)
{
    // Without a scene there is no toast, and onDone is not called either.
    const NodeRef scene = getRunningScene();
    if (!scene)
        return;
    shieldTouches(*scene);

    Node& band = scene->add(std::make_unique<Node>(), Layer::toast);
    band.setTag(bandTag);
    Label& label = addText(band, text, color.value_or(COLOR_WHITE), size);
    const Size screen = theStage().size();
    band.setSize(1.2f * screen.width, std::max(100.f, label.height() + 10));
    band.setAnchor(0.5f, 0.5f);
    band.setPosition(theStage().center().x, screen.height * scene->data<ToastPlace>().height);
    label.setPosition(band.area().center());
    // No colour means a refusal: white words on the plate for refusals.
    fitPlate(label, label.size(), color ? notice : refusal);
    clearFields(*scene, band, label);

    auto& newest = session().get<Newest>();
    // The old toast's actions go with its band, so its onDone is not called if it is replaced
    // early.
    if (newest.band)
        newest.band->remove();
    newest = {band, label};

    // It springs open, so that the same refusal is noticed a second time.
    label.setScale(0.85f);
    label.run(scaleTo(0.15, 1, ease::backOut));
    const double reading = readingTime(text);
    // Runs beside the spring. The label moves and fades, while the band stays in place to count
    // its own time.
    label.run(sequence(delay(reading), together(moveBy(0.7, {0, 60}), fadeOut(0.7))));
    band.run(sequence(delay(lifetime), call([onDone] {
                          if (onDone)
                              onDone();
                      }),
                      removeSelf()));
}

void keepAt(const NodeRef& scene, float height)
{
    if (scene)
        scene->data<ToastPlace>().height = height;
}

void makeWay()
{
    auto& newest = session().get<Newest>();
    if (!newest.text || std::exchange(newest.madeWay, true))
        return;
    constexpr float margin = 6;
    // From the plate's upper edge to 6 below the top of the screen: with a height of 720, the band
    // at 360 and a plate of 68, it is 720 - 360 - 34 - 6 = 320. A toast already higher than that
    // stays, as the way is never negative.
    const float way = theStage().size().height - newest.band->position().y -
                      newest.text->childByName("plate")->height() / 2 - margin;
    newest.text->run(moveBy(0.2, {0, std::max(0.f, way)}, ease::sineOut));
}

void play(std::string_view text, std::optional<Color> color, float size, const Callback& onShown,
          Callback onDone)
{
    show(text, color, size, std::move(onDone));
    // The same condition as in show(), so onShown is called only when a toast was raised.
    if (onShown && getRunningScene())
        onShown();
}

void play2(std::string_view text, float size, const Callback& onShown, Callback onDone)
{
    // White is passed on as a colour, which gives the plate for notices; leaving it out would give
    // the one for refusals.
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
    // Has to come first, as createPicMsg2() adds to the newest toast.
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
    // Grows with each part: append() sets the part at the right end of the room, then widens the
    // room by it.
    Size room = text->size();
    const float before = room.width;
    const auto append = [&](Node& part) {
        part.setAnchor(0, 0.5f);
        part.setPosition(room.width, text->height() / 2);
        room = {room.width + part.box().width, std::max(room.height, part.box().height)};
    };
    if (!extraText.empty()) {
        Label& extra = text->add(LabelTTF(std::string(extraText), 30));
        dress(extra);
        append(extra);
    }
    if (thePictures().has(picture)) {
        auto& icon = text->add(std::make_unique<Sprite>(picture));
        // Before append(), which measures the scaled box.
        icon.setScale(0.25f);
        append(icon);
    }
    // Half of what was added goes to the left, so that the whole stays centred: 60 more in width
    // moves the words by 30.
    text->setPosition(text->position() - Point{(room.width - before) / 2, 0});
    fitPlate(*text, room, notice);
}

} // namespace qv::TipLayer

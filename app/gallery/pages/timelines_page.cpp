/*
 * Builds a page of three columns, each with another way to drive a keyframe timeline: a sign that
 * loops, a card whose two clips start each other, and a button that plays a timeline on itself.
 * The first two are JSON layouts in this file; add() parses and builds one, puts it on the page
 * and hands back its timeline, which the page then starts.
 */
#include "app/gallery/captions.h"
#include "app/gallery/pages.h"
#include "client/runtime/screen/click.h"
#include "engine/layout/loaded_layout.h"
#include "engine/layout/timelines.h"
#include "engine/ui/button.h"

namespace qv
{

namespace
{

// Frames 0 and 90 share the offset -160 and the opacity 0, so "show" can follow "hide" without a
// visible jump, even though the glow starts again from its first angle.
constexpr std::string_view card =
    R"({"kind": "panel", "name": "card", "style": "parchment", "size": [300, 240],
    "children": [{"kind": "picture", "name": "glow", "picture": "star.png", "at": ["50%", "50%"], "scale": 3},
                 {"kind": "picture", "name": "star", "picture": "star.png", "at": ["50%", "50%"], "scale": 1.6}],
    "keys": {"by": {"0": [0, -160], "20": {"to": [0, 0], "ease": "backOut"}, "70": [0, 0],
                    "90": {"to": [0, -160], "ease": "sineInOut"}},
             "opacity": {"0": 0, "12": 255, "78": 255, "90": 0},
             "glow.rotation": {"20": 0, "70": 120},
             "glow.color": {"20": "#ffffff", "70": "#ffa040"},
             "star.scale": {"14": 0, "34": {"to": 1, "ease": "backOut"}}},
    "clips": {"show": [0, 70], "hide": [70, 90]},
    "events": {"70": "shown"}})";

// The picture changes at frame 20, the far end of the hop, and changes back at 40, where the sign
// lands.
constexpr std::string_view sign = R"({"size": [120, 60], "anchor": [0.5, 0.5],
    "children": [{"kind": "picture", "name": "sign", "picture": "loading_sign.png", "at": ["50%", "50%"]}],
    "keys": {"sign.by": {"0": [0, 0], "20": {"to": [0, 24], "ease": "sineOut"}, "40": {"to": [0, 0], "ease": "bounceOut"},
                         "60": [0, 0]},
             "sign.rotation": {"0": 0, "60": 30},
             "sign.picture": {"0": "loading_sign.png", "20": "star.png", "40": "loading_sign.png"}}})";

Timeline& add(Node& page, std::string_view json, Point at)
{
    Result<LoadedLayout> layout = buildLayout(*parseJson(json), "gallery", {});
    ensure(layout.ok(), layout.error());
    layout->addTo(page).setPosition(at);
    return layout->timeline();
}

void addName(Node& page, std::string_view key, Point at) { page.add(caption(key, 20)).setPosition(at); }

} // namespace

std::unique_ptr<Node> timelinesPage(Size size)
{
    auto page = std::make_unique<Node>();
    page->setSize(size);
    // Columns are centred at half, one and a half and two and a half thirds: 150, 450 and 750 for
    // a width of 900.
    const float place = size.width / 3, middle = size.height / 2, below = middle - 190;

    Timeline& looping = add(*page, sign, {place / 2, middle});
    looping.play(Loop::Yes);
    addName(*page, "sample_looping", {place / 2, below});

    Timeline& shown = add(*page, card, {place * 1.5f, middle});
    // The event at frame 70 starts "hide", and an end starts "show" again, so the clips alternate
    // without Loop::Yes.
    shown.onEvent = [&shown](const std::string&) { shown.play("hide"); };
    shown.onEnd = [&shown] { shown.play("show"); };
    shown.play("show");
    addName(*page, "sample_two_clips", {place * 1.5f, below});

    auto& button = page->add(std::make_unique<Button>("common_btn_new_single_3.png", "+100"));
    button.setName("pulse");
    button.setSize(160, 60);
    button.setPosition(place * 2.5f, middle);
    addClickEventListenerNew(button, [](Node& node) { timelineOn(node, "obtain/anim_qv_coin").play(); });
    button.every(2, [&button] { timelineOn(button, "obtain/anim_qv_coin").play(); });
    addName(*page, "sample_other_node", {place * 2.5f, below});
    return page;
}

} // namespace qv

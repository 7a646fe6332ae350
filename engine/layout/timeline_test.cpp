/*
 * Builds layouts from JSON text, plays their timelines and checks how the nodes look at chosen
 * moments. Cards::build hangs a layout in the fixture's scene, wait() lets the time run, and
 * listen() collects events and ends in one string. The card's timeline has ten frames a second, so
 * a wait of 0.5 leads to frame 5. The last case plays nothing and compares the errors of
 * buildLayout.
 */
#include "base/log.h"
#include "engine/draw/sprite.h"
#include "engine/layout/loaded_layout.h"
#include "engine/layout/timelines.h"
#include "engine/store/files.h"
#include "tests/engine_fixture.h"

#include <functional>

using namespace qv;

namespace
{

/// Ten frames a second.
constexpr std::string_view card = R"({"name": "card", "size": [200, 100], "at": [300, 200],
    "children": [
        {"name": "badge", "at": ["50%", 10], "scale": 2, "children": [{"kind": "picture", "name": "star", "picture": "star.png"}]},
        {"kind": "picture", "name": "glow", "picture": "star.png"}],
    "fps": 10,
    "keys": {
        "by": {"0": [-100, 0], "10": [0, 0]},
        "badge.scale": {"0": 0, "4": {"to": 1, "ease": "backOut"}},
        "badge.by": {"0": [0, 0], "10": [0, 20]},
        "badge/star.rotation": {"5": 0, "10": 90},
        "glow.opacity": {"0": 0, "10": 255},
        "glow.color": {"0": "#000000", "10": "#ff6400"},
        "glow.visible": {"0": false, "3": true},
        "glow.picture": {"0": "star.png", "6": "loading_sign.png"}},
    "clips": {"show": [0, 10], "shake": [4, 6]},
    "events": {"5": "half", "10": "end"}})";

class Cards : public EngineFixture
{
public:
    LoadedLayout build(std::string_view json = card, Size size = {})
    {
        Result<LoadedLayout> layout = buildLayout(*parseJson(json), "test", size);
        // Stops the case before a failed result is dereferenced.
        REQUIRE(layout.error() == "");
        layout->addTo(scene());
        return std::move(*layout);
    }
    // An event adds its name and each end adds a dash, so one string shows both in their order:
    // "half end - " means that the event on the last frame came before the end.
    void listen(Timeline& timeline)
    {
        timeline.onEvent = [this](const std::string& event) { notes += event + " "; };
        timeline.onEnd = [this] { notes += "- "; };
    }
    std::string notes;
};

} // namespace

TEST_CASE_FIXTURE(Cards, "A timeline leads each property from key to key")
{
    const LoadedLayout layout = build();
    Node &badge = *layout.find("badge"), &star = *layout.find("star"), &glow = *layout.find("glow");
    CHECK(layout.root().position() == Point{300, 200}); // it has not played yet
    Timeline& timeline = layout.timeline();
    listen(timeline);

    // play() sets frame 0 at once, without a wait: "by" starts at [-100, 0], and added to the
    // layout's [300, 200] this gives [200, 200].
    timeline.play();
    CHECK(layout.root().position() == Point{200, 200});
    CHECK(badge.scale() == 0);
    CHECK(!glow.visible());

    // Frame 5 is halfway for keys from 0 to 10: 300 - 50 is 250, 10 + 10 is 20, and red 255
    // becomes 127.5, rounded to 128. The scale has been at its last key since frame 4, and the
    // picture changes only at frame 6.
    wait(0.5);
    CHECK(layout.root().position().x == doctest::Approx(250));
    CHECK(badge.position().y == doctest::Approx(20));
    CHECK(badge.scale() == doctest::Approx(2)); // times what the layout gives it
    CHECK(star.rotation() == doctest::Approx(0));
    CHECK(glow.opacity() == doctest::Approx(127.5));
    CHECK(glow.color() == Color{128, 50, 0});
    CHECK(glow.visible());
    CHECK(dynamic_cast<Sprite&>(glow).picture() == "star.png");
    CHECK(notes == "half ");

    wait(1);
    CHECK(layout.root().position() == Point{300, 200});
    CHECK(star.rotation() == 90);
    CHECK(dynamic_cast<Sprite&>(glow).picture() == "loading_sign.png");
    CHECK(notes == "half end - ");
    CHECK(!timeline.playing());
}

TEST_CASE_FIXTURE(Cards, "A timeline plays clips, stands still, and comes to its end at once")
{
    const LoadedLayout layout = build();
    Timeline& timeline = layout.timeline();
    listen(timeline);

    // The clip runs from frame 4 to 6, 0.2 s a round. After 0.62 s three rounds are over, and the
    // fourth has not yet reached frame 5, where "half" is due.
    timeline.play("shake", Loop::Yes);
    wait(0.62);
    CHECK(notes == "half - half - half - ");
    CHECK(timeline.playing());

    notes.clear();
    // Going to a frame ends the loop and tells nothing, although "half" lies on this very frame.
    timeline.goTo(5);
    wait(1);
    CHECK(notes == "");
    CHECK(layout.root().position().x == doctest::Approx(250));

    // finish() jumps to frame 10 at once. The skipped "half" is not told, only what belongs to the
    // end.
    timeline.play("show");
    timeline.finish();
    CHECK(layout.root().position() == Point{300, 200});
    wait(0.1);
    CHECK(notes == "end - ");

    timeline.play("hide");
    CHECK(takeLoggedErrors() == std::vector<std::string>{"layout test has no clip hide"});
}

TEST_CASE_FIXTURE(Cards, "Places count from where the layout and the code put a node")
{
    const LoadedLayout layout = build();
    Node& badge = *layout.find("badge");
    layout.timeline().play();
    wait(0.5);
    // The badge starts at x = 100, half of the card's 200, so it now stands at 107. Later frames
    // and a second play() must keep these 7, changing only the offset in y.
    badge.setPosition(badge.position() + Point{7, 0}); // something else moves it meanwhile
    wait(1);
    CHECK(badge.position().x == doctest::Approx(107));
    CHECK(badge.position().y == doctest::Approx(30));
    layout.timeline().play();
    CHECK(badge.position() == Point{107, 10});

    SUBCASE("and the layout may place it anew")
    {
        LoadedLayout wide = build(card, {1000, 600});
        wide.timeline().play();
        wait(0.5);
        // At frame 5 the offset in y is 10. Placing the badge anew must neither lose it nor add it
        // twice, so y stays 10 + 10.
        wide.resize({800, 600});
        CHECK(wide.find("badge")->position().y == doctest::Approx(20));
        wait(1);
        CHECK(wide.find("badge")->position().y == doctest::Approx(30));
    }
}

TEST_CASE_FIXTURE(Cards, "A timeline plays on nodes of another layout, by their names")
{
    // The card has no node called nobody. A timeline read through timelineOn passes over such
    // keys, where buildLayout would fail.
    REQUIRE(theFiles()
                .write("updates/99.0.0/layout/quorvale/obtain/pulse.json",
                       R"({"fps": 10, "keys": {"scale": {"0": 1, "2": 1.5, "4": 1},
        "badge.rotation": {"0": 0, "4": 180}, "nobody.rotation": {"0": 0}}, "events": {"4": "end"}})")
                .ok());
    theFiles().refresh();
    const LoadedLayout layout = build();
    Timeline& pulse = timelineOn(layout.root(), "obtain/pulse");
    listen(pulse);
    pulse.play();
    wait(0.2);
    CHECK(layout.root().scale() == doctest::Approx(1.5));
    wait(0.3);
    CHECK(layout.find("badge")->rotation() == 180);
    CHECK(notes == "end - ");
    // Asking again must give the same object, not a second timeline for the same properties.
    CHECK(&timelineOn(layout.root(), "obtain/pulse") == &pulse);
}

TEST_CASE_FIXTURE(Cards, "A broken timeline says where its fault is")
{
    struct Case {
        std::string_view json, fault;
    };
    // All of these are well-formed JSON, so parseJson succeeds and the fault has to come from
    // buildLayout. The whole text is compared, with the place that it names.
    const Case cases[] = {
        {R"({"keys": {"bg.scale": {"0": 1}}})",
         "layout test: keys: bg.scale changes a node that is not there"},
        {R"({"keys": {"size": {"0": 1}}})", "layout test: keys: size: a timeline cannot change this"},
        {R"({"keys": {"scale": {"0": "big"}}})", R"(layout test: keys: scale: it cannot be "big")"},
        {R"({"keys": {"scale": {"first": 1}}})", "layout test: keys: scale: no frame is called first"},
        {R"({"keys": {"scale": {"0": {"to": 1, "ease": "up"}}}})",
         "layout test: keys: scale: no easing is called up"},
        {R"({"keys": {"picture": {"0": "star.png"}}})",
         "layout test: keys: picture: this node shows no picture"},
        {R"({"clips": {"ani1": [6, 6]}})", "layout test: clips: ani1 cannot be [6,6]"},
        {R"({"events": {"-1": "end"}})", "layout test: events: no frame is called -1"},
        {R"({"fps": 0})", "layout test: fps must be from 1 to 240"},
    };
    for (const Case& c : cases)
        CHECK(buildLayout(*parseJson(c.json), "test", {}).error() == c.fault);
}

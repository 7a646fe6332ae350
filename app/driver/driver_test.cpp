/*
 * Plays whole games through Driver and checks what its orders do to them. The first two cases put
 * boxes, pictures and figures over a button on the live scene and read the "error" of a tap, which
 * is empty when the order was taken. The other two play the same orders in several games, at
 * different step lengths or twice alike, and compare where a view comes to rest or what a
 * screenshot holds.
 */
#include "app/driver/driver.h"

#include "app/driver/screen_search.h"
#include "app/game_run.h"
#include "base/log.h"
#include "client/runtime/effects/guide_signs.h"
#include "engine/draw/shapes.h"
#include "engine/draw/sprite.h"
#include "engine/scene/stage.h"
#include "engine/store/files.h"
#include "engine/ui/scroll_view.h"
#include "tests/temp_folder.h"

#include <doctest/doctest.h>

using namespace qv;

TEST_CASE("a tap lands only where a player could touch, and names what is in the way")
{
    GameRun run({.drive = true});
    Driver player(run);
    run.wait(0.1);
    Scene& scene = *theStage().scene();
    int taps = 0;
    const auto add = [&](const char* name, Point at, Size size) -> Node& {
        auto& box = scene.add(std::make_unique<ColorBox>(Color{200, 0, 0}, size), 200);
        box.setName(name);
        box.setPosition(at);
        return box;
    };
    Node& button = add("button", {300, 300}, {100, 100});
    // The listener takes the touch by returning true from began; taps then counts those that ended
    // on the button, which shows that a tap went through and not only that the order was accepted.
    button.listen(
        TouchListener{.began = [&](const Touch&) { return true; }, .ended = [&](const Touch&) { ++taps; }});
    const auto error = [&](const char* order) { return player.order(order)["error"].toText(); };
    CHECK(error("tap button") == "");
    CHECK(taps == 1);

    // Both boxes are 100 wide and this one stands 40 further right, so a strip 40 wide of the
    // button stays free and the tap has to find it. At 300 the strip is gone, and the box is in
    // the way although it listens to nothing.
    Node& half = add("half", {340, 300}, {100, 200});
    CHECK(error("tap button") == ""); // on the part that can be seen
    half.setPosition(300, 300);
    CHECK(error("tap button") == "half is in the way of button");
    half.remove();
    // Nothing to see, but it takes the touch.
    Node& shield = scene.add(std::make_unique<Node>(), 201);
    shield.setName("shield");
    shield.setSize(scene.size());
    shield.listen(TouchListener{.began = [](const Touch&) { return true; }});
    CHECK(error("tap button") == "shield is in the way of button");
    shield.remove();
    button.setVisible(false);
    CHECK(error("tap button") == "button is hidden or off the screen");
    button.setVisible(true);
    button.setPosition(-60, 300);
    CHECK(error("tap button") == "button is hidden or off the screen");
    CHECK(error("tap nobody") == "there is no nobody");
    auto& list = scene.add(create<ScrollView>(ScrollWays::Vertical, Size{100, 100}), 200);
    list.setPosition(600, 300);
    list.setContentSize({100, 400});
    list.content().add(std::make_unique<ColorBox>(Color{}, Size{50, 50})).setName("below");
    CHECK(error("tap below") == "below is hidden or off the screen");
    // Two orders were accepted above; a higher count would mean that a refused one still touched
    // the button.
    CHECK(taps == 2);
}

TEST_CASE("pictures and figures hide a button only where they are solid")
{
    GameRun run({.drive = true});
    Driver player(run);
    run.wait(0.1);
    Node& place = theStage().scene()->add(create<Node>(), 200);
    place.setPosition(300, 300);
    // The button is only 12 wide and centred on the origin of place, so the answer depends on what
    // a cover shows at that spot and not on how far its box reaches.
    Node& button = place.add(create<ColorBox>(Color{200, 0, 0}, Size{12, 12}));
    button.setName("button");
    button.setAnchor(0.5f, 0.5f);
    button.listen(TouchListener{.began = [](const Touch&) { return true; }});
    const auto errorUnder = [&](Node& cover) {
        cover.setName("cover");
        const std::string error = player.order("tap button")["error"].toText();
        cover.remove();
        return error;
    };
    CHECK(errorUnder(guideButtonLight().addTo(place)) == "");
    CHECK(errorUnder(place.add(addGuideAperture())) == "");
    CHECK(errorUnder(place.add(create<Sprite>("badge_count.png"))) == "cover is in the way of button");
    Figure& soldier = place.add(create<Figure>("Soldier001"));
    soldier.setScale(3);
    soldier.setPosition(0, -soldier.box().height / 2); // its body, not its feet
    CHECK(errorUnder(soldier) == "cover is in the way of button");
}

TEST_CASE("fingers and the wheel end in the same place however long the steps are")
{
    struct Case {
        const char *page, *view, *order;
    };
    for (const Case& one : {Case{"lists", "ranking", "drag 200 220 200 520 0.2"},
                            {"items", "items", "wheel 640 300 -4"},
                            {"map", "map", "drag 800 300 500 250 0.1"},
                            {"map", "map", "pinch 700 200 1.6"},
                            {"map", "map", "pinch 500 200 0.1"}}) {
        CAPTURE(one.order);
        std::vector<Point> ends;
        for (const double steps : {10, 30, 60}) {
            GameRun run({.drive = true, .gallery = true, .page = one.page, .stepsPerSecond = steps});
            Driver player(run);
            run.wait(0.1);
            auto& view = dynamic_cast<ScrollView&>(*ScreenSearch().find(one.view).front().node);
            const Point start = view.scrolled();
            CHECK(player.order(one.order)["error"].toText() == "");
            run.wait(5);
            // Without this, a gesture that moves nothing would pass the comparison below with
            // three equal ends.
            CHECK(view.scrolled().distance(start) > 50);
            ends.push_back(view.scrolled());
        }
        // Both are held against the run at 30 steps, so the ends at 10 and at 60 may lie nearly 1
        // apart.
        CHECK(ends[0].distance(ends[1]) < 0.5f);
        CHECK(ends[2].distance(ends[1]) < 0.5f);
    }
}

TEST_CASE("the same orders end with the same picture")
{
    const TempFolder folder;
    std::string pictures[2];
    for (std::string& picture : pictures) {
        GameRun run({.drive = true});
        Driver player(run);
        const std::string file = folder / "screen.png";
        for (const std::string& order :
             {std::string("until btn_login"), std::string("wait 2.2"), "shot " + file})
            REQUIRE(player.order(order)["ok"].toBool());
        picture = readFile(file).valueOr("");
    }
    // A file that could not be read became an empty string, and two of those would be equal.
    CHECK(pictures[0].size() > 100000);
    // The second pair of parentheses keeps doctest from taking the comparison apart and printing
    // both files when it fails.
    CHECK((pictures[0] == pictures[1]));
}

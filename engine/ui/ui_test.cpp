/*
 * Checks that the shipped theme loads in full, and how themes, panels, bars, buttons and the shine
 * under the pointer behave. Apart from the first test, which compares the theme with its own file,
 * most checks draw a small scene and look at the colours of single pixels chosen on both sides of
 * an edge, so a shift by one pixel shows.
 */
#include "engine/draw/shapes.h"
#include "engine/input/input.h"
#include "engine/ui/button.h"
#include "engine/ui/light_up.h"
#include "engine/ui/panel.h"
#include "engine/ui/progress_bar.h"
#include "engine/ui/theme.h"
#include "tests/drawing_fixture.h"

namespace qv
{

TEST_CASE_FIXTURE(EngineFixture, "the shipped theme is whole")
{
    const Result<Value> file = parseJson(readFile(dataFolder() + "/layouts/theme.json").valueOr(""));
    REQUIRE(file);
    for (const auto& [name, look] : (*file)["panels"].entries()) {
        CAPTURE(name);
        // Asked first because panel() would answer "default" for a look that was dropped while
        // loading.
        CHECK(theTheme().hasPanel(name));
        for (const PanelLook::Layer& layer : theTheme().panel(name).layers)
            CHECK(thePictures().has(layer.picture));
    }
    for (const auto& [name, style] : (*file)["texts"].entries()) {
        CAPTURE(name);
        CHECK(theTheme().hasText(name));
    }
}

TEST_CASE_FIXTURE(Drawing, "a theme names looks, and says what it cannot read")
{
    Theme theme;
    theme.load(*parseJson(R"({
        "texts": {"default": {"size": 20},
                  "label": {"color": "#5c361e80", "shadowOffset": [0, -1]},
                  "bad": {"color": "brown"}},
        "panels": {"empty": {"layers": []}, "typo": {"layers": [{"picture": "frame.png", "fit": "tiles"}]}}})"));
    // One each for "bad", whose colour is no colour, "empty", which has no layers, and "typo",
    // whose fit is not "tile".
    CHECK(takeLoggedErrors().size() == 3);
    CHECK(theme.text("label").color == Color{0x5c, 0x36, 0x1e, 0x80});
    CHECK(theme.text("label").shadowOffset == Point{0, -1});
    // A style does not take over what it leaves out from "default", which has a size of 20.
    CHECK_FALSE(theme.text("label").size);

    // "bad" was left out by the load, so this is the size of "default". The second lookup adds no
    // error.
    CHECK(theme.text("bad").size == 20);
    CHECK(theme.text("bad").size == 20);
    // There is no "default" among the panels, so the answer is an empty look.
    CHECK(theme.panel("typo").layers.empty());
    CHECK(takeLoggedErrors().size() == 2); // once for each name
}

TEST_CASE_FIXTURE(Drawing, "panels put their layers together")
{
    theTheme().load(*parseJson(R"({"panels": {"sign": {"layers": [
        {"picture": "flag.png", "fit": "left", "margin": [-4, 2, 0, 0]},
        {"picture": "flag.png", "fit": "right", "margin": [0, 2, -4, 0]},
        {"picture": "frame.png"},
        {"picture": "flag.png", "fit": "tile", "margin": 4}]}}})"));
    put(scene(), create<Panel>("sign"), {10, 10}).setSize(30, 20);
    draw();
    // The panel covers 10 to 40 across and 10 to 30 up. Margins of -4 let the flags begin at 6 and
    // end at 44. The tiles keep 4 away from the edges, so they fill 14 to 36 across and 14 to 26
    // up, and start over below 18.
    const Spot spots[] = {{5, 27, black},  {6, 27, blue},  {6, 20, white},  {6, 19, black},  {43, 27, blue},
                          {44, 27, black}, {10, 10, red},  {13, 13, green}, {14, 25, blue},  {14, 18, white},
                          {14, 17, blue},  {35, 25, blue}, {35, 14, blue},  {36, 14, green}, {39, 29, red}};
    checkSpots(spots);
}

TEST_CASE_FIXTURE(Drawing, "a bar fills from the left and keeps its ends")
{
    ProgressBar& bar = put(scene(), create<ProgressBar>("frame.png", Size{50, 8}), {0, 0});
    // The bar is 50 wide, so 50 percent ends at 25, with red ends two pixels wide. Values below 0
    // and above 100 count as empty and full.
    const std::pair<float, std::vector<Spot>> cases[] = {
        {-5, {{0, 4, black}}},
        {2, {{0, 4, red}, {1, 4, black}}}, // shorter than its ends
        {50, {{1, 4, red}, {2, 4, green}, {22, 4, green}, {23, 4, red}, {24, 4, red}, {25, 4, black}}},
        {200, {{47, 4, green}, {49, 4, red}, {50, 4, black}}}};
    for (const auto& [percent, spots] : cases) {
        CAPTURE(percent);
        bar.setPercent(percent);
        draw();
        checkSpots(spots);
    }
    bar.setFromRight(true);
    bar.setPercent(0);
    bar.runTo(50, 2);
    wait(1);
    // Halfway through the two seconds, with room for the steps of the clock.
    CHECK(bar.percent() == doctest::Approx(25).epsilon(0.1));
    wait(2);
    CHECK(bar.percent() == 50);
    draw();
    checkSpots(std::vector<Spot>{{24, 4, black}, {25, 4, red}, {27, 4, green}, {47, 4, green}, {49, 4, red}});
}

TEST_CASE_FIXTURE(Drawing, "a button shows the picture of its look, and a disabled one without it is grey")
{
    Button& button = put(scene(), create<Button>("flag.png"), {0, 0});
    const auto check = [&](Color color) {
        draw();
        checkSpots(std::vector<Spot>{{3, 6, color}});
    };
    check(blue);
    button.setLook(Button::Look::Disabled);
    draw();
    // The picture is blue at this point, so equal red and blue mean that the colour is gone.
    CHECK(at(3, 6).r == at(3, 6).b);
    button.setLookPicture(Button::Look::Pressed, "frame.png");
    button.setLook(Button::Look::Normal);
    theInput().press(0, {3, 6});
    check(red);
    theInput().release(0, {3, 6});
    check(blue);
}

TEST_CASE_FIXTURE(Drawing, "what can be tapped shines under the mouse pointer, with all that is in it")
{
    Node& button = put(scene(), create<Node>(), {10, 10});
    button.setSize(20, 20);
    for (int layer = 0; layer < 5; ++layer) // no brighter than one
        put(button, create<ColorBox>(Color{100, 0, 0}, Size{20, 20}), {0, 0});
    lightUp(button);
    // The parameter hides the fixture's at(), hence this->at below.
    const auto pointAt = [&](Point at) {
        theInput().hover().pointAt(at);
        engine.step(0.1);
        draw();
        return this->at(15, 15).r;
    };
    // The shine adds 14 once, although five boxes lie over each other here. At x 40 the pointer is
    // past the button, which ends at 30.
    CHECK(pointAt({15, 15}) == 114);
    CHECK(pointAt({40, 15}) == 100);
}

} // namespace qv

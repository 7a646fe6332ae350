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
    CHECK(takeLoggedErrors().size() == 3);
    CHECK(theme.text("label").color == Color{0x5c, 0x36, 0x1e, 0x80});
    CHECK(theme.text("label").shadowOffset == Point{0, -1});
    CHECK_FALSE(theme.text("label").size);

    CHECK(theme.text("bad").size == 20);
    CHECK(theme.text("bad").size == 20);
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
    const Spot spots[] = {{5, 27, black},  {6, 27, blue},  {6, 20, white},  {6, 19, black},  {43, 27, blue},
                          {44, 27, black}, {10, 10, red},  {13, 13, green}, {14, 25, blue},  {14, 18, white},
                          {14, 17, blue},  {35, 25, blue}, {35, 14, blue},  {36, 14, green}, {39, 29, red}};
    checkSpots(spots);
}

TEST_CASE_FIXTURE(Drawing, "a bar fills from the left and keeps its ends")
{
    ProgressBar& bar = put(scene(), create<ProgressBar>("frame.png", Size{50, 8}), {0, 0});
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
}

} // namespace qv

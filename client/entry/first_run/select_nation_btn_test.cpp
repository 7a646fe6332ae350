/*
 * Drives the carousel with scripted fingers in its real layout and checks two things: what it
 * reported, joined into one string, and which nation stands where once it is still. Each case
 * builds the layer anew, so nothing carries over from the case before.
 */
#include "client/entry/first_run/select_nation_btn.h"

#include "client/kit/ui.h"
#include "client/runtime/screen/layout.h"
#include "engine/input/input.h"
#include "tests/process_fixture.h"

using namespace qv;

TEST_CASE_FIXTURE(ProcessFixture, "the carousel chooses the nation that comes to rest in its middle")
{
    // The finger's numbers are x in the row, whose places lie 254.5 apart. From 321 a drag to 260,
    // 61 points, falls back, while one to 250, 71 points, goes on to the next nation. A tap on the
    // right swaps two nations and leaves the third in place; a drag shifts all three.
    const struct {
        const char* name;
        int start;
        std::vector<float> finger; // its way along the row
        const char *heard, *order;
    } cases[] = {
        {"a tap on the middle", 0, {321}, "()", "Elf Human Orc "},
        {"a tap on the right", 0, {575}, "(2)", "Elf Orc Human "},
        {"a tap that trembles", 2, {66, 69}, "(0)", "Orc Human Elf "},
        {"a short drag", 1, {321, 260}, "()", "Human Elf Orc "},
        {"a longer one", 1, {321, 250}, "(2)", "Elf Orc Human "},
        {"to the right", 1, {321, 400}, "(0)", "Orc Human Elf "},
        {"left, and a little back", 1, {321, 220, 230}, "()", "Human Elf Orc "},
        {"two places on", 1, {600, 400, 90}, "(0)", "Orc Human Elf "},
        {"beside the row", 1, {700, 400}, "", "Human Elf Orc "},
    };
    for (const auto& each : cases) {
        CAPTURE(std::string(each.name));
        scene().removeChildren();
        Ui ui = Layout::loadLayer("guide/Layer_Guide_Select_Nation");
        ui.addTo(scene());
        Node& row = ui.child("layout_btn");
        auto& carousel = scene().add(create<SelectNationBtn>(row, ui.child("layout_hero"), each.start));
        std::string heard;
        carousel.addEventListener("touchBegan", {row, [&] { heard += "("; }});
        carousel.addEventListener("select_nation",
                                  {row, [&](const Event& event) { heard += event["nation_id"].toText(); }});
        carousel.addEventListener("touchEnd", {row, [&] { heard += ")"; }});

        theInput().press(0, row.toWorld({each.finger.front(), 40}));
        for (const float x : each.finger)
            theInput().move(0, row.toWorld({x, 40}));
        theInput().release(0, row.toWorld({each.finger.back(), 40}));
        wait(0.4);

        // Reads the row by position from left to right, as the order of the children need not
        // follow it.
        std::string order;
        for (const float place : {66.5f, 321.f, 575.5f})
            for (const auto& slot : row.children())
                if (slot->position().x == doctest::Approx(place))
                    order += slot->childByName("btn")->childByName("sp_name")->shownText() + " ";
        CHECK(heard == each.heard);
        CHECK(order == each.order);
    }
}

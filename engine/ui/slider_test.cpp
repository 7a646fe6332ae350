/*
 * Drags and taps on a slider inside a vertical list, checking what its listener hears, where its
 * value ends and whether the list scrolled instead. Each row starts again from 5, set by setValue,
 * which adds nothing to the notes.
 */
#include "engine/ui/slider.h"

#include "base/text.h"
#include "tests/scroll_fixture.h"

using namespace qv;

TEST_CASE_FIXTURE(ScrollFixture, "a slider in a list follows a finger that goes sideways, and no other")
{
    auto& list = scene().add(create<ScrollView>(ScrollWays::Vertical, Size{400, 300}));
    list.setAnchor(0, 0);
    list.setContentSize({400, 900});
    auto& slider = list.content().add(create<Slider>(Size{230, 30})); // its thumb goes from 100 to 300
    slider.setPosition(200, 700);
    slider.setRange(0, 10);
    slider.setLeast(1);
    slider.onChange([this](int value) { notes += concat(value, " "); });

    struct Move {
        const char* name;
        Point from, to;
        const char* told;
        int value;
        bool scrolls;
    };
    // Numbers are 20 apart: 0 at 100, 5 at 200, 10 at 300. The thumb is taken 5 right of its
    // middle, so 265 counts as 260, which is 8. The tap at 160 is 60 above the middle, beyond the
    // half height of 15 and the margin of 16.
    const Move moves[] = {{"the thumb", {205, 100}, {265, 100}, "6 7 8 ", 8, false},
                          {"askew, beyond the end", {200, 100}, {390, 200}, "6 7 8 9 10 ", 10, false},
                          {"below the least", {200, 100}, {20, 100}, "4 3 2 1 ", 1, false},
                          {"a tap on the groove", {280, 100}, {280, 100}, "9 ", 9, false},
                          {"a tap beside it", {280, 160}, {280, 160}, "", 5, false},
                          {"upward", {280, 100}, {285, 200}, "", 5, true}};
    for (const Move& move : moves) {
        CAPTURE(move.name);
        slider.setValue(5);
        notes.clear();
        drag(move.from, move.to, 1);
        CHECK(notes == move.told);
        CHECK(slider.value() == move.value);
        CHECK((list.scrolled().y > 0) == move.scrolls);
    }
}

/*
 * Sends taps through the input to a box and its words, and compares what the callback hears.
 */
#include "engine/ui/check_box.h"

#include "engine/input/input.h"
#include "engine/text/label.h"
#include "tests/engine_fixture.h"

using namespace qv;

TEST_CASE_FIXTURE(EngineFixture, "A tap on a check box or its words ticks it, unless it is disabled")
{
    auto& box = scene().add(create<CheckBox>());
    box.setPosition(100, 100);
    auto& words = scene().add(create<Label>("Don't ask again"));
    words.setPosition(300, 100);
    box.setWords(words);
    std::string heard;
    box.onChange([&](bool ticked) { heard += ticked ? "on " : "off "; });
    const auto tap = [](Point at) {
        theInput().press(0, at);
        theInput().release(0, at);
    };
    tap({100, 100});
    tap({300, 100});
    // Beyond the margin of both, so only the first two taps are heard: one ticks, one unticks.
    tap({200, 100}); // between them
    CHECK(heard == "on off ");
    // Ticking from code calls no callback.
    box.setTicked(true);
    CHECK(heard == "on off ");
    box.setEnabled(false);
    // The box is ticked by now, so a tap that got through would untick it.
    tap({100, 100});
    CHECK(box.ticked());
}

// The turntable of the festival.

#include "art/book.h"
#include "art/sound/instruments.h"
#include "art/sound/noises.h"

namespace qv
{

namespace
{

// Both sounds are put together by adding layers to a take, each with its own start, loudness and
// side.
const Chapter festival([](Book& book) {
    book.play("festival/tick", [](Take& take) { // the pointer passes a peg
        take.setLoudness(0.45f);
        take.setRoom(0.15f);
        take.add(struck(Thing::Wood, 1300, 0.3f));
        take.add(struck(Thing::Iron, 2900, 0.08f), {.loudness = 0.35f});
    });
    book.play("festival/prize", [](Take& take) {
        take.setLoudness(0.85f);
        take.setRoom(0.9f);
        take.endAfter(1.8f);
        float at = 0;
        // Pitch also sets the side: 72 gives (72 - 80) / 16 = -0.5 and 88 gives 0.5, so the run
        // crosses over as it rises.
        for (const float pitch : {72.0f, 76.0f, 79.0f, 84.0f, 88.0f}) {
            take.add(instrument::harp({pitch, 0.5f, 0.8f}), {.at = at, .side = (pitch - 80) / 16});
            at += 0.06f;
        }
        // Five steps of 0.06 have brought `at` to 0.3, so bar and glitter start together, one step
        // after the highest string.
        take.add(instrument::glockenspiel({96, 0.6f, 0.9f}), {.at = at});
        take.add(crackled({.from = 3500, .to = 9000, .seconds = 0.6f}), {.at = at, .loudness = 0.6f});
    });
});

} // namespace

} // namespace qv

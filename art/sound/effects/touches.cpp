// What buttons, lists and windows answer.

#include "art/book.h"
#include "art/sound/instruments.h"
#include "art/sound/noises.h"

namespace qv
{

namespace
{

using enum Thing;

const Chapter touches([](Book& book) {
    // The inner lambda copies hertz and loudness, so it does not depend on this helper's arguments
    // once the helper has returned.
    const auto tap = [&](const std::string& name, float hertz, float loudness) {
        book.play(name, [=](Take& take) {
            take.setLoudness(loudness);
            take.setRoom(0.2f);
            take.add(struck(Wood, hertz, 0.6f));
            // The glass rings at three times the wood, 1860 over 620 for "click", and 4 ms late,
            // so it colours the knock without leading it.
            take.add(struck(Glass, hertz * 3, 0.15f), {.at = 0.004f, .loudness = 0.3f});
            take.add(blown({6500, 5000, 0.03f, 0.1f, 0.9f}), {.loudness = 1.3f}); // the nail
        });
    };
    tap("click", 620, 0.5f);
    tap("click_first", 780, 0.6f);
    tap("stageclick", 470, 0.6f);

    // The direction lies in the order of `from` and `to`: 1100 to 1900 rises, 2400 to 800 falls.
    // The second breath makes the same move 4000 higher.
    const auto slide = [&](const std::string& name, float from, float to) {
        book.play(name, [=](Take& take) {
            take.setLoudness(0.55f);
            take.setRoom(0.25f);
            take.add(blown({from, to, 0.24f, 0.4f, 0.9f}));
            take.add(blown({4000 + from, 4000 + to, 0.2f, 0.4f, 0.8f}), {.loudness = 0.5f});
            // The knock falls at 0.19, before the first breath ends at 0.24, and takes a quarter
            // of the last hertz: 475 for "slidevertical", 200 for "back".
            take.add(struck(Wood, to / 4), {.at = 0.19f, .loudness = 0.12f});
        });
    };
    slide("slidevertical", 1100, 1900);
    slide("back", 2400, 800);

    book.play("slideup", [](Take& take) { // a speech bubble pops up
        take.setLoudness(0.5f);
        take.setRoom(0.25f);
        take.add(blown({900, 3200, 0.12f, 0.7f, 0.9f}), {.loudness = 0.7f});
        take.add(slid({380, 980, 0.07f, 0.2f}), {.at = 0.06f, .loudness = 0.6f});
        // The slide before it runs from 0.06 to 0.13 and ends at 980, so this knock at 0.12 lands
        // on the pitch just reached.
        take.add(struck(Wood, 980, 0.5f), {.at = 0.12f, .loudness = 0.4f});
    });
    book.play("table", [](Take& take) { // a page is turned
        take.setLoudness(0.4f);
        take.setRoom(0.25f);
        take.add(blown({2200, 4800, 0.16f, 0.6f, 1.2f}));
        // It starts at 0.13, while the first breath lasts until 0.16, so the rise turns into the
        // fall without a gap.
        take.add(blown({3600, 1500, 0.12f, 0.2f, 1.3f}), {.at = 0.13f, .loudness = 0.7f});
    });
    book.play("recieve", [](Take& take) {
        take.setLoudness(0.6f);
        take.setRoom(0.3f);
        take.endAfter(0.8f);
        take.add(instrument::glockenspiel({91, 0.1f, 0.7f}));
        // Seven half-tones above the first bar, which makes a rising fifth.
        take.add(instrument::glockenspiel({98, 0.3f, 0.9f}), {.at = 0.08f});
    });
    book.play("exchange_htoN", [](Take& take) { // two things change places
        take.setLoudness(0.6f);
        // The two breaths mirror each other: one rises from 900 to 2400 on one side, the other
        // falls over the same range on the other side. They overlap between 0.1 and 0.2.
        take.add(blown({900, 2400, 0.2f, 0.5f, 0.6f}), {.side = -0.6f});
        take.add(blown({2400, 900, 0.2f, 0.5f, 0.6f}), {.at = 0.1f, .side = 0.6f});
        take.add(struck(Wood, 420), {.at = 0.27f});
        take.add(struck(Wood, 560), {.at = 0.33f});
    });
    book.play("equip", [](Take& take) { // leather, then a buckle
        take.setLoudness(0.7f);
        take.setRoom(0.3f);
        take.add(blown({700, 1300, 0.14f, 0.5f, 1.2f}), {.loudness = 0.6f});
        take.add(struck(Iron, 1250, 0.35f, 3), {.at = 0.12f, .loudness = 0.5f});
        take.add(struck(Iron, 1800, 0.3f, 4), {.at = 0.17f, .loudness = 0.5f});
    });
    book.play("unlock", [](Take& take) { // a key turns, a bolt opens
        take.setLoudness(0.7f);
        take.add(struck(Iron, 2100, 0.15f, 1), {.loudness = 0.4f});
        take.add(struck(Iron, 1700, 0.15f, 2), {.at = 0.09f, .loudness = 0.5f});
        // Wood and iron start together at 0.2, to be heard as one heavy blow; the chimes wait
        // until 0.3 to stay clear of it.
        take.add(struck(Wood, 260, 1.4f), {.at = 0.2f, .loudness = 1.1f});
        take.add(struck(Iron, 900, 0.5f, 3), {.at = 0.2f, .loudness = 0.4f});
        take.add(instrument::chimes({88, 0.3f, 0.7f}), {.at = 0.3f, .loudness = 0.7f});
    });
    book.play("rel_detail_unlock", [](Take& take) { // a building is finished: it glitters
        take.setLoudness(0.35f);
        take.setRoom(0.3f);
        // The comparison gives chance 0 on one side and 1 on the other, so the two sides are not
        // handed the same crackle.
        for (const float side : {-0.5f, 0.5f})
            take.add(crackled({.from = 4500, .to = 11000, .seconds = 0.45f, .chance = side > 0}),
                     {.side = side});
    });
    book.play("normal_status_appear", [](Take& take) { // a building is set down
        take.setLoudness(0.5f);
        take.setRoom(0.25f);
        take.add(struck(Skin, 105, 0.6f), {.at = 0.012f}); // after the click
        take.add(struck(Stone, 330, 1.8f, 1), {.at = 0.02f, .loudness = 0.8f});
        take.add(blown({1900, 700, 0.22f, 0.1f, 1.4f}), {.at = 0.01f, .loudness = 1.1f}); // dust
    });
});

} // namespace

} // namespace qv

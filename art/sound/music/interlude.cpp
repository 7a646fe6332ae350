/*
 * Plays a march in A minor, a prelude and two tunes that take turns, each heard twice with other
 * instruments. One small function lays the same ground of bass, drum and snare under each section,
 * and so has to be called after the section is opened. The courage tune closes on E, which leads
 * to the Am where the loop starts over.
 */
#include "art/book.h"
#include "art/sound/score.h"

namespace qv
{

namespace
{

using namespace instrument;

// Each name needs its own star, since the star belongs to one name and not to the whole list. Both
// tunes have eight bars of eight steps for their eight chords.
constexpr const char
    *planChords = "Am | G | F | E | Am | Dm | E7 | Am",
    *plan = "a4 . c5 . e5 - c5 - | d5 . b4 . g4 - - - | a4 . c5 . f5 - e5 - | e5 - - - g#4 - b4 - |"
            "a4 . c5 . e5 - a5 - | f5 - - e5 d5 - f5 - | e5 - d5 - b4 - g#4 - | a4 - - - - - . .",
    *courageChords = "C | G/B | Am | Em | F | C/E | Dm | E",
    *courage = "g4 - - - c5 - e5 - | d5 - - - b4 - - - | c5 - - - e5 - a5 - | g5 - - - e5 - b4 - |"
               "a4 - c5 - f5 - - - | e5 - - - g5 - c5 - | d5 - f5 - a5 - f5 - | e5 - - - b4 - g#4 -";

const Chapter interlude([](Book& book) {
    book.play("interlude", [](Take& take) { // while the army takes its places
        Score score(take, 108, 8);
        const Seat marching{.loudness = 0.3f, .side = 0.3f};
        // The factor moves bass and drum but not the snare: with 1.3 they play at 1.17 and 0.585
        // while the snare stays at 0.3.
        const auto march = [&](float loudness) {
            score.bass(bass, "1 - . . 5 - . .", {.loudness = 0.9f * loudness});
            score.beat(drum, "o . . . o . o .", {.loudness = 0.45f * loudness});
            score.beat(snare, ". . o . . . o o", marching);
        };

        score.section("Am");
        score.broken(lute, "0 2 . 3 0 2 . 3", {.loudness = 1.3f, .side = -0.2f});
        march(1.3f);

        score.section(planChords);
        score.melody(clarinet, plan, {.loudness = 0.9f, .side = 0.15f});
        // Without the strokes on steps 1 and 5, which the prelude had, the lute plays between the
        // notes of the bass.
        score.broken(lute, ". 2 . 3 . 2 . 3", {.loudness = 0.5f, .side = -0.35f});
        march(0.9f);

        score.section(courageChords);
        score.melody(horn, courage, {.loudness = 0.8f});
        score.broken(harp, "0 2 3 4 5 4 3 2", {.loudness = 0.6f, .side = -0.35f});
        score.chords(strings, {.loudness = 0.25f});
        march(0.9f);

        score.section(planChords);
        score.melody(oboe, plan, {.loudness = 0.75f, .side = 0.15f});
        score.second(clarinet, plan, {.loudness = 0.5f, .side = -0.15f});
        score.broken(lute, ". 2 . 3 . 2 . 3", {.loudness = 0.5f, .side = -0.35f});
        score.chords(strings, {.loudness = 0.15f});
        march(1);

        score.section(courageChords);
        score.melody(strings, courage, {.loudness = 0.7f, .side = 0.1f});
        score.melody(horn, courage, {.loudness = 0.6f, .side = -0.1f, .octave = -1});
        score.broken(harp, "0 2 3 4 5 4 3 2", {.loudness = 0.6f, .side = -0.35f});
        march(1);
        take.loopAfter(score.seconds());
    });
});

} // namespace

} // namespace qv

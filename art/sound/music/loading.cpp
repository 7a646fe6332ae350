/*
 * Plays a light piece in D major with six steps to the bar, in four sections: asked, answered,
 * dream, and answered again with more voices. Every tune and figure here has to fill bars of six,
 * unlike those of the other pieces. The dream ends on A and so leads back to the answer, whose
 * last D meets the first chord of the loop.
 */
#include "art/book.h"
#include "art/sound/score.h"

namespace qv
{

namespace
{

using namespace instrument;

// Question and answer share their first six chords and their first five bars of tune. Then the
// question stays open on A with c#5, and the answer closes on D with d5.
constexpr const char *askedChords = "D | A/C# | Bm | G | D/F# | G | Em | A",
                     *asked = "f#5 - a5 - d5 - | e5 - - - c#5 - | d5 - f#5 - b4 - | d5 - - - b4 - |"
                              "a4 - d5 - f#5 - | g5 - d5 - b4 - | e5 - g5 - b4 - | c#5 - - - - .",
                     *answeredChords = "D | A/C# | Bm | G | D/F# | G | A7 | D",
                     *answered = "f#5 - a5 - d5 - | e5 - - - c#5 - | d5 - f#5 - b4 - | d5 - - - b4 - |"
                                 "a4 - d5 - f#5 - | g5 - b5 - g5 - | e5 - - - c#5 - | d5 - - - - .",
                     *dreamChords = "G | D | Em | Bm | G | D/F# | Em | A",
                     *dream = "b4 - - - d5 - | a4 - - - f#4 - | g4 - b4 - e5 - | d5 - - - b4 - |"
                              "d5 - - - g5 - | f#5 - - - a5 - | g5 - e5 - b4 - | c#5 - - - - -";

const Chapter loading([](Book& book) {
    book.play("loading/loading", [](Take& take) {
        Score score(take, 104, 6);
        const Seat harpist{.loudness = 0.7f, .side = -0.35f};

        score.section(askedChords);
        score.melody(chimes, asked, {.loudness = 1.6f, .side = 0.2f});
        score.chords(strings, {.loudness = 0.15f});
        score.broken(harp, "0 2 3 4 3 2", harpist);
        score.bass(bass, "1 - - - - -", {.loudness = 0.6f});

        score.section(answeredChords);
        // The flute leads and the chimes double it softly from the same string, so a changed note
        // reaches both.
        score.melody(flute, answered, {.loudness = 0.8f, .side = 0.1f});
        score.melody(chimes, answered, {.loudness = 0.5f, .side = 0.3f});
        score.broken(harp, "0 2 3 4 3 2", harpist);
        score.chords(strings, {.loudness = 0.22f});
        // The bass parts the six steps into two threes, while the tune moves mostly in three twos.
        score.bass(bass, "1 - - 5 - -", {.loudness = 0.7f});

        score.section(dreamChords);
        score.melody(cello, dream, {.loudness = 0.8f, .side = -0.1f, .octave = -1});
        score.broken(harp, ". 3 4 5 4 3", harpist);
        score.chords(strings, {.loudness = 0.25f});
        score.bass(bass, "1 - - - - -", {.loudness = 0.6f});

        score.section(answeredChords);
        score.melody(flute, answered, {.loudness = 0.85f, .side = 0.1f});
        score.second(clarinet, answered, {.loudness = 0.45f, .side = -0.2f});
        score.broken(harp, "0 2 3 4 3 2", harpist);
        score.chords(choir, {.loudness = 0.15f});
        score.bass(bass, "1 - - 5 - -", {.loudness = 0.7f});
        // Steps 3 and 5 begin the second and third pair of the bar; the first is left to the bass.
        score.beat(shaker, ". . x . x .", {.loudness = 0.35f, .side = 0.4f});
        take.loopAfter(score.seconds());
    });
});

} // namespace

} // namespace qv

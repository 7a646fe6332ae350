/*
 * Plays the battle music: charge, triumph, banners, ambush, then charge and triumph once more with
 * other voices. Each tune has its own row of chords, and a section must be opened with them before
 * its voices are added. The charge and the triumph share one galloping ground, while the banners
 * and the ambush bring their own bass and drums. The last triumph ends on Dm, the chord on which
 * the loop begins again.
 */
#include "art/book.h"
#include "art/sound/score.h"

namespace qv
{

namespace
{

using namespace instrument;

// Each tune has eight bars for its eight chords. The charge and the triumph are alike for four
// bars; then the charge ends open on A, which pulls back to Dm, while the triumph comes to rest on
// Dm.
constexpr const char *chargeChords = "Dm | Dm | Bb | C | Dm | Dm | Gm | A",
                     *charge = "d4 - - a4 - - f4 e4 | d4 - - f4 - - a4 - |"
                               "bb4 - - d5 - - bb4 - | c5 - - - g4 - - - |"
                               "a4 - - d5 - - c5 bb4 | a4 - - f4 - - d4 - |"
                               "g4 - - bb4 - - d5 - | c#5 - - e5 - - a4 -",
                     *triumphChords = "Dm | Dm | Bb | C | Bb | C | Dm | Dm",
                     *triumph = "d4 - - a4 - - f4 e4 | d4 - - f4 - - a4 - |"
                                "bb4 - - d5 - - bb4 - | c5 - - - g4 - - - |"
                                "d5 - - - f5 - d5 - | e5 - - d5 c5 - e5 - |"
                                "d5 - - - - - - - | d5 - - - . . . .",
                     *bannersChords = "F | C/E | Dm | Bb | F | C | Gm | A",
                     *banners = "c5 - - - a4 - c5 - | e5 - - d5 c5 - - - |"
                                "f5 - - - e5 - d5 - | d5 - - c5 bb4 - - - |"
                                "a4 - c5 - f5 - - - | g5 - - f5 e5 - c5 - |"
                                "d5 - - bb4 g4 - bb4 - | a4 - - - c#5 - e5 -",
                     *ambushChords = "Dm | Eb | Dm | C | Dm | Eb | Gm | A",
                     *ambush =
                         ". . d5 f5 . . . . | . . eb5 g5 . . . . | . . d5 f5 . . a5 - | g5 - - e5 c5 - - - |"
                         ". . d5 f5 . . . . | . . eb5 g5 . . . . | bb5 - - g5 d5 - - - | c#5 - e5 - a5 - - -";

/// They ride on three, three and two.
void ride(Score& score, float loudness)
{
    // The strokes of bass and drum fall on steps 1, 4 and 7, which gives 3 + 3 + 2 = 8, and the
    // cello leaps to its 8 on steps 4 and 7. The factor scales the three together and keeps their
    // balance: 0.9 makes 0.54, 0.81 and 0.72.
    score.bass(cello, "1 1 1 8 1 1 8 1", {.loudness = 0.6f * loudness});
    score.bass(bass, "1 . . 1 . . 5 .", {.loudness = 0.9f * loudness});
    score.beat(deepDrum, "x . . o . . x .", {.loudness = 0.8f * loudness});
}

const Chapter fight([](Book& book) {
    book.play("fight", [](Take& take) {
        Score score(take, 138, 8);
        const Seat marching{.loudness = 0.45f, .side = 0.3f};

        score.section(chargeChords);
        score.melody(horn, charge, {.loudness = 1.1f});
        score.broken(strings, "0 2 0 2 0 2 3 2", {.loudness = 0.3f, .side = -0.4f});
        ride(score, 0.9f);
        // Steps 3, 6 and 8 each come just before a stroke of the ride, on 4, 7 and the next 1, and
        // so push it on.
        score.beat(snare, ". . o . . o . o", marching);

        score.section(triumphChords);
        score.melody(horn, triumph, {.loudness = 1.1f});
        score.second(horn, triumph, {.loudness = 0.7f, .side = -0.3f});
        score.chords(strings, {.loudness = 0.3f});
        ride(score, 1);
        score.beat(snare, "x . o . . o x o", marching);

        score.section(bannersChords);
        score.melody(strings, banners, {.loudness = 0.8f, .side = 0.1f});
        score.second(cello, banners, {.loudness = 0.5f, .side = -0.2f});
        score.broken(harp, "0 2 3 4 5 4 3 2", {.loudness = 0.6f, .side = -0.4f});
        // Here the bar falls into four and four: bass and drum both strike on steps 1 and 5, so
        // the ride would work against them.
        score.bass(bass, "1 - . 1 5 - . 5", {.loudness = 0.9f});
        score.beat(drum, "x . o . x . o o", {.loudness = 0.5f});

        score.section(ambushChords);
        score.melody(clarinet, ambush, {.loudness = 0.8f, .side = 0.3f});
        score.chords(strings, {.loudness = 0.22f, .octave = -1});
        score.bass(bass, "1 . . . . . 1 .", {.loudness = 0.9f});
        score.beat(drum, "o . . o . . o o", {.loudness = 0.6f, .side = -0.2f});
        // The shaker takes the even steps, between the odd ones on which the bass plays.
        score.beat(shaker, ". x . x . x . x", {.loudness = 0.5f, .side = 0.4f});

        score.section(chargeChords);
        score.melody(strings, charge, {.loudness = 0.8f, .octave = 1});
        score.melody(horn, charge, {.loudness = 0.9f, .side = -0.1f});
        score.chords(choir, {.loudness = 0.2f});
        ride(score, 1);
        score.beat(snare, ". . o . . o x o", marching);

        score.section(triumphChords);
        score.melody(horn, triumph, {.loudness = 1.1f});
        score.second(horn, triumph, {.loudness = 0.8f, .side = -0.3f});
        score.chords(choir, {.loudness = 0.25f});
        score.broken(strings, "0 2 0 2 0 2 3 2", {.loudness = 0.3f, .side = 0.4f});
        ride(score, 1.1f);
        score.beat(snare, "x . o . . o x o", marching);
        take.loopAfter(score.seconds());
    });
});

} // namespace

} // namespace qv

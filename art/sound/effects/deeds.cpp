// What is won and lost.

#include "art/book.h"
#include "art/noise.h"
#include "art/sound/music/themes.h"
#include "art/sound/noises.h"

namespace qv
{

namespace
{

using namespace instrument;

/// Men and women, each as it comes; then they clap.
void cheer(Take& take, float at)
{
    constexpr int throats = 26, claps = 70;
    for (int throat = 0; throat < throats; ++throat) {
        // One hash per trait, told apart by its number; a new trait needs a number not yet used.
        // Claps use 42 in place of 41, so they do not repeat the voices.
        const auto own = [&](int what) { return hashed(throat, what, 41); };
        const bool woman = throat % 2;
        // For hashes from 0 to 1, women call from 255 to 375 and men from about 145 to 213. Voices
        // alternate, so there are 13 of each.
        const float hertz = (woman ? 300 : 170) * (0.85f + 0.4f * own(1));
        take.add(called({hertz, hertz * (1.3f + 0.3f * own(2)), hertz * 0.9f, 1.1f + 0.9f * own(3), 'e', 'a',
                         (woman ? 0.84f : 1) * (0.95f + 0.1f * own(4)), 0.15f * own(5)}),
                 {.at = at + 0.45f * own(6),
                  .loudness = 0.16f + 0.16f * own(7),
                  .side = 1.8f * (own(8) - 0.5f),
                  .distance = 0.35f});
    }
    for (int clap = 0; clap < claps; ++clap) {
        const auto own = [&](int what) { return hashed(clap, what, 42); };
        const float hertz = 900 + 900 * own(1);
        // Claps begin 0.3 after the first voices may and are strewn over the next 2.1.
        take.add(blown({hertz * 1.3f, hertz, 0.03f, 0.05f, 1}), {.at = at + 0.3f + 2.1f * own(2),
                                                                 .loudness = 0.2f + 0.3f * own(3),
                                                                 .side = 1.8f * (own(4) - 0.5f)});
    }
}

const Chapter deeds([](Book& book) {
    book.play("fight_win", [](Take& take) {
        Score score(take, 132, 8);
        score.section("G | D | C D | G");
        // Each bar between the strokes has 8 steps, like the 8 given to the score, and there are
        // as many bars as in the section. Keep both counts when changing notes.
        const char* call =
            "g4 . g4 g4 b4 - g4 b4 | d5 - - b4 d5 - - - | e5 - e5 d5 f#5 - e5 f#5 | g5 - - - - - . .";
        score.melody(trumpet, call, {.loudness = 0.8f, .side = 0.1f});
        score.second(trumpet, call, {.loudness = 0.55f, .side = -0.3f});
        score.chords(strings, {.loudness = 0.3f});
        score.bass(cello, "1 - - - 5 - - -", {.loudness = 0.6f});
        score.beat(snare, "x . o o x . x x", {.loudness = 0.4f, .side = 0.2f});
        score.beat(deepDrum, "x . . . x . . .", {.loudness = 0.5f});
        // Counted back from the end of the score, so it follows a change of tempo. Voices may last
        // 2.45 from here, so the crowd outlives the music by up to 0.85.
        cheer(take, score.seconds() - 1.6f); // into the last note
        take.setLoudness(0.9f);
    });
    book.play("fight_fail", [](Take& take) {
        Score score(take, 104, 8);
        score.section("Em D | Em"); // the city's music begins while it rings
        score.melody(oboe, "b4 - - g4 a4 - f#4 - | e4 - - - - - - -");
        score.chords(strings, {.loudness = 0.5f, .octave = -1});
        score.bass(cello, "1 - - - - - - -");
        score.beat(deepDrum, "o . . . . . . .", {.loudness = 0.7f});
        // A fixed time in seconds: it has to be set again if the tempo or the number of bars
        // changes.
        take.endAfter(4.95f);
        take.setLoudness(0.8f);
    });
    book.play("battle_start", [](Take& take) { // an army drums, then its horns call
        Score score(take, 250, 16);
        score.section("D");
        // 16 steps here. Both calls share one rhythm and leap a fifth, `below` starting a fifth
        // under `call`; the horns play it another octave down.
        const char *drums = "x . o o o x . . x . o o x . . .", *call = ". . . . . a4 - - e5 - - - - - - -",
                   *below = ". . . . . d4 - - a4 - - - - - - -";
        for (const float side : {-0.5f, 0.5f}) { // many march there
            score.beat(drum, drums, {.loudness = 0.6f, .side = side});
            score.melody(horn, below, {.loudness = 0.7f, .side = side, .octave = -1});
            // Placed opposite the horn of the same round, so that both sides hear both
            // instruments.
            score.melody(trumpet, call, {.loudness = 0.4f, .side = -side});
        }
        score.beat(deepDrum, drums, {.loudness = 0.35f});
        score.beat(snare, drums, {.loudness = 0.8f});
        // Placed in seconds and not in steps, so it does not move along when the tempo is changed.
        take.add(blown({7000, 4500, 1.0f, 0.02f, 1.2f}), {.at = 0.96f, .loudness = 0.3f}); // a cymbal
        take.setLoudness(1);
    });
    book.play("first_clear", [](Take& take) {
        Score score(take, 150, 8);
        score.section("C | G C");
        const char* call = "g4 c5 e5 g5 - e5 g5 - | b4 - d5 - c6 - - -";
        score.melody(horn, call, {.octave = -1});
        // Plays the horn's call an octave above it.
        score.melody(chimes, call, {.loudness = 0.8f});
        score.chords(strings, {.loudness = 0.4f});
        score.beat(drum, "x . x x x . x .");
        take.setLoudness(0.9f);
    });
    book.play("hero_lv_up", [](Take& take) {
        take.setRoom(1.3f);
        take.endAfter(2.8f);
        take.setLoudness(0.9f);
        float at = 0;
        for (const float pitch : {60.0f, 64.0f, 67.0f, 72.0f, 76.0f, 79.0f, 84.0f}) {
            // The run spreads with its pitch, from -0.6 at 60 to 0.6 at 84.
            take.add(harp({pitch, 0.6f, 0.8f}), {.at = at, .side = (pitch - 72) / 20});
            at += 0.055f;
        }
        // The choir enters at 0.3, before the last harp note at 0.33, so no gap opens under the
        // run.
        for (const float pitch : {60.0f, 67.0f, 76.0f})
            take.add(choir({pitch, 0.7f, 0.8f}), {.at = 0.3f, .loudness = 0.35f, .distance = 0.4f});
        // `at` has gone one step past the last note, so the bell repeats the top pitch at 0.385.
        take.add(bell({84, 0.8f, 0.8f}), {.at = at, .loudness = 0.8f});
    });
    book.play("soldierFly", [](Take& take) {
        take.setLoudness(0.6f);
        take.add(blown({500, 1700, 0.4f, 0.5f, 0.7f}), {.side = -0.3f});
        take.add(slid({600, 1300, 0.35f}), {.loudness = 0.25f});
    });
});

} // namespace

} // namespace qv

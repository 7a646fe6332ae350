// What is won and lost.

#include "art/book.h"
#include "art/sound/music/themes.h"
#include "art/sound/noises.h"

namespace qv
{

namespace
{

using namespace instrument;

const Chapter deeds([](Book& book) {
    book.play("fight_win", [](Take& take) {
        Score score(take, 132, 8);
        score.section("G | D/F# | C | G");
        const char* call =
            "d5 - - b4 g4 - a4 b4 | a4 - - f#4 d4 - f#4 a4 | c5 - d5 - e5 - g5 - | g5 - - - - - - -";
        score.melody(horn, call, {.loudness = 1.2f});
        score.melody(chimes, call, {.loudness = 0.5f, .side = 0.3f, .octave = 1});
        score.second(horn, call, {.loudness = 0.8f, .side = -0.3f});
        score.chords(strings, {.loudness = 0.4f});
        score.bass(cello, "1 - - - 5 - - -", {.loudness = 0.7f});
        score.beat(drum, "x . . x x . x x", {.loudness = 0.9f});
        score.beat(deepDrum, "x . . . . . . .");
        take.setLoudness(1);
    });
    book.play("fight_fail", [](Take& take) {
        Score score(take, 84, 8);
        score.section("Gm | D | Gm");
        const char* call = "d5 - - b4 g4 - a4 b4 | a4 - - - f#4 - - - | g4 - - - - - - -";
        score.melody(oboe, call, {.flat = "b"});
        score.chords(strings, {.loudness = 0.5f, .octave = -1});
        score.bass(cello, "1 - - - - - - -");
        score.beat(deepDrum, "o . . . . . . .", {.loudness = 0.7f});
        take.setLoudness(0.8f);
    });
    book.play("battle_start", [](Take& take) {
        take.setRoom(1.4f);
        for (const float side : {-0.4f, 0.4f}) {
            take.add(horn({50, 0.35f, 0.8f, side > 0}), {.side = side});
            take.add(horn({57, 1.1f, 1, side > 0}), {.at = 0.4f, .side = side});
            take.add(oboe({69, 0.35f, 0.9f, side > 0}), {.loudness = 0.7f, .side = -side});
            take.add(oboe({76, 1.1f, 1, side > 0}), {.at = 0.4f, .loudness = 0.9f, .side = -side});
        }
        for (const float at : {0.0f, 0.2f, 0.4f}) {
            take.add(deepDrum({60, 0.2f, 0.7f + at / 2}), {.at = at, .loudness = 0.5f});
            take.add(snare({60, 0.1f, 1}), {.at = at, .loudness = 1.5f});
        }
        take.add(blown({7000, 4500, 1.0f, 0.02f, 1.2f}), {.at = 0.4f, .loudness = 0.6f}); // a cymbal
    });
    book.play("first_clear", [](Take& take) {
        Score score(take, 150, 8);
        score.section("C | G C");
        const char* call = "g4 c5 e5 g5 - e5 g5 - | b4 - d5 - c6 - - -";
        score.melody(horn, call, {.octave = -1});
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
            take.add(harp({pitch, 0.6f, 0.8f}), {.at = at, .side = (pitch - 72) / 20});
            at += 0.055f;
        }
        for (const float pitch : {60.0f, 67.0f, 76.0f})
            take.add(choir({pitch, 0.7f, 0.8f}), {.at = 0.3f, .loudness = 0.35f, .distance = 0.4f});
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

#include "art/book.h"
#include "art/sound/music/themes.h"

namespace qv
{

namespace
{

using namespace instrument;

/// A dance on the market place.
constexpr const char *danceChords = "C | F | C/E | G | Am | F | Dm G | C",
                     *dance = "e5 g5 e5 c5 d5 - e5 - | f5 - a5 f5 c5 - - - |"
                              "e5 g5 e5 c5 d5 - c5 - | d5 - b4 - g4 - - - |"
                              "c5 e5 c5 a4 b4 - c5 - | a4 - c5 - f5 - e5 - |"
                              "d5 - f5 - b4 - d5 - | c5 - - - - - . .",
                     *homewardChords = "C | F | C/E | G | Am | F | Am | D",
                     *homeward = "e5 g5 e5 c5 d5 - e5 - | f5 - a5 f5 c5 - - - |"
                                 "e5 g5 e5 c5 d5 - c5 - | d5 - b4 - g4 - - - |"
                                 "c5 e5 c5 a4 b4 - c5 - | a4 - c5 - f5 - a5 - |"
                                 "c5 - e5 - a5 - g5 - | f#5 - - - d5 - - -";

constexpr const char *rippling = "0 2 3 4 5 4 3 2", *calm = "0 - 2 - 3 - 4 -", *walking = "1 - - - 5 - - -";

const Chapter home([](Book& book) {
    book.play("home", [](Take& take) {
        Score score(take, 92, 8);
        const Seat harpist{.loudness = 0.75f, .side = -0.35f};

        score.section("G | C/G | G | D");
        score.broken(harp, rippling, {.loudness = 1.4f, .side = -0.2f});
        score.bass(bass, "1 - - - - - - -", {.loudness = 0.9f});

        score.section(theme::askedChords);
        score.melody(flute, theme::asked, {.side = 0.2f});
        score.broken(harp, rippling, harpist);
        score.bass(bass, walking, {.loudness = 0.7f});

        score.section(theme::answeredChords);
        score.melody(flute, theme::answered, {.side = 0.2f});
        score.second(clarinet, theme::answered, {.loudness = 0.45f, .side = -0.2f});
        score.broken(harp, rippling, harpist);
        score.chords(strings, {.loudness = 0.22f});
        score.bass(bass, walking, {.loudness = 0.7f});

        score.section(theme::wideChords);
        score.melody(oboe, theme::wide, {.loudness = 0.8f, .side = -0.1f});
        score.broken(harp, calm, harpist);
        score.chords(strings, {.loudness = 0.3f});
        score.bass(cello, "1 - - - - - - -", {.loudness = 0.4f});

        score.section(danceChords);
        score.melody(lute, dance, {.loudness = 2.2f, .side = 0.2f});
        score.melody(clarinet, dance, {.loudness = 0.35f, .side = -0.1f, .octave = -1});
        score.broken(harp, ". 3 . 3 . 3 . 3", harpist);
        score.bass(bass, "1 - . . 5 - . .", {.loudness = 0.85f});
        score.beat(drum, "o . . o o . . .", {.loudness = 0.35f});
        score.beat(shaker, ". . x . . . x o", {.loudness = 0.5f, .side = 0.4f});

        score.section(homewardChords);
        score.melody(flute, homeward, {.side = 0.2f});
        score.melody(lute, homeward, {.loudness = 0.6f, .side = 0.3f, .octave = -1});
        score.broken(harp, ". 3 . 3 . 3 . 3", harpist);
        score.chords(strings, {.loudness = 0.18f});
        score.bass(bass, "1 - . . 5 - 8 -", {.loudness = 0.85f});
        score.beat(drum, "o . . o o . o .", {.loudness = 0.4f});
        score.beat(shaker, ". . x . . . x o", {.loudness = 0.5f, .side = 0.4f});

        score.section(theme::askedChords);
        score.melody(cello, theme::asked, {.loudness = 0.9f, .side = -0.2f, .octave = -1});
        score.broken(harp, ". 2 4 5 . 5 4 3", harpist);
        score.chords(strings, {.loudness = 0.25f});
        score.bass(bass, walking, {.loudness = 0.7f});

        score.section(theme::answeredChords);
        score.melody(horn, theme::answered, {.loudness = 0.65f, .octave = -1});
        score.melody(flute, theme::answered, {.loudness = 0.8f, .side = 0.25f});
        score.broken(harp, rippling, harpist);
        score.chords(strings, {.loudness = 0.32f});
        score.bass(bass, "1 - - - 5 - 8 -", {.loudness = 0.8f});
        score.beat(drum, "o . . . o . . .", {.loudness = 0.3f});

        score.section(theme::wideChords);
        score.melody(strings, theme::wide, {.loudness = 0.6f, .side = 0.15f});
        score.second(clarinet, theme::wide, {.loudness = 0.45f, .side = -0.3f});
        score.chords(choir, {.loudness = 0.16f});
        score.broken(harp, rippling, harpist);
        score.bass(cello, "1 - - - - - - -", {.loudness = 0.45f});

        // Evening: a musical box, then only the harp leads back to the beginning.
        score.section(theme::answeredChords);
        score.melody(chimes, theme::answered, {.loudness = 1.8f, .side = 0.2f, .octave = 1});
        score.broken(harp, calm, {.loudness = 1.2f, .side = -0.2f});
        score.chords(strings, {.loudness = 0.2f});
        take.loopAfter(score.seconds());
    });
});

} // namespace

} // namespace qv

/*
 * Plays the welcome as one long rise: a bar of prelude, then the kingdom's melody asked, the wide
 * melody, and the melody answered by the fullest band. Tunes and chords come from the theme, so a
 * change there is heard here too. The same harp figure runs through all four sections and binds
 * them.
 */
#include "art/book.h"
#include "art/sound/music/themes.h"

namespace qv
{

namespace
{

using namespace instrument;

const Chapter welcome([](Book& book) {
    book.play("guide/guide_welcome", [](Take& take) {
        Score score(take, 80, 8);
        const Seat harpist{.loudness = 0.75f, .side = -0.35f};
        const char* waves = "0 2 3 4 6 4 3 2";

        score.section("G");
        score.broken(harp, waves, {.loudness = 1.1f, .side = -0.2f});
        score.chords(choir, {.loudness = 0.4f});
        score.bass(cello, "1 - - - - - - -", {.loudness = 0.5f});

        score.section(theme::askedChords);
        // What is not named keeps the default of the seat, here the loudness and the side. Named
        // fields must stand in the order of their declaration.
        score.melody(horn, theme::asked, {.octave = -1});
        score.broken(harp, waves, harpist);
        score.chords(choir, {.loudness = 0.25f});
        score.bass(cello, "1 - - - - - - -", {.loudness = 0.5f});
        score.beat(deepDrum, "o . . . . . . .", {.loudness = 0.45f});

        score.section(theme::wideChords);
        score.melody(flute, theme::wide, {.side = 0.2f});
        score.second(oboe, theme::wide, {.loudness = 0.45f, .side = -0.2f});
        score.broken(harp, waves, harpist);
        score.chords(strings, {.loudness = 0.3f});
        score.bass(bass, "1 - - - 5 - - -", {.loudness = 0.7f});

        score.section(theme::answeredChords);
        // Three voices play one tune in three octaves: its first d5 sounds as d4 in the horn, d5
        // in the strings and d6 in the chimes.
        score.melody(strings, theme::answered, {.loudness = 0.8f, .side = 0.1f});
        score.melody(horn, theme::answered, {.loudness = 0.8f, .side = -0.1f, .octave = -1});
        score.melody(chimes, theme::answered, {.loudness = 0.35f, .side = 0.3f, .octave = 1});
        score.broken(harp, waves, harpist);
        score.chords(choir, {.loudness = 0.3f});
        score.bass(cello, "1 - - - 5 - - -", {.loudness = 0.6f});
        score.beat(deepDrum, "x . . . o . o .", {.loudness = 0.5f});
        take.loopAfter(score.seconds());
    });
});

} // namespace

} // namespace qv

/*
 * Plays a mournful piece in five sections, held together by one harp figure. A section is opened
 * with its chords, and the voices called after it belong to it until the next one opens. The
 * kingdom's melody is borrowed from the theme in major and darkened by minor chords and lowered
 * notes; the hope tune between its verses is written out here. The length of the loop is taken
 * from the score after the last section.
 */
#include "art/book.h"
#include "art/sound/music/themes.h"

namespace qv
{

namespace
{

using namespace instrument;

// Eight chords stand over eight bars of eight steps, so change both together. The rows join into
// one string, so the bar line that ends a row must stay.
constexpr const char *hopeChords = "Eb | Bb/D | Cm | Gm | Eb | F | D | D",
                     *hope = "g4 - - - bb4 - eb5 - | d5 - c5 - bb4 - - - |"
                             "c5 - - - eb5 - g5 - | d5 - - c5 bb4 - - - |"
                             "bb4 - - - g4 - bb4 - | a4 - - - c5 - f5 - |"
                             "f#5 - - - a5 - - - | d5 - - - - - . .";
constexpr const char *askedChords = "Gm | D/F# | Eb | Cm | Gm/Bb | Cm | Adim | D",
                     *answeredChords = "Gm | D/F# | Eb | Cm | Gm/Bb | Cm | D7 | Gm";

const Chapter captured([](Book& book) {
    book.play("captured", [](Take& take) {
        Score score(take, 72, 8);
        const Seat harpist{.loudness = 0.7f, .side = -0.35f};
        const char* sighing = "0 - 2 3 4 - 3 2";

        score.section("Gm");
        score.broken(harp, sighing, {.loudness = 1.3f, .side = -0.2f});
        score.chords(strings, {.loudness = 0.2f, .octave = -1});
        score.beat(deepDrum, "o . . . . . . .", {.loudness = 0.5f});

        score.section(askedChords);
        // Lowering b and e turns the third bar, g4 a4 b4 e5, into g4 a4 bb4 eb5, which fits the Eb
        // chord beneath it.
        score.melody(oboe, theme::asked, {.loudness = 0.8f, .side = 0.15f, .flat = "be"});
        score.broken(harp, sighing, harpist);
        score.bass(cello, "1 - - - - - - -", {.loudness = 0.4f});

        score.section(answeredChords);
        score.melody(cello, theme::answered, {.loudness = 0.9f, .octave = -1, .flat = "be"});
        score.broken(harp, sighing, harpist);
        score.chords(strings, {.loudness = 0.25f});
        score.bass(bass, "1 - - - 5 - - -", {.loudness = 0.6f});
        score.beat(deepDrum, "o . . . . . o .", {.loudness = 0.35f});

        score.section(hopeChords);
        score.melody(flute, hope, {.side = 0.2f});
        score.second(clarinet, hope, {.loudness = 0.4f, .side = -0.2f});
        score.broken(harp, sighing, harpist);
        score.chords(choir, {.loudness = 0.18f});
        score.bass(cello, "1 - - - - - - -", {.loudness = 0.45f});

        score.section(answeredChords);
        score.melody(strings, theme::answered, {.loudness = 0.6f, .side = 0.1f, .flat = "be"});
        score.melody(horn, theme::answered, {.loudness = 0.45f, .side = -0.2f, .octave = -1, .flat = "be"});
        score.chords(strings, {.loudness = 0.25f});
        score.broken(harp, sighing, harpist);
        score.bass(cello, "1 - - - 5 - - -", {.loudness = 0.5f});
        score.beat(deepDrum, "o . . . o . o .", {.loudness = 0.4f});
        take.loopAfter(score.seconds());
    });
});

} // namespace

} // namespace qv

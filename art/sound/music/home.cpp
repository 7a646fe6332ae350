/*
 * Plays a day in the city as one long loop: a bar of prelude, the kingdom's melody at a stroll,
 * four rounds of dancing, then the melody again until evening. Tempo and section are states of the
 * score, so each is set before the voices that depend on it. The melodies of the stroll come from
 * the theme, the dances from this file. Figures of one, two or four bars lie under sections of
 * eight, so the accompaniment is written once and comes round again.
 */
#include "art/book.h"
#include "art/sound/music/themes.h"

namespace qv
{

namespace
{

using namespace instrument;

/// A dance on the market place, with the low seventh of old songs.
constexpr const char *danceChords = "G | F | G | D | G | C | F | D G",
                     *dance = "~d5 - b4 d5 g5 - d5 b4 | c5 - a4 c5 f5 - c5 a4 |"
                              "~d5 - b4 d5 g5 a5 b5 g5 | a5 - f#5 - d5 - - . |"
                              "~d5 - b4 d5 g5 - d5 b4 | e5 - c5 e5 g5 - e5 c5 |"
                              "~f5 - c5 a4 c5 f5 a5 f5 | f#5 - a5 f#5 g5 - - .",
                     *whirlChords = "Em | D | C | G | Em | D | C D | G",
                     *whirl = "~e5 - g5 e5 b5 - g5 e5 | d5 - f#5 a5 f#5 - d5 - |"
                              "~e5 d5 c5 e5 g5 - e5 c5 | d5 - b4 d5 g4 - - . |"
                              "~e5 - g5 e5 b5 - a5 g5 | f#5 - a5 f#5 d5 - f#5 a5 |"
                              "~g5 - e5 c5 f#5 - d5 a4 | g4 - b4 - g4 - - .";

// Of the harp, over several bars, so that it strolls instead of turning like a mill.
constexpr const char *rippling = "0 2 3 4 5 4 3 2 | 0 . 3 4 5 - 4 3 | 0 2 4 5 6 - 5 4 | 0 3 4 5 4 - 2 -",
                     *calm = "0 - 2 - 3 - 4 - | 0 - 3 - 5 - - - | 0 - 2 - 4 - 3 - | 0 - 3 4 5 - - .",
                     *walking = "1 - - - 5 - - - | 1 - - - 5 - 8 -";

// The inner function holds the whole piece; the outer one only gives it to the book under its
// name.
const Chapter home([](Book& book) {
    book.play("home", [](Take& take) {
        constexpr float strolling = 92, dancing = 132;
        Score score(take, strolling, 8);
        const Seat harpist{.loudness = 0.75f, .side = -0.35f};

        score.section("G");
        // On the last two steps b4 and c5 climb to the d5 that opens the theme. The asked melody
        // ends with the same two notes, and so leads into the answered one.
        score.melody(whistle, ". . . . . . b4 c5", {.loudness = 0.7f, .side = 0.2f});
        score.broken(harp, ". 2 3 4 5 - - -", {.loudness = 1.2f, .side = -0.2f});
        score.bass(cello, "1 - - - - - - -", {.loudness = 0.5f}); // softly, since the end leads here

        score.section(theme::askedChords);
        score.melody(whistle, theme::asked, {.loudness = 0.8f, .side = 0.2f});
        score.broken(harp, rippling, harpist);
        score.bass(bass, walking, {.loudness = 0.7f});

        score.section(theme::answeredChords);
        score.melody(whistle, theme::answered, {.loudness = 0.8f, .side = 0.2f});
        // The second voice gets the same tune as the melody, so there is no other line of notes to
        // keep in step with it.
        score.second(clarinet, theme::answered, {.loudness = 0.45f, .side = -0.2f});
        score.broken(harp, calm, harpist);
        score.chords(strings, {.loudness = 0.22f});
        score.bass(bass, walking, {.loudness = 0.7f});
        score.beat(tambourine, ". . . . . . . . | . . . . x . x x", {.loudness = 0.3f, .side = 0.4f});

        // The tempo changes before the section opens, so that the dance is quick from its first
        // bar.
        score.setTempo(dancing);
        // Call it after opening a section, since it adds to the current one. The loudness moves
        // only drum and tambourine: 0.7 gives 0.35 and 0.42, while lute and bass stay as they are.
        const auto band = [&](float loudness) {
            score.broken(lute, ". 2 . 3 . 2 3 . | . 3 . 2 . 3 . 4", {.loudness = 0.7f, .side = -0.4f});
            score.bass(bass, "1 - . . 5 - . . | 1 - . 1 5 - 8 -", {.loudness = 0.8f});
            score.beat(drum, "x . . o x . o . | x . . o x . o o", {.loudness = 0.5f * loudness});
            score.beat(tambourine, ". . x . . . x o | . . x . . o x x",
                       {.loudness = 0.6f * loudness, .side = 0.4f});
        };
        // The last bar has two chords, D and G, for four steps each: f#5 and a5 lie over the D, g5
        // over the G.
        score.section(danceChords);
        score.melody(fiddle, dance, {.loudness = 0.65f, .side = 0.15f});
        band(0.7f);

        score.section(danceChords);
        score.melody(whistle, dance, {.loudness = 0.8f, .side = 0.25f});
        score.melody(fiddle, dance, {.loudness = 0.3f, .side = -0.2f, .octave = -1});
        band(1);

        // Here the seventh bar is the divided one: g5 e5 c5 over C, then f#5 d5 a4 over D.
        score.section(whirlChords);
        score.melody(fiddle, whirl, {.loudness = 0.65f, .side = 0.15f});
        score.second(clarinet, whirl, {.loudness = 0.5f, .side = -0.25f});
        band(0.8f);

        score.section(danceChords);
        score.melody(fiddle, dance, {.loudness = 0.6f, .side = 0.1f});
        score.melody(whistle, dance, {.loudness = 0.5f, .side = 0.3f});
        score.chords(strings, {.loudness = 0.18f});
        band(1.1f);

        // Back to the pace of the beginning, so that the end of the loop joins its start without a
        // jolt.
        score.setTempo(strolling);
        score.section(theme::wideChords);
        score.melody(oboe, theme::wide, {.loudness = 0.8f, .side = -0.1f});
        score.broken(harp, calm, harpist);
        score.chords(strings, {.loudness = 0.3f});
        score.bass(cello, "1 - - - - - - -", {.loudness = 0.4f});

        score.section(theme::askedChords);
        score.melody(cello, theme::asked, {.loudness = 0.9f, .side = -0.2f, .octave = -1});
        // In every other bar the harp leaves out the first step and lets the cello begin alone.
        score.broken(harp, ". 2 4 5 . 5 4 3 | 0 . 4 . 5 - 4 .", harpist);
        score.chords(strings, {.loudness = 0.25f});
        score.bass(bass, walking, {.loudness = 0.7f});

        score.section(theme::answeredChords);
        score.melody(horn, theme::answered, {.loudness = 0.65f, .octave = -1});
        score.melody(flute, theme::answered, {.loudness = 0.8f, .side = 0.25f});
        score.broken(harp, rippling, harpist);
        score.chords(strings, {.loudness = 0.32f});
        score.bass(bass, walking, {.loudness = 0.8f});
        score.beat(drum, "o . . . o . . . | o . . . o . o .", {.loudness = 0.3f});

        // Evening: a musical box, then only the harp leads back to the beginning.
        score.section(theme::answeredChords);
        score.melody(chimes, theme::answered, {.loudness = 1.8f, .side = 0.2f, .octave = 1});
        score.broken(harp, calm, {.loudness = 1.2f, .side = -0.2f});
        score.chords(strings, {.loudness = 0.2f});
        // Two tempos are mixed in this piece, so the length comes from the score and not from a
        // count of bars.
        take.loopAfter(score.seconds());
    });
});

} // namespace

} // namespace qv

/*
 * Turns written chords, notes and patterns into calls of instruments and adds what they return to
 * a take. `section` sets the chords and the length that all later parts are measured against. Then
 * `read` turns a melody into held notes and `repeat` lays a pattern over the whole section; both
 * lead to `play`, which sets time, force and place. Time is counted in eighths from the start of
 * the section and becomes seconds only when a note is played.
 */
#include "art/sound/score.h"

#include "art/noise.h"
#include "base/error.h"
#include "base/text.h"

#include <algorithm>

namespace qv
{

namespace
{

/// Bar lines are words, with and without a space.
std::vector<std::string_view> wordsOf(std::string_view text)
{
    std::vector<std::string_view> words;
    while (!text.empty()) {
        // A bar line is a word of one character, and any other word runs up to the next space or
        // bar line. On a space `end` is 0: nothing is kept and one character is skipped. "g4|d5"
        // gives "g4", "|" and "d5".
        const size_t end = text.front() == '|' ? 1 : std::min(text.find_first_of(" |"), text.size());
        if (end > 0)
            words.push_back(text.substr(0, end));
        text.remove_prefix(std::max<size_t>(end, 1));
    }
    return words;
}

/// Of "c", "f#" or "Eb", in half-tones from c. Takes them from the front of `text`.
int takeTone(std::string_view& text)
{
    // The place of a letter is its half-tone, and the gaps are the black keys: d is 2, g is 7. A
    // space would be found in a gap, hence the extra test below.
    constexpr std::string_view letters = "c d ef g a b";
    const size_t tone = text.empty() ? letters.npos : letters.find(static_cast<char>(text[0] | 0x20));
    ensure(tone != letters.npos && text[0] != ' ', concat("no note: ", text));
    text.remove_prefix(1);
    const int shift = text.starts_with('#') ? 1 : text.starts_with('b') ? -1 : 0;
    text.remove_prefix(shift ? 1 : 0);
    // Adding 12 keeps the remainder from going negative: "cb" is 0 - 1 + 12 = 11, and "b#" is 24,
    // which wraps to 0.
    return (static_cast<int>(tone) + shift + 12) % 12;
}

} // namespace

bool Score::Chord::has(int pitch) const
{
    return std::any_of(tones.begin(), tones.end(), [&](int tone) { return (pitch - tone) % 12 == 0; });
}

int Score::Chord::tone(int number, int lowest) const
{
    // Only notes of the chord use up `number`. For C from 52 up, number 0 is 52, 1 is 55, 2 is 60
    // and 3 is 64.
    int pitch = lowest;
    while (!has(pitch) || number-- > 0)
        ++pitch;
    return pitch;
}

Score::Score(Take& take, float quartersPerMinute, int eighthsInBar)
    : take_(take), eighth_(30 / quartersPerMinute), bar_(eighthsInBar)
{
    take_.setRoom(1.9f);
    take_.setBrilliance(5);
    take_.setLoudness(0.7f); // effects stand out, and nobody tires of it
}

void Score::setTempo(float quartersPerMinute)
{
    // `seconds` has to be read at the old tempo, before `eighth_` changes. The length is then
    // cleared, or the past section would be counted twice.
    begin_ = seconds();
    length_ = 0;
    eighth_ = 30 / quartersPerMinute;
}

void Score::section(std::string_view chords)
{
    begin_ = seconds();
    length_ = 0;
    chords_.clear();
    for (const std::string_view bar : split(chords, '|')) {
        const auto names = wordsOf(bar);
        // A bar is shared equally by its chords: a bar of 8 takes 1, 2, 4 or 8 of them, but not 3.
        ensure(!names.empty() && bar_ % static_cast<int>(names.size()) == 0,
               concat("no bar of chords: ", bar));
        for (std::string_view name : names) {
            Chord chord{length_, bar_ / static_cast<int>(names.size()), 0, 0, {}};
            length_ += chord.length;
            chord.root = chord.deepest = takeTone(name);
            // What stands between the root and a slash. "Em7" gives the tones 4, 7, 11 and 14;
            // "D/F#" keeps the tones of D, with 6 as the deepest.
            const std::string_view kind = name.substr(0, name.find('/'));
            const bool minor = kind.starts_with('m') || kind == "dim";
            chord.tones = {chord.root,
                           chord.root + (kind == "sus" ? 5
                                         : minor       ? 3
                                                       : 4),
                           chord.root + (kind == "dim" ? 6 : 7)};
            if (kind.ends_with('7'))
                chord.tones.push_back(chord.root + 10);
            name.remove_prefix(kind.size());
            if (!name.empty()) {
                name.remove_prefix(1);
                chord.deepest = takeTone(name);
            }
            chords_.push_back(std::move(chord));
        }
    }
}

const Score::Chord& Score::chordAt(int eighth) const
{
    // Chords follow each other without gaps, so the first that ends after `eighth` is the one that
    // sounds. `eighth` has to lie inside the section.
    return *std::find_if(chords_.begin(), chords_.end(),
                         [&](const Chord& chord) { return eighth < chord.start + chord.length; });
}

std::vector<Score::Held> Score::read(std::string_view notes, const Seat& seat) const
{
    const std::vector<std::string_view> words = wordsOf(notes);
    const auto bars = static_cast<int>(std::count(words.begin(), words.end(), "|"));
    ensure(static_cast<int>(words.size()) - bars == length_,
           concat(length_, " eighths are needed in ", notes));
    std::vector<Held> all;
    int at = 0;
    for (std::string_view word : words) {
        if (word == "|") {
            ensure(at % bar_ == 0, concat("a bar that is not full, in ", notes));
            continue;
        }
        if (word == "-") {
            ++all.back().length;
        } else if (word != ".") {
            const bool graced = word[0] == '~';
            word.remove_prefix(graced ? 1 : 0);
            // Looked up before `takeTone` removes the letter; after that, `word` begins with the
            // octave.
            const bool lower = seat.flat.find(word[0]) != seat.flat.npos;
            const int tone = takeTone(word) - (lower ? 1 : 0);
            // Pitch 60 is c4, so "d5" is 12 * (5 + 1) + 2 = 74. A c that is lowered has tone -1
            // and lands on the b below.
            all.push_back({at, 1, 12 * (word[0] - '0' + 1 + seat.octave) + tone, graced});
            // Whoever writes music here may not hear it; a wrong note is found by its chord.
            ensure(at % bar_ != 0 || chordAt(at).has(tone),
                   concat("bar ", at / bar_ + 1, " begins beside its chord, in ", notes));
        }
        ++at;
    }
    return all;
}

void Score::play(Instrument instrument, const Held& held, const Seat& seat, float force, float distance)
{
    // People are never quite together, nor equally strong.
    const int stroke = ++strokes_;
    const float late = 0.012f * hashed(stroke, 1), other = 0.92f + 0.16f * hashed(stroke, 2);
    const Note note{static_cast<float>(held.pitch), timeOf(held.length) * 0.97f, force * other, stroke};
    take_.add(instrument(note), {begin_ + timeOf(held.start) + late, seat.loudness, seat.side, distance});
}

void Score::melody(Instrument instrument, std::string_view notes, const Seat& seat)
{
    Seat front = seat; // all others accompany it
    front.loudness *= 1.4f;
    for (const Held& held : read(notes, seat)) {
        // It grows towards the middle of each four bars, and with its height.
        const int phrase = 4 * bar_;
        // The curve is 0 where the phrase begins and adds 0.5 * 0.25 = 0.125 in its middle. There,
        // a 74 that begins a bar has 0.55 + 0.125 + 0.016 + 0.08 = 0.771.
        const float part = static_cast<float>(held.start % phrase) / static_cast<float>(phrase);
        const float force = 0.55f + 0.5f * part * (1 - part) + 0.008f * static_cast<float>(held.pitch - 72) +
                            (held.start % bar_ == 0 ? 0.08f : 0);
        play(instrument, held, front, std::clamp(force, 0.3f, 1.0f), 0.25f);
        if (held.graced) { // from the next note of the chord above
            constexpr float length = 0.07f;
            const Note grace{static_cast<float>(chordAt(held.start).tone(0, held.pitch + 1)), length, 0.5f};
            take_.add(instrument(grace),
                      {begin_ + timeOf(held.start) - length, front.loudness * 0.7f, seat.side, 0.25f});
        }
    }
}

void Score::second(Instrument instrument, std::string_view melody, const Seat& seat)
{
    for (Held held : read(melody, seat)) {
        if (held.length < 2)
            continue;
        // At least three half-tones below, then down to the next note of the chord: under a c5
        // (72) over C it tries 69 and 68 and stays at 67, a g.
        held.pitch -= 3;
        while (!chordAt(held.start).has(held.pitch))
            --held.pitch;
        play(instrument, held, seat, 0.5f, 0.35f);
    }
}

template <class Stroke>
void Score::repeat(std::string_view pattern, const Stroke& stroke) const
{
    auto words = wordsOf(pattern);
    std::erase(words, "|");
    const auto period = static_cast<int>(words.size());
    ensure(period > 0 && period % bar_ == 0, concat("no full bar: ", pattern));
    for (int at = 0; at < length_; ++at) {
        const int step = at % period;
        const std::string_view word = words[static_cast<size_t>(step)];
        if (word == "." || word == "-")
            continue;
        int length = 1;
        // The period is made of full bars, so stopping at a bar line also keeps the index inside
        // `words`.
        while ((step + length) % bar_ != 0 && words[static_cast<size_t>(step + length)] == "-")
            ++length;
        stroke(at, length, word);
    }
}

void Score::broken(Instrument instrument, std::string_view pattern, const Seat& seat)
{
    constexpr int lowest = 52;
    repeat(pattern, [&](int at, int length, std::string_view number) {
        const int pitch = chordAt(at).tone(number[0] - '0', lowest) + 12 * seat.octave;
        play(instrument, {at, length, pitch}, seat, at % bar_ == 0 ? 0.6f : 0.45f, 0.3f);
    });
}

void Score::chords(Instrument instrument, const Seat& seat)
{
    constexpr int lowest = 55, voices = 4;
    for (const Chord& chord : chords_)
        for (int voice = 0; voice < voices; ++voice) {
            // The four voices sit at -0.3, -0.1, 0.1 and 0.3 around the seat.
            Seat own = seat;
            own.side = 0.6f * (static_cast<float>(voice) / (voices - 1) - 0.5f) + seat.side;
            play(instrument, {chord.start, chord.length, chord.tone(voice, lowest) + 12 * seat.octave}, own,
                 0.4f, 0.45f);
        }
}

void Score::bass(Instrument instrument, std::string_view pattern, const Seat& seat)
{
    constexpr int lowest = 36;
    repeat(pattern, [&](int at, int length, std::string_view step) {
        const Chord& chord = chordAt(at);
        int pitch = lowest + chord.deepest + 12 * seat.octave;
        // Over D/F# the deepest is 6 and the fifth of D is 9, so "5" goes up (9 - 6 + 12) % 12 = 3
        // half-tones.
        if (step == "5") // of its root, so that it always fits
            pitch += (chord.tones[2] - chord.deepest + 12) % 12;
        else if (step == "8")
            pitch += 12;
        play(instrument, {at, length, pitch}, seat, 0.7f, 0.15f);
    });
}

void Score::beat(Instrument instrument, std::string_view pattern, const Seat& seat)
{
    repeat(pattern, [&](int at, int length, std::string_view stroke) {
        play(instrument, {at, length, 60}, seat, stroke == "x" ? 0.9f : 0.5f, 0.35f);
    });
}

} // namespace qv

#pragma once

#include "art/sound/instruments.h"

#include <string>
#include <string_view>
#include <vector>

namespace qv
{

/// How one player takes part in a section.
struct Seat {
    float loudness = 1;
    float side = 0;
    int octave = 0;             // up or down
    std::string_view flat = ""; // these notes are played half a tone lower: "be"
};

/// Music, section by section. What is played is added to a take.
class Score
{
public:
    /// A bar has so many eighths.
    Score(Take& take, float quartersPerMinute, int eighthsInBar);

    /// From the next section on.
    void setTempo(float quartersPerMinute);
    /// The next section. Its chords, by bars: "G | D/F# | Em C | Adim".
    void section(std::string_view chords);

    // All of them play together in this section.

    /// A melody, a word for each eighth: "d5 - - b4 g4 - . ." holds the d for three, and ends with a rest.
    /// "~d5" has a quick note before it.
    void melody(Instrument play, std::string_view notes, const Seat& seat = {});
    /// Below that melody, as the chords allow.
    void second(Instrument play, std::string_view melody, const Seat& seat = {});
    // Patterns repeat after their bar, or after several: "x . o o | x . x .".

    /// Notes of the chord by their number from below, a word for each eighth: "0 2 3 4".
    void broken(Instrument play, std::string_view pattern, const Seat& seat = {});
    /// The whole chord, held.
    void chords(Instrument play, const Seat& seat = {});
    /// Its deepest note or, above it, the fifth or the octave: "1 . . . 5 . 8 .".
    void bass(Instrument play, std::string_view pattern, const Seat& seat = {});
    /// "x" is a stroke, "o" a soft one.
    void beat(Instrument play, std::string_view pattern, const Seat& seat = {});

    /// Where the next section would begin.
    float seconds() const { return begin_ + timeOf(length_); }

private:
    struct Chord {
        int start, length; // eighths of the section
        int root, deepest; // from c, 0 to 11
        std::vector<int> tones;
        bool has(int pitch) const;
        /// The note with this number, from `lowest` up.
        int tone(int number, int lowest) const;
    };
    struct Held {
        int start, length, pitch;
        bool graced = false;
    };
    using Words = std::vector<std::string_view>;

    float timeOf(int eighth) const { return static_cast<float>(eighth) * eighth_; }
    const Chord& chordAt(int eighth) const;
    std::vector<Held> read(std::string_view notes, const Seat& seat) const;
    void play(Instrument instrument, const Held& held, const Seat& seat, float force, float distance);
    /// Tells `stroke` each word of a pattern that is no rest, in the whole section, and how long it lasts.
    template <class Stroke>
    void repeat(std::string_view pattern, const Stroke& stroke) const;

    Take& take_;
    float eighth_;    // seconds
    int bar_;         // eighths
    float begin_ = 0; // of the section, in seconds
    int length_ = 0;  // eighths
    int strokes_ = 0;
    std::vector<Chord> chords_;
};

} // namespace qv

#pragma once

#include "art/sound/take.h"

namespace qv
{

struct Note {
    float pitch; // in half-tones; 69 is the a of 440 Hz
    float seconds;
    float force = 0.7f; // 0 to 1
    int chance = 0;     // no two strokes are alike
};

/// Plays one note. It may ring longer than the note lasts.
using Instrument = Samples (*)(const Note&);

namespace instrument
{
Samples harp(const Note& note);
Samples lute(const Note& note);
Samples bass(const Note& note); // its strings are plucked
Samples flute(const Note& note);
Samples whistle(const Note& note); // of tin, for dances
Samples oboe(const Note& note);
Samples clarinet(const Note& note);
Samples horn(const Note& note);
Samples trumpet(const Note& note);
Samples strings(const Note& note);
Samples cello(const Note& note);
Samples fiddle(const Note& note);
Samples choir(const Note& note);
Samples chimes(const Note& note);
Samples glockenspiel(const Note& note); // rings as long as the note lasts
Samples bell(const Note& note);
// Their pitch moves the skin a little.
Samples drum(const Note& note);
Samples deepDrum(const Note& note);
Samples snare(const Note& note);
Samples shaker(const Note& note);
Samples tambourine(const Note& note);
} // namespace instrument

} // namespace qv

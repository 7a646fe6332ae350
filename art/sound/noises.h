#pragma once

#include "art/sound/take.h"

namespace qv
{

enum class Thing { Wood, Stone, Skin, Iron, Coin, Glass, Bell };

/// `longer` than usual by so many times. Each `chance` is another thing of the same kind.
Samples struck(Thing thing, float hertz, float longer = 1, int chance = 0);

/// Metal that strikes metal: its many tones are in no order.
Samples clashed(float hertz, int chance = 0);

/// Tiny cracks, by chance: what burns, glitters or crumbles.
struct Cracks {
    float from, to; // hertz
    float seconds;
    int count = 34;
    int chance = 0;
};
Samples crackled(const Cracks& cracks);

/// Noise around a height that moves: wind, fire, the swing of a sword.
struct Gust {
    float from, to; // hertz
    float seconds;
    float swell = 0.3f; // the part of the time in which it grows
    float width = 1;    // 0.1 whistles, 2 roars
};
Samples blown(const Gust& gust);

/// A pure tone that moves, and fades from the beginning.
struct Slide {
    float from, to; // hertz
    float seconds;
    float edge = 0; // 0: soft, 1: bright
};
Samples slid(const Slide& slide);

/// A call without words.
struct Call {
    float from, top, to; // hertz; its top is reached after a third
    float seconds;
    char first = 'a', last = 'a'; // vowels
    float size = 1;               // of who calls; 1 is a man
    float rough = 0;              // 1 growls
};
Samples called(const Call& call);

} // namespace qv

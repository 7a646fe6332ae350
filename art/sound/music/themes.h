#pragma once

#include "art/sound/score.h"

namespace qv::theme
{

// The melody of the kingdom: asked, and answered. The city sings it, an occupied city mourns it, the first
// run hears it in full splendour, and it ends each battle.
constexpr const char *askedChords = "G | D/F# | Em | C | G/B | C | Am | D",
                     *asked = "d5 - - b4 g4 - a4 b4 | a4 - - f#4 d4 - - - |"
                              "g4 - - a4 b4 - e5 - | e5 - d5 c5 g4 - - - |"
                              "d5 - - b4 g4 - a4 b4 | c5 - - d5 e5 - - - |"
                              "c5 - b4 a4 c5 - e5 - | d5 - - - - - b4 c5";
constexpr const char *answeredChords = "G | D/F# | Em | C | G/B | C | D7 | G",
                     *answered = "d5 - - b4 g4 - a4 b4 | a4 - - f#4 d4 - - - |"
                                 "g4 - - b4 e5 - g5 - | g5 - e5 - c5 - - - |"
                                 "d5 - - b4 g4 - a4 b4 | c5 - e5 - g5 - e5 - |"
                                 "d5 - - c5 a4 - f#4 - | g4 - - - - - . .";
/// It looks far over the land.
constexpr const char *wideChords = "Em | Bm | C | G | Am | Em | C | D",
                     *wide = "b4 - - - e5 - - - | d5 - - - f#5 - - - |"
                             "e5 - d5 - c5 - e5 - | d5 - - - b4 - - - |"
                             "c5 - - - e5 - - - | g5 - - f#5 e5 - b4 - |"
                             "c5 - d5 - e5 - g5 - | f#5 - - e5 d5 - - -";

} // namespace qv::theme

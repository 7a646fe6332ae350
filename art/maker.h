#pragma once

#include "art/book.h"

#include <functional>
#include <string>

namespace qv
{

enum class Quality {
    Draft,        // half the size, and rough
    FirstScreens, // these in full, the rest as drafts: enough to open the game
    Full,
};

struct ArtOrder {
    std::string folder;      // for the pictures
    std::string cacheFolder; // for what need not be made again; may be empty
    Quality quality = Quality::Full;
    std::function<void(int done, int all)> progress;
    std::string code; // a fingerprint of the maker; without one, all recipes are looked at
};

/// Makes everything, and writes the manifest last. A game may meanwhile run on what a lower quality left
/// there.
void makeArt(Book book, const ArtOrder& order);

} // namespace qv

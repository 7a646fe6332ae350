#pragma once

#include <functional>
#include <string>

namespace qv
{

struct ArtOrder {
    std::string folder;      // for the pictures
    std::string cacheFolder; // for what need not be made again; may be empty
    bool draft = false;      // half the size, and rough
    std::function<void(int done, int all)> progress;
};

/// Makes everything, first what the first screens need, and writes the manifest last.
void makeArt(const ArtOrder& order);

} // namespace qv

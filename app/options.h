#pragma once

#include "base/geometry.h"
#include "base/value.h"

#include <cstdint>
#include <string>
#include <vector>

namespace qv
{

/// What `./play` was asked for.
struct Options {
    bool drive = false;
    std::string script; // empty: orders from standard input
    bool gallery = false;
    std::string page;               // of the gallery; empty: the first one
    std::vector<std::string> prove; // files or folders of samples to test
    std::string home; // the device's storage; empty: a fresh one for driven runs, the player's own else
    Size frame{1280, 720};
    Value cutout; // {left, right}, for --phone
    std::string language;
    uint64_t seed = 1;
    double stepsPerSecond = 30;
    bool phone = false;
    std::string channel; // a store, or "sdk" for the maker's own software; empty: accounts of the game
    std::string player;  // "new", "step-18" ...: starts logged in as that sample player
    std::string nation = "human";
    Value server; // the line that ./serve prints; nothing: the built-in server
};

Result<Options> readOptions(const std::vector<std::string>& arguments);
extern const char* const usage;

} // namespace qv

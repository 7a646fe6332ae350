#pragma once

#include <string>
#include <vector>

namespace qv
{

class GameRun;

/// Opens the samples whose files begin with one of `paths` in every language and every shape of the screen,
/// and answers what is wrong: a logged error, words that cannot be read, a sample that shows nothing. Nothing
/// is drawn, and each player logs in once.
std::vector<std::string> proveSamples(GameRun& run, const std::vector<std::string>& paths);

} // namespace qv

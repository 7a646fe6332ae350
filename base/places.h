#pragma once

#include <string>

namespace qv
{

/// The root of the clone, which holds data/ and tests/. Without a slash at the end, like all of these.
std::string sourceFolder();
/// What ships beside the program: tables, texts, layouts and fonts.
std::string dataFolder();
/// Pictures and sounds, made by art-maker.
std::string artFolder();

} // namespace qv

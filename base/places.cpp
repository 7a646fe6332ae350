/*
 * Answers folder paths which the build fixes through compile-time macros.
 */
#include "base/places.h"

namespace qv
{

std::string sourceFolder() { return QV_SOURCE_DIR; }

std::string dataFolder() { return QV_SOURCE_DIR "/data"; }

std::string artFolder() { return QV_ART_DIR; }

} // namespace qv

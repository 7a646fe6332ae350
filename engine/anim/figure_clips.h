#pragma once

#include "base/result.h"
#include "base/value.h"
#include "engine/anim/playhead.h"
#include "engine/draw/pictures.h"

#include <memory>
#include <string>
#include <vector>

namespace qv
{

/// One movement of a figure, picture by picture.
struct FigureClip {
    std::string name;
    double seconds; // for each frame
    std::vector<std::shared_ptr<const Picture>> frames;
    std::vector<FrameEvent> events; // in the order of their frames
};

/// `figure`: one entry of "figures" in the manifest of the made pictures. Its sheet must be held.
Result<std::vector<FigureClip>> readClips(const Value& figure);

} // namespace qv

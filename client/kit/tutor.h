#pragma once

#include "engine/layout/loaded_layout.h"
#include "engine/layout/timeline.h"

#include <memory>
#include <optional>
#include <string>

namespace qv
{

/// The tutor, standing in a box that is 350 wide and as high as the screen. She looks to the right;
/// `mirrored` is for the right edge of the screen.
std::unique_ptr<Node> addOtherGuider(bool mirrored = false);

struct GuideDialogOptions {
    bool right = false; // the tutor stands to its right
    std::string text;
    std::optional<std::string> buttonText; // shows the child "btn"; its click is the caller's business
    bool playIntro = false;
    bool narrow = false;
    bool awaitsTap = false; // anywhere; it says so
};
/// Her speech bubble. Its position is the middle of the edge that faces her. It appears with the clip "ani1"
/// of its timeline, at once with `playIntro`, and goes with "ani2".
LoadedLayout addOtherGuideDialog(const GuideDialogOptions& options);

} // namespace qv

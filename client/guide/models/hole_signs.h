#pragma once

#include "engine/scene/node.h"

#include <functional>
#include <string>
#include <string_view>

/// What stands around a hole: for HoleStep::decorate.
namespace qv
{

/// An arrow: from above, or from below where the screen ends; or from the right, where names stand above.
enum class ArrowFrom { above, right };
void pointAtHole(Node& signs, Rect hole, ArrowFrom side = ArrowFrom::above);
/// A few words in a frame, on the side with more room.
void noteBeside(Node& signs, Rect hole, std::string_view text);

struct TutorWords {
    std::string text;
    bool right = false; // she stands there
    float height = 355; // of her bubble's middle
    float sunk = 0;     // below the lower edge, to leave in sight what stands behind her
    std::string buttonText;
    std::function<void()> onButton;
    bool awaitsTap = false; // anywhere
};
void letTutorSpeak(Node& signs, TutorWords words);

/// The front-most node that can be seen and that `isMeant`.
NodeRef findOnScreen(const std::function<bool(const Node&)>& isMeant);
NodeRef findOnScreen(std::string_view name);
/// Such as a button of a building's menu: this and its code.
inline constexpr int menuTags = 200000;
NodeRef findOnScreen(int tag);

} // namespace qv

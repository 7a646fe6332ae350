#pragma once

#include "engine/layout/loaded_layout.h"
#include "engine/scene/ref.h"

namespace qv
{

/// Dresses nodes that come from layouts.
namespace LayoutFormat
{
/// Puts title and close button of a dialog frame in their places.
void GlobalAlertFormat(NodeRef ttf_title, NodeRef bg, NodeRef btn_close);
/// The title logo of this build; `other`: its flat form for cards.
void logo(NodeRef picture, bool other = false);
/// Makes a background large enough for any screen. It keeps its place, the middle of the lower edge.
void cover(Node& background);
/// Fills the lines of the loading screens: ttf_welcome, ttf_desc, ttf_publisher, ttf_age, ttf_healthy.
void welcome(LoadedLayout& layout, bool isLoading = true);
/// Shows a node, such as the button for another account, only in builds with the game's own login.
void isReStart(NodeRef node);

/// Of the titles of tabs.
constexpr Color getTitleColorSelect() { return {255, 185, 80}; }
constexpr Color getTitleColorNormal() { return {206, 176, 115}; }

struct FitOptions {
    bool widen = false; // the box grows, and the label keeps its size
    float width = 0;    // to fit when there is no box, or one without a size
};
/// Makes a label fit the width of the box that it is a child of. Without `widen` its font becomes smaller.
void autoScaleText(NodeRef box, NodeRef label, FitOptions options = {});
/// The same for a label that stands, as the box does, with its middle on their parent's origin.
void autoScaleSpecialText(NodeRef box, NodeRef label, bool widen = false);
/// Lets a label that is wider than its parent `box` run through it for ever; the box should clip. Call it
/// anew after each change of the text.
NodeRef horseRaceLampTTF(NodeRef label, NodeRef box);
} // namespace LayoutFormat

} // namespace qv

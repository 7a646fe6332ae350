#pragma once

#include "engine/layout/loaded_layout.h"
#include "engine/scene/ref.h"

namespace qv
{

namespace FontTpye
{
/// Applies a named text style to a label; unknown names give the common one.
void setStyle(NodeRef label, std::string_view name);
} // namespace FontTpye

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
} // namespace LayoutFormat

} // namespace qv

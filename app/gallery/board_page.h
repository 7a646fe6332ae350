#pragma once

#include "engine/layout/loaded_layout.h"

#include <initializer_list>

namespace qv
{

/// A page that data/layouts/gallery describes. A text named "say_KEY" shows galleryText(KEY).
class BoardPage : public Node
{
protected:
    /// `sheets`: those of the pictures that the page shows.
    BoardPage(std::string_view layout, Size size, std::initializer_list<std::string_view> sheets);

    /// Gives a button of the layout its title and its click.
    void onButton(std::string_view name, std::string_view textKey, std::function<void()> onClick);

    LoadedLayout layout_;
};

/// Lets a node swell for a moment, since what it shows has changed.
void bump(Node& node);

} // namespace qv

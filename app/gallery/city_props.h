#pragma once

#include "engine/draw/sprite.h"
#include "engine/text/label.h"

#include <memory>
#include <string>
#include <string_view>

/// For pages that look like a piece of the game. Each function adds a node with its middle at `at`.
namespace qv::props
{

/// The land of the city with nothing on it yet. It holds the sheets of items and signs.
std::unique_ptr<Node> country(Size size);
/// "build009_5" of the humans, standing at `at`.
Sprite& building(Node& page, std::string_view name, Point at);

/// In its own size unless one is given.
Sprite& picture(Node& parent, std::string_view name, Point at, Size size = {});
/// `style`: of the theme.
Label& words(Node& parent, std::string text, Point at, std::string_view style, float size,
             float maxWidth = 0);
Node& panel(Node& parent, std::string look, Point at, Size size);
/// Parchment under a ribbon, which is the child "ribbon".
Node& board(Node& parent, std::string title, Point at, Size size);
/// A large one of the city's screen; `colour`: blue, green, gold or red.
Node& hudButton(Node& parent, std::string_view colour, std::string_view sign, std::string text, Point at);

} // namespace qv::props

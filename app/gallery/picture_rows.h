#pragma once

#include "engine/scene/node.h"

namespace qv
{

/// Row `index` of `count` that fill `list` from its top, with a picture on the side where reading begins.
/// Answers the room that is left beside the picture.
Node& addPictureRow(Node& list, size_t index, size_t count, std::string_view picture);

/// Two things, one above the other, in the middle of such a room and on its side where reading begins.
void stackInRoom(Node& room, std::unique_ptr<Node> upper, std::unique_ptr<Node> lower);

} // namespace qv

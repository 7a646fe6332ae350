#pragma once

#include "engine/scene/ref.h"

#include <memory>
#include <string_view>

namespace qv
{
class Figure;
}

/// Ready-made animations. Each runs by itself and ends with its node.
namespace qv::QuorvaleAnimate
{

/// The sign that turns while the client waits for the server. The caller adds and places it.
std::unique_ptr<Node> playAnimLoadingNewAni();
/// Twelve stars that twinkle over the upper part of a background.
void playLoginStar(NodeRef background);
/// Somebody who guides the player, such as "Tutor". The caller tells it what to play.
std::unique_ptr<Figure> playGuiderAni(std::string_view name);

} // namespace qv::QuorvaleAnimate

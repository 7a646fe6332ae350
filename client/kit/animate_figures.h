#pragma once

#include "client/runtime/events/callback.h"
#include "engine/anim/figure.h"

/// More ready-made animations: those of the city, of chests and of the battle. The caller adds and places
/// each; a figure holds its sheet itself.
namespace qv::QuorvaleAnimate
{

/// With its sound.
std::unique_ptr<Figure> playLevelUpHsAnimation();

// On a building that is sped up: the end of its bar, a glow, and floating dots.
std::unique_ptr<Figure> playQVJiasuAnimation();
std::unique_ptr<Node> playQVJiasugAnimation();
std::unique_ptr<Node> playQVJiasugdAnimation();

/// A captive in the city, and a large one for screens.
std::unique_ptr<Figure> playAnimQVSlave();
std::unique_ptr<Figure> playSlave001Animation(std::string_view clip, int nation = 0);
/// A chest of the map appears and beats. `onOpened` follows the clip "open", which the caller plays.
std::unique_ptr<Figure> playAnimQvDituBx(std::string_view name, Callback<> onOpened = {});
/// The caller tells it what to play.
std::unique_ptr<Figure> playBuildAni(std::string_view name);
/// A shut chest that hops; its node has the name of the figure.
std::unique_ptr<Figure> playBoxOpenAnimation(std::string_view name);
/// A halo, added to the middle of a node.
NodeRef createGuideLight(NodeRef node);

// Marks of the battle.
std::unique_ptr<Figure> playBuffAnimPoisoning();
std::unique_ptr<Figure> playBuffAnimDizziness();
std::unique_ptr<Figure> playSkillWuQi();
std::unique_ptr<Figure> playDoSkillAnim(bool isYellow);

} // namespace qv::QuorvaleAnimate

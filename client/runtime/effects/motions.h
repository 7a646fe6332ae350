#pragma once

#include "engine/anim/playhead.h"
#include "engine/scene/action.h"
#include "engine/scene/ref.h"

#include <string_view>

namespace qv
{

/// Of the endless motions that draw the eye to a node: it has one of them at a time, until this tag is
/// stopped.
inline constexpr int breatheTag = 9658;
inline constexpr int breatheMaskTag = 9659;

/// A button that wants to be tapped.
void GlobalBtnJump(NodeRef node);
/// A chest that can be opened.
void boxCanOpen(NodeRef node);

/// Larger and back, for ever.
Action getBreatheAction();
/// From black to white and back, for ever: for a picture that is drawn as light.
Action getBreatheMaskAction();
/// Lets an item of a list breathe, and the light `img_mask` over it pulse. Both end with a press of
/// addClickEventListenerAndMoveCancel, and begin again when the finger only drew the list.
void startBreathing(NodeRef node, NodeRef img_mask = {});

/// Plays the timeline of a layout, such as "obtain/anim_qv_coin", on any node. With `rewindAtEnd` its event
/// "end" leads back to the first frame, where it stands still.
void PlayTimelineByLayout(NodeRef node, std::string_view layout, Loop loop = Loop::No,
                          bool rewindAtEnd = true);

} // namespace qv

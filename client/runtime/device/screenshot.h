#pragma once

#include "engine/scene/ref.h"

#include <functional>
#include <string_view>

namespace qv
{

/// Saves the node, where it stands on the screen, as a JPG in the writable folder, and lists the file under
/// "share" in the device's storage. With IS_SDK it goes to JniUtil::sdkShareImage half a second later, which
/// calls `onShared`; without, the player is told where it lies, and that counts as shared. A node that is
/// gone is a broken promise.
void sceneScreenshot(NodeRef node, std::function<void()> onShared = {});

/// Deletes the listed screenshots and empties the list.
void removeSceneScreenShotHad();

/// Saves the node alone as a PNG in the writable folder; `onSaved` when that went well.
void shareScreenshotQV(const std::function<void()>& onSaved, NodeRef node, std::string_view fileName);

} // namespace qv

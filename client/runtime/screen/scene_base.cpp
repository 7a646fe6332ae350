/*
 * Gives a scene the size of the screen, ties the back key to overGame() and keeps one layout at a
 * time. The operations for windows get plain answers here, which a scene with a stack can
 * override.
 */
#include "client/runtime/screen/scene_base.h"

#include "client/runtime/device/host_bridge.h"
#include "client/runtime/screen/back_key.h"
#include "client/runtime/screen/layout.h"
#include "client/runtime/screen/node_tool.h"
#include "client/runtime/start/start_up.h"
#include "client/runtime/start/wiring.h"

#include <set>

namespace qv
{

namespace
{
/// Stores whose software asks itself whether to leave the game.
bool storeAsksToLeave()
{
    static const std::set<std::string> stores{"MI", "OPPO", "VIVO", "UC"};
    return stores.contains(CHANNEL_ID());
}
} // namespace

void SceneBase::init()
{
    setSize(theStage().size());
    onBackKey(*this, [this] { overGame(); });
}

void SceneBase::createLayoutNode(std::string_view path)
{
    // The old root goes first, or it would stay on the scene below the new layout.
    if (layoutNode_.loaded())
        layoutNode_.root().remove();
    layoutNode_ = Layout::loadLayer(path);
    layoutNode_.addTo(*this);
}

void SceneBase::addToPopList(std::unique_ptr<Node> view, bool /*keepBuild*/) { add(std::move(view)); }

bool SceneBase::removePopList(NodeRef /*view*/, bool /*showMap*/, bool /*silent*/) { return false; }

void SceneBase::overGame()
{
    if (storeAsksToLeave()) {
        // Where such a store is named but the device is not Android, the key does nothing.
        if (HostBridge::isAndroid())
            HostBridge::call("appExit", {});
    } else if (alert) {
        // A dialog that has gone leaves `alert` empty, so the next press asks anew.
        wiring().cancelDialog(alert);
    } else {
        alert = endToAppHandle();
    }
}

} // namespace qv

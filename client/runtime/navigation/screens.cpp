/*
 * Hangs finished views on the running scene and finds them again by tag.
 */
#include "client/runtime/navigation/screens.h"

#include "client/runtime/start/app.h"

namespace qv
{

NodeRef showOnScene(Screens::View view, const ScenePlace& place)
{
    const NodeRef scene = getRunningScene();
    if (!view || !scene)
        return {};
    view->setTag(place.tag);
    // Must be taken before the move, which empties `view`.
    const NodeRef shown = view; // it may leave again as it enters
    scene->add(std::move(view), place.z);
    return shown;
}

NodeRef sceneChild(int tag)
{
    const NodeRef scene = getRunningScene();
    return scene ? scene->childByTag(tag) : nullptr;
}

} // namespace qv

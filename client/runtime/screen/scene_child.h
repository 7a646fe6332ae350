#pragma once

#include "client/runtime/screen/scene_base.h"
#include "client/runtime/start/app.h"

namespace qv
{

/// The first child of the running scene that is a T; nullptr without one.
template <class T>
T* sceneChildOfType()
{
    if (const NodeRef scene = getRunningScene())
        for (const auto& child : scene->children())
            if (T* found = dynamic_cast<T*>(child.get()))
                return found;
    return nullptr;
}

} // namespace qv

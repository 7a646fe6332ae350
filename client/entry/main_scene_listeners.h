#pragma once

namespace qv
{

class Node;

/// What the main scene does by itself when it hears of something: the network, a minor's time, and windows
/// that others ask for by an event. All of it ends with the scene.
void addMainSceneListeners(Node& scene);

} // namespace qv

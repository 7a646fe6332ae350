#pragma once

#include "client/runtime/events/callback.h"

#include <cstdint>

namespace qv
{

class BuildItemView;
class GameWorldController;
class MapViewport;
struct Event;

/// The tutorial on the map of the own city: points at the building that is meant, says which one may be
/// touched, and knows where to go on after a restart, or when nothing leads the player any more.
class MapTutorial : public Lifetime
{
public:
    MapTutorial(GameWorldController& map, MapViewport& viewport) : map_(map), viewport_(viewport) {}

    void listen();
    /// When all buildings stand.
    void resume();
    /// Whether the menu of a tapped building may open. It does then, and the arrow goes.
    bool buildIsCanTouch(const BuildItemView& view);
    /// Whether buildings may be moved.
    static bool isCanGuideMove();

private:
    void doGuide(const Event& event);
    void guideBuildEnd();
    /// Whether he is led, whatever has just closed, gone or been lost.
    void look();

    /// The step's building, while the player is to tap it.
    BuildItemView* awaitedBuilding() const;
    /// The map glides there first.
    void pointAtAwaited();
    void addArrow();
    /// Opens the menu of the building that the awaited step is about, while it is being worked on.
    void returnToWork();
    void takeUpThread();

    GameWorldController& map_;
    MapViewport& viewport_;
    double secondsLost_ = 0;
};

} // namespace qv

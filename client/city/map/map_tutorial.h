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
    void tick();

    /// The step's building, while the player is to tap it.
    BuildItemView* awaitedBuilding() const;
    void pointAt(BuildItemView* building);
    /// Runs the stored step.
    void runStored();
    /// The work that a step waits for; or goes on from what has become of it.
    void returnToWork(int64_t step, int64_t whenDone);
    void takeUpThread();

    GameWorldController& map_;
    MapViewport& viewport_;
    int secondsAlone_ = 0;
};

} // namespace qv

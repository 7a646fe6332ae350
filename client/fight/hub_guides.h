#pragma once

#include "client/fight/play_interface_view.h"

namespace qv
{

struct HoleStep;

/// What the play hub teaches: the tutorial's first training stage, and once each the activities, the bounties
/// and what a slave is good for. It lives as long as the hub.
class HubGuides
{
public:
    /// The hub shows its first page.
    HubGuides(PlayInterfaceView& hub, Ui& ui);
    ~HubGuides();

    /// The activities were chosen, and are still closed.
    void checkActivityUnlockGuide();
    /// The hub has left the screen.
    void closed() const;

private:
    /// To the map of the activities, and there to one of its places.
    struct Way {
        int sign;
        const char *tabText, *place, *placeText;
    };

    void later(std::function<void()> step);
    /// Whether the target is there. `onTouched` comes before the target hears of the touch.
    bool point(
        HoleStep step, NodeRef target, std::function<void()> onTouched = [] {});

    void showTrainingAlone();
    void leaveFirstBattle();

    void checkGuide(const Event& battle);
    bool checkActivityGuide();
    bool checkRewardOffOpenGuide();
    void leadTo(const Way& way);

    void startSlaveGuide();
    void pointAtSlave(const char* button, const char* text);
    void addEventSlaveGuide(const Event& event);
    void refreshSlaveGuide();

    PlayInterfaceView& hub_;
    Ui& ui_;
    NodeRef mask_;
    bool hasFought_ = false; // in the tutorial
};

} // namespace qv

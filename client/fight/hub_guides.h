#pragma once

#include "client/fight/play_interface_view.h"

namespace qv
{

/// What it points at, in the order of its table.
enum class HubLesson {
    trainFirst, // the activities are still closed
    activities,
    heroTown,
    bountiesAreThere,
    bounties,
    cages,
    garrison,
    work,
    reward,
    chest
};

/// What the play hub teaches: the tutorial's first training stage, and once each the activities, the bounties
/// and what a slave is good for. It lives as long as the hub.
class HubGuides
{
public:
    /// The hub shows its first page.
    HubGuides(PlayInterfaceView& hub, Ui& ui);
    ~HubGuides();

    /// Answers whether its target is there. `onTouched` comes before the target hears of the touch.
    bool teach(
        HubLesson lesson, std::function<void()> onTouched = [] {});
    /// Says what opens the activities, while their map shows only locks.
    void explainLocks();
    /// The hub has left the screen.
    void closed() const;

private:
    /// When no question and no other guide lies in front.
    void later(std::function<void()> step);

    void showTrainingAlone();
    void leaveFirstBattle();

    void checkGuide(const Event& battle);
    bool checkActivityGuide();
    bool checkRewardOffOpenGuide();
    /// To the map of the activities, and there to one of its places.
    void leadTo(HubLesson tab, HubLesson place, int sign);

    void startSlaveGuide();
    void goOn(HubLesson lesson);
    void addEventSlaveGuide(const Event& event);
    void refreshSlaveGuide();

    PlayInterfaceView& hub_;
    Ui& ui_;
    NodeRef mask_;
    bool hasFought_ = false; // in the tutorial
};

} // namespace qv

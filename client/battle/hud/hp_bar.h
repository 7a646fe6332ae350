#pragma once

#include "client/kit/ui.h"
#include "client/runtime/events/callback.h"
#include "engine/scene/node.h"

#include <memory>

namespace qv
{

class setFightWorld;

/// The top of a battle and of its formation phase: both sides with their cities' hit points, the time, and
/// the way back. As large as the screen. The battle's time is the rules'; only the phase's is counted here.
class HpBar : public Node
{
public:
    explicit HpBar(std::shared_ptr<const setFightWorld> setup);

    /// By button or back key; not in the first two seconds, nor within two after the last time.
    Callback<> onBack;
    void setBackEnable(bool enabled);

    // --- the sides --------------------------------------------------------------------------------------
    struct Party {
        std::string name;
        std::string guild;
        std::string flag;
        int64_t level = 0;
        int nation = 0;
        int64_t maxHp = 0;    // as it is shown
        int64_t stranger = 0; // the soldier or hero who stands for a side without a lord
    };
    const Party& attacker() const { return attacker_.party; }
    const Party& defender() const { return defender_.party; }
    /// Each begins at its full hit points.
    void setAttacker(Party party);
    void setDefender(Party party);
    /// From the setup again, after its opponent has changed.
    void setDefInfo();
    void setAttHp(double percent) { showHp(attacker_, percent); }
    void setDefHp(double percent) { showHp(defender_, percent); }

    // --- time -------------------------------------------------------------------------------------------
    /// Of a battle: red and pulsing in the last 30 seconds, empty below one.
    void showTimeLeft(double seconds);
    /// Starts the countdown of the formation phase; 0 or less hides it. `onOver` comes once, when less than a
    /// second is left, however long a frame was.
    void setTime(double seconds, Callback<> onOver);
    void tickEmbattle(double seconds);

    // --- for the tutorial -------------------------------------------------------------------------------
    /// The hidden panel of hints, with its text "ttf".
    Node& getGuideBG();
    void addGuideLight();
    void removeGuideLight();
    /// The sides and the time wait beyond the screen, and bounce in.
    void onHideHpName();
    void onDropHpName(Callback<> onDone = {});

private:
    struct Panel {
        std::string_view node;
        Party party;
        double percent = 100;
    };
    void show(Panel& panel, Party party);
    void showHp(Panel& panel, double percent);
    void explainWinning(const Panel& panel);
    void goBack();
    void lockBack();
    void announce(int64_t second);

    std::shared_ptr<const setFightWorld> setup_;
    Ui ui_;
    Panel attacker_{"head_bg1"};
    Panel defender_{"head_bg2"};
    int64_t shownSecond_ = -1;
    double countdown_ = -1;
    Callback<> onCountdownOver_;
    bool isBackLocked_ = false;
    NodeRef guideLight_;
    std::vector<std::pair<NodeRef, Point>> restPlaces_;
};

} // namespace qv

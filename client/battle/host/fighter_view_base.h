#pragma once

#include "client/battle/battle.h"
#include "client/battle/rules/battle_type.h"
#include "client/runtime/screen/scene_base.h"

#include <optional>

namespace qv
{

struct Event;

/// What the host shows: first the formation phase, then the battle or a replay.
class BattleStage : public Node
{
public:
    /// In each frame. `seconds` already holds the battle's speed, as all actions below the host do.
    virtual void tick(double seconds) = 0;
    /// The application was in the background for so many seconds.
    virtual void onResume(int64_t /*away*/) {}
};

/// How the battle screen is left: the fields of EVENT_QV_BATTLE_NORMAL_EXIT.
struct BattleExit {
    std::string gotoModel;   // a place that the city opens then
    bool isEmbattle = false; // from the formation phase, without a battle
    bool isOpenSign = false; // after the notice that the hero town's season is over
    std::optional<int64_t> seasonSign;
    std::optional<BattleType> battleType;
};

/// The window in which every battle runs. It ticks its stage, follows the battle's speed, shakes and fades
/// the music when events say so, and closes on EVENT_FIGHT_CLOSE {gotoModel, etype, error_msg, tip_msg,
/// isGoodNews, gameError}.
class FighterViewBase : public BattleScreen
{
public:
    /// `isSmall`: above the city, which stays in sight.
    explicit FighterViewBase(FightEntry entry, bool isSmall = false);

    /// The formation phase hands over: the battle of this setup begins, and the phase is removed.
    void loaded(std::shared_ptr<setFightWorld> setup);
    /// Back to the city. The host is gone afterwards, and its stage with it.
    void leave(const BattleExit& exit = {});

    /// False during the formation phase.
    bool isFightting() const { return isFightting_; }
    BattleStage* stage() const { return stage_.get(); }
    /// In front of the stage, for effects that fill the screen.
    Node& addFullScreenSkills(std::unique_ptr<Node> effect) { return add(std::move(effect), 100); }

    std::string_view className() const override { return "FighterViewBase"; }
    void init() override;
    void onEnter() override;
    void onExit() override;
    void update(double seconds) override;
    void beforeChildren(Canvas& canvas) override;
    void afterChildren(Canvas& canvas) override;
    void onPause() override { isStop_ = true; }
    void onResume(int64_t away) override;

private:
    void show(std::unique_ptr<BattleStage> stage);
    void onFightClose(const Event& event);
    void onFirstHit();
    void onBattleEnd();
    void fadeMusic(int64_t from, int64_t to);

    FightEntry entry_;
    bool isSmall_;
    Ref<BattleStage> stage_;
    bool isFightting_ = false;
    bool isStop_ = false;
    bool isMusicLow_ = false;
};

/// nullptr while the running scene has none.
FighterViewBase* battleHost();

} // namespace qv

#pragma once

#include "client/battle/host/fight_world.h"

namespace qv
{

/// The tutorial's two battles: the player's city falls, and he takes it back. The tutor speaks before the
/// first blow, when the line breaks and at the gate; meanwhile the battle stands. However it ends, the story
/// goes on, and the server hears nothing of it.
class GuideFightWorld : public FightWorld
{
public:
    explicit GuideFightWorld(std::shared_ptr<setFightWorld> setup);

    std::string_view className() const override { return "GuideFightWorld"; }
    /// Who was called away finds it as he left it.
    void onResume(int64_t) override {}

protected:
    void startBattle() override;
    void onLoaded() override {} // there is nothing to play but the story
    void begin() override;
    void onStepped() override;
    void reportEnd() override;

private:
    bool isDefence() const;
    void doGuideHandle();
    void fight();
    void hold(bool isOn);
    void defenderFell();
    void showFires(int hp);
    void cityFell();
    void celebrate();

    bool isBegun_ = false;
    int fires_ = 0; // groups that burn
    bool hasFallen_ = false;
};

} // namespace qv

/*
 * Shows a recorded battle on the ordinary fight screen, with the record's attacker in the player's
 * place. `FightScreen::tick` drives the playback unless it is paused, and `onStepped` searches the
 * new events for the end. That end, reached by itself or through the back button, leads to
 * `endBattle`, which restores speed and pause and then has the result shown. Closing a paused
 * replay skips the result.
 */
#include "client/battle/replay/fight_world_replay.h"

#include "client/battle/hud/hp_bar.h"
#include "client/battle/models/set_fight_world.h"
#include "client/battle/replay/replay_controls.h"
#include "client/battle/result/battle_result.h"
#include "client/battle/skills/skill_tools.h"
#include "client/runtime/device/cutout.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/screen/node_tool.h"
#include "client/runtime/sound/sound.h"
#include "client/runtime/sound/sound_type.h"

namespace qv
{

namespace
{

constexpr double secondsAfterLeaving = 1.5;
constexpr Point belowTheScreen{0, -180};

HpBar::Party topBarParty(const battle::Party& party)
{
    return {.name = party.name,
            .guild = party.sociatyName,
            .level = party.level,
            .nation = party.nationId,
            .maxHp = party.hp};
}

// One id for each unit, so an id that several units share is repeated.
std::vector<int> idsOf(const battle::SideRecord& side)
{
    std::vector<int> ids;
    for (const auto& [index, unit] : side.units)
        ids.push_back(unit.id);
    return ids;
}

FieldView::Expected expectedIn(const battle::Replay& replay)
{
    FieldView::Expected expected{.mySoldiers = idsOf(replay.attacker),
                                 .theirSoldiers = idsOf(replay.defender)};
    for (const battle::ItemSlot& slot : replay.hand.dealt.items)
        expected.skills.push_back(slot.skill);
    return expected;
}

} // namespace

// The base class is constructed first and takes the setup by move, so the playback has to be made
// from `setup_`; the parameter is empty by then.
FightWorldReplay::FightWorldReplay(std::shared_ptr<setFightWorld> setup)
    : FightScreen(std::move(setup)), playback_(setup_->replayData)
{
    showField(playback_);
    hpBar().setAttacker(topBarParty(playback_.replay().attacker.party));
    hpBar().setDefender(topBarParty(playback_.replay().defender.party));
    hpBar().showTimeLeft(playback_.timeLeft());
    hpBar().onBack = {this, &FightWorldReplay::onOepnAlertBackHandle};
    GlobalLiuHaiMove(ui_.child("btn_country_help"));
    ui_.setVisible("btn_country_help", playback_.isHelpWaiting());
}

void FightWorldReplay::onEnter() { present(expectedIn(playback_.replay())); }

void FightWorldReplay::onLoaded()
{
    addTool(create<SkillTools>(playback_, fieldView(), GiveCommand()), belowTheScreen);
    controls_ = addTool(create<ReplayControls>(Callback<bool>{this, &FightWorldReplay::setPause},
                                               Callback<>{this, &FightWorldReplay::onCloseReplayHandle}),
                        belowTheScreen);
}

void FightWorldReplay::onExit() { GameEvent::delayDispatchEvent(GameEvent::EVENT_QV_BATTLE_GAME_END_REPLAY); }

// --- playing

void FightWorldReplay::tick(double seconds)
{
    if (!isPause_)
        FightScreen::tick(seconds);
}

void FightWorldReplay::setPause(bool isPause)
{
    // Both are needed: the flag keeps `tick` from advancing the battle, the time scale halts what
    // the field view animates.
    isPause_ = isPause;
    fieldView().setTimeScale(isPause ? 0 : 1);
}

void FightWorldReplay::onStepped()
{
    ui_.setVisible("btn_country_help", playback_.isHelpWaiting());
    for (const battle::Event& event : playback_.events())
        if (std::holds_alternative<battle::Ended>(event))
            endBattle();
}

// --- leaving

void FightWorldReplay::onOepnAlertBackHandle()
{
    if (playback_.outcome())
        return;
    // The end is noticed only in `onStepped`, which does not come while paused or before the
    // start. Stopping the playback would then lead nowhere, so the screen is closed instead.
    if (isPause_ || !isStart())
        return onCloseReplayHandle();
    // Set for `endBattle`, which waits 1.5 seconds before the result of a replay that was cut
    // short, and 0 after one that ran to its end.
    isCutShort_ = true;
    playback_.stop();
}

void FightWorldReplay::onCloseReplayHandle()
{
    GameEvent::dispatchEvent(GameEvent::EVENT_FIGHT_CLOSE, Value::map({{"etype", TYPE_REPLAY}}));
}

void FightWorldReplay::endBattle()
{
    // The speed is kept in the battle model and not in this screen, so it would outlast the
    // replay.
    battleModel().setSpeedOnce();
    setPause(false);
    hpBar().setBackEnable(false);
    controls_->keepOnlyHome();
    after(isCutShort_ ? secondsAfterLeaving : 0, [this] { onShowReplay(); });
}

/// No EVENT_QV_BATTLE_END: its listeners would take this for a battle of the viewer's.
void FightWorldReplay::onShowReplay()
{
    const battle::Replay& replay = playback_.replay();
    NodeTool::remove(controls_);
    pauseMusic();
    SoundTypeQV::QUORVALE_EFFECT(replay.fightResult ? SoundTypeQV::sec25 : SoundTypeQV::sec26);
    // Result and losses come from the record and not from the playback, so a replay that was cut
    // short still shows how the whole battle ended.
    showBattleResult(*this, {.world = setup_,
                             .isWin = replay.fightResult,
                             .tookPrisoner = replay.tookPrisoner,
                             .answer = replay.service,
                             .lossAtt = replay.attacker.result.losses,
                             .lossDef = replay.defender.result.losses,
                             .atkName = replay.attacker.party.name,
                             .defName = replay.defender.party.name,
                             .atkNation = replay.attacker.party.nationId});
}

} // namespace qv

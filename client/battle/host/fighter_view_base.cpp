/*
 * Hosts a battle on the screen: it shows one stage at a time, first the formation phase and then a
 * replay, a tutorial or an ordinary battle, and ticks it in each frame at the battle's speed. An
 * entry tagged "guide" or "replay" goes straight to loaded(); any other shows the formation phase
 * first. Events drive the shakes, the fading of the music and the closing, which ends in leave().
 * The handlers share the current setup, the flags for pause and battle, and a single music fade.
 */
#include "client/battle/host/fighter_view_base.h"

#include "client/battle/host/fight_world.h"
#include "client/battle/host/guide_fight_world.h"
#include "client/battle/host/shake.h"
#include "client/battle/models/battle_model.h"
#include "client/battle/models/set_fight_world.h"
#include "client/battle/replay/fight_world_replay.h"
#include "client/channel/question.h"
#include "client/formation/formation_phase.h"
#include "client/guide/models/guide_controller.h"
#include "client/player/record/identity.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/screen/node_tool.h"
#include "client/runtime/screen/scene_child.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/runtime/sound/sound.h"
#include "client/runtime/start/restart.h"
#include "client/runtime/values/constants.h"
#include "engine/audio/audio.h"
#include "engine/draw/canvas.h"

#include <algorithm>

namespace qv
{

using namespace GameEvent;

namespace
{

constexpr int64_t musicUnderBlows = 50; // of 100
// For each point of volume, so a fade from 80 to 50 takes 30 * 0.03 = 0.9 seconds.
constexpr double secondsPerVolumeStep = 0.03;
// Lets a new fade stop the one that still runs; two at once would both write the volume.
constexpr int musicFadeTag = 1;

int64_t musicSetting() { return record::Identity::getSetting("music_value"); }

Value fieldsOf(const BattleExit& exit)
{
    Value fields = Value::map({{"isEmbattle", exit.isEmbattle}, {"isOpenSign", exit.isOpenSign}});
    if (!exit.gotoModel.empty())
        fields.set("gotoModel", exit.gotoModel);
    // An unset option leaves no key at all, which a listener can tell from a zero.
    if (exit.seasonSign)
        fields.set("seasonSign", *exit.seasonSign);
    if (exit.battleType)
        fields.set("battleType", *exit.battleType);
    return fields;
}

Shake shakeOf(const Event& event)
{
    Shake how{.etype = static_cast<int>(checkint(event["etype"]))};
    // "bool" asks for the single dip and "time" says after how long, 0.1 seconds if absent.
    // Otherwise dipOnce stays empty, and pattern 4 dips six times.
    if (event["bool"].toBool())
        how.dipOnce = event.fields.has("time") ? event["time"].toReal() : 0.1;
    return how;
}

} // namespace

FighterViewBase* battleHost() { return sceneChildOfType<FighterViewBase>(); }

FighterViewBase::FighterViewBase(FightEntry entry, bool isSmall) : entry_(std::move(entry)), isSmall_(isSmall)
{
}

void FighterViewBase::init()
{
    setSize(theStage().size());
    battleModel().setSpeedOnce();
    // No touch falls through to the city.
    listen(TouchListener{
        .began = [this](const Touch& touch) { return !isSmall_ || worldBox().contains(touch.at); }});
    listen(HoverListener{});
    dispatchEvent(GAME_QV_SLAVE_SEEK_LAYER);
}

void FighterViewBase::onEnter()
{
    if (!isSmall_)
        after(0, [] { runningView()->setMapControlVisible(false); });
    addEventListener(GAME_QV_SHOCK_SCREEN,
                     {this, [this](const Event& event) { shake(*this, shakeOf(event)); }});
    addEventListener(EVENT_FIGHT_CLOSE, {this, &FighterViewBase::onFightClose});
    addEventListener(GAME_QV_BATTLE_FIRST_HIT, {this, &FighterViewBase::onFirstHit});
    addEventListener(EVENT_QV_BATTLE_END, {this, &FighterViewBase::onBattleEnd});
    setUpdating(true);

    // These two have no formation to choose, so their battle begins at once.
    if (entry_.tag == "guide" || entry_.tag == "replay")
        loaded(entry_.setup);
    else
        show(createFormationPhase(entry_.setup));
}

void FighterViewBase::onExit()
{
    battleModel().setSpeedOnce();
    // A fade may have left the volume at 50 or somewhere on the way, so the player's setting is
    // put back here.
    theAudio().setMusicVolume(static_cast<double>(musicSetting()) / 100);
    theAudio().fadeEffects(); // the song of victory outlasts its screen
}

/// What waits beyond the edge of the screen would stand beside a small host.
void FighterViewBase::beforeChildren(Canvas& canvas)
{
    if (isSmall_)
        canvas.pushClip(area());
}

void FighterViewBase::afterChildren(Canvas& canvas)
{
    if (isSmall_)
        canvas.popClip();
}

// --- the stage -------------------------------------------------------------------------------------------

void FighterViewBase::loaded(std::shared_ptr<setFightWorld> setup)
{
    // Replaced before anything is shown, since update() and onFightClose() read the setup from
    // entry_.
    entry_.setup = std::move(setup);
    isFightting_ = true;
    // The replay is asked for first: a setup that is both a replay and a tutorial plays as a
    // replay.
    if (entry_.setup->isReplay())
        show(create<FightWorldReplay>(entry_.setup));
    else if (entry_.setup->isTutorial())
        show(create<GuideFightWorld>(entry_.setup));
    else
        show(create<FightWorld>(entry_.setup));
}

void FighterViewBase::show(std::unique_ptr<BattleStage> stage)
{
    // The last one goes afterwards, so that the pictures which both show need not be read again.
    const NodeRef last = std::exchange(stage_, stage.get());
    // stage_ had to take its pointer above, because the move leaves `stage` empty.
    add(std::move(stage));
    NodeTool::remove(last);
    playMusic("interlude", true);
}

void FighterViewBase::update(double seconds)
{
    // A pause stops only a battle; the formation phase ticks on.
    if (stage_ && !(isStop_ && isFightting_))
        stage_->tick(seconds);
    // Set anew in each frame, so that a change of speed in the model needs no message to the host.
    setTimeScale(entry_.setup->isOcc() ? 1 : static_cast<float>(battleModel().getFightSpeed()));
}

void FighterViewBase::onResume(int64_t away)
{
    // Cleared even when no time has passed, or the battle would stay stopped after a short pause.
    isStop_ = false;
    if (stage_ && away > 0)
        stage_->onResume(away);
}

// --- leaving ---------------------------------------------------------------------------------------------

void FighterViewBase::leave(const BattleExit& exit)
{
    // Taken out first: once the host is removed, only this local value is used.
    const Value fields = fieldsOf(exit);
    if (isFightting_ && guideController().getStep() == GuideType::leaveFirstBattle)
        guideController().removeGuideLayer();
    // A small host removes itself. A full one asks the running view, and removes itself only if
    // that answers false.
    if (isSmall_ || !runningView()->removePopList(this))
        remove();
    delayDispatchEvent(EVENT_QV_BATTLE_NORMAL_EXIT, fields);
}

void FighterViewBase::onFightClose(const Event& event)
{
    // Read before leave(), after which entry_ is gone with the host.
    const bool isArena = entry_.setup->isArena();
    BattleExit exit{.gotoModel = std::string(event["gotoModel"].textView())};
    if (event.fields.has("etype"))
        exit.battleType = static_cast<BattleType>(checkint(event["etype"]));
    leave(exit);

    // At most one of these happens: a restart goes before an error code, and a code before a tip.
    if (event["gameError"].toBool()) {
        reStartGame();
    } else if (const Value& code = event["error_msg"]; code.isText()) {
        // An arena battle shows no error here, but the event with the code goes out all the same.
        if (!isArena)
            Http::showError(code.toText());
        dispatchEvent(EVENT_QV_BATTLE_ERROR_UPDATE_USERDATA, Value::map({{"error_msg", code}}));
    } else if (event["tip_msg"].isText()) {
        const bool isGoodNews = event["isGoodNews"].toBool();
        TipLayer::play(event["tip_msg"].textView(), isGoodNews ? std::optional(COLOR_WHITE) : std::nullopt);
    }
}

// --- music -----------------------------------------------------------------------------------------------

void FighterViewBase::onFirstHit()
{
    // Only the first hit fades the music. onBattleEnd() sets the flag too, so a blow that comes
    // after the end can't lower it again.
    if (!std::exchange(isMusicLow_, true))
        fadeMusic(musicSetting(), musicUnderBlows);
}

void FighterViewBase::onBattleEnd()
{
    isMusicLow_ = true;
    pauseMusic();
    // Starts at 50 even if the fade down was cut off midway.
    fadeMusic(musicUnderBlows, musicSetting());
}

void FighterViewBase::fadeMusic(int64_t from, int64_t to)
{
    // With a setting of 30, a "fade down" to 50 would make the music louder at the first hit. The
    // way back is skipped by the same test, so the volume stays at 30 throughout.
    if (musicSetting() <= musicUnderBlows)
        return;
    stopActionsByTag(musicFadeTag);
    // The distance is absolute because fades go both ways. Volumes count to 100 here and to 1 in
    // the audio, so 50 is handed on as 0.5.
    run(action::vary(secondsPerVolumeStep * static_cast<double>(std::abs(to - from)),
                     static_cast<float>(from), static_cast<float>(to),
                     [](float volume) { theAudio().setMusicVolume(volume / 100); }),
        musicFadeTag);
}

} // namespace qv

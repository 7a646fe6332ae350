/*
 * Leads through the screens of a battle's result up to the event that ends it. `flow_`, worked out
 * from the battle's type and its validity, tells whether a cartoon comes first, what it shows,
 * whether it waits for a tap and what follows it. The views that follow are children of this node
 * and come back to it through callbacks. The ways out meet in closeFunc, which removes the node
 * and sends EVENT_FIGHT_CLOSE once.
 */
#include "client/battle/result/fight_result_slave.h"

#include "client/battle/battle.h"
#include "client/battle/models/set_fight_world.h"
#include "client/battle/result/fight_result_other_view.h"
#include "client/battle/result/fight_result_slave_first_view.h"
#include "client/battle/result/fight_result_slave_second_view.h"
#include "client/battle/result/guide_result.h"
#include "client/battle/result/result_pieces.h"
#include "client/battle/rpc_fight.h"
#include "client/fight/training/training_results.h"
#include "client/guide/guide.h"
#include "client/modes/models/hero_town_model.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/navigation/tutorial_state.h"
#include "client/runtime/sound/sound_type.h"
#include "client/tables/config_help.h"

namespace qv
{

using namespace action;

void showBattleResult(Node& parent, BattleResult result)
{
    // A tutorial battle has screens of its own. In both cases onShow runs only after the screens
    // have been added to `parent`.
    auto screens = result.world->isTutorial() ? makeGuideResult(std::move(result))
                                              : create<FightResultSlave>(std::move(result));
    parent.add(std::move(screens), 100).onShow();
}

FightResultSlave::FightResultSlave(BattleResult result)
    : PopUpBaseMask({.swallow = true}),
      result_(std::move(result)),
      flow_(resultFlow(result_.world->getType(), result_.invalid))
{
}

void FightResultSlave::onShow()
{
    if (flow_.hasCartoon)
        onRunWellcomeCartoonHandle();
    else
        onSlaveHandle();
}

void FightResultSlave::onRunWellcomeCartoonHandle()
{
    cartoon_ = loadResultLayout(*this, "fight_world/result/Layer_FightResult_Cartoon");
    SoundTypeQV::QUORVALE_EFFECT(result_.isWin ? SoundTypeQV::sec25 : SoundTypeQV::sec26);
    const bool isCalledOff = result_.invalid && result_.world->isOcc(); // a revolt is lost all the same
    const std::string title =
        isCalledOff ? ConfigHelp::getTipStr("fight_title_called_off") : resultTitle(result_.isWin);
    auto& crest = cartoon_.child("cont").add(create<ResultCrest>(result_.isWin, title));
    crest.play([this] { cartoonArrived(); });
    if (flow_.showsStars && !isCalledOff) {
        // If the answer names no stars, the number that the flow holds for this case is lit. A
        // battle called off lights none.
        const Value& told = result_.answer["starNum"];
        crest.lightStars(told.isNone() ? flow_.starsUntold : starsOf(told), 0.3, 0.2);
    }
    if (flow_.showsLosses && !result_.lossAtt.empty()) {
        cartoon_.setVisible("losses", true);
        cartoon_.setText("ttf_army", ConfigHelp::getTipStr("2364") + ConfigHelp::getTipStr("3180"));
        loadArmy(cartoon_, "sv", result_.lossAtt, HeadsFrom::middle);
    }
    // Comes after the block for the losses, so that for a battle called off this text replaces the
    // heading set there. A waiting revenge goes before a search price of 0, and that before the
    // general text.
    if (isCalledOff) {
        cartoon_.setVisible("losses", true);
        cartoon_.setText("ttf_army",
                         ConfigHelp::getTipStr(result_.world->isRevenge      ? "fight_result_revenge_waits"
                                               : RpcCode::searchPrice() == 0 ? "fight_result_next_free"
                                                                             : "fight_result_called_off"));
    }
    // The cartoon tells of the bedless only when it is the last screen. Otherwise the flow reaches
    // showPanel, which tells of them on the panel.
    if (const int64_t count = bedless(); count > 0 && flow_.next == ResultFlow::Next::close)
        showBedless(cartoon_, count, {this, [this] { closeFunc(infirmaryWay); }});
    if (result_.world->isTrain())
        guideController().stepManage(GuideType::firstTrainingStage);
}

void FightResultSlave::cartoonArrived()
{
    // Without a tap to wait for, the cartoon leaves by itself after 2 seconds.
    // `isCartoonComplete_` stays false then, so that neither a touch nor the back key can make it
    // leave a second time.
    if (!flow_.waitsForTap) {
        after(2, [this] { leaveCartoon(); });
        return;
    }
    isCartoonComplete_ = true;
    Node& prompt = cartoon_.child("ttf_click");
    prompt.setVisible(true);
    prompt.run(forever(sequence(fadeTo(0.8, 130), fadeIn(0.8))));
}

void FightResultSlave::onTouchEnded(const Touch&) { skipCartoon(); }

void FightResultSlave::skipCartoon()
{
    // Reads the flag and clears it in one step: a tap before the crest has arrived does nothing,
    // and of two quick taps only the first leaves the cartoon.
    if (!std::exchange(isCartoonComplete_, false))
        return;
    SoundTypeQV::QUORVALE_EFFECT(SoundTypeQV::sec6);
    leaveCartoon();
}

void FightResultSlave::leaveCartoon()
{
    cartoon_.root().remove();
    switch (flow_.next) {
    case ResultFlow::Next::close:
        return closeFunc();
    case ResultFlow::Next::losses:
        after(0.1, [this] { onSlaveHandle(); });
        return;
    case ResultFlow::Next::training:
        showPanel(create<FightResultTrainingView>(result_.isWin, result_.answer,
                                                  checkint(result_.world->get_fightId())));
        return;
    case ResultFlow::Next::other:
        return onHeroTownHandle();
    }
}

void FightResultSlave::onSlaveHandle()
{
    add(create<FightResultSlaveFirstView>(result_, Callback<>{this, &FightResultSlave::onGoonHandle}));
}

FightResultBase& FightResultSlave::showPanel(std::unique_ptr<FightResultBase> panel)
{
    // Set before the panel is added, so that its buttons have something to call. The panel's way
    // to the infirmary wraps this same callback.
    panel->closeFunc = {this, [this](std::string_view gotoModel) { closeFunc(gotoModel); }};
    if (const int64_t count = bedless(); count > 0)
        panel->tellOfBedless(count);
    return add(std::move(panel));
}

int64_t FightResultSlave::bedless() const
{
    // Replays and the guide count as 0, which keeps the cartoon and showPanel from telling of
    // anyone.
    const bool isSilent = result_.world->isReplay() || tutorial().isInGuide();
    return isSilent ? 0 : result_.answer["no_bed_num"].toInt();
}

void FightResultSlave::onGoonHandle() { showPanel(create<FightResultSlaveSecondView>(result_)); }

void FightResultSlave::onHeroTownHandle()
{
    const setFightWorld& world = *result_.world;
    // An activity can be repeated at any time, a hero town battle only while its trial is of the
    // same season. Otherwise the empty callback keeps the view from offering the button.
    const bool mayRepeat = world.isActivity() || (world.isHT() && world.trial.isSameSeason());
    showPanel(create<FightResultOtherView>(result_.isWin, result_.answer,
                                           mayRepeat ? Callback<>{this, &FightResultSlave::onAgainHandle}
                                                     : Callback<>{}));
}

void FightResultSlave::onAgainHandle()
{
    const setFightWorld& world = *result_.world;
    // Not called here but handed to the start of the next battle, so the result stays open until
    // `close` is called from there.
    const Callback<> close{this, [this] { closeFunc(); }};
    if (world.isHT())
        onHeroTowerBattle(HeroTownModel::getInstance().getCurrentFloor(), close);
    else
        onActive1BattleHandle(world.getActiveTypeName(), world.tid, close);
}

void FightResultSlave::closeFunc(std::string_view gotoModel)
{
    // A close can come from the cartoon, from a panel or from onClose. The first call wins, and
    // later ones neither run `onClosing` again nor send a second event.
    if (std::exchange(isClosed_, true))
        return;
    Value exit = Value::map();
    exit.set("etype", static_cast<int>(result_.world->getType()));
    if (!gotoModel.empty())
        exit.set("gotoModel", gotoModel);
    if (result_.world->isResist()) {
        exit.set("tip_msg", ConfigHelp::getTipStr(result_.isWin ? "3464" : "3467"));
        exit.set("isGoodNews", result_.isWin);
    }
    // Copied out because remove() may destroy this object and `result_` with it. For the same
    // reason `exit` is filled beforehand, and nothing after remove() may touch a member.
    const Callback<> onClosing = result_.onClosing;
    remove();
    onClosing();
    GameEvent::dispatchEvent(GameEvent::EVENT_FIGHT_CLOSE, exit);
}

} // namespace qv

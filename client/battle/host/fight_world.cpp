/*
 * Plays a live battle between the rules and the server. onEnter sends the start; its answer brings
 * the battle's id and lets the field load. From then on step moves the rules forward, and
 * onStepped turns their events into loss reports, a wait for the server, or the end. The end
 * report's answer gives out the spoils, saves the replay and shows the result. The start and the
 * end report share one flag, isWatching_, which decides whether the end of a request still has to
 * close the screen. battleId_ stays empty for a battle the server is not told of, and the later
 * stages test for that.
 */
#include "client/battle/host/fight_world.h"

#include "client/battle/hud/hp_bar.h"
#include "client/battle/models/battle_reports.h"
#include "client/battle/models/battle_spoils.h"
#include "client/battle/models/line_up.h"
#include "client/battle/models/set_fight_world.h"
#include "client/battle/result/battle_result.h"
#include "client/battle/rpc_fight.h"
#include "client/battle/rules/battle.h"
#include "client/battle/rules/replay/recorder.h"
#include "client/battle/skills/battle_items.h"
#include "client/battle/skills/skill_tools.h"
#include "client/channel/codec/command_codes.h"
#include "client/channel/request.h"
#include "client/channel/rpc_slaves.h"
#include "client/formation/models/deployment.h"
#include "client/guide/models/hole_signs.h"
#include "client/guide/models/hole_step.h"
#include "client/kit/alert_yes_no.h"
#include "client/kit/network_sign.h"
#include "client/player/game_user.h"
#include "client/runtime/device/cutout.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/screen/layout.h"
#include "client/runtime/screen/node_tool.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/session/setting_model.h"
#include "client/tables/config_help.h"
#include "engine/engine.h"
#include "engine/store/key_value_store.h"

namespace qv
{

using battle::Side;
using ConfigHelp::getTipStr;

namespace
{

constexpr double cheerSeconds = 1.5;
constexpr int waitSignZ = 9;

uint64_t newSeed() { return static_cast<uint64_t>(theRandom().whole(1, INT32_MAX)); }

// The ids come in the order of the cells. A soldier who stands in two cells is listed twice.
std::vector<int> soldiersOf(const std::map<int, battle::Fighter>& help)
{
    std::vector<int> ids;
    for (const auto& [cell, soldier] : help)
        ids.push_back(soldier.id);
    return ids;
}

// Names what may turn up only later in the fight, so that it can be loaded before the clock runs:
// the help of both sides, and the skill behind each item in the hand.
FieldView::Expected expectedIn(const battle::Battle& fight)
{
    FieldView::Expected expected{.mySoldiers = soldiersOf(fight.start().attacker.help),
                                 .theirSoldiers = soldiersOf(fight.start().defender.help)};
    for (const battle::ItemSlot& slot : fight.hand().items)
        expected.skills.push_back(slot.skill);
    return expected;
}

/// Blocks nothing, and goes with the button.
void pointAtHelp(Node& button, NodeRef screen)
{
    const auto point = [words = getTipStr("battle_call_guild_hint")](Node& signs, Rect hole) {
        pointAtHole(signs, hole);
        noteBeside(signs, hole, words);
    };
    showHole(
        {.target = button, .veil = HoleStep::Veil::none, .touch = HoleStep::Touch::none, .decorate = point},
        std::move(screen));
}

// The bar knows neither the uid nor the guild's id, so the caller adds them. The values are given
// by position and must keep the order of the fields in battle::Party.
battle::Party recorded(const HpBar::Party& shown, std::string uid, std::string guildId)
{
    return {std::move(uid), shown.name,   std::move(guildId), shown.guild,
            shown.level,    shown.nation, shown.maxHp};
}

/// What a player calls the battle: the opponent's name, or the place where nobody he knows has stood.
std::string nameOf(const setFightWorld& setup)
{
    return setup.isTrain() ? getTipStr("1534")
           : setup.isHT()  ? getTipStr("trial_1001")
                           : setup.getShownName();
}

} // namespace

// The base has already moved the parameter into setup_, so the initialisers read the member. The
// recorder is declared after the battle it follows, and is therefore destroyed before it.
FightWorld::FightWorld(std::shared_ptr<setFightWorld> setup)
    : FightScreen(std::move(setup)),
      battle_(std::make_unique<battle::Battle>(lineUp(*setup_, newSeed()))),
      isFullSlave_(setup_->isOcc() && ownPlayer().getIsFullSlave())
{
    showField(*battle_);
    if (setup_->isOcc() || setup_->isResist())
        recorder_ = std::make_unique<battle::Recorder>(*battle_, SettingModel::getInstance().isBattleHurt());
    if (setup_->playerDefends()) { // a boss brings his own hit points
        // The party is copied, changed in one field and set again, which keeps the name, guild and
        // level that the bar already shows.
        HpBar::Party attacker = hpBar().attacker();
        attacker.maxHp = battle_->city(Side::attacker).maxHp;
        hpBar().setAttacker(std::move(attacker));
    }
    hpBar().onBack = {this, &FightWorld::askToLeave};
    GlobalLiuHaiMove(ui_.child("btn_country_help"));
    ui_.onTap("btn_country_help", [this] { onCountryHelpHandle(); });
}

// Defined here because the header only declares Battle and Recorder, and a unique_ptr needs the
// whole type to delete what it owns.
FightWorld::~FightWorld() = default;

// Before the start the rules are not even asked. Callers take false to mean that the command had
// no effect, and then tell the server nothing.
bool FightWorld::give(const battle::Command& command) { return isStart() && battle_->give(command); }

// --- start -----------------------------------------------------------------------------------------------

void FightWorld::onEnter()
{
    GameEvent::addEventListener(GameEvent::GAME_QV_ACCONT_RELOGIN, {this, &FightWorld::loginEnded});

    // An army that fails the seat check gets a message, and the screen closes after the default
    // half second. Two cities without hit points lead straight back to the main scene. In both
    // cases no start has been sent, so no end is owed.
    if (!formation::checkSeatPersonInLow(unitsOf(battle_->formation(Side::attacker)))) {
        AlertYesNo::create({.msg = getTipStr(2591), .isOnlySure = true});
        close();
    } else if (battle_->city(Side::attacker).maxHp <= 0 && battle_->city(Side::defender).maxHp <= 0) {
        app()->enterQvMainScene();
    } else {
        startBattle();
    }
}

void FightWorld::onExit() { NodeTool::remove(alert_); }

void FightWorld::startBattle()
{
    // Without a request no id ever arrives. endBattle sees the empty battleId_ and closes without
    // a report.
    if (setup_->getType() == TYPE_SOCIATY) // the server hears nothing of it
        return present(expectedIn(*battle_));
    // watchForAnswer runs while the arguments are evaluated, so the watch is set before the
    // request goes out.
    RpcCode::startBattleHandle(startReport(*setup_, *battle_), {this, &FightWorld::onStartfightClick},
                               {this, &FightWorld::http_error}, watchForAnswer("network_error_reconnect"));
}

void FightWorld::onStartfightClick(const Value& answer)
{
    // The watch stays on for an empty answer, so the end of the request then closes the screen
    // with the words for silence.
    if (answer.textView().empty())
        return;
    stopWatching();
    battleId_ = answer.toText();
    present(expectedIn(*battle_));
    GameEvent::dispatchEvent(GameEvent::GAME_QV_START_BATTLE);
}

void FightWorld::onLoaded()
{
    auto& tools = addTool(
        create<SkillTools>(*battle_, fieldView(), std::bind_front(&FightWorld::playTool, this)), {0, -180});
    onStep({&tools, &SkillTools::initAutoBattle});
    // The hint is marked as seen as soon as it is shown, not when the button is used, so it does
    // not return in the next battle.
    if (battle_->canCallHelp() && !ownPlayer().isGuideSignComplete(GameUser::FIGHTCOUNTRUEMBATTLENOTESIGN)) {
        pointAtHelp(ui_.child("btn_country_help"), this);
        RpcCode::slaveGuideSign(GameUser::FIGHTCOUNTRUEMBATTLENOTESIGN, 1);
    }
}

// --- on the way ------------------------------------------------------------------------------------------

void FightWorld::tick(double seconds)
{
    // Once the login has ended, loginEnded plays the rest of the battle in its own loop and
    // reports it. A tick after that would step the same battle from a second place.
    if (!hasLoginEnded_)
        FightScreen::tick(seconds);
}

void FightWorld::step()
{
    // The network is looked at before the rules move, so a lost connection already holds this
    // step. The recorder follows after the step, once for each.
    followNetwork();
    battle_->step();
    if (recorder_)
        recorder_->follow();
}

void FightWorld::onStepped()
{
    ui_.setVisible("btn_country_help", battle_->canCallHelp());
    for (const battle::Event& event : battle_->events()) {
        if (const auto* report = std::get_if<battle::ReportDue>(&event))
            reportLosses(report->losses);
        else if (std::holds_alternative<battle::ReportsUnanswered>(event))
            awaitServer();
        else if (std::holds_alternative<battle::Ended>(event))
            endBattle();
    }
}

bool FightWorld::playTool(const battle::Command& command)
{
    // The rules decide first. The server is told of an item only when they took it, or the stock
    // would shrink for a use that never happened.
    if (!give(command))
        return false;
    if (const auto* use = std::get_if<battle::UseItem>(&command))
        serGoodsNum(*setup_, use->item, battleId_);
    return true;
}

void FightWorld::followNetwork()
{
    // A command goes out only when the state changes. isConnected_ begins as true, so a battle
    // that starts without a network gives the hold at its first step.
    if (isConnected_ == getConnect())
        return;
    isConnected_ = getConnect();
    give(battle::SetHold{battle::Hold::network, !isConnected_});
    if (isConnected_)
        Request::swichNetWork();
}

void FightWorld::onResume(int64_t away) { give(battle::Away{away}); }

void FightWorld::reportLosses(const std::map<int, int>& losses)
{
    // The handler runs after this call has returned, so it keeps its own copy of the losses. With
    // no connection it leaves everything as it is, and the rules go on waiting. A refusal still
    // counts as an answer, but nobody is mourned.
    const auto ended = [this, losses](Http::End end) {
        if (end == Http::End::NoConnection)
            return;
        if (end == Http::End::Result)
            for (const auto& [unit, count] : losses)
                mourn(*setup_, unit);
        // After the outcome the sign belongs to the end report. A loss report that is answered
        // late must not take it away.
        if (!battle_->outcome())
            NodeTool::remove(waitSign_);
        give(battle::ReportAnswered{});
    };
    RpcCode::onBattleingRpcHandle(lossReport(losses), battleId_, {this, ended});
}

/// The rules hold the battle until an answer comes.
void FightWorld::awaitServer()
{
    // The timer hangs on the sign, so removing the sign also ends the tries.
    constexpr double secondsBetweenTries = 3;
    showWaitSign(getTipStr(2440));
    // With no losses: the server adds them up, and may have heard those before.
    waitSign_->every(secondsBetweenTries, [this] { reportLosses({}); });
}

/// Says what for. Quick answers leave nothing of it.
void FightWorld::showWaitSign(const std::string& text)
{
    using namespace action;
    // There is one sign at a time, and an older one goes together with its timer.
    NodeTool::remove(waitSign_);
    Ui sign = Layout::loadLayer("fight_world/Node_Wait_Sign");
    sign.setText("ttf", text);
    sign.child("sign").run(forever(rotateBy(1.2, 360)));
    waitSign_ = add(sign.takeRoot(), waitSignZ);
    // Fully transparent for one second, then faded in over 0.3: an answer after 0.8 seconds
    // removes the sign before anyone has seen it.
    waitSign_->setOpacity(0);
    waitSign_->run(sequence(delay(1), fadeIn(0.3)));
}

void FightWorld::onCountryHelpHandle()
{
    // A refused call sends nothing. When it is taken, the button goes at once instead of after the
    // next step, and nothing watches the request, so its failure does not close the battle.
    if (!give(battle::CallHelp{}))
        return;
    ui_.setVisible("btn_country_help", false);
    ownPlayer().clearCountryBuildArmy();
    Http::post(RpcCode::ACT_USE_COUNTRY_HELP_ARMY, Value::map({{"battle_id", battleId_}}),
               {.showLoading = false});
}

void FightWorld::askToLeave()
{
    // The test of alert_ keeps a second tap from opening a second question.
    if (!isStart() || battle_->outcome() || alert_)
        return;
    const auto leave = [this] { give(battle::Leave{}); };
    // As long as the battle is untouched there is nothing to lose, so he leaves without being
    // asked.
    if (battle_->isUntouched())
        return leave();
    alert_ = AlertYesNo::confirm(
        {.msg = getTipStr(setup_->isOcc() ? 3219 : 3220), .ttf_title = getTipStr(3218)}, {this, leave});
}

/// Its own notice leads on. What he has begun is fought to its end unseen, and told after the next login.
void FightWorld::loginEnded()
{
    stopWatching();
    NodeTool::remove(waitSign_);
    hasLoginEnded_ = true;
    // Nothing is left to tell if the clock never ran, if the end is already being reported, or if
    // the server gave no id.
    if (!isStart() || battle_->outcome() || battleId_.empty() || setup_->isTutorial())
        return;
    // The loop does not call followNetwork, so a hold set earlier would stay for good and the
    // armies would never move.
    give(battle::SetHold{battle::Hold::network, false});
    while (!battle_->outcome()) {
        // Each step is preceded by an answer that the server did not give. Otherwise the rules
        // would wait for one, and the loop would have no end.
        give(battle::ReportAnswered{});
        battle_->step();
        if (recorder_)
            recorder_->follow();
    }
    reportEnd();
}

// --- end -------------------------------------------------------------------------------------------------

void FightWorld::endBattle()
{
    battleModel().setSpeedOnce();
    hpBar().setBackEnable(false);
    NodeTool::remove(alert_);
    if (battleId_.empty())
        return close({}, 0.2);
    reportEnd();
}

void FightWorld::reportEnd()
{
    // The outcome must exist here: endBattle comes from the Ended event, and loginEnded from a
    // loop that stops at the outcome.
    const battle::Outcome& outcome = *battle_->outcome();
    Value about; // a battle that was called off is nothing to tell of later
    if (!outcome.invalid)
        about = Value::map(
            {{"name", nameOf(*setup_)}, {"isWin", outcome.fightResult}, {"isRevolt", setup_->isResist()}});
    // This record has no answer in it yet. onSaveReplayDataHandle makes another one when the
    // answer is there.
    if (recorder_ && !outcome.invalid)
        about.set("replay", replayWith({}));
    if (!hasLoginEnded_)
        showWaitSign(getTipStr("battle_end_waits"));
    RpcCode::endBattleHandle(endReport(*setup_, *battle_, battleId_), about,
                             {this, &FightWorld::onEndAnswered}, {this, &FightWorld::http_error},
                             setup_->getType(), watchForAnswer("battle_end_unheard"));
}

void FightWorld::onEndAnswered(const Value& answer)
{
    stopWatching();
    NodeTool::remove(waitSign_);
    takeSpoils(*setup_, *battle_->outcome(), answer);
    // The end poses get 1.5 seconds on the field before the result covers it. The replay is sent
    // first, then the result is shown.
    give(battle::TakeEndPoses{});
    after(cheerSeconds, [this, answer] {
        onSaveReplayDataHandle(answer);
        showOutcome(answer);
    });
}

Value FightWorld::replayWith(const Value& answer) const
{
    // Needs the recorder, so both callers test recorder_ before they come here.
    return recorder_->record(
        {.attacker = recorded(hpBar().attacker(), UID(), ownPlayer().getSociatyId()),
         .defender = recorded(hpBar().defender(), setup_->get_fightId(), setup_->opponent().mySociatyID),
         .map_id = setup_->getMapId(),
         .request = endReport(*setup_, *battle_, battleId_),
         .answer = answer});
}

void FightWorld::onSaveReplayDataHandle(const Value& answer)
{
    if (!recorder_ || battle_->outcome()->invalid)
        return;
    const Value record = replayWith(answer);
    // The record must be made before this line. With the recorder gone, a second call returns at
    // the top, and the replay is sent once.
    recorder_.reset();
    theStore().setText("replayData", battleId_);
    RpcCode::saveReplayBattleData(battleId_, setup_->get_fightId(), RpcCode::encodeReplay(record));
}

void FightWorld::showOutcome(const Value& answer)
{
    const battle::Outcome& outcome = *battle_->outcome();
    // Runs when the result closes, so it keeps copies of the answer and of who won. A battle that
    // was called off gets an empty callback and does not announce this event.
    const auto announce = [this, answer, isWin = outcome.fightResult] {
        Value data = answer;
        if (setup_->isHT() && data.isMap())
            data.set("seasonSign", setup_->trial.getSeasonSign());
        GameEvent::delayDispatchEvent(
            GameEvent::EVENT_QV_BATTLE_GAME_END,
            Value::map({{"isWin", isWin}, {"data", data}, {"fightStatus", setup_->getType()}}));
    };
    // lossAtt takes the player's own losses on whichever side he fought: if he defends, they are
    // the defender's. The two names stay with their sides.
    const bool defends = setup_->playerDefends();
    showBattleResult(*this, {.world = setup_,
                             .isWin = outcome.fightResult,
                             .invalid = outcome.invalid,
                             .isSlaveFull = isFullSlave_,
                             .tookPrisoner = battle::tookPrisoner(answer, setup_->get_fightId()),
                             .answer = answer,
                             .lossAtt = (defends ? outcome.defender : outcome.attacker).losses,
                             .lossDef = (defends ? outcome.attacker : outcome.defender).losses,
                             .atkName = hpBar().attacker().name,
                             .defName = hpBar().defender().name,
                             .onClosing = outcome.invalid ? Callback<>() : Callback<>{this, announce}});

    Value ended = Value::map({{"data", answer}, {"isOcc", setup_->isOcc()}});
    if (outcome.invalid)
        ended.set("invalid", 1);
    if (setup_->isRevenge)
        ended.set("report_id", setup_->report_id);
    GameEvent::dispatchEvent(GameEvent::EVENT_QV_BATTLE_END, ended);
}

// --- when the server fails -------------------------------------------------------------------------------

Http::OnEnd FightWorld::watchForAnswer(std::string_view silenceKey)
{
    isWatching_ = true;
    return {this, [this, silenceKey](Http::End end) {
                // Whoever comes first takes the flag. If an answer has called stopWatching, the
                // end of the request does nothing here. silenceKey is a view that is read only
                // now, so callers pass literals, which last.
                if (!std::exchange(isWatching_, false))
                    return;
                const bool isSilent = end != Http::End::Refused;
                close(isSilent ? Value::map({{"tip_msg", getTipStr(silenceKey)}}) : Value());
            }};
}

void FightWorld::stopWatching() { isWatching_ = false; }

void FightWorld::http_error(const std::string& code)
{
    // Without this the end of the same request would close the screen a second time.
    stopWatching();
    close(Value::map({{"error_msg", code}}));
}

void FightWorld::close(Value fields, double seconds)
{
    // The event goes out after the delay, when the caller has long returned, so the fields move
    // into the closure.
    after(seconds,
          [fields = std::move(fields)] { GameEvent::dispatchEvent(GameEvent::EVENT_FIGHT_CLOSE, fields); });
}

} // namespace qv

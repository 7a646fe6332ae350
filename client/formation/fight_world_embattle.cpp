/*
 * Runs the phase before a battle, in which the player arranges his side in the editor while a
 * countdown runs in the bar above. The shared setup in world_ supplies the stock, the opponent and
 * the place, and receives the finished formation through keepForBattle. state_ guards the ways
 * out: a search leads from Editing to Searching and, if it does not end in leaving, back again,
 * while start and leave set Over. The countdown, the start button and the dialogs all meet in
 * these few methods, so each of them checks the state before it acts.
 */
#include "client/formation/fight_world_embattle.h"

#include "client/battle/hud/hp_bar.h"
#include "client/battle/models/battle_model.h"
#include "client/battle/models/set_fight_world.h"
#include "client/battle/rpc_fight.h"
#include "client/channel/rpc_slaves.h"
#include "client/fight/search_button.h"
#include "client/fight/slave_seek_layer.h"
#include "client/fight/training/training_results.h"
#include "client/formation/formation_phase.h"
#include "client/formation/models/battle_formation.h"
#include "client/formation/page/fight_read_view.h"
#include "client/formation/page/unit_cards.h"
#include "client/formation/phase_lesson.h"
#include "client/formation/rpc_formation.h"
#include "client/guide/guide.h"
#include "client/guide/models/hole_signs.h"
#include "client/guide/models/hole_step.h"
#include "client/kit/alert_yes_no.h"
#include "client/kit/ways/locks.h"
#include "client/kit/ways/paying.h"
#include "client/modes/modes.h"
#include "client/player/game_user.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/screen/display.h"
#include "client/runtime/screen/layout.h"
#include "client/runtime/screen/scene_base.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/runtime/start/app.h"
#include "client/tables/config_help.h"
#include "client/tables/config_settings.h"

namespace qv
{

using ConfigHelp::getTipStr;
using namespace formation;

namespace
{

constexpr double countdownSeconds = 90;
constexpr float roomForButton = 204; // beside the list

constexpr BoardPlan attackersPlan{.army = {204, 0}, .guild = {28, 0}};
constexpr BoardPlan defendersPlan{.army = {720, 0}, .buildings = {1132, 0}};

// The attacker's nation comes before the defender's: when the player defends, the opponent's is
// put first.
FieldPlace placeOf(const setFightWorld& setup)
{
    const int own = static_cast<int>(ownPlayer().getNationId()), other = setup.getNationId();
    const bool attacks = stanceIn(setup) == Stance::Attack;
    return {setup.getMapId(), attacks ? own : other, attacks ? other : own};
}

bool offersSweep(const setFightWorld& setup)
{
    // Training fights offer it until isTrainingMaxPoint holds for this fight.
    return setup.isTrain() && !ownPlayer().isTrainingMaxPoint(Value(setup.get_fightId()).toInt());
}

} // namespace

std::unique_ptr<BattleStage> createFormationPhase(std::shared_ptr<setFightWorld> setup)
{
    return create<FightWorldEmbattle>(std::move(setup));
}

FightWorldEmbattle::FightWorldEmbattle(std::shared_ptr<setFightWorld> setup) : world_(std::move(setup)) {}

// --- the screen -------------------------------------------------------------------------------------------

void FightWorldEmbattle::init()
{
    // The editor comes first, because the bar's key listener, the opponent and the stored
    // formation all go through it. The layout must be loaded before the buttons, relics and
    // opponent fill it, and the bar must exist before showOpponent starts its countdown.
    addEditor();
    ui_ = loadWithinCutouts("fight_world/Layer_FightWorld_Embattle");
    ui_.addTo(*this);
    addTop();
    addButtons();
    addRelics();
    showOpponent();
    readFormation(GameUser::battleFormation);
    listenToRecord();

    SlideIn entrance;
    editor_->joinEntrance(entrance);
    entrance.add(ui_.child("buttons"), {0, -editor_->height() / 2});
    entrance.add(*hpBar_, {0, editor_->height() / 4});
    entrance.add(ui_.child("cont"), {editor_->width() / 2, 0});
    entrance.add(ui_.child("node_pinzhi"), {-editor_->width() / 2, 0});
    entrance.play();
}

void FightWorldEmbattle::addEditor()
{
    const Stance stance = stanceIn(*world_);
    // A second button beside the list doubles the room kept free there, from 204 to 408.
    const bool hasSecondButton = offersNextOpponent(*world_) || offersSweep(*world_);
    FormationEditor::Options options{
        .stance = stance,
        .guildColumns = world_->isCountryHelpOpen() ? guildColumnsOf(ownPlayer(), stance) : 0,
        .stock = stockFor(*world_),
        .plan = stance == Stance::Attack ? attackersPlan : defendersPlan,
        .place = placeOf(*world_),
        .list = {.roomAtRight = roomForButton * (hasSecondButton ? 2 : 1)},
        .reset = {this, [this] { readFormation(GameUser::battleFormation); }}};
    // Elsewhere both callbacks stay empty.
    if (stance == Stance::Attack && !world_->isHT()) {
        options.save = {this, [this] { pickFormation(true); }};
        options.read = {this, [this] { pickFormation(false); }};
    }
    editor_ = &add(create<FormationEditor>(std::move(options)));
    showUnitCards(*editor_, *this, world_);
    if (world_->isHT())
        editor_->onRevive = {this, &FightWorldEmbattle::reviveInHeroTown};
    editor_->onChanged = {this, &FightWorldEmbattle::tellHowGuildJoins};
}

void FightWorldEmbattle::addTop()
{
    hpBar_ = &add(create<HpBar>(world_));
    hpBar_->onBack = {this, &FightWorldEmbattle::overrideCloseRequest};
    Node& inFront = add(create<Node>()); // of the bar, whose key leaves
    // takeBack tells whether the editor had something to undo; if not, the key remains for the
    // bar.
    inFront.listen(KeyListener{[this](Key key) { return key == Key::Back && editor_->takeBack(); }});
    // Here the bosses' hit points replace the attacker's maximum in the bar. Without any, the bar
    // keeps its own figure.
    if (const int64_t hp = world_->isActive1() ? bossHp(*world_) : 0; hp > 0) {
        HpBar::Party bosses = hpBar_->attacker();
        bosses.maxHp = hp;
        hpBar_->setAttacker(std::move(bosses));
    }
}

void FightWorldEmbattle::addButtons()
{
    ui_.onTap("btn_start", [this] { onStartBattleHandle(); });
    ui_.setVisible("btn_change", offersNextOpponent(*world_));
    ui_.setVisible("btn_saodang", offersSweep(*world_));
    if (offersSweep(*world_))
        addSweepButton();
}

void FightWorldEmbattle::addSweepButton()
{
    const auto [isOpen, stage] = ownPlayer().isOpenSaoDang();
    if (isOpen)
        return ui_.onTap("btn_saodang", [this] { offerSweep(*this, world_); });
    // Still answers a tap while dark, to name the stage that opens it.
    darkNode(ui_.child("btn_saodang"));
    ui_.onTap("btn_saodang",
              [stage = stage] { showStageLock(formatText(getTipStr("saodang_open_condition"), stage)); });
}

void FightWorldEmbattle::addRelics()
{
    if (!world_->isHT())
        return;
    Ui relics = Layout::loadNode("fight_world/Node_Relics");
    const std::array<int64_t, 4> counts = HeroTownModel::getInstance().getHeroTownQualityNum();
    // Quality q is found at counts[q - 1], so 2, 3 and 4 are shown and counts[0] is left out.
    for (size_t quality = 2; quality <= counts.size(); ++quality)
        relics.setNumber(concat("ttf_num_", quality), counts[quality - 1]);
    relics.onTap("img_black_bg", [] { openRelics(); });
    Node& place = ui_.child("node_pinzhi");
    relics.addTo(place);
    Node& words = ui_.child("ttf_warmming"); // beside them
    words.setPosition(place.position().x + place.width() + words.width() / 2, words.position().y);
}

// Gathers what depends on the opponent. It runs at the start and again after each successful
// search, so a new opponent also brings a fresh countdown.
void FightWorldEmbattle::showOpponent()
{
    // In this activity the opponent stands on the attackers' plan too, since he brings an army and
    // not a city.
    editor_->showOpponent(opponentBoard(*world_), world_->isActive1() ? attackersPlan : defendersPlan);
    showSearchPrice();
    showAwards();
    startCountdown();
}

void FightWorldEmbattle::showSearchPrice()
{
    showSearchButton(
        ui_.child("btn_change"), getTipStr("fwe_next_change"), [this] { onRefreshDefHandle(); }, true);
}

void FightWorldEmbattle::showAwards()
{
    const Value& awards = world_->getSlaveAwards();
    ui_.setVisible("cont", world_->isOcc());
    ui_.setNumber("ttf1", awards["coin"].toInt());
    ui_.setNumber("ttf2", awards["wood"].toInt());
    ui_.setNumber("ttf3", awards["trophyNum"].toInt());
    // Stored as a positive loss and shown with a minus: 12 becomes -12.
    ui_.setNumber("ttf4", -awards["loseTrophyNum"].toInt());
}

void FightWorldEmbattle::onEnter()
{
    // The lesson takes the place of the reminders, and the way back is closed during it.
    if (PhaseLesson::isDue()) {
        hpBar_->setBackEnable(false);
        add(create<PhaseLesson>(*editor_, attackersPlan, ui_.child("btn_start")));
    } else {
        // Both write to the same line of text, so a message from warnOnce, coming second, replaces
        // this reminder.
        remindOfReserves();
        warnOnce();
    }
    // Taken back in onExit.
    RpcCode::onEmbattleStatus(true);
    if (world_->isOcc())
        GameEvent::dispatchEvent(GameEvent::GAME_QV_START_EMBATTLE,
                                 Value::map({{"etype", world_->getType()}}));
}

void FightWorldEmbattle::onExit()
{
    // The question is not added to this node, so it has to be removed by hand; its callbacks point
    // here.
    if (question_)
        question_->remove();
    const NodeRef scene = getRunningScene();
    if (!scene || !scene->running()) // the login ends with it
        return;
    // The shop's offer hangs on the scene and is found by its tag, as no reference to it is kept.
    if (Node* offer = scene->childByTag(shortfallOfferTag))
        offer->remove();
    RpcCode::onEmbattleStatus(false);
}

void FightWorldEmbattle::tick(double seconds)
{
    // Its end would begin a battle that he does not see, or cost him the opponent.
    const bool isCovered = !shown() || runningView()->isHaveSamallPopList();
    // Time stands still while something covers the phase or a battle could not begin anyway. It
    // resumes from where it stopped.
    if (!isCovered && RpcCode::whyNoBattle().empty())
        hpBar_->tickEmbattle(seconds);
}

/// Soldiers do not join the formation by themselves, as a player who has just trained some may expect.
void FightWorldEmbattle::remindOfReserves()
{
    if (guideController().isInGuide())
        return;
    const FormationBoard& board = editor_->draft().board();
    // Sums what is owned but not placed. With 30 and 20 owned, and 8 and 4 of them placed, 22 + 16
    // = 38 are waiting.
    int64_t waiting = 0;
    for (const StockEntry& entry : editor_->draft().offer(Piece::Kind::Soldier))
        waiting += entry.owned - board.count(entry.piece);
    // The army grid holds its number of columns times gridNH cells; on a full grid the advice
    // would be useless.
    const bool hasRoom = board.cellsInUse(Grid::Army) < board.columns(Grid::Army).count() * gridNH;
    // Speaks when more wait than stand, as with 38 against 12; equal numbers stay silent.
    if (hasRoom && waiting > board.count(Piece::Kind::Soldier))
        onDrawWarningText(getTipStr("fight_embattle_soldiers"), std::nullopt);
}

/// Tells a player who has never placed a hero, or never defended in an activity, what to do. One at a time.
void FightWorldEmbattle::warnOnce()
{
    constexpr int64_t lastBeginnersCity = 5;
    // Carries no sign, so it appears at every entry of this type that has no lesson, and the other
    // hints are skipped.
    if (world_->getType() == TYPE_RESIST)
        return onDrawWarningText(getTipStr("fight_only_revolt"), std::nullopt);
    const GameUser& me = ownPlayer();
    const FormationDraft& draft = editor_->draft();
    const std::vector<StockEntry> heroes = draft.offer(Piece::Kind::Hero);
    // Needs a hero who is free to be placed; with none owned or all of them absent, the player
    // could not follow the advice.
    if (!me.isGuideSignComplete(GameUser::IS_HERO_IN_EMBATTLE) &&
        draft.board().count(Piece::Kind::Hero) == 0 &&
        std::ranges::count(heroes, Absence::None, &StockEntry::absence) > 0) {
        editor_->list().showTab(Tab::Heroes);
        return onDrawWarningText(getTipStr("fight_embattle_hero"), GameUser::IS_HERO_IN_EMBATTLE);
    }
    if (world_->isActive1() && !me.isGuideSignComplete(GameUser::BATTLE_ACTIVE1_GUIDE)) {
        constexpr double patience = 5;
        const std::string words = formatText(getTipStr("fight_active_guide"), getTipStr("summoner_trial"));
        showHole({.touch = HoleStep::Touch::anywhere,
                  .endsAfter = patience,
                  .decorate = [words](Node& signs, Rect) { letTutorSpeak(signs, {.text = words}); }},
                 this);
        // Sent as soon as the hint appears, without waiting for the touch or the 5 seconds that
        // end it.
        RpcCode::slaveGuideSign(GameUser::BATTLE_ACTIVE1_GUIDE, 1);
    }
    if (world_->isActive1() && !me.isGuideSignComplete(GameUser::BATTLE_ACTIVE1_EMPTY_ARMY) &&
        isBoardEmpty()) {
        std::optional<int64_t> sign;
        // Up to main city level 5 no sign is sent, so the hint comes back whenever the board is
        // empty; from level 6 it is marked as seen.
        if (me.getMainCityBuildLevel() > lastBeginnersCity)
            sign = GameUser::BATTLE_ACTIVE1_EMPTY_ARMY;
        onDrawWarningText(getTipStr("fight_active_embattle"), sign);
    }
}

/// In place of whatever it said: he has seen to that.
void FightWorldEmbattle::tellHowGuildJoins()
{
    ui_.setVisible("ttf_warmming", false);
    if (editor_->draft().board().count(Piece::Kind::GuildSoldier) > 0)
        onDrawWarningText(formatText(getTipStr("fight_guild_waits"), getTipStr("battle_call_guild")),
                          std::nullopt);
}

void FightWorldEmbattle::onDrawWarningText(const std::string& text, std::optional<int64_t> sign)
{
    ui_.setText("ttf_warmming", text);
    ui_.setVisible("ttf_warmming", true);
    if (sign)
        after(0.1, [sign] { RpcCode::slaveGuideSign(*sign, 1); });
}

// --- the formation ----------------------------------------------------------------------------------------

/// The dialog is the phase's child, so that it goes with it.
void FightWorldEmbattle::pickFormation(bool saves)
{
    // One dialog serves both directions; the flag decides what the chosen number is used for.
    const auto picked = [this, saves](int number) { saves ? saveFormation(number) : readFormation(number); };
    add(create<FightReadView>(saves ? FightReadView::Kind::Save : FightReadView::Kind::Read,
                              Callback<int>(this, picked)),
        Layer::dialog);
}

void FightWorldEmbattle::readFormation(int number)
{
    // Before loading, so that the editor has current counts when the stored pieces arrive.
    restock();
    editor_->load(storedFor(*world_, number));
}

void FightWorldEmbattle::saveFormation(int number)
{
    const StoredFormation formation = editor_->store();
    // Battle items alone are enough to save; it is refused when there are neither units nor items.
    if (formation.army.empty() && formation.buff.empty())
        return TipLayer::playTipCode("fight_cant_save");
    ownPlayer().setEmbattleAndBuff(number, formation);
    // The saved formation is also kept for the coming battle.
    keepForBattle(*world_, formation);
    TipLayer::play2(getTipStr(1201));
}

void FightWorldEmbattle::listenToRecord()
{
    using namespace GameEvent;
    // Newly trained soldiers and revived heroes change the stock while the editor is open.
    for (const std::string_view event : {GAME_QV_FATTING_SOLIDER_CHANGE, EVENT_HERO_RESURRECTION})
        addEventListener(event, {this, &FightWorldEmbattle::restock});
    if (world_->isHT()) {
        // The server's time serves as the clock that ends a revival.
        addEventListener(UPDATE_SERVERTIME, {this, &FightWorldEmbattle::endRevivalThatIsDue});
        addEventListener(EVENT_REVIVALS_RENEWED,
                         {this, [this](const Event& event) { takeRevivals(event.fields); }});
    }
}

void FightWorldEmbattle::restock() { editor_->restock(stockFor(*world_)); }

void FightWorldEmbattle::reviveInHeroTown(const Piece& hero)
{
    // With no time left there is nothing to ask for; the clock ends such a revival itself.
    if (const int64_t seconds = world_->trial.isHeroTownHeroLive(hero.id).secondsLeft; seconds > 0)
        RpcCode::onHeroTownRebornHandle(hero.id, seconds, {this, &FightWorldEmbattle::takeRevivals});
}

void FightWorldEmbattle::takeRevivals(const Value& answer)
{
    // Has to come before restock, which builds the new stock from world_.
    world_->trial.takeRevivals(answer);
    restock();
}

void FightWorldEmbattle::endRevivalThatIsDue()
{
    for (const StockEntry& hero : editor_->draft().offer(Piece::Kind::Hero))
        if (hero.absence == Absence::Dead &&
            world_->trial.isHeroTownHeroLive(hero.piece.id).secondsLeft == 0) {
            world_->trial.onRebornHeroHandle(hero.piece.id);
            // Handles one hero per event, because restock replaces the stock that the loop is
            // reading; another who is due follows at the next event.
            return restock();
        }
}

// --- starting and leaving ---------------------------------------------------------------------------------

/// The guild's soldiers alone are no army.
bool FightWorldEmbattle::isBoardEmpty() const
{
    const FormationBoard& board = editor_->draft().board();
    return board.cellsInUse(Grid::Army) + board.cellsInUse(Grid::Buildings) == 0;
}

void FightWorldEmbattle::startCountdown()
{
    // Cleared with each new countdown, so that the flag speaks of the present one. Where the setup
    // has no countdown, the bar gets -1.
    isCountdownOver_ = false;
    hpBar_->setTime(hasCountdown(*world_) ? countdownSeconds : -1,
                    {this, &FightWorldEmbattle::onCountdownOver});
}

void FightWorldEmbattle::onCountdownOver()
{
    // Noted before the state is checked: if time runs out during a search, nothing starts now, but
    // searchEnded sees the flag and grants a new countdown.
    isCountdownOver_ = true;
    if (state_ != State::Editing)
        return;
    if (isBoardEmpty())
        askAboutEmptyBoard();
    else
        start();
}

void FightWorldEmbattle::askAboutEmptyBoard()
{
    const bool maySearch = offersNextOpponent(*world_);
    const auto answered = [this, maySearch](int isSure) {
        // Without a search the dialog has a single button, and that one leaves as well.
        if (isSure && maySearch)
            onRefreshDefHandle();
        else
            overrideCloseRequest();
    };
    editor_->store(); // whatever he holds goes back
    // question_ holds one dialog, so an earlier one must go before its reference is overwritten.
    if (question_)
        question_->remove();
    question_ =
        AlertYesNo::create({.msg = maySearch ? getTipStr("fight_hint_1001") : getTipStr("fight_time_over"),
                            .callBackFunc = {this, answered},
                            .isOnlySure = !maySearch,
                            .ttf_title = getTipStr("fight_hint_1000"),
                            .sureText = maySearch ? getTipStr("fwe_next_change") : getTipStr(1607)});
    // Time is over, so the question can be answered but not dismissed.
    question_->setCloseBtnState(false);
    question_->isFreeClose(false);
    if (maySearch) {
        question_->setCancelText(getTipStr(1607));
        question_->onSearchNextPersen(RpcCode::searchPrice(true));
    }
}

void FightWorldEmbattle::onStartBattleHandle()
{
    // Checks in the order of what the player can mend: an empty board, then a reason against
    // battle. During a search or after the end, a press that passes both does nothing.
    if (isBoardEmpty())
        TipLayer::play(formatText(getTipStr(1395), world_->isActive1() ? getTipStr(2231) : getTipStr(2230)));
    else if (const std::string why = RpcCode::whyNoBattle(); !why.empty())
        TipLayer::play(why);
    else if (state_ == State::Editing)
        start();
}

void FightWorldEmbattle::start()
{
    // Set before anything else, so that neither another press nor the countdown can start a second
    // time.
    state_ = State::Over;
    keepForBattle(*world_, editor_->store());
    // When the season has changed, the battle does not begin; the only answer leaves and marks the
    // exit as a season's end.
    if (world_->isHT() && !world_->trial.isSameSeason())
        question_ = AlertYesNo::create({.msg = getTipStr("trial_1028"),
                                        .callBackFunc = {this, [this] { leave(true); }},
                                        .isOnlySure = true});
    else
        battleHost()->loaded(world_);
}

void FightWorldEmbattle::overrideCloseRequest()
{
    // Once a battle has been started or the phase left, the back button has no effect. A search in
    // progress does not hold it up.
    if (state_ == State::Over)
        return;
    RpcCode::onOccupyPushService();
    leave();
}

// Does not check the state, since start calls it when the phase is already Over.
void FightWorldEmbattle::leave(bool isSeasonOver)
{
    state_ = State::Over;
    BattleExit exit{.isEmbattle = true, .isOpenSign = isSeasonOver};
    if (world_->isHT())
        exit.seasonSign = world_->trial.getSeasonSign();
    battleHost()->leave(exit);
}

// --- another opponent -------------------------------------------------------------------------------------

void FightWorldEmbattle::onRefreshDefHandle()
{
    // Blocks a second search while one is running, whether it comes from the button, the question
    // or the shop.
    if (state_ != State::Editing)
        return;
    showSearchPrice();
    // Coins equal to the price suffice: 500 pay for a search at 500.
    if (const int64_t price = RpcCode::searchPrice(true); ownPlayer().getItemNum("coin") < price) {
        if (isCountdownOver_) // he may decline the offer, and would then keep this opponent for ever
            startCountdown();
        // After the purchase this method runs again from the top, so state, price and coins are
        // checked anew.
        return goShopBuy(
            {.kind = "coin", .need = price, .onDone = {this, &FightWorldEmbattle::onRefreshDefHandle}});
    }

    search();
}

void FightWorldEmbattle::search()
{
    // Set before the request, so that a countdown ending meanwhile starts no battle.
    state_ = State::Searching;
    showSeekLayer();
    // The first callback receives the new opponent, the second learns how the request ended.
    RpcCode::onRequestSearchSlaveHandle({this, &FightWorldEmbattle::takeOpponent}, true,
                                        {this, &FightWorldEmbattle::searchEnded});
}

// Replaces the opponent only: the player's own formation stays on the board as he arranged it.
void FightWorldEmbattle::takeOpponent(const Value& answer)
{
    if (question_)
        question_->remove();
    world_->initMapIndex();
    world_->swapOpponent(answer);
    // placeOf reads the opponent's nation from world_, so the swap must come first.
    editor_->setPlace(placeOf(*world_));
    hpBar_->setDefInfo();
    showOpponent();
    removeSeekLayer(0.5);
    state_ = State::Editing;
}

void FightWorldEmbattle::searchEnded(Http::End end)
{
    // takeOpponent deals with a result, including the layer and the state.
    if (end == Http::End::Result)
        return;
    removeSeekLayer();
    if (end == Http::End::NoConnection) // he may have paid for another one, whom the next search brings
        return leave();
    // After other failures the same opponent stays and editing goes on. A countdown that has not
    // run out continues; one that ended during the search starts over, or the player could stay
    // without a limit.
    state_ = State::Editing;
    if (isCountdownOver_)
        startCountdown();
}

} // namespace qv

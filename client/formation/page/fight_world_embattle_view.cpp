#include "client/formation/page/fight_world_embattle_view.h"

#include "client/battle/models/battle_model.h"
#include "client/formation/page/page_lessons.h"
#include "client/formation/page/unit_cards.h"
#include "client/formation/rpc_formation.h"
#include "client/kit/alert_yes_no.h"
#include "client/player/game_user.h"
#include "client/runtime/device/cutout.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/navigation/tutorial_state.h"
#include "client/runtime/screen/scene_child.h"
#include "client/tables/config_help.h"
#include "engine/ui/check_box.h"

namespace qv
{

using ConfigHelp::getTipStr;
using namespace formation;

namespace
{

constexpr float roomForButtons = 364; // beside the list
constexpr int restockTimer = 1;

// Both leave the left of the field to the card.
constexpr BoardPlan attackPlan{.army = {536, 0}, .guild = {360, 0}};
constexpr BoardPlan defencePlan{.army = {380, 0}, .guild = {890, 0}, .buildings = {792, 0}};

bool isSame(const StoredFormation& a, const StoredFormation& b)
{
    return a.army == b.army && a.build == b.build && a.sociaty_army == b.sociaty_army &&
           std::ranges::is_permutation(a.buff, b.buff);
}

} // namespace

void gotoQvEmbattle(const PageEntry& entry)
{
    if (auto* open = sceneChildOfType<FightWorldEmbattleView>())
        open->onClose();
    showWindow<FightWorldEmbattleView>(entry);
}

FightWorldEmbattleView::FightWorldEmbattleView(const PageEntry& entry)
    : CommonBgView({.layout = "fight_world/embattle/Layer_Embattle_View",
                    .title = entry.isAward ? getTipStr(3410) : getTipStr(3411),
                    .purses = Purses::None,
                    .fillsScreen = true}),
      entry_(entry),
      isAutoCk_(ownPlayer().getIsAutoReplenish())
{
}

Stance FightWorldEmbattleView::stance() const { return entry_.isAward ? Stance::Attack : Stance::Defence; }

FormationStock FightWorldEmbattleView::stock() const
{
    return entry_.isAward ? FormationStock::idleOf(ownPlayer()) : FormationStock::withDefenceOf(ownPlayer());
}

StoredFormation FightWorldEmbattleView::saved() const
{
    const GameUser& me = ownPlayer();
    if (entry_.isAward)
        return {me.getAtkFormation(entry_.curIdx)};
    return {{.army = me.getDefArmy(), .sociaty_army = me.getCountryArmy()}, me.getDefBuilding()};
}

// --- the screen -------------------------------------------------------------------------------------------

void FightWorldEmbattleView::init()
{
    hideTitleBg();
    setItemBgShowHandle(false);
    setBackExitState(false);
    setChatVisible(!tutorial().isInGuide());
    addEditor();
    initLayout();
    addLessons();
    listenToRecord();
    onBoardChanged();

    SlideIn entrance;
    editor_->joinEntrance(entrance);
    entrance.add(ui.child("buttons"), {0, -height() / 2});
    entrance.add(ui.child("top"), {0, height() / 4});
    entrance.play();
}

void FightWorldEmbattleView::addEditor()
{
    const int nation = static_cast<int>(ownPlayer().getNationId());
    editor_ = &com_params.child("node").add(
        create<FormationEditor>(FormationEditor::Options{
            .stance = stance(),
            .guildColumns = guildColumnsOf(ownPlayer(), stance()),
            .stock = stock(),
            .plan = entry_.isAward ? attackPlan : defencePlan,
            .place = {.attackerNation = nation, .defenderNation = nation},
            .list = {.countsItems = false, .filtersGuild = true, .roomAtRight = roomForButtons},
            .cancel = {this, &FightWorldEmbattleView::onCancelHandle}}),
        -1);
    editor_->load(saved());
    editor_->onChanged = {this, &FightWorldEmbattleView::onBoardChanged};
    showUnitCards(*editor_, *this);
}

void FightWorldEmbattleView::initLayout()
{
    const GameUser& me = ownPlayer();
    if (Node& controls = ui.child("controls"); GlobalIsLiuHai())
        ui.resize(controls, {width() - 2 * GlobalLiuHaiW(), height()});
    ui.setNumber("bg_def/ttf", me.get_maxHp() + (entry_.isAward ? 0 : me.getSlaveMarkValue()));
    ui.setVisible("def_save_cont", !entry_.isAward);
    ui.onTap("btn_save", [this] { onSureClickHandle(); });
    ui.onTap("btn_leave", [this] { onCancelHandle(); });
    listen(KeyListener{.released = [this](Key key) {
        const bool goesBack = key == Key::Back && !editor_->isGuided;
        if (goesBack && !editor_->takeBack())
            onCancelHandle();
        return goesBack;
    }});

    ui.setVisible("btn_checkbox", !entry_.isAward);
    auto& replenish = ui.child<CheckBox>("btn_checkbox/sign");
    replenish.setTicked(isAutoCk_);
    replenish.setWords(ui.child("btn_checkbox/ttf"));
    replenish.onChange([this](bool ticked) { isAutoCk_ = ticked; });
}

void FightWorldEmbattleView::addLessons()
{
    if (entry_.isAward)
        return;
    if (DefenceLesson::isDue())
        add(create<DefenceLesson>(*editor_, ui));
    if (KeyLesson::isDue())
        keyLesson_ = add(create<KeyLesson>(ui));
}

void FightWorldEmbattleView::listenToRecord()
{
    // One answer may move soldiers between the defence and the idle ones: only its end has the right sum.
    const auto restockSoon = [this] {
        stopActionsByTag(restockTimer);
        after(
            0, [this] { editor_->restock(stock()); }, restockTimer);
    };
    using namespace GameEvent;
    for (const std::string_view event :
         {GAME_QV_FATTING_SOLIDER_CHANGE, EVENT_HERO_RESURRECTION, EVENT_QV_DEF_ARMY_CHANGE})
        addEventListener(event, {this, restockSoon});
}

void FightWorldEmbattleView::onBoardChanged()
{
    if (entry_.isAward)
        return;
    gridsStatistics_.onUpdate(editor_->draft().board().cellsInUse(Grid::Army));
    if (keyLesson_)
        keyLesson_->checkArrayCanProductGuide(gridsStatistics_.getIsFull());
}

// --- saving and leaving -----------------------------------------------------------------------------------

/// Whether the board differs from what a page opened now would show.
bool FightWorldEmbattleView::isOperating()
{
    FormationDraft untouched(stance(), guildColumnsOf(ownPlayer(), stance()), editor_->draft().stock());
    FormationCodec::load(untouched, saved());
    return !isSame(editor_->store(), FormationCodec::store(untouched)) ||
           (!entry_.isAward && isAutoCk_ != ownPlayer().getIsAutoReplenish());
}

void FightWorldEmbattleView::onSureClickHandle()
{
    if (alert_)
        alert_->remove();
    if (entry_.isAward || gridsStatistics_.getIsFull())
        return onDoSureHandle();
    alert_ = AlertYesNo::confirm(
        {.msg = getTipStr("fight_not_active"), .ttf_title = getTipStr("fight_not_active_title")},
        {this, &FightWorldEmbattleView::onDoSureHandle});
}

void FightWorldEmbattleView::onDoSureHandle()
{
    if (!entry_.isAward)
        return saveDefence();
    ownPlayer().setEmbattleAndBuff(entry_.curIdx, editor_->store());
    GameEvent::dispatchEvent(GameEvent::EVENT_QV_UPDATE_EMBATTLE);
    onClose();
}

/// The page stays until the server has it: what he has placed is kept nowhere else.
void FightWorldEmbattleView::saveDefence()
{
    if (std::exchange(isSaving_, true))
        return;
    const auto saved = [this] {
        DefenceLesson::confirmed();
        isCloseAll = KeyLesson::endsInCity();
        onClose();
    };
    RpcCode::onSetDefArmy(editor_->store(), isAutoCk_, {this, saved}, {this, [this] { isSaving_ = false; }});
}

void FightWorldEmbattleView::onCancelHandle()
{
    if (alert_)
        alert_->remove();
    if (!isOperating())
        return onClose();
    alert_ = AlertYesNo::confirm({.msg = getTipStr(3292), .ttf_title = getTipStr(3293)},
                                 {this, [this] { onClose(); }});
}

void FightWorldEmbattleView::onExit()
{
    CommonBgView::onExit();
    if (alert_)
        alert_->remove();
    if (const NodeRef scene = getRunningScene(); !scene || !scene->running()) // the login ends with it
        return;
    GameEvent::dispatchEvent(GameEvent::EVENT_FIGHT_EMBATTLE_CLOSE,
                             Value::map({{"isMineCity", entry_.isMineCity},
                                         {"isCountry", editor_->list().tab() == Tab::Guild},
                                         {"isChat", true}}));
}

} // namespace qv

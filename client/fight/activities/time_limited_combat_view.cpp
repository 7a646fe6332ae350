/*
 * Lists the stages of one combat as cards and starts the battle of the next one. An answer from
 * the server passes through readStages(), which works out which stage is next, and then through
 * the list, which calls fillCard() for its cards. The end of a battle asks the server again, and
 * its answer takes the same path as the first. endTime_ and type_ are shared by the countdown, the
 * requests and the cards.
 */
#include "client/fight/activities/time_limited_combat_view.h"

#include "client/battle/battle.h"
#include "client/battle/rpc_fight.h"
#include "client/fight/slave_looks.h"
#include "client/kit/close_when_over.h"
#include "client/kit/items/item_popup_view.h"
#include "client/kit/ways/locks.h"
#include "client/player/game_user.h"
#include "client/player/record/reading.h"
#include "client/runtime/device/cutout.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/navigation/item_icons.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/values/number_format.h"
#include "client/tables/config_help.h"
#include "client/tables/config_items.h"
#include "engine/anim/figure.h"

#include <algorithm>

namespace qv
{

using ConfigHelp::getTipStr;

namespace
{

constexpr float listMargin = 30;                  // before the first card, and after the last
constexpr float cardWidth = 236, cardsApart = 10; // as their layouts have it
constexpr size_t mostAwards = 3;                  // that a card has room for
constexpr float awardsApart = 72;
constexpr Color dimmed{175, 175, 175};

/// As large as its place allows. Only the one who is to be fought moves.
void showLeader(Node& place, int64_t id, bool moves)
{
    // Clears the place first, so that filling a card again doesn't stack figures. An id without a
    // figure leaves it empty.
    place.removeChildren();
    const std::string name = record::readName(ConfigHelp::getItemConfig(id)["className"]);
    if (!Figure::exists(name))
        return;
    Figure& figure = place.add(create<Figure>(name));
    figure.play("stop", Loop::Yes);
    // Speed 0 keeps the figure in its pose instead of removing the animation.
    figure.setSpeed(moves ? 1 : 0);
    // The smaller ratio fits both height and width; the negative x scale mirrors the figure.
    const float scale = std::min(place.height() / figure.height(), place.width() / figure.width());
    figure.setScale(-scale, scale);
    figure.setPosition(place.width() / 2, 0);
}

void showAwards(Ui& card, const std::vector<std::pair<Value, int64_t>>& awards)
{
    // Awards beyond the third are not shown. Without any award each slot is hidden and the loop
    // goes on before `count - 1` is reached, which would wrap around for 0.
    const size_t count = std::min(awards.size(), mostAwards);
    for (size_t index = 0; index < mostAwards; ++index) {
        const std::string slot = concat("icon_", index + 1);
        card.setVisible(slot, index < count);
        if (index >= count)
            continue;
        const auto& [thing, amount] = awards[index];
        // Centres the row whatever its length: two awards stand at -36 and +36 from the middle,
        // three at -72, 0 and +72.
        const float fromMiddle = static_cast<float>(index) - static_cast<float>(count - 1) / 2;
        Node& node = card.child(slot);
        node.setPosition(node.parent()->width() / 2 + fromMiddle * awardsApart, node.position().y);
        card.put(slot + "/cont", createItemIcon(thing).node);
        setCommonQualityBg(card.child(slot + "/img_quality"), thing);
        card.setText(slot + "/ttf_num", shopNum(amount));
        card.onTap(slot, [thing] { ItemPopupView::show(thing); });
    }
}

} // namespace

// The title reads `type` before it is moved into type_, as the base is initialised first. The list
// comes after type_, which fillCard() needs.
TimeLimitedCombatView::TimeLimitedCombatView(std::string type, const Value& answer)
    : CommonBgView({.layout = "interface/active/Layer_Time_Limited_Combat", .title = getTipStr(type)}),
      type_(std::move(type)),
      stages_(ui, {.row = "interface/active/Node_Combat_Stage"},
              std::bind_front(&TimeLimitedCombatView::fillCard, this))
{
    reachUnderCutout(stages_.view());
    setBackground(type_ == "exploration" ? "commonbg/hero_bg_13.jpg" : "commonbg/hero_bg_12.jpg");
    ui.setText("title_bg/ttf_title", getTipStr(type_ + "_info"));
    // Must come before closeWhenOver(), because endTime_ is 0 until an answer has been read.
    refreshView(answer);

    const auto askAgain = [this] {
        RpcCode::getTimeLimitedCombatInfo(type_, {this, &TimeLimitedCombatView::refreshView});
    };
    GameEvent::addEventListener(GameEvent::EVENT_QV_BATTLE_END, {this, askAgain});
    GameEvent::addEventListener(GameEvent::UPDATE_SERVERTIME, {this, &TimeLimitedCombatView::showTimeLeft});
    closeWhenOver(*this, endTime_);
}

std::vector<TimeLimitedCombatView::Stage> TimeLimitedCombatView::readStages(const Value& byId)
{
    std::vector<Stage> stages;
    for (const auto& [id, row] : record::entriesOf(byId)) {
        Stage& stage = stages.emplace_back();
        stage.id = checkint(id);
        // The server only tells cleared from not cleared; which stage is next is found below.
        stage.state = checkint(row["state"]) == 1 ? Stage::cleared : Stage::later;
        stage.condition = checkint(row["condition"]);
        stage.figure = checkint(row["state_figure"]);
        for (const Value& award : row["awards"].items())
            stage.awards.emplace_back(award[0], checkint(award[1]));
    }
    // Sorted by number, because the next step compares neighbours and the ids arrive as text keys,
    // where "10" would come before "2".
    std::ranges::sort(stages, {}, &Stage::id);
    // A stage is next if it isn't cleared and is the first or follows a cleared one. States 1, 1,
    // 0, 0 become cleared, cleared, next, later: the fourth stays later because its neighbour is
    // by then `next`. If all are cleared, there is no next.
    for (size_t index = 0; index < stages.size(); ++index)
        if (stages[index].state == Stage::later && (index == 0 || stages[index - 1].state == Stage::cleared))
            stages[index].state = Stage::next;
    return stages;
}

void TimeLimitedCombatView::refreshView(const Value& answer)
{
    endTime_ = checkint(answer["end_time"]);
    showTimeLeft();
    stages_.show(readStages(answer["stage_info"]));
    const std::vector<Stage>& stages = stages_.elements();
    // The last card has no gap after it: three cards take 3 * 246 - 10 = 728. In a view 1280 wide
    // that leaves 276 on each side; with ten cards the middle would be negative, so the fixed
    // margin and the cutout decide.
    const float cards = static_cast<float>(stages.size()) * (cardWidth + cardsApart) - cardsApart;
    const float inMiddle = (stages_.view().width() - cards) / 2; // where all of them fit
    const float margin = std::max(listMargin + GlobalLiuHaiW(), inMiddle);
    stages_.view().setPadding(margin, margin);
    // Leaves two earlier cards in sight before the next stage: index 5 scrolls to 3, index 1 to 0.
    if (const auto next = std::ranges::find(stages, Stage::next, &Stage::state); next != stages.end())
        stages_.view().scrollToRow(std::max(static_cast<int>(next - stages.begin()) - 2, 0));
}

void TimeLimitedCombatView::showTimeLeft()
{
    ui.setText("ttf_left",
               endTime_ > SERVERTIME() ? timeLeftText(endTime_ - SERVERTIME()) : getTipStr("activity_1007"));
}

void TimeLimitedCombatView::fillCard(Ui& card, const Stage& stage)
{
    const bool isNext = stage.state == Stage::next;
    // Reaching the condition exactly is enough. The value is read when the card is filled, and the
    // tap below keeps that result until the next filling.
    const bool isReady = isNext && ownPlayer().getTrainingNumberOfPlies() >= stage.condition;
    const std::string condition = formatText(getTipStr("task_i_10035"), stage.condition);

    card.child("bg").setColor(stage.state == Stage::later ? dimmed : Color{});
    card.setNumber("ttf_stage", stage.id);
    showLeader(card.child("avatar"), stage.figure, isNext);
    showAwards(card, stage.awards);
    card.setVisible("rays", isNext);
    card.setVisible("img_cleared", stage.state == Stage::cleared);
    card.setVisible("ttf_desc", !isNext);
    card.setText("ttf_desc",
                 getTipStr(stage.state == Stage::cleared ? "activity_1001" : "explore_barrier_1000"));
    // The condition and the description never show together: the first belongs to a next stage
    // that isn't ready, the second to cleared and later ones.
    card.setVisible("condition", isNext && !isReady);
    card.setText("condition/ttf", condition);

    card.setVisible("btn", isNext);
    card.setPicture("btn", isReady ? "common_btn_new_single_3.png" : "common_btn_new_single_5.png");
    // Captures its own values instead of the stage, since each answer replaces the list that holds
    // it.
    card.onTap("btn", [type = type_, id = stage.id, isReady, condition] {
        if (isReady)
            onActive1BattleHandle(type, id);
        else
            showStageLock(condition);
    });
}

} // namespace qv

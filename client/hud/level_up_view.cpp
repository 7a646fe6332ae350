/*
 * Shows the dialog for a new level, in two forms chosen by the type given to the constructor. For
 * the player's own level it compares the table rows of this level and the one before, shows cards
 * for what was gained and closes by a button. For the bounty board it sets the qualities of both
 * levels side by side and closes at a touch. Both forms hide the box progress while they are open
 * and end in onClose.
 */
#include "client/hud/level_up_view.h"

#include "client/goals/goals.h"
#include "client/kit/rewards/box_progress.h"
#include "client/kit/text/ribbon_text.h"
#include "client/modes/models/reward_offer_model.h"
#include "client/player/game_user.h"
#include "client/rules/bounties.h"
#include "client/rules/row_or_blank.h"
#include "client/tables/config_help.h"
#include "client/tables/rows/player_level_row.h"
#include "client/tables/rows/reward_task_row.h"
#include "engine/layout/timeline.h"
#include "engine/text/label.h"

namespace qv
{
namespace
{

using ConfigHelp::getTipStr;

/// Answers whether it has risen; one that has not is hidden.
bool showLimit(Ui& ui, std::string_view card, int before, int now)
{
    // A limit going from 20 to 25 shows 20 and "+5". The texts are also set on a hidden card,
    // where nobody sees them.
    ui.setVisible(card, now > before);
    ui.setNumber(concat(card, "/num1"), before);
    ui.setText(concat(card, "/num2"), concat("+", now - before));
    return now > before;
}

/// Side by side in their panel, smaller when there are three.
void spread(const std::vector<NodeRef>& cards)
{
    constexpr float pitch = 264;
    // Two cards stand 132 to the left and right of the centre. Three shrink to 0.7 and stand 184.8
    // apart, with the second in the middle.
    const float scale = cards.size() > 2 ? 0.7f : 1;
    for (size_t place = 0; place < cards.size(); ++place) {
        // With no cards, size() - 1 would wrap around, but then the loop never gets here.
        const float steps = static_cast<float>(place) - static_cast<float>(cards.size() - 1) / 2;
        cards[place]->setPosition(cards[place]->parent()->area().center() + Point{steps * pitch * scale, 0});
        cards[place]->setScale(scale);
    }
}

} // namespace

LevelUpView::LevelUpView(int64_t level, Type type)
    : Dialog("Layer_Level_Up", {.dim = 0.8f, .closesEasily = false}), type_(type)
{
    ui.setNumber("bg_level/ttf", level);
    ui.timeline().play();
    ui.child("guang_node").run(action::forever(action::rotateBy(10, 360)));
    // Until then a touch is ignored, so a tap meant for the screen before doesn't close the bounty
    // form as it opens.
    after(0.2, [this] { easeComplete_ = true; });
    if (type == Type::user)
        onUserHandle(level);
    else
        onRewardHandle(level);
}

void LevelUpView::onEnter()
{
    Dialog::onEnter();
    // This needs the parent, so it comes once the dialog is in the scene; onExit undoes it before
    // the base class leaves.
    BoxProgress::setHidden(*parent(), true);
}

void LevelUpView::onExit()
{
    BoxProgress::setHidden(*parent(), false);
    Dialog::onExit();
}

void LevelUpView::onUserHandle(int64_t level)
{
    // Level 1 has none below it and is compared with itself, so no limit rises there.
    const PlayerLevelRow& before = rowOrBlank<PlayerLevelRow>(std::max<int64_t>(level - 1, 1));
    const PlayerLevelRow& now = rowOrBlank<PlayerLevelRow>(level);
    std::vector<NodeRef> gains;
    if (showAward(now))
        gains.push_back(ui.child("award"));
    if (showLimit(ui, "friend", before.friend_max_num, now.friend_max_num))
        gains.push_back(ui.child("friend"));
    if (showLimit(ui, "train", before.train_max_num, now.train_max_num))
        gains.push_back(ui.child("train"));
    spread(gains);
    // Here showAward has not moved the button, so its x still holds and only the height changes to
    // close the gap.
    if (gains.empty()) {
        ui.setVisible("inner_bg", false);
        ui.child("btn").setPosition(ui.child("btn").position().x, 250);
    }
    ui.onTap("btn", [this] { onClose(); });
}

/// It waits among his tasks, and a button leads there.
bool LevelUpView::showAward(const PlayerLevelRow& row)
{
    // An award that is already taken, or a level without one, hides both the card and its button.
    const bool waits = !row.awardItem.empty() && !ownPlayer().getPlayerLevelAwardByLevel(row.number);
    ui.setVisible("award", waits);
    ui.setVisible("btn_award", waits);
    if (!waits)
        return false;
    showAwardBox(ui, "award/reward_1", row.awardItem, 0);
    showAwardBox(ui, "award/reward_2", row.awardItem, 1);
    Node& close = ui.child("btn");
    // The close button moves left to make room for the second one.
    close.setPosition(close.position() - Point{130, 0});
    ui.onTap("btn_award", [this] {
        // Closing first also clears the level-up flag. What follows uses nothing of the dialog, so
        // it doesn't matter whether it still exists.
        onClose();
        openTasks(TaskTab::growth);
    });
    return true;
}

void LevelUpView::onRewardHandle(int64_t level)
{
    ui.setVisible("inner_bg", false);
    ui.setVisible("btn", false);
    // The offer appears only when the new level changes the set of qualities; the two columns
    // below are filled in any case.
    ui.setVisible("reward_offer", bountyQualitiesAt(level) != bountyQualitiesAt(level - 1));
    ui.setVisible("ttf_continue", true);
    ui.setPicture("bg_level", "level_up_level_bg_reward.png");
    showQualities("left", level - 1);
    showQualities("right", level);
}

void LevelUpView::showQualities(std::string_view side, int64_t level)
{
    constexpr int mostLines = 4;
    ui.setText(concat(side, "_level"), formatText(getTipStr(3119), level));
    int line = 0;
    for (const int quality : bountyQualitiesAt(level)) {
        // The layout has lines for four qualities on each side, and further ones are dropped.
        if (++line > mostLines)
            break;
        const std::string label = concat(side, "_ttf_", line);
        ui.setText(label, getTipStr(rowOrBlank<RewardTaskQualityRow>(quality).name) + getTipStr("xs_1031"));
        showOnRibbon(ui.child<Label>(label), bountyQualityColor(quality));
    }
}

void LevelUpView::onTouchBeganHandle(bool inside)
{
    Dialog::onTouchBeganHandle(inside);
    // The bounty form has its button hidden, so a touch closes it whether it lands inside or
    // outside.
    if (type_ == Type::reward && easeComplete_)
        onClose();
}

void LevelUpView::onClose()
{
    // The flag asks the HUD for this dialog and would do so again if it stayed. The bounty form
    // leaves it alone, so a new player level that is still waiting isn't lost.
    if (type_ == Type::user)
        ownPlayer().is_level_upgrade = false;
    Dialog::onClose();
}

} // namespace qv

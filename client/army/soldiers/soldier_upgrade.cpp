/*
 * Decides whether a soldier can be raised in an academy, and shows the answer on a card or on a
 * full page with a button. SoldierUpgrade is a snapshot: it is built from the player's records and
 * does not follow them, so the page makes a new one for each drawing and for each press. A press
 * runs levelUp, which checks the cost and sends the request; the answer arrives in raised, which
 * redraws the page, plays the effects and tells the owner.
 */
#include "client/army/soldiers/soldier_upgrade.h"

#include "client/army/rpc_soldiers.h"
#include "client/army/soldiers/soldier_page.h"
#include "client/kit/icons/node_icon_view.h"
#include "client/kit/rewards/reward_toasts.h"
#include "client/kit/ways/locks.h"
#include "client/player/game_user.h"
#include "client/runtime/screen/layout.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/tables/config_help.h"
#include "client/tables/config_limits.h"

namespace qv
{

using ConfigHelp::getTipStr;

// need is computed from soldier, so soldier has to stay declared before it in the struct: members
// are initialised in the order of their declaration.
SoldierUpgrade::SoldierUpgrade(int64_t soldierId, const MapId& itsAcademy, bool isUnlocked)
    : soldier(soldierId, 0, ownPlayer().getSoldierLevel(soldierId)),
      need(soldier.gradeNeedList()),
      academy(itsAcademy)
{
    const record::Building building = ownPlayer().getBuildByBid(academy);
    const int64_t level = soldier.getLevel();
    // The order sets the priority. Locked beats everything, and a soldier at his final level
    // counts as fully upgraded even if the building's limit is reached too. With a limit of 10,
    // level 9 stays Upgradable and level 10 becomes BuildingCap. If the academy is not found, no
    // cap is applied.
    if (!isUnlocked) {
        state = Locked;
    } else if (level >= ConfigHelp::getBuildSoldierMaxLevel(soldierId)) {
        state = FullyUpgraded;
    } else if (building && level >= building->getSoldierLimit(false, soldierId)) {
        state = BuildingCap;
        nextBuildingLevel = ConfigHelp::getSoldierLevelBuildLevel(building->getRealLevel(), soldierId, level);
    }
}

void SoldierUpgrade::showObstacle() const
{
    // Does nothing for an upgradable soldier, so callers may pass any state.
    if (state == Locked)
        showSoldierLock(soldier.getId());
    else if (state == BuildingCap)
        showBuildingLock(academy, nextBuildingLevel);
    else if (state == FullyUpgraded)
        TipLayer::code(3160);
}

void showUpgradeState(NodeIconView& card, const SoldierUpgrade& upgrade)
{
    Ui& ui = card.enements;
    const bool isOpen = upgrade.state == SoldierUpgrade::Upgradable;
    const bool isCapped = upgrade.state == SoldierUpgrade::BuildingCap;
    card.setLevel(upgrade.soldier.getLevel());
    for (const char* part : {"bar_bg", "have_num"})
        ui.setVisible(part, isOpen);
    ui.setVisible("bar", false);
    showItemCount(ui, "bar_node", "have_num", upgrade.need);
    // Set after showItemCount, so that the state has the last word on whether the bar is seen.
    ui.setVisible("bar_node", isOpen);
    showUpArrow(ui.child("img_isUp"), upgrade.need, isOpen);
    ui.setVisible("ttf_max_level", isCapped || upgrade.state == SoldierUpgrade::FullyUpgraded);
    // The text is set in every state but is visible only in the two that stop the soldier;
    // nextBuildingLevel has a meaning only when he is capped.
    ui.setText("ttf_max_level", isCapped ? formatText(getTipStr("academy_level"), upgrade.nextBuildingLevel)
                                         : getTipStr(3098));
    ui.setVisible("img_lock", upgrade.state == SoldierUpgrade::Locked);
    if (isCapped)
        card.setChangeColor();
    if (upgrade.state == SoldierUpgrade::Locked) {
        card.setDarkNode();
        card.hideLv();
    }
}

SoldierUpgradePage::SoldierUpgradePage(Params params)
    : params_(std::move(params)), ui_(Layout::loadNode("build/level_up/Node_Soldier_Upgrade"))
{
    setSize(ui_.root().size());
    ui_.addTo(*this);
    // Draws at once and so calls setTitle while the page is still being constructed. The owner
    // must be ready to take a title by then.
    show();
    followStock({this, &SoldierUpgradePage::show});
}

void SoldierUpgradePage::show()
{
    // Built without the unlocked flag, so the page never sees the state Locked. Whoever opens it
    // has to turn locked soldiers away first.
    const SoldierUpgrade upgrade(params_.soldierId, params_.academy);
    const SoldierModel& soldier = upgrade.soldier;
    const bool isTop = upgrade.state == SoldierUpgrade::FullyUpgraded;
    params_.setTitle(isTop ? getTipStr(3158) : formatText(getTipStr(3155), soldier.getLevel() + 1));
    showSoldierPage(ui_, soldier, SoldierUse::Raised);
    ui_.setText("ttf_soldier", soldier.getName());
    ui_.setNumber("ttf_level", soldier.getLevel());
    // Without a skill panel, the story moves to the height of the offer's centre. This relies on
    // showSoldierPage having set the panel's visibility just before.
    if (Node& story = ui_.child("ttf_skill"); !ui_.child("node_skill").visible())
        story.setPosition(story.position().x, ui_.child("offer").box().center().y);

    ui_.setVisible("offer", upgrade.state == SoldierUpgrade::Upgradable);
    // Hidden first, so that a notice from an earlier drawing does not outlast the state that
    // called for it.
    ui_.setVisible("notice", false);
    if (isTop)
        showRaiseNotice(ui_, "btn_maximum.png", getTipStr(3160));
    else if (upgrade.state == SoldierUpgrade::BuildingCap)
        showRaiseNotice(ui_, "icon_lock.png", formatText(getTipStr(3021), upgrade.nextBuildingLevel),
                        [id = params_.academy] { goToUpgrade(id); });
    showRaiseOffer(ui_, upgrade.need, soldier.getUpExp(), getTipStr(2666), {this, [this] {
                                                                                levelUp();
                                                                                params_.pressed();
                                                                            }});
}

void SoldierUpgradePage::levelUp()
{
    // Worked out again at the press, because stock and level may have changed since the page was
    // drawn. levelUp also hands itself on as the callback, so another attempt starts with a fresh
    // need.
    const SoldierUpgrade upgrade(params_.soldierId, params_.academy);
    if (canPayOrOffer(upgrade.need, {this, &SoldierUpgradePage::levelUp}, params_.leave))
        RpcCode::levelUpSolider(params_.soldierId, params_.academy, {this, &SoldierUpgradePage::raised});
}

void SoldierUpgradePage::raised(const Value& answer)
{
    // Redraws before the effects, so that they play over the new figures. The owner's callback
    // comes last, once the page itself is done.
    show();
    Node& stand = ui_.child("left_bg");
    playLevelUpBurst(stand, {stand.width() / 2, 36}, 1.3f);
    pulse(ui_.child("img_level"));
    RewardViewExp::show(answer, button());
    params_.raised();
}

} // namespace qv

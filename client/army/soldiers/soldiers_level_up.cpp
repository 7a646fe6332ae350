/*
 * Runs the academy's dialog, which switches between a list of soldiers in node1 and the upgrade
 * page of one soldier in node2. A tap on a cell opens the page or explains the obstacle; the
 * return button, the back key and a tap outside lead from the page to the list. Whether page_ is
 * set tells which of the two is showing. For new players a guide first points at the first cell
 * and then at the page's button.
 */
#include "client/army/soldiers/soldiers_level_up.h"

#include "client/army/soldiers/soldier_upgrade.h"
#include "client/city/city.h"
#include "client/guide/models/army_hints.h"
#include "client/kit/icons/node_icon_view.h"
#include "client/kit/ways/own_buildings.h"
#include "client/player/game_user.h"
#include "client/player/record/short_guides.h"
#include "client/runtime/effects/guide_signs.h"
#include "client/runtime/screen/node_tool.h"
#include "client/tables/config_help.h"
#include "client/tables/config_items.h"
#include "engine/scene/stage.h"

#include <algorithm>

namespace qv
{

using ConfigHelp::getTipStr;

namespace
{

} // namespace

SoldiersLevelUp::SoldiersLevelUp(MapId academy)
    : Dialog("build/Layer_Soldiers_UpLevel", {.dim = 0.6f}), academy_(std::move(academy))
{
    ui.child("bg").setScale(std::min(theStage().size().width / 1140, 1.f));
    // Gathers the soldiers that any barracks has unlocked, once for the life of the dialog. Two
    // barracks may add the same id; that does no harm, as fillCell asks only whether it occurs.
    // This must come before showList, whose cells read it.
    for (const record::Building& barracks : ownPlayer().getBuildByType("soldier"))
        std::ranges::copy(barracks->getBuildLockSoldierList(), std::back_inserter(unlocked_));
    // Captures a copy of the id and not the dialog, so the function does not depend on the dialog
    // still being there.
    removeFunc = withSession([academy = academy_] { mapTools().alertMenuByBid(academy); });
    ui.onTap("btn_return", [this] { showList(); });
    showList();
    followStock({this, [this] { soldiers_.refresh(); }});
    if (ownPlayer().newPlayerSoldierUpGuideStep == SoldierGuide::chooseSoldier)
        after(0.2, [this] { guideToSoldier(); });
}

void SoldiersLevelUp::showList()
{
    // Takes the page away. page_ is not reset by hand, so its Ref has to turn empty with the page,
    // or goBack would never close the dialog.
    ui.put("node2", nullptr);
    ui.setVisible("node1", true);
    ui.setVisible("btn_return", false);
    // Sets the title anew, because the page has replaced it with its own. Without the building,
    // title and list stay as they are.
    if (const record::Building building = ownPlayer().getBuildByBid(academy_)) {
        setTitle(ConfigHelp::getConfigName(building->getBid()) +
                 formatText(getTipStr(3116), building->getRealLevel()));
        soldiers_.show(building->getGrade());
    }
}

void SoldiersLevelUp::fillCell(Ui& cell, int64_t soldierId)
{
    const SoldierUpgrade upgrade(soldierId, academy_, std::ranges::count(unlocked_, soldierId) > 0);
    const bool isLocked = upgrade.state == SoldierUpgrade::Locked;
    auto card = create<NodeIconView>(NodeIconView::Params{.type = NodeIconView::s_5, .id = soldierId});
    showUpgradeState(*card, upgrade);
    cell.put("card", std::move(card));
    cell.setText("ttf_name", upgrade.soldier.getName());
    cell.setVisible("figures", !isLocked);
    cell.setVisible("ttf_locked", isLocked);
    cell.setText("ttf_locked",
                 formatText(ConfigHelp::getTipStr("academy_locked"), barracksLevelFor(soldierId)));
    cell.setNumber("ttf_hp", upgrade.soldier.hp());
    cell.setNumber("ttf_attack", std::abs(upgrade.soldier.attack()));
    // The lambda keeps its own copy of the snapshot, so a tap acts on the state the cell was last
    // filled with.
    cell.onTap("cell", [this, upgrade] {
        const bool isOpen = upgrade.state == SoldierUpgrade::Upgradable;
        isOpen ? showUpgradePage(upgrade.soldier.getId()) : upgrade.showObstacle();
    });
    // Remembers the cell that the guide will point at; a refill of the first row renews it.
    if (soldierId == soldiers_.elements().front())
        firstCell_ = cell.child("cell");
}

void SoldiersLevelUp::showUpgradePage(int64_t soldierId)
{
    ui.setVisible("node1", false);
    ui.setVisible("btn_return", true);
    // pressed removes the guide's arrow as soon as the button is used, without waiting for the
    // server's answer.
    auto page = create<SoldierUpgradePage>(
        SoldierUpgradePage::Params{.soldierId = soldierId,
                                   .academy = academy_,
                                   .setTitle = {this, &SoldiersLevelUp::setTitle},
                                   .leave = {this, [this] { remove(); }},
                                   .pressed = {this, [this] { NodeTool::remove(arrow_); }}});
    page_ = ui.put("node2", std::move(page)).as<SoldierUpgradePage>();
}

void SoldiersLevelUp::goBack() { page_ ? showList() : onClose(); }

void SoldiersLevelUp::onTouchEndedHandle(bool inside, Point point)
{
    // With a page open, such a tap goes back one step and leaves the dialog open. Everything else
    // keeps the usual handling of Dialog.
    if (page_ && !isTouched && !inside)
        showList();
    else
        Dialog::onTouchEndedHandle(inside, point);
}

void SoldiersLevelUp::guideToSoldier()
{
    const auto tapped = [this] {
        soldiers_.view().setTouchable(true);
        after(0.2, [this] { guideToButton(); });
    };
    // The list is blocked only if the mask really appeared, since the mask's callback is what
    // unblocks it. Blocking it otherwise would leave the list dead.
    if (firstCell_ && showSoldierGuideMask(firstCell_, SoldierGuide::chooseSoldier, {this, tapped}))
        soldiers_.view().setTouchable(false);
}

void SoldiersLevelUp::guideToButton()
{
    // The tap may have met an obstacle and opened no page, or the button may be hidden. Then there
    // is no arrow and tipGuideIsShow keeps its value.
    if (!page_ || !page_->button().shown())
        return;
    arrow_ = guideArrowAction(true, ArrowDirection::Left).addTo(page_->button());
    arrow_->setPosition(78, 34);
    ownPlayer().tipGuideIsShow = false;
}

} // namespace qv

/*
 * Builds soldier cards that open an upgrade dialog when tapped, plus the dialog itself. A card
 * keeps only the soldier's id, the academy's id and the unlocked flag; each redraw works out a new
 * SoldierUpgrade from them, so level and stock are never stale copies. Redraws come from the stock
 * listener and, after a raise, from the callback that the dialog hands on to its page. The skill
 * variant reuses the base drawing and then hides what does not belong to a skill slot.
 */
#include "client/army/soldiers/soldier_level_up_icon.h"

#include "client/army/soldiers/soldier_upgrade.h"
#include "client/kit/ways/locks.h"
#include "client/player/game_user.h"
#include "client/runtime/screen/click.h"
#include "engine/scene/stage.h"

namespace qv
{

SoldierLevelUpIcon::SoldierLevelUpIcon(int64_t soldierId, MapId academy, bool isUnlocked)
    : NodeIconView({.type = s_5, .id = soldierId}), academy_(std::move(academy)), isUnlocked_(isUnlocked)
{
    // Named with its class because a virtual call from a constructor does not reach a subclass.
    // The later calls from the listener do, so a skill card gets its own drawing there.
    SoldierLevelUpIcon::updateView();
    followStock({this, [this] { updateView(); }});
    addClickEventListenerAndMoveCancel(bg(), [this](Node&) { onClickHandle(); });
}

void SoldierLevelUpIcon::updateView()
{
    showUpgradeState(*this, SoldierUpgrade(getId(), academy_, isUnlocked_));
}

void SoldierLevelUpIcon::onClickHandle()
{
    // A locked soldier is explained first, whatever the academy's state. With the academy gone
    // from the player's records, the tap does nothing.
    if (!isUnlocked_)
        showSoldierLock(getId());
    else if (ownPlayer().getBuildByBid(academy_))
        showDialog<SoldierLevelUpDetailView>(getId(), academy_, Callback<>(this, [this] { updateView(); }));
}

void SoldierLevelUpSkillIcon::setIconEtype(Mode mode)
{
    mode_ = mode;
    updateView();
}

void SoldierLevelUpSkillIcon::updateView()
{
    const bool showsSkill = mode_ == Mode::Skill;
    for (const char* part : {"level_bg", "level", "nation"})
        enements.setVisible(part, !showsSkill);
    // The base drawing sits between the two groups. It may hide the level of a locked card, so
    // "level" is switched on before it; it also switches bar, count and lock by state, so a skill
    // slot can hide those only afterwards.
    SoldierLevelUpIcon::updateView();
    enements.setVisible("skill_bg", showsSkill);
    if (showsSkill)
        for (const char* part : {"bar_bg", "bar_node", "have_num", "img_isUp", "img_lock", "ttf_max_level"})
            enements.setVisible(part, false);
}

void SoldierLevelUpSkillIcon::onClickHandle()
{
    if (mode_ == Mode::Skill)
        showDialog<SoldierEquipSelctView>();
    else
        SoldierLevelUpIcon::onClickHandle();
}

SoldierLevelUpDetailView::SoldierLevelUpDetailView(int64_t soldierId, const MapId& academy,
                                                   Callback<> onRaised)
    : Dialog("build/level_up/Layer_Level_Up_Detaill", {.dim = 0})
{
    // Shrinks on narrow stages and never enlarges: a stage 912 wide gives 0.8, one of 1140 or more
    // gives 1.
    ui.child("bg").setScale(std::min(theStage().size().width / 1140, 1.f));
    ui.onTap("btn_return", [this] { onClose(); });
    ui.put("node2", create<SoldierUpgradePage>(
                        SoldierUpgradePage::Params{.soldierId = soldierId,
                                                   .academy = academy,
                                                   .setTitle = {this, &SoldierLevelUpDetailView::setTitle},
                                                   .leave = {this, [this] { remove(); }},
                                                   .raised = std::move(onRaised)}));
}

} // namespace qv

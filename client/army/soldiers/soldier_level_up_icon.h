#pragma once

#include "client/kit/dialog.h"
#include "client/kit/icons/node_icon_view.h"
#include "client/rules/map_id.h"

/// Raising a soldier from a card that stands by itself, for grids outside the academy.
namespace qv
{

class SoldierLevelUpIcon : public NodeIconView
{
public:
    SoldierLevelUpIcon(int64_t soldierId, MapId academy, bool isUnlocked = true);

protected:
    virtual void updateView();
    virtual void onClickHandle();

private:
    MapId academy_;
    bool isUnlocked_;
};

/// The same with a second face: the slot of a skill.
class SoldierLevelUpSkillIcon : public SoldierLevelUpIcon
{
public:
    enum class Mode { LevelUp = 1, Skill = 2 };
    using SoldierLevelUpIcon::SoldierLevelUpIcon;

    void setIconEtype(Mode mode);

protected:
    void updateView() override;
    void onClickHandle() override;

private:
    Mode mode_ = Mode::LevelUp;
};

class SoldierLevelUpDetailView : public Dialog
{
public:
    SoldierLevelUpDetailView(int64_t soldierId, const MapId& academy, Callback<> onRaised);
};

/// Three slots; there is nothing to put into them so far.
class SoldierEquipSelctView : public Dialog
{
public:
    SoldierEquipSelctView() : Dialog("build/level_up/Layer_Skill_Select_View", {.dim = 0}) {}
};

} // namespace qv

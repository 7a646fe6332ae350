/*
 * Joins cards, items and the switch for automatic play into one layer and drives them each frame.
 * Cards and items share one Aiming. init() must come before initAutoBattle(), because it creates
 * the switch that the latter starts. Once the field has an outcome, update() gives up the aim and
 * removes the switch, but goes on refreshing the rest.
 */
#include "client/battle/skills/skill_tools.h"

#include "client/battle/rules/field.h"
#include "client/battle/skills/aiming.h"
#include "client/runtime/device/cutout.h"
#include "client/runtime/navigation/tutorial_state.h"
#include "client/runtime/screen/layout.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/runtime/start/app.h"

namespace qv
{
// Members are built in the order of their declaration: the layout has to be loaded before Aiming
// takes its cancel sign, and Aiming has to exist before both lists refer to it.
SkillTools::SkillTools(const battle::Field& field, FieldView& view, GiveCommand give)
    : field_(field),
      give_(std::move(give)),
      ui_(Layout::loadLayer("fight_world/Layer_Tools")),
      aiming_(add(create<Aiming>(field, view, ui_.child("cancel_sign")), 1)),
      heroList_(ui_, field, aiming_, give_),
      itemBar_(ui_, field, aiming_, give_)
{
}

void SkillTools::init()
{
    ui_.addTo(*this);
    GlobalLiuHaiMove(ui_.child("switches"), true);
    if (give_ && AutoSpeed::isOfferedIn(field_.kind()) && !tutorial().isInGuide())
        autoSpeed_ = &ui_.child("switches").add(create<AutoSpeed>(give_));
    setUpdating(true);
}

void SkillTools::initAutoBattle()
{
    if (autoSpeed_ && !autoSpeed_->visible() && !field_.outcome())
        autoSpeed_->start();
}

// Toasts stand in the sky meanwhile: in the middle they would hide the fight.
void SkillTools::onEnter() { TipLayer::keepAt(getRunningScene(), 0.78f); }

void SkillTools::onExit() { TipLayer::keepAt(getRunningScene(), 0.5f); }

void SkillTools::update(double)
{
    if (field_.outcome()) {
        aiming_.cancel();
        if (autoSpeed_)
            autoSpeed_->remove();
    }
    heroList_.refresh();
    itemBar_.refresh();
}

} // namespace qv

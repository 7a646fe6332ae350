#include "client/battle/host/fight_screen.h"

#include "client/battle/effects/guide_hooks.h"
#include "client/battle/hud/hp_bar.h"
#include "client/battle/models/set_fight_world.h"
#include "client/battle/result/battle_result.h"
#include "client/battle/rules/field.h"
#include "client/guide/models/guide_controller.h"
#include "client/kit/tips/common_tip_view.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/screen/layout.h"
#include "client/runtime/sound/load_sound.h"
#include "client/runtime/sound/sound_type.h"
#include "client/tables/config_help.h"
#include "engine/layout/prepare_layout.h"
#include "engine/ui/zoom_view.h"

#include <algorithm>

namespace qv
{

using battle::Side;
using battle::stepSeconds;

namespace
{

constexpr float fieldBelowMiddle = 225; // of the screen, to the field's lower edge
constexpr float sceneryWidth = 1600;
constexpr float mostZoom = 1.5f;
constexpr int battleMusic = 1;

/// All of the field is in sight, and nothing beyond the scenery.
float fittingZoom(float screenWidth)
{
    return std::clamp(1.f, screenWidth / sceneryWidth, screenWidth / battle::fieldWidth);
}

} // namespace

FightScreen::FightScreen(std::shared_ptr<setFightWorld> setup)
    : setup_(std::move(setup)), ui_(Layout::loadLayer("fight_world/Layer_FightWorld"))
{
    setSize(theStage().size());
    ui_.addTo(*this);
    hpBar_ = add(create<HpBar>(setup_), hpBarZ);
    doGuide(GuideMoment::entry, *this, *hpBar_);
    if (setup_->isTutorial())
        hpBar_->onHideHpName();
    else
        slideIn_.add(hpBar_, {0, height() / 2});
}

HpBar& FightScreen::hpBar() const { return *hpBar_; }

void FightScreen::showField(const battle::Field& field)
{
    field_ = &field;
    // The view is a little larger than the screen, so that a shake bares no edge.
    auto& view = ui_.child<ZoomView>("baseScroll");
    const float zoom = fittingZoom(width());
    const Size land{view.width() / zoom, view.height() / zoom};
    view.setContentSize(land);
    view.setZoomLimits(zoom, zoom * mostZoom);
    view.lookAt({land.width / 2, land.height / 2}, zoom);
    view.setTouchable(!guideController().isInGuide());

    FieldPlace place{setup_->getMapId(), field.city(Side::attacker).nation,
                     field.city(Side::defender).nation};
    if (setup_->isGuideBattle()) // they are of his nation, but must not seem to come from his city
        place.attackerNation = (place.defenderNation + 1) % 3;
    fieldView_ = view.content().add(create<FieldView>(field, place));
    fieldView_->setPosition((land.width - battle::fieldWidth) / 2, land.height / 2 - fieldBelowMiddle);
}

void FightScreen::present(const FieldView::Expected& expected)
{
    loadPopUps();
    fieldView_->load(expected, [this] {
        SoundTypeQV::QUORVALE_MUSIC(battleMusic);
        onLoaded();
        doGuide(GuideMoment::start, *this, *hpBar_);
        begin();
    });
}

void FightScreen::begin()
{
    const auto bannerGone = [this] { slideIn_.play([this] { isStart_ = true; }); };
    const HpBar::Party &left = hpBar_->attacker(), &right = hpBar_->defender();
    const bool defends = setup_->playerDefends();
    showStartBanner(*this, {left.name, left.nation, left.stranger, !defends},
                    {right.name, right.nation, right.stranger, defends}, {this, bannerGone});
}

/// What the player may call up while the clock runs.
void FightScreen::loadPopUps()
{
    for (const char* layout : {"tip/Node_Tip", "alert/Layer_Alert_YesNo"})
        prepareLayout(layout);
    for (const char* sound : {"click", "back"})
        loadSound(sound);
    // A bubble has a font of its own, which is opened when words are first set in it.
    std::ignore =
        create<CommonTipView>(CommonTipView::Params{.value = ConfigHelp::getTipStr("army_def_win")});
}

/// However long a frame is, the rules get steps of the same length.
void FightScreen::tick(double seconds)
{
    if (!isStart_)
        return;
    for (due_ += seconds; due_ + battle::hair >= stepSeconds && running(); due_ -= stepSeconds) {
        step();
        fieldView_->play();
        followEvents();
        onStepped();
        for (const Callback<>& listener : stepListeners_)
            listener();
    }
    hpBar_->showTimeLeft(field_->timeLeft());
}

void FightScreen::followEvents()
{
    for (const battle::Event& event : field_->events()) {
        if (const auto* changed = std::get_if<battle::CityHp>(&event))
            showCity(changed->side);
        else if (std::holds_alternative<battle::Launched>(event) && !std::exchange(hasBlows_, true))
            GameEvent::dispatchEvent(GameEvent::GAME_QV_BATTLE_FIRST_HIT);
    }
}

void FightScreen::showCity(Side side)
{
    const battle::City& city = field_->city(side);
    const double percent = city.maxHp > 0 ? 100.0 * city.hp / city.maxHp : 0;
    if (side == Side::attacker)
        hpBar_->setAttHp(percent);
    else
        hpBar_->setDefHp(percent);
}

} // namespace qv

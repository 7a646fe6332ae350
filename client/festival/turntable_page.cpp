/*
 * Draws the eight-sector turntable and runs one spin at a time from tap to reward. A tap checks
 * the price and asks the server, whose answer names the sector; the pointer's turn only plays that
 * result out. While it turns, update() moves the light and ticks, and the prize is shown last.
 * isSpinning_ bars a second spin and holds back the "taken" marks, while prize_ keeps the reward
 * until it has been shown exactly once.
 */
#include "client/festival/turntable_page.h"

#include "client/festival/festival_step.h"
#include "client/festival/rpc_festival.h"
#include "client/kit/items/item_popup_view.h"
#include "client/kit/ways/paying.h"
#include "client/runtime/navigation/awards.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/runtime/sound/sound_type.h"
#include "client/tables/config_help.h"
#include "engine/layout/timelines.h"

#include <cmath>

namespace qv
{

namespace
{

constexpr int sectors = 8;
constexpr float sectorAngle = 360.0f / sectors;

// Sectors count from 0 in this code but from 1 in the layout, so sector 0 is "light_1".
std::string partOf(const char* kind, int sector) { return concat(kind, "_", sector + 1); }

/// Three quick rounds and two that get slower and slower, and then as many sectors more.
Action turning(int sectorsMore)
{
    // The rounds before the extra sectors are whole ones, so only sectorsMore decides where the
    // pointer stops. Each slow step covers 45 degrees in turn/60 seconds: the first takes 1/60 s,
    // the sixteenth 16/60 s, and with seven sectors more the last takes 23/60 s.
    std::vector<Action> turns;
    turns.push_back(action::rotateBy(1, 3 * 360));
    for (int turn = 1; turn <= 2 * sectors + sectorsMore; ++turn)
        turns.push_back(action::rotateBy(turn / 60.0, sectorAngle));
    return action::sequence(std::move(turns));
}

} // namespace

FestivalTurntableView::FestivalTurntableView(Size size)
    : FestivalPage("activity_festival/turntable/Layer_Five_One_Turntable_View", FestivalGroup::turntable,
                   40101, size)
{
    for (int sector = 0; sector < sectors; ++sector) {
        ui.child(partOf("light", sector)).setRotation(static_cast<float>(sector) * sectorAngle);
        ui.onTap(partOf("prize", sector), [this, sector] {
            if (const Value item = row(1)["awards"][sector][1][0]; !item.isNone())
                ItemPopupView::show(item);
        });
    }
    ui.onTap("btn_spin", [this] { spin(); });
    refresh();
}

void FestivalTurntableView::refresh()
{
    // The count of spins so far is also the index of the next price. After eight spins no price is
    // left and the button goes.
    const int64_t spins = model().onCheckCurIndex();
    ui.setVisible("btn_spin", spins < sectors);
    if (spins > 0)
        ui.setText("btn_spin/ttf_cost", formatText(ConfigHelp::getTipStr("festival_spin_cost"),
                                                   row(1)["expend"][static_cast<size_t>(spins)]));
    if (!isSpinning_) // else one would know the prize before the pointer does
        showPrizes();
}

void FestivalTurntableView::showPrizes()
{
    constexpr Color taken{128, 128, 128};
    for (int sector = 0; sector < sectors; ++sector) {
        const std::string cell = partOf("prize", sector);
        const bool isTaken = model().getDateState(sector + 1) == FestivalProgress::State::taken;
        showFestivalAward(ui, cell, row(1)["awards"][sector][1]);
        ui.child(cell).setColor(isTaken ? taken : Color());
        ui.setVisible(cell + "/ttf_taken", isTaken);
    }
}

void FestivalTurntableView::spin()
{
    // The flag is set before the request goes out, so a second tap can't pay twice while the
    // answer is on its way.
    const int64_t spins = model().onCheckCurIndex();
    if (isSpinning_ || !hasDiamonds(row(1)["expend"][static_cast<size_t>(spins)].toInt()))
        return;
    isSpinning_ = true;
    // Relies on running after won(): a stored prize means the pointer is turning and the lock
    // stays, while an error or an empty answer leaves prize_ empty and frees the button.
    const auto ended = [this] { isSpinning_ = !prize_.isNone(); };
    RpcCode::onFestivalTurnTableHandle(FestivalGroup::turntable, row(1)["key"],
                                       {this, &FestivalTurntableView::won}, {this, ended});
}

void FestivalTurntableView::won(const Value& answer)
{
    const Value& outcome = answer["0"];
    if (outcome.has("errorCode"))
        return TipLayer::playErrorCode(outcome["errorCode"]);
    // Only the first entry counts, as the loop returns at once. Its key is the sector counted from
    // 1.
    for (const auto& [position, award] : outcome.entries()) {
        prize_ = RpcCode::festivalPrize(award);
        return turnTo(static_cast<int>(Value(position).toInt()) - 1);
    }
}

void FestivalTurntableView::turnTo(int sector)
{
    using namespace action;
    // Sectors still to go clockwise from the last stop: from 6 to 1 it is (1 + 8 - 6) % 8 = 3. The
    // same sector again gives 0, which still turns the whole rounds.
    const int more = (sector + sectors - sector_) % sectors;
    sector_ = sector;
    setUpdating(true);
    ui.child("pointer").run(sequence(turning(more), delay(0.2), call([this] { celebrate(); })));
}

void FestivalTurntableView::update(double)
{
    // The rotation keeps growing over the rounds, hence the remainder: 1150 / 45 rounds to 26,
    // which is sector 2.
    const int sector = static_cast<int>(std::lround(ui.child("pointer").rotation() / sectorAngle)) % sectors;
    if (sector == lit_)
        return;
    if (lit_ >= 0)
        ui.setVisible(partOf("light", lit_), false);
    ui.setVisible(partOf("light", sector), true);
    lit_ = sector;
    SoundTypeQV::QUORVALE_EFFECT_BY_STR("festival/tick");
}

void FestivalTurntableView::celebrate()
{
    constexpr double joy = 0.8;
    // Stops update() first, so that the light stays on the winning sector during its animation.
    setUpdating(false);
    SoundTypeQV::QUORVALE_EFFECT_BY_STR("festival/prize");
    timelineOn(ui.child(partOf("prize", sector_)), "activity_festival/turntable/anim_prize").play();
    timelineOn(ui.child(partOf("light", sector_)), "activity_festival/turntable/anim_light").play();
    after(joy, [this] { showPrize(); });
}

void FestivalTurntableView::showPrize()
{
    // The lock must go before the prizes are redrawn and the reward shown; emptying prize_ here
    // keeps onExit() from showing it a second time.
    isSpinning_ = false;
    showPrizes();
    showAwardsAndBoxAwards(std::exchange(prize_, {}));
}

/// Who leaves while the pointer turns sees his prize at once.
void FestivalTurntableView::onExit()
{
    if (!prize_.isNone())
        showAwardsAfterBattle(std::exchange(prize_, {}));
}

} // namespace qv

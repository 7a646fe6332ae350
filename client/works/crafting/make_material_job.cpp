// The job that runs in a workshop, or waits to be collected.

#include "client/works/crafting/make_material_view.h"

#include "client/channel/rpc_crafting.h"
#include "client/channel/rpc_guild.h"
#include "client/kit/alert_yes_no.h"
#include "client/kit/layout_format_prices.h"
#include "client/kit/ways/locks.h"
#include "client/kit/ways/paying.h"
#include "client/player/game_user.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/tables/config_help.h"
#include "client/tables/config_items.h"
#include "client/works/crafting/craft_looks.h"
#include "client/works/crafting/craft_needs.h"

namespace qv
{

using ConfigHelp::getTipStr;

// Draws the count, progress, times and finishing price of the running job. The count includes
// change_, so a press shows its effect before anything is sent.
void MakeMaterialView::changeMakeConduct()
{
    if (state_ != State::Producing)
        return;
    const BuildItemModel& shown = workshop();
    const int64_t price = finishPriceOf(shown);
    ui.setText("nums_bg", jobCountText(shown, change_));
    showUnitProgress(ui, "bar", shown);
    ui.setText("ttf_unit_time", craftTimeText(shown.getCurrentMakeSurplusTimeShow()));
    showCraftTime(ui, "time_bg_create", shown.getMakeSurplusTime());
    LayoutFormat::ButtonPayCoin({.target = ui.child("btn_diamonds"),
                                 .isEnough = price <= ownPlayer().getCredits(),
                                 .num = price,
                                 .ttf = getTipStr(2936),
                                 .icon = "gold.png",
                                 .click = [this](Node&) { immediateCompletion(); },
                                 .buttonUrl = "common_btn_new_double_3.png"});
}

// state_ is what the window last showed, and workshop() is what the record has now. If they differ
// for this workshop, its job has just ended: the tip comes once, since setMakeStateFac() leaves
// Producing. Otherwise only the figures are drawn again.
void MakeMaterialView::refreshMake(const MapId& finishedIn)
{
    if (finishedIn == build_->mapId() && state_ == State::Producing && !workshop().isMake()) {
        TipLayer::play2(getTipStr(2950));
        return setMakeStateFac();
    }
    changeMakeConduct();
    if (ui.child("node_2").visible())
        overview_.show(build_->getBid());
}

// A hold gathers its units in change_, and sendChange() sends them as one request when it ends.
bool MakeMaterialView::addUnit()
{
    if (state_ != State::Producing)
        return false;
    // Units waiting to be collected count towards the limit too: with a limit of 10, 6 in the job,
    // 2 to collect and 2 not sent yet, the next one is refused.
    if (workshop().getMakeItemNum() + workshop().getMakeHarvestNum() + change_ >= jobLimitOf(selection_id)) {
        TipLayer::code(2953);
        return false;
    }
    if (const auto shortage = firstShortage(selection_id, change_ + 1)) {
        // No hold stands behind this step when the purchase is done, so it has to send its unit
        // itself. The sendChange() below has set change_ back to 0 by then.
        const auto addBought = [this] {
            addUnit();
            sendChange();
        };
        offerMissing(*shortage, {this, addBought});
        sendChange(); // those that he could afford
        return false;
    }
    ++change_;
    changeMakeConduct();
    return true;
}

bool MakeMaterialView::removeUnit()
{
    if (state_ != State::Producing)
        return false;
    // The last unit is not taken away by a step: with 3 in the job and change_ at -2, one is left,
    // and the next step asks whether to cancel.
    if (workshop().getMakeItemNum() + change_ <= 1) {
        askToCancel();
        return false;
    }
    --change_;
    changeMakeConduct();
    return true;
}

// While the question is open, cancelQuestion_ keeps sendChange() from sending, so the end of the
// press does not decide before the player has.
void MakeMaterialView::askToCancel()
{
    const auto answered = [this](int yes) {
        // Must come first: with the question still set, the sendChange() below would return
        // without sending.
        cancelQuestion_ = {};
        // The job may have ended while the question was open, so the state is checked again.
        if (yes == 1 && state_ == State::Producing)
            changeConductProductionNum(0);
        else
            sendChange(); // the units that the hold took away before it came to the last
    };
    cancelQuestion_ =
        AlertYesNo::create({.msg = getTipStr("make_material_cancel"), .callBackFunc = {this, answered}});
}

void MakeMaterialView::sendChange()
{
    if (change_ == 0 || cancelQuestion_)
        return;
    // The request carries a new count, not a difference. With 5 in the job and 2 to collect, one
    // more sends 6 + 2 = 8, while one less sends 4. A decrease stays at 1 or above, because 0 is
    // what cancels the job.
    const int64_t queued = workshop().getMakeItemNum() + change_;
    changeConductProductionNum(change_ > 0 ? queued + workshop().getMakeHarvestNum()
                                           : std::max<int64_t>(queued, 1));
}

// Takes the count to send; 0 comes from askToCancel(). The reply draws the state from the record.
void MakeMaterialView::changeConductProductionNum(int64_t count)
{
    change_ = 0; // if it is refused, the next tick shows the true count again
    RpcCode::onItemMakeChangeNum(build_->mapId(), count, {this, &MakeMaterialView::setMakeStateFac});
}

void MakeMaterialView::immediateCompletion()
{
    if (!hasDiamonds(finishPriceOf(workshop())))
        return;
    const auto finish = [this] {
        RpcCode::onItemMakeCompletion(build_->mapId(), {this, &MakeMaterialView::setMakeStateFac});
    };
    const std::string message =
        formatText(getTipStr("diamond_1002"), ConfigHelp::getConfigName(selection_id));
    const Ref<AlertYesNo> question =
        AlertYesNo::confirm({.msg = message, .ttf_title = getTipStr(2097)}, {this, finish});
    // The price is worked out anew on each tick. The closure keeps its own pointer to the job, so
    // the price stays that of this workshop even if the window turns to another.
    if (question) // it closes when the job ends by itself, and there is nothing left to pay for
        question->setTick(
            {question, [question, job = build_] { question->onDouBi2Handle({}, finishPriceOf(*job)); }});
}

// Takes the id because the overview also collects from workshops other than the one on the first
// tab. The reply redraws that tab, and the overview if it is open.
void MakeMaterialView::harvest(const MapId& from)
{
    RpcCode::onDeliveryNew(from, false, {this, &MakeMaterialView::setMakeStateFac});
}

// Only a guild member can ask; others see the guild lock. The redraw after the reply hides the
// button once the record has "isHelp" at 1.
void MakeMaterialView::askForHelp()
{
    constexpr int hurryCrafting = 4;
    if (!ownPlayer().isInSociaty())
        return showGuildLock();
    const auto asked = [this] {
        TipLayer::play2(getTipStr("state_1032"));
        setMakeStateFac();
    };
    RpcCode::onCountryApplyHelpHandle(hurryCrafting, {this, asked}, build_->mapId());
}

} // namespace qv

/*
 * Shows a row for each slave held, either at work or done and waiting to be collected.
 * `refreshListView` takes the cages from the player's record, and `fillRow` chooses between the
 * two looks by `is_award`. Rows are keyed by cage and read the slave from the record, so a clock
 * event can redraw time, bar, boxes and price through `showProgress` without rebuilding the list.
 * Taps lead to `finish` and `collect`, which may put a question to the player before they send a
 * request; EVENT_SLAVE_REFRESH then fills the rows anew.
 */
#include "client/fight/slave_details_view.h"

#include "client/fight/fight.h"
#include "client/fight/rpc_cages.h"
#include "client/fight/slave_check_garrison.h"
#include "client/fight/slave_looks.h"
#include "client/kit/alert_yes_no.h"
#include "client/kit/layout_format_prices.h"
#include "client/kit/training_troops_tip.h"
#include "client/kit/ways/paying.h"
#include "client/player/game_user.h"
#include "client/runtime/builders/icons.h"
#include "client/runtime/effects/shine.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/values/constants.h"
#include "client/social/social.h"
#include "client/tables/config_help.h"
#include "client/tables/config_settings.h"
#include "client/tables/diamond_prices.h"

#include <algorithm>

namespace qv
{

using ConfigHelp::getTipStr;
using record::SlaveSlot;

namespace
{

// The rows are handled with boxes box_1 to box_4; a longer term gets no further ones.
constexpr int mostHours = 4;

// Whole hours; a part of an hour at the end is dropped.
int64_t hoursOf(const SlaveSlot& slave) { return (slave.end_time - slave.begin_time) / oneHour; }

// The time is raised to at least one second, so a slave whose term has just run out is not priced
// on zero or negative time.
int64_t finishPrice(const SlaveSlot& slave)
{
    return getDiamondsByNeedTime(static_cast<double>(std::max<int64_t>(slave.secondsLeft(), 1)), "slave");
}

/// How the cage came to be as it is.
std::string stateOf(const SlaveSlot& slave)
{
    constexpr const char* byOptType[] = {"3001",      "cage_1008", "cage_1010",
                                         "cage_1012", "cage_1009", "cage_1011"};
    // The cast turns a negative type into a huge number, so the single bound check below covers
    // both ends: whatever lies outside 0 to 5 takes the first text.
    const auto optType = static_cast<size_t>(checkint(slave.row["optType"]));
    return formatText(getTipStr(byOptType[optType < std::size(byOptType) ? optType : 0]),
                      slave.row["params"]["name"].toText());
}

const char* termPictureOf(const SlaveSlot& slave)
{
    const int64_t hours = hoursOf(slave);
    // Terms of 2 and 3 hours have pictures of their own; all others share the last one.
    return hours == 2 ? "cage_bg_slave_1.png" : hours == 3 ? "cage_bg_slave_2.png" : "cage_bg_slave.png";
}

bool areLimitsReached()
{
    const GameUser& me = ownPlayer();
    // Both have to be used up: with one limit still open, work brings something yet.
    return me.award_key_num >= me.slave_key_max && me.award_exp_num >= me.slave_exp_max;
}

/// The text that says what the limits of the day take from these earnings; empty when they take nothing.
std::string_view cutOf(const Value& earnings)
{
    const GameUser& me = ownPlayer();
    const int64_t reset = me.getAwardResetTime();
    // Past the reset moment the taken counts belong to the day before, so `isCut` treats them as
    // 0.
    const bool isNewDay = reset > 0 && reset <= SERVERTIME(); // of which the record has not heard
    const auto isCut = [&](const char* thing, int64_t taken, int64_t most) {
        // With a limit of 50 and 45 taken, 5 remain, so earnings of 8 are cut; after the reset all
        // 50 are open again and they are not. Without the floor of zero, a count past its limit
        // would mark even earnings of 0 as cut.
        return checkint(earnings[thing]) > std::max<int64_t>(most - (isNewDay ? 0 : taken), 0);
    };
    const bool cutsKeys = isCut("box_key", me.award_key_num, me.slave_key_max),
               cutsExp = isCut("exp", me.award_exp_num, me.slave_exp_max);
    return cutsKeys && cutsExp ? "cage_1015" : cutsKeys ? "cage_cut_keys" : cutsExp ? "cage_cut_exp" : "";
}

/// What changes from second to second.
void showProgress(Ui& row, const SlaveSlot& slave)
{
    row.setText("ttf_time", isWorking(slave) ? concat(getTipStr(3032), " ", timeLeftText(slave.secondsLeft()))
                                             : getTipStr(3000));
    showWork(row, "bar", slave);
    // Of a 4-hour term with 2.5 hours left, 1.5 are worked, which drops to 1: box_1 is in colour,
    // while box_2 to box_4 stay grey and keep their label.
    const int64_t worked = (slave.end_time - slave.begin_time - slave.secondsLeft()) / oneHour;
    for (int hour = 1; hour <= mostHours; ++hour) {
        const std::string box = concat("box_", hour);
        row.setVisible(box, !slave.is_award && hour <= hoursOf(slave));
        row.child(box).setGrey(hour <= worked ? Grey::None : Grey::Alone);
        row.setVisible(box + "/ttf", hour > worked);
    }
    // The price is worked out from the time left, so the button is filled again with each call.
    // During the guide it is free.
    LayoutFormat::ButtonPayCoin({.target = row.child("complete_cost"),
                                 .isEnough = finishPrice(slave) <= ownPlayer().getCredits(),
                                 .num = finishPrice(slave),
                                 .ttf = getTipStr(2097),
                                 .isFree = ownPlayer().isCurrentSlaveGuide,
                                 .strFree = getTipStr(2097),
                                 .isButton = true});
}

/// What one hour of a slave's work brings, above its box.
class HomeViewTip : public CommonTipBase
{
public:
    HomeViewTip(Node& box, int boxIndex)
    {
        const ConfigHelp::SlaveYield yield = ConfigHelp::getSlaveYieldByBoxIndex(boxIndex);
        Ui ui = Layout::loadNode("home/Node_Home_Tip");
        ui.setText("ttf_exp", concat("+", yield.exp));
        ui.setText("ttf_key", concat("+", yield.keys));
        // Serves twice: the tip is centred 20 above this area, and the same area goes to
        // `setCantTouchArea`.
        const Rect place = restingBox(box);
        ui.addTo(*this).setPosition(place.center().x, place.top() + 20);
        bg = ui.child("bg");
        setCantTouchArea(place);
    }

    std::string_view className() const override { return "HomeViewTip"; }
};

} // namespace

SlaveDetailsView::SlaveDetailsView(Ui& hub, Callback<> onBack)
    : HubPage("interface/cageDetail/Layer_Slave_Details", hub),
      rows_(ui, {.row = "interface/cageDetail/Layer_Slave_Details_Item"},
            std::bind_front(&SlaveDetailsView::fillRow, this))
{
    ui.onTap("ttf_empty", onBack);
    ui.onTap("btn_go", onBack);
    using namespace GameEvent;
    // These two rebuild the rows. The clock events below renew just the header, because each
    // working row listens to the clock for itself.
    for (const std::string_view event : {EVENT_QV_BATTLE_END, EVENT_SLAVE_REFRESH})
        addEventListener(event, {this, &SlaveDetailsView::refreshListView});
    for (const std::string_view event : {UPDATE_SERVERTIME, EVENT_TO_REFRESH_TIME})
        addEventListener(event, {this, &SlaveDetailsView::setDetailsNode});
}

void SlaveDetailsView::onHelp(Node& button)
{
    CommonTipView::toggle(help_, header.root(),
                          {.value = getTipStr("cage_1018"),
                           .type = CommonTipView::Type::UP,
                           .posNode = button,
                           .touchNode = button,
                           .width = 400,
                           .anchorPointX = 0.1f});
    // The toggle may just have closed the tip, and then there is nothing to put a countdown in.
    if (help_)
        help_->addCountDown(
            {.time = ownPlayer().getAwardResetTime() - SERVERTIME(), .frontText = getTipStr("cage_1016")});
}

NodeRef SlaveDetailsView::guideTarget(std::string_view name)
{
    Node* row = rows_.view().row(0);
    // Without a first row the reference is empty, so the caller has to check it.
    return row ? NodeRef(row->data<Ui>().child(name)) : NodeRef();
}

void SlaveDetailsView::refreshListView()
{
    // The tip stands over a box in a row, and the rows are about to be filled again, perhaps for
    // other slaves.
    if (tip_)
        tip_->remove();
    std::vector<int> cages;
    for (const auto& [cage, uid] : ownPlayer().getSlaveUids())
        cages.push_back(cage);
    rows_.show(std::move(cages));
    setDetailsNode();
}

void SlaveDetailsView::setDetailsNode()
{
    const GameUser& me = ownPlayer();
    // A count past its limit reads as nothing left: 55 taken of 50 gives 0/50.
    const auto leftOf = [](int64_t taken, int64_t most) {
        return concat(std::max<int64_t>(most - taken, 0), "/", most);
    };
    header.setText("node_key/ttf", leftOf(me.award_key_num, me.slave_key_max));
    header.setText("node_exp/ttf", leftOf(me.award_exp_num, me.slave_exp_max));
    const int64_t untilReset = me.getAwardResetTime() - SERVERTIME();
    // The countdown needs both limits used up and a known reset time; a reset time of 0 would give
    // a negative wait.
    header.setText("slave_details_node/ttf_desc",
                   me.getAwardResetTime() > 0 && areLimitsReached()
                       ? concat(getTipStr("xs_1001"), " ", timeLeftText(untilReset))
                       : getTipStr("cage_left_today"));
}

// --- rows ------------------------------------------------------------------------------------------------

void SlaveDetailsView::fillRow(Ui& row, int cage)
{
    const SlaveSlot& slave = ownPlayer().getSlave(cage);
    row.setVisible("working", !slave.is_award);
    row.setVisible("complete", slave.is_award);
    row.setText("ttf_state", stateOf(slave));
    row.child("ttf_state").setPosition(slave.is_award ? 216 : 310, row.child("ttf_state").position().y);
    showProgress(row, slave);
    // Has to come before `fillWorking`, which adds a new listener to the same node. If the old one
    // stayed, it would go on drawing another cage's progress into this row.
    GameEvent::removeEventListener(row.root(), GameEvent::UPDATE_SERVERTIME); // of whom it showed before
    if (slave.is_award)
        fillComplete(row, cage);
    else
        fillWorking(row, cage);
}

void SlaveDetailsView::fillWorking(Ui& row, int cage)
{
    const SlaveSlot& slave = ownPlayer().getSlave(cage);
    showSlave(row, "", slave);
    setNationNodeIcon(row.child("nation"), nationOf(slave), true);
    row.setPicture("term", termPictureOf(slave));
    showPrisoner(row.child("figure"), "wakuang", nationOf(slave));
    for (int hour = 1; hour <= std::min<int64_t>(hoursOf(slave), mostHours); ++hour) {
        Node& box = row.child(concat("box_", hour));
        // Each box stands at its share of the term: with 4 hours, box_1 is at a quarter of the
        // width and box_4 at the right end. A term under one hour never enters the loop, so there
        // is no division by zero.
        box.setPosition(box.parent()->width() * static_cast<float>(hour) / static_cast<float>(hoursOf(slave)),
                        box.position().y);
        row.onTap(box.name(), [this, &box, hour] { showHourTip(box, hour); });
    }

    // The slave is captured by value, here and for the garrison, so a tap works on the one the row
    // was filled with even if the record has changed since.
    row.onTap("btn_head", [&row, slave] {
        PlayerActions({.uid = slave.uid, .guildId = checkint(slave.row["player"]["sid"])})
            .look()
            .visit()
            .guild()
            .showAt(row.child("btn_head"));
    });
    row.onTap("mask_btn", [slave] { showDialog<SlaveCheckGarrison>(slave); });
    row.onTap("btn_release", [uid = slave.uid] { offerSlaveRelease(uid); });
    row.onTap("complete_btn", [this, cage] { finish(cage); });
    // Captures the cage rather than the slave, so each tick reads the current record. The listener
    // belongs to the row's root, the node from which `fillRow` removes it.
    GameEvent::addEventListener(
        GameEvent::UPDATE_SERVERTIME,
        {row.root(), [&row, cage] { showProgress(row, ownPlayer().getSlave(cage)); }});
}

void SlaveDetailsView::fillComplete(Ui& row, int cage)
{
    const SlaveSlot& slave = ownPlayer().getSlave(cage);
    showPrisoner(row.child("prisoner"), "despair", nationOf(slave));
    const Value& awards = slave.row["awards"];
    // Awards that are not a map hide the whole group, so the amounts filled in below do not show.
    row.setVisible("awards", awards.isMap());
    row.setText("ttf_exp", concat("+", static_cast<int64_t>(awards["exp"].toReal())));
    row.setText("ttf_key", concat("+", static_cast<int64_t>(awards["box_key"].toReal())));
    row.onTap("btn_collect", [this, cage] { collect(cage); });
    CreateBtnGuang(row.child("btn_collect"));
    // The flag is lowered as it is read, so a further refresh does not send the guide's step
    // twice. Outside the guide it is not touched, because the first condition already fails.
    if (ownPlayer().isCurrentSlaveGuide && std::exchange(isGuidedFinish_, false))
        GameEvent::dispatchEvent(GameEvent::Event_QV_SLAVE_GUIDE, Value::map({{"type", "complete"}}),
                                 std::make_shared<NodeRef>(row.child("btn_collect")));
}

void SlaveDetailsView::showHourTip(Node& box, int hour)
{
    if (tip_) // a tap on any other box has closed it
        tip_->remove();
    else
        tip_ = showDialog<HomeViewTip>(box, hour);
}

// --- actions ---------------------------------------------------------------------------------------------

void SlaveDetailsView::finish(int cage)
{
    const SlaveSlot& slave = ownPlayer().getSlave(cage);
    if (ownPlayer().isCurrentSlaveGuide) {
        // Raised before the request goes out, so it is in place when the refreshed row reaches
        // `fillComplete`, which takes it up. This path returns before the diamond check and the
        // question, as the guide's finish costs nothing.
        isGuidedFinish_ = true;
        return RpcCode::onRequestSlaveSpeedFinishHandle(slave.uid, {}, true);
    }
    // Checked before the offer opens, at the price of this moment; the offer's own price goes on
    // changing.
    if (!hasDiamonds(finishPrice(slave)))
        return;
    const auto offer = showDialog<TrainingTroopsTip>(TrainingTroopsTip::Offer{
        .kind = TrainingTroopsTip::FinishSlaveWork,
        .diamonds = finishPrice(slave),
        .func = withSession([uid = slave.uid] { RpcCode::onRequestSlaveSpeedFinishHandle(uid, {}); }),
        .other = slaveName(slave)});
    // The dialog may not have opened, and both listeners below need it.
    if (!offer)
        return;
    closeWhenServed(*offer, slave.uid);
    // Keeps the offered price in step with the time left while the player decides. The listener is
    // tied to the offer, and the slave is read anew at each tick.
    GameEvent::addEventListener(
        GameEvent::UPDATE_SERVERTIME,
        {offer, [offer, cage] { offer->setDiamonds(finishPrice(ownPlayer().getSlave(cage))); }});
}

void SlaveDetailsView::collect(int cage)
{
    const Value& slave = ownPlayer().getSlave(cage).row;
    // The request takes the record's own `cage_id`, not the key `cage`. It is copied out here
    // because the answer to the question may come after the record has changed.
    const int64_t cageId = checkint(slave["cage_id"]);
    const auto take = [cageId] { RpcCode::onRequestSlaveGetRewardHandle(cageId, {}); };
    const std::string_view cut = cutOf(slave["awards"]);
    // Collects without a question when the limits take nothing, or when the player's `today_alert`
    // setting is 1.
    if (cut.empty() || checkint(ownPlayer().alert_setting["today_alert"]) == 1)
        return take();
    AlertYesNo::confirm(
        {.msg = getTipStr(cut), .ttf_title = getTipStr("cage_1014"), .isShowRemind = "isShowRemindSlave"},
        withSession(take));
}

} // namespace qv

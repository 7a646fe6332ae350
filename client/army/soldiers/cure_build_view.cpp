/*
 * Lists the wounded with a slider for each kind, prices their healing in wood, and sends the
 * orders to heal, dismiss or heal automatically. Nearly everything passes through show(), which
 * takes a state, rebuilds the list and the chosen numbers, and then draws beds and prices from
 * them. Answers lead there directly, while changes of the record come through followRecord, which
 * rebuilds only if the wounded differ. `wounded_` and `chosen_` must hold the same kinds, because
 * rows and prices look each soldier up by id.
 */
#include "client/army/soldiers/cure_build_view.h"

#include "client/army/raising.h"
#include "client/army/rpc_soldiers.h"
#include "client/channel/rpc_items.h"
#include "client/city/city.h"
#include "client/kit/alert_yes_no.h"
#include "client/kit/icons/node_icon_view.h"
#include "client/kit/layout_format_prices.h"
#include "client/kit/press_and_hold.h"
#include "client/kit/training_troops_tip.h"
#include "client/kit/ways/paying.h"
#include "client/player/game_user.h"
#include "client/player/record_readers.h"
#include "client/rules/healing.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/navigation/item_icons.h"
#include "client/runtime/screen/node_tool.h"
#include "client/runtime/screen/scene_base.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/tables/config_help.h"
#include "client/tables/config_items.h"
#include "client/tables/current.h"
#include "client/tables/diamond_prices.h"
#include "engine/scene/stage.h"
#include "engine/text/label.h"
#include "engine/ui/slider.h"

#include <algorithm>

namespace qv
{

using ConfigHelp::getTipStr;

namespace
{

// Counts are cut to this before they go into an `int` for the slider and the choice: 1,500,000
// wounded are listed as 1,000,000.
constexpr int64_t mostOfAKind = 1'000'000;
constexpr std::string_view moreBeds = "111"; // a technology of the guild

std::vector<SoldierModel> woundedIn(const Value& state)
{
    std::vector<SoldierModel> wounded;
    // Kinds with no wounded and ids that the soldier table does not know get no row, so the rest
    // of the view can rely on a count of at least 1 and a known soldier.
    for (const auto& [key, count] : state["soldier"].entries())
        if (const int64_t id = Value(key).toInt(); count.toInt() > 0 && tableOf<SoldierRow>().find(id))
            wounded.emplace_back(id, std::min(count.toInt(), mostOfAKind), ownPlayer().getSoldierLevel(id));
    return wounded;
}

int64_t beds()
{
    // The guild's share counts only for a member, and its fraction is dropped: 12.7 adds 12 beds.
    const double ofGuild = ownPlayer().isInSociaty() ? featureFacts().technologyEffect(moreBeds) : 0;
    return ownPlayer().getCureBuildSoldierLimit() + static_cast<int64_t>(ofGuild);
}

std::unique_ptr<Node> cardOf(const SoldierModel& soldiers)
{
    return create<NodeIconView>(
        NodeIconView::Params{.id = soldiers.getId(), .num = soldiers.getNum(), .level = soldiers.getLevel()});
}

/// Works the piece `count_slider`, from 1 to `most`.
void chooseCount(Ui& ui, int value, int64_t most, std::function<void(int)> changed)
{
    auto& slider = ui.child<Slider>("slider");
    const auto showNumber = [&label = ui.child<Label>("ttf_count"), most](int number) {
        label.setText(concat(number, "/", most));
    };
    // The scale begins at 0 but the least value is 1, so one soldier out of ten stands a tenth
    // along the bar and the handle cannot choose nobody.
    slider.setRange(0, static_cast<int>(most));
    slider.setLeast(1);
    slider.setValue(value);
    // The first number is written by hand, as the listener is attached only afterwards. In this
    // way opening a row does not report a change to the caller.
    showNumber(value);
    slider.onChange([showNumber, changed = std::move(changed)](int number) {
        showNumber(number);
        changed(number);
    });
    onStep(ui.child("btn_less"), [&slider] { slider.step(-1); });
    onStep(ui.child("btn_more"), [&slider] { slider.step(1); });
}

} // namespace

CureBuildView::CureBuildView(MapId infirmary, const Value& state)
    : Dialog("build_windows/Layer_CureBuildView", {.dim = 0.6f}), infirmary_(std::move(infirmary))
{
    ui.child("bg").setScale(std::min(theStage().size().width / 1120, 1.f));
    if (const record::Building building = ownPlayer().getBuildByBid(infirmary_)) {
        setTitle(ConfigHelp::getConfigName(building->getBid()) +
                 formatText(getTipStr(3116), building->getRealLevel()));
        // The icon is drawn from a new model with only the kind and the level, so nothing else of
        // the building's present state reaches the picture.
        const auto finished = std::make_shared<BuildItemModel>(building->getBid(), building->getLevel());
        ui.put("icon_bg", createBuildIcon(building->getBid(), finished).node);
        // Read before show() below, which falls back on this value when the state has no `auto`.
        isAuto_ = building->getction()["auto"].toInt() != 0;
    }
    ui.onTap("automatic", [this] { toggleAutomatic(); });
    show(state);
    followStock({this, &CureBuildView::showPrices});
    GameEvent::addEventListener(GameEvent::EVENT_QV_CURRENT_PERSON_CHANGE,
                                {this, &CureBuildView::followRecord});
}

void CureBuildView::onClose()
{
    mapTools().alertMenuByBid(infirmary_);
    // The scene's list is asked first to take the view away. If no scene runs, or the list does
    // not have it, the view removes itself.
    if (SceneBase* scene = runningView(); !scene || !scene->removePopList(this))
        remove();
}

/// After a lost answer only the record tells what has happened. The numbers that he chose stay while they
/// can.
void CureBuildView::followRecord()
{
    const Value& state = ownPlayer().getMedicalBuildingAction();
    const auto isSame = [](const SoldierModel& one, const SoldierModel& other) {
        return one.getId() == other.getId() && one.getNum() == other.getNum();
    };
    // Both sides have gone through woundedIn, so capped counts compare as equal. Order, id and
    // number must agree. Calling show() without a difference would set each slider back to the
    // full count, so in that case only the tick is brought up to date.
    if (!std::ranges::equal(woundedIn(state), wounded_.elements(), isSame))
        show(state);
    else if (state.has("auto"))
        showAutomatic(state["auto"].toInt() != 0);
}

void CureBuildView::showAutomatic(bool isOn)
{
    isAuto_ = isOn;
    ui.setPicture("img_tick", isOn ? "check_box_on.png" : "check_box_off.png");
}

void CureBuildView::show(const Value& state)
{
    // An open question was asked about the old counts, so it goes whenever the list is rebuilt.
    // This is also what closes it after a successful dismissal.
    NodeTool::remove(dismissal_);
    showAutomatic(state.has("auto") ? state["auto"].toInt() != 0 : isAuto_);
    std::vector<SoldierModel> wounded = woundedIn(state);
    // The choice is filled before the rows are shown, because fillRow looks it up with at(), which
    // throws for a missing id. Everybody is chosen at first: 30 wounded start with the slider at
    // 30.
    chosen_.clear();
    for (const SoldierModel& kind : wounded)
        chosen_[kind.getId()] = static_cast<int>(kind.getNum());
    wounded_.show(std::move(wounded));
    Node &buttons = ui.child("buttons"), &box = ui.child("list_box");
    buttons.setVisible(!chosen_.empty());
    // Without wounded the list takes the room of the buttons too. If the left side is 600 high and
    // the buttons are 100, it gets 500 with them and 600 without.
    ui.resize(box, {box.width(), ui.child("left").height() - (buttons.visible() ? buttons.height() : 0)});
    showBeds();
    showPrices();
}

void CureBuildView::showBeds()
{
    int64_t taken = 0;
    // All listed wounded take beds, whatever the sliders say, so moving a slider need not redraw
    // the bar.
    for (const SoldierModel& kind : wounded_.elements())
        taken += kind.person();
    ui.setShare("bar_beds", taken, beds());
    ui.setText("ttf_beds", concat(taken, "/", beds()));
}

std::vector<SoldierModel> CureBuildView::chosen() const
{
    // Works on a copy, so lowering the numbers leaves the listed wounded, and with them the slider
    // limits, untouched.
    std::vector<SoldierModel> soldiers = wounded_.elements();
    for (SoldierModel& kind : soldiers)
        kind.setNum(chosen_.at(kind.getId()));
    return soldiers;
}

void CureBuildView::showPrices()
{
    // Both buttons are done again on each call, since a change of wood can alter whether either is
    // affordable, even if only one price depends on the sliders.
    for (const bool all : {true, false}) {
        const int64_t wood = healingWoodOf(all ? wounded_.elements() : chosen());
        LayoutFormat::ButtonPayCoin({.target = ui.child(all ? "btn_cure_all" : "btn_cure"),
                                     .isEnough = wood <= ownPlayer().getWood(),
                                     .num = wood,
                                     .ttf = getTipStr(all ? 3152 : 3007),
                                     .icon = "wood.png",
                                     .click = [this, all](Node&) { heal(all); }});
    }
}

void CureBuildView::fillRow(Ui& row, const SoldierModel& wounded)
{
    row.put("card", cardOf(wounded));
    row.setText("ttf_name", wounded.getName());
    // The row's soldier is captured by id, and the number goes straight into `chosen_`, from which
    // the price and a later order are read.
    chooseCount(row, chosen_.at(wounded.getId()), wounded.getNum(), [this, id = wounded.getId()](int count) {
        chosen_[id] = count;
        showPrices();
    });
    row.onTap("btn_delete", [this, wounded] {
        // The dismissal's answer carries the new state, so it is handled like any other and
        // rebuilds the list.
        const Callback<const Value&> gone(this, [this](const Value& answer) { show(answer["data"]); });
        dismissal_ = add(create<DeleteCureSoldiersViews>(wounded, gone), Layer::dialog);
    });
}

void CureBuildView::heal(bool all)
{
    const std::vector<SoldierModel> soldiers = all ? wounded_.elements() : chosen();
    if (soldiers.empty())
        return TipLayer::code(3154);
    // The whole price is passed on, not the gap: with 300 wood and a price of 500, `need` is 500.
    // After the purchase heal() starts over, so soldiers and price are worked out again from what
    // is then listed.
    if (const int64_t wood = healingWoodOf(soldiers); wood > ownPlayer().getWood())
        return goShopBuy({.kind = "wood", .need = wood, .onDone = {this, [this, all] { heal(all); }}});
    // The map stays empty for all. A choice must therefore not arrive empty, which the least value
    // of 1 and the check above ensure.
    Value soldierList = Value::map();
    if (!all)
        for (const SoldierModel& kind : soldiers)
            soldierList.set(concat(kind.getId()), kind.getNum());
    RpcCode::onRequestBeginCureSolderHandle(soldierList, {this, &CureBuildView::healed});
}

void CureBuildView::healed(const Value& answer)
{
    // The list must be renewed first, because celebrate() looks at who is left to pick its
    // message.
    show(answer["data"]);
    celebrate();
}

void CureBuildView::celebrate()
{
    TipLayer::play2(getTipStr(wounded_.elements().empty() ? 3161 : 3162));
    const Rect building = ui.child("icon_bg").box();
    // The light stands at the middle of the icon, 40 above its lower edge: for a box at x 100, y
    // 200 and 80 wide, that is 140, 240.
    playLevelUpBurst(ui.child("left"), {building.center().x, building.y + 40}, 1.1f);
}

void CureBuildView::toggleAutomatic()
{
    // Switching off asks first, and the tick changes only when the command has succeeded.
    if (isAuto_) {
        const Callback<const Value&> off(this, [this] { showAutomatic(false); });
        AlertYesNo::confirm({.msg = getTipStr(3150), .ttf_title = getTipStr(3149)},
                            {this, [off] { RpcCode::onRequestCureSolderSelfHandle(false, off); }});
        return;
    }
    // All wounded count here, not just the chosen. With a price of 800 and 500 wood, 300 are
    // missing; at zero or less there is nothing to buy and it is switched on at once.
    const int64_t missing = healingWoodOf(wounded_.elements()) - ownPlayer().getWood();
    if (missing <= 0)
        return switchOn();
    // The amount is fixed when the question opens, so what is bought is what the diamonds were
    // worked out for. Switching on waits for the purchase to succeed.
    const auto buy = [this, missing] {
        RpcCode::onRequestBuyMoodForSoldiersHandle(missing, {this, &CureBuildView::switchOn});
    };
    showDialog<TrainingTroopsTip>(
        TrainingTroopsTip::Offer{.kind = TrainingTroopsTip::BuyWoodForCure,
                                 .diamonds = getDiamondsByNeedTime(static_cast<double>(missing), "wood"),
                                 .func = {this, buy},
                                 .nums = missing});
}

void CureBuildView::switchOn()
{
    // Whether anybody lay here is noted before the request, since show() replaces the list. An
    // empty infirmary is switched on without a celebration.
    const auto switched = [this, hadWounded = !wounded_.elements().empty()](const Value& answer) {
        // Set before show(), so that an answer without `auto` still leaves the tick on.
        isAuto_ = true;
        show(answer["data"]);
        if (hadWounded)
            celebrate();
    };
    RpcCode::onRequestCureSolderSelfHandle(true, {this, switched});
}

DeleteCureSoldiersViews::DeleteCureSoldiersViews(const SoldierModel& wounded, Callback<const Value&> onDone)
    : Dialog("build_windows/Layer_Delete_CureSoldiers", {.dim = 0.6f})
{
    ui.put("card", cardOf(wounded));
    ui.setText("ttf_msg", formatText(getTipStr(3146), concat("\"", wounded.getName(), "\"")));
    chooseCount(ui, count_, wounded.getNum(), [this](int count) { count_ = count; });
    // The id is kept as text because it becomes a key of the map. `count_` is read at the press,
    // so the last position of the slider is sent.
    ui.onTap("btn_sure", [this, onDone, id = concat(wounded.getId())] {
        RpcCode::onRequestDeleteCureSolderHandle(Value::map({{id, count_}}), onDone);
    });
}

} // namespace qv

/*
 * Lets the player fill a task's slots with heroes or soldiers and sends them to the server. slots_
 * is the shared state: press() changes it, then the slots and cards are redrawn from it, and
 * confirm() turns it into the request. A successful answer leads through accepted() to onClose(),
 * which tells the opener the outcome. For a newcomer, pointOn() moves an arrow along as the slots
 * fill.
 */
#include "client/modes/bounties/reward_offer_select_view.h"

#include "client/army/army.h"
#include "client/channel/rpc_slaves.h"
#include "client/kit/ways/city_ways.h"
#include "client/kit/ways/locks.h"
#include "client/modes/bounties/bounty_looks.h"
#include "client/modes/bounties/reward_offer_guide_view.h"
#include "client/modes/rpc_modes.h"
#include "client/player/game_user.h"
#include "client/rules/bounties.h"
#include "client/runtime/builders/icons.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/screen/layout.h"
#include "client/runtime/screen/node_tool.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/runtime/values/number_format.h"
#include "client/tables/config_help.h"
#include "engine/text/label.h"

#include <algorithm>

namespace qv
{

using ConfigHelp::getTipStr;
using UnitState = BountyUnit::State;

namespace
{

constexpr Color lacking{255, 96, 80};

/// A word across the card of a hero who cannot go; the kit's card knows those for home, bounty and death.
std::string_view wordFor(UnitState state)
{
    return state == UnitState::usedToday ? "xs_used_today" : state == UnitState::asleep ? "xs_asleep" : "";
}

/// A toast where only time helps, or the player's own choice; else the way to what does.
void explain(const BountyUnit& unit, const RewardTask& task)
{
    const bool isHero = task.isForHeroes;
    const std::string why = getTipStr(unit.hindrance(isHero));
    // Tested before the split into heroes and soldiers, as these states are explained alike for
    // both. press() deals with ready and dead units itself, so they do not get here.
    if (unit.state == UnitState::home || unit.state == UnitState::away || unit.state == UnitState::usedToday)
        TipLayer::play(why);
    else if (isHero)
        showLack(why, [] { openHeroList(); });
    else if (unit.state == UnitState::locked)
        showSoldierLock(unit.id);
    else if (unit.state == UnitState::tooWeak)
        showLack(why, goSolderLevelUpView);
    else
        showLack(
            formatText(why, task.soldier_num, unit.count), [] { goToSoldierProduction(); }, getTipStr(2934));
}

} // namespace

// The members are built in the order of their declaration: slots_ reads task_, since the argument
// has been moved from by then, and the cards read slots_ when they are filled. A need_num of 0
// still gives one slot.
RewardOfferSelectView::RewardOfferSelectView(std::string taskId, RewardTask task, Callback<bool> onClosed)
    : Dialog("xuanshang/Layer_RewardOffer_Select"),
      taskId_(std::move(taskId)),
      task_(std::move(task)),
      onClosed_(std::move(onClosed)),
      slots_(static_cast<size_t>(std::max<int64_t>(task_.need_num, 1))),
      cards_(ui, {.row = "xuanshang/Node_Bounty_Card"},
             std::bind_front(&RewardOfferSelectView::fillCard, this))
{
    showBountyTask(ui, task_);
    ui.setText("ttf_empty", getTipStr(task_.isForHeroes ? "xs_1011" : "xs_1012"));
    ui.onTap("btn_sure", [this] { confirm(); });
    showSlots();
    rebuild();
    for (const std::string_view event :
         {GameEvent::EVENT_HERO_RESURRECTION, GameEvent::EVENT_HERO_LIST_REFERSH})
        GameEvent::addEventListener(event, {this, &RewardOfferSelectView::rebuild});
    GameEvent::addEventListener(GameEvent::UPDATE_SERVERTIME, {this, &RewardOfferSelectView::closeWhenGone});
}

void RewardOfferSelectView::onEnter()
{
    Dialog::onEnter();
    // The first arrow waits half a second after the dialog enters; pointOn() takes its place from
    // the target just once, when the arrow is made.
    after(0.5, [this] { pointOn(); });
}

void RewardOfferSelectView::onClose()
{
    // Both are copied before the dialog closes, since closing may destroy this object. The opener
    // is told last, when the dialog is already closed.
    const Callback<bool> closed = onClosed_;
    const bool isAccepted = isAccepted_;
    Dialog::onClose();
    closed(isAccepted);
}

void RewardOfferSelectView::rebuild()
{
    constexpr size_t cardsInARow = 4;
    std::vector<BountyUnit> units = unitsFor(task_);
    ui.setVisible("lodge", units.size() <= cardsInARow); // else the cards need its place
    cards_.show(std::move(units));
}

void RewardOfferSelectView::fillCard(Ui& card, const BountyUnit& unit)
{
    // Units that are locked or not trained have no level worth showing, so theirs is hidden below.
    const bool isOwned = unit.state != UnitState::locked && unit.state != UnitState::notTrained;
    const NodeRef node = card.put(
        "unit", create<NodeIconView>(NodeIconView::Params{.id = unit.id,
                                                          .num = unit.count,
                                                          .level = unit.level,
                                                          .isHeroDie = unit.state == UnitState::dead,
                                                          .isHome = unit.state == UnitState::home,
                                                          .isRewardOffer = unit.state == UnitState::away}));
    NodeIconView& icon = *node.as<NodeIconView>();
    if (!isOwned)
        icon.hideLv();
    icon.setLockVisible(unit.state == UnitState::locked);
    // Dead heroes are not darkened: a tap on them does something, it offers their revival.
    if (unit.state != UnitState::ready && unit.state != UnitState::dead)
        icon.setDarkNode();
    if (unit.state == UnitState::tooWeak)
        icon.enements.child<Label>("level").setTextColor(lacking);
    // The count is shown in the warning colour because it is the reason why these soldiers cannot
    // go.
    if (unit.state == UnitState::tooFew || unit.state == UnitState::notTrained) {
        icon.enements.setVisible("num", true);
        icon.enements.setText("num", shopNum(unit.count));
        icon.enements.child<Label>("num").setTextColor(lacking);
    }
    if (const std::string_view word = wordFor(unit.state); !word.empty()) {
        // The card's resurrection label is borrowed for the word, which is set just for units used
        // today or asleep.
        icon.enements.setVisible("btn_resurrection", true);
        icon.enements.setText("ttf_res", getTipStr(word));
    }
    icon.setLightVisible(std::ranges::count(slots_, unit.id) > 0);
    // The unit is captured by value, so a later tap does not depend on the list entry this card
    // was filled from.
    card.onTap("unit", [this, unit] { press(unit); });
}

void RewardOfferSelectView::press(const BountyUnit& unit)
{
    // Looked up before the state is, so a chosen unit can be taken back whatever has become of it.
    // This also keeps an id from standing in two slots.
    const auto taken = std::ranges::find(slots_, unit.id);
    if (taken != slots_.end()) {
        *taken = 0;
    } else if (unit.state == UnitState::dead) {
        return offerRevival(ownPlayer().getHeroInfo(unit.id)->getBid());
    } else if (unit.state != UnitState::ready) {
        return explain(unit, task_);
    } else {
        // The first empty slot is filled; when there is none, the last one changes hands. Pressing
        // 9 turns {7, 0, 0} into {7, 9, 0}, and pressing 5 turns {7, 9, 4} into {7, 9, 5}.
        const auto free = std::ranges::find(slots_, 0);
        (free == slots_.end() ? slots_.back() : *free) = unit.id;
    }
    showSlots();
    cards_.refresh();
    after(0.2, [this] { pointOn(); });
}

std::unique_ptr<Node> RewardOfferSelectView::makeSlot(int64_t unitId)
{
    Ui slot = Layout::loadNode("xuanshang/Node_RewardOffer_HeroSoldier_Item");
    const BountyNeed need = BountyNeed::of(task_.need, task_.isForHeroes);
    // A hero task is open to all when it names no faction, a soldier task when it names no kinds.
    // An empty slot then shows no level or number.
    const bool isForAll = task_.isForHeroes ? !need.faction : need.kinds.empty();
    slot.setVisible("img_add", unitId == 0);
    slot.setVisible("nation", unitId == 0 && need.faction);
    slot.setVisible("ttf_level", unitId == 0 && !isForAll);
    slot.setVisible("ttf_num", unitId == 0 && !isForAll && !task_.isForHeroes);
    if (need.faction)
        setNationNodeIcon(slot.child("nation"), *need.faction);
    slot.setText("ttf_level", formatText(getTipStr(3119), need.lowestLevel));
    slot.setText("ttf_num", shopNum(task_.soldier_num));
    // A filled slot shows the number the task asks for, not how many the player owns.
    if (unitId != 0)
        slot.put("unit", create<NodeIconView>(NodeIconView::Params{
                             .id = unitId, .num = task_.soldier_num, .level = levelFor(task_, unitId)}));
    return slot.takeRoot();
}

void RewardOfferSelectView::showSlots()
{
    std::vector<std::unique_ptr<Node>> slots;
    for (const int64_t unit : slots_)
        slots.push_back(makeSlot(unit));
    layInRow(ui.child("units"), std::move(slots));
    // Just the picture changes: the button can still be tapped while slots are empty, and
    // confirm() then says what is lacking.
    ui.setPicture("btn_sure", isReady() ? "common_btn_new_single_1.png" : "common_btn_new_single_5.png");
}

bool RewardOfferSelectView::isReady() const { return std::ranges::count(slots_, 0) == 0; }

void RewardOfferSelectView::confirm()
{
    if (!isReady())
        return TipLayer::play(getTipStr("xs_1009"));
    Value units = Value::map();
    // Maps each id to the number sent: 1 for a hero, soldier_num for soldiers. Slots {101, 102}
    // with 50 soldiers each become {"101": 50, "102": 50}. As press() keeps ids apart, no entry
    // overwrites another.
    for (const int64_t unit : slots_)
        units.set(concat(unit), task_.isForHeroes ? 1 : task_.soldier_num);
    // The answer may come after the dialog has gone. The guide sign is saved in either case, but
    // the dialog is told just if it is still there.
    const auto done = [self = Ref<RewardOfferSelectView>(this)] {
        RpcCode::slaveGuideSign(record::Guidance::REWARDOFFGUIDESIGN, 1);
        if (self)
            self->accepted();
    };
    RpcCode::onAcceptRewardTask(taskId_, units, withSession(done));
}

void RewardOfferSelectView::accepted()
{
    // Set before closing, because onClose() passes this flag on to the opener.
    isAccepted_ = true;
    onClose();
}

void RewardOfferSelectView::closeWhenGone()
{
    // Checked at each server time event. The opener then hears false, as isAccepted_ has not been
    // set.
    if (RewardOfferModel::getInstance().getTaskInfo().contains(taskId_))
        return;
    TipLayer::play2(getTipStr("xs_gone"));
    onClose();
}

void RewardOfferSelectView::pointOn()
{
    // The old arrow goes first, even when no new one follows, so there is at most one.
    NodeTool::remove(pointer_);
    if (!isGuidedBounty())
        return;
    // While a slot is empty the arrow points at the first card, and with no card there is no
    // arrow. Once all are filled it moves to the button and needs no text.
    const NodeRef target = isReady() ? NodeRef(ui.child("btn_sure")) : NodeRef(cards_.view().row(0));
    if (target)
        pointer_ = add(create<RewardOfferGuideView>(
            RewardOfferGuideView::Step{.target = target, .text = isReady() ? "" : "xs_1035"}));
}

} // namespace qv

/*
 * The page where the player trains soldiers in one barracks: cards to add them, the queue, and the
 * buttons that speed it up or finish it. Edits go to queueEditor(), whose wood() already counts
 * those the server has not heard of; game events lead back to refresh(), which redraws everything
 * from the player, the model and the editor. A purchase of wood may have to wait for such a
 * refresh, with lacksWoodFor_ remembering the soldier meanwhile. During the tutor's lesson the
 * same refresh also moves the arrow that guides the player.
 */
#include "client/army/barracks/training_page.h"

#include "base/text.h"
#include "client/army/army.h"
#include "client/channel/rpc_city.h"
#include "client/events/events.h"
#include "client/guide/guide.h"
#include "client/kit/press_and_hold.h"
#include "client/kit/price_label.h"
#include "client/kit/training_troops_tip.h"
#include "client/kit/ways/locks.h"
#include "client/kit/ways/own_buildings.h"
#include "client/kit/ways/paying.h"
#include "client/player/create_soldier_model.h"
#include "client/player/game_user.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/navigation/city_commands.h"
#include "client/runtime/screen/layout.h"
#include "client/runtime/screen/node_tool.h"
#include "client/runtime/text/reading_side.h"
#include "client/tables/config_help.h"
#include "client/tables/config_items.h"
#include "client/tables/diamond_prices.h"
#include "engine/layout/timeline.h"
#include "engine/text/label.h"

#include <algorithm>

namespace qv
{

using ConfigHelp::getTipStr;

namespace
{

// The offer is priced for this fixed time, however long the queue is.
constexpr double speedUpSeconds = 3600;
constexpr Size cardRoom{141, 178};

bool isTutorsLesson()
{
    return guideController().isInGuide() && guideController().isInStep(GuideType::trainSoldiers);
}

int64_t freePopulation() { return ownPlayer().personMax() - ownPlayer().getPersonCurReal(); }

} // namespace

TrainingPage::TrainingPage(MapId barracks, Callback<> back)
    : ui_(Layout::loadNode("barracks/Node_Training")), barracks_(std::move(barracks))
{
    ui_.addTo(*this);
    createSoldierModel().setBid(barracks_);
    const auto unlocked = ownPlayer().getBuildByBid(barracks_)->getBuildLockSoldierList();
    const std::vector<int64_t> soldiers = ownPlayer().getAllSoldierListData();
    // The upper row takes the odd one: of 7 soldiers, 4 stand above and 3 below, and index 4
    // starts the second row. With no soldiers this is 0, but then the loop that divides by it does
    // not run.
    const size_t upperRow = (soldiers.size() + 1) / 2;
    for (size_t i = 0; i < soldiers.size(); ++i)
        addCard(soldiers[i], std::ranges::count(unlocked, soldiers[i]) > 0, i % upperRow, i / upperRow);
    strip_ = ui_.put("queue", create<QueueStrip>(barracks_, ui_.child("queue").size(), QueueStrip::Use::Edit))
                 .as<QueueStrip>();

    // Without a way back there is no return button.
    ui_.setVisible("btn_return", static_cast<bool>(back));
    ui_.onTap("btn_return", back);
    ui_.onTap("btn_speed", [this] { offerSpeedUp(); });
    ui_.onTap("btn_finish", [this] { finishNow(); });

    using namespace GameEvent;
    for (const std::string_view event :
         {EVENT_UPDATA_SOLDIER_CREATE_STATE, EVENT_UPDATE_PLAYER_SOLIDER, EVENT_QV_MAX_PERSON_CHANGE,
          EVENT_QV_WOOD_CHANGE, EVENT_QV_COIN_CHANGE, EVENT_QV_CREDITS_CHANGE})
        addEventListener(event, {this, &TrainingPage::refresh});
    // A held minus button goes with the strip that the finished soldier changes.
    addEventListener(EVENT_UPDATA_SOLDIER_CREATE_NEW_STATE, {this, [] { queueEditor().post(); }});
}

// The constructor sets neither the amounts nor the times; they are filled in here.
void TrainingPage::onEnter() { refresh(); }

// Rows count from the top while y grows upwards: column 1 of row 0 is centred at x 211.5, 89 below
// the upper edge. Only unlocked cards enter cards_, so the locked ones are neither checked for
// wood nor greeted, and a tap on them explains the lock instead.
void TrainingPage::addCard(int64_t soldierId, bool isUnlocked, size_t column, size_t row)
{
    Node& area = ui_.child("cards");
    const auto offerEnd = ActivityModel::getInstance().isSpecialHalfPay(soldierId);
    const int64_t level = ownPlayer().getSoldierLevel(soldierId);
    NodeIconView& card = area.add(create<NodeIconView>(
        NodeIconView::Params{.type = NodeIconView::s_3,
                             .id = soldierId,
                             .level = level,
                             .detailsFunc = {this, [soldierId] { openSoldierInfo(soldierId); }},
                             .isDaZhe = isUnlocked && offerEnd,
                             .dazhe_time = offerEnd.value_or(0)}));
    card.setName(concat("card_", soldierId));
    // greetTrained() ends its bounce at this same scale, so the two must be changed together.
    card.setScale(1.25f);
    card.setPosition((static_cast<float>(column) + 0.5f) * cardRoom.width,
                     area.height() - (static_cast<float>(row) + 0.5f) * cardRoom.height);
    if (!isUnlocked) {
        card.setDarkNode();
        card.setHideLv();
        const int64_t needed = barracksLevelFor(soldierId);
        Ui lock = Layout::loadNode("barracks/Node_Lock");
        lock.setText("ttf_level", formatText(getTipStr(3119), needed));
        lock.addTo(card);
        card.enements.onTap("btn", [this, needed] { showBuildingLock(barracks_, needed); });
        return;
    }
    card.getAndSetCostTtf(SoldierModel(soldierId, 0, level).getProductionWood());
    // Each step adds one soldier and the end of the press posts them, so a long press does not
    // post for each soldier.
    onPressAndHold(card, {.step = [this, soldierId] { return addSoldier(soldierId); },
                          .ended = [] { queueEditor().post(); }});
    cards_.push_back(&card);
}

// --- what the player does ------------------------------------------------------------------------

bool TrainingPage::addSoldier(int64_t soldierId)
{
    // Soldiers already in the queue count too, so a long press cannot go past the lesson's number.
    if (isTutorsLesson() && trainedForTutor() >= GuideType::soldiersToTrain)
        return false;
    if (freePopulation() < SoldierModel(soldierId).getTile()) {
        showPopulationLock();
        return false;
    }
    QueueEditor& editor = queueEditor();
    // Compared with the editor's wood, not the player's, which does not yet show edits still on
    // their way. With 500 in store and 300 spent by such edits, a soldier for 250 is refused. The
    // earlier edits are posted at once, since offerWood() waits until they are paid.
    if (woodForSoldier(soldierId) > editor.wood()) {
        lacksWoodFor_ = soldierId;
        editor.post();
        offerWood();
        return false;
    }
    // Must come before the edit, which shows at once and would make the queue look busy.
    if (!createSoldierModel().getSolderListqueueByBid(barracks_))
        editor.hold(barracks_);
    editor.edit(barracks_, {QueueEdit::Add, soldierId});
    // New soldiers join at the tail, which may be scrolled out of sight.
    strip_->showTail();
    return true;
}

/// Only when the queue so far is paid: until then the storage may seem too full for more.
void TrainingPage::offerWood()
{
    if (lacksWoodFor_ == 0 || queueEditor().wood() != ownPlayer().getWood())
        return;
    // Cleared before the shop opens, so that later refreshes do not offer the same purchase again.
    // If enough wood has come in meanwhile, the wish is dropped without an offer.
    const int64_t soldierId = std::exchange(lacksWoodFor_, 0);
    if (woodForSoldier(soldierId) <= ownPlayer().getWood())
        return;
    // No press ends here to post the soldier, so this does it itself.
    const auto bought = [this, soldierId] {
        addSoldier(soldierId);
        queueEditor().post();
    };
    goShopBuy({.kind = "wood", .need = woodForSoldier(soldierId), .onDone = {this, bought}});
}

void TrainingPage::offerSpeedUp()
{
    const auto buy = [this] {
        RpcCode::onRequestSpeedIncreaseHandle(barracks_, false, {this, &TrainingPage::spedUp});
    };
    showDialog<TrainingTroopsTip>(
        TrainingTroopsTip::Offer{.kind = TrainingTroopsTip::SpeedUpTraining,
                                 .diamonds = getDiamondsByNeedTime(speedUpSeconds, "TrainingSpeed"),
                                 .func = {this, buy}});
}

void TrainingPage::spedUp()
{
    refresh();
    dispatchFEA(CityCommand::CloseMenu, barracks_); // builds an open one anew
}

// Uses the model's queue, which has new edits at once, so the price also covers soldiers the
// server has not heard of.
int64_t TrainingPage::finishPrice() const
{
    if (isTutorsLesson())
        return 0; // she pays
    const int64_t seconds = createSoldierModel().getProduceSoldierListTotalTime(barracks_);
    return getDiamondsByNeedTime(static_cast<double>(seconds), "trainSoldier");
}

// The price is worked out anew at the tap, as the time left has gone on falling since the label
// was written.
void TrainingPage::finishNow()
{
    if (hasDiamonds(finishPrice()))
        queueEditor().finishNow(barracks_);
}

// --- what he sees --------------------------------------------------------------------------------

void TrainingPage::refresh()
{
    const GameUser& player = ownPlayer();
    // The editor's wood makes the number fall with each soldier added, before the server answers.
    ui_.setNumber("wood/ttf_value", queueEditor().wood());
    ui_.setNumber("coin/ttf_value", player.getCoin());
    ui_.setText("person/ttf_value", concat(player.getPersonCurReal(), "/", player.personMax()));
    strip_->refresh();
    showCards();
    greetTrained();
    showTimes();
    // After showTimes(), which would otherwise bring back the idle text that the lesson hides.
    showTutorial();
    // Tried at every refresh, because a change of wood is what tells that the earlier edits are
    // paid.
    offerWood();
}

void TrainingPage::showCards()
{
    const int64_t wood = queueEditor().wood(), room = freePopulation();
    for (const auto& card : cards_) {
        // In spite of its name, the call gets true when the wood falls short.
        card->setCostEnought(woodForSoldier(card->getId()) > wood);
        card->enements.setVisible("make", SoldierModel(card->getId()).getTile() > room);
    }
}

// A card bounces when the player has more of its soldier than at the last call. The first call
// only notes the number, as try_emplace() stores the count it is then compared with; a loss is
// noted without a bounce, so 10, 13, 9 bounces once.
void TrainingPage::greetTrained()
{
    for (const auto& card : cards_) {
        const int64_t count = ownPlayer().getSoldierNum(card->getId());
        const auto [known, isNew] = soldiers_.try_emplace(card->getId(), count);
        if (std::exchange(known->second, count) >= count)
            continue;
        card->run(action::sequence(action::scaleTo(0.1, 1.45f), action::scaleTo(0.3, 1.25f, ease::backOut)));
    }
}

void TrainingPage::showTimes()
{
    const bool trains = createSoldierModel().getSolderListqueueByBid(barracks_);
    ui_.setVisible("ttf_idle", !trains);
    ui_.setText("total/ttf_value",
                durationText(createSoldierModel().getProduceSoldierListTotalTime(barracks_)));
    letRing(ui_.child("total/icon"), trains);

    auto& price = ui_.child<Label>("ttf_cost");
    ui_.setVisible("btn_finish", trains);
    // A price of 0, as in the lesson, is shown as a text instead of a number.
    if (finishPrice() > 0)
        ui_.setNumber("ttf_cost", finishPrice());
    else
        ui_.setText("ttf_cost", getTipStr("cage_yindao_1003"));
    showAffordable(price, finishPrice() <= ownPlayer().getCredits());
    // Has to follow the new text, since that changes the width of the label to be centred with its
    // icon.
    lineUp({ui_.child("icon_cost"), price}, {ui_.child("btn_finish").width() / 2, price.position().y}, 4);

    const auto barracks = ownPlayer().getBuildByBid(barracks_);
    // The building may be missing here; it then counts as not sped up.
    const int64_t fastFor = barracks ? barracks->speedingTime() : 0;
    ui_.setVisible("speed", fastFor > 0);
    ui_.setText("speed/ttf_value", durationText(fastFor));
    ui_.setVisible("btn_speed", fastFor <= 0 && !guideController().isInGuide());
}

/// With those who are still in the queue.
int64_t TrainingPage::trainedForTutor() const
{
    // The model's list starts with the head, so only the entry in training is added, not those
    // behind it.
    const Batches& queue = createSoldierModel().getSoldierList(barracks_);
    return ownPlayer().guideHaveSoldierNum + (queue.empty() ? 0 : queue.front().count);
}

void TrainingPage::showTutorial()
{
    if (!isTutorsLesson() || cards_.empty())
        return;
    GuideController& guide = guideController();
    const int64_t count = trainedForTutor();
    // The second condition asks for somebody in the queue. With an empty one both numbers are
    // equal, and an arrow at the finish button would point to nothing that can be finished.
    const bool isEnough = count >= GuideType::soldiersToTrain && count > ownPlayer().guideHaveSoldierNum;
    ui_.setText("ttf_count", concat(count, "/", GuideType::soldiersToTrain));
    const Arrow due = isEnough ? Arrow::AtFinish : count == 0 ? Arrow::Hand : Arrow::AtCard;
    ui_.setVisible("hint", due != Arrow::AtFinish);
    ui_.setVisible("ttf_idle", false);
    // Refreshes are frequent, so the hand and arrow are replaced only when the stage changes;
    // otherwise their movement would start over each time.
    if (std::exchange(arrow_, due) == due)
        return;
    NodeTool::remove(hand_);
    if (due == Arrow::Hand) {
        guide.removeGuideArrow();
        LoadedLayout hand = Layout::loadNode("guide/Node_Guide_Hand");
        hand.timeline().play(Loop::Yes);
        hand_ = hand.addTo(*this);
        hand_->setName("tapping_hand");
        hand_->setPosition(toLocal(cards_.front()->worldBox().center()));
        return;
    }
    const auto above = [this](const Node& node) {
        return toLocal(node.toWorld({node.width() / 2, node.height() * 0.7f}));
    };
    // Made at the first card even when it is due at the finish button, because it then flies there
    // along a curve.
    GuideArrow arrow{.node = this, .pos = above(*cards_.front()), .step = {GuideType::trainSoldiers}};
    if (due == Arrow::AtFinish)
        arrow.LightNode = ui_.child("btn_finish");
    // Both points are taken before the arrow is moved into addArrow(), after which its fields must
    // not be read.
    const Point from = arrow.pos, to = above(ui_.child("btn_finish"));
    if (const NodeRef sign = guide.addArrow(std::move(arrow)); sign && due == Arrow::AtFinish)
        sign->run(action::moveOnCurve(0.8, from + Point{300, 60}, to + Point{0, 300}, to, ease::sineInOut));
}

} // namespace qv

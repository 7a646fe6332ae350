/*
 * Lets the player give soldiers to one request and keeps the display ahead of the server. A press
 * runs give, which counts soldiers into pending_; when it ends, send moves one kind into sent_ and
 * posts it. answered takes over the server's figures, and ended clears sent_ and sends the next
 * kind. Stock, limits and the request's progress are always worked out from the last known state
 * plus pending_ and sent_, so nothing has to be undone when a gift fails. heard brings in changes
 * to the request from elsewhere.
 */
#include "client/social/chat/chat_country_donate_soldier.h"

#include "client/kit/icons/node_icon_view.h"
#include "client/kit/press_and_hold.h"
#include "client/player/game_user.h"
#include "client/rules/figure.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/screen/layout.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/social/chat/soldier_card.h"
#include "client/social/rpc_chat.h"
#include "client/tables/config_help.h"

#include <algorithm>

namespace qv
{

using ConfigHelp::getTipStr;
using Gift = SoldierRequest::Gift;

namespace
{

int64_t countIn(const std::map<int64_t, int64_t>& counts, int64_t soldier)
{
    // A lookup with find, since a kind without an entry counts as 0 and operator[] cannot be used
    // on a const map.
    const auto found = counts.find(soldier);
    return found == counts.end() ? 0 : found->second;
}

} // namespace

ChatCountryDonateSoldier::ChatCountryDonateSoldier(const ChatRow& row, const Value& answer)
    : PopUpBaseMask({.swallow = true, .alpha = 0.3f}),
      ui(Layout::loadLayer("chat/Node_Country_Donate_Soldier")),
      id_(row.first.requestId()),
      request_(*row.request),
      levelLimit_(row.first.levelLimitKey()),
      share_(figureOf(answer["cur_num"])),
      mostShare_(figureOf(answer["max_num"]))
{
    ui.addTo(*this);
    node_bg = ui.child("bg");
    GameEvent::addEventListener(GameEvent::EVENT_UPDATE_DONATE_CHANGE,
                                {this, [this](const Event& event) { heard(event["chatList"]); }});
    // When an answer was lost, the record comes without one.
    for (const std::string_view event :
         {GameEvent::EVENT_UPDATA_SOLDIER_NUMS_STATE, GameEvent::EVENT_UPDATE_PLAYER_SOLIDER})
        GameEvent::addEventListener(event, {this, &ChatCountryDonateSoldier::showStock});
    showGiven(answer["soldier"]);
    showStock();
}

void ChatCountryDonateSoldier::refreshPos(Point pos)
{
    constexpr float margin = 10;
    Node& panel = ui.child("bg");
    const float half = panel.height() / 2 + margin;
    // Keeps the whole panel on the screen: with a height of 640 and a panel of 300, half is 160
    // and the middle stays within 160 to 480. For a panel too tall to fit, both bounds become
    // height() / 2, as std::clamp needs a lower bound that is not above the upper one. The arrow
    // below still takes the unclamped pos.y.
    const float middle =
        std::clamp(pos.y, std::min(half, height() / 2), std::max(height() - half, height() / 2));
    panel.setPosition(pos.x - 24, middle);
    ui.child("arrows").setPosition(pos.x - 12, pos.y);
}

void ChatCountryDonateSoldier::tellIfFull() const
{
    if (share_ >= mostShare_)
        GameEvent::dispatchEvent(GameEvent::DONATE_NUM_MAX_MOVE_ITEM, Value::map({{"info_id", id_}}));
}

// --- what it shows ---------------------------------------------------------------------------------

void ChatCountryDonateSoldier::showStock()
{
    // The bonus and the request's level limit both go into giftLevel, so the level on a card is
    // the one the gift counts with, not simply the soldier's own.
    const auto bonus = static_cast<int64_t>(ownPlayer().technologyEffect(soldierTechnologyId));
    std::vector<Soldiers> stock;
    for (const auto& [id, soldier] : ownPlayer().getSoldiers())
        if (soldier.getNum() > 0)
            stock.push_back({id, soldier.getNum(), giftLevel(id, soldier.getLevel(), bonus, levelLimit_)});
    stock_.show(std::move(stock));
    showNumbers();
}

void ChatCountryDonateSoldier::showGiven(const Value& soldiers)
{
    std::vector<Soldiers> given;
    for (const Value& group : soldiers.items())
        given.push_back({group[0].toInt(), figureOf(group[1]), figureOf(group[2])});
    given_.show(std::move(given));
}

void ChatCountryDonateSoldier::showNumbers()
{
    // Soldiers not yet confirmed count into his share at once; the min keeps the figure from
    // passing the limit on display.
    ui.setText("ttf1", concat(getTipStr("state_1074"), " ", std::min(share_ + ownGifts(), mostShare_), "/",
                              mostShare_));
    ui.setText("ttf4",
               concat(getTipStr(3080), getTipStr(3180), " ", afterOwnGifts().donated, "/", request_.wanted));
}

void ChatCountryDonateSoldier::fillStock(Ui& cell, const Soldiers& soldiers)
{
    const NodeRef card = cell.put("unit", createSoldierCard({soldiers.id, leftOf(soldiers), soldiers.level}));
    card->setName(concat("own_", soldiers.id));
    card->setGrey(judge(soldiers) == Gift::welcome ? Grey::None : Grey::Tree);
    onPressAndHold(
        cell.child("unit"),
        {.delay = 1, .step = [this, soldiers] { return give(soldiers); }, .ended = [this] { send(); }});
}

void ChatCountryDonateSoldier::fillGiven(Ui& cell, const Soldiers& soldiers)
{
    cell.put("unit", createSoldierCard({soldiers.id, soldiers.count, soldiers.level}));
}

// --- what he gives --------------------------------------------------------------------------------------

int64_t ChatCountryDonateSoldier::leftOf(const Soldiers& soldiers) const
{
    // With 10 in stock, 2 pending and 3 sent, 5 are left. The player's own record is not touched.
    return soldiers.count - countIn(pending_, soldiers.id) - countIn(sent_, soldiers.id);
}

int64_t ChatCountryDonateSoldier::ownGifts() const
{
    int64_t sum = 0;
    for (const Counts* gifts : {&pending_, &sent_})
        for (const auto& [soldier, count] : *gifts)
            sum += count;
    return sum;
}

// Replays his unconfirmed gifts on a copy, one soldier at a time, through the same take that
// answered uses. request_ itself stays as last confirmed.
SoldierRequest ChatCountryDonateSoldier::afterOwnGifts() const
{
    SoldierRequest request = request_;
    for (const Counts* gifts : {&sent_, &pending_})
        for (const auto& [soldier, count] : *gifts)
            for (int64_t i = 0; i < count; ++i)
                request.take(soldier);
    return request;
}

// His own share is tested first: once it is full, no kind is welcome, whatever the request still
// lacks.
Gift ChatCountryDonateSoldier::judge(const Soldiers& soldiers) const
{
    return share_ + ownGifts() >= mostShare_ ? Gift::notWanted
                                             : afterOwnGifts().judge(soldiers.id, soldiers.level);
}

// One step of a press, returning whether a soldier was added. It judges anew each time, because
// the step before may have filled the request or his share.
bool ChatCountryDonateSoldier::give(const Soldiers& soldiers)
{
    const Gift gift = judge(soldiers);
    if (gift != Gift::welcome) {
        if (ownGifts() == 0) // else he has just given the last that fits
            TipLayer::code(gift == Gift::tooLarge ? "3346" : "state_1041");
        return false;
    }
    if (leftOf(soldiers) <= 0)
        return false;
    ++pending_[soldiers.id];
    stock_.refresh();
    showNumbers();
    return true;
}

/// One kind at a time; the others follow when that has ended.
void ChatCountryDonateSoldier::send()
{
    if (!sent_.empty() || pending_.empty())
        return;
    // extract moves the whole entry, lowest id first, so sent_ holds one kind at most. Soldiers of
    // that kind given while it is on its way start a new entry in pending_.
    sent_.insert(pending_.extract(pending_.begin()));
    // Reset before the call, so that afterwards it tells whether heard has run since this sending.
    isNewer_ = false;
    RpcCode::onDonateSoldiersHandle(id_, sent_, {this, &ChatCountryDonateSoldier::answered},
                                    {this, &ChatCountryDonateSoldier::ended});
}

void ChatCountryDonateSoldier::answered(const Value& answer)
{
    share_ = figureOf(answer["cur_num"]);
    // Without news since sending, the gift is booked into request_ here. After news, request_
    // stays as the server told it, so the gift is not taken on top of those figures.
    if (!isNewer_)
        for (const auto& [soldier, count] : sent_)
            for (int64_t i = 0; i < count; ++i)
                request_.take(soldier);
    // The new share_ replaces these soldiers; left in sent_, they would count a second time in
    // ownGifts.
    sent_.clear();
    showGiven(answer["soldier"]);
}

// Clears sent_ even when answered did not run, which puts the soldiers back into the stock. This
// must come before send, which does nothing while sent_ is filled. The panel closes only if the
// request has nothing open and no further kind has just left.
void ChatCountryDonateSoldier::ended()
{
    sent_.clear();
    showStock();
    send();
    if (request_.open() == 0 && sent_.empty())
        return onClose();
    tellIfFull();
}

// `change` holds the request's id at 0, the donated total at 2 and, sometimes, the needs at 3.
// Without a map there the known needs stay.
void ChatCountryDonateSoldier::heard(const Value& change)
{
    if (checkint(change[0]) != id_)
        return;
    isNewer_ = true;
    request_.donated = figureOf(change[2]);
    if (change[3].isMap())
        request_.needs = SoldierRequest::readNeeds(change[3]);
    showStock();
}

} // namespace qv

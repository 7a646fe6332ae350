/*
 * Keeps the offers and VIP cards as they came and judges them against SERVERTIME() at the moment
 * of reading. An offer or card therefore runs out without any call here, and no event marks that
 * moment. The setters for offers announce even when the value passed is none and the old one
 * stays.
 */
#include "client/player/record/offers.h"

#include "client/player/game_user.h"
#include "client/rules/figure.h"
#include "client/runtime/events/game_event_names.h"
#include "client/runtime/session/globals.h"

namespace qv::record
{

namespace
{
constexpr int64_t withoutEnd = -1;

Value withSecondsLeft(Value card)
{
    // The card is a copy, so `cd` never enters the stored one. An end of 1000 read at 940 gives
    // 60, and a card that has ended gives a negative number.
    if (card.has("vip_end"))
        card.set("cd", figureOf(card["vip_end"]) - SERVERTIME());
    return card;
}

// Zero means there is no card, so nothing can run out. An end of 1000 at 950 is within 60 seconds,
// but not within 50.
bool endsWithin(int64_t end, int64_t seconds) { return end != 0 && end - SERVERTIME() < seconds; }
} // namespace

Value Offers::getFirstRecharge() const
{
    const Value& limits = first_recharge_["awards"]["level_limit"];
    const int64_t level = user().getMainCityBuildLevel();
    // Both limits belong to the range: for [3, 8], level 8 has the offer and 9 does not. With
    // fewer than two limits there is no offer.
    const bool isOffered =
        limits.items().size() >= 2 && level >= checkint(limits[0]) && level <= checkint(limits[1]);
    return isOffered ? first_recharge_ : Value();
}

void Offers::setFirstRecharge(const Value& offer)
{
    if (!offer.isNone())
        first_recharge_ = offer;
    announce(GameEvent::EVENT_FIRST_CHARGE);
}

void Offers::setPlayerGiftCart(const Value& packs)
{
    if (!packs.isNone())
        player_gift_cart_ = Value::list(packs.items());
    announce(GameEvent::EVENT_FIRST_CHARGE);
}

void Offers::setPlayerGiftCartNullByIndex(size_t index)
{
    // The place is emptied, not removed, so the indexes of later packs stay valid.
    Value::Items packs = player_gift_cart_.items();
    if (index < packs.size())
        packs[index] = {};
    setPlayerGiftCart(Value::list(std::move(packs)));
}

int64_t Offers::getGiftBagTotalNum() const
{
    int64_t count = getFirstRecharge().isNone() ? 0 : 1;
    for (const Value& pack : player_gift_cart_.items()) // one that is sold leaves its place empty
        if (const int64_t end = checkint(pack["end_time"]); end == withoutEnd || end > SERVERTIME())
            ++count;
    return count;
}

Value Offers::getVipData() const { return withSecondsLeft(vip_); }

Value Offers::getVip1Data() const { return withSecondsLeft(vip1_); }

void Offers::setVipData(const Value& card, bool silent)
{
    vip_ = card;
    if (!silent)
        announce(GameEvent::GAME_QV_EVENT_VIP_UPDATE);
}

void Offers::setVip1Data(const Value& card, bool silent)
{
    vip1_ = card;
    if (!silent)
        announce(GameEvent::GAME_QV_EVENT_VIP_UPDATE);
}

bool Offers::isVipDisappearWithTime(int64_t seconds) const { return endsWithin(getVipTime(), seconds); }

bool Offers::isVip1DisappearWithTime(int64_t seconds) const { return endsWithin(getVip1Time(), seconds); }

bool Offers::isOpenVip() const { return getVipTime() > SERVERTIME() || getVip1Time() > SERVERTIME(); }

} // namespace qv::record

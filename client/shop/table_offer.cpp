/*
 * Builds an offer from the game's own tables instead of a server record, and shows it as a card.
 * readTableOffer() joins a shop row with the items of its gift row, and reckons the end from the
 * start date and the duration in hours. ShopItemHomeView draws the result, and a tap opens the
 * dialog for diamonds or starts a payment in money.
 */
#include "client/shop/table_offer.h"

#include "base/text.h"
#include "client/player/game_user.h"
#include "client/runtime/screen/layout.h"
#include "client/runtime/values/time_format.h"
#include "client/shop/gift_card.h"
#include "client/shop/offer_dialogs.h"
#include "client/tables/config_help.h"
#include "client/tables/current.h"
#include "client/tables/rows/gift_row.h"
#include "client/tables/rows/gift_shop_row.h"

#include <chrono>

namespace qv
{

namespace
{

/// "2020/4/30", in the time zone of the device.
int64_t noonOf(const std::string& date)
{
    const std::vector<std::string> parts = split(date, '/');
    // Without three parts the start is 0, so the duration is counted from the beginning of 1970.
    if (parts.size() != 3)
        return 0;
    const std::chrono::year_month_day day{std::chrono::year(static_cast<int>(checkint(parts[0]))),
                                          std::chrono::month(static_cast<unsigned>(checkint(parts[1]))),
                                          std::chrono::day(static_cast<unsigned>(checkint(parts[2])))};
    // Noon in UTC: 2020/4/30 is day 18382, which gives 1588248000.
    const int64_t noon = std::chrono::sys_days(day).time_since_epoch().count() * 86400 + 43200;
    const int64_t zone = checkint(localTimeText(noon, "%z")); // "+0130"
    // The offset is written as hours and minutes: 130 is 1 * 60 + 30 = 90 minutes, so local noon
    // comes 5400 seconds before noon in UTC. West of it both parts are negative, and the same sum
    // holds.
    return noon - (zone / 100 * 60 + zone % 100) * 60;
}

} // namespace

ShopOffer readTableOffer(int64_t id, int64_t mainCity)
{
    const GiftShopRow& row = tableOf<GiftShopRow>().at(id);
    ShopOffer offer{.id = id,
                    .name = formatText(ConfigHelp::getTipStr(row.name), mainCity),
                    .slogan = ConfigHelp::getTipStr(row.slogan),
                    .items = tableOf<GiftRow>().at(checkint(row.gift_id)).items,
                    .endTime = noonOf(row.begin_time) + row.duration_time * 3600,
                    .isForDiamonds = row.method == "credits"};
    if (offer.isForDiamonds) {
        offer.diamonds = static_cast<int64_t>(row.price);
        offer.diamondsBefore = row.price_tier;
    } else {
        offer.money = {"$", row.price};
    }
    return offer;
}

ShopItemHomeView::ShopItemHomeView(int64_t id)
{
    const ShopOffer offer = readTableOffer(id, ownPlayer().getMainCityBuildLevel());
    Ui card = Layout::loadNode(giftCardLayout);
    // The node takes the size of its card, so that whoever places it can reckon with its true
    // bounds.
    setSize(card.root().width(), card.root().height());
    setAnchor(0.5f, 0.5f);
    card.root().setAnchor(0.5f, 0.5f);
    card.addTo(*this).setPosition(area().center());
    fillGiftCard(card, cardOf(offer, ""));
    // The offer is copied into the handler, since the local one ends with the constructor.
    card.onTap("bg",
               [offer] { offer.isForDiamonds ? void(showDialog<ShopViewPack>(offer)) : payForPack(offer); });
}

} // namespace qv

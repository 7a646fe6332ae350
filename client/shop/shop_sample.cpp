/*
 * Registers samples by name, each of which opens one window of the shop. Those that open the shop,
 * the gift packs or the personal offer draw on the player's record, while the purchase dialogs
 * mostly get goods made up here, chosen to show one state each: free, discounted, bought, short of
 * keys.
 */
#include "app/samples/sample.h"
#include "client/player/game_user.h"
#include "client/runtime/session/globals.h"
#include "client/shop/buy_dialog.h"
#include "client/shop/offer_dialogs.h"
#include "client/shop/shop.h"
#include "client/shop/table_offer.h"

namespace qv
{

namespace
{

// Takes the first `count` of the eight things below, so `count` must lie between 0 and 8. Three
// give coins, item 59224 and credits.
ShopOffer packOf(int count)
{
    const Awards things = {{"coin", 250000},      {59224, 10}, {"credits", 1000}, {50106, 20},
                           {"box_key_gold", 100}, {51306, 3},  {56201, 5},        {"wood", 250000}};
    // The end is counted from the server's time at each call, so the offer is still running
    // whenever its sample is opened.
    return {.id = 1,
            .name = "Wilhelmina's Most Precious Treasure",
            .slogan = "The best #value1#value!",
            .items = Awards(things.begin(), things.begin() + count),
            .bought = 1,
            .limit = 3,
            .endTime = SERVERTIME() + 90000,
            .isForDiamonds = true,
            .diamonds = 900,
            .diamondsBefore = 1500};
}

const Sample gifts("shop", [] { openShop(); });
const Sample daily("shop_daily", [] { openShop("dailyGift"); });
const Sample chests("shop_chests", [] { openShop("boxes"); });
const Sample diamonds("shop_diamonds", [] { openShop("recharge"); });
const Sample resources("shop_resources", [] { openShop("resource"); });
const Sample vip("shop_vip", [] { openShop("vip"); });

const Sample goods("shop_buy", [] {
    showDialog<ShopViewDaily>("dailyGift",
                              ShopGoods{.item = 50106, .count = 10, .price = 80, .priceBefore = 100});
});
// Without a price the goods count as free, which gives the dialog its other look.
const Sample freeGoods("shop_buy_free",
                       [] { showDialog<ShopViewDaily>("dailyGift", ShopGoods{.item = 59224, .count = 1}); });
// Two goods in one slot: the first is already bought, the second has a long price and an old one
// beside it.
const Sample two("shop_buy_two", [] {
    showDialog<ShopViewDailyExp>(
        "dailyGift", DailySlot{.goods = {{.item = 59239, .count = 3, .price = 90, .isBought = true},
                                         {.item = 59240, .count = 3, .price = 12000, .priceBefore = 15000}}});
});
const Sample chest("shop_buy_chest", [] {
    showDialog<ShopViewBoxes>(ChestOffer{.chest = 59952, .price = 180, .keysNeeded = 100}, "");
});
// Differs from the sample before mainly in the keys needed, 50000 instead of 100, so that the
// player's keys fall short.
const Sample chestShort("shop_buy_chest_short", [] {
    showDialog<ShopViewBoxes>(ChestOffer{.chest = 59951, .price = 1800, .keysNeeded = 50000}, "");
});
const Sample wood("shop_buy_wood", [] { showDialog<StoreResourcesPopup>("wood_50", 125000, 340); });
const Sample pack("shop_buy_pack", [] { showDialog<ShopViewPack>(packOf(3)); });
const Sample fullPack("shop_buy_pack_full", [] { showDialog<ShopViewPack>(packOf(8)); });
// Turns the pack into one for money, so that the dialog shows 49.99 for the pack beside 1000
// diamonds for the worker alone.
const Sample worker("shop_buy_worker", [] {
    ShopOffer offer = packOf(2);
    offer.isForDiamonds = false;
    offer.money = {"$", 49.99};
    showDialog<ShopViewWorker>(offer, 1000);
});
// No pack, as when the shop finds no builder's offer among the gifts.
const Sample workerAlone("shop_buy_worker_alone", [] { showDialog<ShopViewWorker>(std::nullopt, 100000); });
const Sample chances("shop_chances", [] { showDialog<ShopBoxProbabilityView>(); });

const Sample many("shop_buy_many",
                  [] { openPurchase({.itemId = 50106, .maxNum = 10, .price = 40, .firstNum = 3}, {}); });
// Takes the first entry of the player's own offers, so his record must hold at least one.
const Sample personal("shop_personal",
                      [] { openPersonalOffer({.record = ownPlayer().getPlayerGiftCart()[0]}); });
// Gives the card a background to stand on, as it is a plain node and no dialog.
class TableOffer : public Dialog
{
public:
    TableOffer() : Dialog("shop/Layer_Personal_Offer") { ui.put("bg", create<ShopItemHomeView>(1)); }
};
const Sample fromTables("shop_table_offer", [] { showDialog<TableOffer>(); });

const Sample packs("gift_packs", [] { openGiftPacks(); });
// Writes the changed state into the player's record, where it stays: samples opened afterwards see
// the present as ready too.
const Sample present("gift_packs_ready", [] {
    Value offer = ownPlayer().getFirstRecharge();
    offer.set("state", 1);
    ownPlayer().setFirstRecharge(offer);
    openGiftPacks();
});

} // namespace

} // namespace qv

/*
 * Plays through the item windows against a scripted server and checks what the player sees, owns
 * and pays. A test first sets the stock with `own`, opens a window, then drives it with `play`
 * commands and compares texts, holdings and the number of finished deeds. Scripted failures are
 * always set up before the tap that sends the request. Waits between the steps give answers and
 * windows time to arrive.
 */
#include "base/text.h"
#include "client/channel/codec/command_codes.h"
#include "client/channel/rpc_account.h"
#include "client/kit/items/insufficient_resources_view.h"
#include "client/kit/items/item_count_view.h"
#include "client/kit/items/item_popup_view.h"
#include "client/kit/training_troops_tip.h"
#include "client/kit/ways/paying.h"
#include "client/player/game_user.h"
#include "client/runtime/screen/scene_base.h"
#include "client/shop/shop.h"
#include "client/tables/diamond_prices.h"
#include "tests/game_fixture.h"

using namespace qv;

namespace
{
// Each test case gets a fresh fixture, so `done` starts at 0 and counts only the deeds of that
// case.
struct ItemsGame : GameFixture {
    int done = 0;
    Callback<> deed = withSession([this] { ++done; });

    /// On the server, and so in the client.
    void own(std::string_view fields)
    {
        // The fields are pasted between the braces as they are, so callers write quoted JSON keys,
        // separated by commas and without a trailing one.
        play({concat("server {\"set\": {", fields, "}}")});
        // Setting the server's values alone leaves the client with its old ones; this request
        // fetches them, and the wait lets the answer come in.
        RpcCode::getUsersInfo(false);
        play({"wait 0.3"});
    }
    void offer(TrainingTroopsTip::Offer offer)
    {
        // The offer is a copy, so putting the counting callback into it leaves the caller's own
        // untouched.
        offer.func = deed;
        showDialog<TrainingTroopsTip>(offer);
        play({"wait 0.6"});
    }
};
} // namespace

TEST_CASE_FIXTURE(ItemsGame, "missing coins are bought for their price; a refusal costs nothing")
{
    own(R"("coin": 100, "credits": 500)");
    // `need` is the total the player must have, not the amount to buy: with 100 coins in hand, a
    // need of 1100 buys 1000.
    const auto lack = [&](int64_t need) {
        goShopBuy({.kind = "coin", .need = need, .onDone = deed});
        play({"wait 0.3"});
    };
    lack(1100);
    // The refusal is meant for the next purchase only; the same tap succeeds in the second round.
    play({R"(server {"fail": ["ACT_BUY_COIN_CODE", "fcec0303"]})", "tap btn_sure", "wait 0.5"});
    CHECK(done == 0);
    lack(1100);
    play({"tap btn_sure", "wait 0.5", "gone TrainingTroopsTip 0"});
    CHECK(done == 1);
    CHECK(ownPlayer().getCoin() == 1100);
    // The price is that of the 1000 missing coins, and it is taken once although two attempts were
    // made.
    CHECK(ownPlayer().getCredits() == 500 - getDiamondsByNeedTime(1000, "coin"));

    // A need equal to the store's limit still opens the offer; one coin more cannot be stored, so
    // a text appears in its place.
    lack(ownPlayer().getGoldLimit());
    play({"tap btn_close"});
    lack(ownPlayer().getGoldLimit() + 1);
    play({"gone TrainingTroopsTip 0", "expect text is too full"});
}

TEST_CASE_FIXTURE(ItemsGame, "diamonds count at the moment of the press, and an hourglass needs none")
{
    own(R"("credits": 40, "items.50003": 0)");
    offer({.kind = TrainingTroopsTip::ReviveHero});
    CHECK(textOf("btn_sure/num") == "40");
    // The stock changes while the offer is open. With 39 diamonds against a price of 40 the press
    // must end in a question, although the offer was opened when the player could pay.
    own(R"("credits": 39, "items.50003": 1)");
    play({"tap btn_sure", "until AlertYesNo 1", "key back"});
    CHECK(done == 0);

    // A newly opened offer sees the hourglass and shows 1, the number of hourglasses, in place of
    // the 40 diamonds.
    offer({.kind = TrainingTroopsTip::ReviveHero});
    CHECK(textOf("btn_sure/num") == "1");
    play({"tap btn_sure"});
    CHECK(done == 1);
}

TEST_CASE_FIXTURE(ItemsGame,
                  "every quick tap on a count is heard, and the picture tells what a purchase brings")
{
    // Four taps without a wait between them take the count from 6 to 2, and with 5 pieces in a
    // pack the picture then says x10.
    openPurchase({.itemId = 50106, .maxNum = 10, .price = 40, .firstNum = 6, .packSize = 5}, {});
    play({"until btn_reduce", "wait 0.5", "tap btn_reduce", "tap btn_reduce", "tap btn_reduce",
          "tap btn_reduce"});
    CHECK(textOf("ttf_count") == "2/10");
    CHECK(textOf("ttf_times") == "x10");
}

TEST_CASE_FIXTURE(ItemsGame, "packs that overflow the stores are opened only after a yes")
{
    // Only 6000 coins still fit, which three packs exceed. Refusing keeps all three packs;
    // agreeing uses them up and fills the coins just to the limit, so the surplus is lost.
    own(concat(R"("items.50068": 3, "coin": )", ownPlayer().getGoldLimit() - 6000));
    ItemPopupView::show(50068, {.func = deed, .isUse = true});
    play({"wait 0.3", "tap btn_batch", "until AlertYesNo 1", "wait 0.6", "tap btn_cancel", "wait 0.6"});
    CHECK(ownPlayer().getItemNum(50068) == 3);
    CHECK(done == 0);
    play({"tap btn_batch", "until AlertYesNo 1", "wait 0.6", "tap btn_sure", "gone ItemPopupView 1"});
    CHECK(ownPlayer().getItemNum(50068) == 0);
    CHECK(ownPlayer().getCoin() == ownPlayer().getGoldLimit());
    CHECK(done == 1);
    CHECK(runningView()->isNotPop());
}

TEST_CASE_FIXTURE(ItemsGame, "cards and hourglasses are used from the pack, and only from there")
{
    own(R"("items.50077": 1, "items.50000": 1)");
    // Without options `isUse` is false, so neither the use button nor the search button may appear
    // even though the player owns the card.
    ItemPopupView::show(50077);
    play({"wait 0.3", "gone btn_use 0", "gone btn_search 0", "key back"});
    for (const int item : {50077, 50000}) {
        ItemPopupView::show(item, {.func = deed, .isUse = true});
        play({"wait 0.6", "gone btn_batch 0", "tap btn_use", "gone ItemPopupView 1", "expect text Used!"});
        CHECK(ownPlayer().getItemNum(item) == 0);
    }
    CHECK(done == 2);
}

TEST_CASE_FIXTURE(ItemsGame, "an item whose use was never answered is offered no more, and counted down")
{
    own(R"("items.50077": 2)");
    ItemPopupView::show(50077, {.isUse = true});
    // The server is told to lose the answer before the tap, so this very request is hit. The long
    // wait outlasts it, after which the window must have closed by itself.
    play({"wait 0.3", "expect text You have 2", R"(server {"lose": "ACT_USE_EXP_CARD_CODE"})", "tap btn_use",
          "wait 37", "gone ItemPopupView 0"});
    ItemPopupView::show(50077, {.isUse = true});
    // One of the two cards is counted as spent although no answer ever confirmed it.
    play({"expect text You have 1"});
}

TEST_CASE_FIXTURE(ItemsGame, "a lack leads to the item's sources")
{
    // The callback must have run once by the time the first listed way has been taken and the
    // window has closed.
    InsufficientResourcesView::show({.itemId = 59200, .needNum = 7, .ismaterial = true, .func = deed});
    play({"wait 0.3", "expect text to upgrade this soldier", "tap node_1/btn",
          "gone InsufficientResourcesView 0"});
    CHECK(done == 1);
}

TEST_CASE_FIXTURE(ItemsGame, "chests are chosen within what is on offer, and bought when he can pay")
{
    own(R"("credits": 130)");
    int64_t bought = 0;
    AlertBoxesBuyView::show(59951, 3, 60, withSession([&](int64_t count) { bought = count; }));
    const auto tap = [&](const char* button, int times = 1) {
        while (times-- > 0)
            play({"wait 0.3", concat("tap ", button)});
    };
    // The count stops at both ends: it stays at 1 when reduced, and three additions end at 3, for
    // 3 x 60 = 180.
    tap("btn_reduce");
    CHECK(textOf("ttf_count") == "1/3");
    tap("btn_add", 3);
    CHECK(textOf("ttf_price") == "180");
    // 180 is more than the 130 credits, so a question comes up and nothing is bought; one chest
    // fewer costs 120, which he can pay.
    tap("btn_buy");
    play({"until AlertYesNo 1", "key back"});
    tap("btn_reduce");
    tap("btn_buy");
    CHECK(bought == 2);
    CHECK(count("AlertBoxesBuyView") == 0);
}

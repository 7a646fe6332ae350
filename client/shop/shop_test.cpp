/*
 * Plays the shop through scripted taps and a scripted server, then checks what the player is left
 * with: diamonds after a payment, the gifts that are listed, the chosen tab, the marks and the
 * tutorial's steps. The payment cases share one fixture, in which order() leaves a single startPay
 * call in the recording host and reply() answers it, so reply() needs an order() before it. The
 * other cases run on the plain fixture and either build ShopData from a small record or open the
 * real screen.
 */
#include "app/driver/screen_search.h"
#include "client/channel/codec/command_codes.h"
#include "client/player/game_user.h"
#include "client/player/record/short_guides.h"
#include "client/runtime/navigation/tutorial_state.h"
#include "client/shop/models/shop_data.h"
#include "client/shop/shop.h"
#include "engine/host/recording_host.h"
#include "engine/ui/button.h"
#include "tests/game_fixture.h"

using namespace qv;

namespace
{

/// On a phone, whose store the test plays.
struct Payments : GameFixture {
    Payments() : GameFixture("grown", {.phone = true}) {}

    /// He taps the smallest pack of diamonds, and goes to the store.
    void order()
    {
        // Emptied first, so that this order is the call at index 0, which is where reply() looks
        // for it.
        host.calls.clear();
        play({"open shop_diamonds", "wait 1", "tap \"0.99\"", "wait 1"});
        REQUIRE(host.calls.size() == 1);
        REQUIRE(host.calls[0].method == "startPay");
    }
    void reply(int result)
    {
        // The order's own id, the first argument of startPay, goes back with the result, so that
        // the answer names the order it belongs to.
        host.calls[0].reply(Value::map({{"result", result}, {"orderId", host.calls[0].arguments[0]}}));
    }

    RecordingHost& host = static_cast<RecordingHost&>(theHost());
    // Read when the fixture is built, before an order is placed, so that a check can compare with
    // the balance before the purchase.
    int64_t diamonds = ownPlayer().getCredits();
};

} // namespace

TEST_CASE_FIXTURE(Payments, "a paid order is delivered once, although an answer is lost")
{
    order();
    // The answer to the claim gets lost. The reward must still appear, and the balance must grow
    // by 60 once, not by 120.
    play({R"(server {"lose": "ACT_SHOP_BUY_PAY_REWARD_CODE"})"});
    reply(1);
    play({"wait 45", "until RewardView"});
    CHECK(ownPlayer().getCredits() == diamonds + 60);
    play({"expect sent ACT_DIAMOND_RECHARGE_CODE 1", "expect mirror"});
}

TEST_CASE_FIXTURE(Payments, "an order that the store confirms late comes with the next start")
{
    order();
    // While the server holds the order for unpaid, three claims go out within the 9 seconds and
    // the balance stays as it was. Only the next start, with the order paid, brings the 60
    // diamonds.
    play({R"(server {"set": {"secret.unpaid": true}})"});
    reply(1);
    play({"wait 9", "expect sent ACT_SHOP_BUY_PAY_REWARD_CODE 3"});
    CHECK(ownPlayer().getCredits() == diamonds);
    play({R"(server {"set": {"secret.unpaid": false}})", "player again", "until GameWorldController",
          "wait 4"});
    CHECK(ownPlayer().getCredits() == diamonds + 60);
}

TEST_CASE_FIXTURE(Payments, "only a clear refusal ends a purchase: all else may be paid later")
{
    // Only result 0 leaves the balance alone. An unknown result, text that is no JSON and an empty
    // object are all told as not confirmed, yet still bring 60.
    const struct {
        const char *reply, *told;
        int64_t diamonds;
    } cases[] = {{R"({"result": 0})", "Nothing was paid.", 0},
                 {R"({"result": 2})", "not confirmed", 60},
                 {R"("no JSON")", "not confirmed", 60},
                 {"{}", "not confirmed", 60},
                 {R"({"result": 1})", "$", 60}};
    for (const auto& each : cases) {
        CAPTURE(each.reply);
        // Earlier rounds have added diamonds, so each round takes its own starting balance.
        diamonds = ownPlayer().getCredits();
        order();
        play({concat(R"(host {"startPay": )", each.reply, "}"), "wait 0.3",
              concat("expect text ", each.told)});
        play({"wait 4"});
        CHECK(ownPlayer().getCredits() == diamonds + each.diamonds);
        play({"player again"});
    }
}

TEST_CASE_FIXTURE(Payments, "an order of which the store says nothing is claimed once, after his return")
{
    order();
    // No claim goes out in the first 59 seconds after his return; the reward then has to show up
    // shortly after.
    play({"pause 400", "wait 59", "expect sent ACT_SHOP_BUY_PAY_REWARD_CODE 0", "until RewardView 5"});
    CHECK(ownPlayer().getCredits() == diamonds + 60);
    // The store's late answer must not start a second claim: the count stays at 1 and no second
    // reward opens.
    play({"wait 1", "key back", "gone RewardView", R"(host {"startPay": {"result": 1}})", "wait 70",
          "expect sent ACT_SHOP_BUY_PAY_REWARD_CODE 1", "gone RewardView 1"});
    play({"pause 400", "gone MainScene"}); // nothing keeps the game any more
}

TEST_CASE_FIXTURE(Payments, "taps on a price open no second payment before he comes back")
{
    order();
    // The first payment is still open, so this tap adds no call. After the pause he counts as
    // back, and the same tap makes the second call.
    play({"tap \"0.99\"", "wait 1"});
    CHECK(host.calls.size() == 1);
    play({"pause 3", "tap \"0.99\"", "wait 1"});
    CHECK(host.calls.size() == 2);
}

TEST_CASE_FIXTURE(GameFixture, "the offers that the shop lists")
{
    // Lays the changes over an offer that passes, bought 2 times of 3 and without an end, and
    // gives the number of gifts that ShopData keeps, 1 or 0.
    const auto giftsAt = [](int mainCity, const char* change) {
        Value offer =
            *parseJson(R"({"id": 1, "gift_type": 3, "name": "gift_70004", "method": "credits", "price": 5,
                                     "buyNum": 2, "num_limit": 3, "level_limit": [10, 12], "end_time": -1})");
        const Value changes = *parseJson(change);
        for (const auto& [field, value] : changes.entries())
            offer.set(field, value);
        return ShopData(Value::map({{"gift", Value::list({offer})}}), mainCity).gifts.size();
    };
    // Both ends of level_limit belong to the range: 10 and 12 pass, 9 and 13 do not.
    CHECK(giftsAt(10, "{}") == 1);
    CHECK(giftsAt(12, "{}") == 1);
    CHECK(giftsAt(9, "{}") == 0);
    CHECK(giftsAt(13, "{}") == 0);
    // Bought 3 times of 3, the offer is sold out and drops from the list.
    CHECK(giftsAt(10, R"({"buyNum": 3})") == 0);
    CHECK(giftsAt(10, R"({"end_time": 1000})") == 0);
}

TEST_CASE_FIXTURE(GameFixture,
                  "the shop begins with its first section when it has not the one that is asked for")
{
    // Casting to a reference throws if the name belongs to something other than a button, so a
    // wrong name cannot pass for a tab that is not chosen.
    const auto isChosen = [](const char* tab) {
        const ScreenSearch search;
        return dynamic_cast<const Button&>(*search.find(tab).at(0).node).look() == Button::Look::Chosen;
    };
    // No section has this name, so the choice stays on the first tab.
    openShop("gems");
    play({"until ShopView", "wait 1"});
    CHECK(isChosen("btn_1"));
    play({"key back", "gone ShopView"});
    openShop("recharge");
    play({"until ShopView", "wait 1"});
    CHECK(isChosen("btn_4"));
}

TEST_CASE_FIXTURE(GameFixture, "the marks of the tabs")
{
    // At 100 keys a chest, 250 purple keys pay for two and 50 gold keys for none, which makes the
    // mark 2. With 99 purple keys neither kind is enough.
    ownPlayer().setPurpleBoxKey(250);
    ownPlayer().setGoldBoxKey(50);
    Value record = *parseJson(
        R"({"boxes": [{"itemId": 59952, "need_key_num": 100}, {"itemId": 59951, "need_key_num": 100}],
                                  "dailyGift": {"dailyGift": [[{"id": 1, "isBuy": 0}]]}})");
    CHECK(ShopData(record, 5).signs()["boxes"] == 2);
    ownPlayer().setPurpleBoxKey(99);
    CHECK(ShopData(record, 5).signs()["boxes"] == false);
    CHECK(ShopData(record, 5).signs()["dailyGift"] == "free");
}

TEST_CASE_FIXTURE(GameFixture, "the tutorial leads to the chest that he can open, and hears when he has")
{
    std::vector<int> steps;
    // Stands in for the tutorial's pointer. The answer true tells ShopView that the chest is
    // pointed at, so the row stays locked.
    tutorial().pointAtChest = [&](Node&, int step, std::string_view chest) {
        CHECK(chest == "purpleBox");
        steps.push_back(step);
        return true;
    };
    // With the sign unset the guide counts as not done; otherwise pointAtChest() would skip it.
    ownPlayer().setGuideSign(GameUser::PURPLEBOXGUIDESIGN, {});
    openShop("boxes", "purpleBox");
    play({"until ShopView", "wait 1", "tap \"Purple Chest Lv. 5\"", "until ShopViewBoxes", "wait 1",
          "tap btn_buy_1", "until CommonGemBoxView"});
    // Step 3 is what the shop passes for the card in its row; step 4 has to follow it, once each.
    CHECK(steps == std::vector{3, 4});
    CHECK(sent(ACT_SHOP_BUY_CODE).at(0)["isGuide"] == 1);
    CHECK(ownPlayer().newPlayerSoldierUpGuideStep == SoldierGuide::chestOpened);
    CHECK(ownPlayer().isGuideSignComplete(GameUser::PURPLEBOXGUIDESIGN));
}

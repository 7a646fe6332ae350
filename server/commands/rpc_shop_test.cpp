/*
 * Sends shop, recharge and login commands through the fixture and checks both the answers and the
 * numbers stored for the player. Each case first writes the credits or keys it needs with set(),
 * or reads the present amounts, and then compares differences. Paid goods take two steps: a
 * purchase answers an order with a trade_no, and a second command claims it by that number. Time
 * moves only through wait(), so the daily and VIP cases depend on the order of their calls.
 */
#include "client/tables/config_items.h"
#include "client/tables/item_ids.h"
#include "server/shop/chests.h"
#include "server/shop/delivery.h"
#include "server/shop/goods.h"
#include "tests/server_fixture.h"

using namespace qv;
using namespace qv::server;

TEST_CASE_FIXTURE(ServerFixture, "the shop refuses what is not on offer, used up, locked or not paid")
{
    set("credits", 600);
    // Five purchases use up what gift 1 allows, so the first row of the table below expects
    // tooMany for the sixth.
    for (int i = 0; i < 5; ++i)
        CHECK(ask(ACT_SHOP_BUY_CODE, R"({"shop_type": "gift", "giftId": 1})")["ret"] == 1);
    set("credits", 100);
    set("box_key_purple", 99);
    // A row that names no refusal expects outOfDate, the answer for goods that are not on offer.
    struct Case {
        int command;
        const char* data;
        std::string_view refusal = Refused::outOfDate;
    };
    const Case cases[] = {
        {ACT_SHOP_BUY_CODE, R"({"shop_type": "gift", "giftId": 1})", Refused::tooMany},
        {ACT_SHOP_BUY_CODE, R"({"shop_type": "gift", "giftId": 2})", Refused::lacksDiamonds},
        {ACT_SHOP_BUY_CODE, R"({"shop_type": "gift", "giftId": 11})", Refused::levelTooLow},
        {ACT_SHOP_BUY_CODE, R"({"shop_type": "gift", "giftId": 999})"},
        {ACT_SHOP_BUY_CODE, R"({"shop_type": "gift", "giftId": 70001, "itemId": 50106})"},
        {ACT_SHOP_BUY_CODE, R"({"shop_type": "gift"})"},
        {ACT_SHOP_BUY_CODE, R"({"shop_type": "dailyGift", "giftId": 700})"}, // from a main city of level 7 on
        {ACT_SHOP_BUY_CODE, R"({"shop_type": "boxes", "itemId": 59952})", Refused::lacksDiamonds},
        {ACT_SHOP_BUY_CODE, R"({"shop_type": "boxes", "itemId": 59948})"},
        {ACT_SHOP_BUY_CODE, R"({"shop_type": "recharge"})"},
        {ACT_DIAMOND_RECHARGE_CODE, R"({"product_id": "free"})"},
        {ACT_SHOP_BUY_PAY_REWARD_CODE, R"({"transaction": "Q1-1"})", Refused::noSuchOrder},
        {ACT_PLAYETGIFTCART_RECEIVE, R"({"giftId": 1})"},
        {ACT_FIRST_CHARGE_RECEIVE, "{}"},
    };
    for (const Case& each : cases) {
        // doctest prints this only when a check in the same turn fails, which tells which row it
        // was.
        INFO(std::string(each.data));
        CHECK(refusalOf(each.command, each.data) == each.refusal);
    }
}

TEST_CASE_FIXTURE(ServerFixture,
                  "what was bought goes above the limit of the stores, what was earned stops there")
{
    set("credits", 1000);
    // Coins are filled to the brim and wood to 10 below it. Of 500 earned of each, 0 coins and 10
    // wood go in, and both are marked in awardLimit.
    with([](Player& player) {
        player.give("coin", player.roomFor("coin"));
        player.give("wood", player.roomFor("wood") - 10);
        const Gain gain = player.give({{"coin", 500}, {"wood", 500}});
        CHECK(gain.awards == Value::map({{"coin", 0}, {"wood", 10}}));
        CHECK(gain.awardLimit == Value::map({{"coin", 1}, {"wood", 1}}));
    });
    // Read after the filling, so the 100,000 of each from gift 2 must land above the limit to make
    // the sums below come out.
    const int64_t coins = number("coin"), wood = number("wood");
    const Value bought = ask(ACT_SHOP_BUY_CODE, R"({"shop_type": "gift", "giftId": 2})");
    CHECK(bought["awardLimit"].empty());
    // The inner parentheses are needed: doctest cannot take apart an expression with && in it.
    CHECK((number("coin") == coins + 100'000 && number("wood") == wood + 100'000));
}

TEST_CASE_FIXTURE(ServerFixture, "the free gift comes once a day")
{
    // Asks for the shop anew at each call, so isBuy and the id are those of the present moment and
    // not of an earlier answer.
    const auto freeGift = [&] { return ask(ACT_SHOP_GET_DATA_CODE)["dailyGift"]["dailyGift"][0][0]; };
    const auto take = [&] {
        return refusalOf(ACT_SHOP_BUY_CODE,
                         concat(R"({"shop_type": "dailyGift", "giftId": )", freeGift()["id"], "}"));
    };
    // An empty refusal means that the command went through.
    CHECK(take() == "");
    CHECK(freeGift()["isBuy"] == 1);
    CHECK(take() == Refused::tooMany);
    // A full 24 hours crosses the turn of the day whatever hour the clock stood at.
    wait(24 * 3600);
    CHECK(take() == "");
}

TEST_CASE_FIXTURE(ServerFixture,
                  "keys open one chest, ten cost diamonds, and what they hold follows the chances")
{
    set("credits", 5000);
    set("box_key_purple", 150);
    // Without itemNum one chest is opened. It takes 100 keys, from 150 down to 50, and no
    // diamonds.
    const Value one = ask(ACT_SHOP_BUY_CODE, R"({"shop_type": "boxes", "itemId": 59952})");
    CHECK(one["boxAwards"]["59952"].size() == 1);
    CHECK((number("box_key_purple") == 50 && number("credits") == 5000));
    const Value ten = ask(ACT_SHOP_BUY_CODE, R"({"shop_type": "boxes", "itemId": 59952, "itemNum": 10})");
    CHECK(ten["boxAwards"]["59952"].size() == 10);
    // Ten cost 9 * 180 = 1620 diamonds, which leaves 3380, and the 50 remaining keys stay as they
    // are.
    CHECK((number("box_key_purple") == 50 && number("credits") == 5000 - 9 * 180));

    with([&](Player& player) {
        Random luck;
        constexpr int draws = 4000;
        int riches = 0;
        for (int i = 0; i < draws; ++i)
            riches += drawShopChest(player, BoxOfGoldId, luck).front().thing == "coin";
        // The chance that players are shown is held against the share of 4000 draws whose first
        // award is coins. Approx multiplies 0.1 by one plus the larger value, so around a share of
        // 0.2 the two may lie about 0.12 apart.
        const double shown = ConfigHelp::probabilityShowByBoxId(BoxOfGoldId)["1"]["5"].toReal();
        CHECK(double(riches) / draws == doctest::Approx(shown).epsilon(0.1));
    });
}

TEST_CASE_FIXTURE(ServerFixture, "chests inside a reward take no room from what was promised beside them")
{
    // Leaves room for exactly the 10,000 coins promised below. If coins from the chests were
    // counted first, the promised ones would no longer fit.
    with([](Player& player) { player.give("coin", player.roomFor("coin") - 10'000); });
    const int64_t before = number("coin");
    int64_t found = 0;
    // REQUIRE ends the case on a refusal, since the sums below mean nothing without an answer.
    REQUIRE(game.run(uid, [&](Call& call) {
        const Value answer = deliver(call, {{BoxOfGoldId, 20}, {"coin", 10'000}});
        CHECK(answer["awards"]["coin"] == 10'000);
        for (const Value& held : answer["boxAwards"][std::to_string(BoxOfGoldId)].items())
            found += held["coin"].toInt();
    }) == "");
    // Guards the next check: if no chest held coins, it would prove nothing about them.
    CHECK(found > 0);
    CHECK(number("coin") == before + 10'000 + found);
}

TEST_CASE_FIXTURE(ServerFixture, "a paid order is delivered once, however often it is claimed")
{
    const int64_t diamonds = number("credits");
    const Value order = ask(ACT_DIAMOND_RECHARGE_CODE, R"({"product_id": "com.qvg.quorvale.diamonds.c01"})");
    const std::string claim = concat(R"({"transaction": ")", order["trade_no"], R"("})");
    CHECK(order["price"] == 0.99);
    // Ordering alone brings no diamonds; they come with the claim.
    CHECK(number("credits") == diamonds);
    set("secret.unpaid", true);
    // While the order counts as unpaid the claim answers ret 0, and the same claim can be sent
    // again later.
    CHECK(ask(ACT_SHOP_BUY_PAY_REWARD_CODE, claim)["ret"] == 0);
    set("secret.unpaid", false);
    // Both claims tell the same 60 diamonds, but the total below grows by 60 and not by 120.
    for (int i = 0; i < 2; ++i)
        CHECK(ask(ACT_SHOP_BUY_PAY_REWARD_CODE, claim)["awards"]["credits"] == 60);
    CHECK(number("credits") == diamonds + 60);

    // It was the first, which brings a present.
    CHECK(ask(ACT_FIRST_CHARGE_RECEIVE)["ret"] == 1);
    CHECK(refusalOf(ACT_FIRST_CHARGE_RECEIVE) == Refused::outOfDate);
}

TEST_CASE_FIXTURE(ServerFixture, "a VIP card brings its things each day, and lends a worker until it ends")
{
    const int64_t workers = number("worker_line_num"), keys = number("box_key_purple");
    const Value order = ask(ACT_SHOP_BUY_CODE, R"({"shop_type": "gift", "giftId": 70001, "itemId": 71001})");
    // As with diamonds, the card has no effect between order and claim.
    CHECK(number("worker_line_num") == workers);
    ask(ACT_SHOP_BUY_PAY_REWARD_CODE, concat(R"({"transaction": ")", order["trade_no"], R"("})"));
    CHECK(number("worker_line_num") == workers + 1);
    CHECK(number("box_key_purple") == keys + 100);

    const auto logInAgain = [&] {
        return Value(ask(ACT_GET_USER_INFO_CODE, R"({"userId": ["100001"], "type": 0})")[0]["vipAwards"]);
    };
    // The first day's keys came with the claim, so a login on the same day brings none.
    CHECK(logInAgain().isNone());
    wait(24 * 3600);
    CHECK(logInAgain()["box_key_purple"] == 100);
    CHECK(logInAgain().isNone());
    CHECK(number("box_key_purple") == keys + 200);
    wait(40 * 24 * 3600);
    // The card brings 100 keys on each of 30 days: one day at the claim, one at the login above,
    // and the other 28 together here. The days past its end add nothing to the 2800.
    CHECK(logInAgain()["box_key_purple"] == 2800); // the days on which he did not play
    CHECK(logInAgain().isNone());
    // The lent worker is gone again, which brings the number back to that before the purchase.
    CHECK(number("worker_line_num") == workers);
    CHECK(number("vip.vip_end") == 0); // nothing reminds him of it any more
}

/*
 * Plays the hero town as a single player against a prepared server. Commands go through ask and
 * refusalOf, while set, offer and clear write the saved run directly to reach a situation quickly.
 * The fixture starts every case in a season whose difficulty is already chosen. A win through
 * fight runs settleFloor and so brings the offers and achievement counts that clear skips.
 * Seasons, merchants and fallen heroes depend on the clock, which the cases move with wait.
 */
#include "client/tables/current.h"
#include "client/tables/rows/trial_item_row.h"
#include "client/tables/rows/trial_tower_row.h"
#include "server/battle/hero_town.h"
#include "tests/server_fixture.h"

#include <set>

namespace qv::server
{

using namespace RpcCode;

namespace
{

// Enters the town and takes the first difficulty on offer, so that a case begins with a run under
// way and can go straight to its floors.
struct TowerFixture : ServerFixture {
    TowerFixture() : ServerFixture("full")
    {
        ask(ACT_ENTER_HERO_TOWN_CODE);
        const Value offered = ask(ACT_ENTER_HERO_TOWN_CODE)["selectDifficulty"];
        ask(ACT_HERO_TOWN_SELECT_DIFFIC_CODE, concat(R"({"did": )", offered[0].toText(), "}"));
    }
    // Marks floors 1 up to the given number as won by writing their state, with no battle, offer
    // or achievement. It may be repeated with a higher number: clear(8) after clear(7) writes
    // seven floors again and adds the eighth.
    void clear(int floors)
    {
        for (int floor = 1; floor <= floors; ++floor)
            set(concat("secret.heroTown.stage_info.", floor, ".state"), 1);
    }
    void fight(int floor, bool isWon = true)
    {
        // The season is read anew at every fight, so the stake belongs to the run that is under
        // way at that moment.
        const Value stake = Value::map({{"season", me("secret.heroTown.season")}, {"floor", floor}});
        // settleFloor is called without a battle having been started. Any text but an empty one
        // from run means a refusal and ends the case.
        REQUIRE(game.run(uid, [&](Call& call) {
            settleFloor(call, {.type = TYPE_HERO_TOWER, .stake = stake}, {.isWon = isWon});
        }) == "");
    }
    // Replaces whatever choice waits on that floor. The text must be valid JSON, since the parsed
    // result is dereferenced at once.
    void offer(int floor, std::string_view choice)
    {
        set(concat("secret.heroTown.stage_info.", floor, ".choseBox"), *parseJson(choice));
    }
};

// The price of 60 is what the merchant case later expects to be taken from the credits.
const char* goods = R"({"award_type": "buy_item", "awards": [{"itemId": 58000, "itemNum": 5, "price": 60}]})";

} // namespace

TEST_CASE_FIXTURE(TowerFixture, "the difficulty of a season is chosen once, and a new season begins below")
{
    // The fixture has already chosen, so a second choice in the same season is refused.
    CHECK(refusalOf(ACT_HERO_TOWN_SELECT_DIFFIC_CODE, R"({"did": 1})") != "");
    clear(9);
    // A week, 604800 seconds, is enough to bring the next season. The nine floors won before it
    // must then be gone, and -1 stands for a difficulty not chosen yet.
    wait(7 * 86400);
    const Value run = ask(ACT_ENTER_HERO_TOWN_CODE);
    CHECK(run["difficulty"] == -1);
    CHECK(run["stage_info"].size() == 0);
}

TEST_CASE_FIXTURE(TowerFixture, "a garrison does not grow with his army, but is weaker while that is")
{
    // Asks for the garrison of floor 2, the one after the floor that is won below.
    const auto garrison = [&] { return ask(ACT_HERO_TOWN_GET_ARMY, R"({"id": 2})")["army"]["army"]; };
    set("soldiers", Value::map({{"20001", 30}}));
    // The win comes while he has 30 soldiers. Doubling them to 60 must leave floor 2 as it was
    // shown, but dropping to 3, below the 30 of that win, must change it.
    fight(1);
    const Value shown = garrison();
    set("soldiers", Value::map({{"20001", 60}}));
    CHECK(garrison() == shown);
    set("soldiers", Value::map({{"20001", 3}}));
    CHECK(garrison() != shown);
}

TEST_CASE_FIXTURE(TowerFixture,
                  "what he won and left on the floors comes by mail when the next season begins")
{
    clear(16);
    // Opened in time, so the chest of floor 8 must not appear in the letter.
    ask(ACT_HERO_TOWN_ACHIEVE_AWARDS, R"({"id": 8})");
    // Of two cards left lying, the first is sent: the letter holds 10 of 20003 and nothing of
    // 20004.
    offer(13,
          R"({"award_type": "soldier", "awards": [{"sid": 20003, "snum": 10}, {"sid": 20004, "snum": 10}]})");
    // Relics and merchant's goods left on floors 14 and 15 lapse; neither is part of the expected
    // letter.
    offer(14, R"({"award_type": "trial_item", "awards": [{"trialItemId": 30002, "trialItemNum": 1}]})");
    offer(15, goods);
    offer(16, R"({"award_type": "item", "awards": [{"itemId": 56002, "itemNum": 2}]})");
    Value chest = Value::map({{"20003", 10}, {"56002", 2}});
    // The row of floor 16 must be looked up before the week passes, because the new season empties
    // stage_info.
    const std::string floor = me("secret.heroTown.stage_info.16.tid").toText();
    with([&](Player&) {
        for (const Award& part : tableOf<TrialTowerRow>().at(checkint(floor)).awards)
            chest.set(part.thing.toText(), part.count);
    });

    wait(7 * 86400);
    ask(ACT_ENTER_HERO_TOWN_CODE);
    // Entering twice shows that the letter is sent once; a second one would make found hold two.
    ask(ACT_ENTER_HERO_TOWN_CODE);
    Value::Items found;
    const Value letters = me("secret.mail");
    // The mail may hold other letters, so those of this kind are picked out. The misspelt key is
    // the one under which the awards are stored.
    for (const Value& letter : letters.items())
        if (letter["kind"] == "unclaimed_hero_town")
            found.push_back(letter["arawds"]);
    REQUIRE(found.size() == 1);
    CHECK(found[0] == chest);
}

TEST_CASE_FIXTURE(TowerFixture, "a floor's chest is opened once, and only when the floor is won")
{
    clear(7);
    // Seven floors are won, so floor 8 is still closed and its chest is refused; after clear(8)
    // the same request succeeds, and then fails again as already opened.
    CHECK(refusalOf(ACT_HERO_TOWN_ACHIEVE_AWARDS, R"({"id": 8})") != "");
    clear(8);
    CHECK(ask(ACT_HERO_TOWN_ACHIEVE_AWARDS, R"({"id": 8})")["ret"] == 1);
    CHECK(refusalOf(ACT_HERO_TOWN_ACHIEVE_AWARDS, R"({"id": 8})") != "");
    CHECK(refusalOf(ACT_HERO_TOWN_ACHIEVE_AWARDS, R"({"id": 7})") != ""); // has none
}

TEST_CASE_FIXTURE(TowerFixture, "each floor that is won counts for his achievements, once")
{
    const int64_t before = number("secret.deeds.trial");
    // A lost fight adds nothing, and winning floor 1 twice adds one in total.
    fight(1, false);
    CHECK(number("secret.deeds.trial") == before);
    fight(1);
    fight(1);
    CHECK(number("secret.deeds.trial") == before + 1);
}

TEST_CASE_FIXTURE(TowerFixture, "relics that would add nothing are not offered")
{
    constexpr int link = 30019, otherLink = 30020, soup = 30003;
    with([](Player& player) {
        Value held = Value::map();
        // He holds one of every relic, except none of the soup and four of the other link. What is
        // offered then shows the limits: the soup because he lacks it, the link although he has
        // one, but not the other link at four.
        for (const TrialItemRow& relic : tableOf<TrialItemRow>())
            held.set(relic.key, relic.number == soup ? 0 : relic.number == otherLink ? 4 : 1);
        player.setIn({"secret", "heroTown", "trial_items"}, held);
    });
    clear(1);
    fight(2);
    std::set<int64_t> offered;
    const Value choice = me("secret.heroTown.stage_info.2.choseBox");
    // Collected in a set, so the order of the cards does not matter.
    for (const Value& card : choice["awards"].items())
        offered.insert(card["trialItemId"].toInt());
    CHECK(offered == std::set<int64_t>{soup, link});
}

TEST_CASE_FIXTURE(TowerFixture, "some floors bring an offer for him alone, until he has them all")
{
    clear(7);
    set("player_gift_cart", Value::list());
    // Sizes of the cart after three wins of floor 8. The first two add an offer each; the third
    // finds nothing left to add. Clearing the state beforehand makes the floor count as not yet
    // won.
    for (const size_t offers : {1, 2, 2}) {
        set("secret.heroTown.stage_info.8.state", Value());
        fight(8);
        CHECK(me("player_gift_cart").size() == offers);
    }
}

TEST_CASE_FIXTURE(TowerFixture, "nobody climbs on before he has chosen, and merchants wait for a while")
{
    clear(3);
    offer(3, goods);
    const std::string start = R"({"status": 9, "uid": "4", "army": {"1": 20002}})";
    // Floor 4 is refused while floor 3 still has an open choice.
    CHECK(refusalOf(ACT_START, start) != "");

    // Asking for the gifts moves the goods from floor 3 to the list of merchants, which also
    // removes the choice that blocked the climb.
    const Value offers = ask(ACT_HERO_TOWN_GIFT_OR_BUYITEM_CODE)["trial_tower_gift"];
    REQUIRE(offers.size() == 1);
    CHECK(!me("secret.heroTown.stage_info.3").has("choseBox"));

    // Wares are counted from 1, so index 1 is the single ware in the goods, and the uuid tells
    // which merchant is meant.
    const std::string buy =
        concat(R"({"index": 1, "uuid": ")", offers[0]["awards"]["uuid"].toText(), R"("})");
    const int64_t diamonds = number("credits");
    // doctest runs the whole case anew for each subcase, so the purchase in one does not affect
    // the other.
    SUBCASE("bought")
    {
        ask(ACT_HERO_TOWN_BUYITEM_Buy_CODE, buy);
        CHECK(number("credits") == diamonds - 60);
        CHECK(refusalOf(ACT_HERO_TOWN_BUYITEM_Buy_CODE, buy) != "");
    }
    SUBCASE("too late")
    {
        // One second more than two hours, after which the merchant no longer sells.
        wait(7201);
        CHECK(refusalOf(ACT_HERO_TOWN_BUYITEM_Buy_CODE, buy) != "");
    }
}

TEST_CASE_FIXTURE(TowerFixture, "a chosen relic is kept, and the one of revival wakes the fallen")
{
    set("secret.heroTown.trial_heroes_die", Value::map({{"40001", -1}}));
    clear(2);
    // Index 2 takes the second card, 30000. It names no number and is kept as one.
    offer(1, R"({"award_type": "trial_item", "awards": [{"trialItemId": 30002}, {"trialItemId": 30000}]})");
    offer(2, R"({"award_type": "trial_item", "awards": [{"trialItemId": 30004}]})");
    ask(ACT_HERO_TOWN_CHOSE_BOX, R"({"id": 1, "index": 2})");
    CHECK(refusalOf(ACT_HERO_TOWN_CHOSE_BOX, R"({"id": 1, "index": 1})") != "");
    // Relic 30004 works at once and is not kept: the fallen are cleared, while trial_items still
    // holds 30000 alone.
    ask(ACT_HERO_TOWN_CHOSE_BOX, R"({"id": 2, "index": 1})");
    CHECK(me("secret.heroTown.trial_items") == Value::map({{"30000", 1}}));
    CHECK(me("secret.heroTown.trial_heroes_die").size() == 0);
}

TEST_CASE_FIXTURE(TowerFixture,
                  "what befell a hero elsewhere does not matter, and each returns once from the town")
{
    const std::string hero = me("heroes")[0]["hid"].toText();
    const auto start = [&] {
        return ask(ACT_START, concat(R"({"status": 9, "uid": "1", "army": [)", hero, "]}"));
    };
    // Loses a battle with nobody left in attarmy, so the hero falls. A refused start gives no
    // battle id as text, which REQUIRE catches.
    const auto fall = [&] {
        const Value id = start();
        REQUIRE(id.isText());
        ask(ACT_END, concat(R"({"battleId": ")", id.toText(), R"(", "result": false, "attarmy": []})"));
    };
    with([&](Player& player) {
        Value::Items heroes = player["heroes"].items();
        heroes[0].set("state", 1); // he defends the city
        // 9999 seconds outlast the 7201 waited in the first round, so he is still engaged
        // elsewhere in the second, and must be able to start all the same.
        heroes[0].set("end_time", player.now() + 9999);
        player.set("heroes", Value::list(heroes));
    });
    // Tries both ways back, first by waiting and then by paying. The lists are emptied in between
    // so that each round begins with his first fall.
    for (const bool isPaid : {false, true}) {
        set("secret.heroTown.trial_heroes_die", Value::map());
        set("secret.heroTown.trial_heroes_reborn", Value::map());
        fall();
        CHECK(start().has("errorCode"));
        if (isPaid)
            ask(ACT_HERO_TOWN_REBORN_CODE, concat(R"({"hid": )", hero, R"(, "rtype": 1})"));
        else
            wait(7201);
        fall();
        // The second fall is final: -1 takes the place of a time at which he would return.
        CHECK(number("secret.heroTown.trial_heroes_die." + hero) == -1);
    }
}

TEST_CASE_FIXTURE(TowerFixture, "relics add free uses of an item, and some floors lend a hero and items")
{
    const std::string potion = "56002", scroll = "56201";
    set("items." + scroll, 1);
    set("secret.heroTown.trial_items", Value::map({{"30013", 1}}));
    clear(4);
    const Value floor = ask(ACT_HERO_TOWN_GET_ARMY, R"({"id": 5})");
    REQUIRE(floor["trial_heroes"].size() == 1);
    // The lent hero is known by the key of his entry, and goes into both army and trialHeros.
    const std::string lent = floor["trial_heroes"].entries().at(0).key;
    const std::string fight = ask(ACT_START, concat(R"({"status": 9, "uid": "5", "army": [)", lent,
                                                    R"(], "trialHeros": [)", lent, "]}"))
                                  .toText();
    const auto use = [&](std::string_view kind, const std::string& item) {
        return refusalOf(ACT_ITEM_USE,
                         concat(R"({"battleId": ")", fight, R"(", ")", kind, R"(": {")", item, R"(": 1}})"));
    };
    // With one scroll of his own and one free use from relic 30013, the first use leaves his count
    // at 1, the second brings it to 0 and the third is refused.
    CHECK(use("items", scroll) == ""); // the relic's
    CHECK(number("items." + scroll) == 1);
    CHECK(use("items", scroll) == "");
    CHECK(number("items." + scroll) == 0);
    CHECK(use("items", scroll) != "");

    const int64_t potions = number("items." + potion);
    // The floor lends two potions. A third is refused rather than taken from his own, whose number
    // stays the same.
    CHECK(use("trial_battle_items", potion) == "");
    CHECK(use("trial_battle_items", potion) == "");
    CHECK(use("trial_battle_items", potion) != "");
    CHECK(number("items." + potion) == potions);

    ask(ACT_END, concat(R"({"battleId": ")", fight, R"(", "result": false, "attarmy": []})"));
    CHECK(me("secret.heroTown.trial_heroes_die").size() == 0); // the lent one has gone home
}

TEST_CASE_FIXTURE(TowerFixture, "the hero town sells each of its goods once, for vouchers")
{
    const Value goods = ask(ACT_ENTER_HERO_TOWN_CODE)["trial_shop"]["shop_goods"];
    const int64_t price = goods[1]["price"].toInt();
    set("voucher_num", price - 1);
    // One voucher short is refused. With three times the price, one purchase leaves twice the
    // price, so the next refusal is not for want of vouchers.
    CHECK(refusalOf(ACT_HERO_TOWN_SHOP_BUY_ITEM, R"({"index": 2})") != "");
    set("voucher_num", 3 * price);
    ask(ACT_HERO_TOWN_SHOP_BUY_ITEM, R"({"index": 2})");
    CHECK(number("voucher_num") == 2 * price);
    CHECK(refusalOf(ACT_HERO_TOWN_SHOP_BUY_ITEM, R"({"index": 2})") != "");

    const int64_t diamonds = number("credits");
    // A refresh costs credits and puts goods on sale that are not yet bought.
    CHECK(ask(ACT_HERO_TOWN_SHOP_REFRESH)["trial_shop"]["shop_goods"][1]["isBuy"] == 0);
    CHECK(number("credits") < diamonds);
}

} // namespace qv::server

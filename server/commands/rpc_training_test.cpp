/*
 * Plays the training hall through the server's commands and checks what each one gives, takes or
 * refuses. Each test case starts from a new HallFixture; it puts the player in the state it needs
 * with `set`, acts with `ask`, and reads the outcome from the answer or with `number`. `refusalOf`
 * gives the reason of a refusal, which is empty when the command went through. Steps inside a case
 * build on each other: a purchase, for instance, needs the victory or the sweep before it.
 */
#include "client/rules/training_boxes.h"
#include "server/battle/cages.h"
#include "server/city/chests.h"
#include "tests/server_fixture.h"

using namespace qv;
using namespace qv::server;
using namespace qv::RpcCode;

namespace
{

/// He has cleared 32 stages. Of his chests the first counts down for an hour, and the second waits.
struct HallFixture : ServerFixture {
    // The numbers here are what the cases count on: 100 credits to pay from, one soldier 20001 for
    // the army in `win`, and three of item 50106, so that a sweep of two runs passes and one of
    // four lacks items.
    HallFixture()
    {
        set("credits", 100);
        set("soldiers.20001", 1);
        set("items.50106", 3);
        TrainingBoxes boxes({});
        boxes.add(59949);
        boxes.add(59950);
        set("training.box_data", boxes.data());
        // Has to come after the boxes are stored. From here on the first chest is counting down,
        // which is why unlocking the second is refused as busy.
        ask(ACT_TRAIN_BOX_UNLOCL, R"({"index": 1})");
    }

    Value win(int stage, int seconds = 30)
    {
        // The answer to the start is the battle's id, which the end has to name.
        const Value battle = ask(ACT_START, concat(R"({"army": [20001], "status": -1, "uid": )", stage, "}"));
        return ask(ACT_END, writeJson(Value::map({{"battleId", battle},
                                                  {"result", true},
                                                  {"battleTime", seconds},
                                                  {"attarmy", Value::list({20001})}})));
    }
};

// Chests may hold diamonds themselves. Taking these out of the balance leaves what the purchase
// alone has cost.
int64_t diamondsIn(const Value& bought)
{
    int64_t sum = 0;
    for (const Value& chest : bought["boxAwards"]["59949"].items())
        sum += chest["credits"].toInt();
    return sum;
}

} // namespace

TEST_CASE_FIXTURE(HallFixture, "the training hall refuses what is not earned, not there or not paid")
{
    // A row that names no refusal expects `outOfDate`. With a `field`, that field holds `value`
    // while the command runs.
    struct Case {
        int command;
        const char* data;
        std::string_view refusal = Refused::outOfDate;
        const char* field = nullptr; // is so for this case alone
        Value value = {};
    };
    // With 32 stages cleared, 33 is the next: it can be fought, so only the day's count stops it,
    // but not yet swept, while 34 is refused outright.
    const Case cases[] = {
        {ACT_TRAINING_DATE_CODE, R"({"cid": 34})"},
        {ACT_TRAINING_DATE_CODE, R"({"cid": 0})"},
        {ACT_START, R"({"army": [20001], "status": -1, "uid": 34})"},
        {ACT_START, R"({"army": [20001], "status": -1, "uid": 33})", Refused::enoughForToday,
         "training.today_battle_num", 999},
        {ACT_TRAIN_BUY_ITEMS, R"({"items": [1]})"},
        {ACT_TRAIN_BOX_UNLOCL, R"({"index": 1})"},
        {ACT_TRAIN_BOX_UNLOCL, R"({"index": 2})", Refused::busy},
        {ACT_TRAIN_BOX_COMPLETE, R"({"index": 2})", Refused::lacksDiamonds, "credits", 0},
        {ACT_TRAIN_BOX_COMPLETE, R"({"index": 3})"},
        {ACT_TRAIN_BOX_REWARD, R"({"index": 1})"},
        {ACT_TRAIN_BOX_REWARD, R"({"index": 4})"},
        {ACT_START_SAODANG_CODE, R"({"id": 33, "num": 1})"},
        {ACT_START_SAODANG_CODE, R"({"id": 1, "num": -1})"},
        {ACT_START_SAODANG_CODE, R"({"id": 1, "num": 4})", Refused::lacksItems},
        {ACT_START_SAODANG_CODE, R"({"id": 1, "num": 2})", Refused::enoughForToday, "training.mop_up_num",
         34},
        {ACT_START_SAODANG_CODE, R"({"id": 1, "num": 1})", Refused::levelTooLow, "training.stage_info",
         Value::map({{"1", 3}})},
        {ACT_SAODANG_BUY_BOXES, R"({"boxId": 59949, "num": 1})"},
    };
    for (const Case& each : cases) {
        // All rows share one CHECK, so this tells which of them failed.
        INFO(each.command, " ", std::string(each.data));
        // Read before the change and put back after the check, so that no row's setting reaches
        // the next.
        const Value before = each.field ? me(each.field) : Value();
        if (each.field)
            set(each.field, each.value);
        ask(ACT_TRAINING_HALL_CODE);
        CHECK(refusalOf(each.command, each.data) == each.refusal);
        if (each.field)
            set(each.field, before);
    }
}

TEST_CASE_FIXTURE(HallFixture, "a stage keeps its best stars, and its prizes are sold once")
{
    set("training.stage_info.32", 1);
    CHECK(win(32, 100)["starNum"] == 2); // its stars go by the time
    const Value won = win(32, 150);
    CHECK(won["starNum"] == 1);
    // The first victory raised the stored 1 to 2, and the weaker second one did not lower it.
    CHECK(number("training.stage_info.32") == 2);

    CHECK(won["payAwards"][0][0] == won["boxId"]); // the first victory has filled his last slot
    // Naming one prize twice refuses the whole request. The purchase below still finds both for
    // sale.
    CHECK(!refusalOf(ACT_TRAIN_BUY_ITEMS, R"({"items": [2, 2]})").empty());
    const Value bought = ask(ACT_TRAIN_BUY_ITEMS, R"({"items": [1, 2]})");
    CHECK(bought["boxAwards"].size() == 1);
    CHECK(bought["awards"][won["payAwards"][1][0].toText()] == won["payAwards"][1][1]);
    // Each prize is a list of id, count and price, so both prices come off the 100 credits.
    CHECK(number("credits") - diamondsIn(bought) ==
          100 - won["payAwards"][0][2].toInt() - won["payAwards"][1][2].toInt());
    CHECK(!refusalOf(ACT_TRAIN_BUY_ITEMS, R"({"items": [3]})").empty());
}

TEST_CASE_FIXTURE(HallFixture, "a sweep sells a chest for each run; the next day brings new tries")
{
    win(33);
    ask(ACT_START_SAODANG_CODE, R"({"id": 1, "num": 2})");
    const Value bought = ask(ACT_SAODANG_BUY_BOXES, R"({"boxId": 59949, "num": 2})");
    CHECK(bought["boxAwards"]["59949"].size() == 2);
    int64_t inAnHour = 0; // which it takes to open, though his own first one is quicker
    with([&](Player& player) { inAnHour = 2 * findings(player, 0)["coin"].toInt(); });
    const Value chest = bought["boxAwards"]["59949"][0];
    // Coin and wood are added up, so the check holds however the chest divides them.
    CHECK(chest["coin"].toInt() + chest["wood"].toInt() == inAnHour);
    // Two chests have taken 60 of the 100 credits.
    CHECK(number("credits") - diamondsIn(bought) == 40);
    // Two runs offered two chests, and both are sold.
    CHECK(refusalOf(ACT_SAODANG_BUY_BOXES, R"({"boxId": 59949, "num": 1})") == Refused::outOfDate);
    CHECK(number("training.mop_up_num") == 2);
    CHECK(number("training.today_battle_num") == 1);

    wait(86400);
    const Value training = ask(ACT_TRAINING_HALL_CODE)["training"];
    // The inner parentheses are needed, since the macro cannot take an expression with && apart.
    CHECK((training["mop_up_num"] == 0 && training["today_battle_num"] == 0));
}

TEST_CASE_FIXTURE(HallFixture, "the guild is asked once for a servitude, for slaves and for a chest")
{
    // This really sends the request, so a call that returns true has also used it up, and the same
    // call then returns false.
    const auto mayAsk = [&](int kind) {
        return refusalOf(ACT_COUNTRY_APPLY_HELP_CODE, concat(R"({"help_type": )", kind, "}")).empty();
    };
    set("mySociatyID", 101);
    // A guild alone is not enough: he has neither a master nor slaves yet.
    CHECK((!mayAsk(1) && !mayAsk(2)));
    // REQUIRE ends the case here if the capture fails, since the requests below depend on it.
    REQUIRE(game.run(uid, [](Call& call) { captureNow(call, 2); }) == "");
    set("owner_id", "1003");
    for (const int kind : {1, 2, 3}) {
        CAPTURE(kind);
        CHECK(mayAsk(kind));
        CHECK(!mayAsk(kind));
    }
    ask(ACT_SLAVE_RANSOM_CODE);
    CHECK(number("is_sociaty_help") == 0);
}

/*
 * Tests activities through the commands that clients send: deeds become points, points open the
 * awards of a stage, vouchers buy in the shop, and the end of an activity sends mails. The fixture
 * gives a server with a clock and one player; his record is read and written directly where a
 * command would take too long. EndOfActivity adds the step over an end, which has to come after
 * the deeds it shall settle. The last two tests look at the counting of deeds itself and at the
 * half price for a kind of soldier.
 */
#include "client/tables/current.h"
#include "server/events/scores.h"
#include "server/goals/deeds.h"
#include "server/people/friends.h"
#include "tests/server_fixture.h"

using namespace qv;
using namespace qv::RpcCode;
using namespace qv::server;

TEST_CASE_FIXTURE(ServerFixture, "deeds bring points, and points the awards of a stage, once")
{
    constexpr const char* first = R"({"activity_type": "activity_trophy", "index": 1})";
    // Asks the server anew at each call, so it shows what a client would see after the deeds done
    // so far.
    const auto score = [&] {
        return ask(ACT_GET_ACTIVITY_LIST)["player"]["activity_trophy"]["score"].toInt();
    };
    set("secret.activities", Value::map()); // as if it began now
    set("voucher_num", 0);
    REQUIRE(score() == 0);
    // A stage that is not reached is refused with the same outOfDate as one that was claimed
    // before, further down.
    CHECK(refusalOf(ACT_GET_ACTIVITY_STAGE_AWARDS, first) == Refused::outOfDate);
    const int64_t vouchers =
        ask(ACT_GET_ACTIVITY_FIRST_CLICK_TO_GET, first)["activity_shop"]["voucher_num"].toInt();
    // The inner parentheses make one bool of it, since CHECK cannot take apart an expression with
    // &&. The reply and the record have to name the same sum.
    CHECK((vouchers > 0 && number("voucher_num") == vouchers));
    CHECK(refusalOf(ACT_GET_ACTIVITY_FIRST_CLICK_TO_GET, first) == Refused::outOfDate);

    with([](Player& player) { did(player, "winrand", 300); });
    CHECK(score() >= 500);
    CHECK(number("new_sign.activity_common") > 0);
    CHECK(ask(ACT_GET_ACTIVITY_STAGE_AWARDS, first)["awards"]["voucher_num"] == 500);
    // The 500 come on top of the vouchers from the first click, so neither gift may overwrite the
    // other.
    CHECK(number("voucher_num") == vouchers + 500);
    CHECK(refusalOf(ACT_GET_ACTIVITY_STAGE_AWARDS, first) == Refused::outOfDate);
    CHECK(refusalOf(ACT_GET_ACTIVITY_RANKING, R"({"activity_type": "none"})") == Refused::outOfDate);
}

TEST_CASE_FIXTURE(ServerFixture, "an activity needs a city of some size")
{
    set("buildings.10009_0.level", 1);
    std::vector<Activity> running;
    // The keys are taken from whatever runs at the player's own time, so the test needs no fixed
    // calendar.
    with([&](Player& player) { running = activitiesAt(player.now()); });
    for (const Activity& activity : running)
        CHECK(refusalOf(ACT_GET_ACTIVITY_FIRST_CLICK_TO_GET,
                        concat(R"({"activity_type": ")", activity.key, "\"}")) == Refused::levelTooLow);
}

TEST_CASE_FIXTURE(ServerFixture,
                  "vouchers buy what the shop has, as often as it allows, and end with their issue")
{
    const Value page = ask(ACT_GET_ACTIVITY_LIST)["activity"]["activity_shop"]["cur_shop"];
    const auto buy = [&](int times) {
        return concat(R"({"action_id": )", page["activity_id"], R"(, "id": "7", "num": )", times, "}");
    };
    const int64_t price = page["goods_list"]["7"]["price"].toInt();
    set("voucher_num", 30 * price);
    const int64_t before = number("items.50106");
    // 30 prices less 19 leave 11. The next 2 would make 21 and are refused for their number alone,
    // as 11 prices would pay for them.
    CHECK(ask(ACT_GET_ACTIVITY_SHOP_BUY, buy(19))["voucher_num"] == 11 * price);
    CHECK(number("items.50106") == before + 19);
    CHECK(refusalOf(ACT_GET_ACTIVITY_SHOP_BUY, buy(2)) == Refused::tooMany);
    set("voucher_num", price - 1);
    // One more is still within the limit, or the answer would be tooMany; he is just one voucher
    // short.
    CHECK(refusalOf(ACT_GET_ACTIVITY_SHOP_BUY, buy(1)) == Refused::lacksItems);
    // He is still short of a voucher here, so this answer also shows that the issue is checked
    // before the purse.
    CHECK(refusalOf(ACT_GET_ACTIVITY_SHOP_BUY, R"({"action_id": 1, "id": "7", "num": 1})") ==
          Refused::outOfDate);

    set("voucher_num", price);
    // Stops 3600 seconds before the end_time of this page. The vouchers are gone by then, while
    // the old action_id is still accepted.
    wait(static_cast<double>(page["end_time"].toInt() - game.world().time()) - 3600);
    CHECK(number("voucher_num") == 0);
    CHECK(refusalOf(ACT_GET_ACTIVITY_SHOP_BUY, buy(1)) == ""); // still open, with its own vouchers
}

struct EndOfActivity : ServerFixture {
    /// Lets it end. Answers the mails of that moment, by their kind.
    Value mailsAtEndOf(const char* activity)
    {
        const int64_t end = ask(ACT_GET_ACTIVITY_LIST)["activity"][activity]["end_time"].toInt();
        // Stops one second short of the end, empties the mailbox and then steps over, so that no
        // older mail mixes in. With the end at 1000 and the clock at 400 it waits 599, clears at
        // 999 and reads at 1001.
        wait(static_cast<double>(end - game.world().time() - 1));
        set("secret.mail", Value::list());
        wait(2);
        Value byKind = Value::map();
        const Value mails = me("secret.mail");
        // Of several mails of one kind the last in the list stays, as it replaces those before it.
        for (const Value& mail : mails.items())
            byKind.set(mail["kind"].toText(), mail);
        return byKind;
    }
};

TEST_CASE_FIXTURE(EndOfActivity, "who was the best gets his prize when it is over")
{
    with([](Player& player) { did(player, "winrand", 5000); });
    // Without the first place there is no prize of the best to look for, so the test stops here if
    // he lacks it.
    REQUIRE(ask(ACT_GET_ACTIVITY_LIST)["top1"]["activity_trophy"]["uid"].toText() == uid);
    const Value prize = mailsAtEndOf("activity_trophy")["prize"];
    // Read when the mail is there but not yet opened, so the 7500 can only come from opening it.
    const int64_t before = number("voucher_num");
    const Value got = ask(ACT_MAIL_GET_REWARD_CODE, concat(R"({"id": )", prize["id"], "}"));
    CHECK(got["boxAwards"]["59952"].size() == 15); // chests open at once
    CHECK(number("voucher_num") == before + 7500);
}

TEST_CASE_FIXTURE(EndOfActivity, "only one is the first, however late the others look")
{
    constexpr const char* late = "100002";
    game.run("", [&](Call& call) {
        call.addPlayer(makePlayer(late, sampleProfile("grown", "human").value(), call.now()));
    });
    with([](Player& player) { did(player, "winrand", 6000); });
    // 5000 against 6000 puts him behind the fixture's player before the end comes.
    game.run(late, [](Call& call) { did(call.me(), "winrand", 5000); });
    const Value first = mailsAtEndOf("activity_trophy")["prize"]["arawds"];
    // The late one does nothing for three days. His own run afterwards must still give him a
    // prize, but not the one of the first place, which is taken.
    wait(3 * 24 * 3600);
    Value second;
    game.run(late, [&](Call& call) {
        for (const Value& mail : call.me().secret("mail").items())
            if (mail["kind"] == "prize")
                second = mail["arawds"];
    });
    CHECK(!second.isNone());
    CHECK(second != first);
}

TEST_CASE("behind the three medals, the best percent have their prizes")
{
    constexpr const char* sports = "activity_sports"; // 29 have enough for a place
    const std::vector<std::string> headStart{"secret", "activities", sports, "head_start"};
    const std::pair<size_t, int64_t> vouchersByPlace[] = {{3, 2500}, {4, 1000}, {5, 750}, {6, 0}};
    for (const auto& [place, vouchers] : vouchersByPlace) {
        CAPTURE(place);
        // Each place gets a fresh server, because an activity can be settled only once in the life
        // of a record.
        EndOfActivity server;
        const int64_t end = server.ask(ACT_GET_ACTIVITY_LIST)["activity"][sports]["end_time"].toInt();
        // Goes to the last second first, so that the scores compared here are those about to be
        // settled. mailsAtEndOf then has 0 seconds left to wait before it clears the mails.
        server.wait(static_cast<double>(end - server.game.world().time() - 1));
        server.game.run(server.uid, [&](Call& call) {
            Player& me = call.me();
            const Activity activity = activityAt(call.now(), sports).value();
            // Pushes him far down, so that the first entries of the list are the scores of others
            // and not his own.
            me.setIn(headStart, -10'000);
            const std::vector<Score> others = scoresIn(call, me, activity);
            // Place 4 reads the entries 2 and 3, the third and fourth of the others, and aims
            // between them, which leaves three ahead of him. The two must lie at least 2 points
            // apart, or the halving ends in a tie.
            const int64_t between = (others.at(place - 2).points + others.at(place - 1).points) / 2;
            // His score already holds the -10'000, so that is taken out again. With 50 points of
            // his own he stands at -9950; to reach 800 he gets 800 - 10'000 + 9950 = 750, and 750
            // + 50 is 800.
            me.setIn(headStart, between - 10'000 - scoreOf(me, activity));
        });
        const Value prize = server.mailsAtEndOf(sports)["prize"];
        CHECK(prize["arawds"]["voucher_num"].toInt() == vouchers);
    }
}

TEST_CASE_FIXTURE(EndOfActivity, "what he has reached and not claimed comes by mail")
{
    with([](Player& player) { did(player, "winrand", 5000); });
    constexpr const char* second = R"({"activity_type": "activity_trophy", "index": 2})";
    ask(ACT_GET_ACTIVITY_STAGE_AWARDS, second); // as the first one, long ago
    const Value left = mailsAtEndOf("activity_trophy")["unclaimed"]["arawds"];
    // One mail carries the sum of all stages left over: 2000 vouchers, without anything for the
    // second, which he has just claimed.
    CHECK(left["voucher_num"] == 800 + 1200);
    CHECK(left["10857"] == 1);
}

TEST_CASE_FIXTURE(EndOfActivity, "one that makes way for another is settled at once, and counts no longer")
{
    CHECK(mailsAtEndOf("activity_sports").has("unclaimed"));
    const auto score = [this] {
        int64_t points = 0;
        with([&](Player& player) {
            // Looked up by its stored start and not by the present time, so that the same activity
            // is scored after it is over.
            const int64_t start = player.secret("activities")["activity_sports"]["start"].toInt();
            points = scoreOf(player, activityAt(start, "activity_sports").value());
        });
        return points;
    };
    const int64_t final = score();
    // Many kinds of deeds, so that at least some would raise the score if it were still counting.
    for (const char* deed : {"winrand", "trained", "openbox", "harvest_times", "donate", "sociatyhelp"})
        with([deed](Player& player) { did(player, deed, 5000); });
    CHECK(score() == final);
}

TEST_CASE_FIXTURE(ServerFixture, "whatever the tasks of activities name is counted")
{
    const auto pointsFor = [this](std::string_view action, std::string_view factor = {}) {
        int64_t points = 0;
        with([&](Player& player) {
            // A made-up activity whose tasks are just the rows asked for, so the points show how
            // one action is counted, whatever the calendar has running.
            Activity activity{.key = "test", .start = 1};
            for (const ActivityCommonTaskRow& row : tableOf<ActivityCommonTaskRow>())
                if (action == "all" || (row.action_type == action && row.action_factor1 == factor))
                    activity.tasks.push_back({&row, 0, 0});
            // The record gets the same start as the made-up activity, and each call replaces what
            // the last one left there.
            player.setIn({"secret", "activities", "test"}, Value::map({{"start", 1}}));
            points = scoreOf(player, activity);
        });
        return points;
    };
    pointsFor("all"); // which throws for an unknown one

    set("secret.deeds", Value::map());
    ask(ACT_SHOP_BUY_CODE, R"({"shop_type": "dailyGift", "giftId": 100})");
    ask(ACT_SHOP_BUY_CODE, R"({"shop_type": "dailyGift", "giftId": 101})");
    ask(ACT_SHOP_BUY_CODE, R"({"shop_type": "dailyGift", "giftId": 102})");
    // The three gifts give 300 together. The same action with another factor stays at 0, so the
    // factor has to be recorded with the deed.
    CHECK(pointsFor("shop_buy", "daily_gift") == 300);
    CHECK(pointsFor("shop_buy", "activity_shop") == 0);
    game.run(uid, [](Call& call) { befriend(call, call.me(), "1020"); });
    ask(ACT_FRIEND_BOX_CODE);
    CHECK(pointsFor("friend_box") > 0);
    const int64_t now = game.world().time();
    set("player_slave.slave",
        Value::list({Value::map({{"uid", 1001}, {"begin_time", now}, {"end_time", now + 7200}})}));
    wait(1801);
    // 1801 seconds hold one full half hour. With 5400 more it is 7201, just past the end_time of
    // 7200, which makes four.
    CHECK(pointsFor("cage", "time") == 80); // half an hour each
    wait(5400);
    CHECK(pointsFor("cage", "time") == 4 * 80);

    set("coin", 10'000'000);
    set("wood", 10'000'000);
    set("buildings.10004_0.level", 1);
    ask(ACT_SAVEMAP_CODE, R"({"buildItems": [{"id": 10013, "tileX": 2, "tileY": 20}]})");
    CHECK(pointsFor("construct") == 0); // a wall stands at once
    ask(ACT_BUILD_UPGRADE_CODE, R"({"bid": "10004_0"})");
    // The upgrade has only begun, and the points come when it is finished: clearing the work line
    // below brings the 60.
    CHECK(pointsFor("construct") == 0);
    ask(ACT_CLEAN_ONE_WORK_LINE_CODE, R"({"bid": "10004_0"})");
    CHECK(pointsFor("construct") == 60);
    set("soldier_level", Value::map()); // one that was never raised is of level 1
    ask(ACT_SOLDIER_UPGRADE_CODE, R"({"bid": "10012_0", "sid": 20001})");
    CHECK(pointsFor("academy") == 60);
}

TEST_CASE_FIXTURE(ServerFixture, "one kind of soldier costs half while an activity is about training them")
{
    size_t offers = 0, activities = 0;
    for (int day = 0; day < 30; ++day) {
        wait(24 * 3600);
        ask(ACT_REFRESH_SERVER_TIME);
        const Value offer = me("activity_special_soldier");
        // The offer has an entry for each soldier at half price, so its size is the number of
        // offers on that day.
        offers += offer.size();
        with([&](Player& player) {
            const std::vector<Activity> running = activitiesAt(player.now());
            // any_of adds 0 or 1 a day, however many activities run, so the sums only agree if a
            // day has a single offer at most on average.
            activities += std::ranges::any_of(running, &Activity::hasHalfPrice);
        });
    }
    // Keeps the comparison below from passing with 0 on both sides.
    CHECK(offers > 0);
    CHECK(offers == activities);
}

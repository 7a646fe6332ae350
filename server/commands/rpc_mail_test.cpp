/*
 * Checks the mailbox from sending to deleting, and the letters that bring what a player earned but
 * did not collect. The fixture sends three mails, and the cases go by their ids 1 to 3: the first
 * and the third hold gifts, the second none. Time is moved by waiting on the test server, so
 * periods end in the order in which the long case waits for them. Expected gifts come from the
 * tables or from the player's own record where the amount depends on them.
 */
#include "base/time_spans.h"
#include "client/tables/current.h"
#include "client/tables/rows/goal_row.h"
#include "client/tables/rows/training_camp_row.h"
#include "server/goals/season.h"
#include "server/people/mailbox.h"
#include "tests/server_fixture.h"

using namespace qv;
using namespace qv::server;
using namespace qv::RpcCode;

namespace
{

struct MailFixture : ServerFixture {
    MailFixture()
    {
        order([](Call& call) {
            sendMail(call, call.me(), "harvest", {{"credits", 5}, {"50017", 2}});
            sendMail(call, call.me(), "roads", {});
            sendMail(call, call.me(), "relief", {{"credits", 7}});
        });
    }

    // `run` gives back an empty text when nothing was refused, so a mail that could not be sent
    // stops the case here.
    void order(const std::function<void(Call&)>& work) { REQUIRE(game.run(uid, work) == ""); }
    Value::Items mails() { return ask(ACT_GET_MAIL_INFO_CODE, R"({"type": 4})")["mail"].items(); }
};

} // namespace

TEST_CASE_FIXTURE(MailFixture, "the gifts of a mail are given once, and keep it from being deleted")
{
    const int64_t diamonds = number("credits");
    // All three are unread. Taking the gifts of the first also marks it as read, which leaves 2
    // below.
    CHECK(number("new_sign.mail_sign") == 3);
    CHECK(refusalOf(ACT_MAIL_DELETE_CODE, R"({"id": 1})") == Refused::outOfDate);
    CHECK(ask(ACT_MAIL_GET_REWARD_CODE, R"({"id": 1})")["awards"]["credits"] == 5);
    CHECK(refusalOf(ACT_MAIL_GET_REWARD_CODE, R"({"id": 1})") == Refused::outOfDate);
    CHECK(number("credits") == diamonds + 5);
    CHECK(number("new_sign.mail_sign") == 2);

    const Value left = ask(ACT_MAIL_DELETE_ALL_CODE);
    // The second mail goes although nobody claimed it, since it has no gifts; the third still
    // holds 7 diamonds.
    REQUIRE(left["mail"].size() == 1);
    CHECK(left["mail"][0]["id"] == 3);

    ask(ACT_MAIL_REWARD_ALL_CODE);
    // The second time finds nothing left to give: 5 and 7 make 12, not 19.
    ask(ACT_MAIL_REWARD_ALL_CODE);
    CHECK(number("credits") == diamonds + 12);
    CHECK(ask(ACT_MAIL_DELETE_CODE, R"({"id": 3})")["ret"] == 1);
    CHECK(mails().empty());
}

TEST_CASE_FIXTURE(MailFixture, "mail is read in the player's language, and goes when its time is over")
{
    const Value list = Value::map({{"type", 4}});
    const Game::Outcome seen = game.carryOut(
        {.uid = uid, .authKey = key, .code = ACT_GET_MAIL_INFO_CODE, .data = list, .language = "cn"});
    CHECK(seen.result["mail"][1]["title"] == "道路消息");
    // One second more than the time, because a mail of exactly that age is still kept.
    wait(static_cast<double>(mailKeepTime) + 1);
    // Other mails may arrive during the long wait, so the test asks only that the first three are
    // gone.
    for (const Value& later : mails())
        CHECK(later["id"].toInt() > 3);
}

TEST_CASE("what he has earned and not collected comes by mail, once, when its time is over")
{
    ServerFixture server("new");
    // Gives the gifts of the letter of one kind, or nothing if none came.
    const auto letter = [&server](std::string_view kind) {
        Value gifts;
        const Value mails = server.me("secret.mail");
        for (const Value& one : mails.items())
            if (one["kind"] == concat("unclaimed_", kind)) {
                // Fails if a second letter of the same kind is found, which is how "once" is
                // tested.
                CHECK(gifts.isNone());
                gifts = one["arawds"];
            }
        return gifts;
    };
    // Turns a point in time into the seconds still to wait from the server's present time.
    const auto waitFor = [&server](int64_t time) {
        server.wait(static_cast<double>(time - server.game.world().time()));
    };
    const int64_t today = server.game.world().time() / day;

    // A task that is finished, one that is claimed, and one that is neither.
    server.set("curTask", *parseJson(R"({"13004": [90, 0, 1700000000], "13005": [9, 1, 1700000000],
                                         "13006": [0, 0, 0]})"));
    const int64_t points = server.number("taskScore");
    // The first moment of the next day: whole days are counted in `today`, so its start is that
    // number times the length of a day.
    waitFor((today + 1) * day);
    server.with([&](Player&) {
        const TaskRow& task = tableOf<TaskRow>().at(13004);
        CHECK(letter("day")["wood"] == task.awardWood);
        // The points of the task are not among the gifts of the letter; they are added to his
        // score directly.
        CHECK(!letter("day").has("taskScore"));
        CHECK(server.number("taskScore") == points + task.score); // at once: the week may end
    });

    server.set("taskScore", server.me("need_score"));
    // Kept before the wait, as the week's end may put another chest in its place.
    const Value chest = server.me("awards");
    waitFor(server.number("weekResetTime"));
    CHECK(letter("week") == chest);

    // The last of these was never open to him.
    server.set("trainingCamp.campTask", *parseJson(R"({"12": [1, 1], "13": [0, 0], "14": [4, 1]})"));
    waitFor(server.number("trainingCamp.endTime"));
    CHECK(letter("camp").has("140001"));
    CHECK(!letter("camp").has("credits"));

    constexpr int64_t trophies = 500;
    server.set("trophy_num", trophies);
    waitFor(server.number("activity_slave.activity_end_time"));
    server.with([&](Player&) {
        int64_t coins = 0;
        // Adds up the coins of the rows that 500 trophies reach, apart from those of type 1.
        for (const SeasonAwardRow& row : tableOf<SeasonAwardRow>())
            if (row.type != 1 && row.trophy_min <= trophies && awardOf(row).thing == "coin")
                coins += awardOf(row).count;
        // Makes sure that the table has coins to expect; otherwise the comparison below would show
        // little.
        CHECK(coins > 0);
        CHECK(letter("season")["coin"] == coins);
    });
}

TEST_CASE_FIXTURE(MailFixture, "a full mailbox loses no gifts")
{
    order([](Call& call) {
        // With the three of the fixture 63 mails were sent and 50 are kept, so 13 had to go. Mail
        // 2 is among them, while 1 and 3 stay because of their gifts.
        for (int i = 0; i < 60; ++i)
            sendMail(call, call.me(), "roads", {});
    });
    const Value::Items kept = mails();
    CHECK(kept.size() == 50);
    CHECK(kept.at(0)["id"] == 1);
    CHECK(kept.at(1)["id"] == 3);
}

TEST_CASE_FIXTURE(MailFixture, "healing by itself raises a sign, and is told with its price")
{
    set("wood", 5000);
    set("medical_building_action.soldier", Value::map({{"20001", 3}}));
    set("medical_building_action.auto", 1);
    wait(1);
    CHECK(number("new_sign.treat_sign") == 1);
    const Value report = ask(ACT_GET_MAIL_INFO_CODE, R"({"type": 3})")["treatReport"][0];
    CHECK(report["soldier"]["20001"] == 3);
    // The report must name just the wood that is missing from the 5000 he had.
    CHECK(report["cost"]["wood"].toInt() == 5000 - number("wood"));
    ask(ACT_OPEN_TREAT_SIGN_CODE);
    CHECK(number("new_sign.treat_sign") == 0);
}

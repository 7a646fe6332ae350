#include "base/time_spans.h"
#include "client/festival/models/festival_model.h"
#include "tests/server_fixture.h"

using namespace qv;
using namespace qv::RpcCode;
using namespace qv::server;

namespace
{

/// On the first day of the festival that comes next.
struct FestivalFixture : ServerFixture {
    FestivalFixture() { wait(static_cast<double>(1'705'143'601 - game.world().time())); } // 13 January 2024

    /// Answers why it is refused, or nothing.
    std::string claim(int group, int step)
    {
        return ask(ACT_GET_FESTIVAL_DAY_CODE, concat(R"({"activity_type": )", group, R"(, "activity_id": ")",
                                                     group, "0", step, "\"}"))["errorCode"]
            .toText();
    }
    Value progressIn(const char* group)
    {
        return ask(ACT_GET_FESTIVAL_GET_DATA_CODE)["activity"]["holiday_activity"][0]["data"][group];
    }
    std::string order()
    {
        return ask(ACT_DIAMOND_RECHARGE_CODE,
                   R"({"product_id": "com.qvg.quorvale.diamonds.c01"})")["trade_no"]
            .toText();
    }
    void confirm(const std::string& order)
    {
        ask(ACT_SHOP_BUY_PAY_REWARD_CODE, concat(R"({"transaction": ")", order, R"("})"));
    }
    void pay() { confirm(order()); }
};

constexpr const char* spin = R"({"activity_type": 4, "activity_id": "401"})";

} // namespace

TEST_CASE_FIXTURE(FestivalFixture, "each day in the city and each day with a payment brings one award, once")
{
    for (int step = 1; step <= 6; ++step) {
        CHECK(claim(FestivalGroup::recharge, step) == Refused::notReached);
        pay();
        pay(); // a day counts once
        CHECK(progressIn("2")["activity_time"].size() == static_cast<size_t>(step));
        CHECK(progressIn("3")["activity_time"].size() == static_cast<size_t>(step));
        CHECK(claim(FestivalGroup::signIn, step + 1) == Refused::notReached);
        for (const int group : {FestivalGroup::signIn, FestivalGroup::recharge}) {
            CHECK(claim(group, step) == "");
            CHECK(claim(group, step) == Refused::tooMany);
        }
        wait(day);
    }
    CHECK(number("items.51306") > 0); // the grand award
    CHECK(claim(FestivalGroup::recharge, 7) == Refused::outOfDate);

    wait(10 * day);
    CHECK(progressIn("2").isNone());
    CHECK(claim(FestivalGroup::signIn, 7) == Refused::outOfDate);
    wait(351 * day); // everybody begins anew
    CHECK(progressIn("2")["activity_award"].empty());
    CHECK(claim(FestivalGroup::signIn, 1) == "");
}

TEST_CASE_FIXTURE(FestivalFixture, "a payment that is confirmed late counts for the day of the purchase")
{
    const auto days = [this] { return progressIn("3")["activity_time"].size(); };
    const std::string first = order(), sameDay = order(), older = order();
    set(concat("secret.orders.", older, ".time"), {}); // as orders were once kept
    wait(day);
    confirm(first);
    confirm(sameDay);
    CHECK(days() == 1);
    pay();
    CHECK(days() == 2);
    wait(day);
    confirm(older);
    CHECK(days() == 3);

    const std::string lastYears = order();
    wait(366 * day);
    confirm(lastYears);
    pay();
    CHECK(days() == 1);
}

TEST_CASE_FIXTURE(FestivalFixture, "what he has not taken of it comes by mail")
{
    for (int paid = 0; paid < 6; ++paid) {
        pay();
        if (paid == 0)
            CHECK(claim(FestivalGroup::signIn, 1) == "");
        wait(day);
    }
    wait(366 * day); // also when the next one has begun
    Value gifts;
    const Value mails = me("secret.mail");
    for (const Value& mail : mails.items())
        if (mail["kind"] == "unclaimed_festival")
            gifts = mail["arawds"];
    CHECK(gifts["50004"] == 5);     // paid; that of the first day is taken
    CHECK(gifts["51306"] == 1);     // the grand award
    CHECK(gifts["58011"].isNone()); // for a seventh day
}

TEST_CASE_FIXTURE(FestivalFixture, "the turntable gives each prize once, and costs what its button says")
{
    const Value row = ask(ACT_GET_FESTIVAL_GET_DATA_CODE)["activity"]["holiday_activity"][1]["config"]["401"];
    Value won = Value::map();
    for (size_t spins = 0; spins < 8; ++spins) {
        const int64_t cost = row["expend"][spins].toInt();
        set("credits", cost - 1);
        if (cost > 0)
            CHECK(refusalOf(ACT_GET_FESTIVAL_TURNTABLE_CODE, spin) == Refused::lacksDiamonds);
        set("credits", cost);
        const Value prize = ask(ACT_GET_FESTIVAL_TURNTABLE_CODE, spin)["0"];
        REQUIRE(prize.size() == 1);
        const auto& [position, award] = prize.entries()[0];
        CHECK(award == row["awards"][static_cast<size_t>(Value(position).toInt()) - 1][1]);
        won.set(position, award);
        CHECK(number("credits") == 0);
    }
    CHECK(won.size() == 8);
    CHECK(refusalOf(ACT_GET_FESTIVAL_TURNTABLE_CODE, spin) == Refused::tooMany);
}

/*
 * Tests what members do for each other: help with waits, donations to technologies, and gifts.
 * MemberFixture settles the player in a guild of residents, so that mates are there to answer.
 * Tests write levels, counters and times directly to get near a limit, then cross it with a real
 * command. Where the outcome comes from the residents or from the running of the game, a wait()
 * stands between the deed and the check.
 */
#include "client/rules/guild_technology.h"
#include "server/battle/cages.h"
#include "server/chat/guild_chat.h"
#include "server/guild/gifts.h"
#include "server/guild/help.h"
#include "server/guild/resident_guilds.h"
#include "server/guild/technology.h"
#include "tests/server_fixture.h"

#include <algorithm>

using namespace qv;
using namespace qv::server;
using namespace qv::RpcCode;

namespace
{

/// He is a member of a guild of residents, and no leader.
struct MemberFixture : ServerFixture {
    MemberFixture()
    {
        // The player is settled by the game's own rule, so tests ask for mates through the guild
        // and do not rely on its number.
        REQUIRE(game.run(uid, [](Call& call) { settleInGuild(call, call.me()); }) == "");
        wait(1);
    }

    void inGuild(const std::function<void(Guild&)>& work)
    {
        REQUIRE(game.run(uid, [&](Call& call) {
            Guild guild(call);
            work(guild);
        }) == "");
    }
    void setTechnology(const std::string& id, int64_t level, int64_t exp)
    {
        inGuild([&](Guild& guild) {
            // The map is read, changed and written back whole, which leaves the other technologies
            // as they were.
            Value technologies = guild["technology"];
            technologies.set(id, Value::map({{"level", level}, {"exp", exp}}));
            guild.set("technology", technologies);
        });
        // An effect is read from the player and not from the guild, so the game gets a second
        // before a test looks at it.
        wait(1);
    }
    Value requestOf(const Value& list, const std::string& asker)
    {
        for (const Value& request : list["data"].items())
            if (request["uid"].toText() == asker)
                return request;
        // A request that is gone comes back as none, which the tests use to see that it has ended.
        return {};
    }
};

// Kind 0 uses up one of his donations and costs goods, 1000 wood in the test below; kind 1 costs 5
// credits and needs no donation left.
std::string donation(const char* technology, int kind)
{
    return concat(R"({"tid": ")", technology, R"(", "donate_type": )", kind, "}");
}

} // namespace

TEST_CASE_FIXTURE(MemberFixture, "residents answer a request one after the other, and each shortens the wait")
{
    REQUIRE(game.run(uid, [](Call& call) { captureNow(call, 3); }) == "");
    const Value asked = requestOf(ask(ACT_COUNTRY_APPLY_HELP_CODE, R"({"help_type": 2})"), uid);
    // The request names the first of his three slaves, and nobody has answered it yet.
    CHECK(asked["slaveId"] == me("player_slave.slave")[0]["uid"]);
    CHECK(asked["list"].empty());

    int64_t saved = 0;
    // Answers fall due 20, 65, 110, 155 and 200 seconds after the request, and one pass gives at
    // most one. After 60, 120, 180, 240 and 300 seconds there is thus one more each time.
    for (int minute = 1; minute <= 5; ++minute) {
        wait(60);
        const int64_t now = me("player_slave.slave")[0]["assist_time"].toInt();
        CHECK(now > saved);
        saved = now;
    }
    CHECK(requestOf(ask(ACT_FIND_COUNTRY_APPLY_HELP_LIST_CODE), uid)["list"].size() == 5);
    wait(600);
    CHECK(me("player_slave.slave")[0]["assist_time"] == saved); // all have helped
    // By now the work itself is over, and with it the request.
    wait(3 * 3600);
    CHECK(requestOf(ask(ACT_FIND_COUNTRY_APPLY_HELP_LIST_CODE), uid).isNone());
}

TEST_CASE_FIXTURE(MemberFixture, "help with crafting saves as long as his guild hall tells")
{
    set("items", *parseJson(R"({"50046": 5, "50048": 5})"));
    REQUIRE(refusalOf(ACT_ITEM_MAKE_START_CODE, R"({"bid": "10020_0", "item_id": 59200, "num": 1})") == "");
    const char* request = R"({"help_type": 4, "bid": "10020_0"})";
    CHECK(refusalOf(ACT_COUNTRY_APPLY_HELP_CODE, request) == "");
    // The first request has marked the crafting, so the same one cannot be asked for twice.
    CHECK(refusalOf(ACT_COUNTRY_APPLY_HELP_CODE, request) != "");
    wait(30);
    // After 30 seconds one answer has come, due at 20, and the next is due at 65. The 60 seconds
    // are therefore what a single help saves.
    CHECK(me("buildings.10020_0.action")["assist_time"] == 60);
}

TEST_CASE_FIXTURE(MemberFixture, "he helps each mate once, and not himself")
{
    REQUIRE(game.run(uid, [](Call& call) { captureNow(call, 2); }) == "");
    // His own request is among the ids sent below, to show that it is passed over without a
    // refusal.
    ask(ACT_COUNTRY_APPLY_HELP_CODE, R"({"help_type": 2})");
    Value ids = Value::list();
    const Value open = ask(ACT_FIND_COUNTRY_APPLY_HELP_LIST_CODE);
    for (const Value& request : open["data"].items())
        ids.push(request["id"]);
    // At least one request besides his own is needed, or the test would prove nothing.
    REQUIRE(ids.size() > 1);
    const std::string all = concat(R"({"id": )", ids, "}");

    const Value helped = ask(ACT_COUNTRY_APPLY_CLICK_CODE, all);
    const int64_t count = helped["sociaty_help_num"].toInt();
    // Fewer than were sent, since his own does not count. Each real help brings 5 experience.
    CHECK((count > 0 && count < std::ssize(ids.items())));
    CHECK(helped["awards"]["exp"].toInt() == 5 * count);
    CHECK(requestOf(helped, uid)["list"].empty());
    // He has helped them all by now, so the same ids bring no second award.
    CHECK(!ask(ACT_COUNTRY_APPLY_CLICK_CODE, all).has("awards"));
}

TEST_CASE_FIXTURE(MemberFixture, "donations raise a technology, which then works for him")
{
    const int64_t coin = number("coin"), wood = number("wood"), credits = number("credits");
    const Value before = ask(ACT_COUNTRY_INFO_CODE)["sociatyInfo"]["technology"]["102"];
    const Value after = ask(ACT_COUNTRY_TECHNOLOGY_DONATE, donation("102", 0))["technology"]["102"];
    // At least, because a donation may bring more than the base amount.
    CHECK(after["exp"].toInt() - before["exp"].toInt() >= donationExperience);
    CHECK((number("wood") == wood - 1000 && number("coin") == coin));
    // The field counts the donations that he has left, not those he has made.
    CHECK(number("donate_num") == mostDonations - 1);
    wait(donationRefill);
    // With the number full again, the clock of the refill stands at 0.
    CHECK((number("donate_num") == mostDonations && number("donate_time") == 0));

    set("donate_num", 0);
    CHECK(refusalOf(ACT_COUNTRY_TECHNOLOGY_DONATE, donation("102", 0)) == "state_1027");
    // No donation is left, yet credits are still accepted.
    CHECK(refusalOf(ACT_COUNTRY_TECHNOLOGY_DONATE, donation("102", 1)) == "");
    CHECK(number("credits") == credits - 5);
    CHECK(refusalOf(ACT_COUNTRY_TECHNOLOGY_DONATE, donation("103", 1)) != "");     // locked
    CHECK(refusalOf(ACT_COUNTRY_TECHNOLOGY_RECOMMEND, R"({"tid": "102"})") != ""); // he is no leader

    // So close to the next level that one donation lifts it from 0 to 1.
    setTechnology("102", 0, 149'950);
    CHECK(ask(ACT_COUNTRY_TECHNOLOGY_DONATE, donation("102", 1))["technology"]["102"]["level"] == 1);
    wait(1);
    with([](Player& player) { CHECK(technologyEffect(player, "102") == 0.05); });
    // Set to a state in which the guild takes no further donation for it.
    setTechnology("102", 6, 3'600'000);
    CHECK(refusalOf(ACT_COUNTRY_TECHNOLOGY_DONATE, donation("102", 1)) != "");
    with([](Player& player) {
        const int64_t before = roomForGuildSoldiers(player);
        CHECK(technologyEffect(player, "107") == 0); // though its table begins above that
        // Written to the player himself, where technologyEffect() looks. The first level gives
        // room for 6 more soldiers.
        player.setIn({"secret", "technology", "107"}, 1);
        CHECK(roomForGuildSoldiers(player) == before + 6);
    });
    set("mySociatyID", 0);
    // Checked without a wait: the effect ends as soon as he has no guild.
    with([](Player& player) { CHECK(technologyEffect(player, "102") == 0); });
}

TEST_CASE_FIXTURE(MemberFixture, "a deed brings the others a gift, which can be opened for a day")
{
    // Read anew at each call, so sizes taken earlier can be compared with it.
    const auto gifts = [&] { return me("sociaty_gift.sociaty_gift").items(); };
    const auto bringFrom = [&](const std::string& giver) {
        REQUIRE(game.run(uid, [&](Call& call) { bringGift(call, call.player(giver), GiftKind::common); }) ==
                "");
        wait(1);
    };
    std::string mate;
    inGuild([&](Guild& guild) { mate = guild.members().front(); });
    const size_t before = gifts().size();
    bringFrom(mate);
    REQUIRE(gifts().size() == before + 1);
    // His own deed is a gift to the others; he gets none from it.
    bringFrom(uid);
    CHECK(gifts().size() == before + 1);

    const Value guid = gifts().back()["guid"];
    const Value opened = ask(ACT_GET_COUNTRY_GIFT_CODE, concat(R"({"gift_type": 0, "guid": )", guid, "}"));
    CHECK(!opened["awards"].empty());
    CHECK((gifts().size() == before && number("sociaty_gift_open_num") == 1));
    // An opened gift is gone, so its guid cannot be used again.
    CHECK(refusalOf(ACT_GET_COUNTRY_GIFT_CODE, concat(R"({"gift_type": 0, "guid": )", guid, "}")) != "");

    set("sociaty_gift_open_num", 19);
    // With 19 opened and a limit of 20 a day, at least two gifts wait and one can be opened. The
    // next try is refused for the day.
    bringFrom(mate);
    bringFrom(mate);
    const size_t waiting = gifts().size();
    ask(ACT_GET_COUNTRY_GIFT_CODE, R"({"gift_type": 0})"); // as many as he still may today
    CHECK(gifts().size() == waiting - 1);
    CHECK(refusalOf(ACT_GET_COUNTRY_GIFT_CODE, R"({"gift_type": 0})") == "state_gift_1012");

    // Moves the time of joining so that he counts as a newcomer. The counter goes back to 0 as
    // well, or the daily limit could be the reason for the refusal.
    inGuild([&](Guild& guild) { guild.setMember(uid, "joined", Value(1'700'000'000)); });
    set("sociaty_gift_open_num", 0);
    bringFrom(mate);
    ask(ACT_GET_COUNTRY_GIFT_CODE, R"({"gift_type": 0})"); // a newcomer, what he has brought along
    // The gift that the mate has just brought stays closed to him, but it is not lost.
    CHECK(!gifts().empty());
    CHECK(refusalOf(ACT_GET_COUNTRY_GIFT_CODE, R"({"gift_type": 0})") == "state_gift_1014");

    set("mySociatyID", 0);
    wait(1);
    // Leaving the guild does not take the gifts away; they go when their day of 86,400 seconds is
    // over.
    CHECK(!gifts().empty());
    wait(86'400);
    CHECK(gifts().empty());
}

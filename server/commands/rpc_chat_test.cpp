/*
 * Plays both chats and the giving of soldiers with a player who has been settled in a guild.
 * Messages go in as the client sends them, and the tests read the pushes that come back, picked by
 * kind. Where residents would disturb the count, the guild's whole chat is replaced by one
 * prepared request; elsewhere the clock runs until they have filled a real one.
 */
#include "client/channel/codec/socket_ids.h"
#include "client/rules/soldier_request.h"
#include "server/guild/guild.h"
#include "server/guild/resident_guilds.h"
#include "tests/server_fixture.h"

#include <algorithm>

using namespace qv;
using namespace qv::server;
using namespace qv::RpcCode;

namespace
{

struct ChatFixture : ServerFixture {
    ChatFixture()
    {
        // Without a guild there would be no guild chat to speak in.
        REQUIRE(game.run(uid, [](Call& call) { settleInGuild(call, call.me()); }) == "");
        wait(1);
    }

    /// Answers what the client hears then, of one kind.
    Value say(int message, std::string_view json, int push)
    {
        // Longer than the least pause between two lines, so pace is not the reason when a line
        // said this way is refused.
        wait(2);
        game.takeMessage(uid, message, *parseJson(json));
        return heard(game.takePushes(uid), push);
    }
    // The last push of the kind wins; if there is none, the answer is an empty value, which tests
    // as none.
    static Value heard(const std::vector<Outgoing>& pushes, int id)
    {
        Value last;
        for (const Outgoing& push : pushes)
            if (push.id == id)
                last = push.data;
        return last;
    }
    std::string chat() { return concat("guild chat ", number("mySociatyID")); }
    /// In the place of all that was said, with no resident who says or gives anything.
    void put(const Value& request)
    {
        // A time this far ahead keeps each of the residents' next steps from coming due.
        const int64_t never = 99'999'999'999;
        const Value document = Value::map({{"next", never},
                                           {"nextGift", never},
                                           {"nextRequest", never},
                                           {"lines", Value::list({request})}});
        REQUIRE(game.run(uid, [&](Call& call) { call.shared(chat()) = document; }) == "");
    }
    // Counts two places for each soldier whatever his kind, so the sum may fall short of the true
    // population.
    int64_t guildSoldiers()
    {
        int64_t population = 0;
        const Value groups = me("sociaty_soldier");
        for (const Value& group : groups.items())
            population += 2 * group[1].toInt(); // at least
        return population;
    }
};

} // namespace

TEST_CASE_FIXTURE(ChatFixture, "what a player says reaches the world, unless it is no line")
{
    const auto world = [&](std::string_view json) {
        return say(SocketSend::worldChat, json, PushId::worldChat)[5].toText();
    };
    // Percent signs and brackets must come back unchanged.
    CHECK(world(R"("hi %s [b]")") == "hi %s [b]");
    CHECK(world(concat("\"", std::string(51, 'x'), "\"")) != std::string(51, 'x'));
    CHECK(world(R"("two\nlines")") != "two\nlines");
    // Sent without waiting after the refused line, so hearing it shows that a refusal does not use
    // up the pause. As heard takes the last push, "one" also proves that "two" was not passed on.
    game.takeMessage(uid, SocketSend::worldChat, "one");
    game.takeMessage(uid, SocketSend::worldChat, "two"); // in the same second
    CHECK(heard(game.takePushes(uid), PushId::worldChat)[5] == "one");
    set("level", 1);
    CHECK(world(R"("too early")") != "too early");
}

TEST_CASE_FIXTURE(ChatFixture, "guild mates fill a request, and the next one has to wait or costs diamonds")
{
    // The 1 marks a request, and the map asks for two soldiers of kind 20001.
    const std::string_view words = R"(["please", 1, {"20001": [2, 1]}])";
    const Value request = say(SocketSend::guildChat, words, PushId::guildChat);
    CHECK(request[5] == "please");
    const int64_t room = request[10].toInt();
    CHECK(room > 0);
    const auto received = [&] {
        int64_t population = 0;
        const auto read = [&](Call& call) {
            population = Guild(call).member(uid)["doneePopulation"].toInt();
        };
        REQUIRE(game.run(uid, read) == "");
        return population;
    };
    // Taken before the residents give, so that the later check measures this request alone.
    const int64_t earlier = received();
    // The words are the same; the wait begun by the first request refuses them, and no new time is
    // pushed.
    CHECK(say(SocketSend::guildChat, words, PushId::guildRequestTime).isNone());

    // At most 600 seconds pass in steps of ten. The loop ends early within two places of the room,
    // since a soldier may need two.
    for (int i = 0; i < 60 && guildSoldiers() < room - 2; ++i)
        wait(10);
    // Half the room is enough to ask for, as the residents choose what they give and the count is
    // a low one.
    CHECK(guildSoldiers() >= room / 2);
    CHECK(received() - earlier >= room / 2);
    const Value last = ServerFixture::ask(ACT_GET_DONATE_SOLDIER_LIST);
    CHECK(writeJson(last["need_sociaty_soldier"]) == R"({"20001":[2,1]})");
    CHECK(last["sociaty_soldier"] == me("sociaty_soldier"));

    set("next_reinforce_time", game.world().time() + 25);
    const int64_t diamonds = number("credits");
    ServerFixture::ask(ACT_CLEAR_APPLY_TIME_CODE);
    // The 25 seconds that were left cost 2 diamonds.
    CHECK(number("credits") == diamonds - 2);
}

TEST_CASE_FIXTURE(ChatFixture, "a request takes what it asks for, from soldiers that the giver has")
{
    // The request has id 7, room for 20 and a wish for three soldiers of kind 20001; the last 0 is
    // its filled part.
    put(*parseJson(R"([1010, "Marigold", 9, 0, "", "", 1, 4, 7, 0, 20, {"20001": [3, 1]}, 0])"));
    set("soldiers.20001", 5);
    set("soldiers.20002", 20);
    const int64_t counted = number("secret.deeds.reinforce");
    const auto give = [&](std::string_view soldiers) {
        return refusalOf(ACT_DONATE_SOLDIERS_CODE, concat(R"({"id": 7, "soldier": )", soldiers, "}"));
    };
    CHECK(give(R"({"20001": 3})") == "");
    CHECK(number("soldiers.20001") == 2);
    CHECK(answer["result"]["cur_num"] == 3);
    // Three soldiers take 6 of the 20 places.
    CHECK(heard(wait(1), PushId::guildDonation)[2] == 6);
    // The giver still has two of them, so it is the request that refuses, not his stock.
    CHECK(give(R"({"20001": 1})") != ""); // he has enough of them
    CHECK(give(R"({"20003": 1})") != ""); // the giver has none
    CHECK(give(R"({"20002": -1})") != "");
    // With the 3 from before, 8 would make 11; the 7 below make exactly ten and also fill the
    // remaining places.
    CHECK(give(R"({"20002": 8})") != ""); // ten from each at most
    CHECK(give(R"({"20002": 7})") == "");
    CHECK(heard(wait(1), PushId::guildDonation)[1] == 0); // it is full
    CHECK(give(R"({"20002": 1})") != "");
    CHECK(number("secret.deeds.reinforce") == counted + 1); // one request, however many taps it took
}

TEST_CASE_FIXTURE(ChatFixture, "the guild's technology raises soldiers that the giver never improved, too")
{
    // Here the soldiers are wanted at level 3, and the giver's own levels are emptied below. The
    // gift passes on the strength of the guild's technology.
    put(*parseJson(R"([1010, "Marigold", 9, 0, "", "", 1, 4, 7, 0, 20, {"20001": [3, 3]}, 20])"));
    set("soldiers.20001", 5);
    set("soldier_level", Value::map());
    const auto research = [](Call& call) {
        Guild(call).set("technology", *parseJson(R"({"108": {"level": 2}})"));
    };
    REQUIRE(game.run(uid, research) == "");
    CHECK(refusalOf(ACT_DONATE_SOLDIERS_CODE, R"({"id": 7, "soldier": {"20001": 1}})") == "");
}

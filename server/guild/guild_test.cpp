/*
 * Plays guild commands against a game in memory and checks the refusals, the stored records and
 * the pushes that follow. GuildFixture brings the player into guild 101 and lets a test write jobs
 * straight into the guild, past the rules that the commands keep. The commands under test then go
 * through ask() or refusalOf(). Residents answer and apply while wait() lets time pass, and wait()
 * also returns the pushes of that span, so the order of commands and waits matters.
 */
#include "server/guild/guild.h"

#include "client/channel/codec/socket_ids.h"
#include "server/chat/guild_chat.h"
#include "server/guild/guild_refusals.h"
#include "tests/server_fixture.h"

#include <algorithm>

using namespace qv;
using namespace qv::server;

namespace
{

// This request is accepted as it stands, so a test can spoil one field and know what the refusal
// is due to. It serves for the change of settings as well.
constexpr const char* founding =
    R"({"name": "Oak", "flag": "country_head3", "flag1": "head_bg9", "applyType": 2,
                                     "minTrophyNum": 0, "announcement": "Hello"})";

struct GuildFixture : ServerFixture {
    /// In a guild of the residents, as `job`.
    void join(int job)
    {
        // Guild 101 admits at once, which the next line relies on; guild 102 lets an applicant
        // wait for its answer.
        ask(ACT_APPLY_JOIN_COUNTRY_CODE, R"({"id": 101})");
        REQUIRE(number("mySociatyID") == 101);
        // Written directly, because no command lets a newcomer choose his own job.
        in([&](Guild& guild) { guild.setMember(uid, "job", job); });
    }
    void in(const std::function<void(Guild&)>& work)
    {
        // A refusal inside the work comes back as text that is not empty and ends the test here.
        REQUIRE(game.run(uid, [&](Call& call) {
            Guild guild(call);
            work(guild);
        }) == "");
    }
    int64_t leaders()
    {
        int64_t count = 0;
        in([&](Guild& guild) {
            for (const std::string& member : guild.members())
                count += guild.jobOf(member) == GuildJob::leader;
        });
        return count;
    }
};

// The value is JSON text, so a string brings its own quotes: R"("")" is an empty name, while "4"
// is the number 4.
std::string foundingWith(const char* field, const char* value)
{
    Value data = *parseJson(founding);
    data.set(field, *parseJson(value));
    return writeJson(data);
}

} // namespace

TEST_CASE_FIXTURE(GuildFixture, "a guild costs its founder 50,000 coins, and he leads it")
{
    set("coin", 49'999);
    // One coin short of the price, to pin the limit exactly.
    CHECK(refusalOf(ACT_SOCIATY_CREATE_CODE, founding) == Refused::lacksCoin);
    set("coin", 50'000);
    // He can pay now, so each refusal must come from the one field that differs. The flag1 case
    // uses a name that is valid as flag: the two fields accept different pictures.
    for (const std::string& wrong :
         {foundingWith("name", R"("")"), foundingWith("name", R"("Mudlark Company")"),
          foundingWith("flag", R"("../x")"), foundingWith("flag1", R"("country_head3")"),
          foundingWith("applyType", "4"), foundingWith("minTrophyNum", "100001"),
          foundingWith("announcement", concat("\"", std::string(51, 'x'), "\"").c_str())})
        CHECK_MESSAGE(refusalOf(ACT_SOCIATY_CREATE_CODE, wrong) != "", wrong);

    // This works only if the refusals above took no coins, since he has exactly the price.
    const Value guild = ask(ACT_SOCIATY_CREATE_CODE, founding)["sociatyInfo"];
    CHECK(number("coin") == 0);
    CHECK(number("mySociatyID") == guild["sid"].toInt());
    CHECK(guild["memberList"][0]["job"] == GuildJob::leader);
    // He has 0 coins by now and still hears that he is in a guild, so membership is checked before
    // the price.
    CHECK(refusalOf(ACT_SOCIATY_CREATE_CODE, founding) == Refused::alreadyInGuild);

    // He goes when he is alone, and nobody can join what he leaves.
    CHECK(refusalOf(ACT_EXIT_COUNTRY_CODE) == "");
    CHECK(refusalOf(ACT_APPLY_JOIN_COUNTRY_CODE, concat(R"({"id": )", guild["sid"], "}")) ==
          Refused::noSuchGuild);
}

TEST_CASE_FIXTURE(GuildFixture, "what a member may do to another depends on both their jobs")
{
    constexpr int kick = 0;
    struct Case {
        int own, his, to; // the new job, or `kick`
        bool isAllowed;
    };
    // A smaller number is a higher job. Job 1 may do everything listed; job 2 acts on jobs 3 and 4
    // alone and gives no job above 3; jobs 3 and 4 may do none of what is tried here.
    const Case cases[] = {{1, 4, 3, true},     {1, 3, 2, true},  {1, 2, 4, true},     {1, 2, kick, true},
                          {2, 4, 3, true},     {2, 3, 4, true},  {2, 4, 2, false},    {2, 3, 1, false},
                          {2, 2, 4, false},    {2, 1, 4, false}, {2, 3, kick, true},  {2, 2, kick, false},
                          {2, 1, kick, false}, {3, 4, 3, false}, {3, 4, kick, false}, {4, 4, kick, false}};
    join(GuildJob::member);
    for (const Case& step : cases) {
        std::string other;
        in([&](Guild& guild) {
            // Read afresh in each step, because a kick that was allowed has taken somebody out of
            // the list.
            const std::vector<std::string> members = guild.members();
            guild.setMember(uid, "job", step.own);
            // Takes the second member, or the third when the second is the player himself.
            other = members.at(1) == uid ? members.at(2) : members.at(1);
            guild.setMember(other, "job", step.his);
        });
        const std::string code =
            step.to == kick ? refusalOf(ACT_KICK_OUT_COUNTRY_CODE, concat(R"({"uid": )", other, "}"))
                            : refusalOf(ACT_SET_POSITION_COUNTRY_CODE,
                                        concat(R"({"uid": )", other, R"(, "jobID": )", step.to, "}"));
        INFO(step.own, " makes of ", step.his, " ", step.to);
        CHECK(code == (step.isAllowed ? "" : Refused::lacksJob));
    }
    CHECK(refusalOf(ACT_KICK_OUT_COUNTRY_CODE, R"({"uid": 100001})") != "");
}

TEST_CASE_FIXTURE(GuildFixture, "who leaves a guild gets no more of its soldiers")
{
    join(GuildJob::deputy);
    std::string mate;
    in([&](Guild& guild) {
        // Takes the first member, or the second when the first is the player himself.
        mate = guild.members().at(0) == uid ? guild.members().at(1) : guild.members().at(0);
    });
    const auto withChat = [&](const std::function<void(GuildChat&)>& work) {
        REQUIRE(game.run(uid, [&](Call& call) {
            // Opened by its number, not as the guild of the caller, so that the chat can still be
            // read after he has left.
            const Guild guild(call, 101);
            GuildChat chat(call, guild);
            work(chat);
        }) == "");
    };
    const auto asks = [&](const std::string& who) {
        bool found = false;
        withChat([&](GuildChat& chat) {
            found = std::ranges::count(chat.requests(), who, &GuildChat::Request::uid);
        });
        return found;
    };
    withChat([&](GuildChat& chat) {
        chat.ask(uid, "Help!", 20, {}, 1);
        chat.ask(mate, "Me too!", 20, {}, 1);
    });
    // A deputy cannot send away somebody of his own rank or above, so the mate is lowered first.
    in([&](Guild& guild) { guild.setMember(mate, "job", GuildJob::member); });
    REQUIRE(refusalOf(ACT_KICK_OUT_COUNTRY_CODE, concat(R"({"uid": )", mate, "}")) == "");
    // The kick removes the requests of the mate and leaves those of others standing.
    CHECK((asks(uid) && !asks(mate)));
    REQUIRE(refusalOf(ACT_EXIT_COUNTRY_CODE) == "");
    CHECK(!asks(uid));
}

TEST_CASE_FIXTURE(GuildFixture, "a guild always has one leader")
{
    join(GuildJob::member);
    std::string first;
    in([&](Guild& guild) {
        first = guild.leader();
        // The two jobs are exchanged by hand, so that the guild still has exactly one leader when
        // the commands begin.
        guild.setMember(first, "job", GuildJob::member);
        guild.setMember(uid, "job", GuildJob::leader);
    });
    CHECK(refusalOf(ACT_EXIT_COUNTRY_CODE) == Refused::leaderMustStay);
    // Giving job 1 to another hands the leadership over: the giver becomes deputy in the same
    // step, and after that he is free to leave.
    ask(ACT_SET_POSITION_COUNTRY_CODE, concat(R"({"uid": )", first, R"(, "jobID": 1})"));
    CHECK(leaders() == 1);
    in([&](Guild& guild) { CHECK(guild.jobOf(uid) == GuildJob::deputy); });
    CHECK(refusalOf(ACT_EXIT_COUNTRY_CODE) == "");
}

TEST_CASE_FIXTURE(GuildFixture, "other members hear of it, and who is sent away hears so")
{
    const std::string other = "100002";
    join(GuildJob::deputy);
    // Run without a calling player, because this one is only being created. He is no resident, so
    // he can log in and receive pushes.
    game.run("", [&](Call& call) {
        Player& player = call.addPlayer(makePlayer(other, sampleProfile("grown", "elf").value(), call.now()));
        Guild(call, 101).admit(player);
    });
    game.logIn(other);
    // Taking the pushes empties the queue, so each call tells what has come since the one before.
    const auto heard = [&] {
        std::string ids;
        for (const Outgoing& push : game.takePushes(other))
            if (push.id == PushId::guildNotice || push.id == PushId::kickedOut)
                ids += concat(push.id, writeJson(push.data), " ");
        return ids;
    };
    ask(ACT_ANNOUNCE_COUNTRY_CODE, founding);
    // The notice carries just the number of the news; what has changed is not in it.
    CHECK(heard() == concat(PushId::guildNotice, "[", static_cast<int>(GuildNews::settings), "] "));
    const Value before = ask(ACT_COUNTRY_INFO_CODE)["sociatyInfo"]["trophyNum"];
    const Value trophies = game.world().record(other)["trophy_num"];
    // The answer already counts the trophies without the member who was sent away: the sum before,
    // less his own.
    CHECK(ask(ACT_KICK_OUT_COUNTRY_CODE, R"({"uid": 100002})")["trophyNum"] ==
          before.toInt() - trophies.toInt());
    // He gets this push alone, not the notice about members as well.
    CHECK(heard() == concat(PushId::kickedOut, "{} "));
    CHECK(game.world().record(other)["mySociatyID"] == 0);
}

TEST_CASE_FIXTURE(GuildFixture, "residents answer an application, and apply themselves")
{
    // Lets the time pass and then looks through all that was pushed meanwhile, so `seconds` is the
    // longest that the news may take.
    const auto toldOf = [&](GuildNews news, double seconds) {
        for (const Outgoing& push : wait(seconds))
            if (push.id == PushId::guildNotice && push.data[0] == news)
                return true;
        return false;
    };
    // The answer holds a single entry and he is still in no guild: the application waits for a
    // leader.
    CHECK(ask(ACT_APPLY_JOIN_COUNTRY_CODE, R"({"id": 102})").size() == 1);
    CHECK(number("mySociatyID") == 0);
    CHECK(toldOf(GuildNews::admitted, 30));
    CHECK(number("mySociatyID") == 102);
    ask(ACT_EXIT_COUNTRY_CODE);

    set("coin", 50'000);
    ask(ACT_SOCIATY_CREATE_CODE, founding);
    wait(1);
    // The guild was founded with applyType 2, and a resident applies to it within a minute.
    CHECK(toldOf(GuildNews::applications, 60));
    const Value applicants = ask(ACT_GET_COUNTRY_APPLY_CODE)["applyList"];
    REQUIRE(applicants.size() == 1);
    // Another leader may press at the same moment: who comes late learns how it stands.
    const std::string applicant = concat(R"({"uid": )", applicants[0]["uid"], "}");
    // The second acceptance and the late refusal must both succeed and show the same state: no
    // applicant left, two members. Neither adds the applicant twice nor puts him out again.
    for (const int command :
         {ACT_ACCEPT_JOIN_COUNTRY_CODE, ACT_ACCEPT_JOIN_COUNTRY_CODE, ACT_REFUSE_JOIN_COUNTRY_CODE}) {
        const Value answer = ask(command, applicant);
        CHECK(answer["applyList"].empty());
        CHECK(answer["sociatyMemberState"].size() == 2);
    }
    in([&](Guild& guild) { CHECK(guild.members().size() == 2); });
}

TEST_CASE_FIXTURE(GuildFixture,
                  "that he has joined stands in the chat that he gets, and reaches only the others")
{
    const Value chat = ask(ACT_APPLY_JOIN_COUNTRY_CODE, R"({"id": 101})")["sociatyInfo"]["sociatyChat"];
    // Chat lines that start with -1 are notices and not the words of a member.
    const auto isNotice = [](const Value& line) { return line[0] == -1; };
    // The chat in his answer already shows the notice, so a push of it to him would show it twice.
    CHECK(std::ranges::count_if(chat.items(), isNotice) == 1);
    for (const Outgoing& push : wait(1))
        CHECK(!(push.id == PushId::guildChat && isNotice(push.data)));
}

TEST_CASE_FIXTURE(GuildFixture, "who joins a guild withdraws what he has sent to others")
{
    ask(ACT_APPLY_JOIN_COUNTRY_CODE, R"({"id": 102})");
    join(GuildJob::member);
    ask(ACT_EXIT_COUNTRY_CODE);
    // Twice the time in which guild 102 admits an applicant in the test above, so an application
    // still open there would have brought him in.
    wait(60);
    CHECK(number("mySociatyID") == 0);
}

TEST_CASE_FIXTURE(GuildFixture, "a search finds what he can join, or all")
{
    // The ids are joined in the order of the answer, so the checks cover the sorting too.
    const auto found = [&](const char* search) {
        std::string sids;
        const Value answer = ask(ACT_COUNTRY_FIND_CODE, search);
        for (const Value& guild : answer["sociatyList"].items())
            sids += concat(guild["sid"], " ");
        return sids;
    };
    CHECK(found("{}") == "103 101 102 ");
    CHECK(found(R"({"onlyJoin": 0, "minTrophyNum": 9000})") != "");
    // Capital letters in the search make no difference.
    CHECK(found(R"({"sword": "MUDLARK"})") == "103 ");
    // The quote is searched for like any other character: nothing is found, rather than all
    // guilds.
    CHECK(found(R"({"sword": "' or 1=1"})") == "");
}

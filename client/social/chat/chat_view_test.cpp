/*
 * Plays the chat against a scripted server and reads the outcome from the screen, the player's
 * record and the packets sent. The fixture opens the chat on a guild with no lines, so that what
 * the tests count is what they pushed or typed themselves. Pushes and taps take effect over time,
 * hence the waits before the checks.
 */
#include "client/channel/codec/command_codes.h"
#include "client/channel/socket_model.h"
#include "client/player/game_user.h"
#include "tests/game_fixture.h"

using namespace qv;

namespace
{

/// In his guild, where no resident says anything.
struct ChatViewFixture : GameFixture {
    ChatViewFixture()
    {
        // These times lie far beyond 1767614400, which the pushed lines carry, so nothing falls
        // due during a test.
        ask(R"(server {"share": {"guild chat 101": {"next": 99999999999, "nextRequest": 99999999999,
            "nextGift": 99999999999, "lines": []}}})");
        play({"wait 1", "tap btn_chat", "until btn_apply", "wait 0.5"});
    }

    // `fields` is pasted in as raw JSON, so texts need their own quotes. Three fields make a plain
    // line, eight a request; the speaker is the same each time.
    void hear(std::string_view fields)
    {
        ask(concat(R"(server {"push": [20, [1010, "Marigold", 9, 0, "", )", fields, "]]}"));
        play({"wait 0.5"});
    }
};

} // namespace

TEST_CASE_FIXTURE(ChatViewFixture, "lines of the guild are counted while the chat is hidden, and only then")
{
    hear(R"("seen", 1767614400, 4)");
    CHECK(ownPlayer().getNewCountryChat() == 0);
    play({"tap btn_close", "gone ChatView/bg"});
    hear(R"("one", 1767614400, 4)");
    hear(R"("two", 1767614400, 4)");
    CHECK(textOf("btn_chat/tip_num/bg/ttf") == "2");
    // Counted before reopening, so that the last check proves a single report covers both lines.
    const size_t told = sent(ACT_REMOVE_CHAT_BATTLE).size();
    play({"tap btn_chat", "until \"two\"", "wait 0.5"});
    CHECK(ownPlayer().getNewCountryChat() == 0);
    CHECK(sent(ACT_REMOVE_CHAT_BATTLE).size() == told + 1);
}

TEST_CASE_FIXTURE(ChatViewFixture, "a repeated request takes the place of the old one, and of nothing else")
{
    // A plain line by the same speaker, which must outlive both the replacing and the fading of
    // his requests.
    hear(R"("hello", 1767614400, 4)");
    hear(R"("first", 1767614400, 4, 7, 0, 20, {}, 0)");
    hear(R"("second", 1767614400, 4, 8, 0, 20, {}, 0)");
    CHECK(count("\"first\"") == 0);
    // The second one is full and fades out; the third finds no row of it any more.
    play({R"(server {"push": [22, [8, 0, 20, {}]]})", "gone \"second\""});
    hear(R"("third", 1767614400, 4, 9, 0, 20, {}, 0)");
    CHECK(count("\"hello\"") == 1);
    CHECK(count("\"third\"") == 1);
}

TEST_CASE_FIXTURE(ChatViewFixture,
                  "a line that went into a dead connection is said again on the next one, once")
{
    const auto say = [this](const std::string& line) {
        play({"tap input_bg", "type " + line, "tap btn_send", "wait 2"});
    };
    say("heard");
    play({R"(server {"mute": true})"});
    say("lost");
    // A line shows only once the server has sent it back, so none is here yet.
    CHECK(count("\"lost\"") == 0);
    // The line has to turn up before the test closes anything. The close then forces one more
    // connection, on which neither line may be repeated.
    play({"until \"lost\" 200", R"(server {"close": true})", "wait 20"});
    CHECK(count("\"heard\"") == 1);
    CHECK(count("\"lost\"") == 1);

    play({R"(server {"mute": true})"});
    say("earlier");
    play({R"(server {"close": true})", "wait 1"});
    say("later");
    play({"wait 5"});
    const auto heightOf = [this](const char* line) {
        return ask(concat("find \"", line, "\""))["found"][0]["y"].toReal();
    };
    // The greater y is higher up: the line said first stays above the one said after the close.
    CHECK(heightOf("earlier") > heightOf("later"));
}

TEST_CASE_FIXTURE(ChatViewFixture, "a line in which the server has changed a word is not said again")
{
    play({R"(server {"mute": true})", "tap input_bg", "type what a mess", "tap btn_send", "wait 2"});
    const Value changed = Value::list({UID(), "Ada", 9, 0, "", "what a ****", 1767614400, 4});
    // Dispatched by hand, since the muted server sends nothing back. The uid is the player's own,
    // but the text differs from what he typed.
    GameEvent::dispatchEvent(SocketModel::SOCKET_ID_20, Value::map({{"data", changed}}));
    play({R"(server {"close": true})", "wait 20"});
    CHECK(count("\"what a ****\"") == 1);
    CHECK(count("\"what a mess\"") == 0);
}

TEST_CASE_FIXTURE(GameFixture, "what a muted player says to the world does not come up in a later panel")
{
    ownPlayer().addShield("1010");
    ask(R"(server {"push": [18, [1010, "Marigold", 9, 0, "", "muted", 1767614400]]})");
    // The control: it shows that lines from before the panel opened do appear, so the other one's
    // absence means something.
    ask(R"(server {"push": [18, [1011, "Rotgut", 9, 0, "", "heard", 1767614400]]})");
    play({"wait 1", "tap btn_chat", "until btn_world", "wait 0.5", "tap btn_world", "until \"heard\""});
    CHECK(count("\"muted\"") == 0);
}

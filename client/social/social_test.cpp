/*
 * Tests chat and mailbox through the whole path, from pushes and replies of a pretended server to
 * the models. Small builders write the chat lines as the server sends them, and guildChat() turns
 * the guild's chat into one text to compare. In the mail tests each reply answers a request sent
 * before, so the order of the calls matters.
 */
#include "client/channel/codec/command_codes.h"
#include "client/kit/alert_yes_no.h"
#include "client/runtime/screen/scene_base.h"
#include "client/social/social.h"
#include "tests/feature_fixture.h"

#include <doctest/doctest.h>

using namespace qv;
using namespace qv::RpcCode;

namespace
{

std::string line(int uid, std::string_view text, int time = 1)
{
    return concat("[", uid, R"(, "Ida", 3, 0, "", ")", text, "\", ", time, ", 4]");
}

// A request is a line with empty text and three more fields, the first of them its id.
std::string request(int uid, int id)
{
    return concat("[", uid, R"(, "Ida", 3, 0, "", "", 1, 4, )", id, ", 0, 20]");
}

// A request shows as "#id:donated", a notice as "!", and other lines as their text.
std::string guildChat()
{
    std::string shown;
    for (const ChatMessage& message : chatModel().getcountrychatlist())
        shown += message.isRequest()  ? concat("#", message.requestId(), ":", message.donated(), " ")
                 : message.isNotice() ? "! "
                                      : message.text() + " ";
    return shown;
}

// Needs the dialog to be the last child of the running scene.
void sayYes() { NodeRef(getRunningScene()->children().back()).as<AlertYesNo>()->onSureHandle(); }

} // namespace

TEST_CASE_FIXTURE(FeatureFixture, "the guild's history comes in the order of time, and loses no line")
{
    // The second "a" has the same sender, text and time as the first and counts once; the notice
    // of time 20 goes before "late" of 30, and the bare 7 is no line.
    load(concat(R"({"sociaty_info": {"sid": 12, "sociatyChat": [)", line(5, "late", 30), ",",
                line(5, "a", 10), ",", line(6, "b", 10), ",", line(5, "a", 10), ", [-1, 2, [], 20], 7]}}"));
    CHECK(guildChat() == "a b ! late ");
    me().setSociaty(0);
    CHECK(guildChat() == "");
}

TEST_CASE_FIXTURE(FeatureFixture, "the world's chat keeps its last hundred lines")
{
    for (int number = 1; number <= 101; ++number)
        push(PushId::worldChat, line(5, concat(number)));
    // With 101 lines pushed, the first falls out and "2" leads.
    CHECK(chatModel().getchatlist().size() == 100);
    CHECK(chatModel().getchatlist().front().text() == "2");
}

TEST_CASE_FIXTURE(FeatureFixture,
                  "a request replaces its sender's last line of that kind, and follows the donations")
{
    listen({GameEvent::EVENT_COUNTRY_CHAT_CHANGE});
    push(PushId::guildChat, request(5, 1));
    push(PushId::guildChat, request(5, 2));
    // The second request took the place of the first, which stood last.
    CHECK(lastFields["value"] == true);
    push(PushId::guildChat, line(6, "hi"));
    push(PushId::guildChat, request(5, 3));
    // "hi" now stands between, so the third is added and the second stays.
    CHECK(lastFields["value"] == false);

    push(PushId::guildDonation, "[3, 5]");
    push(PushId::guildDonation, "[3, 2]");
    push(PushId::guildDonation, "[99, 0]");
    // 5 and 2 add up to 7 for request 3; the donation to the unknown 99 changes nothing.
    CHECK(guildChat() == "#2:0 hi #3:7 ");
    // A donation of 0 takes the request out of the chat.
    push(PushId::guildDonation, "[2, 0]");
    CHECK(guildChat() == "hi #3:7 ");
}

TEST_CASE_FIXTURE(FeatureFixture, "the count of unread mail follows reading, claiming and deleting")
{
    MailBoxModel& box = MailBoxModel::getInstance();
    CHECK(box.getMailSign() == 2); // by the record
    const auto fetch = [&] {
        box.onGetMailInfoHandle();
        reply(R"({"mail": [{"id": 1, "time": 30, "receive": 0}, {"id": 2, "time": 10, "receive": 1},
                           {"id": 3, "time": 20, "receive": 1}, {"id": 4, "time": 5, "is_read": 1}]})");
    };
    fetch();
    // Three of the four letters are not marked as read.
    CHECK(box.getMailSign() == 3);

    box.getData().back()->setIsRead();
    // Called twice on purpose: just one request may go out.
    box.getData().back()->setIsRead();
    CHECK(sent() == concat(ACT_MAIL_GET_READ_CODE, R"({"id":1})"));
    reply("{}");
    box.removeItem(box.getData()[1]);
    reply("{}");
    // From 3, reading one and deleting another unread one leaves 1.
    CHECK(box.getMailSign() == 1);

    box.onGetMailRewardAllHandle();
    // Nothing may be sent until the question is answered.
    CHECK(sent() == "");
    sayYes();
    wait(1);
    reply("{}");
    CHECK(box.getMailSign() == 0);
    CHECK_FALSE(box.isCanReceive());

    fetch();
    box.onRequestDelateAllInfoHandle();
    reply("{}");
    CHECK(box.getData().empty());
    CHECK(box.getMailSign() == 0);
}

TEST_CASE_FIXTURE(FeatureFixture,
                  "letters keep their gifts, and the box its letters, when the server refuses")
{
    MailBoxModel& box = MailBoxModel::getInstance();
    box.onGetMailInfoHandle();
    reply(R"({"mail": [{"id": 1, "receive": 0}]})");
    // The test runs once for each subcase, and the refusal below answers whichever request was
    // made.
    SUBCASE("a claim")
    {
        box.onGetMailRewardAllHandle();
        sayYes();
        wait(1);
    }
    SUBCASE("to delete all") { box.onRequestDelateAllInfoHandle(); }
    reply(R"({"ret": 0})");
    CHECK(box.isCanReceive());
    CHECK(sent().find(concat(ACT_GET_MAIL_INFO_CODE)) != std::string::npos); // to show what is there
}

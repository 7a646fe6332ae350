/*
 * Checks how messages are grouped into rows, how typed names and notices become text, and how a
 * new request is reckoned from the last one. The helpers build messages as lists of fields in a
 * fixed order, and shapeOf() writes the rows as a short text that can be compared at once.
 */
#include "client/social/chat/chat_help_soldier.h"
#include "client/social/chat/chat_rows.h"
#include "tests/tables_fixture.h"

#include <doctest/doctest.h>

using namespace qv;

namespace
{

ChatMessage line(const Value& uid, int64_t time, std::string_view text = "x")
{
    return ChatMessage(Value::list({uid, "Ida", 3, 0, "", text, time, 4}));
}

ChatMessage request(int uid, int id, int64_t time)
{
    return ChatMessage(Value::list({uid, "Ida", 3, 0, "", "", time, 4, id, 0, 20}));
}

ChatMessage notice(int kind, const Value::Items& words, int64_t time = 0)
{
    return ChatMessage(Value::list({-1, kind, Value::list(words), time}));
}

/// The lines in each row.
std::string shapeOf(const ChatRows& rows)
{
    std::string shape;
    for (const ChatRow& row : rows.all())
        shape += concat(row.first.isNotice() ? "!" : row.request ? "#" : concat(row.texts.size()), " ");
    return shape;
}

} // namespace

TEST_CASE_FIXTURE(ShippedTables, "what a player writes without a pause shares a row")
{
    // In the first case 100 joins the row that began at 0, as it comes 50 after the line before;
    // 160 comes 60 after and begins a new row.
    const struct {
        const char* name;
        std::vector<ChatMessage> messages;
        const char* shape;
    } cases[] = {
        {"a chain of short pauses", {line(5, 0), line(5, 50), line(5, 100), line(5, 160)}, "3 1 "},
        {"two players", {line(5, 0), line(6, 1), line(5, 2)}, "1 1 1 "},
        {"two lords of the game", {line("npc1", 0), line("npc2", 1)}, "1 1 "},
        {"a notice between", {line(5, 0), notice(1, {"Ida"}, 1), line(5, 2)}, "1 ! 1 "},
        {"a request stands alone", {line(5, 0), request(5, 1, 1), line(5, 2)}, "1 # 1 "},
    };
    for (const auto& each : cases) {
        INFO(each.name);
        ChatRows rows;
        for (const ChatMessage& message : each.messages)
            rows.add(message);
        CHECK(shapeOf(rows) == each.shape);
    }
    ChatRows rows;
    rows.add(line(5, 0));
    rows.pause();
    // One line and 100 requests are 101 rows, so the line is dropped and request 0 moves to index
    // 0.
    for (int i = 0; i < 100; ++i)
        rows.add(request(5, i, 1));
    CHECK(rows.all().size() == 100);
    CHECK(rows.find(0) == 0);
}

TEST_CASE_FIXTURE(ShippedTables, "names in notices stay as they were typed")
{
    // The name itself looks like a marker and a format sign; both must come out unreplaced, while
    // the map with 2 becomes the word for that job.
    CHECK(noticeText(notice(5, {"#value2# %s", Value::map({{"d", 2}})})) == "#value2# %s is now Deputy.");
    CHECK(noticeText(notice(1, {"%s[b]"})) == "%s[b] has joined the guild.");
    CHECK(noticeText(notice(4, {})) == " has sent  away.");
    CHECK(noticeText(notice(12, {"x"})) == "");
    CHECK(plainText("a\nb\u202ec") == "abc");
}

TEST_CASE_FIXTURE(ShippedTables, "a new request asks for what is missing of the last one")
{
    const Value last = Value::map({{"need_sociaty_soldier", Value::map({{"20001", Value::list({5, 3})}})},
                                   {"sociaty_soldier", Value::list({Value::list({20001, 5, 3})})}});
    // The last request wanted 5 when 5 were held. With 8 held now, 3 have come and 2 are missing;
    // with 3 held, none count as come and 5 are asked for. The 50 of the other group change
    // nothing.
    const std::pair<int, int> cases[] = {{3, 5}, {5, 5}, {8, 2}, {10, 0}}; // held now, asked for
    for (const auto& [held, asked] : cases) {
        const SoldierRequest::Needs needs = stillNeeded(last, {{{20001, 3}, held}, {{20001, 2}, 50}});
        CHECK((needs.empty() ? 0 : needs.at(20001).count) == asked);
    }
}

/*
 * Fills the chat panel and the soldier dialogs with invented talk, one sample for each state worth
 * looking at. Small builders make records as plain lists, whose fields are told apart by position
 * alone. `openChat` lends them to the shared chat model while it shows the panel, then puts the
 * model back. The dialogs for asking and giving are opened directly, without the chat behind them.
 */
#include "app/samples/sample.h"
#include "client/kit/ways/social_ways.h"
#include "client/player/game_user.h"
#include "client/runtime/session/globals.h"
#include "client/social/chat/chat_country_donate_soldier.h"
#include "client/social/chat/chat_help_select_soldier.h"
#include "client/social/models/chat_model.h"

namespace qv
{

namespace
{

struct Speaker {
    int uid, level, nation;
    const char *name, *head;
};
// Chosen to strain the layout: levels of one and two digits, three nations, Latin, Chinese and
// Arabic script, and one very long name.
constexpr Speaker speakers[] = {{1001, 4, 0, "Brenna", "head1"},
                                {1002, 61, 1, "霜叶城主", "head5"},
                                {1003, 23, 2, "أمير الصحراء", "head9"},
                                {1004, 38, 0, "Wilhelmina the Unconquerable of Highmarch", "head13"}};

// The last field runs from 1 to 4 with the uid: 1001 gives 2, 1004 gives 1.
Value line(const Speaker& speaker, std::string_view text, int64_t secondsAgo)
{
    return Value::list({speaker.uid, speaker.name, speaker.level, speaker.nation, speaker.head, text,
                        SERVERTIME() - secondsAgo, 1 + speaker.uid % 4});
}

// A request is a chat line with five more fields, so they must follow the eight of `line` in just
// this order; the id lands at index 8 and the needs at 11.
Value request(const Speaker& speaker, int id, int donated, const Value& needs, int64_t secondsAgo)
{
    Value record = line(speaker, "Who can spare a few?", secondsAgo);
    for (const Value& field : {Value(id), Value(donated), Value(40), needs, Value(3)})
        record.push(field);
    return record;
}

// Uid and nation come from the running game, so that these lines count as the player's own.
Speaker me()
{
    return {static_cast<int>(checkint(UID())), 12, ownPlayer().getNationId(), "Aldermoor", "head2"};
}

const Value someNeeds = Value::map({{"20001", Value::list({4, 3})}, {"20102", Value::list({2, 20})}});

// Oldest first, from 25 hours down to 20 seconds ago. One text carries colour markup and a `%s`,
// as a player might type them.
Value::Items talk()
{
    return {line(speakers[0], "hello everybody", 90000),
            line(speakers[1], "有人打过第七关吗？", 7300),
            line(speakers[1], "一直过不去 😅", 7280),
            line(speakers[3],
                 "Bring archers, put them behind a wall of footmen and wait until the giants are "
                 "busy. [color=ff0000]Never[/color] attack 100%s first.",
                 7200),
            line(speakers[2], "شكرا، سأجرب ذلك الليلة", 130),
            line(me(), "Good luck!", 70),
            line(me(), "Tell us how it went.", 20)};
}

/// The chat keeps its lines, so that no other sample meets these.
void openChat(int tab, const Value::Items& world, const Value::Items& guild, std::string_view guideType = {})
{
    const ChatModel before = chatModel();
    for (const Value& record : world)
        chatModel().onRequestChatHandle(record);
    chatModel().setcountrychatlist(Value::list(guild));
    // Closing a chat only hides it, so one left by an earlier sample has to go before another
    // takes the same tag.
    if (const NodeRef open = sceneChild(chatViewTag))
        open->remove();
    // Must be set before the panel is made: 1 is the world's tab, 2 the guild's.
    ownPlayer().setChatindex(tab);
    ownPlayer().setNewCountryChat(0); // else it opens at the guild's tab
    showOnScene(screens().chat(guideType), {.z = 100, .tag = chatViewTag});
    chatModel() = before;
}

Value::Items guildTalk()
{
    Value::Items lines = talk();
    // Lines with -1 in place of a uid have four fields: a kind, its arguments and the time come
    // next. They are appended after newer talk, so the list is not in order of time.
    lines.push_back(Value::list({-1, 1, Value::list({"Brenna"}), SERVERTIME() - 80000}));
    lines.push_back(
        Value::list({-1, 5, Value::list({"霜叶城主", Value::map({{"d", 2}})}), SERVERTIME() - 7290}));
    lines.push_back(Value::list({-1, 2, Value::list({"Mudtusk"}), SERVERTIME() - 7100}));
    lines.push_back(request(speakers[0], 31, 12, someNeeds, 600));
    lines.push_back(request(speakers[3], 32, 40, Value::map(), 65));
    lines.push_back(request(me(), 33, 5, someNeeds, 10));
    return lines;
}

const Sample world("chat_world", [] { openChat(1, talk(), {}); });
const Sample quiet("chat_quiet", [] { openChat(1, {}, {}); });
const Sample guild("chat_guild", [] { openChat(2, {}, guildTalk()); });
const Sample guided("chat_apply", [] { openChat(2, {}, {}, "apply"); });
const Sample homeless("chat_no_guild", "new", [] { openChat(2, {}, {}); });

const Sample asking("chat_request", [] {
    showDialog<ChatHelpSoldier>(MapId(), 0, Value::map({{"need_sociaty_soldier", someNeeds}}));
});
const Sample choosing("chat_request_choice", [] {
    showDialog<ChatHelpSelectSoldier>(SoldierRequest::readNeeds(someNeeds),
                                      Callback<const SoldierRequest::Needs&>());
});
const Sample giving("chat_donation", [] {
    const ChatRow row{ChatMessage(request(speakers[0], 31, 12, someNeeds, 600))};
    const Value given = Value::list({Value::list({20001, 3, 4}), Value::list({20204, 2, 7})});
    const auto panel = showDialog<ChatCountryDonateSoldier>(
        row, Value::map({{"soldier", given}, {"cur_num", 2}, {"max_num", 10}}));
    panel->refreshPos({780, 300});
});

} // namespace

} // namespace qv

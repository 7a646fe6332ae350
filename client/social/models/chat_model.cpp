/*
 * Keeps the chat lines of the world, the guild and the group as the server pushes them, and
 * announces them by events. A pushed line passes through append(), which bounds the list, unless
 * it replaces the guild's last request. The lists are changed before the event goes out, so a
 * listener that reads the model finds the new state.
 */
#include "client/social/models/chat_model.h"

#include "client/channel/rpc_account.h"
#include "client/player/game_user.h"
#include "client/rules/figure.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/session/session.h"

#include <algorithm>

namespace qv
{
namespace
{

using namespace GameEvent;

void append(ChatModel::Lines& lines, const Value& record)
{
    // One line goes for one that comes: a list of 100 stays at 100, while a longer guild history
    // keeps its length.
    if (lines.size() >= ChatModel::mostLines)
        lines.pop_front();
    lines.emplace_back(record);
}

} // namespace

void ChatMessage::addDonated(int64_t population)
{
    Value::Items fields = record_.items();
    // A shorter record is filled up to ten fields, so that index 9 exists.
    fields.resize(std::max<size_t>(fields.size(), donatedField + 1));
    fields[donatedField] = figureOf(donated()) + population;
    record_ = Value::list(std::move(fields));
}

ChatModel& chatModel() { return session().get<ChatModel>(); }

ChatModel::Lines ChatModel::sortList(const Value& records)
{
    Lines lines;
    // Whole records are compared, so two lines that differ in a single field both stay.
    for (const Value& record : records.items())
        if (const ChatMessage line(record); record.isList() && std::ranges::find(lines, line) == lines.end())
            lines.push_back(line);
    std::ranges::stable_sort(lines, {}, &ChatMessage::time);
    return lines;
}

void ChatModel::deleteModel()
{
    endCallbacks();
    *this = {};
}

void ChatModel::onRequestChatHandle(const Value& record)
{
    if (!record.isList() || ownPlayer().getShield().contains(ChatMessage(record).sender()))
        return;
    append(world_, record);
    dispatchEvent(EVENT_CHAT_CHANGE, Value::map({{"chatList", record}}));
}

void ChatModel::onRequestCountryChatHandle(const Value& record)
{
    if (!record.isList())
        return;
    const ChatMessage line(record);
    const bool replaces = line.isRequest() && !guild_.empty() && guild_.back().isRequest() &&
                          guild_.back().sender() == line.sender();
    Value event = Value::map({{"country_list", record}, {"value", replaces}});
    if (replaces) {
        // Read before the next line overwrites the old request.
        event.set("replaced", guild_.back().requestId());
        guild_.back() = line;
    } else {
        append(guild_, record);
    }
    dispatchEvent(EVENT_COUNTRY_CHAT_CHANGE, event);
}

void ChatModel::onRequestCountryChatSoldiersNumsHandle(const Value& progress)
{
    const auto isMeant = [&](const ChatMessage& line) {
        return line.isRequest() && line.requestId() == progress[0].toInt();
    };
    const int64_t given = figureOf(progress[1]);
    // A 0 closes the request: its line is erased, and the loop below finds nothing to add to.
    if (given == 0)
        std::erase_if(guild_, isMeant);
    for (ChatMessage& line : guild_)
        if (isMeant(line))
            line.addDonated(given);
    dispatchEvent(EVENT_UPDATE_DONATE_CHANGE, Value::map({{"chatList", progress}}));
}

void ChatModel::addChatGroupList(const Value& message)
{
    constexpr int plainText = 1, playersByUid = 5;
    if (message["contentType"].toInt() != plainText)
        return;
    const std::string uid = message["from"].toText();
    if (const auto known = senders_.find(uid); known != senders_.end())
        return addGroupLine(known->second, message);
    // The reply comes later, so uid and message are copied. When the answer has nothing on the
    // sender, he is not stored and his line is dropped.
    const auto introduced = [this, uid, message](const Value& players) {
        if (!players[uid].empty())
            addGroupLine(senders_[uid] = players[uid], message);
    };
    RpcCode_getUsersInfo({uid}, playersByUid, {.reply = {this, introduced}, .showLoading = false});
}

void ChatModel::addGroupLine(const Value& sender, const Value& message)
{
    // The order is the one ChatMessage reads, with the text at 5 and the time at 6. Eight fields
    // keep isRequest() false, which wants more than eight.
    const Value record =
        Value::list({message["from"], sender["name"], sender["level"], sender["nation_id"],
                     sender["portrait"], message["content"], message["time"], sender["aid"]});
    append(group_, record);
    dispatchEvent(EVENT_CHAT_GROUP_CHANGE, Value::map({{"chatList", record}}));
}

} // namespace qv

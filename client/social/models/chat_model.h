#pragma once

#include "client/runtime/events/callback.h"
#include "client/social/models/chat_message.h"

#include <deque>
#include <map>

namespace qv
{

/// Every line of chat that the client holds, oldest first, whether a panel shows them or not. Only the server
/// fills it: the player's own lines come back as pushes too.
class ChatModel : public Lifetime
{
public:
    using Lines = std::deque<ChatMessage>;
    static constexpr size_t mostLines = 100; // a push makes no list longer

    const Lines& getchatlist() const { return world_; }
    /// The panel drops requests that the player can do no more for.
    Lines& getcountrychatlist() { return guild_; }
    const Lines& getGroupChatList() const { return group_; }
    /// Of those who wrote to the group, by uid.
    const std::map<std::string, Value>& getFriendList() const { return senders_; }

    /// The guild's history, in any order and of any length.
    void setcountrychatlist(const Value& records) { guild_ = sortList(records); }
    /// By time; a line that came twice is kept once.
    static Lines sortList(const Value& records);
    void setIsHaveCountry(bool has) { isHaveCountry_ = has; }
    bool getIsHaveCountry() const { return isHaveCountry_; }
    void clearCountryList() { guild_.clear(); }
    void deleteModel();

    /// A line for the world; dropped when he has muted its sender.
    void onRequestChatHandle(const Value& record);
    /// One for the guild. A request takes the place of its sender's last one when nothing came in between;
    /// `value` of the event is true then, and badges do not count it; `replaced` is the old request.
    void onRequestCountryChatHandle(const Value& record);
    /// [request id, population given]; 0 closes the request.
    void onRequestCountryChatSoldiersNumsHandle(const Value& progress);
    /// {from, content, time, contentType}; asks the server who the sender is when he is new.
    void addChatGroupList(const Value& message);

private:
    void addGroupLine(const Value& sender, const Value& message);

    Lines world_, guild_, group_;
    std::map<std::string, Value> senders_;
    bool isHaveCountry_ = false;
};

/// Of the session.
ChatModel& chatModel();

} // namespace qv

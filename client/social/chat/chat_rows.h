#pragma once

#include "base/geometry.h"
#include "client/rules/soldier_request.h"
#include "client/social/models/chat_message.h"

#include <optional>
#include <vector>

namespace qv
{

/// One row of a chat: a notice, a request for soldiers, or what a player wrote without a long pause.
struct ChatRow {
    explicit ChatRow(const ChatMessage& message);

    ChatMessage first;
    std::vector<std::string> texts; // of a player, a line for each message
    int64_t lastTime = 0;           // of his last one
    std::optional<SoldierRequest> request;
    Size bubble;            // around the texts, as the list has measured it
    bool isLeaving = false; // it fades out

    bool isRequest(int64_t id) const { return request && first.requestId() == id; }
};

/// The rows of one chat, oldest first. It knows no nodes.
class ChatRows
{
public:
    static constexpr size_t most = 100;
    static constexpr int64_t longestPause = 60; // seconds, within which lines share a row

    const std::vector<ChatRow>& all() const { return rows_; }
    ChatRow& operator[](size_t index) { return rows_[index]; }

    /// Answers whether it made a new row; else the message went into the last one.
    bool add(const ChatMessage& message);
    /// The next message makes a new row in any case.
    void pause() { isPaused_ = true; }
    void clear();
    void remove(size_t index) { rows_.erase(rows_.begin() + static_cast<ptrdiff_t>(index)); }
    /// The newest with that request; nothing when there is none.
    std::optional<size_t> find(int64_t requestId) const;

private:
    bool continuesLast(const ChatMessage& message) const;

    std::vector<ChatRow> rows_;
    bool isPaused_ = false;
};

/// What a player typed, without characters that would break a line or turn others around.
std::string plainText(std::string_view typed);
/// The words of a notice in the current language; empty for a kind that this client does not know.
std::string noticeText(const ChatMessage& notice);
/// The word for a job in a guild, from 1 to 4; else empty.
std::string guildJobText(int64_t job);

} // namespace qv

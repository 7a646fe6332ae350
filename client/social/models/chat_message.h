#pragma once

#include "base/value.h"

namespace qv
{

/// One line of a chat: what a player wrote, his request for soldiers, or a notice of the game. The server
/// sends it as a list, and events carry it so: ChatMessage(event["chatList"]).
class ChatMessage
{
public:
    explicit ChatMessage(Value record) : record_(std::move(record)) {}

    const Value& record() const { return record_; }
    bool isNotice() const { return uid() == -1; }
    bool isRequest() const { return record_.items().size() > 8; }
    int64_t time() const { return record_[isNotice() ? 3 : 6].toInt(); }

    // --- of a player ------------------------------------------------------------------------------------
    int64_t uid() const { return record_[0].toInt(); }
    /// His uid as text, which lords of the game have too: "npc7".
    std::string sender() const { return record_[0].toText(); }
    std::string name() const { return record_[1].toText(); }
    int64_t level() const { return record_[2].toInt(); }
    int64_t nation() const { return record_[3].toInt(); }
    std::string portrait() const { return record_[4].toText(); }
    std::string text() const { return record_[5].toText(); }
    /// In the guild, 1 to 4.
    int64_t job() const { return record_[7].toInt(); }

    // --- of a request; the amounts are population -------------------------------------------------------
    int64_t requestId() const { return record_[8].toInt(); }
    int64_t donated() const { return record_[donatedField].toInt(); }
    int64_t wanted() const { return record_[10].toInt(); }
    /// By soldier id: [count, lowest level]; nothing when any will do.
    const Value& neededSoldiers() const { return record_[11]; }
    /// The row of "soldierLevelLimit" that caps the level of what is given.
    const Value& levelLimitKey() const { return record_[12]; }
    void addDonated(int64_t population);

    // --- of a notice ------------------------------------------------------------------------------------
    int64_t noticeKind() const { return record_[1].toInt(); }
    const Value::Items& noticeParameters() const { return record_[2].items(); }

    bool operator==(const ChatMessage&) const = default;

private:
    static constexpr int donatedField = 9;

    Value record_;
};

} // namespace qv

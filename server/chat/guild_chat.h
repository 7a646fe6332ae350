#pragma once

#include "client/rules/soldier_request.h"
#include "server/guild/guild.h"

namespace qv::server
{

/// The chat of a guild with its requests for soldiers: the document "guild chat SID".
///     lines      as clients show them, the last hundred
///     requests   {id: {uid, gifts [[soldier, count, level]], shares {uid: count}}}
class GuildChat
{
public:
    GuildChat(Call& call, const Guild& guild);
    GuildChat(const GuildChat&) = delete; // it holds on to the call

    /// What else the chat remembers, for the talk of residents.
    Value& document() { return document_; }
    const Value& lines() const { return document_["lines"]; }
    void say(const std::string& uid, std::string_view text);
    /// What has happened in the guild, with the names of those whom it concerns.
    enum Notice { joined = 1, left, accepted, sentAway, promoted, demoted, newLeader, newSettings, newName };
    void notice(Notice kind, const Value::Items& words);

    // --- requests for soldiers
    struct Request {
        int64_t id = 0;
        std::string uid;
        SoldierRequest soldiers;
        Value levelLimit; // key of the row that caps the level of what he gets
    };
    /// Those that still have room.
    std::vector<Request> requests() const;
    /// Refuses an id that is closed, or never was.
    Request request(int64_t id) const;
    void ask(const std::string& uid, std::string_view text, int64_t room, const SoldierRequest::Needs& needs,
             int64_t levelLimit);
    /// So many of one kind, of the giver's `level`. Refuses what the request does not take. Answers all that
    /// it got so far, as [[soldier, count, level], ...].
    Value give(const std::string& giver, int64_t id, int64_t soldier, int64_t count, int64_t level);
    void close(int64_t id);
    /// All that he has asked for, if there is anything.
    void closeThoseOf(const std::string& uid);

    static constexpr int64_t mostGifts = 10; // soldiers that one may give to a request
    const Value& giftsTo(int64_t id) const { return document_["requests"][std::to_string(id)]["gifts"]; }
    int64_t shareOf(const std::string& uid, int64_t id) const;
    /// {id: {cur_num, max_num}} of all that he has given to.
    Value sharesOf(const std::string& uid) const;

private:
    void add(const Value& line);
    void tellAll(int push, const Value& data);
    void setField(int64_t id, size_t field, const Value& value);

    Call& call_;
    const Guild& guild_;
    Value& document_;
};

/// Counts the lines that he has not read.
int64_t unreadLines(const GuildChat& chat, const Player& player);
/// What his hall has left for the guild's soldiers, in population.
int64_t roomForGuildSoldiers(Player& player);

} // namespace qv::server

#pragma once

#include "server/call.h"

namespace qv::server
{

/// The lower the number, the more he may do. A guild has exactly one leader.
namespace GuildJob
{
inline constexpr int leader = 1, deputy = 2, officer = 3, member = 4;
} // namespace GuildJob

/// What the clients of members are told to fetch; changesAfter() answers it.
enum class GuildNews {
    admitted = 1, // to him who was
    members = 2,
    applications = 3,
    settings = 4,
    help = 5,
    gifts = 6,
    technology = 7, // comes often: a client fetches only every tenth time
};

/// A guild during a call: the shared document "guild SID". What is changed is saved with the call.
///     sid, sName, sFlag, sFlag1, announcement, nameChangeNum   what it shows
///     applyType, minTrophyNum                                  whom it takes
///     memberList [{uid, job, joined, ...}]                     with what the guild counts of each
///     applyList [{uid, time}]
///     technology {id: {level, exp, tj}}, help, gifts, gifts_rare
class Guild
{
public:
    /// Refuses an id that no guild has.
    Guild(Call& call, int64_t sid);
    /// The caller's own; refuses who is in none.
    explicit Guild(Call& call);
    Guild(const Guild&) = delete; // it holds on to the call

    int64_t sid() const { return sid_; }
    const Value& operator[](std::string_view field) const { return document_[field]; }
    void set(std::string_view field, Value value) { document_.set(field, std::move(value)); }

    std::vector<std::string> members() const;
    std::string leader() const;
    int64_t mostMembers() const;
    /// 0: he is no member.
    int jobOf(const std::string& uid) const { return static_cast<int>(member(uid)["job"].toInt()); }
    /// His row of `memberList`; nothing for others.
    const Value& member(const std::string& uid) const;
    /// A field of it: what the guild counts of him.
    void setMember(const std::string& uid, const std::string& field, const Value& value);

    /// Refuses when there is no room, or when he is in another one.
    void admit(Player& player, int job = GuildJob::member);
    /// He leaves or is sent away.
    void dismiss(Player& player);

    void addApplicant(Player& player);
    bool hasApplicant(const std::string& uid) const;
    /// Refuses for who has not applied.
    void takeApplicant(const std::string& uid);

    /// Lets a client fetch what is new; those of all members but the caller.
    void tell(const Player& player, GuildNews news);
    void tellOthers(GuildNews news);
    /// Lets the others see at once that a member is in the game.
    void showPresence(const Player& player);

private:
    Call& call_;
    int64_t sid_;
    Value& document_;
};

/// A member of a guild that there is.
bool hasGuild(Call& call, const Player& player);
/// All that have members.
std::vector<int64_t> allGuilds(Call& call);
/// Refuses a caller who has less to say there than `job`.
void requireJob(Call& call, const Guild& guild, int job);
/// His guild hall is no ruin any more.
bool hasGuildHall(Player& player);

} // namespace qv::server

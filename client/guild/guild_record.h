#pragma once

#include "client/kit/ui.h"

#include <string>
#include <vector>

namespace qv
{

/// The lower the number, the more he may do.
enum GuildJob { leader = 1, deputy = 2, officer = 3, plainMember = 4 };

/// A guild, as the server tells of it: in a search, on its card, or as the own one.
struct GuildRecord {
    int64_t sid = 0;
    std::string name, emblem, shield, notice;
    int applyType = 1; // 1 takes anybody, 2 whom its officers accept, 3 nobody
    int64_t minTrophies = 0;
    int64_t trophies = 0, ranking = -1; // -1: it has none
    int64_t members = 0, mostMembers = 0;
    int64_t renames = 0;

    static GuildRecord of(const Value& info);
    /// "Anyone may join"
    std::string applyText() const;
    /// "12/50"
    std::string membersText() const;
};

/// Whom it takes, and what rank it has: ttf_ranking, ttf_apply and ttf_min_trophy of a layout.
void showGuildRules(Ui& ui, const GuildRecord& guild);

struct GuildMember {
    int64_t uid = 0;
    int rank = 0; // among the members, from 1
    std::string name, head;
    int nation = 0;
    int job = plainMember;
    int64_t level = 0, trophies = 0;
    int64_t donated = 0, received = 0; // population
    int64_t lastLogin = 0;
};
/// The most trophies first, then the older player.
std::vector<GuildMember> guildMembers(const Value& memberList);

} // namespace qv

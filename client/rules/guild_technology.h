#pragma once

#include "base/value.h"
#include "client/tables/rows/sociaty_technology_row.h"

#include <string>

namespace qv
{

inline constexpr int64_t mostDonations = 20;    // of coins or wood that a member can have left
inline constexpr int64_t donationRefill = 1800; // seconds until the next one
inline constexpr int64_t donationExperience = 100;

inline constexpr std::string_view campsTechnology = "107"; // makes room for more soldiers in the guild halls

/// How far the members of a guild have brought one of its technologies.
class GuildTechnology
{
public:
    /// `technologies`: the guild's, by id {level, exp, tj}.
    GuildTechnology(const SociatyTechnologyRow& row, const Value& technologies);

    const SociatyTechnologyRow& row() const { return *row_; }
    int64_t levels() const { return std::ssize(row_->growth.exp); }
    int64_t level() const { return level_; }
    bool isComplete() const { return level_ == levels(); }
    /// Another one must have come far enough.
    bool isUnlocked() const { return isUnlocked_; }
    /// All that has been donated for it.
    int64_t experience() const { return experience_; }

    struct Progress {
        int64_t done = 0, needed = 0;
    };
    /// From its level to the next one; full when it is complete.
    Progress progress() const;

    // --- what one donation costs
    const Award& resource() const { return row_->growth.needItems.at(step()).front(); }
    int64_t diamonds() const { return row_->growth.needCredits.at(step()); }

private:
    /// Of the lists by level: the one that is worked on.
    size_t step() const { return static_cast<size_t>(std::min(level_, levels() - 1)); }

    const SociatyTechnologyRow* row_;
    int64_t level_ = 0;
    int64_t experience_ = 0;
    bool isUnlocked_ = true;
};

/// The one that the leaders want the others to donate for; `before` when none is marked.
std::string recommendedTechnology(const Value& technologies, std::string before = "101");

} // namespace qv

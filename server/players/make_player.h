#pragma once

#include "base/value.h"
#include "server/players/tutorial.h"

#include <optional>
#include <string>

namespace qv::server
{

class Player;

/// All that the rule needs to make a player. As it stands: a new account whose tutorial is over.
struct Profile {
    std::string name;
    int nation = 0;
    int mainLevel = 1; // of the main city
    /// Players of one nation and level differ by it: in portrait, wealth, heroes, and how the city
    /// is laid out.
    int variant = 0;
    /// Of the tutorial; at level 1 only.
    int64_t step = GuideType::finished;
};

/// One of the heads of his nation.
std::string portraitOf(const Profile& profile);

/// `player`: "new", "grown" or "full", or in the tutorial "first" or "step-18"; `nation`: "human", "elf" or
/// "orc". Nothing for any other word.
std::optional<Profile> sampleProfile(std::string_view player, std::string_view nation);

/// The fields of his record by which others know him, without the work of making all the rest.
Value makeGlimpse(const std::string& uid, const Profile& profile);
/// A record with city, army, heroes, items and formations that the tables allow at this level. At level 1 it
/// is what the tutorial leaves, or has brought so far.
Value makePlayer(const std::string& uid, const Profile& profile, int64_t now);

/// What brought him his trophies: battles, and his heroes in them.
void inventVictories(Player& player, const Profile& profile);
/// By hero.
Value heroTrophiesFor(const Profile& profile, int64_t trophies);

} // namespace qv::server

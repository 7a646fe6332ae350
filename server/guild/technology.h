#pragma once

#include "server/guild/guild.h"

/// What the members of a guild research by their donations.
namespace qv::server
{

/// What a technology of his guild gives a player; 0 for who is in none. See client/rules/technology.h.
double technologyEffect(const Player& player, std::string_view id);

/// Whether there is something left to donate for. Who is in no guild may yet find one.
bool canDonate(const Player& player);

/// What guilds of residents have reached before anybody plays.
Value residentTechnology(bool isStrong);

/// Lets his donations of coins and wood grow back, and notes what his guild has reached.
void keepTechnology(Call& call, Player& player);

} // namespace qv::server

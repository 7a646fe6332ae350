#pragma once

#include "server/player.h"

/// What players do and what they have come to. Handlers tell it here and know nothing of tasks, achievements
/// and the like, which all look at it.
namespace qv::server
{

/// `kind` and `factor` as the tables of goals say them: `did(call.me(), "openbox", 3, "59951")`.
void did(Player& player, std::string_view kind, int64_t times = 1, std::string_view factor = {});

/// What a goal counts: how often he ever did it; or what he has, such as his level, the heroes, the land.
int64_t achieved(const Player& player, std::string_view kind, std::string_view factor = {});

/// For a player who is made and has long played: as if he had done it.
void pretend(Player& player, std::string_view kind, std::string_view factor, int64_t times);
/// Whether `achieved` only grows by deeds.
bool isCounted(std::string_view kind);

} // namespace qv::server

#pragma once

#include "server/call.h"

/// What is said in the chats.
namespace qv::server
{

inline constexpr size_t longestLine = 50; // as in the client's field
inline constexpr int64_t levelForWorld = 2;

/// What a player typed. Refuses what is empty, too long, or no plain line.
std::string typedLine(const Value& text);
/// As clients show it: [uid, name, level, nation, portrait, text, time, job].
Value chatLine(const Call& call, const std::string& uid, std::string_view text, int64_t job = 0);

void sayToWorld(Call& call, const std::string& uid, std::string_view text);

} // namespace qv::server

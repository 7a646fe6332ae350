#pragma once

#include "client/channel/http.h"

namespace qv::Http
{

/// As `post`, for what changes nothing: without an answer the player may simply try again, and no dialog
/// closes.
void ask(int action, const Value& data, Options options = {});

/// Error codes that say nothing about the command itself.
inline constexpr std::string_view serverFault = "fcec0300", loginHasEnded = "fcec0076";

/// Gets the words of an answer that holds nothing else, in place of the notice that shows them.
using OnWords = Callback<const std::string&>;

/// As `post`, for the outbox, which asks again: after `patience` seconds without a byte the answer counts as
/// lost.
void report(int action, const Value& data, Options options, double patience, OnWords onWords);

/// A push has changed these fields of his record: what is under way may be older.
void recordPushed(const Value& changed);

/// When the server has last answered anything, on the game's clock.
double lastAnswerAt();

/// The toast of a server error code, also of one that is newer than this client.
void showError(const std::string& code);

} // namespace qv::Http

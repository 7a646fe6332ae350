#pragma once

#include "server/call.h"

/// Mail from the game to a player, and the signs that tell him of news.
namespace qv::server
{

inline constexpr int64_t mailKeepTime = 14 * 24 * 3600;

/// `kind` leads to its words, "letter_KIND" and "letter_KIND_title" of data/texts/*/letters.json, which he
/// reads in his language. `time`: when it was written.
void sendMail(Player& to, std::string_view kind, const Awards& gifts, int64_t time);
/// The same now, and his client hears of it.
void sendMail(Call& call, Player& to, std::string_view kind, const Awards& gifts);

/// What a time that is over promised him and he has not collected; no letter when nothing is left.
void sendUnclaimed(Call& call, Player& to, std::string_view kind, Awards left);

/// A letter that somebody wrote himself. `words`: its `title`, `content` and `content_from`.
void sendLetter(Call& call, Player& to, const Value& words);

/// The newest are kept.
void noteTreatment(Player& player, const Value& report);

/// A badge of his client: "mail_sign", "report_sign", "treat_sign", "friend_sign".
void setSign(Call& call, Player& player, const std::string& sign, int64_t count);
/// One more.
void raiseSign(Call& call, Player& player, const std::string& sign);

} // namespace qv::server

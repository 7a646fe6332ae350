#pragma once

#include "base/random.h"

#include <span>
#include <string>
#include <string_view>

/// What residents type into the chats, each in his own language.
namespace qv::server
{

enum class Tongue { english, simplified, traditional, arabic };
inline constexpr int tongueCount = 4;

/// By the letters of a name or a line; the two kinds of Chinese count as the first of them.
Tongue tongueOf(std::string_view text);

/// One says the first line, another one the next, and so on in turn.
using Conversation = std::span<const std::string_view>;
struct Talk {
    Tongue tongue;
    Conversation lines;
};
/// They come in this order, again and again.
const Talk& worldTalk(size_t number);
const Talk& guildTalk(size_t number);

/// To something that a player has said.
std::string_view answerTo(std::string_view text, Random& random);
/// With a request for soldiers, and for those that came.
std::string_view plea(Tongue tongue, Random& random);
std::string_view thanks(Tongue tongue, Random& random);

} // namespace qv::server

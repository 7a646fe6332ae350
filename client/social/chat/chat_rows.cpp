/*
 * Gathers chat messages into at most 100 rows and makes the words that they show. add() asks
 * continuesLast() whether a message may join the last row, and then ends the pause, which thus
 * holds for one message. Typed text passes through plainText() before a row stores it, while a
 * notice is put into words when noticeText() is called.
 */
#include "client/social/chat/chat_rows.h"

#include "base/text.h"
#include "client/rules/figure.h"
#include "client/tables/config_help.h"

#include <algorithm>

namespace qv
{

using ConfigHelp::getTipStr;

ChatRow::ChatRow(const ChatMessage& message) : first(message), lastTime(message.time())
{
    if (message.isNotice())
        return;
    const bool isSilent = message.isRequest() && message.text().empty();
    texts.push_back(isSilent ? getTipStr(3392) : plainText(message.text()));
    if (message.isRequest())
        request = SoldierRequest{.wanted = figureOf(message.wanted()),
                                 .donated = figureOf(message.donated()),
                                 .needs = SoldierRequest::readNeeds(message.neededSoldiers())};
}

bool ChatRows::continuesLast(const ChatMessage& message) const
{
    if (isPaused_ || rows_.empty() || message.isNotice() || message.isRequest())
        return false;
    const ChatRow& last = rows_.back();
    // The pause is measured from the row's last message, not its first, so a row can span more
    // than a minute. A gap of exactly 60 seconds makes a new row.
    return !last.first.isNotice() && !last.request && last.first.sender() == message.sender() &&
           message.time() - last.lastTime < longestPause;
}

bool ChatRows::add(const ChatMessage& message)
{
    const bool continues = continuesLast(message);
    isPaused_ = false;
    if (continues) {
        rows_.back().texts.push_back(plainText(message.text()));
        rows_.back().lastTime = message.time();
        return false;
    }
    if (rows_.size() >= most)
        rows_.erase(rows_.begin());
    rows_.emplace_back(message);
    return true;
}

void ChatRows::clear()
{
    rows_.clear();
    isPaused_ = false;
}

std::optional<size_t> ChatRows::find(int64_t requestId) const
{
    const auto row = std::find_if(rows_.rbegin(), rows_.rend(),
                                  [&](const ChatRow& each) { return each.isRequest(requestId); });
    if (row == rows_.rend())
        return {};
    // Turns the reverse position into an index: the last of three rows gives 3 - 0 - 1 = 2.
    return static_cast<size_t>(rows_.rend() - row) - 1;
}

std::string plainText(std::string_view typed)
{
    constexpr size_t longest = 200; // more than any field takes
    constexpr char32_t firstSign = 0x20, deleted = 0x7f;
    const auto turnsOthers = [](char32_t sign) {
        return (sign >= 0x202a && sign <= 0x202e) || (sign >= 0x2066 && sign <= 0x2069);
    };
    std::u32string text = codePoints(typed);
    std::erase_if(text,
                  [&](char32_t sign) { return sign < firstSign || sign == deleted || turnsOthers(sign); });
    // Cut by code points after the removal, so no UTF-8 sequence is split and removed signs do not
    // use up the length.
    text.resize(std::min(text.size(), longest));
    return toUtf8(text);
}

std::string noticeText(const ChatMessage& notice)
{
    constexpr int64_t firstKind = 1, lastKind = 9, firstKey = 3300;
    const int64_t kind = notice.noticeKind();
    if (kind < firstKind || kind > lastKind)
        return {};
    constexpr size_t mostWords = 3;
    std::vector<std::string> words;
    for (const Value& parameter : notice.noticeParameters())
        words.push_back(parameter.isMap() ? guildJobText(parameter["d"].toInt())
                                          : plainText(parameter.toText()));
    // Missing words become empty ones, so that words[0] exists and the markers value1 to value3
    // each have a value.
    words.resize(std::max(words.size(), mostWords));
    const int64_t key = firstKey + kind - firstKind;
    // These kinds take one word by format; the others name their words by marker. Kind 5 has the
    // key 3304 and goes by marker.
    if (kind <= 2 || kind == lastKind)
        return formatText(getTipStr(key), words[0]);
    Value byMarker = Value::map();
    for (size_t i = 0; i < words.size(); ++i)
        byMarker.set(concat("value", i + 1), words[i]);
    return ConfigHelp::getLangStr(key, byMarker);
}

std::string guildJobText(int64_t job) { return job >= 1 && job <= 4 ? getTipStr(3268 + job) : std::string(); }

} // namespace qv

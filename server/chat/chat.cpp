/*
 * Checks what a player typed and puts it together with the speaker's details into the list that
 * clients show. chatLine() does not check its text, so a client's words have to pass typedLine()
 * first.
 */
#include "server/chat/chat.h"

#include "base/text.h"
#include "client/channel/codec/socket_ids.h"

#include <algorithm>

namespace qv::server
{

std::string typedLine(const Value& text)
{
    constexpr char32_t firstSign = 0x20, deleted = 0x7f;
    const std::u32string signs = codePoints(text.textView());
    const auto isSpace = [](char32_t sign) { return sign == ' '; };
    const auto isControl = [](char32_t sign) { return sign < firstSign || sign == deleted; };
    require(text.isText() && isUtf8(text.textView()) && signs.size() <= longestLine);
    // all_of is true for no signs at all, so this refuses the empty line along with one of mere
    // spaces. Line breaks and tabs count as control signs.
    require(!std::ranges::all_of(signs, isSpace) && std::ranges::none_of(signs, isControl));
    return text.toText();
}

Value chatLine(const Call& call, const std::string& uid, std::string_view text, int64_t job)
{
    // Taken from the speaker as last saved, so changes made in this call do not show yet.
    const Value speaker = call.glanceAt(uid);
    return Value::list({Value(uid).toInt(), speaker["name"], speaker["level"], speaker["nation_id"],
                        speaker["portrait"], text, call.now(), job});
}

void sayToWorld(Call& call, const std::string& uid, std::string_view text)
{
    call.pushToAll(PushId::worldChat, chatLine(call, uid, text));
}

} // namespace qv::server

/*
 * Looks up texts in the current language table and puts values in place of their markers. The
 * getters share one lookup and differ in what they give for a missing key and in how they treat a
 * marker without a value. getLangStr splits a text at its signs, while the getters for assist
 * messages and skills prepare their input and leave the filling to one left-to-right pass.
 */
#include "client/tables/config_help.h"

#include "base/log.h"
#include "base/text.h"
#include "client/tables/current.h"
#include "client/tables/table_store.h"

namespace qv::ConfigHelp
{

namespace
{

/// Nothing when the key is missing.
const Value& languageText(const Value& key)
{
    // A number becomes text first, so 1103 and "1103" find the same entry.
    const Value& texts = tables().requireLanguageConfig();
    return (key.isText() ? texts[key.textView()] : texts[key.toText()])["text"];
}

std::string fillMarkers(std::string_view text, const Value& params)
{
    std::string out;
    while (!text.empty()) {
        const size_t start = text.find('#');
        out.append(text.substr(0, start));
        if (start == std::string_view::npos)
            break;
        text.remove_prefix(start + 1);
        const size_t end = text.find('#');
        const Value& value = params[text.substr(0, end)];
        if (end == std::string_view::npos || value.isNone()) {
            // Only the sign is consumed. With value1 = 5, "no. #1 #value1#" first tries the name
            // "1 ", finds nothing and keeps the '#'; the next sign then opens value1, which gives
            // "no. #1 5".
            out += '#';
            continue; // the next sign may begin a marker
        }
        out += value.toText();
        text.remove_prefix(end + 1);
    }
    return out;
}

} // namespace

std::string getTipStr(const Value& id)
{
    std::string text(languageText(id).textView());
    // Languages are named in their own script.
    if (tables().language() == "en" && checkEnText(text) && !id.textView().starts_with("language_")) {
        logInfo(concat("英文版本，找出含中文的键值 ", text, " ", id));
        return id.toText() + text;
    }
    return text;
}

std::string getConfigText(const Value& key)
{
    // A number is never looked up: 1103 gives "1103" even when a text has that key.
    const Value& text = key.isText() ? languageText(key) : key;
    return text.isNone() ? key.toText() : text.toText();
}

std::string getLangStr(const Value& key, const Value& params)
{
    const Value& text = languageText(key);
    if (text.isNone())
        return key.toText();
    if (params.isNone())
        return text.toText();
    std::string out;
    // Names and plain text are looked up alike: "a #value1#, #value2#" with only value1 = 5
    // becomes "a 5, value2".
    for (const std::string& piece : split(text.textView(), '#'))
        out += params.has(piece) ? params[piece].toText() : piece;
    return out;
}

std::string getAssistMsgStr(const Value& key, const Value& params)
{
    const Value& text = languageText(key);
    if (text.isNone())
        return key.toText();
    Value plain;
    // Stripped before filling, so percent signs of the text itself stay.
    for (const Value::Entry& param : params.entries())
        plain.set(param.key, replaceAll(param.value.toText(), "%", ""));
    return fillMarkers(text.textView(), plain);
}

std::string getCurSkillLangStr(const Value& key, const Value& params)
{
    const Value& text = languageText(key);
    if (text.isNone())
        return key.toText();
    const std::vector<std::string> parts = split(text.textView(), '[');
    std::string out;
    // parts[0], the text before the first bracket, is left out; without a bracket the result is
    // empty.
    for (size_t i = 1; i < parts.size(); ++i) {
        const std::vector<std::string> pieces = split(parts[i], ']');
        out += i == 1 ? "[color=5c361e]" : "[" + pieces[0] + "]";
        for (size_t k = 1; k < pieces.size(); ++k)
            out += pieces[k];
    }
    // Filled last, so brackets inside a value are neither split nor recoloured.
    return fillMarkers(out, params);
}

bool checkEnText(std::string_view text)
{
    for (size_t i = 0; i < text.size(); ++i) {
        const auto byte = static_cast<unsigned char>(text[i]);
        // In UTF-8 these bytes begin characters of three or four bytes: "城" is E5 9F 8E.
        // Continuation bytes, 80 to BF, match neither test.
        if (byte >= 0xE0 && byte < 0xF8)
            return true;
        if (byte >= 0xC0 && byte < 0xE0)
            ++i; // the second byte of this character
    }
    return false;
}

} // namespace qv::ConfigHelp

/*
 * Decodes, encodes and checks UTF-8, formats text in the manner of printf, and splits, replaces
 * and groups digits. decodeFirst() alone decides what a valid character is: isUtf8() gives up
 * where it reports 0 bytes, while codePoints() takes the replacement and goes on one byte later.
 * formatText() reads one directive at a time, has print() turn the next argument into text and may
 * pass that on to counted() to choose a plural form. No state is kept between calls.
 */
#include "base/text.h"

#include <algorithm>
#include <charconv>
#include <cmath>

namespace qv
{

namespace
{

constexpr char32_t replacement = 0xFFFD;

struct Decoded {
    char32_t codePoint;
    size_t bytes; // 0: the first byte begins no valid character
};

// The text must not be empty, since its first byte is read at once; both callers loop only while
// something is left.
Decoded decodeFirst(std::string_view utf8)
{
    const auto byte = [&](size_t i) { return static_cast<unsigned char>(utf8[i]); };
    const unsigned char first = byte(0);
    if (first < 0x80)
        return {first, 1};
    const size_t bytes = first >= 0xF0 ? 4 : first >= 0xE0 ? 3 : 2;
    // Bytes from 0x80 to 0xBF can only continue a character. They were given length 2 above and
    // are turned away here.
    if (first < 0xC0 || first >= 0xF8 || bytes > utf8.size())
        return {replacement, 0};
    // The mask keeps the payload of the first byte: 0x1F for two bytes, 0x0F for three, 0x07 for
    // four. C3 A4 gives 3, then 3 << 6 | 0x24 = 0xE4, which is "ä".
    char32_t codePoint = first & (0x7F >> bytes);
    for (size_t i = 1; i < bytes; ++i) {
        if ((byte(i) & 0xC0) != 0x80)
            return {replacement, 0};
        codePoint = codePoint << 6 | (byte(i) & 0x3F);
    }
    // The lowest code point that needs so many bytes, indexed by length. It refuses overlong
    // forms: C0 80 would be 0 in two bytes, which is below 0x80.
    constexpr char32_t lowest[] = {0, 0, 0x80, 0x800, 0x10000};
    const bool surrogate = codePoint >= 0xD800 && codePoint < 0xE000;
    if (codePoint < lowest[bytes] || codePoint > 0x10FFFF || surrogate)
        return {replacement, 0};
    return {codePoint, bytes};
}

void appendUtf8(std::string& out, char32_t c)
{
    const auto add = [&](char32_t byte) { out += static_cast<char>(byte); };
    // Surrogates and numbers beyond Unicode have no UTF-8 form; replacing them keeps the output
    // valid for any input.
    if (c > 0x10FFFF || (c >= 0xD800 && c < 0xE000))
        c = replacement;
    if (c < 0x80) {
        add(c);
    } else if (c < 0x800) {
        add(0xC0 | c >> 6);
        add(0x80 | (c & 0x3F));
    } else if (c < 0x10000) {
        add(0xE0 | c >> 12);
        add(0x80 | (c >> 6 & 0x3F));
        add(0x80 | (c & 0x3F));
    } else {
        add(0xF0 | c >> 18);
        add(0x80 | (c >> 12 & 0x3F));
        add(0x80 | (c >> 6 & 0x3F));
        add(0x80 | (c & 0x3F));
    }
}

struct Directive {
    std::string_view flags;
    int width = 0;
    int precision = -1;
    char kind = 0;
    size_t size = 0; // with the leading %; 0 when this is no directive that we know

    bool has(char flag) const { return flags.find(flag) != std::string_view::npos; }
};

Directive readDirective(std::string_view text)
{
    Directive found;
    size_t at = 1;
    const auto number = [&] { // up to two digits, as every text needs and no slip can blow up
        int value = 0;
        for (int digits = 0; digits < 2 && at < text.size() && text[at] >= '0' && text[at] <= '9'; ++digits)
            value = value * 10 + (text[at++] - '0');
        return value;
    };
    // Flags are read before the width, so in "%05d" the 0 is a flag and the width is 5.
    while (at < text.size() && std::string_view("-+ #0").find(text[at]) != std::string_view::npos)
        ++at;
    found.flags = text.substr(1, at - 1);
    found.width = number();
    if (at < text.size() && text[at] == '.') {
        ++at;
        found.precision = number();
    }
    // A third digit of a width ends up here and is no kind, so "%100d" is left with size 0 and
    // stays in the text as written.
    if (at < text.size() && std::string_view("sdiufgxX").find(text[at]) != std::string_view::npos) {
        found.kind = text[at];
        found.size = at + 1;
    }
    return found;
}

std::string printNumber(const Directive& directive, const Value& argument)
{
    char buffer[512]; // the longest double has 309 digits before the point
    char* const end = buffer + sizeof buffer;
    // At most 99 from a directive. A sign, 309 digits, the point and 99 decimals make 410
    // characters, which the buffer holds.
    const int precision = directive.precision < 0 ? 6 : directive.precision;
    std::to_chars_result printed{};
    switch (directive.kind) {
    case 'f':
        printed = std::to_chars(buffer, end, argument.toReal(), std::chars_format::fixed, precision);
        break;
    case 'g':
        printed = std::to_chars(buffer, end, argument.toReal(), std::chars_format::general, precision);
        break;
    case 'x':
    case 'X':
        // A negative number shows its two's complement: -1 becomes sixteen times "f".
        printed = std::to_chars(buffer, end, static_cast<uint64_t>(argument.toInt()), 16);
        break;
    default:
        printed = std::to_chars(buffer, end, argument.toInt());
    }
    std::string text(buffer, printed.ptr);
    if (directive.kind == 'X')
        std::transform(text.begin(), text.end(), text.begin(), [](char c) { return c >= 'a' ? c - 32 : c; });
    if (text[0] != '-' && directive.has('+'))
        text.insert(0, "+");
    else if (text[0] != '-' && directive.has(' '))
        text.insert(0, " ");
    return text;
}

std::string print(const Directive& directive, const Value& argument)
{
    if (argument.isNone())
        return {};
    const bool isText = directive.kind == 's';
    std::string text = isText ? argument.toText() : printNumber(directive, argument);
    // Width and precision count code points, not bytes, so "ä" fills one place and is not cut in
    // two.
    std::u32string characters = codePoints(text);
    if (isText && directive.precision >= 0 && characters.size() > static_cast<size_t>(directive.precision)) {
        characters.resize(static_cast<size_t>(directive.precision));
        text = toUtf8(characters);
    }
    if (characters.size() >= static_cast<size_t>(directive.width))
        return text;
    const size_t missing = static_cast<size_t>(directive.width) - characters.size();
    if (directive.has('-'))
        return text.append(missing, ' ');
    if (directive.has('0') && !isText) {
        // Zeros go behind the sign: -5 under "%04d" becomes "-005".
        const size_t sign = text[0] == '-' || text[0] == '+' || text[0] == ' ' ? 1 : 0;
        return text.insert(sign, missing, '0');
    }
    return text.insert(0, missing, ' ');
}

} // namespace

namespace
{

/// One of "a chest|* chests" for a printed number, which takes the place of the star. Arabic has five forms:
/// for one, two, a few, many, and whole hundreds.
std::string counted(std::string_view forms, const std::string& number)
{
    // Signs and blanks from the printing drop out. Without any digit the count stays 0.
    std::string digits;
    std::copy_if(number.begin(), number.end(), std::back_inserter(digits),
                 [](char c) { return c >= '0' && c <= '9'; });
    uint64_t count = 0;
    std::from_chars(digits.data(), digits.data() + digits.size(), count);
    const uint64_t last = count % 100;
    // 105 takes the third form, 111 the fourth, and 0, 100 and 102 the fifth. Where fewer forms
    // are given, the last one stands in: with two forms, 5 asks for index 2 and gets 1.
    const size_t form = count == 1 ? 0 : count == 2 ? 1 : last >= 11 ? 3 : last >= 3 ? 2 : 4;
    const std::vector<std::string> all = split(forms, '|');
    return replaceAll(all[std::min(form, all.size() - 1)], "*", number);
}

} // namespace

std::string formatText(std::string_view pattern, const std::vector<Value>& arguments)
{
    std::string out;
    size_t next = 0;
    while (!pattern.empty()) {
        // With no percent sign left, min() turns npos into the length, and the whole rest is
        // copied.
        const size_t percent = std::min(pattern.find('%'), pattern.size());
        out.append(pattern.substr(0, percent));
        pattern.remove_prefix(percent);
        if (pattern.empty())
            break;
        if (pattern.starts_with("%%")) {
            out += '%';
            pattern.remove_prefix(2);
            continue;
        }
        const Directive directive = readDirective(pattern);
        // Only the percent sign is used up; what follows it is then copied like other text.
        if (directive.size == 0) {
            out += '%';
            pattern.remove_prefix(1);
            continue;
        }
        // A directive without an argument prints nothing.
        const std::string printed = next < arguments.size() ? print(directive, arguments[next]) : "";
        ++next;
        pattern.remove_prefix(directive.size);
        // Braces count as plural forms only directly behind a directive and with a "|" inside.
        // "%d{a chest|* chests}" gives "3 chests" for 3, while "%d{x}" keeps its braces.
        if (const size_t end = pattern.find('}');
            pattern.starts_with('{') && end != pattern.npos && pattern.find('|') < end) {
            out += counted(pattern.substr(1, end - 1), printed);
            pattern.remove_prefix(end + 1);
        } else {
            out += printed;
        }
    }
    return out;
}

std::vector<std::string> split(std::string_view text, char separator)
{
    // There is at least one part, even for an empty text, and counted() relies on that when it
    // takes size() - 1. A separator at the end adds an empty part.
    std::vector<std::string> parts;
    for (;;) {
        const size_t end = text.find(separator);
        parts.emplace_back(text.substr(0, end));
        if (end == std::string_view::npos)
            return parts;
        text.remove_prefix(end + 1);
    }
}

bool isSafeRelativePath(std::string_view path)
{
    constexpr std::string_view allowed = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789_-./";
    const std::vector<std::string> parts = split(path, '/');
    // An empty part comes from an empty path or from a slash that is leading, trailing or doubled,
    // so absolute paths are refused too. Backslash and colon are not among the allowed characters.
    return path.find_first_not_of(allowed) == std::string_view::npos &&
           std::none_of(parts.begin(), parts.end(),
                        [](const std::string& part) { return part.empty() || part == "." || part == ".."; });
}

std::string replaceAll(std::string text, std::string_view what, std::string_view with)
{
    // An empty `what` would be found again at the same place forever.
    if (what.empty() || text.find(what) == std::string::npos)
        return text;
    std::string out;
    size_t from = 0;
    // The search goes on behind the match in the old text, so `with` may itself contain `what`.
    for (size_t at; (at = text.find(what, from)) != std::string::npos; from = at + what.size())
        out.append(text, from, at - from).append(with);
    return out.append(text, from);
}

std::u32string codePoints(std::string_view utf8)
{
    std::u32string out;
    out.reserve(utf8.size());
    while (!utf8.empty()) {
        const Decoded next = decodeFirst(utf8);
        out += next.codePoint;
        // An invalid byte is skipped alone, so two leftover bytes of a three-byte character become
        // two replacements.
        utf8.remove_prefix(std::max<size_t>(next.bytes, 1));
    }
    return out;
}

std::string toUtf8(std::u32string_view codePoints)
{
    std::string out;
    for (const char32_t c : codePoints)
        appendUtf8(out, c);
    return out;
}

bool isUtf8(std::string_view text)
{
    while (!text.empty()) {
        const size_t bytes = decodeFirst(text).bytes;
        if (bytes == 0)
            return false;
        text.remove_prefix(bytes);
    }
    return true;
}

std::string withThousands(int64_t number)
{
    std::string text = std::to_string(number);
    const size_t first = number < 0 ? 2 : 1; // no comma before the first digit
    // Goes from right to left, so a comma put in does not shift the places still to come. 1234567
    // becomes 1234,567 and then 1,234,567; -123 has 4 characters, fewer than 2 + 3, and stays.
    for (size_t at = text.size(); at >= first + 3; at -= 3)
        text.insert(at - 3, ",");
    return text;
}

} // namespace qv

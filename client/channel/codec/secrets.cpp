#include "client/channel/codec/secrets.h"

#include "client/channel/codec/command_codes.h"

#include <algorithm>
#include <cctype>

namespace qv
{

namespace
{

constexpr std::string_view mask = "***";

/// "auth_key", "authKey" and "AUTH_KEY" are one name.
bool isSecretName(std::string_view name)
{
    std::string plain;
    for (const char c : name) {
        if (c != '_')
            plain += static_cast<char>(std::tolower(static_cast<unsigned char>(c)));
    }
    constexpr std::string_view parts[] = {"password", "passwd", "authkey", "token", "secret"};
    constexpr std::string_view whole[] = {"pwd", "sign", "signature", "transaction", "receipt", "sessionid"};
    return std::any_of(std::begin(parts), std::end(parts),
                       [&](std::string_view part) { return plain.find(part) != std::string::npos; }) ||
           std::find(std::begin(whole), std::end(whole), plain) != std::end(whole);
}

/// Where a value in free text ends: at the quote that closes it, else at the next separator.
size_t endOfValue(std::string_view text, size_t begin)
{
    const size_t quote = text.find_first_not_of('\\', begin);
    if (quote == std::string_view::npos || (text[quote] != '"' && text[quote] != '\''))
        return std::min(text.find_first_of(" \t\r\n,;&\"')]}", begin), text.size());
    // A quote behind more backslashes belongs to the value.
    for (size_t i = quote + 1, backslashes = 0; i < text.size(); ++i) {
        if (text[i] == text[quote] && backslashes <= quote - begin)
            return i + 1;
        backslashes = text[i] == '\\' ? backslashes + 1 : 0;
    }
    return text.size();
}

std::string maskFreeText(std::string_view text)
{
    const auto inName = [](unsigned char c) { return std::isalnum(c) || c == '_'; };
    std::string out;
    size_t copied = 0;
    for (size_t i = 0; i < text.size();) {
        size_t end = i;
        while (end < text.size() && inName(text[end]))
            ++end;
        const std::string_view name = text.substr(i, end - i);
        i = std::max(end, i + 1);
        if (name.empty() || !isSecretName(name))
            continue;
        const size_t sign = text.find_first_not_of("\\\"'] \t", end);
        if (sign == std::string_view::npos || (text[sign] != '=' && text[sign] != ':'))
            continue;
        const size_t value = std::min(text.find_first_not_of(" \t>", sign + 1), text.size());
        out.append(text.substr(copied, value - copied)).append(mask);
        copied = i = endOfValue(text, value);
    }
    return out.append(text.substr(copied));
}

/// Each time JSON is written into a text its backslashes double, so the rounds must be few.
constexpr int deepestJsonInText = 3;

Value maskValue(const Value& value, int textDepth);

Value maskText(std::string_view text, int textDepth)
{
    if (text.starts_with('{') || text.starts_with('[')) {
        if (const Result<Value> json = parseJson(text))
            return textDepth < deepestJsonInText ? Value(writeJson(maskValue(*json, textDepth + 1))) : mask;
    }
    return maskFreeText(text);
}

Value maskValue(const Value& value, int textDepth)
{
    if (value.isText())
        return maskText(value.textView(), textDepth);
    if (value.isList()) {
        Value items = Value::list();
        for (const Value& item : value.items())
            items.push(maskValue(item, textDepth));
        return items;
    }
    if (!value.isMap())
        return value;
    Value out = Value::map();
    for (const Value::Entry& entry : value.entries())
        out.set(entry.key, isSecretName(entry.key) ? Value(mask) : maskValue(entry.value, textDepth));
    return out;
}

} // namespace

Value maskSecrets(const Value& value) { return maskValue(value, 0); }

Value maskCommand(int code, const Value& data)
{
    Value masked = maskSecrets(data);
    const bool isStoreLogin = code >= ACT_WX_LAND_CODE && code <= ACT_CHANNEL_LOGIN_CALLBACK_CODE;
    if (masked.has("data") && (isStoreLogin || code == ACT_REAL_NAME_CERTIFICATION_CODE))
        masked.set("data", mask);
    return masked;
}

} // namespace qv

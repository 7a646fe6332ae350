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

Value maskText(const Value& value)
{
    const std::string_view text = value.textView();
    if (text.starts_with('{') || text.starts_with('[')) {
        if (const Result<Value> json = parseJson(text))
            return writeJson(maskSecrets(*json));
    }
    return maskFreeText(text);
}

} // namespace

Value maskSecrets(const Value& value)
{
    if (value.isText())
        return maskText(value);
    if (value.isList()) {
        Value::Items items;
        std::transform(value.items().begin(), value.items().end(), std::back_inserter(items), maskSecrets);
        return Value::list(std::move(items));
    }
    if (!value.isMap())
        return value;
    Value out = Value::map();
    for (const Value::Entry& entry : value.entries())
        out.set(entry.key, isSecretName(entry.key) ? Value(mask) : maskSecrets(entry.value));
    return out;
}

Value maskCommand(int code, const Value& data)
{
    Value masked = maskSecrets(data);
    constexpr int whole[] = {
        ACT_WX_LAND_CODE,
        ACT_QQ_LAND_CODE,
        ACT_MI_LOGIN_CALLBACK_CODE,
        ACT_OPPO_LOGIN_CALLBACK_CODE,
        ACT_VIVO_LOGIN_CALLBACK_CODE,
        ACT_HUAWEI_LOGIN_CALLBACK_CODE,
        ACT_UC_LOGIN_CALLBACK_CODE,
        ACT_GUOPAN_LOGIN_CALLBACK_CODE,
        ACT_SDK_LOGIN_CALLBACK_CODE,
        ACT_REAL_NAME_CERTIFICATION_CODE,
    };
    if (masked.has("data") && std::find(std::begin(whole), std::end(whole), code) != std::end(whole))
        masked.set("data", mask);
    return masked;
}

} // namespace qv

/*
 * Turns the properties of one layout node into lengths, flags, words and choices, and notes what
 * is wrong with them. The getters fetch their value through take(), which marks the key as known
 * even when the node lacks it. A value of the wrong sort does not stop the reading: the getter
 * records a fault and still returns. finish() has to come last, because it reports the keys that
 * nobody has taken.
 */
#include "engine/layout/description.h"

#include "base/text.h"

#include <algorithm>
#include <charconv>

namespace qv
{

namespace
{

// Trailing characters are refused: "50x" stops at the x and fails. Empty text fails as well, as
// from_chars finds no number in it.
bool readWhole(std::string_view text, float& number)
{
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    return error == std::errc() && end == text.data() + text.size();
}

/// 28, "50%" or "100%-28".
std::optional<float> readLength(const Value& value, float parent)
{
    if (float number = 0; readValue(value, number))
        return number;
    const std::string_view text = value.textView();
    const size_t percent = text.find('%');
    float share = 0, units = 0;
    if (percent == std::string_view::npos || !readWhole(text.substr(0, percent), share))
        return {};
    std::string_view rest = text.substr(percent + 1);
    if (!rest.empty()) {
        if (rest.front() != '+' && rest.front() != '-')
            return {};
        // from_chars takes a minus but no plus, so a plus is skipped here. "100%-28" of a parent
        // of 600 is 100 / 100 * 600 - 28 = 572.
        if (!readWhole(rest.substr(rest.front() == '+' ? 1 : 0), units))
            return {};
    }
    float length = 0; // "inf%" is none
    if (!readValue(Value(static_cast<double>(share / 100 * parent + units)), length))
        return {};
    return length;
}

} // namespace

std::string pathBelow(std::string_view path, const Value& node)
{
    for (const char* key : {"name", "use", "kind"})
        if (node.has(key))
            return concat(path, path.empty() ? "" : "/", node[key]);
    return std::string(path);
}

const Value& Description::take(std::string_view key)
{
    // The set keeps views, not copies, so the text of a key must outlive this object, as a literal
    // does.
    known_.insert(key);
    return node_[key];
}

void Description::failAt(std::string_view key, const Value& value)
{
    fail(concat(key, " cannot be ", writeJson(value)));
}

bool Description::flag(std::string_view key)
{
    const Value& value = take(key);
    if (!value.isNone() && !value.isBool())
        failAt(key, value);
    return value.isBool() && value.toBool();
}

std::string Description::word(std::string_view key)
{
    const Value& value = take(key);
    if (!value.isNone() && !value.isText() && !value.isNumber())
        failAt(key, value);
    return value.isNone() ? std::string() : value.toText();
}

std::optional<float> Description::length(std::string_view key, float parent)
{
    const Value& value = take(key);
    const std::optional<float> length = readLength(value, parent);
    if (!length && !value.isNone())
        failAt(key, value);
    return length;
}

std::optional<Size> Description::lengths(std::string_view key, Size parent)
{
    const Value& value = take(key);
    if (value.isNone())
        return {};
    const std::optional<float> x = readLength(value[0], parent.width);
    const std::optional<float> y = readLength(value[1], parent.height);
    if (x && y && value.size() == 2)
        return Size{*x, *y};
    failAt(key, value);
    return {};
}

int Description::choice(std::string_view key, std::initializer_list<std::string_view> words)
{
    const Value& value = take(key);
    const auto found = std::find(words.begin(), words.end(), value.textView());
    if (found != words.end())
        return static_cast<int>(found - words.begin());
    if (!value.isNone())
        failAt(key, value);
    // A word that is not in the list also ends here, with its fault recorded, so the first word
    // doubles as the default.
    return 0;
}

const Value& Description::list(std::string_view key)
{
    const Value& value = take(key);
    if (!value.isNone() && !value.isList())
        failAt(key, value);
    return value;
}

void Description::fail(std::string_view fault)
{
    if (fault_.empty())
        fault_ = concat(path_, path_.empty() ? "" : ": ", fault);
}

Result<void> Description::finish(std::string_view kind)
{
    // Unknown keys are looked for after the getters ran, and fail() keeps the first fault, so a
    // bad value is reported before a misspelt key.
    for (const Value::Entry& entry : node_.entries())
        if (!known_.contains(entry.key))
            fail(concat("a ", kind, " has no ", entry.key));
    if (!fault_.empty())
        return qv::fail(fault_);
    return {};
}

} // namespace qv

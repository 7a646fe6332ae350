/*
 * Turns JSON text into a Value and back. For reading, parseJson runs the library's reader, which
 * calls a Builder: open lists and maps wait on a stack, and a finished value goes into the
 * innermost one or, when none is open, becomes the result. A callback that answers false ends the
 * reading, and its complaint replaces the library's message. For writing, writeJson walks the
 * Value recursively. Both directions share one depth limit, so whatever depth was read can be
 * written again.
 */
#include "base/error.h"
#include "base/text.h"
#include "base/value.h"

#include <rapidjson/error/en.h>
#include <rapidjson/memorystream.h>
#include <rapidjson/reader.h>
#include <rapidjson/stringbuffer.h>
#include <rapidjson/writer.h>

#include <charconv>
#include <cmath>
#include <set>

namespace qv
{

namespace
{

constexpr size_t deepest = 128;

/// Receives the parts of a document as the reader meets them. Answering false ends the reading.
class Builder
{
public:
    using Ch = char;

    Value result;
    std::string complaint;

    bool Null() { return add({}); }
    bool Bool(bool flag) { return add(flag); }
    // Numbers come as they are written: the library's own reading makes a large number of "0e38".
    bool RawNumber(const Ch* text, rapidjson::SizeType size, bool)
    {
        const Ch* const end = text + size;
        int64_t whole = 0;
        // A whole number has to use up all its characters. "3" becomes an Int; "3.0" stops at the
        // point and "18446744073709551615" overflows, so both go on to be read as a double.
        if (const auto read = std::from_chars(text, end, whole); read.ec == std::errc() && read.ptr == end)
            return add(whole);
        double number = 0;
        if (std::from_chars(text, end, number).ec == std::errc())
            return add(number);
        complaint = "a number out of range";
        return false;
    }
    bool Int(int) { return false; } // this and the next four are for other ways of reading
    bool Uint(unsigned) { return false; }
    bool Int64(int64_t) { return false; }
    bool Uint64(uint64_t) { return false; }
    bool Double(double) { return false; }
    bool String(const Ch* text, rapidjson::SizeType size, bool)
    {
        return checkText({text, size}) && add(std::string(text, size));
    }
    bool Key(const Ch* text, rapidjson::SizeType size, bool)
    {
        // The key waits in its own map until the value is complete. In {"a":{"b":1}} the "b" is
        // kept in the inner map, so "a" is still there when the inner map ends.
        open_.back().key.assign(text, size);
        return checkText({text, size});
    }
    bool StartObject() { return start(Value::map()); }
    bool StartArray() { return start(Value::list()); }
    bool EndObject(rapidjson::SizeType) { return end(); }
    bool EndArray(rapidjson::SizeType) { return end(); }

private:
    struct Open {
        Value value;
        std::string key;
        std::set<std::string> withdrawn; // keys that came again with null; erasing each would move all others
    };

    static void addEntry(Open& map, Value value)
    {
        // A null is not stored in a map. For a key that is already there it only leaves a mark,
        // and a later value lifts the mark: 1, null, 4 for the same key ends as 4. A null in a
        // list does not come through here and stays.
        if (!value.isNone()) {
            map.withdrawn.erase(map.key);
            map.value.set(map.key, std::move(value));
        } else if (map.value.has(map.key)) {
            map.withdrawn.insert(map.key);
        }
    }

    static Value withoutWithdrawn(const Open& map)
    {
        // Copies the surviving entries in one pass, once per map, however many keys were
        // withdrawn.
        Value left = Value::map();
        for (const Value::Entry& entry : map.value.entries())
            if (!map.withdrawn.contains(entry.key))
                left.set(entry.key, entry.value);
        return left;
    }

    bool start(Value value)
    {
        // Checked before the push, so 128 containers may be open at once and the 129th ends the
        // reading.
        if (open_.size() == deepest) {
            complaint = "nested too deep";
            return false;
        }
        open_.push_back({.value = std::move(value)});
        return true;
    }

    bool end()
    {
        Open& last = open_.back();
        // The value has to be taken out before pop_back destroys what `last` refers to. Only after
        // that is the parent on top of the stack, where add() puts the finished container.
        Value done = last.withdrawn.empty() ? std::move(last.value) : withoutWithdrawn(last);
        open_.pop_back();
        return add(std::move(done));
    }

    bool add(Value value)
    {
        if (open_.empty())
            result = std::move(value);
        else if (open_.back().value.isMap())
            addEntry(open_.back(), std::move(value));
        else
            open_.back().value.push(std::move(value));
        return true;
    }

    // The reader would let a lone \udc00 escape through.
    bool checkText(std::string_view text)
    {
        if (isUtf8(text))
            return true;
        complaint = "invalid UTF-8";
        return false;
    }

    std::vector<Open> open_;
};

template <class Writer>
void writeReal(Writer& writer, double number)
{
    constexpr double exact = 9007199254740992.0; // 2^53: below it every whole number has its own double
    if (!std::isfinite(number)) {
        writer.Null(); // JSON knows no such number
    } else if (std::abs(number) < exact && number == std::floor(number)) {
        // 3.0 is written as 3 and is therefore an Int when read again.
        writer.Int64(static_cast<int64_t>(number)); // the other end may insist on whole numbers
    } else {
        // Without a precision, to_chars gives the shortest digits that read back as the same
        // double. That takes at most 24 characters, so the buffer is large enough.
        char text[32];
        const auto end = std::to_chars(text, text + sizeof text, number).ptr;
        writer.RawValue(text, static_cast<size_t>(end - text), rapidjson::kNumberType);
    }
}

/// Hands over a text that can be read again, also when somebody has cut a character in two.
template <class Give>
void giveText(std::string_view text, const Give& give)
{
    // Calls itself once at most: codePoints() puts U+FFFD for broken bytes and toUtf8() writes
    // valid text, so the second call takes the first branch.
    if (isUtf8(text))
        give(text.data(), static_cast<rapidjson::SizeType>(text.size()));
    else
        giveText(toUtf8(codePoints(text)), give);
}

template <class Writer>
void write(Writer& writer, const Value& value, size_t depth)
{
    // Bounds the recursion. The outermost value has depth 0, so a number inside 128 nested lists
    // has depth 128 and still passes.
    ensure(depth <= deepest, "a value is nested too deep to be written");
    switch (value.kind()) {
    case Value::Kind::None:
        writer.Null();
        break;
    case Value::Kind::Bool:
        writer.Bool(value.toBool());
        break;
    case Value::Kind::Int:
        writer.Int64(value.toInt());
        break;
    case Value::Kind::Real:
        writeReal(writer, value.toReal());
        break;
    case Value::Kind::Text:
        giveText(value.textView(), [&](const char* text, auto size) { writer.String(text, size); });
        break;
    case Value::Kind::List:
        writer.StartArray();
        for (const Value& item : value.items())
            write(writer, item, depth + 1);
        writer.EndArray();
        break;
    case Value::Kind::Map:
        writer.StartObject();
        for (const Value::Entry& entry : value.entries()) {
            giveText(entry.key, [&](const char* key, auto size) { writer.Key(key, size); });
            write(writer, entry.value, depth + 1);
        }
        writer.EndObject();
        break;
    }
}

} // namespace

Result<Value> parseJson(std::string_view text)
{
    // The iterative way keeps the reader's nesting off the call stack, so deep input meets the
    // Builder's limit and not a stack overflow.
    constexpr unsigned flags = rapidjson::kParseIterativeFlag | rapidjson::kParseNumbersAsStringsFlag;
    rapidjson::MemoryStream stream(text.data(), text.size());
    rapidjson::Reader reader;
    Builder builder;
    const rapidjson::ParseResult read = reader.Parse<flags>(stream, builder);
    if (read.IsError()) {
        const std::string reason =
            builder.complaint.empty() ? rapidjson::GetParseError_En(read.Code()) : builder.complaint;
        return fail(concat("JSON, byte ", read.Offset(), ": ", reason));
    }
    // For "{}" followed by a zero byte and "x", the reader is content at byte 2 of 4. Without this
    // comparison the rest would be dropped silently.
    if (stream.Tell() != text.size()) // a zero byte ends the document for the reader
        return fail(concat("JSON, byte ", stream.Tell(), ": text after the end"));
    return std::move(builder.result);
}

std::string writeJson(const Value& value)
{
    rapidjson::StringBuffer buffer;
    rapidjson::Writer<rapidjson::StringBuffer> writer(buffer);
    write(writer, value, 0);
    return {buffer.GetString(), buffer.GetSize()};
}

} // namespace qv

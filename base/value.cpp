/*
 * Implements the dynamic value. Flags and numbers live inside the Value, while texts, lists and
 * maps live in a body that copies share. Readers check the kind, then look into that body, and
 * fall back to shared empty objects when the kind does not fit. Writers go through ownBody, which
 * first gives the value a body of its own if others hold the same one. Bodies of lists and maps
 * end through bury, so that deep nesting does not exhaust the stack.
 */
#include "base/value.h"

#include "base/error.h"

#include <charconv>
#include <cmath>
#include <functional>
#include <limits>

namespace qv
{

namespace
{

/// Ends the contents of a list or map. Deep data would need a nested call for each level, so below a
/// certain depth the contents wait in a queue that the outermost call empties.
template <class Contents>
void bury(Contents& contents)
{
    constexpr int deepest = 64;
    // Each type of contents has its own depth and queue per thread, so lists and maps are counted
    // apart.
    thread_local int depth = 0;
    thread_local std::vector<Contents>* waiting = nullptr;

    // The outermost call and 63 nested ones clear directly; the 65th finds depth 64 and hands its
    // contents over. The move leaves the vector empty, so its destructor has nothing left to
    // descend into.
    if (depth == deepest) {
        waiting->push_back(std::move(contents));
        return;
    }
    if (depth > 0) {
        ++depth;
        contents.clear();
        --depth;
        return;
    }
    std::vector<Contents> queue;
    waiting = &queue;
    depth = 1;
    contents.clear();
    while (!queue.empty()) {
        // Taken out before it is cleared, because clearing may push to the queue and move its
        // elements. Depth is still 1 here, so nested calls use this queue rather than start one.
        Contents next = std::move(queue.back());
        queue.pop_back();
        next.clear();
    }
    depth = 0;
    waiting = nullptr;
}

struct ListBody {
    Value::Items items;

    ListBody() = default;
    explicit ListBody(Value::Items from) : items(std::move(from)) {}
    ListBody(const ListBody&) = default;
    ~ListBody() { bury(items); }
};

/// Entries in their order, with a hash index beside them once there are many.
class MapBody
{
public:
    MapBody() = default;
    MapBody(const MapBody&) = default;
    ~MapBody() { bury(entries_); }

    const std::vector<Value::Entry>& entries() const { return entries_; }

    const Value* find(std::string_view key) const
    {
        const size_t position = positionOf(key);
        return position == nowhere ? nullptr : &entries_[position].value;
    }

    void set(std::string_view key, Value value)
    {
        const size_t position = positionOf(key);
        if (position != nowhere) {
            entries_[position].value = std::move(value);
            return;
        }
        entries_.push_back({std::string(key), std::move(value)});
        // Also true for each small map, whose slots are empty; buildIndex then returns early. The
        // 9th entry brings 32 slots, the 17th finds 34 > 32 and brings 64.
        if (entries_.size() * 2 > slots_.size())
            buildIndex();
        else
            insertSlot(entries_.size() - 1);
    }

    void erase(std::string_view key)
    {
        const size_t position = positionOf(key);
        if (position == nowhere)
            return;
        const Value::Entry kept = std::move(entries_[position]); // `key` may live inside it
        entries_.erase(entries_.begin() + static_cast<std::ptrdiff_t>(position));
        // Later entries have moved down by one, so the stored positions are stale. A rebuild also
        // leaves no gap that would end a search too early.
        buildIndex();
    }

private:
    static constexpr size_t nowhere = std::numeric_limits<size_t>::max();
    static constexpr size_t searchedInOrder = 8;
    static constexpr uint32_t freeSlot = std::numeric_limits<uint32_t>::max();

    size_t positionOf(std::string_view key) const
    {
        if (slots_.empty()) {
            for (size_t i = 0; i < entries_.size(); ++i)
                if (entries_[i].key == key)
                    return i;
            return nowhere;
        }
        // Ends because at least half the slots are free, and a free slot means the key was not
        // placed further on.
        for (size_t slot = firstSlot(key);; slot = (slot + 1) & (slots_.size() - 1)) {
            if (slots_[slot] == freeSlot)
                return nowhere;
            if (entries_[slots_[slot]].key == key)
                return slots_[slot];
        }
    }

    size_t firstSlot(std::string_view key) const
    {
        return std::hash<std::string_view>()(key) & (slots_.size() - 1);
    }

    void insertSlot(size_t position)
    {
        size_t slot = firstSlot(entries_[position].key);
        while (slots_[slot] != freeSlot)
            slot = (slot + 1) & (slots_.size() - 1);
        slots_[slot] = static_cast<uint32_t>(position);
    }

    void buildIndex()
    {
        slots_.clear();
        if (entries_.size() <= searchedInOrder)
            return;
        size_t size = 4 * searchedInOrder;
        while (size < entries_.size() * 3)
            size *= 2;
        slots_.assign(size, freeSlot);
        for (size_t i = 0; i < entries_.size(); ++i)
            insertSlot(i);
    }

    std::vector<Value::Entry> entries_;
    std::vector<uint32_t>
        slots_; // positions in entries_; a power of two, at most half full; empty for a small map
};

constinit const Value nothing{};

std::string_view trimmed(std::string_view text)
{
    const char* blanks = " \t\r\n";
    const size_t first = text.find_first_not_of(blanks);
    if (first == std::string_view::npos)
        return {};
    return text.substr(first, text.find_last_not_of(blanks) - first + 1);
}

template <class Number>
bool readNumber(std::string_view text, Number& number)
{
    text = trimmed(text);
    // from_chars takes no leading plus. In "+-5" the plus stays, so the text is refused.
    if (text.size() > 1 && text[0] == '+' && text[1] != '-')
        text.remove_prefix(1);
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    // The whole text has to be used: "12 men" stops after 12 and fails.
    return error == std::errc() && end == text.data() + text.size();
}

double realFromText(std::string_view text)
{
    // from_chars also reads "inf" and "nan", hence the check for a finite number.
    double number = 0;
    return readNumber(text, number) && std::isfinite(number) ? number : 0;
}

int64_t nearestWhole(double number)
{
    if (std::isnan(number))
        return 0;
    // Adding 0.5 before floor could itself round up, as with 0.49999999999999994. Here -2.5 gives
    // -3 with 0.5 left over, so -2.
    double whole = std::floor(number);
    if (number - whole >= 0.5)
        whole += 1;
    constexpr double limit = 9223372036854775808.0; // 2^63
    // Converting a double outside the range is undefined, so it is clamped. The largest int64_t is
    // no exact double, but 2^63 is; -2^63 itself still fits.
    if (whole >= limit)
        return std::numeric_limits<int64_t>::max();
    return whole < -limit ? std::numeric_limits<int64_t>::min() : static_cast<int64_t>(whole);
}

std::string realToText(double number)
{
    // Without this, 14 digits would turn 100000000000000 into 1e+14.
    if (std::abs(number) < 1e15 && number == std::floor(number))
        return std::to_string(static_cast<int64_t>(number));
    char buffer[32];
    // 14 digits hide the rounding of sums such as 0.1 + 0.2.
    const auto end =
        std::to_chars(buffer, buffer + sizeof buffer, number, std::chars_format::general, 14).ptr;
    return {buffer, end};
}

} // namespace

template <class Body>
const Body& Value::body() const
{
    return *static_cast<const Body*>(shared_.get());
}

// The value must be nothing or already of this kind, which the callers ensure. A copied body
// reaches one level down: nested lists and maps stay shared until they are written themselves.
template <class Body>
Body& Value::ownBody(Kind kind)
{
    if (kind_ == Kind::None) {
        shared_ = std::make_shared<Body>();
        kind_ = kind;
    } else if (shared_.use_count() > 1) {
        shared_ = std::make_shared<Body>(body<Body>());
    }
    // Made by make_shared<Body> above or in a constructor, never as a const object.
    return *static_cast<Body*>(const_cast<void*>(shared_.get()));
}

Value::Value(std::string text) : kind_(Kind::Text), shared_(std::make_shared<std::string>(std::move(text))) {}

Value Value::list(std::initializer_list<Value> items) { return list(Items(items)); }

Value Value::list(Items items)
{
    Value value;
    value.kind_ = Kind::List;
    value.shared_ = std::make_shared<ListBody>(std::move(items));
    return value;
}

Value Value::map(std::initializer_list<Entry> entries)
{
    Value value;
    // Makes even an empty map a map, not nothing. Setting one by one lets a repeated key replace
    // the earlier value in its place.
    value.ownBody<MapBody>(Kind::Map);
    for (const Entry& entry : entries)
        value.set(entry.key, entry.value);
    return value;
}

size_t Value::size() const
{
    switch (kind_) {
    case Kind::Text:
        return body<std::string>().size();
    case Kind::List:
        return body<ListBody>().items.size();
    case Kind::Map:
        return body<MapBody>().entries().size();
    default:
        return 0;
    }
}

const Value& Value::operator[](std::string_view key) const
{
    const Value* found = isMap() ? body<MapBody>().find(key) : nullptr;
    return found ? *found : nothing;
}

const Value& Value::operator[](int index) const
{
    return index < 0 ? nothing : (*this)[static_cast<size_t>(index)];
}

const Value& Value::operator[](size_t index) const
{
    return index < items().size() ? items()[index] : nothing;
}

void Value::set(std::string_view key, Value value)
{
    ensure(isNone() || isMap(), "a field was set on a value that is no map");
    // Thus set never stores a nothing, and setting nothing on nothing leaves it as it is.
    if (value.isNone())
        erase(key);
    else
        ownBody<MapBody>(Kind::Map).set(key, std::move(value));
}

void Value::erase(std::string_view key)
{
    ensure(isNone() || isMap(), "a field was erased from a value that is no map");
    // Asked first, so that a missing key neither copies a shared body nor turns nothing into a
    // map.
    if (has(key))
        ownBody<MapBody>(Kind::Map).erase(key);
}

// Unlike a map, a list keeps a nothing as an item. A list pushed into itself shares its body with
// the argument, so ownBody copies it first and no cycle arises.
void Value::push(Value value)
{
    ensure(isNone() || isList(), "an item was added to a value that is no list");
    ownBody<ListBody>(Kind::List).items.push_back(std::move(value));
}

const Value::Items& Value::items() const
{
    static const Items none;
    return isList() ? body<ListBody>().items : none;
}

const std::vector<Value::Entry>& Value::entries() const
{
    static const std::vector<Entry> none;
    return isMap() ? body<MapBody>().entries() : none;
}

int64_t Value::toInt() const
{
    switch (kind_) {
    case Kind::Int:
        return int_;
    case Kind::Real:
        return nearestWhole(real_);
    case Kind::Text: {
        int64_t whole = 0; // read as such first: a double holds only 53 bits of a long id
        // "1.5" fails as a whole number because reading stops at the point, then gives 1.5 and so
        // 2.
        return readNumber(textView(), whole) ? whole : nearestWhole(realFromText(textView()));
    }
    default:
        return 0;
    }
}

double Value::toReal() const
{
    switch (kind_) {
    case Kind::Int:
        return static_cast<double>(int_);
    case Kind::Real:
        return real_;
    case Kind::Text:
        return realFromText(textView());
    default:
        return 0;
    }
}

std::string Value::toText() const
{
    switch (kind_) {
    case Kind::None:
        return {};
    case Kind::Bool:
        return int_ ? "true" : "false";
    case Kind::Int:
        return std::to_string(int_);
    case Kind::Real:
        return realToText(real_);
    case Kind::Text:
        return body<std::string>();
    default:
        return writeJson(*this);
    }
}

bool Value::toBool() const { return kind_ == Kind::Bool ? int_ != 0 : kind_ != Kind::None; }

std::string_view Value::textView() const
{
    return isText() ? std::string_view(body<std::string>()) : std::string_view();
}

bool Value::operator==(const Value& other) const
{
    // An Int is compared with a Real as double, so 9007199254740993 equals 9007199254740992.0.
    if (kind_ != other.kind_)
        return isNumber() && other.isNumber() && toReal() == other.toReal();
    switch (kind_) {
    case Kind::None:
        return true;
    case Kind::Bool:
    case Kind::Int:
        return int_ == other.int_;
    case Kind::Real:
        return real_ == other.real_;
    default:
        break;
    }
    // Saves the deep comparison, and makes a list that holds NaN equal to its own copy.
    if (shared_ == other.shared_)
        return true;
    if (isText())
        return textView() == other.textView();
    if (isList())
        return items() == other.items();
    if (size() != other.size())
        return false;
    // Keys are unique and the sizes agree, so looking from one side is enough; order does not
    // count.
    for (const Entry& entry : entries())
        if (!other.has(entry.key) || other[entry.key] != entry.value)
            return false;
    return true;
}

} // namespace qv

#pragma once

#include "base/geometry.h"
#include "base/result.h"
#include "base/value.h"
#include "engine/ui/read_value.h"

#include <initializer_list>
#include <optional>
#include <set>
#include <string>
#include <string_view>

namespace qv
{

/// "bg/btn_sure" for the node below "bg"; one without a name goes by its kind.
std::string pathBelow(std::string_view path, const Value& node);

/// One node of a layout while it is read. The first fault is kept, and reading goes on with nothing.
/// A property that nobody asked for is a fault as well: it is misspelt.
class Description
{
public:
    /// `path`: for the fault, such as "bg/btn_sure".
    Description(const Value& node, std::string path) : node_(node), path_(std::move(path)) {}

    /// Texts, numbers and colours, as read_value.h reads them.
    template <class T>
    std::optional<T> get(std::string_view key)
    {
        const Value& value = take(key);
        std::optional<T> read;
        if (!value.isNone() && !readValue(value, read))
            failAt(key, value);
        return read;
    }
    bool isList(std::string_view key) const { return node_[key].isList(); }
    bool flag(std::string_view key);
    /// A text or a whole number, as a text; empty when it is absent.
    std::string word(std::string_view key);
    /// Units, a share of the parent, or both: 28, "50%", "100%-28".
    std::optional<float> length(std::string_view key, float parent);
    /// One for each axis.
    std::optional<Size> lengths(std::string_view key, Size parent);
    /// The place of the property's value among the words; 0 when it is absent.
    int choice(std::string_view key, std::initializer_list<std::string_view> words);
    const Value& list(std::string_view key);

    void fail(std::string_view fault);
    /// After all that the node can have was asked for.
    Result<void> finish(std::string_view kind);

private:
    const Value& take(std::string_view key);
    void failAt(std::string_view key, const Value& value);

    const Value& node_;
    std::string path_;
    std::set<std::string_view> known_;
    std::string fault_;
};

} // namespace qv

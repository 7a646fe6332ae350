#pragma once

#include "base/text.h"

#include <compare>
#include <string>

namespace qv
{

/// One building of one city, as the server names it: "10009_0" is the first with the building id 10009.
/// Plots of land and chests on the map have one too. Empty: none.
class MapId
{
public:
    MapId() = default;
    explicit MapId(std::string text) : text_(std::move(text)) {}
    MapId(int64_t buildingId, const Value& which) : text_(concat(buildingId, "_", which)) {}

    const std::string& text() const { return text_; }
    /// For commands and events: nothing when it is empty.
    Value value() const { return *this ? Value(text_) : Value(); }
    /// Its row in the table "build".
    int64_t buildingId() const { return checkint(text_.substr(0, text_.find('_'))); }
    /// What follows the underscore: the number of a plot, for example.
    std::string which() const { return text_.substr(text_.find('_') + 1); }

    explicit operator bool() const { return !text_.empty(); }
    auto operator<=>(const MapId&) const = default;

private:
    std::string text_;
};

} // namespace qv

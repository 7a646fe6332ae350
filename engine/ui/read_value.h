#pragma once

#include "base/geometry.h"
#include "base/value.h"

#include <optional>
#include <string>

namespace qv
{

// How the theme and layouts write colours and measures. Each function answers false, and leaves `to` alone,
// for anything else.

bool readValue(const Value& from, std::string& to);
bool readValue(const Value& from, float& to);
/// "#5c361e", or with its alpha "#5c361e80".
bool readValue(const Value& from, Color& to);
/// [x, y]
bool readValue(const Value& from, Point& to);
/// [left, top, right, bottom], or one number for all four.
bool readValue(const Value& from, Insets& to);

template <class T>
bool readValue(const Value& from, std::optional<T>& to)
{
    T value{};
    if (!readValue(from, value))
        return false;
    to = std::move(value);
    return true;
}

} // namespace qv

#pragma once

#include <compare>
#include <cstdint>
#include <functional>
#include <string>

namespace qv
{

/// A whole number that names one kind of thing, so that two kinds cannot be swapped:
/// `using BuildingType = Id<struct BuildingTypeTag>;`
template <class Tag>
class Id
{
public:
    constexpr Id() = default;
    constexpr explicit Id(int64_t number) : number_(number) {}

    constexpr int64_t number() const { return number_; }
    std::string text() const { return std::to_string(number_); }
    constexpr auto operator<=>(const Id&) const = default;

private:
    int64_t number_ = 0;
};

} // namespace qv

template <class Tag>
struct std::hash<qv::Id<Tag>> {
    size_t operator()(qv::Id<Tag> id) const { return std::hash<int64_t>()(id.number()); }
};

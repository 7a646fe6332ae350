#pragma once

#include "base/value.h"

#include <cstdint>
#include <string_view>

namespace qv
{

/// The rows of the heroes that the game shows, in the table's order.
Value::Items getOnLineHero();

} // namespace qv

/// Heroes, and what raising units costs.
namespace qv::ConfigHelp
{

const Value& getHeroConfig();

/// Rows of "hero" with the mark "isCan": 1 when the player has the emblems for the hero's next level, else 2.
struct HeroList {
    Value::Items awake; // those he owns
    Value::Items asleep;
    Value::Items missing;
    Value::Items all;
};
/// Those that can be raised come first.
HeroList getHeroList();

/// The diamonds that putting another hero on an altar costs after so many changes.
int64_t getHeroChangeNeed(const Value& changes);
/// The emblems that the level of a unit costs; `table` is "soldier" or "hero".
int64_t getUpNeedNumById(const Value& id, std::string_view table, const Value& level);

} // namespace qv::ConfigHelp

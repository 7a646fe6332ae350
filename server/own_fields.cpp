/*
 * Copies a value recursively and leaves out the listed fields, at any depth. The name of the map
 * entry passed down as `place` decides which of them apply.
 */
#include "server/own_fields.h"

#include <algorithm>
#include <iterator>

namespace qv::server
{

namespace
{

struct OwnField {
    std::string_view name;
    std::string_view place = {}; // the list or map that holds it; empty: any
};

constexpr OwnField ownFields[] = {
    {"free_search"},          {"no_bed_num"},        {"result", "newReports"},
    {"awards", "newReports"}, {"result", "reports"}, {"awards", "reports"},
};

} // namespace

// Items of a list keep the list's own place. So `result` goes from each row under `reports`, but
// stays in a map elsewhere; `free_search` goes everywhere.
Value withoutOwnFields(const Value& told, std::string_view place)
{
    if (told.isList()) {
        Value::Items items = told.items();
        for (Value& item : items)
            item = withoutOwnFields(item, place);
        return Value::list(std::move(items));
    }
    if (!told.isMap())
        return told;
    Value rest = Value::map();
    for (const auto& [name, value] : told.entries()) {
        const auto isThis = [&](const OwnField& own) {
            return own.name == name && (own.place.empty() || own.place == place);
        };
        if (std::ranges::none_of(ownFields, isThis))
            rest.set(name, withoutOwnFields(value, name));
    }
    return rest;
}

} // namespace qv::server

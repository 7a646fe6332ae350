/*
 * Converts armies and defence slots between the server's form and the client's maps by number.
 * Empty cells are dropped on the way in, and checkList() puts zeros back in their place on the way
 * out.
 */
#include "client/runtime/values/army_data.h"

#include "client/runtime/values/constants.h"
#include "client/runtime/values/records.h"

#include <algorithm>

namespace qv
{

std::optional<ArmyMap> onDataHandle(const Value& serverArmy)
{
    // Keeps "nothing sent" apart from an army without units, which gives an empty map.
    if (serverArmy.isNone())
        return {};
    ArmyMap army;
    for (int cell = 0; cell < gridNW * gridNH; ++cell)
        if (const Value& entry = serverArmy[cell]; isTableAndNums(entry) || checkint(entry) != 0)
            army[cell] = entry;
    return army;
}

Value checkList(const ArmyMap& army)
{
    Value::Items cells;
    for (const auto& [cell, entry] : army)
        if (cell >= 0) {
            // The map runs in rising order, so this only makes the list longer: cells 1 and 3 give
            // 0, entry, 0, entry. A negative cell would become a huge size here, hence the test
            // above.
            cells.resize(static_cast<size_t>(cell), 0);
            cells.push_back(entry);
        }
    return Value::list(std::move(cells));
}

DefBuildSlots GlobalDefBuildData(const Value& serverSlots)
{
    std::map<int64_t, Value> sent = checkDataHandle(serverSlots);
    // Numbers the entries of a plain list from 1.
    for (const Value& building : serverSlots.items())
        sent.emplace(sent.size() + 1, building);

    constexpr int slotCount = 7;
    // Only taken slots decide, so {"2": 0, "8": 0} still counts from 1 and becomes slots 1 and 7.
    const bool countsFromOne = std::ranges::all_of(sent, [](const auto& slot) {
        return checkint(slot.second) == 0 || (slot.first >= 1 && slot.first <= slotCount);
    });
    DefBuildSlots slots;
    for (const auto& [number, building] : sent)
        slots[static_cast<int>(number - (countsFromOne ? 1 : 0))] = checkint(building);
    return slots;
}

std::map<int64_t, Value> checkDataHandle(const Value& byText)
{
    std::map<int64_t, Value> byNumber;
    // When two keys give the same number, the later entry wins.
    for (const Value::Entry& entry : byText.entries())
        byNumber[checkint(entry.key)] = entry.value;
    return byNumber;
}

} // namespace qv

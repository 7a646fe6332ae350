/*
 * Three layouts each give buildings their places by map id, and every access goes through
 * layoutIndex(), which turns a layout's number into its index. For a number that names none,
 * reading finds an empty layout and writing does nothing.
 */
#include "client/player/record/buildings.h"

#include "client/player/game_user.h"

#include <algorithm>

namespace qv::record
{

std::optional<size_t> Buildings::layoutIndex(int layout) const
{
    // With cur_buildings_csys at 2, both 0 and 2 lead to index 1. The range is checked after this
    // step, so a wrong current number is caught too.
    const int number = layout == current ? cur_buildings_csys : layout;
    if (number < 1 || number > std::ssize(layouts_))
        return {};
    return static_cast<size_t>(number - 1);
}

const Buildings::Layout& Buildings::getBuildingsCsys(int layout) const
{
    // Static, because a reference to it is returned.
    static const Layout none;
    const auto index = layoutIndex(layout);
    return index ? layouts_[*index] : none;
}

void Buildings::setBuildingsCsys(Layout places, int layout)
{
    if (const auto index = layoutIndex(layout))
        layouts_[*index] = std::move(places);
}

Buildings::Layout Buildings::readLayout(const Value& places)
{
    Layout layout;
    // A place with fewer than two numbers is skipped, which leaves that building without one.
    for (const auto& [id, place] : places.entries())
        if (place.items().size() >= 2)
            layout[MapId(id)] = {static_cast<int>(checkint(place[0])), static_cast<int>(checkint(place[1]))};
    return layout;
}

std::optional<TileXY> Buildings::getBuildingsCsysByBid(const MapId& id, int layout) const
{
    const Layout& places = getBuildingsCsys(layout);
    const auto found = places.find(id);
    return found == places.end() ? std::nullopt : std::optional(found->second);
}

void Buildings::setBuildingsCsysByBid(const MapId& id, std::optional<TileXY> place, int layout)
{
    const auto index = layoutIndex(layout);
    if (index && place)
        layouts_[*index][id] = *place;
    else if (index)
        layouts_[*index].erase(id);
}

std::vector<MapId> Buildings::getBuildingsNotCreated(int layout) const
{
    // Buildings of these types are not reported as missing, even if the layout has no place for
    // them.
    constexpr std::string_view withFixedPlace[] = {"sociaty", "occuWorld", "box", "land"};
    std::vector<MapId> missing;
    // For a number that names no layout, all other buildings count as missing.
    for (const auto& [id, building] : buildings)
        if (!getBuildingsCsys(layout).contains(id) &&
            !std::ranges::count(withFixedPlace, building->getBuildType()))
            missing.push_back(id);
    return missing;
}

} // namespace qv::record

#pragma once

#include "client/rules/map_id.h"

namespace qv
{

/// What others ask of the map of the own city. Its controller derives from this, and the main scene answers
/// it from getMapController(). A building that the map does not show is ignored.
class CityMap
{
public:
    virtual ~CityMap() = default;

    /// Scrolls to the building and opens its menu.
    virtual void moveMapByBid(const MapId& /*building*/) {}
    /// To the first plot that can be bought.
    virtual void moveToLand() {}
    /// Makes it the selected building, which hops and pulses.
    virtual void selectBuilding(const MapId& /*building*/) {}
    /// Ends the selection, and the placing of a new building.
    virtual void cancelBuildClick() {}
    /// Asks the server for the next level, after the questions that this needs.
    virtual void buildUpgrade(const MapId& /*building*/) {}
    /// The work on a building, plot or chest was finished for diamonds: its signs go.
    virtual void setWorkLineCleanStyle(const MapId& /*building*/) {}
};

/// That of the running scene; without one, a map that does nothing. Ask anew each time.
CityMap& cityMap();

} // namespace qv

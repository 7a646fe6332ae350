#pragma once

#include "client/runtime/navigation/city_map.h"

namespace qv
{

/// What the menus ask of the own city's map, beyond what everybody may. Its controller derives from this.
class MapTools : public CityMap
{
public:
    /// Opens the building's menu again, without scrolling.
    virtual void alertMenuByBid(const MapId& /*building*/) {}

    /// Leaves the own city for that of another player.
    virtual void visit(const Value& /*uid*/) {}

    // --- one building; each asks first where it costs something
    virtual void sellBuild(const MapId& /*building*/) {}
    virtual void buildHarvest(const MapId& /*building*/) {}
    virtual void speedIncrease(const MapId& /*building*/, bool /*all*/, bool /*sandglass*/) {}
    virtual void speedWorkerLine(const MapId& /*building*/) {}

    // --- the building that is being placed or moved
    virtual void buildConfirm() {}
    virtual void buildCancel() {}

    // --- rows of walls
    /// Whether the selected wall stands in a straight row.
    virtual bool isCanRow() const { return false; }
    virtual void selectRowBuild(const MapId& /*wall*/) {}
    /// Whether one is lifted.
    virtual bool isRow() const { return false; }
    virtual void rowBuildRotate() {}
    virtual void buildCancelRowBuild() {}
};

/// Like cityMap().
MapTools& mapTools();

} // namespace qv

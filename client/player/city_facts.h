#pragma once

#include "client/rules/map_id.h"
#include "client/rules/speed_up.h"

#include <vector>

namespace qv
{

class BuildItemModel;

/// A tile of the city map.
struct TileXY {
    int x = 0;
    int y = 0;

    bool operator==(const TileXY&) const = default;
};

/// What buildings and barracks ask of the record that holds them, beyond PlayerRecord. The record derives
/// from this; as they stand, these are the answers of nobody.
class CityFacts
{
public:
    virtual ~CityFacts() = default;

    /// The latest speed-up of his work lines: "worker_speed_time" and "worker_speed_cd".
    virtual SpeedUp workLineSpeedUp() const { return {}; }
    /// What a technology of his guild adds; 0 without a guild.
    virtual double technologyEffect(std::string_view /*technologyId*/) const { return 0; }
    /// `layout`: 1 to 3, or 0 for the one in use.
    virtual TileXY tileOf(const MapId& /*building*/, int /*layout*/) const { return {}; }
    virtual std::vector<const BuildItemModel*> barracks() const { return {}; }
    virtual int64_t getSoldierLevel(int64_t /*soldierId*/) const { return 1; }
    /// "slave_exp_max" and "slave_key_max".
    virtual int64_t slaveExpMax() const { return 0; }
    virtual int64_t slaveKeyMax() const { return 0; }
};

/// Of the logged-in player. Ask anew each time: a login replaces it.
const CityFacts& ownCity();
/// Of the visited player during a visit, else the same.
const CityFacts& shownCity();

} // namespace qv

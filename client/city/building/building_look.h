#pragma once

#include "base/geometry.h"

#include <optional>
#include <string>
#include <vector>

namespace qv
{

class BuildItemModel;
class GameUser;

// What is seen of a building, by the record and the server's clock. No node is needed for it.

/// One picture or figure of a building. Places count from the lower corner of its ground.
struct BuildingLayer {
    enum class Kind {
        Picture,    // stands on its place with its lower middle
        Decoration, // a figure that always moves, unless the building is full
        Job,        // one that shows while the building works
        Statue,
        Fire,
        Chest,
    };

    Kind kind = Kind::Picture;
    std::string name;
    std::string clip; // of a figure; empty: its first
    Point at;
    Point scale{1, 1};

    bool operator==(const BuildingLayer&) const = default;
};

struct BuildingBarLook {
    std::string picture;
    float percent = 0;
    int64_t seconds = 0; // that it shows
    bool offersHelp = false;
    bool isHurried = false;
};

struct HarvestLook {
    std::string resource; // "coin" or "wood"; empty for an item
    int64_t itemId = 0;
    bool isRed = false; // the storages are full

    bool operator==(const HarvestLook&) const = default;
};

/// What the map knows and the record does not.
struct BuildingMoment {
    bool isSaving = false; // a new one, for which the server has not yet answered
    bool isBurning = false;
};

enum class Haste { None, Builders, Production };

/// From back to front.
std::vector<BuildingLayer> layersOf(const BuildItemModel& building, const GameUser& owner,
                                    BuildingMoment moment = {});
std::optional<BuildingBarLook> barOf(const BuildItemModel& building, const GameUser& owner);
/// The words over an idle building; empty for none.
std::string promptOf(BuildItemModel& building, const GameUser& owner);
std::optional<HarvestLook> harvestOf(BuildItemModel& building, const GameUser& owner);
/// The figure in the bubble over a cage; empty for none. `leaver`: who sat in it last, while it is empty.
std::string cageSignOf(const BuildItemModel& cage, const GameUser& owner, const std::string& leaver);
Haste hasteOf(const BuildItemModel& building, const GameUser& owner);
bool isAtWork(BuildItemModel& building, const GameUser& owner);
/// A mine or lumber camp that can hold no more.
bool isBrimful(const BuildItemModel& building);
/// Of "coin" or "wood"; false for any other job.
bool isStoreFull(const GameUser& owner, std::string_view resource);
/// Chests and plots have countdowns too, but are never built.
bool isChestOrPlot(const BuildItemModel& building);

} // namespace qv

#pragma once

#include "base/value.h"
#include "client/city/menu/map_tools.h"
#include "client/runtime/events/callback.h"
#include "engine/scene/node.h"

#include <memory>
#include <string>
#include <vector>

namespace qv
{

class BuildItemView;
struct Event;

/// The map of one player's city. It shows what his record holds; in the own city buildings can be placed,
/// moved and sold. This is the face that others call. A building that the map does not show is ignored.
class GameWorldController : public Node, public MapTools
{
public:
    explicit GameWorldController(std::string uid);
    ~GameWorldController() override;
    std::string_view className() const override { return "GameWorldController"; }
    void onEnter() override;

    const std::string& uid() const { return uid_; }
    /// While its buildings are made, one after the other; and when all are there.
    Callback<int /*step*/, int /*of*/> onLoading;
    Callback<> onLoaded;

    // --- what stands on it; a single one may be nullptr ----------------------------------------------------
    BuildItemView* getBuilding(const MapId& id) const;
    std::vector<BuildItemView*> buildings() const;
    BuildItemView* getMainCity() const;
    BuildItemView* getCageBySlaveId(const Value& uid) const;
    /// Which one a tap there would mean; empty for none.
    MapId buildingAt(Point screen) const;
    struct Producer {
        BuildItemView* view = nullptr;
        int state = 0; // 2: ready to harvest; 1: at work
    };
    /// Of "coin", "wood" or "soldier": one that is ready, else one at work, else any.
    Producer getProduceBuild(std::string_view kind) const;
    /// Brings buildings, their places, plots and chests in line with the record.
    void changeAllBuildPos();
    void setWorkLineCleanStyle(const MapId& id) override;

    // --- looking -------------------------------------------------------------------------------------------
    void moveMapByBid(const MapId& id) override;
    /// Opens its menu without scrolling.
    void alertMenuByBid(const MapId& id) override;
    void moveToCity();
    void moveToLand() override;
    /// Brings a point of the map to the middle of the screen, or so far to the right of it.
    void antoMoveMap(Point onMap, float right = 0);
    /// The same for a building, of which a guide is to tell. Answers its node; empty when the map lacks it.
    NodeRef lookAt(const MapId& id, float right);

    // --- selecting, placing and moving ---------------------------------------------------------------------
    void selectBuilding(const MapId& id) override;
    /// The one whose menu is open; empty when there is none.
    MapId selected() const;
    void cancelBuildClick() override;
    /// A building from the store hovers over a free place. False, and an alert, when there is none.
    bool createNewBuild(int64_t buildingId);
    /// Its two buttons.
    void buildConfirm() override;
    void buildCancel() override;

    /// Whether the selected wall stands in a row of walls.
    bool isCanRow() const override;
    /// Lifts the row through that wall.
    void selectRowBuild(const MapId& wall) override;
    bool isRow() const override;
    void rowBuildRotate() override;
    void buildCancelRowBuild() override;

    // --- commands of a building's menu; each asks first where it has to ------------------------------------
    /// Or the whole row, while one is lifted.
    void sellBuild(const MapId& id) override;
    void buildUpgrade(const MapId& id) override;
    /// With an hourglass, for all workers.
    void speedWorkerLine(const MapId& id) override;
    /// Its production, with `all` that of its equals too; for diamonds or with an hourglass.
    void speedIncrease(const MapId& id, bool all, bool sandglass) override;
    /// When it has something ready and the stores have room.
    void buildHarvest(const MapId& id) override;
    /// Says so in a toast when all his cages are taken.
    static bool checkLaoLongIsFull();
    void visit(const Value& uid) override;

private:
    struct Parts;

    bool isOwn() const;
    void equip(BuildItemView& view);
    void loadBuildings();
    void listenToFingers();
    void listenToKeys();
    void listenToEvents();
    void checkBuildClicked(Point screen);
    void follow();
    void listenToSlaves();
    void loadCageSlave();
    void setIsSlaveCanHelp();
    void setIsCityCanHelp();
    void createTBuildingView(const Value& push);
    void lostTreasureBuildingView(const Event& event);
    void reopenMenu(const MapId& id);
    void rpcBuildHarvest(const MapId& id, Callback<> onEnd);

    std::string uid_;
    std::unique_ptr<Parts> parts_;
};

} // namespace qv

#pragma once

#include "client/player/build_item_model.h"
#include "client/runtime/events/callback.h"
#include "engine/scene/node.h"

#include <optional>

namespace qv
{

class BuildingMarks;
class BuildingPicture;
class GameUser;
class Sprite;
struct Event;

/// One building, chest or plot that is being cleared, on the map or as a thumbnail. Its size is the box
/// around its floor, its anchor the middle of that. The map places and sorts it. It follows its model and the
/// server's clock by itself; tick() only makes it look at once.
class BuildItemView : public Node
{
public:
    enum class Role {
        OnMap,
        New,       // from the store, and not yet saved: it shows no prompt
        Thumbnail, // the picture alone: no marks, no tick, no listeners
    };

    /// `uid`: of the city's owner.
    BuildItemView(std::shared_ptr<BuildItemModel> model, std::string uid, Role role = Role::OnMap);
    ~BuildItemView() override;
    std::string_view className() const override { return "BuildItemView"; }

    BuildItemModel& model() const { return *model_; }
    const MapId& mapId() const { return model_->mapId(); }
    bool isMine() const;
    bool isBox() const { return model_->isBox(); }
    /// The server has not stored it yet.
    bool isNewBuilding() const { return !mapId(); }
    bool moveEnabled() const;

    // --- where it stands; none of these moves the node ---------------------------------------------------
    int numTiles() const { return model_->getNumTileX(); }
    TileXY tile() const { return tile_; }
    /// Where moveOver() found it last.
    std::optional<TileXY> lastTile() const { return lastTile_; }
    /// Also the model's `map_pos`.
    void setTilePosition(TileXY tile);
    void moveOver() { lastTile_ = tile_; }
    int zOrder() const { return tile_.x + tile_.y + numTiles() + 1000; }
    /// What the map adds to its position.
    Point getBuildDiff() const;

    // --- taps; points are this node's --------------------------------------------------------------------
    /// Within its floor.
    bool inDiamondPoints(Point point) const;
    /// On something of it that is seen; its shadow does not count.
    bool getClickedEnable(Point point) const;
    /// On the sign that says what it can do now, such as "Train".
    bool isOnPrompt(Point screen) const;
    /// Hops, pulses, sounds and shows its name. `done` runs after the hop.
    void clickAction(bool noName = false, Callback<> done = {});
    /// Only pulses.
    void clickActionShan();
    /// Bobs, while it is lifted.
    void moveAction();
    /// Ends all of these, and takes name plate and placing buttons away.
    void stopFeedback();
    void showBuildName();
    /// All that floats over it.
    void setSignsVisible(bool visible);

    // --- placing -----------------------------------------------------------------------------------------
    /// A green or red floor; on red the confirm button refuses.
    void setGrid(bool valid);
    /// The plain floor again, and dust.
    void hideGrid();
    /// The two buttons above it. They sound and tell the tutorial themselves.
    void openBuildMenu(Callback<> onSure, Callback<> onCancel);
    void closeBuildMenu();

    // --- construction ------------------------------------------------------------------------------------
    void tick();
    /// A new building shows its site while it is being saved, unless it takes no time.
    void changeBuildCreateStyle();
    /// The server has begun its construction or upgrade, and the model says so.
    void buildUpgrade();
    /// The work was finished for diamonds, and the model says so. Also for plots and chests.
    void endUpgrading();
    /// The show of a finished work, for a new building that took no time.
    void animationUpgrade();

    // --- harvest -----------------------------------------------------------------------------------------
    /// Set by the map: posts the harvest of that building, and calls the second on EVERY end of the request.
    Callback<const MapId&, Callback<>> postHarvest;
    /// Does nothing with nothing to collect; toasts when the storages are full.
    void rpcHarvest();
    /// Its entry of the answer's `awards`: [item, amount, experience], or an error code.
    void onHarvest(const Value& award);

    // --- chests and plots --------------------------------------------------------------------------------
    /// One of the two signs of its end has come: it has no menu.
    bool isEnding() const { return hasRunOut_ || isDropped_; }
    /// Its time is up. Once the server has dropped it too, it raises EVENT_QV_CITY_MAP_BOX_LIST_LOST.
    void setBoxTimeToGo();
    /// Shows what it held and then removes itself. `awards`: counts by id; without them the model's.
    void openMapBox(const Value& awards = {});
    /// Set by the map: the plot is cleared and its show has begun; the map frees its tiles and removes it.
    Callback<const MapId&> onPlotCleared;

    // --- an occupied main city, and cages ----------------------------------------------------------------
    /// A cage shows who is in that slot of its owner's record; for an empty one, how the last prisoner left.
    void showSlot(int slot);
    /// Kind 1: the main city, 2: the slaves. It goes when the guild has been asked.
    void showHelpBtn(int kind);
    void deleceHelpBtn();

    /// How far its picture reaches above its lower corner.
    float pictureHeight() const;
    /// Its lower corner on the screen.
    Point getWorldPos() const;

private:
    GameUser& owner() const;
    void showState();
    void listen();
    void doGuide(const Event& event);
    void followHero();
    void followWork();
    void finishWork(bool isNatural);
    void showGains();
    void followChest();
    void setBoxOpenByCode(const Event& event);
    void reportChest();
    void burstChest(int tries);
    void tellOfFinds(const Value& found);
    void followPlot();
    void completionLanding();
    void cageShake();
    std::string playerText(bool isOccupied) const;
    void askForHelp(int kind);
    void tapHarvest();
    void floatText(const std::string& text, Color color);

    std::shared_ptr<BuildItemModel> model_;
    std::string uid_;
    Role role_;
    TileXY tile_{-1, -1};
    std::optional<TileXY> lastTile_;
    std::optional<bool> mayStand_; // while the floor shows it

    Sprite* floor_ = nullptr;
    BuildingPicture* picture_ = nullptr;
    BuildingMarks* marks_ = nullptr;

    std::string leaver_; // the prisoner who has left this cage, until the player looks at it

    bool isWorking_ = false;    // a construction has been seen running, and its end not yet shown
    bool isSaving_ = false;     // see changeBuildCreateStyle()
    bool isHarvesting_ = false; // the request is on its way
    bool isNamed_ = false;
    bool isReviving_ = false; // its hero
    bool isBurning_ = false;
    bool hasRunOut_ = false;            // a chest's or plot's time
    bool isDropped_ = false;            // a chest, by the server
    bool isReported_ = false;           // the end of either
    std::optional<bool> burnsForGuide_; // the tutorial's word, in place of the record's
};

} // namespace qv

#pragma once

#include "client/kit/ui.h"
#include "client/rules/map_id.h"
#include "client/runtime/events/callback.h"
#include "client/runtime/navigation/city_commands.h"

namespace qv
{

namespace hud
{
class ShownControls;
}

class GameUser;

/// The HUD: a layer over one city, the own or a visited one. It shows the player's values and the buttons to
/// every feature, and holds the action bar of the tapped building. What a button opens, the city decides.
class HomeView : public Node
{
public:
    /// What the screen below does for it; each may be left out.
    struct City {
        /// A button was pressed: "shop", or "build_menu" with a code of MENU_LIST and its building. For the
        /// code 22, sparring, the id is that of the visited player.
        std::function<void(std::string_view name, int code, const MapId& building)> menu_click;
        /// The action bar; the HUD puts it at the middle of the lower edge.
        std::function<std::unique_ptr<Node>(const MapId& building, const std::vector<int>& codes)> makeBar;
        /// Lets the building's view collect what is ready.
        std::function<void(const MapId& building)> harvest;
        /// Ends a visit.
        std::function<void()> goHome;
    };

    /// The record of `uid` must be registered. The own city's HUD also runs the city's tick, and shows its
    /// notices at GAME_QV_EVENT_LOAD_CLOSE.
    HomeView(City city, std::string uid);
    ~HomeView() override;

    bool isVisit() const;
    GameUser& gameUser() const;
    /// Its named nodes.
    Ui& params() { return ui_; }

    /// Lets a node be one of its buttons: with their sound, their common lock and their checks.
    void addButtonEventInterval(NodeRef node, std::string name, int code = 0, MapId building = {},
                                int sound = 0);
    /// A button of the action bar was pressed. Most close the bar; their windows bring it back.
    void pressBar(int code, const MapId& building);
    /// Runs `action`, unless a button was pressed a moment ago.
    void setButtonInterval(const std::function<void()>& action);
    void menu_click(std::string_view name, int code = 0, const MapId& building = {});

    /// The city's commands that concern the action bar.
    void event_adapter(CityCommand etype, const MapId& building = {}, const std::vector<int>& codes = {});
    void openBuildMenu(const MapId& building, const std::vector<int>& codes,
                       CityCommand etype = CityCommand::OpenMenuNoHarvest);
    /// With a building: only its own bar, which comes back with its usual buttons.
    void closeBuildMenu(const MapId& building = {});
    void refreshMenu() { event_adapter(CityCommand::OpenMenu); }
    /// The open action bar; may be empty.
    const NodeRef& buildMenu() const { return buildMenu_; }

    /// For the own city's controls that come and go.
    void showControl(std::string_view name, bool isShown);

    /// So many keys of the defence were collected.
    void onGetKeyCartoon(int64_t count);

    std::string_view className() const override { return "HomeView"; }
    void init() override;

private:
    struct OwnParts;

    void showOwnCity();
    void showVisit();
    void pressed(const std::string& name, int code, const MapId& building, int sound);
    bool harvestsAtOnce(const MapId& building);

    City city_;
    std::string uid_;
    Ui ui_;
    double lockedUntil_ = 0;
    MapId showBid_;
    NodeRef buildMenu_;
    std::unique_ptr<hud::ShownControls> look_;
    std::unique_ptr<OwnParts> own_;
};

} // namespace qv

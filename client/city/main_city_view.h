#pragma once

#include "base/value.h"
#include "client/rules/map_id.h"
#include "client/runtime/events/callback.h"
#include "client/runtime/navigation/city_commands.h"
#include "engine/scene/node.h"

#include <string>
#include <vector>

namespace qv
{

class GameWorldController;
class HomeView;
class LoadingView;

/// The screen of one city: fetches its player's record, shows his map under the HUD, and passes commands
/// between the two. The main scene has one for the own city, and one on its stack during a visit.
class MainCityView : public Node
{
public:
    explicit MainCityView(const Value& uid, Value args = {});
    std::string_view className() const override { return "MainCityView"; }
    void onEnter() override;
    void onExit() override;

    const std::string& uid() const { return uid_; }
    bool isOwn() const { return isOwn_; }
    /// The loading screen has gone.
    bool isLoaded() const;
    /// Both nullptr until the record has come.
    GameWorldController* mapController() const;
    HomeView* homeView() const;

    /// What dispatchFEA() raises. For ExtendLand `building` holds the number of the plot as its text.
    void event_adapter(CityCommand etype, const MapId& building = {}, std::vector<int> list = {});
    /// The music of a free or an occupied city.
    void playMusicController();

private:
    void loadOwnCity();
    void loadVisitedCity();
    void offerToLoadAgain(std::string_view why);
    void refuseVisit(const std::string& why);
    void loadHomeView();
    void loaded();
    void listenToEvents();
    void reopenMenu(const Value& closedEditor);

    std::string uid_;
    bool isOwn_;
    Value args_;
    Ref<GameWorldController> map_;
    Ref<HomeView> homeView_;
    Ref<LoadingView> loadingView_;
};

/// Of the running scene: the own city, and the one that is seen during a visit too. nullptr without one.
MainCityView* ownCityView();
MainCityView* shownCityView();
/// The own city's; nullptr until it has loaded.
GameWorldController* ownMap();

/// Opens another player's city over the own one, in place of an earlier visit.
void visit(const Value& uid);
/// Leaves it.
void onGoHome();

} // namespace qv

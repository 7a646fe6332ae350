/*
 * Connects the windows for buildings with the rest of the client. startWorks() installs the
 * functions by which screens() makes upgrade and crafting pages, so it has to run before either is
 * asked for.
 */
#include "client/works/works.h"

#include "client/player/game_user.h"
#include "client/runtime/navigation/screens.h"
#include "client/runtime/screen/node_tool.h"
#include "client/works/build_desc_view.h"
#include "client/works/build_store_view.h"
#include "client/works/crafting/make_material_view.h"

namespace qv
{

namespace
{
struct OpenStore {
    NodeRef view;
};
} // namespace

void startWorks()
{
    screens().buildingUpgrade = [](const MapId& building, Callback<> onUpgrade) {
        return BuildDescView::of(building, BuildDescView::Mode::Upgrade, std::move(onUpgrade));
    };
    screens().crafting = [](const MapId& building, int64_t itemId) -> Screens::View {
        const auto workshop = ownPlayer().getBuildByBid(building);
        // A building that the record does not have gives no window.
        return workshop ? create<MakeMaterialView>(workshop, itemId) : nullptr;
    };
}

NodeRef openBuildStore(std::string_view tab, int64_t buildingId)
{
    // The session keeps the open store, so the next call can remove it before showing a new one.
    NodeRef& store = session().get<OpenStore>().view;
    NodeTool::remove(store);
    store = showOnScene(create<BuildStoreView>(tab, buildingId));
    return store;
}

NodeRef openBuildInfo(const MapId& building)
{
    return showOnScene(BuildDescView::of(building, BuildDescView::Mode::Info));
}

} // namespace qv

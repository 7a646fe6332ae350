/*
 * Translates the source words of an item's configuration row into entries of one constant table,
 * each pairing a label and a picture with a function that takes the player there. Callers get
 * pointers into that table, which lives as long as the program, so they may keep them and must not
 * free them. The functions close the windows on the scene themselves or hand over to the shop.
 */
#include "client/kit/items/item_sources.h"

#include "client/kit/ways/city_ways.h"
#include "client/kit/ways/paying.h"
#include "client/runtime/screen/scene_base.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/runtime/start/app.h"
#include "client/tables/config_items.h"

#include <algorithm>

namespace qv
{

namespace
{

using Before = const Callback<>&;

void goTo(std::string_view place, const Value& page = {})
{
    // Windows are closed before the scene is asked to move; with no running scene the call ends
    // there, the windows already gone.
    removeAllSceneChild();
    if (SceneBase* scene = runningView())
        scene->goTo(place, page);
}

void goCrafting(bool soldierItem, int64_t item, Before onCrafting)
{
    onCrafting(); // while its owner is still open
    removeAllSceneChild();
    goMakeMaterialView({.soldierItem = soldierItem, .itemId = item});
}

void tellOfActivities(int64_t, Before)
{
    removeAllSceneChild();
    TipLayer::code(3141);
}

// `key` must match the row's word exactly. The two box entries open the same shop page and differ
// only in picture; the last entry alone sets `leadsAway` to false.
constexpr ItemSource allSources[] = {
    {"shop", "3138", "insufficient_resources_icon_shop.png",
     [](int64_t, Before) { goShopBuy({.page = "gift"}); }},
    {"boxes", "2324", "59952.png", [](int64_t, Before) { goShopBuy({.page = "boxes"}); }},
    {"boxes2", "2324", "59951.png", [](int64_t, Before) { goShopBuy({.page = "boxes"}); }},
    {"vip", "gift_71000", "insufficient_resources_icon_shop.png",
     [](int64_t, Before) { goTo("shop", "vip"); }},
    {"cage", "slave", "insufficient_resources_icon_cage.png", [](int64_t, Before) { goTo("cage"); }},
    {"training", "1534", "insufficient_resources_icon_training.png",
     [](int64_t, Before) { goTo("training"); }},
    {"heroTownShop", "activity_shop", "insufficient_resources_icon_heroTownShop.png",
     [](int64_t, Before) { goTo("hero_shop"); }},
    {"yield1", "3140", "insufficient_resources_icon_yield1.png",
     [](int64_t item, Before before) { goCrafting(true, item, before); }},
    {"yield2", "3139", "insufficient_resources_icon_yield2.png",
     [](int64_t item, Before before) { goCrafting(false, item, before); }},
    {"activity", "1545", "insufficient_resources_icon_activity.png", tellOfActivities, false},
};

} // namespace

std::vector<const ItemSource*> sourcesOf(int64_t item)
{
    std::vector<const ItemSource*> sources;
    const Value row = ConfigHelp::getItemConfig(item);
    // The row decides the order, not the table. Unknown words are skipped and a repeated word is
    // listed twice: "cage", "other", "shop" gives cage, then shop.
    for (const Value& key : row["source"].items())
        if (const auto known = std::ranges::find(allSources, key.textView(), &ItemSource::key);
            known != std::end(allSources))
            sources.push_back(known);
    return sources;
}

} // namespace qv

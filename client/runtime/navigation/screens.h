#pragma once

#include "client/rules/map_id.h"
#include "client/runtime/events/callback.h"
#include "client/runtime/session/session.h"
#include "engine/scene/node.h"

#include <functional>
#include <memory>
#include <string>

namespace qv
{

class BuildItemModel;

/// A question whether to pay diamonds.
struct PayOffer {
    static constexpr int buyWood = 3, buyCoin = 4;

    int kind = 0;
    int64_t diamonds = 0;
    int64_t amount = 0; // that they buy
    Callback<> onSure;
};

/// What the guild screen opens with.
struct GuildParams {
    static constexpr int otherGuild = 0, ownGuild = 1;

    int etype = otherGuild; // 2 is the own guild as well
    Value sid;              // of the other guild
    Value data;             // what the server told of it
    bool isOther = false;
    bool isNoCountry = false; // the player is in no guild
    bool isRepair = false;    // his guild hall is still a ruin
    bool isGoRecommend = false;
    MapId bid; // the building whose menu comes back when the screen closes
};

struct IconOptions {
    float scale = 1;
    std::string frame;     // a picture in place of the id's own
    float maxWidth = 0;    // 0: any
    bool shopLook = false; // resources as the heaps of the shop
    bool big = false;      // a unit whole, not its head
};

struct BuildIcon {
    std::unique_ptr<Node> node;
    std::shared_ptr<BuildItemModel> model;
};

/// The windows and icons of the features, for those who may not include them. A feature puts its own
/// functions here when the session starts. They only make a view: whoever asked adds it to the scene. Until
/// then there is no view, and nothing opens.
struct Screens {
    using View = std::unique_ptr<Node>;
    static constexpr auto noView = [](const auto&...) { return View(); };
    static constexpr auto nothing = [](const auto&...) {};

    // --- the kit --------------------------------------------------------------------------------------
    std::function<View(const PayOffer&)> payOffer = noView;
    /// `limits`: the rewards that were withheld. `onClosed` may be empty.
    std::function<View(const Value& answer, const Value& limits, Callback<> onClosed)> rewards = noView;
    /// `allReturn`: offers from the start to skip to the sum of all chests.
    std::function<View(const Value& answer, bool allReturn, Callback<> onClose)> chestOpening = noView;
    std::function<View(const Value& id, const IconOptions&)> itemIcon = noView;

    // --- buildings --------------------------------------------------------------------------------------
    /// The own player's card of the store for `model`; without one, for a model that it makes of `record`.
    std::function<BuildIcon(const Value& record, std::shared_ptr<BuildItemModel> model)> buildCard =
        [](const Value&, std::shared_ptr<BuildItemModel> model) {
            return BuildIcon{nullptr, std::move(model)};
        };
    std::function<View(const MapId&, Callback<> onUpgrade)> buildingUpgrade = noView;
    std::function<View(const MapId&)> soldierUpgrade = noView;
    std::function<View(const MapId&, bool isGoArmy)> barracks = noView;
    /// `itemId`: chosen from the start, unless it is 0.
    std::function<View(const MapId&, int64_t itemId)> crafting = noView;

    // --- other players ------------------------------------------------------------------------------------
    std::function<View(const GuildParams&)> guild = noView;
    std::function<View(const Value& answer)> guildCard = noView;
    /// `guideType`: the hint to show, "array", "apply" or none.
    std::function<View(std::string_view guideType)> chat = noView;

    // --- views that are open already ----------------------------------------------------------------------
    /// A hidden chat slides in again and looks at the player's guild anew.
    std::function<void(Node& chat, std::string_view guideType)> reopenChat = nothing;
    /// For the view whose class is called "ShopView".
    std::function<void(Node& shop, std::string_view page)> turnShopTo = nothing;
};

inline Screens& screens() { return session().get<Screens>(); }

struct ScenePlace {
    int z = 0;
    int tag = -1; // by which sceneChild() finds it again
};
/// Adds what a function of Screens made to the running scene. Empty without a view or a scene.
NodeRef showOnScene(Screens::View view, const ScenePlace& place = {});
/// The child of the running scene with this tag; may be empty.
NodeRef sceneChild(int tag);

} // namespace qv

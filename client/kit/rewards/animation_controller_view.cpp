/*
 * Flies the picture of one reward to the place where its amount is shown. onEnter() picks a
 * chest's display in BoxProgress or the HUD. For the HUD a Route names picture, target, key and
 * sound, taken from the resource names first and from the item table otherwise. Targets are looked
 * up among the nodes that addPoints() has stored for the session, so it has to run before a flight
 * can find them. The view removes itself when the last picture lands, or earlier when one of the
 * events it listens to arrives.
 */
#include "client/kit/rewards/animation_controller_view.h"

#include "client/kit/common_bg_view.h"
#include "client/kit/dialog.h"
#include "client/kit/rewards/box_progress.h"
#include "client/kit/rewards/key_flight.h"
#include "client/kit/rewards/purse_news.h"
#include "client/kit/rewards/reward.h"
#include "client/player/game_user.h"
#include "client/player/record/short_guides.h"
#include "client/player/record_readers.h"
#include "client/runtime/session/session.h"
#include "client/runtime/sound/sound_type.h"
#include "client/tables/config_items.h"
#include "client/tables/item_ids.h"

namespace qv
{

using namespace SoundTypeQV;

namespace
{

constexpr int aboveAllDialogs = 111;

struct Points {
    // The transparent comparison lets a string_view be looked up without making a string.
    std::map<std::string, NodeRef, std::less<>> nodes;
};

NodeRef pointOf(std::string_view name)
{
    const auto& nodes = session().get<Points>().nodes;
    const auto found = nodes.find(name);
    return found == nodes.end() ? NodeRef() : found->second;
}

/// What flies where.
struct Route {
    std::string picture;
    std::string_view target;
    Value landsAs;
    int sound = sec57;
    double soundAfter = 0.8; // seconds
};

Route itemRoute(const Value& id)
{
    const std::string picture = ConfigHelp::getConfigIcon(id),
                      kind = ConfigHelp::getItemConfig(id)["itemType"].toText();
    if (ConfigHelp::getItemType(id) == ITEM_BUILD)
        return {picture, "anim_btn_build", "build"};
    // The empty target matches no stored point, so such an item has an end only if way_.endNode
    // gives one.
    if (ConfigHelp::getItemType(id) != ITEM_ITEM)
        return {picture, "", "item"};
    if (kind == "workline")
        return {picture, "woker_box", "workline"};
    // The item's own id is the key here, so listeners of the landing event learn which item it
    // was.
    if (kind == "exp" || kind == "buff" || kind == "vip")
        return {picture, "node_buff", id};
    const NodeRef pack = pointOf("btn_pack");
    return {picture, pack && pack->shown() ? "btn_pack" : "btn_group", "item"};
}

std::optional<Route> resourceRoute(const std::string& key)
{
    if (key == "coin")
        return Route{"coin.png", "icon_coin", key, sec54, 1};
    if (key == "wood")
        return Route{"wood.png", "icon_wood", key, sec54, 1};
    // Both names go to one purse, and the shared key "gold" is also what placeInWindow() compares.
    if (key == "gold" || key == "credits")
        return Route{"gold.png", "icon_diamonds", "gold", sec54, 1};
    if (key == "exp")
        return Route{"exp.png", "head_level_bg", key, sec57, 0};
    if (key == "renkou")
        return Route{"com_icon_renkou.png", "population", key};
    if (key == "chengfang")
        return Route{"com_icon_chengfang.png", "anim_citydief", key};
    if (key == voucherKey)
        return Route{featureFacts().voucherUrl(), "btn_activity", key, sec53, 0};
    // Not a resource: flyToHud() then asks itemRoute().
    return {};
}

/// A window that covers the HUD has purses of its own.
NodeRef placeInWindow(const Node& scene, const Value& landsAs)
{
    // Vouchers never look at a window's purses. If the sign is empty, the flight falls back to
    // btn_activity on the HUD.
    if (landsAs == voucherKey)
        return flightHosts().activitySign;
    const CommonBgView* top = nullptr;
    for (const auto& child : scene.children())
        if (const auto* window = dynamic_cast<const CommonBgView*>(child.get()); window && window->visible())
            top = window;
    if (!top)
        return {};
    return landsAs == "coin"   ? top->getIconCoinHandle()
           : landsAs == "wood" ? top->getIconWoodHandle()
           : landsAs == "gold" ? top->getIconGoldHandle()
                               : NodeRef();
}

} // namespace

FlightHosts& flightHosts() { return session().get<FlightHosts>(); }

void AnimationControllerView::addPoints(const LoadedLayout& hud)
{
    auto& nodes = session().get<Points>().nodes;
    // Names that the new HUD lacks must not lead to nodes of the one before.
    nodes.clear();
    for (const NodeRef& node : hud.nodes())
        if (node)
            nodes[node->name()] = node;
    // Nodes without a name gather under the empty one, which itemRoute() uses for "no place".
    nodes.erase("");
}

NodeRef AnimationControllerView::show(const Value& id, const Way& way)
{
    return showDialog(create<AnimationControllerView>(id, way), aboveAllDialogs);
}

AnimationControllerView::AnimationControllerView(Value id, Way way)
    : PopUpBaseMask({.alpha = 0}), id_(std::move(id)), way_(std::move(way))
{
    if (isCurrency(id_))
        GameEvent::addEventListener(GameEvent::GAME_QV_CHANGE_POP_LIST,
                                    {this, &AnimationControllerView::changePopList});
    GameEvent::addEventListener(GameEvent::GAME_QV_SLAVE_SEEK_LAYER,
                                {this, &AnimationControllerView::changePopList});
}

void AnimationControllerView::changePopList()
{
    // The flight is given up before its last picture lands, so the purses are told here instead of
    // in onLastCallbackHandle().
    announcePurses();
    remove();
}

Point AnimationControllerView::start() const
{
    if (way_.startNode)
        return way_.startNode->worldBox().center();
    // To the right and the left in turn; a long batch begins again in the middle, or it would leave the
    // screen.
    const int steps = (way_.index + 1) / 2 % 8, side = way_.index % 2 ? 1 : -1;
    return area().center() + Point{60.f * static_cast<float>(side * steps), 40};
}

void AnimationControllerView::onEnter()
{
    // Once for a batch: a single reward has index 0, the first of a batch 1.
    if (way_.index <= 1)
        QUORVALE_EFFECT(sec28);
    Node& from = add(create<Node>());
    from.setPosition(start());

    // A chest's id as a number stands for its keys; as a reward's key it is the chest itself.
    const int64_t chest = id_.isNumber() ? id_.toInt() : 0;
    if (chest == BoxOfPurpleId)
        flyToChest(from, "box_key_purple.png", sec53);
    else if (chest == BoxOfGoldId)
        flyToChest(from, "box_key_gold.png", sec53);
    else if (chest == BoxOfSlavesId)
        flyToChest(from, "box_key_yin.png", sec53);
    else if (id_ == "taskScore")
        flyToChest(from, "taskScore.png", sec57);
    else
        flyToHud(from);
}

void AnimationControllerView::flyToChest(Node& from, std::string_view picture, int sound)
{
    QUORVALE_EFFECT(sound);
    const bool guide =
        way_.guideSignType == "boxGold" || ownPlayer().newPlayerSoldierUpGuideStep == SoldierGuide::takeKeys;
    // Comes before the flight, which needs the icon and the callbacks it returns. The display
    // belongs to the parent, so it stays when this view goes.
    const BoxProgress::Showing display = BoxProgress::onDrawAwardsBox(*parent(), id_, picture, guide);
    // The count is brought up to date before the view removes itself. If a later flight has taken
    // over the display, that callback does nothing, but the view still has to go.
    const auto landed = [this, display] {
        display.last_callback();
        remove();
    };
    QuorvaleAnimate::playKey({.node = from,
                              .endNode = display.keyIcon,
                              .key_url = std::string(picture),
                              .id = id_,
                              .first_callback = display.first_callback,
                              .last_callback = {this, landed}});
}

void AnimationControllerView::flyToHud(Node& from)
{
    const std::optional<Route> resource = resourceRoute(id_.toText());
    const Route route = resource ? *resource : itemRoute(id_);
    // In a long batch, items from index 6 on fly without this sound; resources sound whatever
    // their index.
    if (resource || way_.index <= 5)
        after(route.soundAfter, [sound = route.sound] { QUORVALE_EFFECT(sound); });

    // An end given by the caller goes first, then the purse of an open window, and the HUD last,
    // as a window may cover it.
    const NodeRef inWindow = placeInWindow(*parent(), route.landsAs);
    // The key is copied, because the route ends with this method, long before the first picture
    // lands.
    const auto arrives = [key = route.landsAs] {
        GameEvent::dispatchEvent(GameEvent::GAME_QV_TIME_LINE_PLAY, Value::map({{"key", key}}));
    };
    QuorvaleAnimate::playKey({.node = from,
                              .endNode = way_.endNode ? way_.endNode
                                         : inWindow   ? inWindow
                                                      : pointOf(route.target),
                              .key_url = route.picture,
                              .id = id_,
                              .first_callback = {this, arrives},
                              .last_callback = {this, &AnimationControllerView::onLastCallbackHandle}});
}

void AnimationControllerView::onLastCallbackHandle()
{
    if (id_ == "coin")
        GameEvent::dispatchEvent(GameEvent::EVENT_QV_COIN_CHANGE);
    if (id_ == "wood")
        GameEvent::dispatchEvent(GameEvent::EVENT_QV_WOOD_CHANGE);
    // Tested apart from the two above, so one flight may raise two events. Vouchers are currency
    // for isCurrency() but raise none here.
    if (isCurrency(id_) && id_ != voucherKey)
        GameEvent::dispatchEvent(GameEvent::EVENT_QV_CREDITS_CHANGE);
    // Last, so that the listeners run while the view and its id_ still exist.
    remove();
}

} // namespace qv

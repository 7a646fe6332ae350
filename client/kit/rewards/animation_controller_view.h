#pragma once

#include "client/kit/pop_up_base_mask.h"

namespace qv
{

class LoadedLayout;

/// One reward on its way to its place on the HUD. When the first of its four pictures lands it raises
/// GAME_QV_TIME_LINE_PLAY with the `key` of that place; with the last one the purses hear of their change.
///     AnimationControllerView::show("coin", {.startNode = mine});
class AnimationControllerView : public PopUpBaseMask
{
public:
    struct Way {
        int index = 0;             // from 1 in a batch, whose starts spread around the middle of the screen
        NodeRef startNode;         // in place of that
        std::string guideSignType; // "boxGold"
        NodeRef endNode;           // in place of the reward's own place
    };
    /// `id`: an item, the name of a resource, "renkou", "chengfang", "taskScore", or the chest of a key.
    static NodeRef show(const Value& id, const Way& way);
    static NodeRef show(const Value& id) { return show(id, {}); }

    /// The own city's HUD tells where rewards fly: icon_coin, icon_wood, icon_diamonds, anim_btn_build,
    /// btn_activity, population, anim_citydief, head_level_bg, woker_box, node_buff, and btn_group or, while
    /// it is shown, btn_pack.
    static void addPoints(const LoadedLayout& hud);

    AnimationControllerView(Value id, Way way);
    void onEnter() override;
    std::string_view className() const override { return "AnimationControllerView"; }

private:
    void changePopList();
    void onLastCallbackHandle();
    Point start() const;
    void flyToChest(Node& from, std::string_view picture, int sound);
    void flyToHud(Node& from);

    Value id_;
    Way way_;
};

/// What the flights ask of features, which put their answers here.
struct FlightHosts {
    NodeRef activitySign; // for vouchers, while the activity centre is open
};
FlightHosts& flightHosts();

} // namespace qv

#pragma once

#include "base/value.h"
#include "client/kit/ui.h"
#include "client/runtime/events/callback.h"

#include <any>
#include <optional>

namespace qv
{

class Label;

/// A hero, a soldier or an item as a card, with its middle at its position. It decides nothing: the screen
/// tells it the unit's situation, and listens to taps on `bg()`. It holds its sheets itself.
///     row.put("unit", create<NodeIconView>(NodeIconView::Params{.id = 20001, .num = 12, .level = 3}));
class NodeIconView : public Node
{
public:
    /// Each has a layout in data/layouts/node_icon, and shows the marks that this has.
    enum Type {
        NORMAL_HERO_SOLDIER = 1, // in an army
        ITEM = 2,
        h_2 = 5,    // a hero at the altar
        s_3 = 6,    // a soldier to be trained, with his cost
        s_4 = 7,    // in the queue of the barracks
        s_5 = 8,    // a soldier to be upgraded
        h_n_1 = 11, // a hero in a player's profile
        s_n_2 = 12, // a soldier there
        FIGHT_HERO_SOLDIER = 13,
    };
    enum class Press { Began, Moved, Ended, Cancelled };

    struct Params {
        Type type = NORMAL_HERO_SOLDIER;
        int64_t id = 0;
        int64_t num = 0;
        int64_t level = 1;
        std::string buildUrl;  // a picture in place of an id's head
        bool isScaleX = false; // mirrors that
        Callback<> detailsFunc;
        Callback<Press, NodeIconView&> reduceTouchCallback;
        bool isShowCanMake = false;
        // Of these three the first that holds is shown.
        bool isHeroDie = false;
        bool isHome = false;        // guards the city
        bool isRewardOffer = false; // away on a bounty
        bool isCantReborn = false;
        bool isHeroFull = false;
        bool isHeroTown = false;      // lent by the hero town
        bool isHeroTownMutex = false; // used there already
        int64_t hero_trophy = 0;
        bool isDaZhe = false;   // at half the price,
        int64_t dazhe_time = 0; // until this server time
    };
    explicit NodeIconView(Params params);

    /// Another unit on the same card; its flags stay.
    void onRefreshHeroSoldierHandle(int64_t id, int64_t num, int64_t level);

    const Params& params() const { return params_; }
    int64_t getId() const { return params_.id; }
    int64_t getNum() const { return params_.num; }
    Node& bg() { return enements.child("bg"); }
    Size getSize() { return bg().size(); }

    void setLevel(int64_t level);
    /// Nothing for heroes and for 0; the other two also show "x0".
    void setNum(int64_t num);
    void setNumAdd() { showCount(params_.num + 1); }
    void setNumReduce() { showCount(std::max<int64_t>(params_.num - 1, 0)); }

    /// Half of it while the offer runs.
    Label& getAndSetCostTtf(int64_t cost);
    Label& setCostEnought(bool isShort);

    void setLightVisible(bool visible) { showIfThere("light", visible); }
    void setIsShowCanMake(bool visible) { showIfThere("tip", visible); }
    /// "In use"
    void setTTFState();
    void setStateVisible(bool visible);
    bool cannotClick() const;
    void setLockVisible(bool visible);
    void setDarkNode();
    void setChangeColor() { bg().setColor({200, 200, 200}); }
    void hideBar() { hide({"bar_bg", "bar"}); }
    void hideLv() { hide({"level_bg", "level", "nation"}); }
    void setLvHeroHide() { hide({"level_bg", "level"}); }
    void setHideLv() { hide({"bottom_bg", "level_bg", "level", "cost_ttf", "icon_cost_ttf"}); }

    std::string_view className() const override { return "NodeIconView"; }

    /// Its layout, for the nodes that only screens use, such as `bar` or `have_num`.
    Ui enements;
    /// Whatever the screen wants to find here again.
    std::any userData;

private:
    bool has(std::string_view name) const { return enements.find(name) != nullptr; }
    void showIfThere(std::string_view name, bool visible);
    void hide(std::initializer_list<std::string_view> names);

    void showUnit();
    void showHead();
    void showItem();
    void showName();
    void showCount(int64_t num);
    void showSituation();
    void showTrophies();
    void showHalfPrice();
    void wireButtons();

    Params params_;
    int64_t pay_wood_count = 0;
};

} // namespace qv

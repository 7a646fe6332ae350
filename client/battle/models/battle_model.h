#pragma once

#include "client/player/hero_model.h"
#include "client/rules/item_model.h"
#include "engine/scene/ref.h"

#include <functional>

namespace qv
{

struct ItemRow;

/// What battles and formations share for a whole session: the speed, the battle items, and what the main
/// city's level has opened.
class BattleModel
{
public:
    // --- speed; the host follows it, for rules and looks alike ------------------------------------------
    double getFightSpeed() const { return speed_; }
    void setSpeedHalf() { speed_ = 0.5; }
    void setSpeedOnce() { speed_ = 1; }
    void setSpeedDouble() { speed_ = 2; }
    void setSpeedFourth() { speed_ = 4; }

    // --- battle items of which the player has any: potions, then scrolls ---------------------------------
    static std::vector<const ItemRow*> getBAMData();
    static std::vector<ItemModel> getBuffAndSkillData();
    /// Tells the server that one was used. `isLent`: by the hero town.
    static void requestUseGoods(int64_t itemId, std::string_view battleId, bool isLent = false);
    static bool isCanVibrate(int64_t itemId) { return itemId == 56201; }

    // --- for the screens --------------------------------------------------------------------------------
    /// How the player's nation is best set up.
    static std::string getNationTip();
    /// The hero who stands for a nation.
    static HeroModel getHeadUrl(int nation);
    static float getToScale();
    /// The tabs of a formation flash; the defence warns; battle items can be chosen; skill cards show.
    static bool getIsLightDraw();
    static bool isEmbattleProduct();
    static bool isBuffVisible();
    static bool isSkillVisible();

    struct Tab {
        std::string_view kind; // "soldier", "hero", "buff", "build" or "country"
        NodeRef button;
    };
    /// Hides those that are not open yet; the later ones close up.
    static void onButtonController(const std::vector<Tab>& tabs);

private:
    double speed_ = 1;
};

/// Of the session.
BattleModel& battleModel();

/// Pieces of a screen that wait beyond its edge, and then drop into their places.
class SlideIn
{
public:
    /// Moves it away by so much at once.
    void add(NodeRef node, Point away);
    /// `onArrived`: when all are back.
    void play(std::function<void()> onArrived = {});

private:
    struct Piece {
        NodeRef node;
        Point rest;
        double wait = 0;
    };
    std::vector<Piece> pieces_;
};

} // namespace qv

/*
 * Declares the scene that serves as the running view once the player is in the game. Its window
 * methods pass straight to one PopStack, which knows what is open and what is seen, while the
 * fight and city methods reach modules outside the scene. The application calls the pause and
 * resume methods, which belong together as a pair.
 */
#pragma once

#include "base/value.h"
#include "client/entry/pop_stack.h"
#include "client/runtime/screen/scene_base.h"

namespace qv
{

/// Where the game runs after login: the own city, and all windows and dialogs above it.
class MainScene : public SceneBase
{
public:
    explicit MainScene(const Value& args = {});

    std::string_view className() const override { return "MainScene"; }
    void onEnter() override;

    void addToPopList(std::unique_ptr<Node> view, bool keepBuild = false) override;
    bool removePopList(NodeRef view, bool showMap = true, bool silent = false) override;
    void closeAllPopView() override { pops_.closeAll(); }
    void addSmallPopList(std::string_view className) override { pops_.addSmall(className); }
    void removeSmallPopList(std::string_view className) override { pops_.removeSmall(className); }
    void setMapControlVisible(bool show) override { pops_.setMapControlVisible(show); }
    // Looks at the window stack alone: names on the small list do not count.
    bool isNotPop() const override { return pops_.empty(); }
    bool isHaveSamallPopList() const override { return pops_.hasSmall(); }
    bool isHaveSlaveSeekLayer() const { return pops_.hasSmall("SlaveSeekLayer"); }
    // Empty also when the top window has been moved away from x 0, even if others lie below it.
    NodeRef getPopViewHandle() const { return pops_.top(); }

    CityMap* getMapController() override;
    std::vector<int> getBuildMenu(const MapId& building) const override;
    void goTo(std::string_view place, const Value& a = {}, const Value& b = {}) override;

    bool isInFightView() const override;
    void gotoQvFightScene(const FightEntry& entry) override;
    void onAutoBattleHandle(const FightEntry& entry) override;

    void appGlobalfunctionOnResume() override;
    void appGlobalfunctionOnPause() override;

private:
    /// Squarer windows get a taller design than at the login.
    void resetDevice();

    // Kept from the constructor until onEnter, which makes the city view with it.
    Value args_;
    // Holds a reference to this scene; as a member it is destroyed before the scene's base class.
    PopStack pops_;
};

} // namespace qv

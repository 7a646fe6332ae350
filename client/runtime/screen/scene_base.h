#pragma once

#include "base/value.h"
#include "engine/layout/loaded_layout.h"
#include "engine/scene/stage.h"

#include <memory>
#include <string>
#include <vector>

namespace qv
{

class CityMap;
class MapId;
class setFightWorld;

/// What a battle is opened with.
struct FightEntry {
    bool isDefend = false;                // the editor of the own defence instead
    std::shared_ptr<setFightWorld> setup; // who is attacked, and how
    std::string tag;                      // "pvp", "replay", "guide", "repeat" or none
};

/// A view that owns the screen: login, main scene, welcome. Code that opens something over the current screen
/// asks the running view for its operations; those that a scene does not offer do nothing here.
class SceneBase : public Node
{
public:
    explicit SceneBase(std::string name = {}) : sceneName(std::move(name)) {}
    void init() override;

    const std::string& getName() const { return sceneName; }
    /// The scene's own layout; not loaded before createLayoutNode().
    LoadedLayout& getLayoutNode() { return layoutNode_; }

    /// The name by which it was entered.
    std::string sceneName;
    /// The dialog that the back key closes.
    NodeRef alert;
    /// The new-login notice, at most one.
    NodeRef alertView;
    /// The tutorial's layer.
    NodeRef guideLayer;

    // --- the main scene's stack of windows and its list of open dialogs ---------------------
    /// Here: adds the view as a plain child.
    virtual void addToPopList(std::unique_ptr<Node> view, bool keepBuild = false);
    /// Whether the view was on the stack.
    virtual bool removePopList(NodeRef view, bool showMap = true, bool silent = false);
    virtual void closeAllPopView() {}
    virtual void addSmallPopList(std::string_view /*className*/) {}
    virtual void removeSmallPopList(std::string_view /*className*/) {}
    virtual void setMapControlVisible(bool /*show*/) {}
    virtual bool isNotPop() const { return true; }
    virtual bool isHaveSamallPopList() const { return false; }

    // --- the main scene's city ------------------------------------------------------------------
    /// Opens a place of the game: ("shop", page), ("store", tab, building id) ... All but the shop close the
    /// windows first.
    virtual void goTo(std::string_view /*place*/, const Value& /*a*/ = {}, const Value& /*b*/ = {}) {}
    /// nullptr while there is no city; cityMap() spares callers that case.
    virtual CityMap* getMapController() { return nullptr; }
    /// The buttons that a building's menu has now, as codes of MENU_LIST.
    virtual std::vector<int> getBuildMenu(const MapId& /*building*/) const { return {}; }

    // --- the main scene's battles ---------------------------------------------------------------
    virtual bool isInFightView() const { return false; }
    virtual void gotoQvFightScene(const FightEntry& /*entry*/) {}
    virtual void onAutoBattleHandle(const FightEntry& /*entry*/) {}

    // --- notices --------------------------------------------------------------------------------
    /// The application came back (0.1 s ago), or goes to the background.
    virtual void appGlobalfunctionOnResume() {}
    virtual void appGlobalfunctionOnPause() {}
    /// An error was caught that had not been reported before.
    virtual void onClientErrorHandle() {}
    virtual void onNetWorkError() {}

    /// The back key was released: closes the dialog in `alert`, or asks whether to leave the game.
    void overGame();

protected:
    /// Builds the scene's layout, as large as the screen, in place of an earlier one.
    void createLayoutNode(std::string_view path);

    LoadedLayout layoutNode_;
};

} // namespace qv

#pragma once

#include "base/value.h"
#include "engine/scene/ref.h"

#include <functional>
#include <map>
#include <memory>
#include <string>

namespace qv
{

class SceneBase;
struct FightEntry;

/// What the registry of the application holds: the records of the own and of a visited player.
class AppObject
{
public:
    virtual ~AppObject() = default;
    /// What any answer of the server may carry about the player. `baseData` has `isAlertPiao` true when a
    /// reward display shows the gains, so that they raise no events.
    virtual void update(const Value& /*updateData*/) {}
    virtual void baseInfoUpdate(const Value& /*baseData*/) {}
};

/// The application of one session: enters its scenes and keeps the registry of player records.
/// The hand-over of the update scene makes it.
class MyApp
{
public:
    MyApp();
    ~MyApp();

    /// Enters the login scene (or, with `isRestart` true, the main scene).
    void run(const Value& params = {});
    void enterLoginScene(const Value& params = {});
    void enterQvMainScene(const Value& args = {});
    /// The first run of a player without a role.
    void enterQvGuildWelcomeScene(const Value& args = {});
    /// Hands a battle, or the editor of the defence, to the main scene; any other scene ignores it.
    void enterQvFightScene(const FightEntry& entry, bool isAuto = false);
    /// Shows the view that `make` answers, from the next step on. A restart that has begun goes first.
    void enterScene(const std::function<std::unique_ptr<SceneBase>()>& make);

    /// Ids are compared as texts: 12 and "12" name the same entry. Absent ids and objects change nothing.
    void setObject(const Value& id, std::shared_ptr<AppObject> object);
    std::shared_ptr<AppObject> getObject(const Value& id) const;
    void deleteObject(const Value& id);

    /// Stops hearing of background and foreground, until the next run().
    void clear();

private:
    std::map<std::string, std::shared_ptr<AppObject>> objects_;
};

/// nullptr between the start of a restart and the hand-over.
MyApp* app();

/// The view last entered while it exists, else the engine's running scene (the update scene, for example);
/// may be empty.
NodeRef getRunningScene();
/// The same, when it is a view of the game; nullptr otherwise.
SceneBase* runningView();

} // namespace qv

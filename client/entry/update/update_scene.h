#pragma once

#include "base/value.h"
#include "client/entry/update/update_steps.h"
#include "client/tables/table_store.h"
#include "engine/layout/loaded_layout.h"
#include "engine/scene/stage.h"

#include <memory>
#include <string>

namespace qv
{

class UpdateAlert;
struct HttpAnswer;

/// The first scene, and the one through which every restart leads: health notice, version check, hot update,
/// then the hand-over to a new application. It belongs to the process and keeps nothing in the session.
class UpdateScene : public Scene
{
public:
    /// `params` are for the application.
    explicit UpdateScene(const Value& params);
    ~UpdateScene() override;

    void onEnter() override;
    void onExit() override;
    std::string_view className() const override { return "UpdateScene"; }

private:
    std::string text(std::string_view key) { return texts_.updateSceneText(key); }

    void showHealthNotice();
    void showMainView();
    void buildMainView();
    void showProgress(int percent);
    void showStatus(std::string_view key);

    void checkVersion();
    void onVersionAnswer(const HttpAnswer& answer);
    void startUpdate();
    void onUpdateStep(const UpdateStep& step);
    void goOn(UpdateStep::Next next);
    void handOver();

    void ask(std::string_view title, std::string_view message, std::string_view sure, std::string_view cancel,
             std::function<void()> onSure);
    void askToTryAgain(std::function<void()> retry, bool isFull = false);
    void showMaintenance(int64_t secondsLeft);

    void onBackKey();
    void showLeaveTip();
    void postLog(std::string_view kind);

    Value params_;
    TableStore texts_; // its own: the session's tables are read after the update
    LoadedLayout layout_;
    Ref<UpdateAlert> alert_;
    NodeRef leaveTip_;
    int64_t backKeyAt_ = 0; // device time

    uint64_t versionRequest_ = 0;
    std::unique_ptr<AssetUpdater> updater_;
    UpdateSteps steps_;
    std::string versionBefore_;
    std::string versionAfter_;
};

} // namespace qv

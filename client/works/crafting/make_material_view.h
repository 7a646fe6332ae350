#pragma once

#include "client/kit/dialog.h"
#include "client/works/crafting/workshop_overview.h"

namespace qv
{

class NodeIconView;
struct CraftNeed;

/// The window of a workshop. The job is the server's: the window keeps only what has not been sent yet.
class MakeMaterialView : public Dialog
{
public:
    /// `wantedItem`: he came for it, and is told when this workshop cannot make it yet.
    MakeMaterialView(std::shared_ptr<BuildItemModel> workshop, int64_t wantedItem);

    void onClose() override;
    void withdraw() override {} // it follows the record

private:
    enum class State { Idle, Choosing, Producing, Done };

    // --- the window: make_material_view.cpp
    void listenToEvents();
    void showTab(bool isOverview);
    void chooseBuildCreate(const MapId& workshop);
    /// The one on the first tab.
    BuildItemModel& workshop();
    bool isUnlocked(int64_t itemId);
    /// Shows the state that the record has.
    void setMakeStateFac();
    void setMakeState(State state);
    void buildItemList();
    void wireItem(NodeIconView& card);
    void showStock();
    void offerMissing(const CraftNeed& need, Callback<> onBought);

    // --- choosing an item and a count: make_material_choice.cpp. Steps answer whether a hold may go on.
    bool chooseMore(int64_t itemId);
    bool chooseLess();
    void showChoice();
    void showMaterials(int64_t count);
    void startProduction();

    // --- the job: make_material_job.cpp
    void changeMakeConduct();
    void refreshMake(const MapId& finishedIn);
    bool addUnit();
    bool removeUnit();
    void askToCancel();
    void sendChange();
    void changeConductProductionNum(int64_t count);
    void immediateCompletion();
    void harvest(const MapId& from);
    void askForHelp();

    const MapId local_bid; // the workshop that it was opened for
    std::shared_ptr<BuildItemModel> build_;
    State state_ = State::Idle;
    int64_t selection_id = 0;
    int64_t item_num = 0; // chosen for a new job
    int64_t change_ = 0;  // units added to the running job, or taken from it, in this press
    NodeRef cancelQuestion_;
    std::vector<Ref<NodeIconView>> cards_;
    WorkshopOverview overview_;
};

} // namespace qv

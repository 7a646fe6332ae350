#pragma once

#include "client/battle/host/fighter_view_base.h"
#include "client/battle/models/battle_model.h"
#include "client/battle/rules/side.h"
#include "client/battle/view/field_view.h"
#include "client/kit/ui.h"
#include "client/runtime/events/callback.h"

namespace qv
{

class HpBar;
class ZoomView;
namespace battle
{
class Field;
}

/// What a battle that is fought and one that is played again have in common: the field, which can be zoomed
/// and drawn about, the top bar, and the way from loading over the banner to the first step.
class FightScreen : public BattleStage
{
public:
    const setFightWorld& setup() const { return *setup_; }
    FieldView& fieldView() const { return *fieldView_; }
    HpBar& hpBar() const;
    /// The clock runs, or has run.
    bool isStart() const { return isStart_; }

    /// After each step of the rules, when the field has shown it.
    void onStep(Callback<> listener) { stepListeners_.push_back(std::move(listener)); }
    /// For a piece of the HUD. Before the start it waits so far from its place, and drops in with the top
    /// bar.
    template <class Tool>
    Tool& addTool(std::unique_ptr<Tool> tool, Point away)
    {
        Tool& added = add(std::move(tool), toolsZ);
        if (!isStart_)
            slideIn_.add(added, away);
        return added;
    }

    void tick(double seconds) override;

protected:
    static constexpr int hpBarZ = 7, toolsZ = 8;

    explicit FightScreen(std::shared_ptr<setFightWorld> setup);

    /// Once. The field must live as long as this screen is ticked.
    void showField(const battle::Field& field);
    /// Loads what the field needs, and then begins.
    void present(const FieldView::Expected& expected);
    /// All is loaded, and the banner is about to show.
    virtual void onLoaded() {}
    /// Shows the banner and brings the HUD in; then the steps begin.
    virtual void begin();
    /// 1/30 s of the field.
    virtual void step() = 0;
    /// After each step, before the listeners.
    virtual void onStepped() {}

    std::shared_ptr<setFightWorld> setup_;
    Ui ui_;

private:
    void loadPopUps();
    void followEvents();
    void showCity(battle::Side side);

    const battle::Field* field_ = nullptr;
    Ref<FieldView> fieldView_;
    Ref<HpBar> hpBar_;
    SlideIn slideIn_;
    std::vector<Callback<>> stepListeners_;
    bool isStart_ = false;
    bool hasBlows_ = false;
    double due_ = 0; // seconds that no step has used yet
};

} // namespace qv

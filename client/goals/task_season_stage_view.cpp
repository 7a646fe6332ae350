/*
 * Celebrates a stage in two steps that run on timers. First the sign grows before turning rays;
 * after signTime it shrinks and moves up, and what the stage brings comes in below. After a
 * further bringsTime_ the window closes by itself.
 */
#include "client/goals/task_season_stage_view.h"

#include "client/goals/season_stage.h"
#include "client/runtime/sound/sound_type.h"

namespace qv
{

using namespace action;

TaskSeasonStageView::TaskSeasonStageView(int64_t hero, SeasonTier stage, double signTime, double bringsTime)
    : Dialog("task_saiji/Layer_Stage_View", {.dim = 0.8f, .popsIn = false}),
      hero_(hero),
      stage_(std::move(stage)),
      bringsTime_(bringsTime)
{
    ui.setText("node_stage_title", stageTitle(hero_, stage_));
    ui.setPicture("img_sign", stagePicture(hero_, stage_));
    ui.child("rays").run(forever(rotateBy(18, 360)));
    ui.child("sign").setScale(0.01f);
    ui.child("sign").run(scaleTo(0.6, 1, ease::backOut));
    ui.child("node_stage_bottom_text").setOpacity(0);
    ui.child("node_stage_bottom_text").run(sequence(delay(0.4), fadeTo(0.3, 255)));
    after(signTime, [this] { showWhatItBrings(); });
}

void TaskSeasonStageView::onEnter()
{
    Dialog::onEnter();
    SoundTypeQV::QUORVALE_EFFECT(SoundTypeQV::sec28);
}

void TaskSeasonStageView::showWhatItBrings()
{
    ui.setVisible("node_stage_bottom_text", false);
    // Growing and shrinking both set the scale, so a growth still under way has to end first.
    ui.child("sign").stopAllActions();
    ui.child("sign").run(together(scaleTo(0.3, 0.5f, ease::sineOut), moveBy(0.3, {0, 190}, ease::sineOut)));
    Node& brings = ui.child(hero_ == 0 ? "layout_cup_item" : "layout_hero_item");
    brings.setVisible(true);
    for (const char* heading : {"node_cup_title", "node_cup_title_2"})
        if (Node* text = brings.childByName(heading)) { // the sign is still in its place
            text->setOpacity(0);
            text->run(sequence(delay(0.25), fadeTo(0.2, 255)));
        }

    const auto enter = [](const std::vector<NodeRef>& entries) {
        constexpr double between = 0.1;
        // Each entry starts 0.1 seconds after the one before: the third waits 0.3 and is there at
        // 0.6. Its own scale is read before it is made tiny, as it need not be 1.
        for (double wait = between; const NodeRef& entry : entries) {
            const float scale = entry->scale();
            entry->setScale(0.01f);
            entry->run(sequence(delay(wait), scaleTo(0.3, scale, ease::backOut)));
            wait += between;
        }
    };
    if (hero_ == 0) {
        // Each call counts its waits from the start, so items and heroes come in side by side.
        enter(showStageItems(ui.child("layout_cup_item/layout_item"), stage_));
        enter(showStageHeroes(ui.child("layout_cup_item/layout_hero"), stage_));
    } else {
        enter(showBadgeAndFrame(ui.child("layout_hero_item/layout_item"), hero_, stage_));
    }
    after(bringsTime_, [this] { onClose(); });
}

} // namespace qv

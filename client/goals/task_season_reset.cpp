/*
 * Shows two panels in turn, the count before and the count after, each with the picture of the
 * stage it reaches on the player's track. The first button only changes over to the second panel,
 * whose button closes the window.
 */
#include "client/goals/task_season_reset.h"

#include "client/player/season_track.h"
#include "client/runtime/sound/sound_type.h"
#include "client/tables/config_help.h"

namespace qv
{

TaskSeasonReset::TaskSeasonReset(const Value& trophies)
    : Dialog("task_saiji/Node_Season_Reset", {.dim = 0.8f, .closesEasily = false})
{
    const SeasonTrack track = playersTrack();
    // Place 0 fills layout_item_1 and place 1 layout_item_2.
    for (int place = 0; place < 2; ++place) {
        const std::string panel = concat("layout_item_", place + 1);
        const int64_t count = checkint(trophies[place]);
        ui.setPicture(panel + "/img_bg",
                      concat("task_saiji_new_level_result_", stageAt(track, count), ".png"));
        ui.setNumber(panel + "/ttf_total_cup_nums", count);
    }
    setTitle(ConfigHelp::getTipStr("saiji_1003"));
    ui.onTap("layout_item_1/btn_sure", [this] { changeOver(); });
    ui.onTap("layout_item_2/btn_sure", [this] { onClose(); });
}

void TaskSeasonReset::changeOver()
{
    using namespace action;
    SoundTypeQV::QUORVALE_EFFECT(SoundTypeQV::sec28);
    setTitle(ConfigHelp::getTipStr("saiji_1007"));
    Node &before = ui.child("layout_item_1"), &now = ui.child("layout_item_2");
    before.run(sequence(scaleTo(0.2, 0.01f), hide()));
    now.setVisible(true);
    now.setScale(0.01f);
    // The delay matches the 0.2 seconds in which the old panel shrinks, so the two never overlap.
    now.run(sequence(delay(0.2), scaleTo(0.35, 1, ease::backOut)));
}

} // namespace qv

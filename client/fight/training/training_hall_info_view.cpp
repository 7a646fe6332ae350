/*
 * Shows one training stage with its star conditions, its chest and its likeliest drops, and starts
 * the battle from there. The table row gives what the stage offers and the player's training
 * record gives the stars already won. Today's remaining attempts decide both the look of the
 * button and whether a tap sends the request.
 */
#include "client/fight/training/training_hall_info_view.h"

#include "client/fight/training/rpc_training.h"
#include "client/guide/guide.h"
#include "client/kit/items/item_popup_view.h"
#include "client/player/game_user.h"
#include "client/runtime/navigation/item_icons.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/tables/config_help.h"
#include "client/tables/current.h"
#include "client/tables/rows/train_row.h"

namespace qv
{

namespace
{

using ConfigHelp::getTipStr;

// The number of places in the layout, item_1 to item_6.
constexpr size_t shownItems = 6;

} // namespace

int64_t trainingAttemptsLeft()
{
    const GameUser& me = ownPlayer();
    // Held at 0 from below: with a limit of 10 and 12 battles fought the result is 0, not -2.
    return std::max<int64_t>(me.getTrainMaxNumConfig() - me.getTraining()["today_battle_num"].toInt(), 0);
}

TrainingHallInfoView::TrainingHallInfoView(int64_t stage)
    : Dialog("interface/Layer_Training_Hall_Info"), stage_(stage)
{
    using namespace action;
    const TrainRow& row = tableOf<TrainRow>().at(stage);
    setTitle(formatText(getTipStr(3192), stage));
    ui.setVisible("title_star", row.icon == "diamond");

    const int64_t stars = ownPlayer().getTraining()["stage_info"][concat(stage)].toInt();
    // Conditions are matched to stars by their order: with 2 stars the first two are lit and the
    // third stays grey.
    for (int64_t place = 1; const std::string& condition : row.rule_ttf) {
        const std::string score = concat("score_node_", place);
        ui.setText(score + "/ttf", getTipStr(condition));
        ui.child(score + "/star").setGrey(place <= stars ? Grey::None : Grey::Alone);
        // place moves on here, in its last use of the round; the lines above need the old value,
        // so this one has to stay last.
        ui.child(score + "/ttf").setColor(place++ <= stars ? Color{255, 252, 18} : Color{255, 255, 255});
    }

    showItem("reward_node_1", row.boxId);
    // One full turn in 15 seconds, repeated for as long as the dialog is open.
    ui.child("light").run(forever(rotateBy(15, 360)));
    // A copy, because sorting must not change the order in the shared table.
    std::vector<TrainRow::Drop> drops = row.awardItems;
    // The highest weight comes first, and the lower id decides a tie: weights 30, 50, 50 with ids
    // 7, 9, 4 give 4, 9, 7.
    std::ranges::sort(drops, {}, [](const TrainRow::Drop& drop) { return std::pair(-drop.weight, drop.id); });
    for (size_t place = 0; place < shownItems; ++place) {
        // Places without a drop are hidden. If there are more than six drops, those with the
        // lowest weights are left out.
        ui.setVisible(concat("item_", place + 1), place < drops.size());
        if (place < drops.size()) {
            showItem(concat("item_", place + 1), drops[place].id);
            setCommonQualityBg(ui.child(concat("item_", place + 1, "/img_quality")), drops[place].id);
        }
    }

    Node& button = ui.child("btn_go");
    button.setGrey(trainingAttemptsLeft() > 0 ? Grey::None : Grey::Tree);
    ui.onTap("btn_go", [this] { go(); });
    guideController().addArrow({.node = button,
                                .pos = {50, button.height() - 40},
                                .step = {GuideType::firstTrainingStage},
                                .rotation = -45});
}

void TrainingHallInfoView::showItem(const std::string& place, int64_t item)
{
    ui.put(place + "/cont", createItemIcon(item).node);
    ui.onTap(place, [item] { ItemPopupView::show(item); });
}

void TrainingHallInfoView::go()
{
    // Counted again at the tap, since the grey was set when the dialog opened. The dialog closes
    // only when the stage's defenders have arrived, so after a failed request the player can try
    // again.
    if (trainingAttemptsLeft() > 0)
        RpcCode::onRequestTrainingDateHandle(stage_, {this, [this] { onClose(); }});
    else
        TipLayer::code("train_tip_1000");
}

} // namespace qv

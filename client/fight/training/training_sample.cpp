/*
 * Registers samples that open the training screens by name: the hub, a stage, the chests, a sweep
 * and the results. The results are built from fixed JSON in the form of a server answer, so no
 * battle has to be fought first. The chest samples replace the player's chest data while their
 * dialog is open.
 */
#include "app/samples/sample.h"
#include "client/battle/models/set_fight_world.h"
#include "client/battle/result/fight_result_slave.h"
#include "client/fight/fight.h"
#include "client/fight/training/training_box.h"
#include "client/fight/training/training_hall_info_view.h"
#include "client/fight/training/training_results.h"
#include "client/player/game_user.h"
#include "client/runtime/session/globals.h"

namespace qv
{

namespace
{

// The chest is awarded and has no price, so its flight is played too. With four free and three
// paid prizes this fills 8 of the 9 cells.
constexpr std::string_view won = R"({"starNum": 2, "boxId": 59949, "exp_add_rate": 10,
    "awards": {"exp": 230, "coin": 2150, "wood": 3310, "59949": 1, "50046": 1, "50048": 1},
    "payAwards": [[50055, 6, 18], [50052, 6, 18], [50051, 6, 18]]})";
// A `box_buy_num` above 0 keeps the chest from flying; its cell offers 5 chests at 60 diamonds
// each.
constexpr std::string_view swept = R"({"boxId": 59950, "box_buy_num": 1, "payAwards": [[59950, 1, 60]],
    "awards": {"exp": 1230, "coin": 12150, "wood": 16310, "59950": 5, "50046": 4, "50048": 3, "50055": 3}})";

std::shared_ptr<setFightWorld> stage()
{
    return std::make_shared<setFightWorld>(TYPE_TRAIN, Opponent{.uid = "1"});
}

void showResult(std::unique_ptr<FightResultBase> panel)
{
    showDialog<FightResultSlave>(BattleResult{.world = stage()})->showPanel(std::move(panel));
}

/// Ready, counting down and waiting, for as long as the dialog is open.
void showFullChests(bool isGuildHelp)
{
    // Has to be taken before the data is replaced, as the exit callback restores it.
    const Value before = ownPlayer().getTrainingBoxData();
    TrainingBoxes boxes({});
    for (const int64_t box : {59949, 59950, 59949})
        boxes.add(box);
    // Slots count from 0: the first is finished, the second has 4000 seconds left, the third is
    // untouched.
    boxes.finish(0);
    boxes.unlock(1, SERVERTIME() + 4000);
    ownPlayer().setTrainingBoxData(boxes.data());
    showDialog<TrainingHallBoxView>(isGuildHelp)->onExitCallback =
        withSession([before] { ownPlayer().setTrainingBoxData(before); });
}

const Sample samples[] = {
    {"training_hall", [] { openPlayHub(PlayTab::training); }},
    {"training_hall_new", "new", [] { openPlayHub(PlayTab::training); }},
    {"training_stage", [] { showDialog<TrainingHallInfoView>(32); }},
    {"training_chests_none", [] { showDialog<TrainingHallBoxView>(); }},
    {"training_chests", [] { showFullChests(false); }},
    {"training_chests_guild", [] { showFullChests(true); }},
    {"training_won", [] { showResult(create<FightResultTrainingView>(true, *parseJson(won), 1)); }},
    {"training_lost",
     [] {
         // A defeat needs neither `boxId` nor `payAwards`, since the constructor returns before it
         // reads them.
         showResult(create<FightResultTrainingView>(
             false, *parseJson(R"({"awards": {"coin": 200, "wood": 300, "exp": 20}})"), 1));
     }},
    {"training_sweep", [] { offerSweep(*showDialog(create<Node>()), stage()); }},
    {"training_swept", [] { showResult(create<FightResultTrainingSaoDangView>(*parseJson(swept))); }},
};

} // namespace

} // namespace qv

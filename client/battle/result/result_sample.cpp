/*
 * Offers the result screens as samples that need no battle. resultOf() makes a result from fixed
 * answers and losses, and the helpers below it open a dialog and put a single panel on it. Other
 * samples start the whole course through onShow() or showBattleResult(). The constants at the end
 * register each sample under its name when the program starts.
 */
#include "app/samples/sample.h"
#include "client/battle/models/set_fight_world.h"
#include "client/battle/result/fight_result_other_view.h"
#include "client/battle/result/fight_result_slave.h"
#include "client/battle/result/fight_result_slave_first_view.h"
#include "client/battle/result/fight_result_slave_second_view.h"
#include "client/battle/result/fight_result_slave_share.h"
#include "client/kit/dialog.h"

namespace qv
{

namespace
{

// The bonus is part of the sum: of 12500 coins 2500 are bonus and 10000 base; of 8400 wood 1680
// are bonus and 6720 base.
constexpr std::string_view wonAnswer =
    R"({"starNum": 2, "def_trophy_num": -14, "awardLimit": {"wood": 1, "box_key": 1},
    "awards": {"trophy": 24, "coin": 12500, "coin_add": 2500, "wood": 8400, "wood_add": 1680, "exp": 35,
               "box_key": 2, "trainingRate": 0.29, "addition_num": 3, "max_addition_num": 10}})";
// No coins or wood, a loss of trophies, and 19 soldiers without a bed, which calls for the notice
// about the infirmary.
constexpr std::string_view lostAnswer =
    R"({"starNum": 0, "def_trophy_num": 7, "awards": {"trophy": -14}, "no_bed_num": 19})";
// Serves the won and the lost activity alike. As in LateResults, trial_coin stands beside the
// awards.
constexpr std::string_view prizes =
    R"({"trial_coin": 30, "awards": {"coin": 5000, "wood": 2400, "50055": 3, "50106": 2}})";

// The parsed answer is used at once, so an edit of the texts above must keep them valid JSON.
// Victory has a short list of attackers; defeat has nine, to show how the heads are fitted, and no
// losses of the defender, to show an empty list.
BattleResult resultOf(BattleType type, bool isWin)
{
    return {.world = std::make_shared<setFightWorld>(type, Opponent{.name = "Grukk", .nation_id = 2}),
            .isWin = isWin,
            .answer = *parseJson(isWin ? wonAnswer : lostAnswer),
            .lossAtt = isWin ? std::vector<battle::Loss>{{20001, 12, 3}, {20002, 5, 2}, {40001, 1, 14}}
                             : std::vector<battle::Loss>{{20001, 12, 3},
                                                         {20002, 105, 2},
                                                         {20003, 9, 21},
                                                         {20004, 4, 1},
                                                         {20005, 4, 1},
                                                         {20006, 2, 1},
                                                         {20007, 2, 1},
                                                         {20008, 1, 1},
                                                         {40001, 1, 14}},
            .lossDef = isWin ? std::vector<battle::Loss>{{20201, 20, 3},
                                                         {20202, 9, 2},
                                                         {20203, 4, 1},
                                                         {20204, 2, 1},
                                                         {20205, 2, 1},
                                                         {40201, 1, 9}}
                             : std::vector<battle::Loss>{},
            .atkName = "Aldric",
            .defName = "Grukk the Unwashed"};
}

// Opens the dialog and leaves the rest to the caller: some samples start its course with onShow(),
// others set one panel on it. The reference is good while the dialog is open.
FightResultSlave& dispatcher(const BattleResult& result) { return *showDialog<FightResultSlave>(result); }

void losses(bool isWin)
{
    // The same result goes to the dialog and to the view, so the two cannot disagree. The callback
    // is empty, because the sample ends with this panel.
    const BattleResult result = resultOf(TYPE_OCCUPY, isWin);
    dispatcher(result).add(create<FightResultSlaveFirstView>(result, Callback<>{}));
}

void loot(bool isWin)
{
    const BattleResult result = resultOf(TYPE_OCCUPY, isWin);
    dispatcher(result).showPanel(create<FightResultSlaveSecondView>(result));
}

void activity(bool isWin)
{
    dispatcher(resultOf(TYPE_ACTIVE_2, isWin))
        .showPanel(create<FightResultOtherView>(isWin, *parseJson(prizes), withSession([] {})));
}

// An empty node serves as the dialog that carries the banner. Neither fighter is a stranger, so
// both show the avatar and icon of a nation.
const Sample banner("battle_banner", [] {
    showStartBanner(*showDialog(create<Node>()), {.name = "Aldric", .isMine = true},
                    {.name = "Grukk the Unwashed", .nation = 2}, {});
});
const Sample won("result_won", [] { dispatcher(resultOf(TYPE_OCCUPY, true)).onShow(); });
// Takes the way through showBattleResult(), since dispatcher() makes a plain FightResultSlave,
// which knows no lost city.
const Sample cityLost("result_city_lost", [] {
    showBattleResult(*showDialog(create<Node>()), resultOf(TYPE_GUIDE_BATTLE, false));
});
// A revolt has no stars, shows the player's losses below the cartoon and waits for a tap.
const Sample revolt("result_revolt_lost", [] { dispatcher(resultOf(TYPE_RESIST, false)).onShow(); });
const Sample lossesWon("result_losses_won", [] { losses(true); });
const Sample lossesLost("result_losses_lost", [] { losses(false); });
const Sample lootWon("result_loot_won", [] { loot(true); });
const Sample lootLost("result_loot_lost", [] { loot(false); });
const Sample activityWon("result_activity_won", [] { activity(true); });
const Sample activityLost("result_activity_lost", [] { activity(false); });
// The card alone, without the button that takes its picture.
const Sample share("result_share_card", [] { showDialog<FightResultSlaveShare>("Aldric", 2); });

} // namespace

} // namespace qv

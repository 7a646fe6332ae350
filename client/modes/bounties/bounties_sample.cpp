/*
 * Fills the board of bounties with made-up tasks and opens its window and dialogs on them, each
 * under a name of its own. Every sample goes through `fillBoard` first, which sets the player's
 * guide signs and hands the model a whole state, so that none depends on what was opened before.
 * Tests can open the samples by these names too, so the tasks' ids and needs are relied on
 * outside.
 */
#include "app/samples/sample.h"
#include "client/channel/rpc_slaves.h"
#include "client/modes/bounties/reward_offer.h"
#include "client/modes/bounties/reward_offer_guide_view.h"
#include "client/modes/bounties/reward_offer_level_info.h"
#include "client/modes/bounties/reward_offer_select_view.h"
#include "client/modes/bounties/reward_offer_task_info.h"
#include "client/player/game_user.h"
#include "client/runtime/session/globals.h"

namespace qv
{

namespace
{

/// One of each state and quality.
Value someTasks()
{
    Value tasks = *parseJson(R"({
        "1": {"quality": 1, "task_type": 1, "need": ["elf", 20], "need_num": 3, "awards": {"58000": 12, "credits": 30, "coin": 125000},
              "cd_time": 36000, "name": "bounty_hero_2", "desc": "bounty_hero_2_info"},
        "2": {"quality": 3, "task_type": 1, "need": ["all", 8], "need_num": 2, "awards": {"58000": 4, "wood": 42000},
              "cd_time": 21600, "name": "bounty_hero_5", "desc": "bounty_hero_5_info"},
        "3": {"quality": 4, "task_type": 2, "need": {"20001": 3, "20002": 3}, "need_num": 2, "soldier_num": 18, "awards": {"coin": 9000},
              "cd_time": 14400, "name": "bounty_soldier_2", "desc": "bounty_soldier_2_info"},
        "4": {"quality": 5, "task_type": 2, "need": 1, "need_num": 1, "soldier_num": 12, "awards": {"wood": 4000},
              "cd_time": 7200, "name": "bounty_soldier_6", "desc": "bounty_soldier_6_info", "task_state": 1,
              "player_provide": {"20001": 12}},
        "5": {"quality": 6, "task_type": 2, "need": 1, "need_num": 1, "soldier_num": 8, "awards": {"coin": 1200},
              "cd_time": 3600, "name": "bounty_soldier_1", "desc": "bounty_soldier_1_info", "task_state": 2}})");
    Value running = tasks["4"];
    // Counted back from the server's clock, so it cannot stand in the text above. Task 4 is thus
    // 1800 seconds into its 7200 whenever the sample is opened.
    running.set("start_time", SERVERTIME() - 1800);
    tasks.set("4", running);
    return tasks;
}

void fillBoard(const Value& tasks)
{
    ownPlayer().setGuideSign(record::Guidance::REWARDOFFGUIDESIGN, 1);
    // The board celebrates a level above this sign, so levels up to 8 open without a celebration
    // in the way.
    ownPlayer().setGuideSign(record::Guidance::REWARDOFFLEVELSIGN, 8);
    // With 3 of 12 daily tasks used and some still open, the refresh button asks its question
    // instead of refusing.
    RewardOfferModel::getInstance().takeState(Value::map({{"taskInfo", tasks},
                                                          {"dailyTaskNum", 3},
                                                          {"maxDailyTaskNum", 12},
                                                          {"resetTime", SERVERTIME() + 20000},
                                                          {"heroTaskNum", 9},
                                                          {"soldierTaskNum", 44},
                                                          {"refreshCredits", 100}}));
}

// `id` must be one of those in `someTasks`, as it is looked up with `at`. The empty callback means
// that nothing follows when the dialog closes.
void choose(const char* id)
{
    fillBoard(someTasks());
    showDialog<RewardOfferSelectView>(id, RewardOfferModel::getInstance().getTaskInfo().at(id),
                                      Callback<bool>());
}

const Sample samples[] = {
    {"bounties",
     [] {
         fillBoard(someTasks());
         showWindow<RewardOffer>(MapId());
     }},
    {"bounties_first",
     [] {
         fillBoard(someTasks());
         // After `fillBoard`, which sets this sign to 1; the other way round the guide's first
         // visit would be lost.
         ownPlayer().setGuideSign(record::Guidance::REWARDOFFGUIDESIGN, 0);
         showWindow<RewardOffer>(MapId());
     }},
    {"bounties_none",
     [] {
         // An empty map in place of the tasks gives a board without rows.
         fillBoard(Value::map());
         showWindow<RewardOffer>(MapId());
     }},
    {"bounty_heroes", [] { choose("2"); }},
    {"bounty_heroes_of_elves", [] { choose("1"); }},
    {"bounty_soldiers", [] { choose("3"); }},
    {"bounty_under_way",
     [] {
         fillBoard(someTasks());
         // Task 4 is the one with a start time and soldiers already sent, which this dialog is
         // about.
         showDialog<RewardOfferTaskInfo>(RewardOfferModel::getInstance().getTaskInfo().at("4"));
     }},
    {"bounty_level",
     [] {
         fillBoard(someTasks());
         showDialog<RewardOffLevelInfo>();
     }},
};

} // namespace

} // namespace qv

/*
 * Offers the reward screens as named samples with invented data, so that they can be looked at
 * without a server. `prizes` makes a map of awards of a wanted length, and `chests` wraps such
 * maps into an answer for openBoxShowAwards. The table at the end pairs each name with the
 * function that opens its screen.
 */
#include "app/samples/sample.h"
#include "client/kit/rewards/alert_reward_items_view.h"
#include "client/kit/rewards/animation_controller_view.h"
#include "client/kit/rewards/reward_toasts.h"
#include "client/kit/rewards/reward_view.h"
#include "client/kit/rewards/task_complete_view.h"
#include "client/kit/share_node_view.h"
#include "client/runtime/navigation/awards.h"
#include "client/tables/item_ids.h"
#include "engine/scene/stage.h"

namespace qv
{

namespace
{

Value prizes(int count)
{
    Value awards = Value::map();
    const char* first[] = {"51003", "coin", "59200",        "credits", "50017",
                           "wood",  "exp",  "box_key_gold", "58001",   "40001"};
    // The first ten keys come from the list. After that ids are counted up from 59201, just past
    // the 59200 in the list, so no key comes twice. One amount in four is large: indices 0 to 4
    // give 5, 12500, 7, 8 and 9.
    for (int i = 0; i < count; ++i)
        awards.set(i < std::ssize(first) ? first[i] : concat(59191 + i), i % 4 == 1 ? 12500 : 5 + i);
    return awards;
}

std::function<void()> chests(std::vector<int> counts, bool allReturn = false)
{
    // The counts are copied into the function, which runs long after the argument is gone.
    return [=] {
        Value boxes = Value::list();
        for (const int count : counts)
            boxes.push(prizes(count));
        // A list with one entry, so 51003 is marked as new in the first chest and not in a second.
        const Value news = Value::list({Value::map({{"51003", 1}})});
        openBoxShowAwards(Value::map({{"boxAwards", Value::map({{"59951", boxes}})},
                                      {"boxAwardNew", Value::map({{"59951", news}})}}),
                          {}, allReturn);
    };
}

void pickUp()
{
    // Four keys fill the stack of toasts without pushing one out.
    for (const char* key : {"coin", "50017", "exp", "51003"})
        RewardViewBarrage::show(key, 120);
    RewardViewExp::show(Value::map({{"exp", 45}}));
}

void share()
{
    const auto button = showDialog<ShareNodeView>(ShareNodeView::Params{});
    button->setPosition(theStage().center());
    button->setShareAwards(20);
}

// A call such as chests({30, 3}, true) runs while the table is built and yields the function for
// later, here two chests of 30 and 3 rewards that can be skipped from the start.
const Sample samples[] = {
    {"reward_one", [] { RewardView::show(prizes(1)); }},
    {"rewards",
     [] {
         // Marks the coins as cut by a limit, to show the tip on one tile of four.
         RewardView::show(prizes(4), {.limits = Value::map({{"coin", 1}})});
     }},
    {"rewards_two_rows", [] { RewardView::show(prizes(5)); }},
    {"rewards_many", [] { RewardView::show(prizes(30)); }},
    {"rewards_vip", [] { RewardView::show(prizes(2), {.isVip = true}); }},
    {"rewards_of_the_week", AlertRewardItemsView::show},
    {"chest", chests({5})},
    {"chest_one_prize", chests({1})},
    {"chests_to_skip", chests({30, 3}, true)},
    {"flights", [] { AnimationControllerView::show(BoxOfGoldId); }},
    {"reward_toasts", pickUp},
    {"task_done", [] { showDialog<TaskCompleteView>(TaskCompleteView::Deed{"Practice Makes Perfect"}); }},
    {"achievement_done",
     [] {
         showDialog<TaskCompleteView>(TaskCompleteView::Deed{"Jailer", 3, 2});
     }},
    {"share", share},
};

} // namespace

} // namespace qv

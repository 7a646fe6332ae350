/*
 * Sends the commands of the hero town and the bounties and writes their answers into the two
 * models. A command passes `onlyIf` to filter answers, `apply` to change the model and `reply` for
 * its caller. The posts also name `renewHeroTown` or `renewBounties` under `changes`, which fetch
 * the whole state again without the loading display. Events go out after the model was changed, so
 * that listeners read the new state.
 */
#include "client/modes/rpc_modes.h"

#include "client/channel/codec/command_codes.h"
#include "client/channel/question.h"
#include "client/channel/rpc_change.h"
#include "client/modes/modes.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/navigation/awards.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/tables/config_help.h"

namespace qv
{
namespace
{

HeroTownModel& town() { return HeroTownModel::getInstance(); }
RewardOfferModel& board() { return RewardOfferModel::getInstance(); }

// Shared by entering and renewing. An answer without `trial_tower_gift` leaves the list of offers
// as it was.
void takeTown(const Value& answer)
{
    town().takeState(answer);
    if (answer.has("trial_tower_gift"))
        town().setBuyItemList(true, answer["trial_tower_gift"]);
}

// Entering sets a new season sign whatever the answer says, whereas `renewHeroTown` does so only
// when the end time has changed.
void townEntered(const Value& answer)
{
    town().setSeasonSign();
    takeTown(answer);
}

// Accepting hands its tasks to `updateTasks`, which works on the board's present ones; a refresh
// goes through `setTaskInfo` instead. The daily number changes only if the answer brings one.
void taskAccepted(const Value& answer)
{
    if (answer.has("dailyTaskNum"))
        board().setDailyTaskNum(answer["dailyTaskNum"].toInt());
    board().updateTasks(answer["taskInfo"]);
}

void tasksRefreshed(const Value& answer)
{
    if (answer.has("taskInfo"))
        board().setTaskInfo(answer["taskInfo"]);
}

/// What the display of rewards understands.
Value awardsOfChoice(const Value& award)
{
    // An award with `hid` counts as one piece, one with `sid` takes its count from `snum`, and
    // anything else from `itemNum`. So {"sid": 40001, "snum": 5} becomes {"40001": 5}. `hid` is
    // looked at first, here and in the next line, so that count and id come from the same kind.
    const Value& count = award.has("hid") ? Value(1) : award.has("sid") ? award["snum"] : award["itemNum"];
    const Value& thing = award.has("hid") ? award["hid"] : award.has("sid") ? award["sid"] : award["itemId"];
    return Value::map({{thing.toText(), count}});
}

} // namespace

void RpcCode::enterHeroTownView(Reply done, OnEnd onEnd)
{
    Http::ask(ACT_ENTER_HERO_TOWN_CODE, {}, {.apply = townEntered, .reply = done, .onEnd = onEnd});
}

void RpcCode::renewHeroTown(OnEnd onEnd)
{
    const auto renewed = [](const Value& answer) {
        // The end time must be compared before `takeTown` fills the model from this same answer;
        // afterwards the old one could not be told from the new.
        if (checkint(answer["reset_time"]) != town().getHeroTownEndTime())
            town().setSeasonSign(); // else a battle that is under way belongs to this climb
        takeTown(answer);
        GameEvent::dispatchEvent(GameEvent::EVENT_QV_HERO_TOWN_REFRESH);
    };
    Http::ask(ACT_ENTER_HERO_TOWN_CODE, {},
              {.apply = renewed, .onEnd = std::move(onEnd), .showLoading = false});
}

void RpcCode::heroTownSelectDiffict(int64_t difficulty, Reply done)
{
    // Here the state lies one level deeper than in the answer to entering, hence `data`.
    const auto begun = [](const Value& answer) { town().takeState(answer["data"]); };
    Http::post(ACT_HERO_TOWN_SELECT_DIFFIC_CODE, Value::map({{"did", difficulty}}),
               {.onlyIf = succeeded, .apply = begun, .changes = {renewHeroTown}, .reply = done});
}

void RpcCode::getHeroTownGiftOrBuyItem(Reply done, bool show)
{
    // Success alone is not enough: without `trial_tower_gift` the offers at hand stay, and
    // `offered` may rely on the field.
    const auto hasOffers = [](const Value& answer) {
        return succeeded(answer) && answer.has("trial_tower_gift");
    };
    const auto offered = [show](const Value& answer) {
        // The old merchants are left before the new offers come in, and the update is announced
        // before the button is asked to appear, so that it finds the new list.
        town().leaveMerchants();
        town().setBuyItemList(true, answer["trial_tower_gift"]);
        GameEvent::dispatchEvent(GameEvent::GAME_QV_HERO_TOWN_GIFT_OR_BUY_ITEM_DATA_UPDATE);
        if (show)
            GameEvent::dispatchEvent(GameEvent::GAME_QV_HERO_TOWN_GIFT_OR_BUY_ITEM_ISVISIBLE,
                                     Value::map({{"isVisible", true}}));
    };
    Http::ask(ACT_HERO_TOWN_GIFT_OR_BUYITEM_CODE, {}, {.onlyIf = hasOffers, .apply = offered, .reply = done});
}

void RpcCode::onHeroTowerChoseBox(int64_t floor, int64_t index, Reply done)
{
    // Read before sending, because `taken` clears the floor's `choseBox`, and the answer is sorted
    // by this kind. Floors are keyed by text, so 2 is looked up as "2".
    const std::string kind = town().getHeroTownLevelInfo()[concat(floor)]["choseBox"]["award_type"].toText();
    const auto taken = [floor, kind](const Value& answer) {
        constexpr int64_t relicOfRevival = 30004;
        const Value& award = answer["awards"];
        town().setFloorField(floor, "choseBox", {});
        // Box awards take precedence over the kind. Other things than relics are shown as awards,
        // relic 30004 brings just a tip, and the remaining relics enter the model through
        // `choseBox`.
        if (answer.has("boxAwards"))
            showAwardsAndBoxAwards(Value::map({{"boxAwards", answer["boxAwards"]}}));
        else if (kind != "trial_item")
            showAwardsAndBoxAwards(Value::map({{"awards", awardsOfChoice(award)}}));
        else if (award["trialItemId"] == relicOfRevival)
            TipLayer::play2(ConfigHelp::getTipStr("trial_1037"));
        else
            town().choseBox(kind, award);
        // Sent for each kind of award, once the floor no longer offers its choice.
        GameEvent::dispatchEvent(GameEvent::GAME_QV_HERO_TOWN_SELECT_BOX_CALLBACK,
                                 Value::map({{"data", Value::map({{"id", floor}})}}));
    };
    Http::post(ACT_HERO_TOWN_CHOSE_BOX, Value::map({{"id", floor}, {"index", index}}),
               {.onlyIf = succeeded, .apply = taken, .changes = {renewHeroTown}, .reply = done});
}

void RpcCode::onHeroTowerAchieveAwards(int64_t floor, Reply done)
{
    const auto opened = [floor](const Value& answer) {
        // Marks the chest as opened with the answer itself, so the floor is right before a renewal
        // has arrived.
        town().setFloorField(floor, "isAward", 1);
        showAwardsAndBoxAwards(answer);
    };
    Http::post(ACT_HERO_TOWN_ACHIEVE_AWARDS, Value::map({{"id", floor}}),
               {.onlyIf = succeeded,
                .apply = opened,
                .changes = {renewHeroTown},
                .reply = done,
                .isAlertPiao = true});
}

// The answer is merely shown here; what the purchase changes in the model is left to
// `renewHeroTown`.
void RpcCode::HeroTownBuyItem(int64_t index, const Value& uuid, Reply done)
{
    Http::post(ACT_HERO_TOWN_BUYITEM_Buy_CODE, Value::map({{"index", index}, {"uuid", uuid}}),
               {.onlyIf = succeeded,
                .apply = showAwardsAndBoxAwards,
                .changes = {renewHeroTown},
                .reply = done,
                .isAlertPiao = true});
}

void RpcCode::onHeroTowerShopRefresh(Reply done)
{
    const auto refreshed = [](const Value& answer) { town().takeState(answer); };
    Http::post(ACT_HERO_TOWN_SHOP_REFRESH, {},
               {.onlyIf = succeeded, .apply = refreshed, .changes = {renewHeroTown}, .reply = done});
}

void RpcCode::onHeroTowerShopBuyItem(int64_t index, int64_t price, Reply done)
{
    // The balance is lowered by the caller's price, not by a figure from the answer: 40 coins and
    // a price of 30 leave 10. The price must therefore be that of the goods at `index`. A failed
    // purchase costs nothing, as `onlyIf` keeps it from here.
    const auto bought = [price](const Value& answer) {
        town().addHeroTownTrialCoin(-price);
        showAwardsAndBoxAwards(answer);
    };
    Http::post(ACT_HERO_TOWN_SHOP_BUY_ITEM, Value::map({{"index", index}}),
               {.onlyIf = succeeded,
                .apply = bought,
                .changes = {renewHeroTown},
                .reply = done,
                .isAlertPiao = true});
}

void RpcCode::onEnterRewardOffer(Reply done, OnEnd onEnd)
{
    const auto entered = [](const Value& answer) { board().takeState(answer); };
    Http::ask(ACT_ENTER_REWARD_OFFER_CODE, {}, {.apply = entered, .reply = done, .onEnd = onEnd});
}

void RpcCode::renewBounties(OnEnd onEnd)
{
    // Unlike `onEnterRewardOffer`, which asks with the same code, this tells listeners of the
    // level, after the state was taken.
    const auto renewed = [](const Value& answer) {
        board().takeState(answer);
        GameEvent::dispatchEvent(GameEvent::EVENT_QV_REWARDOFF_LEVEL_CHANGE);
    };
    Http::ask(ACT_ENTER_REWARD_OFFER_CODE, {},
              {.apply = renewed, .onEnd = std::move(onEnd), .showLoading = false});
}

void RpcCode::onAcceptRewardTask(const std::string& taskId, const Value& units, Reply done)
{
    Http::post(ACT_ACCEPT_REWARD_TASK_CODE, Value::map({{"taskId", taskId}, {"need", units}}),
               {.onlyIf = succeeded, .apply = taskAccepted, .changes = {renewBounties}, .reply = done});
}

void RpcCode::ongetRewardTaskAwards(const std::string& taskId, Reply done)
{
    // The collected task leaves the board and `newTask` takes its place, before the rewards are
    // shown.
    const auto collected = [taskId](const Value& answer) {
        board().collectTask(taskId, answer["newTask"]);
        showAwardsAndBoxAwards(answer);
    };
    Http::post(ACT_GET_REWARD_TASK_AWARDS_CODE, Value::map({{"taskId", taskId}}),
               {.onlyIf = succeeded,
                .apply = collected,
                .changes = {renewBounties},
                .reply = done,
                .isAlertPiao = true});
}

void RpcCode::onRewardOffTaskRefresh(Reply done)
{
    Http::post(ACT_REWARD_TASK_REFRESH_CODE, {},
               {.onlyIf = succeeded, .apply = tasksRefreshed, .changes = {renewBounties}, .reply = done});
}

} // namespace qv

/*
 * Sends commands, feeds them scripted answers through `reply`, and checks what the models of the
 * hero town and the bounties hold afterwards. The models are reached through `getInstance`, so the
 * steps of a case build on each other and their order matters. The case on relics needs no answers
 * and builds its items by id.
 */
#include "client/modes/modes.h"
#include "client/modes/rpc_modes.h"
#include "client/rules/bounties.h"
#include "tests/feature_fixture.h"

#include <doctest/doctest.h>

using namespace qv;

TEST_CASE_FIXTURE(FeatureFixture, "a new season of the hero town keeps nothing of the last one's relics")
{
    HeroTownModel& town = HeroTownModel::getInstance();
    RpcCode::enterHeroTownView({});
    reply(R"({"trial_coin": -5, "trial_items": {"30018": 0, "30000": 2, "30012": 1},
              "stage_info": [{"tid": 1}, {"tid": 2, "choseBox": {}}],
              "trial_tower_gift": [{"time": 9}, {"time": 3}]})");
    // The answer sent -5; a negative balance reads as 0.
    CHECK(town.getHeroTownTrialCoin() == 0);
    // The offer with time 3 was sent second and is expected in front of the one with time 9.
    CHECK(town.getBuyItemList().front()["time"] == 3);
    CHECK(town.getEnegyProp() == StatusModel(66015).value());
    CHECK(town.getHeroTownBuff(TrialItemModel(30012).getItem())->getCarryNum() > 0);
    town.choseBox("trial_item", json(R"({"trialItemId": 30000, "trialItemNum": 0})"));
    CHECK(town.getHeroTownQualityNum() == std::array<int64_t, 4>{0, 4, 0, 1});
    town.setFloorField(2, "choseBox", {});
    // An empty value takes the field away, so floor 2 is left with its `tid` alone.
    CHECK(town.getHeroTownLevelInfo()["2"] == json(R"({"tid": 2})"));

    town.setHeroTownTrialCoin(40);
    RpcCode::onHeroTowerShopBuyItem(1, 30, {});
    reply(R"({"ret": 1, "awards": {}})");
    // The answer names no balance: 40 less the price of 30 given to the command leaves 10.
    CHECK(town.getHeroTownTrialCoin() == 10);

    RpcCode::heroTownSelectDiffict(1, {});
    reply(R"({"ret": 1, "data": {"difficulty": 1}})");
    CHECK(town.getBoxItemModel().size() == 3);
    RpcCode::enterHeroTownView({});
    reply(R"({"trial_items": []})");
    CHECK(town.getEnegyProp() == 1);
    CHECK(town.getDifficulty() == 1);
    // Two entries give 2; buying and choosing a difficulty do not add to it.
    CHECK(town.getSeasonSign() == 2);
}

TEST_CASE_FIXTURE(FeatureFixture, "a relic acts on its floors, and one without a row not at all")
{
    const TrialItemModel late(30000);
    // Relic 30000 does not act on floor 16 yet, but does on 17 and 24.
    CHECK(concat(late.getInFloor(16), late.getInFloor(17), late.getInFloor(24)) == "falsetruetrue");
    CHECK(TrialItemModel(30019).getStatusData(66016, 2).value == 2 * StatusModel(66016).value());
    CHECK(TrialItemModel(30019).getStatusData(0, 2).attr.empty());

    const TrialItemModel unknown(39999);
    CHECK(unknown.getEnegyProp() == 1);
    CHECK(unknown.getIcon().empty());
    CHECK(unknown.getQualityText() == "Common");
}

TEST_CASE_FIXTURE(FeatureFixture, "a bounty counts towards the level once, when it runs out")
{
    RewardOfferModel& board = RewardOfferModel::getInstance();
    RpcCode::onEnterRewardOffer({});
    reply(R"({"heroTaskNum": 4, "soldierTaskNum": 60, "taskInfo": {"7": {"task_type": 1}}})");
    CHECK(board.getLevel() == 2);
    board.finishTask("7"); // nobody was sent yet

    RpcCode::onAcceptRewardTask("7", json(R"({"40001": 1})"), {});
    reply(R"({"ret": 1, "taskInfo": {"7": {"task_type": 1, "task_state": 1, "player_provide": {"40001": 1}},
                                     "8": {}}})");
    // Task 8 came as an empty map and is not kept.
    CHECK(board.getTaskInfo().size() == 1);
    board.finishTask("7");
    board.finishTask("7");
    // The count goes from 4 to 5 although `finishTask` ran twice after the acceptance and once
    // before it.
    CHECK(board.getHeroTaskNum() == 5);
    CHECK(board.getDailyHeros().contains(40001));
    CHECK(bountyQualitiesAt(board.getLevel()) == std::vector{4, 5, 6});

    RpcCode::ongetRewardTaskAwards("7", {});
    reply(R"({"ret": 1, "newTask": {"9": {}}})");
    CHECK(board.getTaskInfo().begin()->first == "9");
}

/*
 * Checks the tutorial's controller: how it moves from step to step, what it reports to the server
 * and when it shows its arrow. The fixture replaces the dialog by an empty node and keeps its
 * closing callback, so a test closes it by a plain call. Server traffic is played by hand: sent()
 * shows what goes out, reply() or a direct answer ends it, and wait() lets time pass until a
 * retry.
 */
#include "client/channel/codec/command_codes.h"
#include "client/guide/guide.h"
#include "client/kit/rewards/reward_view.h"
#include "client/runtime/screen/scene_base.h"
#include "client/runtime/screen/scene_child.h"
#include "tests/feature_fixture.h"

#include <doctest/doctest.h>

using namespace qv;
using namespace qv::RpcCode;

namespace
{

class GuideFixture : public FeatureFixture
{
public:
    GuideFixture()
    {
        guide.views.dialog = [this](const GuideItemModel&, Callback<> onClose) {
            closeDialog = onClose;
            return create<Node>();
        };
        setCity({idle("10009_0", 1)}); // he has yet to do it all
        me().is_name = false;
    }

    // Brings the recorded step and the current state to the same step, so that the next event for
    // it finds it awaited.
    void await(int64_t step)
    {
        guide.setStep(step);
        guide.reset(step);
    }
    static std::string reportOf(int64_t step) { return concat(ACT_GUIDE_NEXT_CODE, "{\"step\":", step, "}"); }

    // A reference to the shared controller, so the dialog factory set in the constructor is the
    // one the tested code uses.
    GuideController& guide = guideController();
    Callback<> closeDialog;
};

} // namespace

TEST_CASE_FIXTURE(GuideFixture, "a finished tutorial ignores whatever screens tell it")
{
    listen({GameEvent::EVENT_GUIDE, GameEvent::GUIDE_BUILD_END, GameEvent::GAME_QV_FUNC_EVENT_ADAPTER});
    // No step is awaited first: the tutorial counts as finished here, and not even startUp with an
    // early step may bring it back.
    guide.startUp(GuideType::placeTreasury);
    guide.reset(GuideType::openCityToUpgrade);
    guide.doGuideHandle(GuideType::gateBroke);
    guide.stepManage({GuideType::greeting, GuideType::finished});
    guide.buildMenuBtn();
    guide.buildShopItemEnd();
    guide.baseBuildCancelTouch(0);
    CHECK_FALSE(guide.isInGuide());
    CHECK(guide.isInStep(GuideType::finished));
    CHECK_FALSE(guide.buildShopItem());
    CHECK_FALSE(guide.addArrow({.node = runningView(), .step = {GuideType::finished}}));
    CHECK(heard() == "");
    CHECK(sent() == "");
}

TEST_CASE_FIXTURE(GuideFixture, "what a screen tells runs the step that is awaited")
{
    // Where `next` equals `awaited`, the event must leave the step as it is.
    const struct {
        const char* name;
        int64_t awaited;
        std::function<void()> happens;
        int64_t next;
    } cases[] = {
        {"one of several", GuideType::pointToLumberYard,
         [&] {
             guide.stepManage({GuideType::pointToTreasury, GuideType::pointToLumberYard});
         },
         GuideType::placeLumberYard},
        {"another step", GuideType::finishTreasury,
         [&] {
             // finishTreasury isn't among these steps, so the call must do nothing.
             guide.stepManage({GuideType::pointToTreasury, GuideType::pointToLumberYard});
         },
         GuideType::finishTreasury},
        {"a jump", GuideType::soldiersFell, [&] { guide.doGuideHandle(GuideType::gateBroke); },
         GuideType::defenceLost},
        {"the first building is ready", GuideType::finishTreasury, [&] { guide.buildShopItemEnd(); },
         GuideType::pointToLumberYard},
        {"placing is given up", GuideType::placeLumberYard, [&] { guide.baseBuildCancelTouch(0); },
         GuideType::placeLumberYard},
        {"a menu opens", GuideType::openBarracks, [&] { guide.buildMenuBtn(); }, GuideType::pressTrain},
        {"a step without a row", 299, [&] { guide.stepManage(299); }, GuideType::finished},
    };
    for (const auto& c : cases) {
        CAPTURE(std::string(c.name));
        // Sets the step anew, so that no case depends on where the one before it ended.
        await(c.awaited);
        c.happens();
        CHECK(guide.getStep() == c.next);
        CHECK(guide.currentState == c.next);
    }
}

TEST_CASE_FIXTURE(GuideFixture,
                  "a dialog leads on when it closes, and a listener that leads on has the last word")
{
    guide.setStep(GuideType::firstRun);
    guide.onOpenFirstDialog();
    closeDialog();
    CHECK(guide.getStep() == GuideType::pointToTreasury);
    // Kept to see below that closing the dialog also removes its node, which turns the reference
    // false.
    const NodeRef dialog = runningView()->guideLayer;
    closeDialog();
    // Each nation shifts the id by 100: nation 2 would give 10217.
    CHECK(guide.buildShopItem()->buildingId == 10017 + 100 * me().getNationId());
    CHECK_FALSE(dialog);

    await(GuideType::finishLumberYard);
    // The listener jumps ahead while stepManage is still at work on finishLumberYard. What it sets
    // must not be overwritten when that call goes on.
    GameEvent::addEventListener(GameEvent::EVENT_GUIDE,
                                withSession([&] { guide.doGuideHandle(GuideType::storesAreFull); }));
    guide.stepManage(GuideType::finishLumberYard);
    CHECK(guide.getStep() == GuideType::pointToTower);
}

TEST_CASE_FIXTURE(GuideFixture, "reports go one after the other; after a loss, the newest goes")
{
    await(GuideType::pressTrain);
    guide.stepManage(GuideType::pressTrain);
    guide.stepManage(GuideType::trainSoldiers);
    // A report names the step reached, not the one just run. The second waits while the first has
    // no answer, so only trainSoldiers is out.
    CHECK(sent() == reportOf(GuideType::trainSoldiers));
    waiting.front().answer(500, "");
    waiting.clear();
    reply("{}"); // to the record, which is fetched after each loss
    // The lost report for trainSoldiers isn't repeated, since the newer step makes it needless.
    CHECK(sent() == reportOf(GuideType::soldierGift));
    waiting.front().answer(500, "");
    waiting.clear();
    reply("{}");
    // After the second loss there is nothing newer to send, so the same report must go out again
    // within these six seconds.
    wait(6);
    CHECK(sent() == reportOf(GuideType::soldierGift));
    reply("true");
    // The gift is asked for only after the server has accepted the report of its step.
    CHECK(sent().starts_with(concat(ACT_GUIDE_ADD_SOLDIERS)));
    reply(R"({"ret": 1, "soldiers": {"20002": 77}, "soldierList": {"20002": 5}})");
    // The count comes from `soldiers`, which says 77, not from the 5 in `soldierList`.
    CHECK(me().getSoldiers().at(20002).getNum() == 77);
    CHECK(guide.getStep() == GuideType::soldierGift); // nobody speaks below the gift
    // The reward view holds the tutorial at the gift; closing it leads on.
    sceneChildOfType<RewardView>()->onClose();
    CHECK(guide.getStep() == GuideType::pointToBattle);
}

TEST_CASE_FIXTURE(GuideFixture, "a gift is asked for until it comes, and who has it already goes on at once")
{
    await(GuideType::cityIsNamed);
    guide.stepManage(GuideType::cityIsNamed);
    reply("true");
    // The report was accepted above; what gets lost now is the request for the gift itself.
    waiting.front().answer(500, "");
    waiting.clear();
    reply("{}");
    wait(6);
    CHECK(sent().starts_with(concat(ACT_GUIDE_ADD_SOLDIERS)));
    // This answer names no soldiers, so there is no reward view to wait for and the step moves on
    // at once.
    reply(R"({"ret": 1})");
    CHECK(guide.getStep() == GuideType::openCityToUpgrade);
}

TEST_CASE_FIXTURE(GuideFixture, "the tutorial passes over what the player's record shows as done")
{
    using namespace GuideType;
    // Each case goes on from `from` and stops at the first step the record doesn't show as done.
    // With 19 soldiers trained that is still the barracks; with 20 the training is passed over,
    // but the gift is not, even if the city has its name already.
    const struct {
        const char* name;
        int64_t from;
        int64_t next;
        bool hasTreasury = false;
        int64_t trained = 0;
        bool isNamed = false;
    } cases[] = {
        {"nothing", greeting, pointToTreasury},
        {"a building", greeting, pointToLumberYard, true},
        {"nineteen soldiers", freed, pointToBarracks, true, 19},
        {"twenty, and no gift is missed", freed, soldierGift, true, 20, true},
        {"the city's name", pointToBattle, awardGift, true, 20, true},
    };
    for (const auto& each : cases) {
        CAPTURE(std::string(each.name));
        setCity({idle("10009_0", 1), idle(each.hasTreasury ? "10017_0" : "10004_0", 1)});
        me().guideHaveSoldierNum = each.trained;
        me().is_name = each.isNamed;
        await(each.from);
        guide.doGuideHandle();
        CHECK(guide.currentState == each.next);
    }
}

TEST_CASE_FIXTURE(GuideFixture, "a login goes back to where the tutor tells what it is about, or ends it")
{
    guide.setStep(GuideType::placeTreasury);
    guide.startUp(GuideType::placeTreasury);
    CHECK(guide.currentState == GuideType::greeting);

    // Only the flag differs between the two calls: with false claimTask remains a step of the
    // tutorial, with true it ends there and the server is told that it is finished.
    guide.setStep(GuideType::claimTask, false);
    CHECK(guide.isInGuide());
    guide.setStep(GuideType::claimTask, true);
    CHECK_FALSE(guide.isInGuide());
    CHECK(sent() == reportOf(GuideType::finished));

    // This record still holds a guide step, yet loading it must not bring the tutorial back.
    load(R"({"guide": 4, "level": 5})");
    CHECK_FALSE(guide.isInGuide());
}

TEST_CASE_FIXTURE(GuideFixture, "there is one arrow, and only at its steps")
{
    await(GuideType::dragTower);
    Node& button = runningView()->add(create<Node>());
    const NodeRef first =
        guide.addArrow({.node = &button, .step = {GuideType::dragTower}, .LightNode = &button});
    // The arrow and its light both hang on the button, since LightNode names the same node.
    CHECK(button.children().size() == 2);

    GuideFinger finger{.end_pos = Point{300, 200},
                       .end_callback = withSession([&](int phase) { log += concat(phase); })};
    const NodeRef second =
        guide.addArrow({.node = &button, .step = {GuideType::dragTower}, .finger = std::move(finger)});
    // Adding the second arrow has removed the first, though both belong to the awaited step.
    CHECK_FALSE(first);
    wait(1.5);
    // end_pos isn't relative to the button, so it is converted into the arrow's own space before
    // the comparison.
    CHECK(second->childByName("node")->position() == second->toLocal({300, 200}));
    wait(4);
    // The callback got phase 0, then 1, then 0 again: the finger has finished one round and begun
    // another.
    CHECK(heard() == "010");

    // A call for a step that isn't awaited adds nothing, and it also takes away the arrow already
    // there.
    CHECK_FALSE(guide.addArrow({.node = &button, .step = {GuideType::placeTreasury}}));
    CHECK(button.children().empty());
}

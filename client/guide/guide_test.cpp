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
    }

    void await(int64_t step)
    {
        guide.setStep(step);
        guide.reset(step);
    }
    static std::string reportOf(int step) { return concat(ACT_GUIDE_NEXT_CODE, "{\"step\":", step, "}"); }

    GuideController& guide = guideController();
    Callback<> closeDialog;
};

} // namespace

TEST_CASE_FIXTURE(GuideFixture, "a finished tutorial ignores whatever screens tell it")
{
    listen({GameEvent::EVENT_GUIDE, GameEvent::GUIDE_BUILD_END, GameEvent::GAME_QV_FUNC_EVENT_ADAPTER});
    guide.startUp(4);
    guide.reset(32);
    guide.doGuideHandle(156);
    guide.stepManage({1, 50});
    guide.buildMenuBtn();
    guide.buildShopItemEnd();
    guide.baseBuildCancelTouch(0);
    CHECK_FALSE(guide.isInGuide());
    CHECK(guide.isInStep(50));
    CHECK_FALSE(guide.buildShopItem());
    CHECK_FALSE(guide.addArrow({.node = runningView(), .step = {50}}));
    CHECK(heard() == "");
    CHECK(sent() == "");
}

TEST_CASE_FIXTURE(GuideFixture, "what a screen tells runs the step that is awaited")
{
    const struct {
        const char* name;
        int awaited;
        std::function<void()> happens;
        int next;
    } cases[] = {
        {"one of several", 7,
         [&] {
             guide.stepManage({3, 7});
         },
         8},
        {"another step", 5,
         [&] {
             guide.stepManage({3, 7});
         },
         5},
        {"a jump", 153, [&] { guide.doGuideHandle(156); }, 157},
        {"the first building stands", 5, [&] { guide.buildShopItemEnd(); }, 7},
        {"placing is given up", 8, [&] { guide.baseBuildCancelTouch(0); }, 8},
        {"a menu opens", 16, [&] { guide.buildMenuBtn(); }, 17},
        {"a step without a row", 299, [&] { guide.stepManage(299); }, 50},
    };
    for (const auto& c : cases) {
        CAPTURE(std::string(c.name));
        await(c.awaited);
        c.happens();
        CHECK(guide.getStep() == c.next);
        CHECK(guide.currentState == c.next);
    }
}

TEST_CASE_FIXTURE(GuideFixture,
                  "a dialog leads on when it closes, and a listener that leads on has the last word")
{
    guide.setStep(0);
    guide.onOpenFirstDialog();
    closeDialog();
    CHECK(guide.getStep() == 3);
    const NodeRef dialog = runningView()->guideLayer;
    closeDialog();
    CHECK(guide.buildShopItem()->buildingId == 10017 + 100 * me().getNationId());
    CHECK_FALSE(dialog);

    await(9);
    GameEvent::addEventListener(GameEvent::EVENT_GUIDE, withSession([&] { guide.doGuideHandle(200); }));
    guide.stepManage(9);
    CHECK(guide.getStep() == 11);
}

TEST_CASE_FIXTURE(GuideFixture, "reports go one after the other; after a loss, the newest goes")
{
    await(17);
    guide.stepManage(17);
    guide.stepManage(18);
    CHECK(sent() == reportOf(18));
    waiting.front().answer(500, "");
    waiting.clear();
    reply("{}"); // to the record, which is fetched after each loss
    CHECK(sent() == reportOf(20));
    waiting.front().answer(500, "");
    waiting.clear();
    reply("{}");
    wait(6);
    CHECK(sent() == reportOf(20));
    reply("true");
    CHECK(sent().starts_with(concat(ACT_GUIDE_ADD_SOLDIERS)));
    reply(R"({"ret": 1, "soldiers": {"20002": 77}, "soldierList": {"20002": 5}})");
    CHECK(me().getSoldiers().at(20002).getNum() == 77);
    CHECK(guide.getStep() == 20); // nobody speaks below the gift
    sceneChildOfType<RewardView>()->onClose();
    CHECK(guide.getStep() == 21);
}

TEST_CASE_FIXTURE(GuideFixture, "a gift is asked for until it comes, and who has it already goes on at once")
{
    await(28);
    guide.stepManage(28);
    reply("true");
    waiting.front().answer(500, "");
    waiting.clear();
    reply("{}");
    wait(6);
    CHECK(sent().starts_with(concat(ACT_GUIDE_ADD_SOLDIERS)));
    reply(R"({"ret": 1})");
    CHECK(guide.getStep() == 32);
}

TEST_CASE_FIXTURE(GuideFixture, "a login takes the tutorial up where the player can go on")
{
    setCity({idle("10009_0", 1)});
    guide.setStep(4);
    guide.startUp(4);
    CHECK(guide.currentState == 1);

    setCity({idle("10009_0", 1), idle("10017_0", 1)});
    guide.setStep(4);
    guide.startUp(4);
    CHECK(guide.currentState == 4); // the store would not sell him a second one

    guide.setStep(36, false);
    CHECK(guide.isInGuide());
    guide.setStep(36, true);
    CHECK_FALSE(guide.isInGuide());
    CHECK(sent() == reportOf(50));

    load(R"({"guide": 4, "level": 5})");
    CHECK_FALSE(guide.isInGuide());
}

TEST_CASE_FIXTURE(GuideFixture, "there is one arrow, and only at its steps")
{
    await(101);
    Node& button = runningView()->add(create<Node>());
    const NodeRef first = guide.addArrow({.node = &button, .step = {101}, .LightNode = &button});
    CHECK(button.children().size() == 2);

    GuideFinger finger{.end_pos = Point{300, 200},
                       .end_callback = withSession([&](int phase) { log += concat(phase); })};
    const NodeRef second = guide.addArrow({.node = &button, .step = {101}, .finger = std::move(finger)});
    CHECK_FALSE(first);
    wait(1.5);
    CHECK(second->childByName("node")->position() == second->toLocal({300, 200}));
    wait(4);
    CHECK(heard() == "010");

    CHECK_FALSE(guide.addArrow({.node = &button, .step = {4}}));
    CHECK(button.children().empty());
}

/*
 * Plays the reward screens by scripted taps and waits and checks what appears, what is announced
 * and when callbacks run. RewardFixture writes played flights and coin changes into `heard` as
 * words in the order they come, and counts in `done` how often an opener of chests is called back.
 * Tests clear `heard` just before the step they judge. The waits are tuned to the durations of the
 * animations, so a change there may call for new numbers here.
 */
#include "client/kit/rewards/animation_controller_view.h"
#include "client/kit/rewards/key_flight.h"
#include "client/kit/rewards/reward_toasts.h"
#include "client/kit/rewards/reward_view.h"
#include "client/kit/rewards/task_complete_view.h"
#include "client/kit/share_node_view.h"
#include "client/player/game_user.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/navigation/awards.h"
#include "client/runtime/start/app.h"
#include "client/tables/item_ids.h"
#include "engine/store/key_value_store.h"
#include "tests/game_fixture.h"

using namespace qv;

namespace
{

// Text that cannot be parsed becomes an empty value.
Value json(std::string_view text) { return parseJson(text).valueOr({}); }

struct RewardFixture : GameFixture {
    RewardFixture()
    {
        using namespace GameEvent;
        // Words end in a space, so one comparison checks both content and order: "coin purse " is
        // a coin flight and then the news to the purse.
        addEventListener(GAME_QV_TIME_LINE_PLAY,
                         {life, [this](const Event& event) { heard += event["key"].toText() + " "; }});
        // announcePurses sends three events, but coins alone are listened to, so one announcement
        // adds one "purse ".
        addEventListener(EVENT_QV_COIN_CHANGE, {life, [this] { heard += "purse "; }});
    }

    void openChests(std::string_view boxes, bool allReturn = false)
    {
        // `boxes` is just the inner map, from an item to the list of its opened chests.
        openBoxShowAwards(json(concat(R"({"boxAwards": )", boxes, "}")), {life, [this] { ++done; }},
                          allReturn);
    }

    Lifetime life;
    std::string heard;
    int done = 0;
};

} // namespace

TEST_CASE_FIXTURE(RewardFixture,
                  "rewards fly when their pop-up closes, and the purses hear of it on every road")
{
    // `atOnce` is heard while the pop-up closes and `later` within the next 2 seconds. A coin
    // count of 0 flies nowhere, so the purse hears at once, unless exp flies from the same answer.
    // An empty map of rewards announces nothing.
    const struct {
        const char *answer, *atOnce, *later;
    } cases[] = {
        {R"({"awards": {"coin": 5}})", "", "coin purse "},
        {R"({"awards": {"coin": 5}, "awardLimit": {"coin": 1}})", "", "coin purse "}, // as many as had room
        {R"({"awards": {"coin": 0}, "awardLimit": {"coin": 1}})", "purse ", ""},
        {R"({"items": {"credits": 5}, "limitList": {"credits": 1}})", "", "gold "},
        {R"({"50017": 1, "40001": 1})", "purse ", "item "}, // a hero has no place to fly to
        {R"({"awards": {"coin": 0, "exp": 1}, "awardLimit": {"coin": 1}})", "", "exp "},
        {R"({"arawds": {"exp": 5}})", "", "exp "},
        {R"({"rewards": {}})", "", ""},
    };
    for (const auto& c : cases) {
        CAPTURE(c.answer);
        const auto view = RewardView::show(json(c.answer));
        // Cleared after opening, so that just the closing is judged.
        heard.clear();
        view->onClose();
        // Also empties `heard`, which keeps the words of the closing out of the later check.
        CHECK(std::exchange(heard, "") == c.atOnce);
        play({"wait 2"});
        CHECK(heard == c.later);
        CHECK(count("AnimationControllerView") == 0);
    }

    AnimationControllerView::show("coin");
    heard.clear();
    // A change of the pop-up list ends the flight in the air. The purse is told at that moment,
    // and the check after the wait shows that it is not told again.
    GameEvent::dispatchEvent(GameEvent::GAME_QV_CHANGE_POP_LIST);
    CHECK(heard == "purse ");
    play({"wait 2"});
    CHECK(heard == "purse "); // it never landed
}

TEST_CASE_FIXTURE(RewardFixture, "the extra of a VIP follows, unless the opener goes on itself")
{
    const Value answer = json(R"({"awards": {"wood": 1}, "vipAwards": {"wood": 2}})");
    RewardView::show(answer)->onClose();
    // Closing the extra here matters for the last check, which would otherwise find its "x2" still
    // open.
    play({R"(until "x2")", "wait 0.5", "tap btn", "wait 0.5"});
    // With a callback the same answer must open no extra, and the callback must run once.
    RewardView::show(answer, {.onClosed = {life, [this] { ++done; }}})->onClose();
    play({"wait 0.5"});
    CHECK(done == 1);
    CHECK(count(R"("x2")") == 0);
}

TEST_CASE_FIXTURE(RewardFixture,
                  "a flight lands in its time, and a second one from the same node ends the first")
{
    // The node stands at the origin, so the target is 300 away and the flight itself takes 0.3
    // seconds.
    Node& from = getRunningScene()->add(create<Node>());
    const QuorvaleAnimate::KeyFlight flight{.node = from,
                                            .endPos = {300, 0},
                                            .first_callback = {life, [this] { heard += "first "; }},
                                            .last_callback = {life, [this] { heard += "last "; }}};
    QuorvaleAnimate::playKey(flight);
    // The first pictures are still on their way out or resting when the second flight removes
    // them.
    play({"wait 0.5"});
    QuorvaleAnimate::playKey(flight);
    // The first flight would have landed 0.6 seconds into this wait, so silence proves that its
    // callbacks went with it.
    play({"wait 1.05"});
    CHECK(heard == "");
    // Now 1.15 seconds in, past the 1.1 at which the first copy lands.
    play({"wait 0.1"});
    CHECK(heard == "first ");
    // Now 1.45 seconds in, past the 1.4 of the last copy.
    play({"wait 0.3"});
    CHECK(heard == "first last ");
}

TEST_CASE_FIXTURE(RewardFixture, "chests show one reward after the other, and skipping sums up only the rest")
{
    openChests(R"({"59951": [{"50017": 2, "50018": 3}, {"50017": 4}, {"50017": 5}]})");
    play({"until ttf_dian", "tap btn_next", R"(until "x2")", "tap btn_next", "wait 0.1"});
    CHECK(count(R"("x3")") == 0); // that tap only finished the card
    // No chest is summed up yet, and skipping was not offered from the start.
    CHECK(count("btn_skip") == 0);
    // Once the first chest is summed up the skip button appears. The total is then 4 + 5 = 9,
    // without the 2 that were already shown.
    play({"tap btn_next", R"(until "x3")", "until RewardView", "wait 0.5", "tap btn", "until btn_skip",
          "tap btn_skip", R"(until "x9")", "wait 0.5"});
    // The total is still open, and the opener hears when that closes, not when the skip button is
    // tapped.
    CHECK(done == 0);
    play({"tap btn", "wait 0.5"});
    CHECK(done == 1);
    CHECK(count("CommonGemBoxView") == 0);
}

TEST_CASE_FIXTURE(RewardFixture, "the opener of chests hears once of their end, whatever way it comes")
{
    SUBCASE("to the last card")
    {
        openChests(R"({"59950": [{"coin": 7}]})");
        play({"until ttf_dian", "tap btn_next", "until RewardView", "wait 0.5", "tap btn"});
    }
    SUBCASE("skipped while a card comes")
    {
        // Skipping is allowed from the start here, since with a single chest the button would not
        // appear otherwise.
        openChests(R"({"59950": [{"coin": 7}]})", true);
        // The wait outlasts the 0.8 seconds before sumUp, so a step that survived the skip would
        // show as a second RewardView.
        play({"until ttf_dian", "tap btn_next", R"(until "x7")", "tap btn_skip", "wait 3"});
        CHECK(count("RewardView") == 1);
        play({"tap btn"});
    }
    // This item has no figure, so the view closes by itself on entering, and no tap is needed.
    SUBCASE("nothing that can be shown") { openChests(R"({"50017": [{"coin": 7}]})"); }
    play({"wait 3"});
    CHECK(done == 1);
    CHECK(count("CommonGemBoxView") == 0);
}

TEST_CASE_FIXTURE(RewardFixture, "the purses hear of what a chest held that cannot be shown")
{
    // The chest without a figure is sorted behind the other and never played.
    openChests(R"({"59950": [{"exp": 7}], "50017": [{"coin": 7}]})");
    play({"until ttf_dian", "tap btn_next", "until RewardView", "wait 0.5"});
    heard.clear();
    play({"tap btn", "wait 3"});
    // Closing the sum starts the exp flight, which by itself does not tell the purses. showChest
    // then finds the coin chest left over and announces it at once, so "purse" comes before "exp"
    // lands.
    CHECK(heard == "purse exp ");
}

TEST_CASE_FIXTURE(RewardFixture, "keys are counted beside a new level only once that is closed")
{
    play({"open level_up", "wait 0.5"});
    // Asked for while the level-up view is open, so the box must wait until the tap below closes
    // that view.
    AnimationControllerView::show(BoxOfGoldId);
    play({"wait 0.5"});
    CHECK(count("BoxProgress/btn_box") == 0);
    play({"tap LevelUpView/btn", "wait 0.3"});
    CHECK(count("BoxProgress/btn_box") == 1);
}

TEST_CASE_FIXTURE(RewardFixture, "a fifth toast takes the place of the oldest")
{
    for (int i = 1; i <= 5; ++i)
        RewardViewBarrage::show("wood", 70 + i);
    // Much shorter than the 5 seconds a toast lives, so the first one can be gone only because the
    // fifth pushed it out.
    play({"wait 0.2"});
    CHECK(count(R"("x71")") == 0);
    // The second and the fifth are the ends of the stack that remains, each shown once.
    CHECK(count(R"("x72")") + count(R"("x75")") == 2);
    RewardViewBarrage::removeAllBarrage();
    CHECK(count(R"("x75")") == 0);
}

TEST_CASE_FIXTURE(RewardFixture,
                  "tasks that are done are told one after the other, however often the city asks")
{
    ownPlayer().setCurTask(json(R"({"11002": [5, 0, 0], "11003": [5, 0, 0]})"));
    for (const char* id : {"11002", "11003"})
        ownPlayer().addToTaskCompleteList(json(concat(R"([1, [0, {")", id, R"(": [5, 0, 0]}]])")));
    for (const char* title : {"Timber!", "Pocket Money"}) {
        // The second round asks again while the first title is still up: it must neither add
        // another nor move on to the next task.
        for (int tick = 0; tick < 2; ++tick) {
            TaskCompleteView::showNext();
            play({"wait 0.6"});
            CHECK(count("task_title") == 1);
            CHECK(textOf("task_title") == title);
        }
        // Gives the title time to leave, 2.05 seconds after it was first asked for, before the
        // next task is due.
        play({"wait 0.85"});
    }
    // Both tasks have been taken off the list by being shown.
    CHECK_FALSE(ownPlayer().getTaskCompleteListFristId());
}

TEST_CASE_FIXTURE(RewardFixture,
                  "an owner who shares later hears the target first, and only his own node is captured")
{
    ShareNodeView::Target target;
    // With `isDelayFunc` the owner is given the chosen target and starts the capture himself
    // later.
    const auto button = showDialog<ShareNodeView>(ShareNodeView::Params{
        .func = {life, [&](ShareNodeView::Target chosen) { target = chosen; }}, .isDelayFunc = true});
    button->setPosition(640, 300);
    play({"tap btn", "wait 0.3", "tap btn_share_1", "wait 0.3"});
    CHECK(target == 2);
    CHECK(count("btn_share_1") == 0);
    // The choice alone has captured nothing: no picture is named in the store yet.
    CHECK(theStore().text("share").find(".jpg") == std::string::npos);
    // Stands for the owner who is ready now; he passes on the target he was given and the node to
    // capture.
    button->onScreenShotHandle(target, button);
    play({"wait 0.3"});
    CHECK(theStore().text("share").find(".jpg") != std::string::npos);
}

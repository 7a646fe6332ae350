/*
 * Checks the main scene in a running game: which windows stay visible and take touches after
 * others close, and what a new window or battle does to things already open. The window tests
 * share a fixture that opens windows by real taps and, after each closing, compares the scene with
 * the number that should be left. Other tests put small recording classes in place of a friend
 * panel or a battle and read what they were told.
 */
#include "client/battle/battle.h"
#include "client/city/building/build_item_view.h"
#include "client/city/city.h"
#include "client/kit/common_bg_view.h"
#include "client/kit/items/item_popup_view.h"
#include "client/rules/ground.h"
#include "client/runtime/screen/scene_base.h"
#include "client/runtime/start/app.h"
#include "client/social/social.h"
#include "tests/game_fixture.h"

#include "app/driver/screen_search.h"

#include <algorithm>

using namespace qv;

namespace
{

// Opens windows over the city and checks what is left of them. The windows are counted among the
// scene's children and not asked from the stack, so the two can be compared.
struct WindowsOverCity : GameFixture {
    /// Seen or not, the lowest first.
    static std::vector<NodeRef> windows()
    {
        std::vector<NodeRef> found;
        for (const auto& child : runningView()->children())
            if (child->className() == "PortraitsView")
                found.emplace_back(child);
        return found;
    }
    /// By a tap on the top window, which so shows that it takes touches.
    void goDeeper()
    {
        const size_t before = windows().size();
        // The first window is opened by a driver order, as there is no card to tap yet; each
        // further one comes from a card in the window on top.
        play({before == 0 ? "open window" : "tap card#9", "wait 0.6"});
        REQUIRE(windows().size() == before + 1);
    }
    void goThreeDeep()
    {
        // Counts what is already open, so it fills up to three from whatever number is left.
        while (windows().size() < 3)
            goDeeper();
        play({"wait 0.8"}); // until its buttons listen
    }
    /// Whether a tap on the place of the town hall selects it.
    bool isCityTouched()
    {
        // The hall's centre is turned into a point on the screen, since the tap goes through the
        // normal touch handling and lands on whatever lies on top there.
        const Point hall = ownMap()->getMainCity()->toWorld(ownMap()->getMainCity()->area().center());
        play({concat("tap ", hall.x, " ", hall.y), "wait 0.6"});
        const bool isSelected = static_cast<bool>(ownMap()->selected());
        // The selection is undone, so the next call does not find the hall already selected.
        ownMap()->cancelBuildClick();
        play({"wait 0.4"});
        return isSelected;
    }
    // Expects `left` windows, with only the highest visible and the city visible only at 0. It
    // then tries the touches, and leaves as many windows open as it found.
    void checkWhatIsLeft(size_t left)
    {
        play({"wait 0.2"});
        REQUIRE(windows().size() == left);
        CHECK(runningView()->isNotPop() == (left == 0));
        CHECK(ownCityView()->visible() == (left == 0));
        for (const NodeRef& window : windows())
            CHECK(window->visible() == (window == windows().back()));
        if (left == 0) {
            CHECK(isCityTouched());
            return;
        }
        // Visible is not enough: the top window must still open another by a tap. The back key
        // then restores the count for the next step.
        goDeeper();
        play({"key back"});
    }
};

} // namespace

TEST_CASE_FIXTURE(WindowsOverCity,
                  "windows three deep close by button, key and order; what lay below is back")
{
    // Each step names an order and the number of windows left after it. "btn_back" and the back
    // key take one away, so 3 becomes 2, while "btn_close" takes all. Every row ends at 0, so the
    // next starts from the city.
    const std::vector<std::vector<std::pair<std::string, size_t>>> ways = {
        {{"tap btn_back", 2}, {"key back", 1}, {"tap btn_back", 0}},
        {{"key back", 2}, {"tap btn_back", 1}, {"key back", 0}},
        {{"key back", 2}, {"tap btn_close", 0}},
        {{"tap btn_close", 0}},
        {{"tap btn_back", 2}, {"all", 0}},
        {{"all", 0}},
    };
    for (const auto& way : ways) {
        goThreeDeep();
        for (const auto& [order, left] : way) {
            CAPTURE(order);
            if (order == "all")
                runningView()->closeAllPopView();
            else
                ask(order);
            checkWhatIsLeft(left);
        }
    }
}

TEST_CASE_FIXTURE(WindowsOverCity,
                  "windows three deep also close in every order from the middle of the stack")
{
    // Must begin sorted: next_permutation then passes through all six orders and reports false
    // when it returns to the first.
    std::vector<size_t> order = {0, 1, 2};
    do {
        goThreeDeep();
        // Taken once per round, because a depth means the place at opening. In the order 1, 0, 2
        // the middle window goes first, and 0 still names the lowest afterwards.
        const std::vector<NodeRef> opened = windows();
        size_t left = opened.size();
        for (const size_t depth : order) {
            CAPTURE(concat(order[0], order[1], order[2], " at ", depth));
            opened[depth].as<CommonBgView>()->onClose();
            checkWhatIsLeft(--left);
        }
    } while (std::ranges::next_permutation(order).found);
}

TEST_CASE_FIXTURE(WindowsOverCity, "a dialog that a window has covered gives back what lay below it")
{
    for (const size_t below : {0, 1}) {
        CAPTURE(below);
        if (below > 0)
            goDeeper();
        ItemPopupView::show(50017);
        showWindow<CommonBgView>(CommonBgView::Options{.layout = "gallery/portraits"});
        // The dialog has to vanish under the window. The first back key closes the window and
        // brings back the dialog together with what it dims; the second closes the dialog itself.
        play({"wait 0.3", "gone ItemPopupView 0", "key back", "until ItemPopupView 0"});
        play({"key back", "gone ItemPopupView 0"});
        checkWhatIsLeft(below);
    }
}

TEST_CASE_FIXTURE(GameFixture, "a new window ends the placing of a building unless it asks to keep it")
{
    REQUIRE(ownMap()->createNewBuild(Ground::wallId));
    // True has to come first, since false ends the placing and would leave nothing to keep.
    for (const bool keepBuild : {true, false}) {
        runningView()->addToPopList(nullptr, keepBuild);
        play({"wait 0.3"});
        CHECK(ScreenSearch().find("new_building").size() == (keepBuild ? 1 : 0));
    }
}

TEST_CASE_FIXTURE(GameFixture, "a new window hides the friend panel, and going home removes it")
{
    // Counts how often it is told to hide, and reports itself as shown until the first time.
    struct Panel : FriendPanel {
        int hidden = 0;
        bool isShow() const override { return hidden == 0; }
        void hideView() override { ++hidden; }
    };
    const Ref<Panel> panel = runningView()->add(create<Panel>());
    play({"open window", "open window"});
    // Two windows were opened, but the second found the panel hidden already and left it alone.
    CHECK(panel->hidden == 1);
    onGoHome();
    CHECK_FALSE(panel);
}

TEST_CASE_FIXTURE(GameFixture, "a battle hears how long the player was away, and makes way for the next")
{
    struct Battle : BattleScreen {
        std::string heard;
        void onPause() override { heard += "paused "; }
        void onResume(int64_t away) override { heard += concat(away); }
    };
    const auto battle = showWindow<Battle>();
    CHECK(runningView()->isInFightView());
    // 100 seconds stay below the limit of 300 at which a resume restarts the game, so the battle
    // is still there to hear of them.
    play({"pause 100", "wait 0.5"});
    CHECK((battle->heard == "paused 100" || battle->heard == "paused 101")); // the clock counts whole seconds
    runningView()->gotoQvFightScene({});
    CHECK_FALSE(runningView()->isInFightView());
}

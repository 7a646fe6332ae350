/*
 * Plays taps on a window with three tabs, two of which share a page, and records each reported
 * turn as a digit. This shows which choices reach the owner and which page stays visible.
 */
#include "client/kit/common_bg_view.h"
#include "client/kit/tabs.h"
#include "tests/game_fixture.h"

using namespace qv;

namespace
{

class TabbedView : public CommonBgView
{
public:
    TabbedView() : CommonBgView({.layout = "friends/Layer_Friends_View"}) { tabs.choose(0); }

    // Stands before tabs because the callback writes to it; the constructor's choose(0) already
    // adds "0".
    std::string turns;
    Tabs tabs{ui,
              {{"btn_1", "my_friends"}, {"btn_2", "applications"}, {"btn_3", "applications"}},
              [this](size_t tab) { turns += concat(tab); },
              [](size_t tab) { return tab != 2; }};
};

} // namespace

TEST_CASE_FIXTURE(GameFixture, "a tab turns once, and not where the player must not go yet")
{
    const auto window = showWindow<TabbedView>();
    // The tap on btn_1 and the second on btn_2 hit the chosen tab, and btn_3 is refused, so just
    // "1" is added.
    play({"wait 0.5", "tap btn_1", "tap btn_2", "tap btn_2", "tap btn_3"});
    CHECK(window->turns == "01");
    CHECK(count("my_friends") == 0);
    CHECK(count("applications") == 1);

    // A call from code does not ask the check that refused the tap.
    window->tabs.choose(2);
    CHECK(window->turns == "012");
    play({"wait 0.1"});
    CHECK(count("applications") == 1); // the page that both have
}

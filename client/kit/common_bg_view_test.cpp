/*
 * Plays commands against the sample named "window" and reads the outcome from the nodes on screen.
 * The searches go by the class name PortraitsView, so renaming that class in the sample breaks
 * these tests.
 */
#include "client/kit/common_bg_view.h"
#include "client/player/game_user.h"
#include "client/runtime/events/game_event.h"
#include "engine/ui/progress_bar.h"
#include "tests/game_fixture.h"

#include "app/driver/screen_search.h"

using namespace qv;

namespace
{
/// How many windows there are, seen or not.
size_t depth() { return ScreenSearch().find("PortraitsView").size(); }
} // namespace

TEST_CASE_FIXTURE(GameFixture, "a window takes no tap for closing in its first second")
{
    // Had either tap been taken, the window would be gone and the depth 0.
    play({"open window", "tap btn_close", "tap btn_back"});
    CHECK(depth() == 1);
}

TEST_CASE_FIXTURE(GameFixture, "the bar of a window follows the player's coins and his unread chat")
{
    play({"open window"});
    // An odd limit is rounded down: 1001 gives 500, or 49.95 percent, which the tolerance below
    // allows for.
    const int64_t half = ownPlayer().getGoldLimit() / 2;
    ownPlayer().updateCoin(half);
    play({"wait 1"});
    CHECK(textOf("PortraitsView/label_coin") == withThousands(half));
    const auto* bar = dynamic_cast<ProgressBar*>(ScreenSearch().find("PortraitsView/coin_slider")[0].node);
    CHECK(bar->percent() == doctest::Approx(50).epsilon(0.01));

    const auto hear = [](bool isRepeat) {
        ownPlayer().addNewCountryChat();
        GameEvent::dispatchEvent(GameEvent::EVENT_COUNTRY_CHAT_CHANGE, Value::map({{"value", isRepeat}}));
    };
    ownPlayer().setNewCountryChat(0);
    hear(false);
    // The second message raises the player's count, but as a repeat it leaves the badge alone, so
    // "1" is expected.
    hear(true);
    play({"wait 0.5"});
    CHECK(textOf("PortraitsView/tip_num/ttf") == "1");
    GameEvent::dispatchEvent(GameEvent::EVENT_REMOVE_COUNTRY_CHAT_POINT_CHANGE);
    CHECK(count("PortraitsView/tip_num/ttf") == 0);
}

/*
 * Plays the hub's guides through by the words they show and the taps they wait for. A case starts
 * a game from a named state, makes the player forget the signs of the guide it wants to see, and
 * only then opens the hub, because the hub checks the signs as it is built. Battles are not fought
 * but announced with their closing event, which is all that the guides listen to.
 */
#include "base/text.h"
#include "client/battle/rules/battle_type.h"
#include "client/player/game_user.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/session/globals.h"
#include "tests/game_fixture.h"

using namespace qv;

namespace
{

// The second at the end is longer than the 0.2 seconds for which the guides hold back a mask.
constexpr const char* openHub[] = {"tap btn_battle", "until PlayInterfaceView", "wait 1"};

// Needs a running game, since the signs belong to its player; call it after the fixture is made.
void forget(std::initializer_list<const char*> signs)
{
    for (const char* sign : signs)
        ownPlayer().guide_info.erase(sign);
}

} // namespace

TEST_CASE("the hub shows once where the activities are, and the map moves again when that is over")
{
    GameFixture game("grown");
    forget({"1001"});
    for (const char* order : openHub)
        game.play({order});
    // The next request is refused, so the tower does not open behind active_1. The mask must go
    // all the same, as it is the touch that ends it and not the opened place.
    game.play({R"(until "There is more to explore now. Have a look!" 2)", "tap btn_title_1",
               R"(until "This is the hero town. Only the brave climb it." 2)", "wait 0.5",
               "server {\"fail\": [0, \"fcec0300\"]}", "tap active_1", "gone HoleOverlay 1"});
    CHECK(ownPlayer().isGuideSignComplete("1001"));
    game.play({"wait 1", "key back", "wait 1"});
}

TEST_CASE("after a battle the hub shows once where the bounties are")
{
    GameFixture game("grown");
    forget({"1009"});
    for (const char* order : openHub)
        game.play({order});
    // A lost battle will do, as the bounties ask only whether they are open. It also keeps the
    // slave guide out, which needs a won one.
    GameEvent::dispatchEvent(GameEvent::EVENT_QV_BATTLE_GAME_END, Value::map({{"isWin", false}}));
    game.play({R"(until "Bounties are open to you now. I'll show you!" 2)", "wait 0.5", "tap btn_title_1",
               R"(until "Here hang the bounties. Pick one!" 2)", "wait 0.7", "tap active_2",
               "until RewardOffer 5"});
    CHECK(ownPlayer().isGuideSignComplete("1009"));
}

TEST_CASE("closed activities say what opens them, until any touch")
{
    GameFixture game("new");
    for (const char* order : openHub)
        game.play({order});
    // The 20 is filled in from the stage that opens the activities.
    const char* words = R"("Opens after stage 20 of the training hall.")";
    // The tap at 900 250 is away from the tab in the hole and must still end the lesson. The last
    // tap then shows that no mask is left to swallow it.
    game.play({"tap btn_title_1", concat("until ", words, " 2"), "wait 0.5", "tap 900 250",
               concat("gone ", words, " 1"), "wait 3", "tap btn_title_2", "until TrainingHallView 2"});
}

TEST_CASE("the first slave leads to his city, his work, its reward and the chest")
{
    GameFixture game("grown");
    forget({"1000"});
    // The event below only reports a capture; the guide also looks for a slave in the first cage,
    // so the server must have put one there before.
    game.play({R"(server {"capture": 3})"});
    for (const char* order : openHub)
        game.play({order});
    GameEvent::dispatchEvent(GameEvent::EVENT_QV_BATTLE_GAME_END,
                             Value::map({{"isWin", true}, {"fightStatus", TYPE_OCCUPY}}));
    // The tap at 300 400 is meant for the cages, whose hole has no button name. The last text gets
    // 8 seconds because the guide first lets the keys fly for 3 and then waits until nothing
    // covers the hub.
    game.play({R"(until "Your first prisoner! Let's see what good work brings." 2)",
               "wait 0.5",
               "tap 300 400",
               R"(until "See who guards the city that you took." 3)",
               "wait 0.5",
               "tap mask_btn",
               "until SlaveCheckGarrison",
               "wait 0.5",
               "tap btn_sure",
               R"(until "Work takes hours. This once, it is done at once!" 3)",
               "wait 0.5",
               "tap complete_btn",
               R"(until "Done! Collect what it has brought." 5)",
               "wait 0.5",
               "tap btn_collect",
               "until RewardView 5",
               "wait 1",
               "tap RewardView/btn",
               R"(until "These keys open the chest. Try it!" 8)",
               "wait 0.5",
               "tap SlaveView/btn_box",
               "gone HoleOverlay 1"});
    // The flag falls before the chest is pointed at, so it must be down by the end.
    CHECK_FALSE(ownPlayer().isCurrentSlaveGuide);
    CHECK(ownPlayer().isGuideSignComplete("1000"));
}

/*
 * Plays the tower in the running game and checks two cases in which something has to wait for the
 * player. The fixture opens the tower, and each test then changes the model or sends an event as a
 * server's answer would, and watches which windows and buttons appear.
 */
#include "client/modes/models/hero_town_model.h"
#include "client/player/game_user.h"
#include "client/runtime/events/game_event.h"
#include "tests/game_fixture.h"

using namespace qv;

namespace
{

struct TowerFixture : GameFixture {
    TowerFixture() : GameFixture("full") { play({"open hero_town", "wait 1"}); }
};

} // namespace

TEST_CASE_FIXTURE(TowerFixture, "a new season waits until the window above the tower is closed")
{
    play({"tap btn_pack", "until HeroTownPack", "wait 0.5"});
    // The season loses its difficulty while the pack lies above the tower. The ticks of the next
    // two seconds must not open the choice over it.
    HeroTownModel::getInstance().takeState(*parseJson(R"({"difficulty": -1, "stage_info": {}})"));
    play({"wait 2"});
    CHECK(count("HeroTownSelectDiffictView") == 0);
    // The tap beside the dialog must not close it, because a choice left open closes the tower as
    // well.
    play({"key back", "until HeroTownSelectDiffictView 3", "wait 0.5", "tap 30 300", "wait 0.5"});
    CHECK(count("HeroTownSelectDiffictView") == 1);
}

TEST_CASE_FIXTURE(TowerFixture,
                  "an offer that came with a victory stays with the merchants when it is turned down")
{
    const Value offers = ownPlayer().getPlayerGiftCart();
    // Both sources of offers are emptied, so that the gift button goes and its return can be put
    // down to the victory.
    ownPlayer().setPlayerGiftCart(Value::list());
    HeroTownModel::getInstance().setBuyItemList(true, Value::list());
    play({"gone btn_gift 3"});
    // pay_shop_gift names an entry of the cart sent along with it; offerGift() does nothing
    // without such a match.
    const Value answer =
        Value::map({{"pay_shop_gift", offers[0]["giftId"]}, {"player_gift_cart", Value::list({offers[0]})}});
    GameEvent::dispatchEvent(GameEvent::EVENT_QV_BATTLE_GAME_END,
                             Value::map({{"isWin", true}, {"data", answer}}));
    play({"until PlayerGiftCartView 2", "wait 0.5", "tap PlayerGiftCartView/btn_close", "until btn_gift 1"});
}

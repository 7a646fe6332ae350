/*
 * Plants faults in a running game and checks that the order "roam" reports them. The first test
 * adds a button that logs an error, lets one run find it, and gives the reported orders to a
 * second run, where the same error must come up again. The second test puts up a window that
 * ignores both the back key and touches, and expects to be told its name.
 */
#include "app/driver/driver.h"
#include "app/game_run.h"
#include "base/log.h"
#include "client/city/main_city_view.h"
#include "client/hud/home_view.h"
#include "client/kit/pop_up_base_mask.h"
#include "engine/draw/shapes.h"
#include "engine/scene/stage.h"

#include <doctest/doctest.h>

using namespace qv;

namespace
{

struct Roaming {
    Roaming() { REQUIRE(player.order("player new")["ok"].toBool()); }

    GameRun run{{.drive = true}};
    Driver player{run};
};

/// Small, so that only a finger that aims finds it. Its third tap goes wrong.
void addFaultyButton()
{
    ownCityView()->homeView()->setVisible(false); // its buttons would take most of the taps
    auto& button = theStage().scene()->add(create<ColorBox>(Color{200, 0, 0}, Size{8, 8}), 10);
    button.setName("faulty");
    button.setPosition(700, 300);
    button.listen(
        TouchListener{.began = [&button](const Touch& touch) { return button.worldBox().contains(touch.at); },
                      .ended =
                          [taps = 0](const Touch&) mutable {
                              // The count lives in the listener, so the button of each run starts
                              // at zero.
                              if (++taps == 3)
                                  logError("the third tap");
                          }});
}

} // namespace

TEST_CASE("roaming finds an error, and the orders that it tells lead there again")
{
    Value found;
    {
        // The block ends the first run before the second is made; only the answer outlives it.
        Roaming first;
        addFaultyButton();
        found = first.player.order("roam 60");
    }
    CHECK(found["error"].toText() == "an error was logged: the third tap");
    CHECK(writeJson(found["windows"]).find("MainScene") != std::string::npos);

    Roaming second;
    addFaultyButton();
    for (const Value& order : found["orders"].items()) {
        // Asked before each order, so that the error can come from the last one only.
        CHECK(takeLoggedErrors().empty());
        second.player.order(order.textView());
    }
    CHECK(takeLoggedErrors() == std::vector<std::string>{"the third tap"});
}

TEST_CASE_FIXTURE(Roaming, "roaming finds a window that cannot be left")
{
    struct Trap : PopUpBaseMask {
        std::string_view className() const override { return "Trap"; }
        void onBackKey() override {}
        void onTouchEndedHandle(bool, Point) override {}
    };
    theStage().scene()->add(create<Trap>(), 10);
    CHECK(player.order("roam 0")["error"].toText() == "there is no way on from Trap");
}

/*
 * Puts single building views on a running scene and checks what they show and which events they
 * raise as taps, server pushes and time act on them. Most cases first call Lot::put, since the
 * view is empty until then, and then alternate play, which lets time pass or taps the screen, with
 * direct calls and dispatched events. Events are counted by name, so a repeated one fails a case
 * just as a missing one does. The case on stores needs no view and asks layersOf directly.
 */
#include "client/city/building/build_item_view.h"

#include "client/city/building/building_look.h"
#include "client/player/game_user.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/navigation/screens.h"
#include "client/runtime/session/globals.h"
#include "tests/game_fixture.h"

using namespace qv;

namespace
{

// Searches depth first and returns the first match; the starting node's own name is not compared.
// The pointer belongs to the tree, so look it up again after anything that may rebuild the marks.
Node* below(const Node& node, std::string_view name)
{
    for (const auto& child : node.children())
        if (Node* found = child->name() == name ? child.get() : below(*child, name))
            return found;
    return nullptr;
}

/// One building that the city does not know, above all else.
struct Lot : GameFixture, Lifetime {
    // Turns empty once the view has been removed, which the chest case checks at its end.
    Ref<BuildItemView> view;
    std::map<std::string, int, std::less<>> heard;

    void put(int64_t id, int64_t level, Value row)
    {
        row.set("cid", id);
        row.set("map_id", MapId(id, 90).text());
        row.set("level", level);
        auto made = create<BuildItemView>(std::make_shared<BuildItemModel>(row), UID());
        made->setScale(0.3f);
        made->setPosition(640, 300);
        view = showOnScene(std::move(made), {.z = 50}).as<BuildItemView>();
    }
    static Value busyFor(int64_t seconds)
    {
        return Value::map({{"build_start_time", SERVERTIME()}, {"build_cd", seconds}});
    }
    void hear(std::string_view event)
    {
        GameEvent::addEventListener(event, {this, [this](const Event& came) { ++heard[came.name]; }});
    }
    // Asking adds a zero entry for a name not heard yet, so heard.empty() no longer holds
    // afterwards. The chest case therefore clears the map at the start of each round.
    int timesHeard(std::string_view event) { return heard[std::string(event)]; }
    bool has(std::string_view name) const { return below(*view, name) != nullptr; }
    void tap(std::string_view name)
    {
        // The pause lets the button appear and settle before its place is read; REQUIRE then ends
        // the case before a null node could be used.
        play({"wait 0.5"});
        REQUIRE(has(name));
        const Point at = below(*view, name)->worldBox().center();
        play({concat("tap ", static_cast<int>(at.x), " ", static_cast<int>(at.y)), "wait 0.3"});
    }
};

} // namespace

TEST_CASE_FIXTURE(Lot, "a harvest is asked for once, and its bubble comes back when nothing came of it")
{
    ownPlayer().updateWood(0);
    put(10002, 2, Value::map({{"action", Value::map({{"startTime", SERVERTIME() - 3600}})}}));
    // The callbacks are kept instead of called, so the case itself decides when a request ends.
    std::vector<Callback<>> requests;
    view->postHarvest = {this, [&](const MapId&, Callback<> ended) { requests.push_back(ended); }};

    tap("btn_harvest");
    // This second harvest comes while the first is still unanswered and must not add a request.
    view->rpcHarvest();
    play({"wait 2"});
    REQUIRE(requests.size() == 1);
    CHECK(!has("btn_harvest"));
    requests[0]();
    CHECK(has("btn_harvest"));

    // With the store full, the tap gives the message and sends nothing, so the count stays at 1.
    // The bubble returns as soon as there is room again.
    ownPlayer().updateWood(ownPlayer().getWoodLimit());
    tap("btn_harvest");
    play({"expect text Your Lumber Yard is too full. Upgrade your Lumber Yard to hold more wood.", "wait 2"});
    CHECK(requests.size() == 1);
    CHECK(!has("btn_harvest"));
    ownPlayer().updateWood(0);
    CHECK(has("btn_harvest"));
}

TEST_CASE_FIXTURE(Lot, "an upgrade ends once, by the server's clock, however often the building looks")
{
    hear(GameEvent::EVENT_BUILD_BUILD_OR_UP_COMPLETE);
    put(10003, 4, busyFor(5));
    const auto picture = [&] { return layersOf(view->model(), ownPlayer()).front().name; };
    for (int i = 0; i < 20; ++i)
        view->tick();
    CHECK(timesHeard(GameEvent::EVENT_BUILD_BUILD_OR_UP_COMPLETE) == 0);
    // While the work to level 4 runs, the picture is still that of the level before; it changes to
    // the second one when the work ends.
    CHECK(picture().ends_with("build003_1.png"));

    play({"until \"Lv. 4\" 7"});
    // The work has already finished by itself here, so this late call must not raise the event
    // again.
    view->endUpgrading();
    play({"wait 3", "expect errors 0"});
    CHECK(timesHeard(GameEvent::EVENT_BUILD_BUILD_OR_UP_COMPLETE) == 1);
    CHECK(picture().ends_with("build003_2.png"));
}

TEST_CASE_FIXTURE(Lot,
                  "a chest is reported once its time is up and the server has dropped it, in either order")
{
    // Carries only a treasure number. The building was put down with 90, so 91 means another chest
    // and must leave this one alone.
    const auto drop = [](int treasure) {
        GameEvent::dispatchEvent(GameEvent::EVENT_QV_CITY_MAP_BOX_LIST_LOST_CODE,
                                 Value::map({{"treasureId", treasure}}));
    };
    hear(GameEvent::EVENT_QV_CITY_MAP_BOX_LIST_LOST);
    for (const bool isServerFirst : {true, false}) {
        CAPTURE(isServerFirst);
        heard.clear();
        put(12001, 1, busyFor(3));
        drop(91);
        CHECK(!view->isEnding());
        // Either half alone marks the chest as ending, but nothing is reported until the other
        // half has come too.
        isServerFirst ? drop(90) : play({"wait 5"});
        CHECK(view->isEnding());
        CHECK(heard.empty());
        play({"wait 5"});
        // In the first round this repeats a drop already seen and must not report twice; in the
        // second it is the half still lacking.
        drop(90);
        play({"wait 2"});
        CHECK(timesHeard(GameEvent::EVENT_QV_CITY_MAP_BOX_LIST_LOST) == 1);
        view->openMapBox(Value::map({{"coin", 50}}));
        play({"wait 2"});
        CHECK(!view);
    }
}

TEST_CASE_FIXTURE(Lot, "a plot whose time is up waits for its own push")
{
    put(12000, 1, busyFor(2));
    // The push names a plot by this number, so 48 below must not clear plot 47, even though its
    // time is up.
    view->model().landId = 47;
    int cleared = 0;
    view->onPlotCleared = {this, [&] { ++cleared; }};
    play({"wait 4"});
    ownPlayer().addIsPushLandBox(48);
    CHECK(view->isEnding());
    CHECK(cleared == 0);
    ownPlayer().addIsPushLandBox(47);
    play({"wait 3"});
    CHECK(cleared == 1);
}

TEST_CASE_FIXTURE(Lot,
                  "a main city names its owner for as long as it is occupied, whatever his name is made of")
{
    ownPlayer().setOwnerId("777");
    // The name holds markup and a format sign, both of which must appear as plain text.
    ownPlayer().ownerName = "[color=ff0000]%d";
    put(10009, 5, Value::map());
    play({"wait 1", "expect text Occupied by [color=ff0000]%d"});
    ownPlayer().setOwnerId(UID());
    play({"gone \"Occupied by [color=ff0000]%d\" 2", "expect errors 0"});
}

TEST_CASE_FIXTURE(Lot, "stores fill above a half and above four fifths")
{
    const BuildItemModel treasury(10017, 7), yard(10018, 1);
    const int64_t coins = ownPlayer().getGoldLimit(), wood = ownPlayer().getWoodLimit();
    // Each limit is reached but not yet passed at more 0. With a limit of 1000, 500 coins still
    // show no heap, 501 show the first, 800 keep it and 801 show the second.
    const struct {
        int tenths, more;
        std::string heap, logs;
    } cases[] = {{5, 0, "_front.png", "wood_1.png"},
                 {5, 1, "build_coin_1.png", "wood_2.png"},
                 {8, 0, "build_coin_1.png", "wood_2.png"},
                 {8, 1, "build_coin_2.png", "wood_3.png"}};
    for (const auto& one : cases) {
        CAPTURE(one.heap);
        ownPlayer().updateCoin(coins * one.tenths / 10 + one.more);
        ownPlayer().updateWood(wood * one.tenths / 10 + one.more);
        CHECK(layersOf(treasury, ownPlayer())[1].name.ends_with(one.heap));
        CHECK(layersOf(yard, ownPlayer())[1].name.ends_with(one.logs));
    }
}

/*
 * Plays through the city map with a real finger and a scripted server: moving, building, rows of
 * walls, plots, chests, visits and cages. `MapFixture` turns tiles into points of the screen, and
 * its `tap()`, `carry()` and `placeAt()` go the way of touches through the gestures to the map.
 * Most checks compare three things: what the view shows, what the record has saved, and how many
 * saves were sent. Points depend on how the map is scrolled, so `lookAt()` comes before the
 * touches that need a certain part of it.
 */
#include "client/channel/codec/command_codes.h"
#include "client/channel/rpc_city.h"
#include "client/city/building/build_item_view.h"
#include "client/city/city.h"
#include "client/city/map/map_viewport.h"
#include "client/player/game_user.h"
#include "client/rules/ground.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/navigation/city_commands.h"
#include "client/runtime/screen/scene_base.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/values/constants.h"
#include "client/runtime/values/number_format.h"
#include "client/tables/item_ids.h"
#include "client/works/works.h"
#include "engine/input/input.h"
#include "engine/layout/find_below.h"
#include "tests/game_fixture.h"

using namespace qv;

namespace
{

constexpr int64_t wall = Ground::wallId;

/// A new player, whose land is still empty around the tile (2, 2).
struct MapFixture : GameFixture {
    MapFixture() : GameFixture("new")
    {
        play({R"(server {"set": {"coin": 9000, "wood": 9000}})", "player again"});
    }

    static GameWorldController& map() { return *ownMap(); }
    static BuildItemView& view(const char* id) { return *map().getBuilding(MapId(id)); }
    static TileXY saved(const char* id) { return ownPlayer().getBuildingsCsysByBid(MapId(id)).value(); }
    static Node& viewport() { return *map().childByName("map"); }
    /// The middle of a tile.
    static Point onScreen(TileXY tile)
    {
        // The conversion gives a point that is half a tile's height off the middle. `toWorld()`
        // then takes in the present scroll, so the result holds only until the map moves.
        const Point middle =
            MapViewport::gridConverToBgMap(tile) - Point{0, static_cast<float>(tileHeightHalf)};
        return static_cast<MapViewport&>(viewport()).content().toWorld(middle);
    }

    void lookAt(TileXY tile)
    {
        map().antoMoveMap(MapViewport::gridConverToBgMap(tile));
        // The map glides there; points that were taken before it rests would miss their tile.
        run.wait(0.5);
    }
    void tap(TileXY tile)
    {
        ask(concat("tap ", onScreen(tile).x, " ", onScreen(tile).y));
        run.wait(0.6);
    }
    /// A finger rests for so long on the first tile, goes to the second, and leaves.
    void carry(TileXY from, TileXY to, double hold = 0)
    {
        const Point end = onScreen(to);
        theInput().press(0, onScreen(from));
        run.wait(hold);
        theInput().move(0, end);
        // One step between the move and the release, so the drag is seen before the finger leaves.
        run.step();
        theInput().release(0, end);
        run.wait(0.6);
    }
    /// Of a new building, from wherever it was offered.
    void placeAt(TileXY tile)
    {
        run.wait(0.5);
        // The offer depends on what is in sight, so its tile is read, not assumed. A press on it
        // takes hold without a rest, because a new building is in the air from the start.
        const TileXY offered = static_cast<BuildItemView*>(findBelow(map(), "new_building"))->tile();
        if (offered != tile)
            carry(offered, tile);
        map().buildConfirm();
        run.wait(0.3);
    }
    size_t saves() { return sent(ACT_SAVEMAP_CODE).size(); }
};

} // namespace

TEST_CASE_FIXTURE(MapFixture, "a building is carried to a free place, and the map shows what the server has")
{
    const char* store = "10017_0";
    const TileXY home = saved(store), free{2, 2}, other{2, 7};
    lookAt({10, 10});
    carry(home, free); // without a hold, that scrolls
    CHECK(view(store).tile() == home);
    // The drag before has scrolled the map, so the tiles have to be brought back into sight.
    lookAt({10, 10});

    // The main city stands there, so the place is not valid. `dropped()` then sends nothing and
    // leaves the building lifted, until the tap below puts it back.
    carry(home, saved("10009_0"), 0.6);
    CHECK(view(store).tile() == saved("10009_0")); // it stays in the air
    tap({0, 0});
    CHECK(view(store).tile() == home);
    // A lifted view has a z of 10000 or more; this shows that it is really down again.
    CHECK(view(store).z() == view(store).zOrder());
    CHECK(saves() == 0);

    // Once it is selected, the same drag without a hold moves it, where it scrolled the map
    // before.
    tap(home);
    CHECK(map().selected() == MapId(store));
    carry(home, free);
    CHECK(saved(store) == free);

    // The move is refused, so the view lies on `other` only until the request ends and then
    // returns to what the record has.
    play({R"(server {"fail": [17, "fcec0305"]})"});
    carry(free, other, 0.6);
    CHECK(view(store).tile() == free);

    play({R"(server {"lose": 17})"});
    carry(free, other, 0.6);
    play({"wait 36"});
    CHECK(view(store).tile() == other);
    // One for the drag that went well, one that was refused, and one whose answer was lost. The
    // two drags at the beginning sent none.
    CHECK(saves() == 3);
}

TEST_CASE_FIXTURE(MapFixture, "a new building is paid for once it has a place and a worker")
{
    lookAt({4, 4});
    REQUIRE(map().createNewBuild(10003));
    // This tile is beyond the edge of the land. Confirming gives the tip and keeps the building in
    // hand, so nothing is sent.
    placeAt({-1, 2});
    play({"expect text It cannot stand here."});
    tap({10, 0}); // it stays
    CHECK(saves() == 0);
    CHECK(count("btn_shop") == 0); // no button may lie over the tick

    play({R"(server {"fail": [17, "fcec0301"]})"});
    placeAt({2, 2});
    CHECK(count("new_building") == 0);
    CHECK(count("btn_shop") == 1);

    // How many he has now is also the number in the next map id, since they are counted from 0:
    // with none yet, the new one becomes 10003_0.
    const int64_t mines = ownPlayer().buildOnGrid(10003);
    REQUIRE(map().createNewBuild(10003));
    placeAt({2, 2});
    CHECK(
        sent(ACT_SAVEMAP_CODE).back() ==
        *parseJson(
            R"({"buildItems": [{"id": 10003, "tileX": 2, "tileY": 2}], "moveItems": [], "sellItems": []})"));
    CHECK(map().selected() == MapId(10003, mines));
    CHECK(map().getBuilding(map().selected())->tile() == TileXY{2, 2});
    CHECK(count("new_building") == 0);
}

namespace
{

// The floor is centred on the position, but the picture may be higher than the floor. At (100,
// 50), with a width of 40, a height of 20 and a picture height of 60, it covers x from 80 to 120
// and y from 40 to 100.
Rect pictureOf(const BuildItemView& building)
{
    const Point middle = building.position();
    return {middle.x - building.width() / 2, middle.y - building.height() / 2, building.width(),
            building.pictureHeight()};
}

} // namespace

TEST_CASE_FIXTURE(GameFixture, "a new building is offered where nothing hides it, also in a full city")
{
    REQUIRE(ownMap()->createNewBuild(10001));
    const auto& offered = static_cast<BuildItemView&>(*findBelow(*ownMap(), "new_building"));
    for (const auto& [id, building] : ownPlayer().getAllbuildings()) {
        const BuildItemView* other = ownMap()->getBuilding(id);
        CAPTURE(id.text());
        // Only what is drawn in front can hide the offer. `zOrder()` is compared and not `z()`,
        // because the offered one is in the air and would be above everything.
        CHECK_FALSE(
            (other && other->zOrder() > offered.zOrder() && pictureOf(*other).overlaps(pictureOf(offered))));
    }
}

TEST_CASE_FIXTURE(MapFixture, "a new building is offered beside the main city, also to who looks at its gate")
{
    const BuildItemView& city = view("10009_0");
    // The tile just past the far corner of the city: for one of 4 tiles at (10, 10) that is (14,
    // 14).
    lookAt({city.tile().x + city.numTiles(), city.tile().y + city.numTiles()});
    REQUIRE(map().createNewBuild(10003));
    const auto& offered = static_cast<BuildItemView&>(*findBelow(map(), "new_building"));
    CHECK_FALSE(pictureOf(offered).overlaps(pictureOf(city)));
}

TEST_CASE_FIXTURE(MapFixture, "walls follow each other, and a row of them is turned, carried and sold as one")
{
    int ends = 0; // when the buttons of the city come back
    GameEvent::addEventListener(GameEvent::GAME_QV_FUNC_EVENT_ADAPTER, withSession([&](const Event& event) {
                                    ends += event["etype"] == CityCommand::MoveEnds;
                                }));
    lookAt({4, 4});
    REQUIRE(map().createNewBuild(wall));
    // After each wall the next one is offered by itself, so one call of `createNewBuild()` is
    // enough for three. They get the ids 10013_0 to 10013_2.
    for (const int y : {2, 4, 6})
        placeAt({4, y});
    // No end of a move is told between the walls. The fourth, which is still on offer, has to be
    // cancelled for the first one.
    CHECK(ends == 0);
    map().buildCancel();
    CHECK(ends == 1);
    const auto liftRow = [this](TileXY at) {
        tap(at);
        REQUIRE(map().isCanRow());
        map().selectRowBuild(map().selected());
    };

    liftRow({4, 4});
    // The row turns around the wall at (4, 4). An offset of (0, 2) becomes (-2, 0), so 10013_2
    // goes from (4, 6) to (2, 4), and 10013_0 from (4, 2) to (6, 4).
    map().rowBuildRotate();
    // A tap on free ground saves a row that has moved and fits.
    tap({0, 10});
    CHECK(saved("10013_2") == TileXY{2, 4});
    CHECK(saved("10013_0") == TileXY{6, 4});

    liftRow({4, 4});
    // Three tiles to the left take 10013_2 from (2, 4) to (-1, 4), off the land. The row stays in
    // the air, and the tap then puts all of it back instead of saving.
    carry({4, 4}, {1, 4}); // one hangs over the edge
    CHECK(map().isRow());
    tap({0, 10});
    CHECK(view("10013_1").tile() == TileXY{4, 4});

    liftRow({4, 4});
    // Held by an end, not by the pivot; the whole row still moves by (1, 1). The place is valid,
    // so the drop saves it without a tap.
    carry({6, 4}, {7, 5});
    CHECK(saved("10013_2") == TileXY{3, 5});

    liftRow({5, 5});
    // With the row lifted, selling one means selling all three, after the question is answered.
    map().sellBuild(map().selected());
    play({"wait 0.5", "tap btn_sure", "wait 0.5"});
    CHECK(ownPlayer().buildOnGrid(wall) == 0);
    CHECK(count("10013_1") == 0);
    CHECK(!map().isRow());
}

TEST_CASE_FIXTURE(MapFixture, "a plot beside his land is bought at its sign, cleared, and leaves a chest")
{
    CHECK(!findBelow(*findBelow(map(), "plot_5"), "sign"));
    // At the beginning plot_5 offers no sign. The main city is set to level 3 before a plot is
    // bought.
    play({R"(server {"set": {"buildings.10009_0.level": 3}})", "player again"});
    map().moveToLand();
    play({"wait 0.5", "tap plot_1/sign", "until ExtendLandView", "wait 0.5", "tap btn_extend_now",
          "until 12000_1"});
    CHECK(count("plot_1") == 0);
    const size_t before = map().buildings().size();
    play({"gone 12000_1 60", "wait 1"});
    // The plot's entry goes and that of its chest comes, so the number stays the same.
    CHECK(map().buildings().size() == before);
    CHECK(findBelow(*findBelow(map(), "plot_10"), "sign"));
}

TEST_CASE_FIXTURE(MapFixture, "a plot's chest bursts with what it held, however it is opened")
{
    const struct {
        const char *way, *offer;
        bool isHurried;
        // How long the opening may take: a builder who needs 4 seconds gets 6. The hurried one
        // would need 900, so his chest can burst in time only because the work is cut short.
        int seconds;
    } ways[] = {
        {"for diamonds", R"("price": 5)", false, 0},
        {"by a builder", R"("freeConfig": {"item": ["coin", 5], "cd": 4})", false, 6},
        {"by a builder who is hurried", R"("freeConfig": {"item": ["coin", 5], "cd": 900})", true, 0},
    };
    const MapId chest("12003_0");
    for (const auto& [way, offer, isHurried, seconds] : ways) {
        CAPTURE(std::string(way));
        play({concat(
                  R"(server {"set": {"buildings_csys1.12003_0": [2, 2], "buildings.12003_0": )",
                  R"({"map_id": "12003_0", "cid": 12003, "level": 1, "action": {"awards": {"credits": 73}, )",
                  offer, "}}}}"),
              "player again"});
        // The Ref does not keep the view alive: it turns empty once the view is gone. That is
        // checked apart from `getBuilding()`, since a chest can be off the list while its view
        // still plays its last show.
        const Ref<BuildItemView> shown = map().getBuilding(chest);
        REQUIRE(shown);
        RpcCode::openLandBox(chest, {});
        run.wait(0.2);
        if (isHurried)
            RpcCode::cleanOneWorkLine(chest, {});
        play({concat("until \"x73\" ", seconds + 0.4), "wait 3", "expect mirror"});
        CHECK(!shown);
        CHECK(!map().getBuilding(chest));
    }
}

TEST_CASE_FIXTURE(GameFixture, "a chest beside the city bursts when its builder is done, sooner or later")
{
    // Each round opens the first chest that is left, so the city has to begin with two at least.
    for (const bool isHurried : {true, false}) {
        CAPTURE(isHurried);
        const int64_t treasure = ownPlayer().getMapBoxList().begin()->first;
        const MapId chest(BoxBuildId, treasure);
        const Ref<BuildItemView> shown = ownMap()->getBuilding(chest);
        REQUIRE(shown);
        // Read before the opening, while the chest's view and its awards are still there.
        const std::string toast = concat("\"", shopNum(shown->model().box_awards["coin"]), "\"");
        RpcCode::openMapBox(treasure, {});
        run.wait(0.2);
        if (isHurried)
            RpcCode::cleanOneWorkLine(chest, {});
        else
            ask(concat("pause ", shown->model().getBuildingTimeShow() - 4));
        play({concat("until ", toast, " ", isHurried ? 0.5 : 7), "gone " + toast, "expect mirror"});
        CHECK(!shown);
        CHECK(!ownMap()->getBuilding(chest));
    }
}

TEST_CASE_FIXTURE(MapFixture, "a building's page that is closed leaves its building selected, and no other")
{
    map().selectBuilding(MapId("10017_0"));
    REQUIRE(map().selected());
    // The page belongs to another building than the selected one, and closing it must leave that
    // other one selected.
    openBuildInfo(MapId("10009_0"));
    play({"wait 0.5", "tap btn_close"});
    CHECK(map().selected() == MapId("10009_0"));
    play({"key back"});
    CHECK(map().selected() == MapId());
}

TEST_CASE_FIXTURE(MapFixture, "a visit ends by any road, and one that fails leaves nothing behind")
{
    const auto visitSomebody = [this] {
        visit(1001);
        play({"gone LoadingView"});
    };
    const auto isHome = [this] {
        play({"wait 0.5"});
        tap(saved("10009_0"));
        // Selecting the city by a touch proves that no layer of the visit still lies over the map.
        // The selection is undone so that the next round starts with an empty hand.
        const bool takesTouches = map().selected() == MapId("10009_0");
        map().cancelBuildClick();
        return takesTouches && VISIT_UID().empty() && !playerOf(1001) && runningView()->isNotPop();
    };

    visitSomebody();
    CHECK(VISIT_UID() == "1001");
    CHECK(!map().shown());
    // A hold and a drag on somebody else's map must not send a move.
    carry({20, 20}, {2, 2}, 0.6);
    CHECK(saves() == 0);
    onGoHome();
    CHECK(isHome());

    visitSomebody();
    runningView()->closeAllPopView();
    CHECK(isHome());

    visitSomebody();
    play({"key back"});
    CHECK(isHome());

    // Here the visit itself fails. He has to be home as after any other, with no visitor's id and
    // no record of the other player left.
    play({R"(server {"fail": [77, "fcec0309"]})"});
    visitSomebody();
    CHECK(isHome());

    // A visit to himself leads nowhere and leaves him at home.
    visit(UID());
    CHECK(isHome());
}

TEST_CASE_FIXTURE(MapFixture, "the guild can be asked about each slave once, until the player leaves it")
{
    const auto offers = [](const char* id) { return findBelow(view(id), "helpBtn") != nullptr; };
    ownPlayer().setSociaty(12);
    ownPlayer().setOwnerId("1007");
    // The first slave has been asked about, the second cage is empty, and the third is taken and
    // not asked about yet, so only the third cage gets the button.
    ownPlayer().setSlave(
        *parseJson(R"([{"uid": 1001, "is_award": 0, "is_help": 1}, {}, {"uid": 1003, "is_award": 0}])"));
    CHECK(!offers("11001_1"));
    CHECK(!offers("11001_2"));
    CHECK(offers("11001_3"));
    CHECK(offers("10009_0"));

    // Both offers depend on being in a guild, so they vanish although the slaves and the owner are
    // still the same.
    GameEvent::dispatchEvent(GameEvent::EVENT_KICKED_OUT_OF_THE_COUNTRY);
    CHECK(!offers("11001_3"));
    CHECK(!offers("10009_0"));
}

TEST_CASE_FIXTURE(MapFixture, "an empty cage tells how its prisoner got away, but not after a later term")
{
    const auto shows = [](const char* sign) { return findBelow(view("11001_1"), sign) != nullptr; };
    const Value taken = *parseJson(R"([{"uid": 1001, "is_award": 0}])");
    ownPlayer().setSlave(taken);
    // The cage empties in the same update that brings a state for prisoner 1001, and that state
    // chooses the sign.
    ownPlayer().update(*parseJson(R"({"player_slave": {"slave": [{}]}, "slaveState": {"1001": 2}})"));
    CHECK(shows("dikang"));
    CHECK(!shows("paiqian_new"));

    // The same prisoner is taken again and then gone without a new state. The sign of the first
    // time must not come back.
    ownPlayer().setSlave(taken);
    ownPlayer().setSlave(Value::list());
    CHECK(!shows("dikang"));
}

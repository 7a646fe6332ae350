/*
 * Tests the editing of city layouts at three levels: the hand that interprets gestures, the draft
 * below it, and the whole editor driven by touches and button names. The fixture's helpers place
 * and tap without a screen, or turn tiles into screen points for real finger input. faultOf()
 * recounts all buildings and their tiles independently of the draft, and the random test asks it
 * after each gesture. The later tests follow fixed stories, including refused drops, cancelled
 * touches, a restart and failed saves.
 */
#include "base/random.h"
#include "client/channel/codec/command_codes.h"
#include "client/city/building/build_item_view.h"
#include "client/city/city.h"
#include "client/city/layouts/single_city_thumbnail_view.h"
#include "client/city/map/map_viewport.h"
#include "client/player/game_user.h"
#include "client/runtime/screen/scene_child.h"
#include "client/runtime/values/constants.h"
#include "engine/input/input.h"
#include "engine/layout/find_below.h"
#include "tests/game_fixture.h"

#include <set>

using namespace qv;

namespace
{

const MapId castle("10009_0");
constexpr int64_t wall = Ground::wallId;

/// A grown player: his first layout is in force, the others are empty.
struct LayoutsFixture : GameFixture {
    static MapId nextWall(const LayoutHand& hand)
    {
        // Needs at least one wall in the list, since the search result is used unchecked. The last
        // one is taken, which is also the end from which lines take their spares.
        const auto groups = hand.groups();
        return std::ranges::find(groups, wall, &LayoutDraft::Group::bid)->builds.back();
    }
    static MapId put(LayoutHand& hand, const MapId& id, TileXY tile)
    {
        hand.addNewBuild(id, tile);
        // A refused drop would send the building back to the list, so the test stops here and not
        // at some later check.
        REQUIRE(hand.dropped());
        return id;
    }
    static void tap(LayoutHand& hand, const LayoutHand::Pointed& at)
    {
        // grabs() has to come first: it notes the touched ghost that tapped() then reads.
        hand.grabs(at);
        hand.tapped(at);
    }

    // --- on the screen ---
    static SingleCityThumbnailView& editor() { return *sceneChildOfType<SingleCityThumbnailView>(); }
    static BuildItemView& viewOf(const MapId& id)
    {
        return *static_cast<BuildItemView*>(findBelow(editor(), id.text()));
    }
    static Point onScreen(TileXY tile)
    {
        const Point middle =
            MapViewport::gridConverToBgMap(tile) - Point{0, static_cast<float>(tileHeightHalf)};
        // Goes through the map's own content node, so the point holds however the map is scrolled
        // or scaled.
        return static_cast<MapViewport*>(editor().childByName("layout_map"))->content().toWorld(middle);
    }
    void press(std::initializer_list<std::string_view> buttons)
    {
        // Waiting for each button lets a press open the panel that holds the next one.
        for (const std::string_view button : buttons)
            play({concat("until ", button), concat("tap ", button), "wait 0.5"});
    }
    void fingerTo(Point at)
    {
        theInput().move(0, at);
        run.step();
    }
    /// Out of the list, until its topmost tile is there. The finger stays down.
    Point carryFromList(int64_t bid, TileXY tile)
    {
        const Node* item = findBelow(editor(), concat("unplaced_", bid));
        REQUIRE(item);
        theInput().press(0, item->worldBox().center());
        fingerTo({600, 200});
        // A building from the list hovers two tile heights above the finger, and a tile two
        // further in both x and y lies that much lower. To bring the castle to (10, 10) the finger
        // goes to (12, 12).
        const Point end = onScreen({tile.x + 2, tile.y + 2});
        fingerTo(end);
        return end;
    }
    void letGo(Point at)
    {
        theInput().release(0, at);
        run.wait(0.4);
    }
};

/// Without the draft's own rules: every building is either listed or placed, alone and on cleared land.
std::string faultOf(const LayoutHand& hand, size_t buildings)
{
    std::vector<bool> isTaken(Ground::side * Ground::side);
    // Marks the tiles of a footprint and tells whether all of them were on the ground and free. It
    // stops at the first one taken, which is enough as the caller then reports a fault.
    const auto take = [&](Footprint place) {
        bool wasFree = place.x >= 0 && place.y >= 0 && place.x + place.width <= Ground::side &&
                       place.y + place.height <= Ground::side;
        for (int i = 0; wasFree && i < place.width * place.height; ++i) {
            // Walks the footprint row by row: with width 2, i = 3 gives x + 1 and y + 1.
            const int tile = (place.x + i % place.width) * Ground::side + place.y + i / place.width;
            wasFree = !isTaken[tile];
            isTaken[tile] = true;
        }
        return wasFree;
    };
    const std::vector<int64_t> cleared = ownPlayer().getLandList();
    // Plots not yet cleared are taken before any building, so one that stands on them is reported
    // like an overlap.
    for (int plot = 1; plot <= plotCount; ++plot)
        if (std::ranges::count(cleared, plot) == 0)
            take(plotFootprint(plot));

    std::set<MapId> seen;
    for (const auto& [id, tile] : hand.draft().placed())
        if (seen.insert(id); !take(hand.draft().footprintOf(id, tile)))
            return id.text() + " has no room";
    for (const LayoutDraft::Group& group : hand.groups())
        for (const MapId& id : group.builds)
            if (!seen.insert(id).second)
                return id.text() + " is there twice";
    // What hovers may also be among the placed, so a repeated id is no fault here. No line may be
    // in progress, because its promised spares are missing from groups().
    for (const auto& [id, tile] : hand.lifted())
        seen.insert(id);
    return seen.size() == buildings ? "" : "one is lost";
}

} // namespace

TEST_CASE_FIXTURE(LayoutsFixture, "random gestures in a layout lose no building and lay none on another")
{
    // The fixed seed makes a failing gesture number repeatable.
    Random luck(7);
    LayoutHand hand(ownPlayer(), 1);
    // Taken as the number of all buildings, so the first layout must start with none in its list.
    const size_t buildings = hand.draft().placed().size();
    const auto anyTile = [&] {
        // The range runs into negative tiles, so that drops beyond the edge are tried too.
        return TileXY{static_cast<int>(luck.whole(-4, 32)), static_cast<int>(luck.whole(-4, 32))};
    };
    const auto anyPoint = [&]() -> LayoutHand::Pointed {
        // Blind aim would seldom meet a ghost or a hovering building, so some points are steered
        // there: ghosts first, then the selected building, then one of what hovers.
        const bool aimsAtHand = luck.whole(0, 2) > 0;
        const Places& places = aimsAtHand && !hand.lifted().empty() ? hand.lifted() : hand.draft().placed();
        if (const auto ghosts = hand.ghosts(); aimsAtHand && !ghosts.empty())
            return {luck.pick(ghosts), {}};
        if (aimsAtHand && places.contains(hand.selected()))
            return {places.at(hand.selected()), hand.selected()};
        // Has to catch an empty map before the pick below, which would have no entry to choose.
        if (places.empty() || luck.whole(0, 9) == 0)
            return {anyTile(), {}};
        const auto& [id, tile] = *std::next(places.begin(), luck.whole(0, std::ssize(places) - 1));
        return {tile, id};
    };
    // A second finger may press them in the middle of a drag.
    const std::vector<std::function<void()>> buttons{
        [&] { hand.selectRowBuild(); },
        [&] { hand.selectRowBuild(); },
        [&] { hand.rowBuildRotate(); },
        [&] { hand.removeBuildRowOrOne(); },
        [&] {
            hand.moveAllBuilds(luck.pick<TileXY>({{1, 0}, {-1, 0}, {0, 1}, {0, -1}}));
        },
        [&] { hand.isDelete = luck.whole(0, 3) == 0; },
        [&] { luck.whole(0, 20) == 0 ? hand.removeAllBuilds() : hand.settle(); },
        [&] { hand.follow(); }};
    const auto dragAndDrop = [&] {
        // May make no move at all, so a grab followed directly by a drop is covered.
        for (int64_t moves = luck.whole(0, 2); moves > 0; --moves) {
            hand.dragged(anyTile());
            if (luck.whole(0, 9) == 0)
                luck.pick(buttons)();
        }
        hand.dropped();
    };

    int changes = 0, rows = 0;
    for (int gesture = 0; gesture < 4000; ++gesture) {
        const Places before = hand.draft().placed();
        const int64_t kind = luck.whole(0, 9);
        const LayoutHand::Pointed at = anyPoint();
        if (kind < 3) {
            tap(hand, at);
        } else if (kind < 6) {
            // A long press is tried only where the grab was refused.
            if (hand.grabs(at) || hand.held(at))
                dragAndDrop();
        } else if (const auto groups = hand.groups(); kind < 8 && !groups.empty()) {
            // With an empty list this branch is skipped and a button is pressed instead.
            hand.addNewBuild(luck.pick(groups).builds.back(), anyTile());
            dragAndDrop();
        } else {
            luck.pick(buttons)();
        }
        changes += hand.draft().placed() != before;
        rows += hand.isRow();
        REQUIRE_MESSAGE(faultOf(hand, buildings) == "", "after gesture ", gesture);
    }
    // Guards against a run that passes because hardly anything happened: enough gestures must
    // alter the draft, and some must end with a row in hand.
    CHECK(changes > 500);
    CHECK(rows > 5);
}

TEST_CASE_FIXTURE(LayoutsFixture, "walls of a layout grow in chains and lines, and turn as a row")
{
    LayoutHand hand(ownPlayer(), 2);
    put(hand, castle, {14, 8});
    // The wall becomes the anchor because spares are left, which is why ghosts show at once on its
    // four sides, one wall's width of 2 tiles away.
    const MapId first = put(hand, nextWall(hand), {10, 10});
    CHECK(hand.ghosts() == std::vector<TileXY>{{10, 8}, {10, 12}, {8, 10}, {12, 10}});

    REQUIRE(hand.grabs({{12, 10}, {}}));
    // Lines count whole walls from the anchor's edge. Downwards that edge is y 12: a finger at y
    // 16 is 4 tiles past it and gives 12 and 14, while y 13 is just 1 past and gives none. Spots
    // inside the castle are left out, but the line goes on behind it.
    const struct {
        const char* name;
        TileXY finger;
        std::vector<TileXY> line;
    } drags[] = {{"through the castle", {22, 11}, {{12, 10}, {20, 10}}},
                 {"back", {14, 11}, {{12, 10}}},
                 {"to the upper left", {5, 10}, {{8, 10}, {6, 10}}},
                 {"over the edge", {10, -9}, {{10, 8}, {10, 6}, {10, 4}, {10, 2}, {10, 0}}},
                 {"not past a whole wall", {10, 13}, {}},
                 {"to the lower left", {10, 16}, {{10, 12}, {10, 14}}}};
    // All drags belong to one touch, and each replaces the line of the one before.
    for (const auto& [name, finger, line] : drags) {
        hand.dragged(finger);
        CHECK_MESSAGE(hand.ghosts() == line, std::string(name));
    }
    hand.dropped();
    // (11, 17) lies on the ghost at (10, 16), below the last wall laid. With the first wall and
    // two from the line, that makes four.
    tap(hand, {{11, 17}, {}}); // the chain goes on from the line's end
    CHECK(hand.draft().rowThrough(first).size() == 4);

    const Places upright = hand.draft().placed();
    // The first tap selects the wall, and the last, on an empty tile, makes the turned row come
    // down or go back.
    const auto turnAndTap = [&](int turns) {
        tap(hand, {{10, 10}, first});
        hand.selectRowBuild();
        for (int turn = 0; turn < turns; ++turn)
            hand.rowBuildRotate();
        tap(hand, {{0, 0}, {}});
    };
    // Three quarter turns would put the wall from (10, 14) on (14, 10), where the castle stands,
    // so the whole row returns.
    turnAndTap(3); // into the castle
    CHECK(hand.draft().placed() == upright);
    turnAndTap(1);
    // One turn lays the column along y 10: the wall from y 16 ends at x 4.
    for (const auto& [id, tile] : hand.draft().rowThrough(first))
        CHECK(tile == TileXY{20 - upright.at(id).y, 10});

    tap(hand, {{10, 10}, first});
    hand.selectRowBuild();
    hand.removeBuildRowOrOne();
    CHECK(hand.draft().placed().size() == 1);
}

TEST_CASE_FIXTURE(LayoutsFixture, "all buildings of a layout move up to locked land, whatever has been sold")
{
    const MapId sold("10801_77"), house("10001_0");
    // The sold building is in the saved layout but not among the player's own, and it stands at
    // the very edge.
    ownPlayer().setBuildingsCsys({{castle, {1, 0}}, {house, {7, 0}}, {sold, {0, 0}}}, 2);
    LayoutDraft draft(ownPlayer(), 2);
    CHECK(!draft.moveAllBuilds({0, -1}));
    CHECK(!draft.isChanged());
    CHECK(draft.moveAllBuilds({-1, 0}));
    CHECK(!draft.canMoveAll({-1, 0}));
    // Its entry moves along with the rest, even off the ground, and has not held them back.
    CHECK(draft.csysInfo()[sold.text()] == Value::list({-1, 0}));

    while (draft.moveAllBuilds({1, 0})) {
    }
    const Ground land(ownPlayer().getLandList());
    const Footprint last = draft.footprintOf(house, draft.placed().at(house));
    CHECK(last.x > 20);
    // The strip one tile wide behind the house must be unusable, which shows that the land stopped
    // the move and not some earlier limit.
    CHECK(!land.checkBuildingArea({last.x + last.width, 0, 1, last.height}));
}

TEST_CASE_FIXTURE(LayoutsFixture, "a building that a layout has no room for waits in its list")
{
    GameUser& me = ownPlayer();
    const MapId house("10001_0"), fits("10013_901"), collides("10013_902");
    // The castle's footprint covers (2, 2), so the house cannot be placed and has to turn up in
    // the list.
    me.setBuildingsCsys({{castle, {0, 0}}, {house, {2, 2}}}, 2);
    LayoutHand hand(me, 2);
    const size_t buildings = me.getBuildingsCsys(1).size();
    CHECK(faultOf(hand, buildings) == "");
    CHECK(hand.draft().placed().size() == 1);

    // While he edits, the city gains two and loses the one in his hand.
    for (const auto& [id, tile] : Places{{fits, {20, 20}}, {collides, {2, 2}}}) {
        me.buildings[id] = std::make_shared<BuildItemModel>(wall, 1);
        me.setBuildingsCsysByBid(id, tile);
    }
    const MapId lost = nextWall(hand);
    hand.addNewBuild(lost, {12, 12});
    me.buildings.erase(lost);
    // Until this call the hand still holds the erased wall; following the city must empty it.
    hand.follow();
    CHECK(hand.lifted().empty());
    CHECK(hand.draft().placed().contains(fits));
    // Two gained and one lost make one more than before.
    CHECK(faultOf(hand, buildings + 1) == "");
}

TEST_CASE_FIXTURE(LayoutsFixture, "three layouts are edited, copied and used, and outlast a restart")
{
    const Places original = ownPlayer().getBuildingsCsys(1);
    play({"open city_layouts", "wait 0.5"});
    press({"item_2", "btn_use", "btn_copy", "item_1"}); // an empty one can become the city in neither way
    CHECK(count("AlertYesNo") == 0);
    CHECK(sent(ACT_USE_CUSTOM_CITY_CODE).empty());

    press({"btn_cancel", "btn_edit"});
    Point finger = carryFromList(10009, {-1, 10}); // over the edge
    // Hovering beyond the edge is allowed; it is the drop that is refused.
    CHECK(viewOf(castle).tile() == TileXY{-1, 10});
    letGo(finger);
    CHECK(editor().hand().draft().placed().empty());
    carryFromList(10009, {10, 10});
    theInput().cancel(0);
    run.wait(0.4);
    CHECK(editor().hand().draft().placed().empty());
    CHECK(editor().hand().lifted().empty());
    letGo(carryFromList(10009, {10, 10}));
    theInput().press(0, onScreen({12, 12})); // lifted from the map, it goes back likewise
    // Long enough for the touch to count as held, which lifts the castle without selecting it
    // first.
    run.wait(0.6);
    fingerTo(onScreen({15, 12}));
    // The finger went from x 12 to 15, so the castle goes from 10 to 13.
    REQUIRE(editor().hand().lifted() == Places{{castle, {13, 10}}});
    theInput().cancel(0);
    CHECK(editor().hand().lifted().empty());
    theInput().press(0, onScreen({12, 12}));
    run.wait(0.6);
    const Point list{600, 60};
    fingerTo(list);
    // Letting go above the list puts a placed building away, unlike the cancelled touch before,
    // which left it standing.
    letGo(list);
    CHECK(editor().hand().draft().placed().empty());
    letGo(carryFromList(10009, {10, 10}));
    press({"btn_save"});
    CHECK(ownPlayer().getBuildingsCsys(2) == Places{{castle, {10, 10}}});

    press({"item_1", "btn_copy", "item_3", "btn_sure", "btn_edit", "btn_set", "btn_3"});
    const Point gate = viewOf(castle).worldBox().center();
    play({concat("tap ", gate.x, " ", gate.y), "wait 0.4"});
    REQUIRE(!editor().hand().draft().placed().contains(castle));
    press({"btn_save", "btn_use"});
    // Without its castle the third layout must not come into force, so the first still is.
    CHECK(ownPlayer().cur_buildings_csys == 1);
    press({"btn_edit"});
    letGo(carryFromList(10009, original.at(castle)));
    press({"btn_set", "btn_2", "btn_up", "btn_sure", "btn_save", "btn_use"});
    CHECK(ownMap()->getBuilding(castle)->tile() == TileXY{original.at(castle).x, original.at(castle).y - 1});
    // The copy was shifted up by one and used, yet the layout it was copied from is untouched.
    CHECK(ownPlayer().getBuildingsCsys(1) == original);

    // Copied before the restart, to be compared with what is loaded after it.
    const std::array layouts{ownPlayer().getBuildingsCsys(1), ownPlayer().getBuildingsCsys(2),
                             ownPlayer().getBuildingsCsys(3)};
    play({"player again", "expect user cur_buildings_csys 3", "expect errors 0"});
    for (int layout = 1; layout <= 3; ++layout)
        CHECK(ownPlayer().getBuildingsCsys(layout) == layouts[layout - 1]);
}

TEST_CASE_FIXTURE(LayoutsFixture, "the editor of the layout in force stays open until a save has succeeded")
{
    const TileXY home = ownPlayer().getBuildingsCsys().at(castle);
    play({"open city_layout_in_force"});
    press({"btn_set", "btn_1", "btn_save", "btn_5"});
    // Pressing save on this draft must send nothing to the server.
    CHECK(sent(ACT_SAVE_CUSTOM_CITY_CODE).empty());
    press({"btn_sure"});
    play({"gone SingleCityThumbnailView", "open city_layout_in_force"});
    press({"btn_set", "btn_2", "btn_left", "btn_sure"});
    REQUIRE(viewOf(castle).tile() == TileXY{home.x - 1, home.y});

    play(
        {R"(server {"fail": ["ACT_SAVE_CUSTOM_CITY_CODE", "fcec0027"]})", "tap btn_save", "until not_saved"});
    // The editor shows the new place, but after a refused save the city itself must still have the
    // old one.
    CHECK(ownMap()->getBuilding(castle)->tile() == home);
    // Now the answer is lost instead. The editor has to report that as well and keep the draft, so
    // that a second save can succeed and close it.
    play({"wait 0.5", R"(server {"lose": "ACT_SAVE_CUSTOM_CITY_CODE"})", "tap btn_save", "gone not_saved",
          "until not_saved 40", "wait 0.5", "tap btn_sure", "wait 0.5", "tap btn_save",
          "gone SingleCityThumbnailView", "expect mirror"});
    CHECK(ownMap()->getBuilding(castle)->tile() == TileXY{home.x - 1, home.y});
}

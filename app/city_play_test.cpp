// The city as a player plays it: by taps alone, from the HUD down to the server's rules and back.
#include "client/channel/codec/command_codes.h"
#include "client/city/building/build_item_view.h"
#include "client/city/city.h"
#include "client/player/game_user.h"
#include "client/player/owned.h"
#include "tests/game_fixture.h"

using namespace qv;

namespace
{

struct CityFixture : GameFixture {
    using GameFixture::GameFixture;

    /// After each there is time for what it opens.
    void tap(const std::vector<std::string>& targets)
    {
        // The pause lets a view opened by one target appear before the next is looked for. A
        // target is one word of an order, so a label with blanks, such as "Gold Mine", brings its
        // own quotes.
        for (const std::string& target : targets)
            play({"tap " + target, "wait 0.6"});
    }
    static int64_t wealth()
    {
        // One number for three purses, enough to see whether a deed cost or brought something.
        // Equal and opposite changes in two purses would cancel out.
        return ownPlayer().getCoin() + ownPlayer().getWood() + ownPlayer().getCredits();
    }

    void expectTheServersCity()
    {
        play({"expect mirror"});
        // The screen gets up to five seconds to show each amount, so this may pass time. The
        // quotes are part of the query.
        for (const int64_t purse : {ownPlayer().getCoin(), ownPlayer().getWood(), ownPlayer().getCredits()})
            play({concat("until \"", withThousands(purse), "\" 5")});
        CHECK(count("new_building") == 0);
        for (const auto& [id, tile] : ownPlayer().getBuildingsCsys()) {
            const BuildItemView* view = ownMap()->getBuilding(id);
            REQUIRE_MESSAGE(view, id.text());
            CHECK_MESSAGE(view->tile() == tile, id.text());
            // Addresses are compared, not values: a view on an equal copy would look right here
            // and miss later changes to what the player owns.
            CHECK_MESSAGE(&view->model() == ownPlayer().getBuildByBid(id).get(), id.text());
        }
    }
};

} // namespace

TEST_CASE("a new player of each nation builds, moves, upgrades, harvests and rises, and it lasts")
{
    const struct {
        const char *nation, *city, *mine;
    } nations[] = {
        {"human", "10009_0", "10003_0"}, {"elf", "10109_0", "10103_0"}, {"orc", "10209_0", "10203_0"}};
    for (const auto& [nation, city, mine] : nations) {
        CAPTURE(std::string(nation));
        CityFixture game("new", {.nation = nation});
        game.tap({"btn_build", "tab_build", "card#4", "build_sure"});
        game.play({"expect user wood 4900", "wait 6", "expect user exp 7"});

        const TileXY offered = ownPlayer().getBuildingsCsysByBid(MapId(mine)).value();
        game.tap({mine});
        const Point from = ownMap()->getBuilding(MapId(mine))->worldBox().center();
        // The drag starts at the middle of the building, read from the map because its tile was
        // chosen by the game. The check below asks only that the tile has changed.
        game.play({concat("drag ", from.x, " ", from.y, " ", from.x + 130, " ", from.y), "wait 0.6"});
        CHECK(ownPlayer().getBuildingsCsysByBid(MapId(mine)) != offered);

        // With 590 experience, the finished upgrade of the city is enough for level 2, whose view
        // is awaited below.
        game.play({R"(server {"set": {"exp": 590}})"});
        game.tap({city, "btn_upgroup", "btn_addspeed", "btn_speed_up_all", "btn_sure"});
        game.play({"until LevelUpView 5", "wait 1", "tap LevelUpView/btn", "gone LevelUpView",
                   "expect user level 2", "expect user credits 498", "expect user coin 3550"});
        CHECK(ownPlayer().getMainCityBuildLevel() == 2);

        game.play({R"(server {"clock": 3600})"});
        // Taken before the player comes back, so whatever did not outlast the new start shows up
        // as a difference.
        const Value before = ownedBy(ownPlayer());
        game.play({"player again", "wait 1"});
        CHECK(differences(before, ownedBy(ownPlayer())) == "");

        game.tap({concat(mine, "/btn_harvest")});
        // 3550 is the coin left after the rise, so the harvest has to bring more than 500.
        CHECK(ownPlayer().getCoin() > 3550 + 500);
        game.expectTheServersCity();
    }
}

TEST_CASE("refused, late or lost, a command is sent once, and the map ends with what the server has")
{
    // The last tap of a deed is the one that sends its command; those before it lead there.
    const struct {
        const char* name;
        int command;
        std::vector<std::string> taps;
    } deeds[] = {
        {"finish",
         ACT_CLEAN_ONE_WORK_LINE_CODE,
         {"10018_1", "btn_upgroup", "btn_addspeed", "btn_speed_up_all", "btn_sure"}},
        {"harvest", ACT_DELIVERY_NEW_CODE, {"10003_1"}},
        {"sell", ACT_SAVEMAP_CODE, {"10013_5", "btn_sell", "btn_sure"}},
        {"upgrade", ACT_BUILD_UPGRADE_CODE, {"10022_1", "btn_upgroup", "btn_addspeed"}},
        {"boost", ACT_SPEED_INCREASE_CODE, {"10002_2", "btn_speed_promote", "btn_sure"}},
        {"land", ACT_EXPAND_NOW_CODE, {"plot_23/sign", "btn_extend_now"}},
        {"buy",
         ACT_SAVEMAP_CODE,
         {"btn_build", "tab_build", "\"Cottage\"", "build_sure"}}, // the map moves there
    };
    // CODE gives way to the command's number. The wait adds to the 0.6 seconds of the last tap, so
    // an answer delayed by 2 seconds has 2.6 to arrive.
    const struct {
        const char *order, *wait;
        bool isDone;
    } fates[] = {
        {R"(server {"fail": [CODE, "fcec0305"]})", "wait 0.5", false},
        {R"(server {"delay": [CODE, 2]})", "wait 2", true},
        {R"(server {"lose": CODE})", "wait 36", true},
    };
    for (const auto& fate : fates) {
        CAPTURE(std::string(fate.order));
        CityFixture game;
        // The deeds of one fate share a game, so each starts from what the earlier ones left.
        for (const auto& deed : deeds) {
            CAPTURE(std::string(deed.name));
            // The count is compared with an earlier one because sell and buy use the same command.
            const size_t sentBefore = game.sent(deed.command).size();
            game.play({replaceAll(fate.order, "CODE", concat(deed.command))});
            game.tap({deed.taps.begin(), deed.taps.end() - 1});
            const int64_t before = game.wealth();
            game.tap({deed.taps.back()});
            game.play({fate.wait});
            CHECK(game.sent(deed.command).size() == sentBefore + 1);
            CHECK((game.wealth() != before) == fate.isDone);
            game.expectTheServersCity();
            if (game.count("AlertYesNo") > 0) // no answer has come
                game.tap({"btn_sure"});
            if (game.count("ExtendLandView") > 0) // it stays for another try
                game.tap({"btn_close"});
        }
    }
}

TEST_CASE("without room for a building, the player is told so and pays nothing")
{
    CityFixture game("new");
    Value hedges = Value::map();
    for (int i = 0; i < 36; ++i) { // three tiles between them, and a mine takes four
        const std::string id = concat("10801_", i);
        hedges.set("buildings." + id, Value::map({{"map_id", id}, {"cid", 10801}, {"level", 1}}));
        // A grid of six by six: number 0 stands at 3, 3, number 7 at 7, 7 and number 35 at 23, 23.
        hedges.set("buildings_csys1." + id, Value::list({i % 6 * 4 + 3, i / 6 * 4 + 3}));
    }
    // The hedges are set on the server, so the player has to come in again to find them on his
    // map.
    game.play({"server " + writeJson(Value::map({{"set", hedges}})), "player again"});
    game.tap({"btn_build", "tab_build", "\"Gold Mine\""});
    game.play({"expect text There is no room for this building.", "expect sent ACT_SAVEMAP_CODE 0"});
    CHECK(game.count("new_building") == 0);
}

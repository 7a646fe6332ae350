/*
 * Tests the upgrade page, its figures, the guild hall's info and the store by playing short
 * scripts against a game with a scripted server. The fixture changes the player's fields on that
 * server and opens upgrade pages for a building and level of the test's choice. Most checks read
 * the text on the screen, count upgrades, or collect the events that the store raises.
 */
#include "base/text.h"
#include "client/channel/codec/command_codes.h"
#include "client/channel/rpc_account.h"
#include "client/city/models/build_store_model.h"
#include "client/kit/ways/city_ways.h"
#include "client/player/game_user.h"
#include "client/runtime/events/game_event.h"
#include "client/works/build_desc_view.h"
#include "client/works/works.h"
#include "tests/game_fixture.h"

using namespace qv;

namespace
{
struct WorksGame : GameFixture {
    using GameFixture::GameFixture;

    int upgrades = 0;

    // Changes the server's side first and then fetches the user again, since the client's record
    // would otherwise keep the old values. The wait leaves time for the answer.
    void set(std::string_view fields)
    {
        play({concat("server {\"set\": {", fields, "}}")});
        RpcCode::getUsersInfo(false);
        play({"wait 0.3"});
    }
    // The model is made from an id and a level, so the player need not own such a building. The
    // callback only counts: no upgrade is sent and no wood is spent.
    void openUpgrade(int64_t buildingId, int64_t level)
    {
        showDialog<BuildDescView>(std::make_shared<BuildItemModel>(buildingId, level),
                                  BuildDescView::Mode::Upgrade,
                                  Callback<>(withSession([this] { ++upgrades; })));
        play({"wait 0.6"});
    }
};

constexpr int64_t mine = 10003, mainCity = 10009, snowman = 10854;
} // namespace

TEST_CASE_FIXTURE(WorksGame, "an upgrade starts with just enough, or after what is missing was bought")
{
    // The exact price is the edge: with this much wood, the first tap must start the upgrade
    // without a purchase.
    const int64_t cost = BuildItemModel(mine, 1).getUpgradeWood(true);
    REQUIRE(cost > 0);
    set(concat(R"("credits": 500, "wood": )", cost));
    openUpgrade(mine, 1);
    play({"tap btn_addspeed", "gone BuildDescView 0"});
    CHECK(upgrades == 1);

    set(concat(R"("wood": )", cost - 1));
    // One wood short, so the same tap leads to the offer to buy.
    openUpgrade(mine, 1);
    const auto buy = [&] {
        play({"tap btn_addspeed", "until TrainingTroopsTip 0", "wait 0.3", "tap btn_sure", "wait 0.5"});
    };
    // Makes the first purchase fail. The count must stay at 1 and the page open, so that the
    // second try can succeed and start the upgrade without another tap on its button.
    play({R"(server {"fail": ["ACT_BUY_WOOD_CODE", "fcec0303"]})"});
    buy();
    CHECK(upgrades == 1);
    buy();
    CHECK(upgrades == 2);
    // Exactly the missing unit was bought: cost - 1 and 1 more, with nothing spent by the counting
    // callback.
    CHECK(ownPlayer().getWood() == cost);
    CHECK(count("BuildDescView") == 0);
}

TEST_CASE_FIXTURE(WorksGame, "what may not grow says why, and starts nothing")
{
    // The level at which a mine has to wait for a larger main city.
    const int64_t cap = BuildItemModel(mine, 1).getBuildUpNeed(0);
    openUpgrade(mine, cap);
    play({"expect text Needs a main city of level", "tap btn_addspeed", "until AlertYesNo",
          "expect text Your main city must reach level", "key back", "gone AlertYesNo", "key back"});

    // The main city itself is held back by the player's level instead, and its button leads to
    // another window.
    openUpgrade(mainCity, BuildRow::highestMain - 1);
    play({"expect text Reach player level", "tap btn_addspeed", "until \"Training Hall\"", "key back",
          "gone AlertYesNo", "key back"});

    // At the last level there is no button at all, rather than one that refuses.
    openUpgrade(mine, BuildItemModel(mine, 1).getLevelLimit());
    play({"expect text highest level", "gone btn_addspeed 0"});
    CHECK(count("ttf_nums2") == 0);
    CHECK(upgrades == 0);
}

TEST_CASE_FIXTURE(WorksGame, "the figures of a page")
{
    const auto& growth = BuildItemModel(mine, 1).getConfig().growth;
    // The page is for level 2, so the present value comes from entry 2 of the table and the
    // increase is entry 3 less entry 2. The first row has no present value and shows entry 3 as a
    // whole.
    const std::vector<StatRow> rows = upgradeRows(BuildItemModel(mine, 2));
    REQUIRE(rows.size() == 3);
    CHECK(rows[0].value == "");
    CHECK(rows[0].increase == growth.buildExp.at(3));
    CHECK(rows[2].value == withThousands(growth.proGold.at(2)));
    CHECK(rows[2].increase == growth.proGold.at(3) - growth.proGold.at(2));
    CHECK(upgradeRows(BuildItemModel(10005, 1)).empty());
    CHECK(upgradeRows(BuildItemModel(10012, 1)).size() == 1);
    CHECK(infoRows(BuildItemModel(10017, 1)).size() == 2);
}

TEST_CASE("the guild hall lists its soldiers")
{
    WorksGame game("full");
    // Without helpers in the record, the list would have nothing to show and the test would prove
    // nothing.
    REQUIRE(!ownPlayer().getCountryHelperList().empty());
    game.play({"open info_guild_hall", R"(until "Guild soldiers")"});
}

TEST_CASE("the store offers what can be built first, refuses what cannot, and remembers its tab")
{
    WorksGame game("new");
    std::vector<int64_t> picked;
    GameEvent::addEventListener(GameEvent::EVENT_QV_CREATE_NEW_BUILD, withSession([&](const Event& event) {
                                    picked.push_back(event["bid"].toInt());
                                }));
    const auto offers = BuildStoreModel::getStoreBuilds("army");
    // The order by reason puts refused offers last, so back() is one that the player cannot build
    // yet. The test needs it to be refused for its level.
    CHECK(std::ranges::is_sorted(offers, {}, &BuildStoreItemModel::reason));
    REQUIRE(offers.back().isNeedLevel());

    openBuildStore("army", offers.back().getBid());
    game.play({"wait 1", concat("tap \"", offers.back().getName(), "\""), "until AlertYesNo", "key back",
               "gone AlertYesNo"});
    game.play({"wait 0.3", "tap tab_dec", "wait 0.5", "tap left_limit", "expect text no special buildings"});
    // Neither the refused offer nor the empty tab may raise the event for a new building.
    CHECK(picked.empty());

    // Of the three entries, only the snowman belongs on the "limit" tab; the others must not turn
    // up there. Its count of 2 is the "x2" that is expected below.
    BuildStoreModel::onAddNewBuilds(Value::map({{"10854", 2}, {"10001", 1}, {"coin", 5}}));
    CHECK(BuildStoreModel::getNewBuildList("limit") == std::vector{snowman});
    game.play({"wait 0.3", "tap left_limit", "expect text x2", "tap \"Snowman\"", "gone BuildStoreView 0"});
    CHECK(picked == std::vector{snowman});

    // No tab is named, so the store has to open on the one used last.
    openBuildStore();
    game.play({"wait 1", "until left_limit 0", "gone \"Snowman\" 0"});
}

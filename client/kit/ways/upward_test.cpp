#include "client/kit/ways/city_ways.h"
#include "client/kit/ways/defence_sign.h"
#include "client/kit/ways/locks.h"
#include "client/kit/ways/paying.h"
#include "client/kit/ways/social_ways.h"
#include "client/runtime/navigation/awards.h"
#include "client/runtime/navigation/item_icons.h"
#include "client/runtime/navigation/tutorial_state.h"
#include "client/tables/config_items.h"
#include "engine/draw/sprite.h"
#include "tests/navigation_fixture.h"

using namespace qv;

TEST_CASE_FIXTURE(NavigationFixture, "the tables ask the record of whoever is logged in")
{
    const auto firstSoldier = [] { return checkint(ConfigHelp::getItemConfig(130001)["id"]); };
    CHECK(firstSoldier() == 20101);
    const auto player = playerOf(UID());
    globals().UID = "8";
    CHECK(firstSoldier() == 20001);
    CHECK(ownPlayer().getCredits() == 0);
    app()->setObject("8", player);
    CHECK(firstSoldier() == 20101);
    theEngine().endScene();
    process.renewSession();
    CHECK(firstSoldier() == 20001);
}

TEST_CASE_FIXTURE(ChannelFixture, "where nobody has registered, nothing opens and nobody is kept waiting")
{
    screens() = {};
    const size_t before = getRunningScene()->children().size();
    goShopBuy({.page = "vip"});
    goShopBuy({.kind = "coin", .need = 100});
    constructionBeforeCompletion();
    gotoCapacityExpansion("coin")->onSureHandle();
    gotoMainCityUp(2)->onSureHandle();
    moveMapByBid(MapId("10009_0"));
    goToSoldierProduction();
    addChatView();
    GlobalReserchCountryInfo({.etype = GuildParams::ownGuild});
    openBoxShowAwards(*parseJson(R"({"boxAwards": {"59949": [{}]}})"), withSession([this] { log = "done"; }));
    wait(0.5);
    CHECK(log == "done");
    CHECK(getRunningScene()->children().size() == before);
    CHECK(createItemIcon("coin").node);
    CHECK(createItemIcon(10009).node);
}

TEST_CASE_FIXTURE(NavigationFixture, "rewards come first, then the chests")
{
    const auto show = [this](const char* answer) {
        press = {};
        showAwardsAndBoxAwards(*parseJson(answer));
        return happened();
    };
    CHECK(show(R"({"awards": [], "boxAwards": {}})") == "");
    CHECK(show(R"({"awards": {"coin": 1}, "vipAwards": {"coin": 1}})") == "rewards()");
    CHECK(!press); // else the display would leave out the VIP's
    CHECK(show(R"({"awards": {"coin": 1}, "awardLimit": {"wood": 1}, "boxAwards": {"59949": [{}]}})") ==
          R"(rewards({"wood":1}))");
    std::exchange(press, {})();
    CHECK(happened() == "chestOpening(false)");
    press();
    CHECK(shown("chestOpening").empty());

    openBoxShowAwards(*parseJson(R"({"boxAwards": {"59949": [{}]}})"),
                      withSession([this] { record("done"); }), true);
    CHECK(happened() == "chestOpening(true)");
    CHECK(shown("chestOpening").at(0)->z() == 100);
    press();
    CHECK(happened() == "done");
}

TEST_CASE_FIXTURE(NavigationFixture, "a building's icon is its card, made small")
{
    CHECK(!createItemIcon("coin", {.scale = 2}).isBuilding);
    const ItemIcon large = createItemIcon("10109"), small = createItemIcon(10026, {.scale = 2});
    CHECK(happened() == "itemIcon(coin,2) buildCard(10109,10109_isShop) buildCard(10026,10026_isShop)");
    CHECK(large.isBuilding);
    CHECK(large.node->scale() == doctest::Approx(0.3));
    CHECK(small.node->scale() == doctest::Approx(0.84));
}

TEST_CASE_FIXTURE(NavigationFixture, "the strip behind an icon has the quality of what its id stands for")
{
    Sprite& strip = runningView()->add(create<Sprite>());
    const struct {
        Value id;
        int quality;
    } cases[] = {{50017, 6}, {"coin", 0}, {"20108", 1}, {40003, 2},
                 {59999, 0}, {130007, 3}, {140011, 1},  {10009, 4}};
    for (const auto& each : cases) {
        CAPTURE(each.id.toText());
        setCommonQualityBg(strip, each.id);
        CHECK(strip.visible() == (each.quality != 0));
        if (strip.visible())
            CHECK(strip.picture() ==
                  concat("insufficient_resources_item_quality_strip_", each.quality, ".png"));
    }
}

TEST_CASE_FIXTURE(NavigationFixture, "the sign of the defence")
{
    Sprite& sign = runningView()->add(create<Sprite>());
    const struct {
        bool inGuide, keysFull, keysComing;
        std::optional<bool> flag;
        std::string shows;
    } cases[] = {
        {false, true, true, {}, "common_home_max.png"},
        {true, true, true, true, "hidden"},
        {false, false, true, {}, "common_home_doing.png"},
        {false, false, false, {}, "common_home_denger.png"},
        {false, true, false, true, "common_home_doing.png"},
        {false, true, true, false, "common_home_denger.png"},
    };
    for (const auto& each : cases) {
        tutorial().isInGuide = [inGuide = each.inGuide] { return inGuide; };
        ownPlayer().setDefendProduce(Value::map({{"box_key_num", each.keysFull ? 5 : 0},
                                                 {"start_time", each.keysComing ? SERVERTIME() : 0},
                                                 {"produce_limit_num", 5}}));
        GlobalRefreshEmbattleStatus(sign, each.flag);
        CHECK((sign.visible() ? sign.picture() : "hidden") == each.shows);
    }
}

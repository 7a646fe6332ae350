#include "client/channel/codec/command_codes.h"
#include "client/kit/ways/city_ways.h"
#include "client/kit/ways/locks.h"
#include "client/kit/ways/own_buildings.h"
#include "client/kit/ways/social_ways.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/tables/config_help.h"
#include "tests/navigation_fixture.h"

using namespace qv;

namespace
{
std::string mapGoesTo(const char* id) { return concat("unselect centre(", id, ") select(", id, ")"); }
} // namespace

TEST_CASE_FIXTURE(NavigationFixture,
                  "ways lead to the best building, a window to the best idle one, else to the store")
{
    const auto craft = [this] {
        goMakeMaterialView(
            {.soldierItem = true, .onBefore = withSession([this] { record("before"); }), .itemId = 50017});
    };
    const struct {
        const char* name;
        Value::Items city;
        std::function<void()> go;
        std::string happens;
    } cases[] = {
        {"only a producer of wood",
         {idle("10102_0", 3)},
         [] { goToCollectBuild("coin"); },
         "store(build,10103)"},
        {"the first of the best producers",
         {idle("10103_0", 2), busy("10103_1", 5), idle("10103_2", 4), idle("10102_0", 9), idle("777_0", 9)},
         [] { goToCollectBuild("coin"); },
         "closeAll " + mapGoesTo("10103_1")},
        {"no academy", {}, goSolderLevelUpView, "store(army,10112)"},
        {"an academy, also a busy one", {busy("10112_0", 2)}, goSolderLevelUpView, "soldierUpgrade(10112_0)"},
        {"only the other workshop", {idle("10119_0", 1)}, craft, "before store(army,10120)"},
        {"no workshop for battles", {idle("10120_0", 1)}, [] { goMakeMaterialView(); }, "store(army,10119)"},
        {"the best workshop is busy",
         {idle("10120_0", 1), busy("10120_1", 5), idle("10120_2", 3)},
         craft,
         "before crafting(10120_2,50017) " + mapGoesTo("10120_1")},
        {"all workshops are busy", {busy("10120_0", 2)}, craft, "before closeAll " + mapGoesTo("10120_0")},
        {"no infirmary", {}, goToInfirmary, "store(mt,10121)"},
        {"the best infirmary",
         {idle("10121_0", 1), busy("10121_1", 3)},
         goToInfirmary,
         "closeAll " + mapGoesTo("10121_1")},
        {"no barracks", {}, [] { goToSoldierProduction(); }, "store(army,10104)"},
        {"barracks",
         {idle("10104_0", 1)},
         [] { goToSoldierProduction(); },
         "barracks(10104_0,false) " + mapGoesTo("10104_0")},
        {"the only barracks is busy",
         {busy("10104_0", 1)},
         [] { goToSoldierProduction(); },
         "closeAll " + mapGoesTo("10104_0")},
        {"the army's button",
         {idle("10104_0", 1)},
         [] { goToSoldierProduction({.mapStays = true, .isGoArmy = true}); },
         "barracks(10104_0,true)"},
    };
    for (const auto& each : cases) {
        CAPTURE(std::string(each.name));
        setCity(each.city);
        each.go();
        CHECK(happened() == each.happens);
    }
    CHECK(shown("barracks").size() == 2);
    CHECK(getBuildIdByTypeJob("cure", "anything") == 10121);
    CHECK(!getBuildIdByTypeJob("make"));
    CHECK(getNationBuildPath(2) == "quorvale_sd/build_orc");
    CHECK(getNationBuildPath(3) == ""); // "any" has no buildings
}

TEST_CASE_FIXTURE(NavigationFixture, "the way to a higher main city")
{
    const auto ask = [this] { return gotoMainCityUp(7, withSession([this] { record("go"); })); };
    setCity({idle("10109_0", 5)});
    ask()->onCancelHandle();
    CHECK(happened() == "");

    CHECK(wordsOn(ask()).find("level 7") != std::string::npos);
    question()->onSureHandle();
    press();
    CHECK(happened() == "closeAll buildingUpgrade(10109_0) go upgrade(10109_0)");

    ask();
    setCity({busy("10109_0", 6)}); // while the question is open
    question()->onSureHandle();
    CHECK(happened() == "closeAll centre(10109_0) go");

    setCity({idle("10109_0", 12)});
    CHECK(!ask());
    CHECK(!question());
}

TEST_CASE_FIXTURE(NavigationFixture, "more soldiers need a house, or a larger city; the largest has no way")
{
    const auto cityWith = [](int level, int houses) {
        Value::Items city{idle("10109_0", level)};
        for (int house = 0; house < houses; ++house)
            city.push_back(idle(concat("10101_", house).c_str(), 1));
        return city;
    };
    const struct {
        int level, houses;
        const char *says, *happens;
    } cases[] = {{3, 4, "Tree House", "closeAll store(build,10101)"},
                 {3, 5, "Main City", "closeAll closeAll buildingUpgrade(10109_0)"},
                 {12, 14, nullptr, ""}};
    for (const auto& each : cases) {
        CAPTURE(each.level);
        setCity(cityWith(each.level, each.houses));
        showPopulationLock();
        REQUIRE(static_cast<bool>(question()) == (each.says != nullptr));
        if (each.says) {
            CHECK(wordsOn(question()).find(each.says) != std::string::npos);
            question()->onSureHandle();
        }
        CHECK(happened() == each.happens);
    }
}

TEST_CASE_FIXTURE(NavigationFixture, "there is one chat, which comes back when it was hidden")
{
    addChatView("apply");
    addChatView("array");
    CHECK(happened() == "chat(apply)");
    CHECK(ownPlayer().getChatindex() == 2);
    const NodeRef chat = shown("chat").at(0);
    CHECK(chat->z() == 100);

    chat->setVisible(false);
    addChatView("array");
    CHECK(happened() == "reopenChat(array)");
    CHECK(chat->visible());
}

TEST_CASE_FIXTURE(NavigationFixture, "there is one guild screen and one guild card, the newest")
{
    GlobalReserchCountryInfo({.etype = GuildParams::ownGuild, .data = "stale"});
    CHECK(happened() == "guild(false,)");
    const NodeRef own = shown("countryNewMainView").at(0);
    GlobalReserchCountryInfo({.sid = 12});
    CHECK(happened() == concat("send(", ACT_OTHER_COUNTRY_INFO_CODE, R"(,{"sid":12}))"));
    CHECK(own);
    CHECK(reply(R"({"name":"Owls"})") == R"(guild(true,{"name":"Owls"}))");
    CHECK(!own);
    CHECK(shown("countryNewMainView").size() == 1);

    GlobalCheckCountryView(12);
    GlobalCheckCountryView(13); // before the first answer
    happened();
    reply(R"({"name":"Owls"})");
    CHECK(reply(R"({"name":"Foxes"})") == R"(guildCard({"name":"Foxes"}))");
    CHECK(shown("guildCard").size() == 1);
}

TEST_CASE_FIXTURE(NavigationFixture, "a friend request ends in a toast, or in the other player's own request")
{
    const auto request = [this](const char* result) {
        GlobalAddFriends(Value::map({{"uid", 812}, {"name", "100%s"}}));
        CHECK(happened() == concat("send(", ACT_SOCIAL_APPLY_FRIEND_CODE, R"(,{"uid":812}))"));
        return reply(result);
    };
    CHECK(request(R"({"ret":0,"state":0})").starts_with(concat("send(", ACT_SOCIAL_GET_CODE)));
    reply("{}"); // his friends as they are
    for (const char* result : {R"({"ret":1})", R"({"ret":1,"state":4})"}) {
        request(result);
        CHECK(!question());
        CHECK(!sceneChild(TipLayer::bandTag));
    }
    request(R"({"ret":1,"state":3})");
    CHECK(wordsOn(sceneChild(TipLayer::bandTag)) == ConfigHelp::getTipStr(3444) + "|");

    for (const std::string_view event :
         {GameEvent::FRIEND_APPLY_VIEW_REFRESH, GameEvent::FRIEND_VIEW_REFRESH_FRIEND})
        GameEvent::addEventListener(
            event, withSession([this](const Event& heard) { record(heard.name, heard["dataList"]["ret"]); }));
    request(R"({"ret":1,"state":0})");
    CHECK(wordsOn(question()).find("100%s has") != std::string::npos);
    question()->onSureHandle();
    CHECK(happened() == concat("send(", ACT_SOCIAL_AGREE_CODE, R"(,{"uid":812}))"));
    CHECK(reply(R"({"ret":1,"applyList":[],"friend":[],"friendBoxData":{"max_num":3}})") ==
          "FRIEND_APPLY_VIEW_REFRESH(1) FRIEND_VIEW_REFRESH_FRIEND(1)");
    CHECK(ownPlayer().isMyFriend("812"));
    CHECK(ownPlayer().friendBoxData.left() == 3);

    request(R"({"ret":1,"state":0})");
    question()->onCancelHandle();
    CHECK(happened() == concat("send(", ACT_SOCIAL_REFUSE_CODE, R"(,{"uid_list":[812]}))"));
    CHECK(reply(R"({"ret":1,"applyList":[]})") == "FRIEND_APPLY_VIEW_REFRESH(1)");
}

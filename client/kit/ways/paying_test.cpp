#include "client/channel/codec/command_codes.h"
#include "client/kit/ways/paying.h"

#include "client/runtime/navigation/tutorial_state.h"
#include "client/runtime/screen/layers.h"
#include "client/tables/diamond_prices.h"
#include "engine/draw/sprite.h"
#include "engine/input/input.h"
#include "engine/layout/find_below.h"
#include "tests/navigation_fixture.h"

using namespace qv;

namespace
{

class NamedView : public Node
{
public:
    explicit NamedView(std::string_view name) : name_(name) {}
    std::string_view className() const override { return name_; }

private:
    std::string_view name_;
};

class NamedDialog : public PopUpBaseMask
{
public:
    NamedDialog(std::string_view name, bool mustBeAnswered) : name_(name), mustBeAnswered_(mustBeAnswered) {}
    bool mustBeAnswered() const override { return mustBeAnswered_; }
    std::string_view className() const override { return name_; }

private:
    std::string_view name_;
    bool mustBeAnswered_;
};

class PayingFixture : public NavigationFixture
{
public:
    Callback<> says(const char* word)
    {
        return withSession([this, word] { record(word); });
    }
    /// His one worker.
    static void workFor(int seconds)
    {
        setCity({busy("10109_0", 2, seconds)});
        ownPlayer().setConstructionWorker(*parseJson(R"([["build", "10109_0"]])"), false);
    }
    bool asks(std::string_view words)
    {
        return question() && wordsOn(question()).find(words) != std::string::npos;
    }
};

} // namespace

TEST_CASE_FIXTURE(PayingFixture, "only the shortfall is bought, and only a purchase calls back")
{
    setCity({idle("10109_0", 1)}); // which stores enough
    goShopBuy({.kind = "coin", .need = 500, .onDone = says("done")});
    CHECK(happened() == "");

    goShopBuy({.kind = "wood", .need = 1200, .onDone = says("done")}); // nobody asked about the storage
    press();
    CHECK(happened() == concat("payOffer(3,6,1000) send(", ACT_BUY_WOOD_CODE, R"(,{"wood":1000}))"));
    CHECK(reply(R"({"ret":0})") == "");
    sceneChild(shortfallOfferTag)->remove();

    // With the coins it turns out that wood is short as well: that offer stays.
    goShopBuy({.kind = "coin",
               .need = 2000,
               .onDone = withSession([] { goShopBuy({.kind = "wood", .need = 201}); }),
               .onStorageFull = says("full")});
    const NodeRef first = sceneChild(shortfallOfferTag);
    press();
    CHECK(happened() == concat("payOffer(4,8,1500) send(", ACT_BUY_COIN_CODE, R"(,{"coin":1500}))"));
    first->remove(); // as the real one does
    CHECK(reply(R"({"ret":1})") == "payOffer(3,1,1)");
    CHECK(sceneChild(shortfallOfferTag));

    press(); // one that is still open goes with its purchase
    happened();
    reply(R"({"ret":1})");
    CHECK(!sceneChild(shortfallOfferTag));
}

TEST_CASE_FIXTURE(PayingFixture, "storages that are too small lead to a new one, or to the smallest")
{
    const Value large = idle("10118_0", 5), smallBusy = busy("10118_1", 3), small = idle("10118_2", 2),
                ofCoins = idle("10117_0", 1), city = idle("10109_0", 3); // has room for two
    const struct {
        const char* name;
        Value::Items city;
        const char* happens;
    } cases[] = {
        {"room for one more", {city, small}, "store(build,10118) full"},
        {"none yet", {ofCoins}, "store(build,10118) full"},
        {"the idle one of the smallest",
         {city, ofCoins, large, smallBusy, small},
         "centre(10118_2) buildingUpgrade(10118_2) full"},
        {"the smallest is busy", {city, large, smallBusy}, "centre(10118_1) full"},
    };
    for (const auto& each : cases) {
        CAPTURE(std::string(each.name));
        setCity(each.city);
        goShopBuy({.kind = "wood", .need = 500'000, .onDone = says("done"), .onStorageFull = says("full")});
        CHECK(asks("Wood"));
        CHECK(!asks("#"));
        question()->onSureHandle();
        CHECK(happened() == each.happens);
    }

    setCity({idle("10109_0", 3), idle("10118_0", 13), idle("10118_1", 13)});
    gotoCapacityExpansion("wood");
    CHECK(!question());
    CHECK(wordsOn(runningView()).find("Spend some first") != std::string::npos);
}

TEST_CASE_FIXTURE(PayingFixture, "the shop opens in front of all but what must be answered")
{
    const struct {
        const char* name;
        int z;
        bool mustBeAnswered, stays;
    } cases[] = {
        {"BuildDescView", Layer::window, false, false},
        {"TrainingTroops", Layer::window, false, true}, // the shop covers it
        {"ChangeNameView", Layer::dialog, false, false},
        {"LevelUpView", Layer::dialog, true, true},
    };
    std::vector<NodeRef> dialogs;
    for (const auto& each : cases)
        dialogs.push_back(runningView()->add(create<NamedDialog>(each.name, each.mustBeAnswered), each.z));

    CHECK(hasDiamonds(30));
    CHECK(!question());
    CHECK(!hasDiamonds(31));
    question()->onCancelHandle();
    CHECK(happened() == "");
    goShopBuy({.kind = "glod"});
    question()->onSureHandle();
    CHECK(happened() == "shop(recharge,)");
    for (size_t i = 0; i < dialogs.size(); ++i) {
        CAPTURE(cases[i].name);
        CHECK(static_cast<bool>(dialogs[i]) == cases[i].stays);
    }
}

TEST_CASE_FIXTURE(PayingFixture, "a shop that is to be seen turns its page")
{
    Node& shop = runningView()->add(create<NamedView>("ShopView"));
    for (const bool isSeen : {true, false}) {
        shop.setVisible(isSeen);
        const NodeRef dialog = runningView()->add(create<NamedDialog>("ShopViewDaily", false), Layer::dialog);
        GlobalAlertGold();
        question()->onSureHandle();
        CHECK(happened() == (isSeen ? "turnShopTo(recharge)" : "shop(recharge,)"));
        CHECK(!dialog);
    }
}

TEST_CASE_FIXTURE(PayingFixture, "finishing at once names the work, to the player and to the server")
{
    setCity({busy("10109_0", 1), busy("10109_1", 2), busy("12000_7", 1), busy("12001_3", 1)});
    ownPlayer().setConstructionWorker(*parseJson(R"([["build", "10109_1"], ["land", 7]])"), false);
    const struct {
        const char *building, *words, *sent, *result, *happens;
    } cases[] = {
        {"", "2 jobs must end first", "{}", R"({"ret":1})", "event() done"},
        {"10109_1", "upgrading the", R"({"bid":"10109_1"})",
         R"({"ret":1,"buildings":{"10109_1":{"build_cd":0},"10102_5":{}},"workerLine":[["land",7]]})",
         R"(finished(10109_1) event(true) done city({"etype":11,"bid":"10109_1","list":[32,2]}))"},
        {"12000_7", "this land", R"({"bid":"7"})", R"({"ret":1,"removeWorkerLine":["land",7]})",
         R"(finished(12000_7) event() done city({"etype":11,"bid":"12000_7","list":[32,2]}))"},
        {"12001_3", "Open the", R"({"bid":"3"})", R"({"ret":1,"removeWorkerLine":["map_box","3"]})",
         "finished(12001_3) event() done"},
        {"10109_0", "building the", R"({"bid":"10109_0"})", R"({"ret":0})",
         R"(send(77,{"device_id":"phone","device_resolution":"1280*720","userId":["7"],"type":0,)"
         R"("platform":"1.0.0_1.0.0"}))"}, // refused: the city is fetched anew
    };
    startUp().IMEI = "phone";
    GameEvent::addEventListener(GameEvent::EVENT_CLEAN_ONE_WORK_LINE, withSession([this](const Event& event) {
                                    record("event", event["isCity"]);
                                }));
    for (const auto& each : cases) {
        const MapId building(each.building);
        CAPTURE(building.text());
        tutorial().isInGuide = [=] { return building.buildingId() == 12001; }; // then no menu opens
        constructionBeforeCompletion(building, says("done"));
        CHECK(asks(each.words));
        question()->onSureHandle();
        CHECK(happened() == concat("send(", ACT_CLEAN_ONE_WORK_LINE_CODE, ",", each.sent, ")"));
        CHECK(reply(each.result) == each.happens);
    }
    CHECK(ownPlayer().getBuildByBid(MapId("10109_1"))->getLevel() == 2);
    CHECK(ownPlayer().getWorkerLine().size() == 1);
}

TEST_CASE_FIXTURE(PayingFixture, "the price of finishing is that of the moment")
{
    const auto priceOf = [](double seconds) {
        return concat("|", getDiamondsByNeedTime(seconds, "build"), "|");
    };
    workFor(600);
    constructionBeforeCompletion({}, says("done"));
    CHECK(asks("builders are busy"));
    CHECK(asks(priceOf(600)));
    CHECK(NodeRef(findBelow(*question(), "icon")).as<Sprite>()->picture() ==
          "gold.png"); // nobody else holds it
    workFor(86'400);
    wait(1);
    CHECK(asks(priceOf(86'399)));
    question()->onSureHandle();
    CHECK(asks("Not enough diamonds"));
    question()->onCancelHandle();

    constructionBeforeCompletion({}, says("done"));
    workFor(0);
    wait(1);
    CHECK(!question());
    CHECK(happened() == "");
}

TEST_CASE_FIXTURE(PayingFixture, "who waits for a worker and is no VIP is shown the way to another")
{
    workFor(600);
    ownPlayer().setVipData(Value::map({{"vip_end", SERVERTIME() + 1}}));
    constructionBeforeCompletion();
    CHECK(!findBelow(*question(), "btn_buy_worker"));
    question()->onCancelHandle();

    ownPlayer().setVipData(Value::map({{"vip_end", SERVERTIME()}}));
    constructionBeforeCompletion();
    wait(0.5);
    const Point middle = findBelow(*question(), "btn_buy_worker")->worldBox().center();
    theInput().press(0, middle);
    theInput().release(0, middle);
    wait(0.5);
    CHECK(happened() == "shop(vip,)");
    CHECK(!question());
}

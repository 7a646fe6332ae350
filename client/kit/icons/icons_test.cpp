/*
 * Tests what icons and cards show for given parameters, and which heads from the web are kept on
 * the device. The first case reads pictures and words from nodes, some of them in the running
 * scene. The second runs a small web server in the same thread, lets a head ask it for pictures
 * and looks at the files that are left.
 */
#include "client/kit/icons/icon_view.h"
#include "client/kit/icons/node_icon_view.h"
#include "client/kit/icons/player_head.h"
#include "client/runtime/device/device_files.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/start/app.h"
#include "client/tables/config_help.h"
#include "engine/draw/bitmap.h"
#include "engine/net/http_server.h"
#include "engine/store/files.h"
#include "engine/text/label.h"
#include "tests/game_fixture.h"

#include "base/log.h"
#include "engine/net/http_client.h"

using namespace qv;

TEST_CASE_FIXTURE(GameFixture, "icons and cards show what they are told")
{
    const auto show = [](auto node) -> auto& { return getRunningScene()->add(std::move(node)); };
    using Params = NodeIconView::Params;
    // A hidden piece counts as empty, so the checks compare what a player can read and not what a
    // label holds.
    const auto shown = [](NodeIconView& card, const char* name) {
        const Node& node = card.enements.child(name);
        return node.shown() ? node.shownText() : "";
    };

    // The heap of coins changes between 9999 and 10000. The item 50017 has no heaps and keeps its
    // own picture for the same amount.
    CHECK(create<IconView>("coin")->setNumHandle(9999).getUrl() == "shop_resource_8.png");
    CHECK(create<IconView>("coin")->setNumHandle(10000).getUrl() == "shop_resource_1.png");
    CHECK(create<IconView>(50017)->setNumHandle(10000).getUrl() == "50017.png");
    CHECK(create<IconView>(20001, IconOptions{.maxWidth = 50})->box().width == doctest::Approx(50));
    // Already lower than 250, so it must not be enlarged.
    CHECK(create<IconView>(50017)->setToMaxHeightHandle(250).scale() == 1);
    show(create<IconView>(50077)).setPosition(100, 100);
    show(create<IconView>(50078)).setPosition(200, 100);
    play({"expect text 2h", "expect text 1d"});
    CHECK(create<PlayerHead>("coin", Size{76, 76})->picture() == "head0.png");

    // A hero's card hides the number 5 that it was given and shows level 0 as 1.
    auto& hero = show(
        create<NodeIconView>(Params{.id = 40001, .num = 5, .level = 0, .isHeroDie = true, .isHome = true}));
    CHECK(shown(hero, "num") == "");
    CHECK(shown(hero, "level") == "1");
    CHECK(shown(hero, "ttf_res") == ConfigHelp::getTipStr(1566));
    hero.onRefreshHeroSoldierHandle(20001, 0, 2);
    CHECK(shown(hero, "num") == "");
    // From here on the number is shown even when none are left, where before a zero was hidden.
    hero.setNumReduce();
    CHECK(shown(hero, "num") == "x0");

    auto& used = show(create<NodeIconView>(Params{.id = 40001, .isHeroTownMutex = true}));
    used.setTTFState();
    used.setStateVisible(true);
    CHECK(shown(used, "ttf_state") == "");
    CHECK(used.cannotClick());

    auto& cheap = show(create<NodeIconView>(
        Params{.type = NodeIconView::s_3, .id = 20001, .isDaZhe = true, .dazhe_time = SERVERTIME() + 2}));
    // The reduced price of 81 is 41, which is half of it rounded up.
    CHECK(cheap.getAndSetCostTtf(81).text() == "41");
    // The reduction ends after two seconds. The full price has to come back and the words about
    // the reduction have to go, without another call to the card.
    play({"wait 3.5"});
    CHECK(shown(cheap, "cost_ttf") == "81");
    CHECK(shown(cheap, "dazhe_ttf") == "");
}

TEST_CASE_FIXTURE(GameFixture, "a head from the web is kept only when it is a small picture of a harmless id")
{
    play({"wait 0.5"}); // what the city asks for has come
    const std::filesystem::path home = theFiles().roots().home;
    // One row of white, opaque pixels with four bytes each, so the width alone decides whether the
    // picture is too large.
    const auto png = [&](int width) {
        REQUIRE(writePng({width, 1, std::vector<uint8_t>(static_cast<size_t>(width) * 4, 255)}, home / "made")
                    .ok());
        return readFile(home / "made").valueOr("");
    };
    std::string body;
    int requests = 0;
    HttpServer web([&](HttpExchange exchange) {
        ++requests;
        exchange.answer(200, body);
    });
    REQUIRE(web.listen(0).ok());
    const std::string address = concat("http://127.0.0.1:", web.port(), "/head");
    const auto ask = [&](const std::string& url, const std::string& uid) {
        const auto head = create<PlayerHead>();
        head->img_url = url;
        head->uid = uid;
        requests = 0;
        // The first question starts the download and has no answer yet; only a later one finds the
        // kept file. So even the good case below answers no at first.
        const bool isKept = head->getHeadImgPath().has_value();
        // Server and client share this thread, so both have to be polled in turn until no request
        // is open.
        while (theHttpClient().inFlight() > 0) {
            web.poll();
            theHttpClient().poll(0);
        }
        return isKept;
    };

    const struct {
        const char* name;
        std::string url, uid, body;
        int requests;
        bool kept;
    } cases[] = {
        {"no picture", address, "7", "<html>", 3, false},
        {"too large", address, "7", png(2000), 3, false},
        {"an id that is a path", address, "../7", png(8), 0, false},
        {"no address of the web", "file:///http", "7", png(8), 0, false},
        {"a good one", address, "7", png(8), 1, true},
    };
    for (const auto& each : cases) {
        CAPTURE(std::string(each.name));
        body = each.body;
        CHECK_FALSE(ask(each.url, each.uid));
        CHECK(requests == each.requests);
        CHECK(file_exists("7.png") == each.kept);
    }
    // Now the kept file answers, and the list of cached files names it once.
    CHECK(ask(address, "7"));
    CHECK(storedList("cache_file").size() == 1);

    // A damaged file gives no head and is deleted. The server still offers the good picture, so a
    // download within the same call would have put the file back.
    REQUIRE(theFiles().write("7.png", "damaged").ok());
    CHECK_FALSE(ask(address, "7"));
    CHECK_FALSE(file_exists("7.png"));
}

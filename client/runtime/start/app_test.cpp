/*
 * Checks that player records are found by number and by text alike, and that battles reach the
 * running view through the handler that fits.
 */
#include "client/runtime/screen/scene_base.h"
#include "tests/process_fixture.h"

using namespace qv;

TEST_CASE_FIXTURE(ProcessFixture,
                  "the application keeps players' records by id, and hands battles to the running view")
{
    startUp().PRODUCT_MODE = false; // no server to ask
    process.start();
    const auto player = std::make_shared<AppObject>();
    app()->setObject(100001, player);
    // Neither this call nor the next may change anything: the record stored under the number is
    // still found by its text.
    app()->setObject({}, player);
    app()->setObject("100001", nullptr);
    CHECK(app()->getObject("100001") == player);
    CHECK(app()->getObject({}) == nullptr);
    app()->deleteObject("100001");
    CHECK(app()->getObject(100001) == nullptr);

    // Both handlers append to one text, so the final comparison proves their order as well as the
    // choice between them.
    struct City : SceneBase {
        std::string fights;
        void gotoQvFightScene(const FightEntry& entry) override { fights += "by hand " + entry.tag; }
        void onAutoBattleHandle(const FightEntry&) override { fights += "auto "; }
    };
    app()->enterQvFightScene({}); // the login ignores it
    app()->enterScene([] { return create<City>(); });
    app()->enterQvFightScene({}, true);
    app()->enterQvFightScene({.tag = "pvp"});
    CHECK(static_cast<City&>(*runningView()).fights == "auto by hand pvp");
}

/*
 * Checks the scale for several screen shapes, the exchange of a sprite's picture with and without
 * its size, and the course of a dialog's pop.
 */
#include "client/runtime/screen/display.h"

#include "engine/draw/sprite.h"
#include "tests/process_fixture.h"

using namespace qv;

TEST_CASE("a layout for 16:9 grows to fill other screens")
{
    struct Case {
        Size screen;
        float scale;
    };
    // 1440 / 1280 is 1.125; 1280 x 960 goes by height, 960 / 720; 1152 / 1280 would be 0.9 and is
    // raised to 1.
    for (const auto& [screen, scale] :
         {Case{{1280, 720}, 1}, {{1440, 720}, 1.125f}, {{1280, 960}, 4.f / 3}, {{1152, 720}, 1}}) {
        EngineFixture engine(screen);
        theStage().setDesign(screen, Fit::Height);
        Node& ground = engine.scene().add(create<Node>());
        CHECK(GlobalGetAutoScale(ground, true) == doctest::Approx(scale));
        CHECK(ground.box().width == doctest::Approx(1280 * scale));
    }
}

TEST_CASE_FIXTURE(ProcessFixture, "a sprite takes another picture only when there is one")
{
    Sprite& sprite = scene().add(create<Sprite>("check_box_on.png"));
    const Size first = sprite.size();
    GlobalUpdateSpriteFrame(sprite, "nobody_has_this.png");
    CHECK(sprite.picture() == "check_box_on.png");
    GlobalUpdateSpriteFrameNew(sprite, "btn_close.png");
    CHECK(sprite.picture() == "btn_close.png");
    CHECK(sprite.size() == first);
    // The picture is already shown; only the size changes, as it is no longer kept.
    GlobalUpdateSpriteFrame(sprite, "btn_close.png");
    CHECK(sprite.size() != first);
}

TEST_CASE_FIXTURE(ProcessFixture, "a dialog pops open in the middle and returns to its scale")
{
    Node& body = scene().add(create<Node>());
    body.setScale(0.5f);
    int done = 0;
    GlobalPopViewActionQv2(body, [&done] { ++done; });
    CHECK(body.position() == theStage().center());
    // The first 0.1 s ends at the peak, 0.5 * 1.5 = 0.75; onDone waits for the way back.
    wait(0.1);
    CHECK(body.scale() == doctest::Approx(0.75));
    CHECK(done == 0);
    wait(0.2);
    CHECK(body.scale() == doctest::Approx(0.5));
    CHECK(done == 1);
}

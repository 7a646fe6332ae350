/*
 * Checks the screen's work beyond plain frames: pictures of single nodes, reading ahead for hidden
 * nodes, and starting anew. Scenes are built through the fixture, then drawn and compared by the
 * colours of a few spots. The screen is one shared object, so what a test leaves in it, such as a
 * dropped context, meets the next drawing.
 */
#include "engine/draw/screen.h"
#include "engine/draw/sprite.h"
#include "engine/store/disk_watch.h"
#include "tests/drawing_fixture.h"

namespace qv
{

TEST_CASE_FIXTURE(Drawing, "a node becomes a picture of its own, to be shown and saved")
{
    Node& hidden = put(scene(), create<Node>(), {0, 0});
    hidden.setVisible(false);
    hidden.setScale(2);
    Sprite& turned = put(hidden, create<Sprite>("flag.png"), {10, 8});
    turned.setRotation(90);
    turned.setOpacity(102);
    box(turned, green, {0, 0, 2, 2});

    // pictureOf() undoes the node's own transform and leaves out its parent's, so neither the turn
    // nor the doubling shows: the width is 8, not 16. The opacity stays.
    const Result<Bitmap> alone = theScreen().pictureOf(turned);
    REQUIRE(alone);
    CHECK(alone->width == 8);
    put(scene(), create<Sprite>(), {20, 10}).show(makePicture(*alone));
    box(scene(), red, {40, 10, 8, 8});
    put(scene(), create<Sprite>(), {40, 10}).show(makePicture(*alone));
    draw();
    // Opacity 102 is 0.4: white on black gives 102, green over that 102 * 0.6 + 255 * 0.4 = 163,
    // and blue over the red box {153, 0, 102}.
    checkSpots(std::array<Spot, 5>{{{24, 16, {0, 0, 102}},
                                    {24, 12, {102, 102, 102}},
                                    {21, 11, {61, 163, 61}},
                                    {19, 16, black},
                                    {44, 16, {153, 0, 102}}}});

    const Result<Bitmap> screen = theScreen().pictureOnScreen(turned);
    REQUIRE(screen);
    CHECK(screen->width == 60);
    REQUIRE(writePng(*screen, folder_ / "new/a.png"));
    REQUIRE(writeJpg(*screen, folder_ / "new/a.jpg"));
    const Result<Bitmap> png = readBitmap(folder_ / "new/a.png"), jpg = readBitmap(folder_ / "new/a.jpg");
    REQUIRE(png);
    REQUIRE(jpg);
    CHECK(png->at(55, 5)[3] == 0);
    // JPEG has no alpha, so what was clear comes back opaque.
    CHECK(jpg->at(55, 5)[3] == 255);
    for (const Bitmap& saved : {*png, *jpg})
        CHECK(saved.at(32, 32)[2] > 90); // where it stands, at its double size

    turned.setSize(5000, 1);
    CHECK_FALSE(theScreen().pictureOf(turned));
}

TEST_CASE_FIXTURE(Drawing, "what a hidden node will show is read before it is seen")
{
    Node& hidden = put(scene(), create<Node>(), {0, 0});
    hidden.setVisible(false);
    put(hidden, create<Sprite>("flag.png"), {0, 0});
    // This makes the canvas; without one prepareWithin() answers true at once and reads nothing.
    theScreen().draw(theStage());
    const DiskWatch disk; // of this thread
    while (!theScreen().prepareWithin(hidden))
        ;
    hidden.setVisible(true);
    theScreen().draw(theStage());
    CHECK(disk.files().empty());
    draw();
    checkSpots(std::array<Spot, 1>{{{4, 6, blue}}});
}

TEST_CASE_FIXTURE(Drawing, "all comes back after the graphics driver lost it")
{
    put(scene(), create<Sprite>("flag.png"), {0, 0});
    put(scene(), create<Sprite>(), {10, 0}).show(makePicture({1, 1, {255, 0, 0, 255}}, 0.125f));
    // The second run has to build context, canvas and textures again, also for the picture that
    // has no file.
    for (int run = 0; run < 2; ++run) {
        draw();
        checkSpots(std::array<Spot, 2>{{{4, 6, blue}, {14, 4, red}}});
        theScreen().restart();
    }
}

} // namespace qv

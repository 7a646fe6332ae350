/*
 * A sprite already on the stage keeps its draft while only the manifest exists, and takes the
 * picture of the made sheet at the first poll() after the mark is written.
 */
#include "app/better_pictures.h"

#include "engine/draw/sprite.h"
#include "tests/drawing_fixture.h"

namespace qv
{

TEST_CASE_FIXTURE(Drawing, "what is on the screen turns from draft to full when the maker has finished")
{
    BetterPictures better(folder_.path());
    put(scene(), create<Sprite>("flag.png"), {0, 0});
    write("manifest.json", R"({"sheets": {"sheet": {"file": "sheet.png", "scale": 1, "pictures": {
        "flag.png": {"rect": [0, 0, 8, 8], "size": [8, 8]}}}}})");
    better.poll();
    draw();
    checkSpots(std::array{Spot{4, 5, blue}});

    write("finished", "");
    better.poll();
    draw();
    checkSpots(std::array{Spot{4, 5, green}});
}

} // namespace qv

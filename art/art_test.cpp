/*
 * Tests the making of art from single recipes up to whole folders. The finished art is checked
 * through its manifest, picture by picture, against the pixels of the sheets. The other cases
 * build small recipes, books or parcels of their own and compare results: cached with fresh
 * pixels, a draft with its full sheet, wanted names with the recipe they got, and a packing with
 * its exact area.
 */
#include "art/book.h"
#include "art/maker.h"
#include "art/packing.h"
#include "art/sheet.h"
#include "base/places.h"
#include "tests/temp_folder.h"

#include <cairo.h>
#include <doctest/doctest.h>
#include <turbojpeg.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <sstream>

#include <unistd.h>

using namespace qv;
namespace fs = std::filesystem;

namespace
{

Rect rectOf(const Value& list)
{
    const auto at = [&](int i) { return static_cast<float>(list[i].toReal()); };
    return {at(0), at(1), at(2), at(3)};
}

bool somethingVisible(cairo_surface_t* sheet, const Rect& part)
{
    // On a little-endian machine the fourth byte of an ARGB32 pixel is its alpha; one above zero
    // is enough. Rows lie `stride` bytes apart, which may be more than four times the width.
    const unsigned char* bytes = cairo_image_surface_get_data(sheet);
    const int stride = cairo_image_surface_get_stride(sheet);
    // Without transparency the file is read as RGB, whose fourth byte says nothing.
    if (cairo_image_surface_get_format(sheet) == CAIRO_FORMAT_RGB24)
        return true;
    for (int y = static_cast<int>(part.y); y < static_cast<int>(part.top()); ++y)
        for (int x = static_cast<int>(part.x); x < static_cast<int>(part.right()); ++x)
            if (bytes[y * stride + x * 4 + 3])
                return true;
    return false;
}

std::string bytesOf(const fs::path& file)
{
    std::stringstream bytes;
    // A file that cannot be opened gives an empty string, not an error.
    bytes << std::ifstream(file, std::ios::binary).rdbuf();
    return bytes.str();
}

std::string pixelsOf(const Rendering& rendering)
{
    const Drawing& drawing = rendering.drawing;
    std::string pixels;
    for (int y = 0; y < drawing.pixelHeight(); ++y)
        pixels.append(reinterpret_cast<const char*>(drawing.row(y)),
                      static_cast<size_t>(drawing.pixelWidth()) * sizeof(uint32_t));
    return pixels;
}

/// A JPG has nothing clear; only its size is read.
cairo_surface_t* readFile(const std::string& file)
{
    if (!file.ends_with(".jpg"))
        return cairo_image_surface_create_from_png(file.c_str());
    const std::string bytes = bytesOf(file);
    int width = 0, height = 0, sampling = 0, space = 0;
    const tjhandle reader = tjInitDecompress();
    CHECK(tjDecompressHeader3(reader, reinterpret_cast<const unsigned char*>(bytes.data()), bytes.size(),
                              &width, &height, &sampling, &space) == 0);
    tjDestroy(reader);
    // Its pixels stay blank; the RGB24 format makes somethingVisible answer true without looking
    // at them. The caller destroys the surface.
    return cairo_image_surface_create(CAIRO_FORMAT_RGB24, width, height);
}

} // namespace

TEST_CASE("every made picture is where the manifest says, and shows something")
{
    const auto manifest = parseJson(bytesOf(artFolder() + "/manifest.json"));
    REQUIRE(manifest.ok());
    for (const auto& [sheetName, sheet] : (*manifest)["sheets"].entries()) {
        INFO(sheetName);
        const Value& names = sheet["file"];
        std::vector<cairo_surface_t*> files;
        for (size_t i = 0; i < (names.isList() ? names.size() : 1); ++i) {
            files.push_back(readFile(artFolder() + "/" + (names.isList() ? names[i] : names).toText()));
            REQUIRE(cairo_surface_status(files.back()) == CAIRO_STATUS_SUCCESS);
        }
        std::vector<std::vector<Rect>> taken(files.size());
        for (const auto& [name, picture] : sheet["pictures"].entries()) {
            INFO(name);
            CHECK(picture["size"][0].toReal() > 0);
            // An empty picture has a size but is asked for no place on a sheet, so nothing below
            // applies to it.
            if (picture["empty"].toBool())
                continue;
            const Rect rect = rectOf(picture["rect"]);
            const auto file = static_cast<size_t>(picture["file"].toInt());
            // A negative index has become a huge number by the cast and fails here as well, before
            // it could reach the vector.
            REQUIRE(file < files.size());
            cairo_surface_t* pixels = files[file];
            CHECK(rect.x >= 0);
            CHECK(rect.y >= 0);
            CHECK(rect.right() <= static_cast<float>(cairo_image_surface_get_width(pixels)));
            CHECK(rect.top() <= static_cast<float>(cairo_image_surface_get_height(pixels)));
            CHECK(somethingVisible(pixels, rect));
            std::vector<Rect>& others = taken[file];
            // Two places must be the same or apart: {0, 0, 40, 40} may come twice, but beside it
            // {20, 0, 40, 40} fails. A shared place is entered once, else it would be held against
            // itself.
            if (std::find(others.begin(), others.end(), rect) ==
                others.end()) { // equal pictures share their place
                for (const Rect& other : others)
                    CHECK_FALSE(rect.overlaps(other));
                others.push_back(rect);
            }
            const Rect inset = rectOf(picture["inset"]); // left, top, right, bottom
            // The Rect only carries four margins here: x + width is left plus right, and y +
            // height is top plus bottom. Together they must leave some of the picture in the
            // middle.
            CHECK(inset.x + inset.width < picture["size"][0].toReal());
            CHECK(inset.y + inset.height < picture["size"][1].toReal());
        }
        for (cairo_surface_t* file : files)
            cairo_surface_destroy(file);
    }
    for (const auto& [name, font] : (*manifest)["numbers"].entries())
        for (const auto& [sign, picture] : font["signs"].entries())
            CHECK((*manifest)["sheets"][font["sheet"].textView()]["pictures"].has(picture.textView()));
    for (const auto& [name, figure] : (*manifest)["figures"].entries())
        for (const Value& clip : figure["clips"].items())
            for (const Value& frame : clip["frames"].items())
                CHECK((*manifest)["sheets"][figure["sheet"].textView()]["pictures"].has(frame.textView()));
}

TEST_CASE("a picture from the cache is the one that was made, and comes out the same each time")
{
    // The process number keeps two runs at the same time out of each other's cache.
    const fs::path folder = fs::temp_directory_path() / ("qv-art-test-" + std::to_string(getpid()));
    const Recipe recipe(itemCamera({64, 64}), [](Scene& s) {
        s.melt(0.2f, [&] {
            s.ball({0, 0, 0.5}, 0.5f, leaf(rgb(0x55AA33)));
            s.limb({0, 0, 0}, {1, 0, 0}, 0.2f, 0.1f, fur(rgb(0x885522)));
        });
        s.group(Place(0, 1, 0).turn(30), [&] { s.box({0, 0, 0}, {1, 0.5, 1}, brick(rgb(0xAAAAAA))); });
    });
    const Cache cache(folder);
    const Rendering first = recipe.make(1, false, cache), kept = recipe.make(1, false, cache),
                    again = recipe.make(1, false, Cache(""));
    // Three pictures were made, but only one file is here, so the second call left no further one.
    // Counted before the call below with `true`, which may add its own.
    CHECK(std::distance(fs::directory_iterator(folder), {}) == 1);
    CHECK(pixelsOf(first) == pixelsOf(kept));
    CHECK(pixelsOf(first) == pixelsOf(again));
    CHECK(first.anchor == kept.anchor);
    // The same cache must not answer for the other setting: if the flag were missing from what
    // tells entries apart, these pixels would be equal.
    CHECK(pixelsOf(first) != pixelsOf(recipe.make(1, true, cache)));
    fs::remove_all(folder);
}

TEST_CASE("whatever stands on a plot, the lower middle of its picture is the lower corner of the plot")
{
    for (const double height : {0.0, 300.0})
        for (const double tower : {0.5, 2.0}) {
            const Recipe recipe(plotCamera(2, height), [=](Scene& s) {
                s.box({-0.4, 0.3, 0}, {0.8, 0.5, tower}, smooth(rgb(0xFFFFFF)));
            });
            const Rendering made = recipe.make(1, true, Cache(""));
            CHECK(made.anchor.x == doctest::Approx(0.5));
            // The anchor is a share of the picture, so its y times the height is a distance, and
            // this stays the same for all four pairs of height and tower.
            CHECK(made.anchor.y * made.drawing.size().height == doctest::Approx(61.4));
        }
}

TEST_CASE("a wanted picture gets its own recipe, that of its family, or a neutral tile")
{
    const auto recipeOf = [](const std::string&) { return Recipe(Size{1, 1}, [](Drawing&) {}); };
    Book book;
    book.add("heads", "head_king.png", recipeOf(""));
    book.family("heads", "head_*.png", recipeOf);
    book.family("elves", "head_elf*.png", recipeOf);
    for (const char* name :
         {"head_king.png", "king.png", "drawn.png", "head_ann.png", "head_elf3.png", "boat.png"})
        book.want(name);
    // king.png counts as known because head_king.png ends with it. head_ann.png fits "head_*.png"
    // only, and head_elf3.png fits both patterns but goes to "head_elf*.png", whose 12 fixed
    // characters beat 9. That leaves boat.png, which gets a sheet of its own name as the third
    // beside heads and elves.
    CHECK(book.answerWishes({"drawn.png"}) == std::vector<std::string>{"boat.png"});
    CHECK(book.sheets().at("heads").recipes.size() == 2);
    CHECK(book.sheets().at("elves").recipes.contains("head_elf3.png"));
    CHECK(book.sheets().contains("boat.png"));
    CHECK(book.sheets().size() == 3);
}

TEST_CASE("a first start has its first screens in full, and the rest leaves alone the drafts that it runs on")
{
    const TempFolder folder;
    Book book;
    for (const char* sheet : {"common", "icon_hero_head"})
        book.add(sheet, "dot.png", {{40, 40}, [](Drawing& d) {
                                        d.fill(circle({20, 20}, 18), rgb(0xFF0000));
                                    }});
    const auto make = [&](Quality quality) {
        makeArt(book, {folder.path(), "", quality});
        return Value((*parseJson(bytesOf(folder / "manifest.json")))["sheets"]);
    };
    const Value first = make(Quality::FirstScreens);
    // Read before the second run, so the last check can tell whether that run wrote over the file.
    const std::string draftFile = folder / first["icon_hero_head"]["file"].toText(),
                      draft = bytesOf(draftFile);
    const Value full = make(Quality::Full);
    CHECK(first["common"] == full["common"]);
    CHECK(first["icon_hero_head"]["scale"].toReal() < full["icon_hero_head"]["scale"].toReal());
    CHECK(!draft.empty());
    CHECK(bytesOf(draftFile) == draft);
}

TEST_CASE("a sheet from the cache is the one that would be made, whatever changed")
{
    struct Step {
        const char *change, *code;
        uint32_t drawn, solid;
        bool wantsMore, draws;
    };
    // `code` changes whenever a colour inside a drawing function does, as the names alone would
    // not show it. The last step returns to the names and code of the first, whose sheet must
    // still be in the cache, so nothing is drawn.
    const Step steps[] = {{"the first run", "a", 0xFF0000, 0x00FF00, false, true},
                          {"nothing", "a", 0xFF0000, 0x00FF00, false, false},
                          {"a new name", "a", 0xFF0000, 0x00FF00, true, true},
                          {"the code of a drawing", "b", 0x0000FF, 0x00FF00, true, true},
                          {"the code of a solid", "c", 0x0000FF, 0xFFFF00, true, true},
                          {"back to the first", "a", 0xFF0000, 0x00FF00, false, false}};
    const TempFolder folder;
    for (const Step& step : steps) {
        INFO(step.change);
        bool drew = false;
        Book book;
        book.draw("things", [&](Sheet& sheet) {
            drew = true;
            sheet.add("dot.png", {8, 8}).fill(circle({4, 4}, 3), rgb(step.drawn));
        });
        book.family("things", "ball_*.png", [&](const std::string&) {
            return Recipe(itemCamera({16, 16}), [&](Scene& s) {
                s.ball({0, 0, 0.5}, 0.5f, smooth(rgb(step.solid)));
            });
        });
        for (const char* name : {"dot.png", "ball_1.png", step.wantsMore ? "ball_2.png" : "ball_1.png"})
            book.want(name);
        makeArt(book, {folder / "kept", folder / "cache", Quality::Full, {}, step.code});
        CHECK(drew == step.draws);
        makeArt(book, {folder / "fresh", ""});
        for (const std::string file : {"things.png", "manifest.json"})
            CHECK(bytesOf(folder / "kept" / file) == bytesOf(folder / "fresh" / file));
    }
}

TEST_CASE("small pictures fill the room beside a high one, and keep their distance")
{
    std::vector<Parcel> parcels(17, {60, 60});
    parcels[5] = {60, 252};
    // Five columns of 60 with four gaps of 4 make 316, and four rows with three gaps make 252. The
    // high parcel fills one column and the 16 small ones the other four.
    const Parcel whole = pack(parcels, 4, 320);
    CHECK(whole.width * whole.height == 316 * 252);
    // A square of 256 holds four by four such cells, 16 in all, where 20 are needed.
    CHECK_THROWS(pack(parcels, 4, 256));
}

#include "art/maker.h"
#include "base/geometry.h"
#include "base/text.h"
#include "base/value.h"

#include <cairo.h>
#include <doctest/doctest.h>

#include <filesystem>
#include <fstream>
#include <map>
#include <sstream>

#include <unistd.h>

using namespace qv;
namespace fs = std::filesystem;

namespace
{

std::map<std::string, std::string> filesBelow(const fs::path& folder)
{
    std::map<std::string, std::string> files;
    for (const auto& entry : fs::recursive_directory_iterator(folder))
        if (entry.is_regular_file()) {
            std::stringstream bytes;
            bytes << std::ifstream(entry.path(), std::ios::binary).rdbuf();
            files[fs::relative(entry.path(), folder).generic_string()] = bytes.str();
        }
    return files;
}

Rect rectOf(const Value& list)
{
    const auto at = [&](int i) { return static_cast<float>(list[i].toReal()); };
    return {at(0), at(1), at(2), at(3)};
}

bool somethingVisible(cairo_surface_t* sheet, const Rect& part)
{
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

} // namespace

TEST_CASE("the made pictures are where the manifest says, and come out the same each time")
{
    const fs::path folder = fs::temp_directory_path() / concat("qv-art-test-", getpid());
    makeArt(folder / "one", true);
    makeArt(folder / "two", true);
    const auto files = filesBelow(folder / "one");
    CHECK((files == filesBelow(folder / "two")));

    const auto manifest = parseJson(files.at("manifest.json"));
    REQUIRE(manifest.ok());
    for (const auto& [sheetName, sheet] : (*manifest)["sheets"].entries()) {
        INFO(sheetName);
        cairo_surface_t* pixels =
            cairo_image_surface_create_from_png((folder / "one" / sheet["file"].toText()).c_str());
        REQUIRE(cairo_surface_status(pixels) == CAIRO_STATUS_SUCCESS);
        std::vector<Rect> taken;
        for (const auto& [name, picture] : sheet["pictures"].entries()) {
            INFO(name);
            CHECK(picture["size"][0].toReal() > 0);
            if (picture["empty"].toBool())
                continue;
            const Rect rect = rectOf(picture["rect"]);
            CHECK(rect.x >= 0);
            CHECK(rect.y >= 0);
            CHECK(rect.right() <= static_cast<float>(cairo_image_surface_get_width(pixels)));
            CHECK(rect.top() <= static_cast<float>(cairo_image_surface_get_height(pixels)));
            CHECK(somethingVisible(pixels, rect));
            for (const Rect& other : taken)
                CHECK_FALSE(rect.overlaps(other));
            taken.push_back(rect);
            const Rect inset = rectOf(picture["inset"]); // left, top, right, bottom
            CHECK(inset.x + inset.width < picture["size"][0].toReal());
            CHECK(inset.y + inset.height < picture["size"][1].toReal());
        }
        cairo_surface_destroy(pixels);
    }
    fs::remove_all(folder);
}

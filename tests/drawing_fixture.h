#pragma once

#include "engine/draw/bitmap.h"
#include "engine/draw/pictures.h"
#include "engine/draw/shapes.h"
#include "engine/store/files.h"
#include "tests/engine_fixture.h"

#include <ostream>
#include <span>

namespace qv
{

inline std::ostream& operator<<(std::ostream& out, const Color& color)
{
    return out << '(' << +color.r << ", " << +color.g << ", " << +color.b << ')';
}

inline constexpr Color red{255, 0, 0}, green{0, 255, 0}, blue{0, 0, 255}, white, black{0, 0, 0};

/// A folder of made pictures: one sheet of 16 x 8 pixels, its left half red with a green middle, its right
/// half blue above and white below. And by itself a ring, 12 wide and high with a hole of 4 in the middle of
/// 16 x 16 pixels, to the right of which there is a faint shadow.
class MadePictures
{
public:
    MadePictures()
    {
        Bitmap sheet{16, 8, {}};
        for (int y = 0; y < 8; ++y)
            for (int x = 0; x < 16; ++x) {
                const bool middle = x >= 2 && x < 6 && y >= 2 && y < 6;
                const Color color = x >= 8 ? (y < 4 ? blue : white) : middle ? green : red;
                sheet.bytes.insert(sheet.bytes.end(), {color.r, color.g, color.b, 255});
            }
        CHECK(writePng(sheet, folder_ / "sheet.png"));
        Bitmap ring{16, 16, std::vector<uint8_t>(1024)};
        for (int y = 2; y < 14; ++y)
            for (int x = 2; x < 16; ++x)
                if (x < 6 || x >= 10 || y < 6 || y >= 10)
                    ring.bytes[(static_cast<size_t>(y) * 16 + static_cast<size_t>(x)) * 4 + 3] =
                        x < 14 ? 255 : 60;
        CHECK(writePng(ring, folder_ / "ring.png"));
        write("broken.png", "no picture");
        write("manifest.json", R"({"sheets": {
            "sheet": {"file": "sheet.png", "scale": 1, "pictures": {
                "frame.png": {"rect": [0, 0, 8, 8], "size": [8, 8], "inset": [2, 2, 2, 2]},
                "flag.png": {"rect": [8, 0, 8, 8], "size": [8, 8]},
                "trimmed.png": {"rect": [8, 0, 8, 8], "size": [20, 20], "offset": [12, 0]},
                "transparent.png": {"size": [8, 8], "empty": true}}},
            "loose/flag.png": {"file": "sheet.png", "scale": 2, "pictures": {
                "loose/flag.png": {"rect": [8, 0, 8, 8], "size": [4, 4]}}},
            "ring.png": {"file": "ring.png", "scale": 1, "pictures": {
                "ring.png": {"rect": [0, 0, 16, 16], "size": [16, 16]}}},
            "broken": {"file": "broken.png", "scale": 1, "pictures": {
                "broken.png": {"rect": [0, 0, 8, 8], "size": [8, 8]}}},
            "bad": {"file": "../sheet.png", "scale": 1, "pictures": {}}},
            "numbers": {"fonts/test.fnt": {"sheet": "sheet", "spacing": -2, "signs": {
                "1": "frame.png", "-": "flag.png"}}}})");
    }
    void write(std::string_view name, std::string_view text) { CHECK(writeFile(folder_ / name, text)); }

protected:
    TempFolder folder_;
};

/// What colour the pixel above and to the right of a point must have.
struct Spot {
    int x, y;
    Color color;
};

/// A screen of 60 x 40 units and pixels that shows the pictures of the sheet above.
class Drawing : public MadePictures, public EngineFixture
{
public:
    Drawing() : EngineFixture({60, 40}, folder_.path())
    {
        theStage().setDesign({60, 40}, Fit::Height);
        CHECK(thePictures().hold(scene(), "sheet"));
    }
    void draw()
    {
        const std::string file = folder_ / "shot.png";
        REQUIRE(engine.savePicture(file));
        picture_ = *readBitmap(file);
    }
    void checkSpots(std::span<const Spot> spots) const
    {
        for (const Spot& spot : spots) {
            CAPTURE(spot.x);
            CAPTURE(spot.y);
            const Color found = at(spot.x, spot.y), wanted = spot.color;
            CAPTURE(found);
            CAPTURE(wanted);
            const auto near = [](int a, int b) { return std::abs(a - b) <= 1; }; // drivers round differently
            CHECK((near(found.r, wanted.r) && near(found.g, wanted.g) && near(found.b, wanted.b) &&
                   near(found.a, wanted.a)));
        }
    }
    Color at(int x, int y) const
    {
        const uint8_t* pixel = picture_.at(x, picture_.height - 1 - y);
        return {pixel[0], pixel[1], pixel[2], pixel[3]};
    }

private:
    Bitmap picture_;
};

template <class T>
T& put(Node& parent, std::unique_ptr<T> node, Point lowerLeft, int z = 0)
{
    node->setAnchor(0, 0);
    node->setPosition(lowerLeft);
    return parent.add(std::move(node), z);
}

inline ColorBox& box(Node& parent, Color color, const Rect& place, int z = 0)
{
    return put(parent, create<ColorBox>(color, Size{place.width, place.height}), {place.x, place.y}, z);
}

} // namespace qv

/*
 * Tests what a label promises about its size, its wrapping and shrinking, and its sharpness on the
 * device. The first four cases only ask a label for its measures after changing settings. The last
 * one draws into a Recorder, a canvas that keeps the quads instead of showing them, and runs in
 * the engine fixture. Several expected numbers rest on a line height of 1.25 times the font size.
 */
#include "engine/text/label.h"

#include "engine/draw/canvas.h"
#include "tests/engine_fixture.h"

#include <cmath>

using namespace qv;

namespace
{

/// Keeps the quads that it is to draw.
class Recorder : public Canvas
{
public:
    explicit Recorder(float scale) : scale_(scale) {}
    std::vector<Quad> drawn;

    void quads(const Texture&, std::span<const Quad> quads, Blend) override
    {
        // Appends, so the quads of several calls within one draw add up.
        drawn.insert(drawn.end(), quads.begin(), quads.end());
    }
    void fill(const Rect&, const std::array<Color, 4>&) override {}
    void fill(const Polygon&, Color) override {}
    void line(std::span<const Point>, float, Color, bool) override {}
    void pushClip(const Rect&) override {}
    void pushClip(const Polygon&) override {}
    void popClip() override {}
    float pixelsPerUnit() const override { return scale_; }
    Point snap(Point place) const override
    {
        // To the nearest pixel of the device: at scale 1.5, 1.1 becomes 1.65, is rounded to 2 and
        // comes back as 1.333.
        return {std::round(place.x * scale_) / scale_, std::round(place.y * scale_) / scale_};
    }

private:
    float scale_;
};

// Leaves room for the rounding errors of dividing by the scale and multiplying again.
bool isWhole(float number) { return std::abs(number - std::round(number)) < 0.01f; }

} // namespace

TEST_CASE("A label knows its size at once, without a window")
{
    Label label("Barracks", 20, "fonts/display.ttf");
    const Size plain = label.size();
    CHECK(plain.width > 70);
    CHECK(plain.height == 25);

    label.setText("Barracks 12");
    CHECK(label.width() > plain.width);
    label.setText("Barracks");
    label.setFontSize(40);
    // Twice the size gives twice the width, because advances are kept as shares of the font size.
    CHECK(label.width() == doctest::Approx(2 * plain.width));
    label.setOutline({0, 0, 0, 255}, 3); // reaches outside
    CHECK(label.width() == doctest::Approx(2 * plain.width));
    label.setText("");
    // Without text there is no height either, not even that of one line.
    CHECK(label.size() == Size{});
}

TEST_CASE("A label fills its area and grows downward when that has no height")
{
    Label label("Holds the front line with a shield", 20);
    label.setArea({200, 0});
    CHECK(label.lineCount() == 2);
    CHECK(label.size() == Size{200, 50});
    label.setLineSpacing(10);
    // Two lines of 25 and one space of 10: the extra stands between lines, not below the last one.
    CHECK(label.height() == 60);
    label.setArea({200, 90});
    // A height that is set wins over the 60 that the text takes.
    CHECK(label.height() == 90);
    label.setArea({});
    CHECK(label.lineCount() == 1);
}

TEST_CASE("A text that is too wide becomes smaller, but stays readable")
{
    Label label("Barracks", 20);
    const float width = label.width();
    label.setMaxWidth(width * 0.8f);
    CHECK(label.width() == doctest::Approx(width * 0.8f));
    // The size that was asked for, not the one it is drawn in.
    CHECK(label.fontSize() == 20);
    label.setMaxWidth(width * 0.3f); // too little: its end is missing
    CHECK(label.width() == doctest::Approx(width * 0.3f));
    // A single word cannot wrap, so it stops at half size, 25 / 2, and is cut to the width.
    CHECK(label.height() == doctest::Approx(12.5f));
    label.setMaxWidth(width);
    CHECK(label.width() == doctest::Approx(width));
}

TEST_CASE("A long name wraps rather than becoming tiny")
{
    Label label("Venomwing Lancer", 20);
    const float room = label.width() * 0.5f, height = label.height();
    label.setMaxWidth(room);
    // Half the room is below the 0.66 at which a text with a space wraps.
    CHECK(label.lineCount() == 2);
    CHECK(label.width() <= room);
    // Two lines at 0.66 of the size make 1.32 times the height of one.
    CHECK(label.height() < 1.4f * height);
    // Forbids the second line, so the text shrinks to half its size instead.
    label.setMaxLines(1);
    CHECK(label.lineCount() == 1);
}

TEST_CASE_FIXTURE(EngineFixture, "Each pixel of a glyph falls on one pixel of the device")
{
    Label label("兵营 Barracks", 20);
    label.setOutline({0, 0, 0, 255}, 2);
    for (const float scale : {1.0f, 1.5f, 0.8f}) {
        CAPTURE(scale);
        wait(1); // scales that change from frame to frame are a growing dialog
        Recorder canvas(scale);
        label.draw(canvas);
        // Two Chinese characters and eight letters, each once as outline and once as itself. The
        // blank has no picture and gives no quad.
        CHECK(canvas.drawn.size() == 2 * 10);
        for (const Quad& quad : canvas.drawn) {
            // A quad as wide on the device as its source in the texture is drawn without scaling.
            CHECK(quad.place.width * scale == doctest::Approx(quad.source.width));
            // The inner parentheses are needed, since CHECK cannot take apart an expression with
            // && in it.
            CHECK((isWhole(quad.place.x * scale) && isWhole(quad.place.y * scale)));
        }
    }
}

#include "engine/text/label.h"

#include <doctest/doctest.h>

using namespace qv;

TEST_CASE("A label knows its size at once, without a window")
{
    Label label("Barracks", 20, "fonts/display.ttf");
    const Size plain = label.size();
    CHECK(plain.width > 80);
    CHECK(plain.height == 25);

    label.setText("Barracks 12");
    CHECK(label.width() > plain.width);
    label.setText("Barracks");
    label.setFontSize(40);
    CHECK(label.width() == doctest::Approx(2 * plain.width));
    label.setOutline({0, 0, 0, 255}, 3); // reaches outside
    CHECK(label.width() == doctest::Approx(2 * plain.width));
    label.setText("");
    CHECK(label.size() == Size{});
}

TEST_CASE("A label fills its area and grows downward when that has no height")
{
    Label label("Holds the front line with a shield", 20);
    label.setArea({200, 0});
    CHECK(label.lineCount() == 2);
    CHECK(label.size() == Size{200, 50});
    label.setLineSpacing(10);
    CHECK(label.height() == 60);
    label.setArea({200, 90});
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
    CHECK(label.fontSize() == 20);
    label.setMaxWidth(width * 0.1f);
    CHECK(label.width() == doctest::Approx(width * 0.5f));
    label.setMaxWidth(width);
    CHECK(label.width() == doctest::Approx(width));
}

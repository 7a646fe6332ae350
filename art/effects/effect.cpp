/*
 * Turns a drawing function into an animation: pictures at evenly spaced times go on a sheet, and a
 * clip lists them in order. The simpler addEffect wraps its function in recipes and calls the
 * general one. The geometry helpers count angles in whole turns.
 */
#include "art/effects/effect.h"

#include "base/text.h"

#include <cmath>
#include <numbers>

namespace qv
{

void addEffect(Book& book, const std::string& name, int frames, double seconds,
               const std::function<Recipe(float time)>& frameAt)
{
    const std::string sheet = "animate/" + name;
    Value pictures;
    for (int i = 0; i < frames; ++i) {
        const std::string picture = concat(name, "_", i, ".png");
        // Time stops short of 1: with 10 frames the last is 0.9, so a loop does not show one
        // moment twice.
        book.add(sheet, picture, frameAt(static_cast<float>(i) / static_cast<float>(frames)));
        pictures.push(picture);
    }
    // The clip stores the time of one picture: 0.8 seconds over 10 frames gives 0.08.
    const Value clip = Value::map({{"name", name}, {"seconds", seconds / frames}, {"frames", pictures}});
    book.animate(name, Value::map({{"sheet", sheet}, {"clips", Value::list({clip})}}));
}

void addEffect(Book& book, const std::string& name, int frames, double seconds, Size size,
               void (*draw)(Drawing&, float time))
{
    addEffect(book, name, frames, seconds,
              [=](float time) { return Recipe(size, [draw, time](Drawing& d) { draw(d, time); }); });
}

float wave(float turn) { return std::sin(turn * 2 * std::numbers::pi_v<float>); }

Point around(Point middle, float radius, float turn)
{
    const float angle = turn * 2 * std::numbers::pi_v<float>;
    // Because y runs downward, turn 0 is the top and 0.25 the right.
    return middle + Point{std::sin(angle) * radius, -std::cos(angle) * radius};
}

Path sparkle(Point at, float length)
{
    std::vector<Point> corners;
    for (int i = 0; i < 8; ++i)
        corners.push_back(around(at, i % 2 ? length * 0.22f : length, static_cast<float>(i) / 8));
    return polygon(corners);
}

} // namespace qv

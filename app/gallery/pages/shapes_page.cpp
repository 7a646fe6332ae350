/*
 * Shows what the drawing classes can do, as a table of named specimens: lines, filled shapes,
 * clips and stretched buttons. Each entry pairs a caption name with a function that draws into the
 * box it is given, and the page is made by handing the table to `pageOf`. The drawings take the
 * box to be a square of `specimenSide`, with `middle` as half of it. Small helpers supply the
 * star, a fresh sketch and a clipped view, which several entries share.
 */
#include "app/gallery/pages.h"
#include "app/gallery/specimens.h"
#include "engine/draw/clip.h"
#include "engine/draw/shapes.h"
#include "engine/draw/sketch.h"
#include "engine/draw/sprite.h"

#include <cmath>
#include <numbers>
#include <optional>
#include <vector>

namespace qv
{

namespace
{

constexpr Color gold{255, 214, 110}, brown{92, 54, 30}, blue{64, 132, 214}, green{96, 178, 70};
constexpr float middle = specimenSide / 2;

// Ten corners, 36 degrees apart, alternate between the full radius and 0.45 of it, which makes
// five points. At i = 0 the sine is 0 and the cosine 1, so the first corner is at the middle of
// the top edge.
Polygon star()
{
    std::vector<Point> corners;
    for (int i = 0; i < 10; ++i) {
        const float angle = static_cast<float>(i) * std::numbers::pi_v<float> / 5;
        const float radius = i % 2 ? 0.45f * middle : middle;
        corners.push_back({middle + std::sin(angle) * radius, middle + std::cos(angle) * radius});
    }
    return Polygon(std::move(corners));
}

// Each call adds another Sketch, owned by the box; the reference is good as long as the box keeps
// it.
Sketch& sketch(Node& box) { return box.add(std::make_unique<Sketch>()); }

/// Shows a part of a castle.
Clip& window(Node& parent, Size size = {specimenSide, specimenSide}, float radius = 0)
{
    auto& clip = parent.add(std::make_unique<Clip>(size, radius));
    clip.setPosition(parent.area().center());
    auto& view = clip.add(std::make_unique<Sprite>("commonbg/account_bg.png"));
    // The name lets an entry find the view again after it has changed the clip.
    view.setName("view");
    view.setScale(0.3f);
    view.setPosition(clip.area().center());
    return clip;
}

constexpr Specimen specimens[] = {
    {"sample_lines",
     [](Node& box) {
         Sketch& lines = sketch(box);
         for (float i = 0; i <= 5; ++i) {
             const float at = i * middle / 5;
             // Six falling and six rising lines make a grid in a diamond half as high as it is
             // wide. At i = 0 this line runs from (0, middle) to (2 * middle, 1.5 * middle), at i
             // = 5 from (middle, 0.5 * middle) to (2 * middle, middle).
             lines.line({{at, middle - at / 2}, {middle + at, specimenSide - middle / 2 - at / 2}}, 1, gold);
             lines.line({{at, middle + at / 2}, {middle + at, middle / 2 + at / 2}}, 1, gold);
         }
         lines.line({{0, 10}, {40, 24}, {70, 4}, {130, 20}}, 6, blue);
     }},
    {"sample_polygon", [](Node& box) { sketch(box).shape(star(), gold, 4, brown); }},
    {"sample_circles",
     [](Node& box) {
         sketch(box).circle({middle, middle + 10}, 50, blue, 5, gold);
         for (float x = 5; x < specimenSide; x += 15)
             sketch(box).circle({x, 4}, 3, gold);
     }},
    {"sample_round_corners",
     [](Node& box) {
         sketch(box).box({0, 68, specimenSide, 62}, 12, green, 3, brown);
         sketch(box).box({0, 0, 60, 58}, 6, {0, 0, 0, 110});
         sketch(box).box({70, 0, 60, 58}, 30, {}, 6, blue);
     }},
    {"sample_clip", [](Node& box) { window(box); }},
    {"sample_clip_round",
     [](Node& box) {
         window(box, {specimenSide, specimenSide}, 24);
     }},
    {"sample_clip_shape", [](Node& box) { window(box).setShape(star()); }},
    {"sample_clip_picture",
     [](Node& box) {
         Clip& clip = window(box);
         clip.setPicture("loading_sign.png", 0.5f);
         // The width is read after the picture is set, so the clip comes out `specimenSide` wide.
         // The view was centred before that, so it is placed again.
         clip.setScale(specimenSide / clip.width());
         clip.childByName("view")->setPosition(clip.area().center());
     }},
    {"sample_clip_shine",
     [](Node& box) {
         auto& button = box.add(std::make_unique<Sprite>("common_btn_new_single_2.png"));
         button.setSize(specimenSide, 56);
         button.setPosition(box.area().center());
         auto& clip = button.add(std::make_unique<Clip>());
         clip.setPicture("common_btn_new_single_2.png", 0.5f);
         clip.setSize(button.size());
         clip.setPosition(button.area().center());
         auto& light = clip.add(std::make_unique<ColorBox>(Color{255, 255, 255, 130}, Size{24, 120}));
         light.setRotation(30);
         // The strip is 24 by 120 and turned by 30 degrees, so it reaches about 40 to each side of
         // its middle (12 * cos 30 + 60 * sin 30). Starting and ending 50 beyond the button keeps
         // it out of sight at both ends, also during the pause.
         const Point start{-50, 28};
         light.run(action::forever(action::sequence(
             action::place(start), action::moveTo(1, {specimenSide + 50, 28}), action::delay(1))));
     }},
    {"sample_insets",
     [](Node& box) {
         constexpr std::string_view name = "common_btn_new_single_4.png";
         float y = specimenSide - 20;
         // Three cases: insets of zero, no call to setInsets at all, and insets given by hand. The
         // optional tells the first two apart.
         for (const auto& insets :
              {std::optional(Insets{}), std::optional<Insets>(), std::optional(Insets{8, 28, 30, 20})}) {
             auto& button = box.add(std::make_unique<Sprite>(name));
             if (insets)
                 button.setInsets(*insets);
             button.setSize(specimenSide, 40);
             button.setPosition(middle, y);
             // Buttons of 40 at steps of 45 leave 5 between them.
             y -= 45;
         }
     }},
    {"sample_clip_in_clip",
     [](Node& box) {
         Clip& outer = window(box);
         // The picture goes, so that the star holds nothing but the second, turning window.
         outer.removeChildren();
         outer.setShape(star());
         window(outer, {90, 90}, 12).run(action::forever(action::rotateBy(8, 360)));
     }},
};

} // namespace

std::unique_ptr<Node> shapesPage(Size size) { return pageOf(specimens, size); }

} // namespace qv

/*
 * Paints a face as flat shapes on a cairo drawing, with y growing downward. Eyes, lids, brows and
 * mouth are mostly made of one shape, the area between two bows over the same two ends, whose
 * heights come from the mood in the look. One side of the face is painted after the other, skin
 * marks first, then eye and brow; nose and mouth follow in the middle. Later shapes cover earlier
 * ones, so the order of the calls matters.
 */
#include "art/drawing.h"
#include "art/figures/head.h"

#include <algorithm>

namespace qv
{

namespace
{

// A face is drawn around 0, 0, which lies between the eyes; the chin is near 42.
constexpr Color ink = rgb(0x2E1418), white = rgb(0xFFFDF8);
constexpr float eyesApart = 20;

/// From `a` to `b` over a bow that is `out` high, and back over one that is `back` high.
Path lens(Point a, Point b, float out, float back)
{
    return [=](cairo_t* cr) {
        // A cubic curve rises to three quarters of the height of its two control points, hence the
        // division by 0.75: for a bow of 3 they lie 4 above the line, and the top is at 3. A
        // negative height bows downward, and two heights of the same sign give a crescent.
        const Point near = a + (b - a) * 0.2f, far = a + (b - a) * 0.8f;
        cairo_move_to(cr, a.x, a.y);
        cairo_curve_to(cr, near.x, near.y - out / 0.75, far.x, far.y - out / 0.75, b.x, b.y);
        cairo_curve_to(cr, far.x, far.y - back / 0.75, near.x, near.y - back / 0.75, a.x, a.y);
        cairo_close_path(cr);
    };
}

Path oval(Point middle, float wide, float high)
{
    return [=](cairo_t* cr) {
        // The scale is undone before anything is painted, so a later stroke keeps an even width.
        // `wide` and `high` must not be 0, as cairo puts the context in error for such a scale.
        cairo_save(cr);
        cairo_translate(cr, middle.x, middle.y);
        cairo_scale(cr, wide, high);
        cairo_new_sub_path(cr);
        cairo_arc(cr, 0, 0, 1, 0, 6.2832);
        cairo_restore(cr);
    };
}

void blot(Drawing& d, Point at, float radius, Color color)
{
    d.fill(circle(at, radius), Brush::round(at, radius, {color, faded(color, 0.6f), faded(color, 0)}));
}

Color shadeOf(const Look& l) { return mix(l.skin, rgb(0x7A1E20), 0.55f); }

void iris(Drawing& d, const Look& l, Point at, float radius)
{
    const float high = radius * 1.16f;
    d.fill(oval(at, radius, high), mix(l.eyes, ink, 0.75f));
    d.fill(oval(at, radius - 0.8f, high - 0.8f),
           Brush::down(at.y - high, at.y + high,
                       {mix(l.eyes, ink, 0.65f), l.eyes, mix(l.eyes, rgb(0xFFF8D0), 0.45f)}));
    d.fill(oval(at + Point{0, -0.3f}, radius * 0.52f, high * 0.54f), ink);
    // The highlights are not mirrored by side, so both eyes catch the light from the same
    // direction.
    d.fill(circle(at + Point{-0.38f, -0.42f} * radius, radius * 0.31f), white);
    d.fill(circle(at + Point{0.42f, 0.5f} * radius, radius * 0.14f), faded(white, 0.85f));
}

/// `side` is 1 on the right of the picture.
void eye(Drawing& d, const Look& l, float side)
{
    const Face& face = l.face;
    // Brows of 6 or less show no anger, 14 gives 0.5, and from 22 on it is full. Anger lifts the
    // outer corner and lowers the upper lid by up to 36 percent.
    const float half = face.lashes ? 10.5f : 9.5f, anger = std::clamp((face.brows - 6) / 16, 0.0f, 1.0f);
    const Point inner{side * (eyesApart - half), 3.5f}, outer{side * (eyesApart + half), 1.5f - 4.5f * anger};
    // A shut eye is a thin crescent that bows downward; both its heights are negative.
    if (face.open < 0.1f)
        return d.fill(lens(inner, outer, -2, -4.5f), ink);
    const float up = (face.lashes ? 12.5f : 10.5f) * face.open * (1 - 0.36f * anger);
    const float down = face.lashes ? 7 : 6.4f;
    const Path opening = lens(inner, outer, up, -down);
    d.fill(lens(inner, outer + Point{side, -1}, up + 4.6f, 0), faded(shadeOf(l), face.lashes ? 0.4f : 0.25f));
    d.stroke(opening, 1.1f, faded(shadeOf(l), 0.8f));
    // Painted over the stroke, the white hides its inner half and leaves a fine rim outside.
    d.fill(opening, white);
    d.inside(opening, [&] {
        // The gaze shifts both eyes the same way, a positive one to the left of the picture, while
        // the place of the iris is mirrored. The clip lets the lids cut it off.
        iris(d, l, {side * (eyesApart - 1.2f) - 2.6f * face.gaze, 0.8f}, face.lashes ? 7.2f : 6.1f);
        d.fill(lens(inner, outer, up + 1, up - 2.4f), rgb(0x3A2A5A, 0.25f));
    });
    const Path lid = lens(inner, outer + Point{side * 0.6f, 0}, up + (face.lashes ? 2.2f : 1.3f), up - 0.3f);
    d.fill(lid, ink);
    d.stroke(lid, 0.9f, ink);
    if (face.lashes)
        d.fill(polygon({outer + Point{0, 0.8f}, outer + Point{side * 4.6f, -5.5f},
                        outer + Point{-side * 2.4f, -0.45f * up}}),
               ink);
}

void brow(Drawing& d, const Look& l, float side)
{
    const Face& face = l.face;
    // A smirk lifts the brow on the right of the picture and lowers the other: with 1 they move by
    // 3.5 up and 1.2 down.
    const float raised = side > 0 ? 3.5f * face.smirk : -1.2f * face.smirk;
    const float high = (face.lashes ? -16.5f : -14.5f) - raised + 4 * (1 - face.open);
    // Larger `brows` make a frown: 10 sets the inner end 3.6 lower and the outer one 1.4 higher.
    const Point inner{side * 9.5f, high + 0.36f * face.brows},
        outer{side * 31, high + 1.5f - 0.14f * face.brows};
    const float arch = 3.4f - 0.07f * face.brows, thick = face.lashes ? 1.7f : 3.2f;
    const Color color = mix(l.hair, ink, face.lashes ? 0.45f : 0.35f);
    const Path shape = lens(inner, outer, arch + thick / 2, arch - thick / 2);
    d.fill(shape, color);
    d.stroke(shape, face.lashes ? 0.8f : 2.2f, color);
}

void openMouth(Drawing& d, const Look& l, Point left, Point right)
{
    const Face& face = l.face;
    // With a smile below 0 the mouth opens both up and down, as in a shout. Otherwise its upper
    // edge sags by 1.4 and it opens downward, as in a laugh.
    const float up = face.smile < 0 ? 6 : -1.4f, down = face.smile < 0 ? 4.5f : face.lashes ? 8.5f : 10;
    const Point middle = (left + right) * 0.5f;
    const Path opening = lens(left, right, up, -down);
    d.stroke(opening, face.lashes ? 2 : 1.5f, face.lashes ? rgb(0xD2555A) : mix(shadeOf(l), ink, 0.4f));
    d.fill(opening, rgb(0x64161F));
    d.inside(opening, [&] {
        d.fill(oval(middle + Point{1, down + 0.5f}, 6.5f, 3.8f), rgb(0xF0707A));
        // The teeth are wider than the mouth and start above its upper edge, so the clip gives
        // them their outline.
        d.fill(lens(left + Point{-2, -up - 0.5f}, right + Point{2, -up - 0.5f}, 9, -3.4f), white);
    });
}

void mouth(Drawing& d, const Look& l)
{
    const Face& face = l.face;
    const float half = (face.lashes ? 10.0f : 12.0f) + 4 * std::max(l.jaw, 0.0f) + (face.laughs ? 1 : 0);
    const float high = 24 - 1.8f * face.smile + 2 * l.people.chin - (face.laughs ? 1.2f : 0);
    const Point left{-half + 2 * face.smirk, high + face.smirk},
        right{half + face.smirk, high - 3 * face.smirk};
    if (face.laughs)
        return openMouth(d, l, left, right);
    // Negated because a smile must sag between its corners: at 1 the middle lies 4.2 below them,
    // and at -1 as far above.
    const float bow = -4.2f * face.smile;
    const Point in{1.6f, -bow * 0.2f};
    if (face.lashes) {
        const Color lips = mix(l.skin, rgb(0xD8304A), 0.7f);
        d.fill(lens(left + in, right + Point{-in.x, in.y}, bow * 0.8f + 1.9f, bow * 0.8f - 3.6f), lips);
        d.fill(oval({face.smirk - 1, high - bow + 1.5f - face.smirk}, 2.2f, 0.6f), faded(white, 0.55f));
    } else {
        d.fill(lens({-4, high - bow + 3}, {5, high - bow + 3 - face.smirk}, -0.4f, -1.8f),
               faded(shadeOf(l), 0.5f));
    }
    const Path seam = lens(left, right, bow + 0.4f, bow - 0.5f);
    const Color dark = mix(shadeOf(l), ink, 0.6f);
    d.fill(seam, dark);
    d.stroke(seam, face.lashes ? 0.7f : 1.2f, dark);
}

void marks(Drawing& d, const Look& l, float side)
{
    const Face& face = l.face;
    blot(d, {side * 27, 16}, 11, rgb(0xF2545A, face.lashes ? 0.42f : 0.2f));
    if (face.freckles)
        for (const Point at : {Point{15, 14}, {20, 16.5f}, {24, 13.5f}})
            d.fill(circle({side * at.x, at.y}, 0.75f), faded(shadeOf(l), 0.7f));
    for (const float down : {0.0f, 6.0f})
        d.fill(polygon({{side * 17, 12 + down}, {side * 44, 5 + down}, {side * 43, 10.5f + down}}),
               face.warPaint);
    if (face.scar && side < 0)
        d.fill(polygon({{-17, -24}, {-23, -2}, {-27, 20}, {-26.5f, -3}}), mix(l.skin, rgb(0xFFD8C8), 0.6f));
}

} // namespace

void paintFace(Drawing& d, const Look& l)
{
    // The move is not undone here, so it stays in force on the drawing after the return.
    cairo_translate(d.cairo(), 50, 50);
    for (const float side : {-1.0f, 1.0f}) {
        marks(d, l, side);
        eye(d, l, side);
        brow(d, l, side);
    }
    blot(d, {0, 13}, 6 * l.people.nose, rgb(0xE8584A, 0.28f));
    mouth(d, l);
}

} // namespace qv

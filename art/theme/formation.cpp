/*
 * Draws an arrow, a bin in two parts and a funnel for the sheet `formation`. They share `solid`,
 * which outlines a shape and shades it downward between two heights that the caller reads off its
 * own points.
 */
#include "art/book.h"
#include "art/sheet.h"
#include "art/theme/colors.h"

namespace qv
{

namespace
{

void solid(Drawing& d, const Path& shape, float top, float bottom, const theme::Steps& colors)
{
    // The fill covers the inner half of this stroke, so 2.5 of edge remain; shapes need that much
    // room to the border of the drawing.
    d.stroke(shape, 5, colors.edge);
    d.fill(shape, Brush::down(top, bottom, {colors.shine, colors.top, colors.bottom}));
}

/// It points to the right.
void arrow(Sheet& sheet)
{
    const Path shape = polygon({{4, 12}, {15, 12}, {15, 4}, {30, 17}, {15, 30}, {15, 22}, {4, 22}});
    solid(sheet.add("formation_arrow.png", {34, 34}), shape, 4, 30, theme::golden);
}

/// Lid and pail apart, so that they can bounce.
void bin(Sheet& sheet)
{
    Drawing& pail = sheet.add("formation_bin.png", {44, 42});
    solid(pail, polygon({{5, 4}, {39, 4}, {35, 38}, {9, 38}}), 4, 38, theme::grey);
    // The lines lean inward as the pail narrows: the outer ones stand 8 from the middle above and
    // 6.4 below.
    for (const float x : {-8.0f, 0.0f, 8.0f})
        pail.stroke(line({{22 + x, 11}, {22 + x * 0.8f, 31}}), 3, theme::grey.lip);

    Drawing& lid = sheet.add("formation_bin_lid.png", {50, 20});
    // Drawn before the lid, which hides the lower part of the handle.
    lid.stroke(box({18, 3, 14, 10}, 3), 4, theme::grey.edge);
    solid(lid, box({4, 9, 42, 7}, 3), 9, 16, theme::grey);
}

void drawFormation(Sheet& sheet)
{
    arrow(sheet);
    bin(sheet);
    const Path funnel = polygon({{4, 5}, {30, 5}, {20, 17}, {20, 29}, {14, 25}, {14, 17}});
    solid(sheet.add("formation_filter.png", {34, 34}), funnel, 5, 29, theme::golden);
}

const Chapter formation([](Book& book) { book.draw("formation", drawFormation); });

} // namespace

} // namespace qv

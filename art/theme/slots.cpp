/*
 * Builds the frames, bands and boxes whose colour tells a quality or a grade. The chapter walks
 * the colour tables and adds one recipe for each file, with the number in the file name taken from
 * the place in the table. Reordering a table therefore changes which picture a name stands for.
 * The recipes hold their colours by value.
 */
#include "art/book.h"
#include "art/theme/colors.h"
#include "art/theme/slot.h"

namespace qv
{

namespace
{

constexpr float side = 100;

Recipe slot(Color color)
{
    return {{side, side}, [color](Drawing& d) { drawSlot(d, {0, 0, side, side}, color); }};
}

/// A band with cut ends, for the name of a quality.
Recipe band(Color color)
{
    return {{150, 34}, [color](Drawing& d) {
                // `in` moves the outline inwards, twice as far sideways at the slanted tips. At 0
                // the left tips are at x = 0 and the notch at 12; at 2 they are at 4 and 14, which
                // leaves a dark border.
                const auto shape = [](float in) {
                    return polygon({{in * 2, in},
                                    {150 - in * 2, in},
                                    {138 - in, 17},
                                    {150 - in * 2, 34 - in},
                                    {in * 2, 34 - in},
                                    {12 + in, 17}});
                };
                d.fill(shape(0), theme::woodEdge);
                d.fill(shape(2), Brush::down(2, 32,
                                             {mix(color, rgb(0xFFFFFF), 0.35f), color,
                                              mix(color, rgb(0x1A0D18), 0.25f)}));
            }};
}

/// Goes around a portrait of `side`, and a little beyond it.
void portraitFrame(Drawing& d, const std::vector<Color>& metal, Color gem)
{
    constexpr float width = 112;
    const Rect outer{3, 3, width - 6, width - 6};
    d.fill(box(outer, 20), theme::woodEdge);
    d.fill(box(grown(outer, -2.5f), 18), Brush::down(4, width - 4, metal));
    d.stroke(box(grown(outer, -4.5f), 16), 1.4f, rgb(0xFFFFFF, 0.5f));
    d.stroke(box(grown(outer, -10), 12), 2.4f, faded(theme::woodEdge, 0.9f));
    // Opens a clear hole 84 wide, from 14 to 98. It follows the metal and the lines, whose inner
    // part it trims, but precedes the gems: they reach to 20.5 from the edge and would lose a
    // piece.
    d.erase(box(grown(outer, -11), 11));
    for (const Point corner : {Point{13, 13}, {width - 13, 13}, {13, width - 13}, {width - 13, width - 13}}) {
        d.fill(circle(corner, 7.5f), theme::woodEdge);
        d.fill(circle(corner, 5.5f),
               Brush::round(corner + Point{-2, -2}, 8, {rgb(0xFFFFFF), gem, mix(gem, rgb(0x1A0D18), 0.5f)}));
    }
}

const Chapter slots([](Book& book) {
    // The bound must match the length of `qualityColors`, as quality 1 reads index 0 and quality 6
    // reads index 5.
    for (int quality = 1; quality <= 6; ++quality) {
        const std::string end = "_quality_strip_" + std::to_string(quality) + ".png";
        const Color color = qualityColors[quality - 1];
        book.add("common", "insufficient_resources_item" + end, slot(color));
        book.add("common", "insufficient_resources_bg" + end, band(color));
    }
    // For what has no quality; then the grades of equipment.
    book.add("common", "common_box.png", slot(rgb(0xB98A55)));
    // The colours run from best to plainest, so a higher box number takes a lower index.
    book.add("common", "common_box_2.png", slot(qualityColors[4]));
    book.add("common", "common_box_3.png", slot(qualityColors[3]));
    book.add("common", "common_box_4.png", slot(qualityColors[2]));

    using theme::gold, theme::wood;
    // Each entry is the metal from top to bottom, then the gem, which also colours the matching
    // background.
    const std::pair<std::vector<Color>, Color> frames[] = {
        {{wood[0], wood[1], wood[2]}, rgb(0xD9A860)},
        {{rgb(0xF3B98A), rgb(0xC27A45), rgb(0x7C4520)}, rgb(0x55C43F)},
        {{rgb(0xFFFFFF), rgb(0xC3CEDC), rgb(0x6F809A)}, rgb(0x36A0F5)},
        {{gold[0], gold[1], gold[3]}, rgb(0xF1284F)},
        {{rgb(0xF6DBFF), rgb(0xB56BEA), rgb(0x5E2A9C)}, rgb(0xFFB41E)},
    };
    for (size_t i = 0; i < std::size(frames); ++i) {
        const std::string end = "frame" + std::to_string(i + 1) + ".png";
        const auto& [metal, gem] = frames[i];
        // The captures copy out of `frames`, which ends with this function; a reference kept in a
        // recipe would dangle.
        book.add("head", "head_" + end,
                 {{112, 112}, [metal = metal, gem = gem](Drawing& d) { portraitFrame(d, metal, gem); }});
        book.add("task_saiji", "head_bg_" + end, {{112, 112}, [gem = gem](Drawing& d) {
                                                      // Six in from each side, the slot's edge lies behind
                                                      // the frame's ring, which spans 3 to 14.
                                                      drawSlot(d, {6, 6, 100, 100}, gem);
                                                  }});
    }
});

} // namespace

} // namespace qv

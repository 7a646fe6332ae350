/*
 * Paints the game's title in two palettes, each once large before a castle and once small without
 * it. drawLogos adds the four pictures to the sheet; each takes the bent outline from title and
 * paints it in layers, the widest stroke first and the fill last, so that every narrower layer
 * leaves a rim of the one below. Later calls cover earlier ones, so the order of drawing is the
 * order of depth.
 */
#include "art/kits.h"
#include "art/lettering.h"
#include "art/sheet.h"
#include "art/theme.h"

namespace qv
{

namespace
{

struct LogoColors {
    Color outline;
    // smallLogo takes the second as its only letter color, so a palette needs at least two.
    std::vector<Color> letters; // downward
    Color letterEdge;
    theme::Steps cloth; // ribbon
    theme::Steps roof;
};

const LogoColors tarnholt = {rgb(0x14204A),
                             {rgb(0xFFFBD6), rgb(0xFFE36B), rgb(0xFFB81F), rgb(0xF08A0C)},
                             rgb(0x8A3B06),
                             {rgb(0x5EA4F5), rgb(0x3F86E0), rgb(0x234F9E), rgb(0x142A52), rgb(0x0E1D40)},
                             theme::blue};
const LogoColors brisvane = {rgb(0x3A0F1E),
                             {rgb(0xFFFFFF), rgb(0xEAF6FF), rgb(0xA9D4F5), rgb(0x6FA6DC)},
                             rgb(0x274A7C),
                             {rgb(0xFF8A6B), rgb(0xE2463C), rgb(0xA3222B), rgb(0x5C1220), rgb(0x3A0F1E)},
                             theme::red};

/// The title, its letters drawn fat and set on a gentle arch; the middle of its base line is `middle`.
/// `rise` is how much higher the middle stands than the ends, `grow` how much larger the ends are.
Lettering title(Point middle, float width, float rise, float grow)
{
    // The zoom below cancels this size; it only decides how finely the outline is divided before
    // it is bent.
    constexpr float size = 100;
    Lettering letters("Quorvale", "Noto Sans Bold", size);
    const Rect around = letters.bounds();
    const float zoom = width / around.width;
    letters.bend([&](Point p) {
        // In bigLogo the ends of the base line stay at y = 150, with letters 1.25 times as tall,
        // while its middle rises by 14 to 136 at plain height.
        const float across = (p.x - around.x) / around.width * 2 - 1; // -1 to 1
        const float tall = 1 + grow * across * across;
        return Point{middle.x + across * width / 2,
                     middle.y + p.y * zoom * tall - rise * (1 - across * across)};
    });
    return letters;
}

// `foot` is the middle of the ground line, and `roof` counts from the top of the wall. The eaves
// hide the wall's upper edge, and the hat, drawn after them, starts 1 unit below theirs.
void tower(Drawing& d, Point foot, float width, float height, float roof, const LogoColors& colors)
{
    const float left = foot.x - width / 2, top = foot.y - height;
    const Path wall = polygon(
        {{left, foot.y}, {left + width * 0.04f, top}, {left + width * 0.96f, top}, {left + width, foot.y}});
    d.fill(wall, Brush::along({left, 0}, {left + width, 0}, {rgb(0xFFF3DC), rgb(0xE9DACB), rgb(0xA89BA8)}));
    const Path eaves = box({left - 3, top - 3, width + 6, 6}, 2);
    d.fill(eaves, Brush::along({left - 3, 0}, {left + width + 3, 0},
                               {theme::gold[1], theme::gold[2], theme::gold[3]}));
    const Path hat = polygon({{left - 5, top - 2}, {foot.x, top - roof}, {left + width + 5, top - 2}});
    d.fill(hat, Brush::along({left - 5, 0}, {left + width + 5, 0},
                             {colors.roof.shine, colors.roof.top, colors.roof.bottom, colors.roof.lip}));
    // The radius is half the width, which rounds the ends fully: a tower 32 wide gets an opening
    // of 7.68 with corners of 3.84.
    d.fill(box({foot.x - width * 0.12f, top + 9, width * 0.24f, width * 0.42f}, width * 0.12f),
           rgb(0x4A2A1A));
}

void castle(Drawing& d, Point foot, const LogoColors& colors)
{
    const auto draw = [&](Drawing& on) {
        // From the outside in, because neighbours overlap: the middle tower reaches 16 to each
        // side, and the next ones begin at 12. Its tip is 76 + 40 = 116 above the foot, which
        // leaves 14 units over it in bigLogo.
        tower(on, foot + Point{-48, 0}, 20, 44, 26, colors);
        tower(on, foot + Point{48, 0}, 20, 44, 26, colors);
        tower(on, foot + Point{-24, 0}, 24, 60, 32, colors);
        tower(on, foot + Point{24, 0}, 24, 60, 32, colors);
        tower(on, foot, 32, 76, 40, colors);
    };
    draw(d);
}

void bigLogo(Sheet& sheet, const std::string& name, const LogoColors& colors)
{
    Drawing& d = sheet.add(name, {420, 190});
    castle(d, {210, 130}, colors);
    const Path letters = title({210, 150}, 370, 14, 0.25f).path();
    // Half of each stroke lies outside the letters, here 11, 6 and 3 units, so 5 of the outline
    // and 3 of the edge stay visible.
    d.stroke(letters, 22, colors.outline);
    d.stroke(letters, 12, colors.letterEdge);
    // Fattens the letters. It needs the same gradient as the fill, or a seam would show.
    d.stroke(letters, 6, Brush::down(80, 160, colors.letters));
    d.fill(letters, Brush::down(80, 160, colors.letters));
}

/// For cards: no castle.
void smallLogo(Sheet& sheet, const std::string& name, const LogoColors& colors)
{
    Drawing& d = sheet.add(name, {300, 100});
    const Path letters = title({150, 72}, 270, 8, 0.2f).path();
    // Fattens by 2.5 in the color of the fill, which leaves 5.5 of the outline.
    d.stroke(letters, 16, colors.outline);
    d.stroke(letters, 5, colors.letters[1]);
    d.fill(letters, colors.letters[1]);
}

} // namespace

void drawLogos(Sheet& sheet)
{
    bigLogo(sheet, "logo_title_Tarnholt.png", tarnholt);
    bigLogo(sheet, "logo_title_Brisvane.png", brisvane);
    smallLogo(sheet, "logo_title_other_Tarnholt.png", tarnholt);
    smallLogo(sheet, "logo_title_other_Brisvane.png", brisvane);
}

} // namespace qv

/*
 * Draws the Quorvale title as logos in two sets of colours, each once in full and once flat. Every
 * curve hangs on an Arch: title bends the letters along it, and ribbon builds its cloth and tails
 * from the same Arch::at, so the two stay together when the arch changes. The full logo is built
 * from back to front, castle and ribbon first, then letters, then glints. The chapter at the end
 * hands the drawing functions to the book.
 */
#include "art/book.h"
#include "art/lettering.h"
#include "art/sheet.h"
#include "art/theme/colors.h"
#include "art/theme/tower.h"

namespace qv
{

namespace
{

// The two constants below fill this by position, so a moved field would silently give its colours
// to another part.
struct LogoColors {
    Color outline;              // around everything
    // Needs at least three entries, since flatLogo reads the second and third by index.
    std::vector<Color> letters; // downward
    Color letterEdge;
    theme::Steps cloth;
    TowerColors castle;
};

const LogoColors tarnholt = {
    rgb(0x15204C),
    {rgb(0xFFFDE8), rgb(0xFFF3A0), rgb(0xFFD83C), rgb(0xFFB01C), rgb(0xF58A0E)},
    rgb(0x8A3506),
    {rgb(0x6DB2FA), rgb(0x3F86E0), rgb(0x234F9E), rgb(0x17356F), rgb(0x15204C)},
    {rgb(0xFFF6E2), rgb(0xB49FA8), rgb(0x6FC0FF), rgb(0x1E559F), theme::gold[2], rgb(0x5A3420)}};
const LogoColors brisvane = {
    rgb(0x3B0F26),
    {rgb(0xFFFFFF), rgb(0xF1FAFF), rgb(0xB9E0FA), rgb(0x7DB6E8), rgb(0x5C93D2)},
    rgb(0x1F3F78),
    {rgb(0xFF9A7A), rgb(0xE2463C), rgb(0xA3222B), rgb(0x6E1622), rgb(0x3B0F26)},
    {rgb(0xFFF6E2), rgb(0xB49FA8), rgb(0xFF9A6E), rgb(0xA3222B), theme::gold[2], rgb(0x5A3420)}};

/// The line on which letters and ribbon stand: highest in the middle.
struct Arch {
    Point middle;
    // `middle` gives the height of the ends, and the crown lies `rise` above it. With {210, 152},
    // 176, 16 the line runs from (34, 152) over (210, 136) to (386, 152).
    float half, rise;

    /// `across` from -1 to 1; `up` above the line.
    Point at(float across, float up) const
    {
        // Beyond -1 and 1 the curve goes on falling, which the ribbon tails use: at 1.13 the line
        // of the full logo is about 4.4 below its ends.
        return {middle.x + across * half, middle.y - rise * (1 - across * across) - up};
    }
};

/// The title, set on the arch; its first and last letters are the largest.
Lettering title(const Arch& arch, float larger)
{
    Lettering letters("Quorvale", "Quorvale Display", 100);
    const Rect around = letters.bounds();
    // Fits the measured width to the arch, whatever the font gives: 352 units in the full logo.
    const float zoom = 2 * arch.half / around.width;
    // Height grows with the square of the distance from the middle, so with `larger` 0.22 the
    // outermost letters are 1.22 times as tall as they would be in the middle. Widths are not
    // changed by it.
    letters.bend([&](Point p) {
        const float across = (p.x - around.x) / around.width * 2 - 1;
        return arch.at(across, -p.y * zoom * (1 + larger * across * across));
    });
    return letters;
}

/// A strip along the arch; all measures as in Arch::at.
Path strip(const Arch& arch, float from, float to, float low, float high)
{
    constexpr int steps = 40;
    std::vector<Point> corners;
    // Out along the upper edge and back along the lower one, so that the outline closes without
    // crossing itself.
    for (int i = 0; i <= steps; ++i)
        corners.push_back(arch.at(from + (to - from) * static_cast<float>(i) / steps, high));
    for (int i = steps; i >= 0; --i)
        corners.push_back(arch.at(from + (to - from) * static_cast<float>(i) / steps, low));
    return polygon(corners);
}

void ribbon(Drawing& d, const Arch& arch, const theme::Steps& colors, float low, float high)
{
    // The gradient spans the whole bent cloth, from the crown's upper edge to the lower edge at
    // the ends: 118 to 172 in the full logo.
    const float top = arch.at(0, high).y, bottom = arch.at(1, low).y;
    for (const float side : {-1.0f, 1.0f}) {
        // Mirrors the tail by the sign of `side` and hangs it 9 units lower than the cloth.
        const auto at = [&](float across, float up) { return arch.at(side * across, up) + Point{0, 9}; };
        const Path tail = polygon(
            {at(0.86f, high), at(1.13f, high), at(1.06f, (low + high) / 2), at(1.13f, low), at(0.86f, low)});
        d.fill(tail, Brush::down(top, bottom + 9, {colors.bottom, colors.lip}));
        // The fold: a dark triangle from the tail's lower edge up to the cloth's, which makes the
        // tail seem to pass behind.
        d.fill(polygon({at(0.86f, low), arch.at(side * 0.86f, low), arch.at(side * 0.97f, low)}),
               colors.edge);
    }
    // Drawn after the tails, since it must hide their inner ends between 0.86 and 0.98.
    const Path cloth = strip(arch, -0.98f, 0.98f, low, high);
    d.stroke(cloth, 5, colors.edge);
    d.fill(cloth, Brush::down(top, bottom, {colors.shine, colors.top, colors.bottom}));
    d.fill(strip(arch, -0.98f, 0.98f, low + 3.5f, low + 5.5f), theme::gold[1]);
}

void castle(Drawing& d, Point foot, const TowerColors& colors)
{
    // From the outside in, so that the largest tower lies over its neighbours where they meet.
    drawTower(d, foot + Point{-62, 0}, 24, 42, 28, colors);
    drawTower(d, foot + Point{62, 0}, 24, 42, 28, colors);
    drawTower(d, foot + Point{-33, 0}, 28, 60, 34, colors);
    drawTower(d, foot + Point{33, 0}, 28, 60, 34, colors);
    drawTower(d, foot, 38, 76, 42, colors);
}

void glint(Drawing& d, Point at, float size)
{
    std::vector<Point> corners;
    for (const Point ray : {Point{0, -1}, {1, 0}, {0, 1}, {-1, 0}}) {
        corners.push_back(at + ray * size);
        // A notch on the diagonal between this ray and the next. The rays must stay in order
        // around the centre, or the outline crosses itself.
        corners.push_back(at + Point{ray.x - ray.y, ray.x + ray.y} * (size * 0.13f));
    }
    d.shadow(circle(at, size * 0.5f), rgb(0xFFFFFF, 0.8f), size * 0.6f);
    d.fill(polygon(corners), rgb(0xFFFFFF));
}

void fullLogo(Sheet& sheet, const std::string& name, const LogoColors& colors)
{
    Drawing& d = sheet.add(name, {420, 190});
    const Arch arch{{210, 152}, 176, 16};

    // Castle and ribbon share a drawing of their own, so that one outline runs around both and
    // none between them.
    Drawing behind(d.size(), d.scale());
    castle(behind, {210, 126}, colors.castle);
    ribbon(behind, arch, colors.cloth, -20, 18);
    d.silhouette(behind, 4, colors.outline);
    d.draw(behind);

    const Lettering letters = title(arch, 0.22f);
    constexpr float fat = 1.2f, top = 58, bottom = 162;
    d.fill(letters.solid(), colors.outline);
    // Widest stroke first: half of each lies outside the letters, so 4 units of edge colour and
    // then 5.5 of outline stay visible.
    d.stroke(letters.path(), fat + 19, colors.outline);
    d.stroke(letters.path(), fat + 8, colors.letterEdge);
    // Kept apart so that the relief follows the letters and not the outlines beneath them.
    Drawing metal(d.size(), d.scale());
    const Brush brush = Brush::down(top, bottom, colors.letters);
    metal.stroke(letters.path(), fat, brush);
    metal.fill(letters.path(), brush);
    metal.raise(9, rgb(0xFFFFFF, 0.55f), faded(colors.letterEdge, 0.45f));
    metal.raise(2.5f, rgb(0xFFFFFF, 0.8f), faded(colors.letterEdge, 0.5f));
    d.draw(metal);
    glint(d, {64, 78}, 13);
    glint(d, {322, 68}, 9);
}

/// For cards: no castle, no light and shade.
void flatLogo(Sheet& sheet, const std::string& name, const LogoColors& colors)
{
    Drawing& d = sheet.add(name, {300, 110});
    const Lettering lettering = title({{150, 82}, 132, 10}, 0.2f);
    const Path letters = lettering.path();
    d.fill(lettering.solid(), colors.outline);
    d.stroke(letters, 18, colors.outline);
    d.stroke(letters, 8, colors.letterEdge);
    const Brush brush = Brush::down(25, 85, {colors.letters[1], colors.letters[2]});
    d.fill(letters, brush);
}

void drawLogos(Sheet& sheet)
{
    fullLogo(sheet, "logo_title_Tarnholt.png", tarnholt);
    flatLogo(sheet, "logo_title_other_Tarnholt.png", tarnholt);
    fullLogo(sheet, "logo_title_Brisvane.png", brisvane);
    flatLogo(sheet, "logo_title_other_Brisvane.png", brisvane);
}

const Chapter logos([](Book& book) {
    book.draw("logo", drawLogos);
    book.draw("language/en/common", [](Sheet& sheet) { flatLogo(sheet, "common_logo.png", tarnholt); });
    book.repeatInLanguages("logo", "logo");
    book.repeatInLanguages("common", "language/en/common");
});

} // namespace

} // namespace qv

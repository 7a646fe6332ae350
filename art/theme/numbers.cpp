/*
 * Draws the digits and signs of the number fonts, one picture for each character, and registers a
 * font file that ties them together. addNumbers measures each picture, hands the book a function
 * that draws it, and collects the names by character for the font. The calls at the end choose
 * signs, size and colours.
 */
#include "art/book.h"
#include "art/lettering.h"
#include "art/theme/colors.h"

namespace qv
{

namespace
{

// Half of the outline's stroke lies outside the sign, so pictures are wider and higher by twice
// this.
constexpr float edge = 3.2f; // of the outline
constexpr float smallest = 15;

void drawSign(Drawing& d, const std::string& sign, float size, const std::vector<Color>& colors,
              Color outline)
{
    // The baseline, with room for the outline above: 24 for size 26.
    const float base = size * 0.8f + edge;
    const Point at{d.size().width / 2, base};
    const Lettering letters(sign, "Quorvale Display", size);
    const Path path = letters.centred(at);
    d.stroke(path, 2 * edge, outline);
    // The font of exactly this size is left thin too.
    if (size > smallest) // fat; a small one would close up
        d.stroke(path, 1.6f, Brush::down(base - size * 0.7f, base, colors));
    d.fill(path, Brush::down(base - size * 0.7f, base, colors));
}

/// What a critical hit begins with.
void drawBurst(Drawing& d)
{
    const Point middle{d.size().width / 2, d.size().height / 2};
    std::vector<Point> corners;
    for (int i = 0; i < 20; ++i) {
        // A step is a tenth of pi, so 20 corners go round once; even ones are tips, odd ones
        // notches, which gives ten points.
        const float angle = static_cast<float>(i) * 0.314159f, radius = middle.x * (i % 2 ? 0.55f : 0.92f);
        corners.push_back(middle + Point{std::sin(angle) * radius, -std::cos(angle) * radius});
    }
    const Path star = polygon(corners);
    d.stroke(star, 3, rgb(0xD9480F));
    d.fill(star, Brush::round(middle, middle.x, {rgb(0xFFFFFF), rgb(0xFFF3A0), rgb(0xFFA21F)}));
}

void addNumbers(Book& book, const std::string& font, const std::string& signs, float size,
                const std::vector<Color>& colors, Color outline = rgb(0x3A1712))
{
    std::map<std::string, std::string> pictures;
    // Goes byte by byte, so signs must be characters of a single byte. 'b' stands for the burst,
    // which ignores the font's colours.
    for (const char letter : signs) {
        const std::string sign(1, letter), picture = font + "_" + sign + ".png";
        // At size 34 a digit is 26.8 wide and 40.4 high, and the burst is a square of 40.4.
        const Size whole{(letter == 'b'   ? 1.0f
                          : letter == ':' ? 0.3f
                                          : 0.6f) *
                                 size +
                             2 * edge,
                         size + 2 * edge};
        if (letter == 'b')
            book.add("numbers", picture, {whole, drawBurst});
        else
            book.add("numbers", picture,
                     {whole, [=](Drawing& d) { drawSign(d, sign, size, colors, outline); }});
        pictures[sign] = picture;
    }
    // The number passed is -5.4: both outline margins taken back, and 1 unit left over.
    book.addNumbers("fonts/" + font + ".fnt", "numbers", -2 * edge + 1, pictures);
}

const Chapter numbers([](Book& book) {
    const std::string digits = "0123456789";
    addNumbers(book, "fight_jian_num", digits + "-", 26, {rgb(0xFFFFFF), rgb(0xFFB3A0), rgb(0xF0604A)});
    addNumbers(book, "fight_bao_num", digits + "b-", 34, {rgb(0xFFF7B0), rgb(0xFFD23F), rgb(0xF08A12)});
    addNumbers(book, "fight_jia_num", digits + "+", 26, {rgb(0xF2FFD0), rgb(0xB4EE62), rgb(0x5FB522)});
    addNumbers(book, "fight_du_num", digits + "-", 26, {rgb(0xF6E0FF), rgb(0xC98BF2), rgb(0x8A45C8)});
    addNumbers(book, "fight_release_time", digits + ":", 40, {rgb(0xFFF7B0), rgb(0xFFD23F), rgb(0xF08A12)});
    addNumbers(book, "qv_num2", digits, smallest, {rgb(0xFFFFFF), rgb(0xFFFFFF)});
});

} // namespace

} // namespace qv

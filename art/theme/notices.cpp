/*
 * Paints a health notice that fills a whole page, once in Chinese and once in English. Both go
 * through notice, which lays down the ground and a double frame, then the emblem, and then the
 * lines of text between two dividers. The two draw functions differ in font, size and words alone,
 * and the book gets each with the page size that notice also uses for its layout.
 */
#include "art/book.h"
#include "art/lettering.h"
#include "art/sheet.h"
#include "art/theme/colors.h"

namespace qv
{

namespace
{

constexpr float width = 1280, height = 720;

/// A heart on a shield, `size` high.
void emblem(Drawing& d, Point middle, float size)
{
    // Gives the same shield drawn in by `shrink`. Everything is captured by value, because the
    // path is followed after this call has returned.
    const auto shield = [=](float shrink) -> Path {
        return [=](cairo_t* cr) {
            // The foot moves in by 1.25 times as much as the sides, since slanting edges that meet
            // in a point need more to keep the rim even.
            const float half = size * 0.43f - shrink, top = middle.y - size * 0.46f + shrink,
                        foot = middle.y + size * 0.52f - shrink * 1.25f;
            cairo_new_sub_path(cr);
            // Starts at the middle of the upper edge, which dips a little while the corners rise,
            // then goes down the right side and back up the left with mirrored numbers. A change
            // to one half must be made in the other too.
            cairo_move_to(cr, middle.x, top + size * 0.03f);
            cairo_curve_to(cr, middle.x + half * 0.35f, top + size * 0.03f, middle.x + half * 0.7f, top,
                           middle.x + half, top - size * 0.02f);
            cairo_curve_to(cr, middle.x + half * 1.04f, middle.y + size * 0.18f, middle.x + half * 0.6f,
                           middle.y + size * 0.38f, middle.x, foot);
            cairo_curve_to(cr, middle.x - half * 0.6f, middle.y + size * 0.38f, middle.x - half * 1.04f,
                           middle.y + size * 0.18f, middle.x - half, top - size * 0.02f);
            cairo_curve_to(cr, middle.x - half * 0.7f, top, middle.x - half * 0.35f, top + size * 0.03f,
                           middle.x, top + size * 0.03f);
            cairo_close_path(cr);
        };
    };
    const float top = middle.y - size / 2, foot = middle.y + size / 2;
    d.shadow(shield(0), rgb(0x5C361E, 0.45f), 12, {0, 5});
    // Each smaller shield covers the middle of the one before, which leaves rims of 3 wood, 6 gold
    // and 2 dark blue.
    d.fill(shield(0), theme::woodEdge);
    d.fill(shield(3),
           Brush::down(top, foot, {theme::gold[0], theme::gold[1], theme::gold[2], theme::gold[3]}));
    d.fill(shield(9), theme::blue.edge);
    const Path field = shield(11);
    d.fill(field, Brush::down(top, foot, {theme::blue.shine, theme::blue.top, theme::blue.bottom}));
    d.innerShadow(field, faded(theme::blue.edge, 0.7f), 8, {0, 2});

    const Path heart = [=](cairo_t* cr) {
        // `w` is half the width, `up` the notch between the lobes. At size 136 these are 34 and
        // 13.6 above the middle.
        const float w = size * 0.25f, up = middle.y - size * 0.1f, tip = middle.y + size * 0.24f;
        cairo_move_to(cr, middle.x, up);
        cairo_curve_to(cr, middle.x + w * 0.35f, up - w * 0.75f, middle.x + w * 1.25f, up - w * 0.45f,
                       middle.x + w, up + w * 0.35f);
        cairo_curve_to(cr, middle.x + w * 0.85f, up + w * 0.75f, middle.x + w * 0.3f, tip - w * 0.35f,
                       middle.x, tip);
        cairo_curve_to(cr, middle.x - w * 0.3f, tip - w * 0.35f, middle.x - w * 0.85f, up + w * 0.75f,
                       middle.x - w, up + w * 0.35f);
        cairo_curve_to(cr, middle.x - w * 1.25f, up - w * 0.45f, middle.x - w * 0.35f, up - w * 0.75f,
                       middle.x, up);
        cairo_close_path(cr);
    };
    // The relief is worked out on the heart alone and then laid over its dark stroke, of which the
    // outer 3 units remain.
    Drawing jewel(d.size(), d.scale());
    jewel.fill(heart, Brush::down(middle.y - size * 0.2f, middle.y + size * 0.24f,
                                  {theme::red.top, theme::red.bottom}));
    jewel.raise(size * 0.09f, rgb(0xFFE3D6, 0.9f), faded(theme::red.lip, 0.8f));
    d.stroke(heart, 6, theme::red.edge);
    d.draw(jewel);
}

/// A thin line that fades at both ends, with a diamond in the middle.
void divider(Drawing& d, float y, float half)
{
    const Point middle{width / 2, y};
    // The ends are the same gold with no opacity, so the line fades without changing its hue.
    d.fill(box({middle.x - half, y - 1, 2 * half, 2}),
           Brush::along({middle.x - half, 0}, {middle.x + half, 0},
                        {faded(theme::gold[3], 0), theme::gold[3], faded(theme::gold[3], 0)}));
    const auto diamond = [middle](float r) {
        return polygon(
            {middle + Point{0, -r}, middle + Point{r, 0}, middle + Point{0, r}, middle + Point{-r, 0}});
    };
    // The dark diamond shows as a rim around the smaller bright one.
    d.fill(diamond(9), theme::gold[4]);
    d.fill(diamond(6.5f), Brush::down(y - 6, y + 6, {theme::gold[0], theme::gold[2]}));
}

void notice(Drawing& d, const std::string& font, float size, const std::vector<std::string>& lines)
{
    constexpr float first = 336, step = 82;
    const Rect page{0, 0, width, height};
    cairo_save(d.cairo());
    // Stretches a square of 720 to the page, which makes the round gradient an ellipse that
    // touches all four sides. It must be undone before the frames, or their lines and corners
    // would be stretched as well.
    cairo_scale(d.cairo(), width / height, 1); // all edges get the one colour with which screens go on
    d.fill(box({0, 0, height, height}),
           Brush::round({height / 2, height / 2}, height / 2, {rgb(0xFCF3DB), rgb(0xF7E7C2), rgb(0xEAD29C)}));
    cairo_restore(d.cairo());
    d.stroke(box(grown(page, -26), 20), 3, faded(theme::gold[3], 0.8f));
    d.stroke(box(grown(page, -34), 14), 1.4f, faded(theme::gold[3], 0.6f));

    emblem(d, {width / 2, 152}, 136);
    divider(d, 254, 300);
    // Nothing here wraps or shrinks a line, so `size` must let the longest one fit between the
    // frames. Four lines stand at 336, 418, 500 and 582.
    for (size_t i = 0; i < lines.size(); ++i)
        d.fill(Lettering(lines[i], font, size).centred({width / 2, first + step * static_cast<float>(i)}),
               theme::ink);
    // Follows the number of lines: with four it lies at 638, and the inner frame ends at 686, so a
    // fifth would push it out at 720.
    divider(d, first + step * static_cast<float>(lines.size()) - 26, 300);
}

void drawChineseHealthNotice(Drawing& d)
{
    notice(d, "Quorvale Chinese,Quorvale Text Bold", 40,
           {"抵制不良游戏，拒绝盗版游戏。", "注意自我保护，谨防受骗上当。", "适度游戏益脑，沉迷游戏伤身。",
            "合理安排时间，享受健康生活。"});
}

void drawEnglishHealthNotice(Drawing& d)
{
    notice(d, "Quorvale Text Bold", 33,
           {"Resist bad games, refuse pirated games.", "Protect yourself and beware of being cheated.",
            "Play in moderation: it is good for the mind, too much is not.",
            "Plan your hours and enjoy a healthy life."});
}

const Chapter notices([](Book& book) {
    book.add("update2/update_login_alert.jpg", {{width, height}, drawChineseHealthNotice});
    book.add("update2/update_login_alert_en.jpg", {{width, height}, drawEnglishHealthNotice});
});

} // namespace

} // namespace qv

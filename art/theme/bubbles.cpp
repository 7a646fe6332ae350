#include "art/book.h"
#include "art/lettering.h"
#include "art/sheet.h"
#include "art/theme/colors.h"

namespace qv
{

namespace
{

/// Round, with a tip that points at its building.
void bubble(Drawing& d, Color face, Color shade, Color rim)
{
    const Point middle{40, 38};
    const Path tip = polygon({{26, 66}, {54, 66}, {40, 86}});
    const Path whole = both(circle(middle, 36), tip);
    d.shadow(whole, rgb(0x140810, 0.5f), 6, {0, 2});
    d.fill(whole, theme::woodEdge);
    d.fill(both(circle(middle, 33), polygon({{30, 66}, {50, 66}, {40, 81}})), rim);
    const Path inner = circle(middle, 29.5f);
    d.fill(inner, Brush::down(8, 68, {face, shade}));
    d.innerShadow(inner, rgb(0x8A5A28, 0.4f), 6, {0, 2});
}

/// For a few words; its tip is below its middle.
void speech(Sheet& sheet, const std::string& name, float width)
{
    constexpr float height = 58, body = 46;
    Drawing& d = sheet.addSlice(name, {width, height}, {16, 16, 16, 26});
    const Point tip{width / 2, height - 1};
    const auto shape = [&](float in) {
        return both(
            box(grown({0, 0, width, body}, -in), 14 - in),
            polygon({tip + Point{-11 + in, -14}, tip + Point{11 - in, -14}, tip + Point{0, -in * 1.4f}}));
    };
    d.fill(shape(0), theme::woodEdge);
    d.fill(shape(2.6f), Brush::down(14, body - 4, {rgb(0xFFFCF0), rgb(0xF3E2BC)}));
}

/// The progress of a building; `com_build_bar` and its kin lie in the middle of it.
void progressBar(Drawing& d)
{
    const Rect outer{0, 0, 112, 24};
    d.fill(box(outer, 12), theme::woodEdge);
    d.fill(box(grown(outer, -2), 10), Brush::down(2, 22, {theme::wood[0], theme::wood[2]}));
    const Path groove = box(grown(outer, -4.5f), 7.5f);
    d.fill(groove, rgb(0x2A1710));
    d.innerShadow(groove, rgb(0x0B0508, 0.8f), 4, {0, 2});
}

void progress(Drawing& d, const theme::Steps& colors)
{
    const Rect whole{0, 0, 102, 14};
    const Path shape = box(whole, 7);
    d.fill(shape, Brush::down(0, 14, {colors.top, colors.bottom}));
    d.inside(shape, [&] { d.fill(box({3, 1.5f, 96, 5}, 2.5f), rgb(0xFFFFFF, 0.45f)); });
}

/// On a building that is to be placed.
void roundSign(Drawing& d, const theme::Steps& colors, const Path& sign, float width)
{
    const Point middle{36, 34};
    d.fill(both(circle(middle, 33), circle(middle + Point{0, 5}, 33)), colors.edge);
    d.fill(circle(middle, 30), Brush::down(4, 64, {rgb(0xFFF6DA), rgb(0xE9C98C)}));
    const Path face = circle(middle, 25.5f);
    d.fill(face, Brush::down(9, 60, {colors.top, colors.bottom}));
    d.innerShadow(face, faded(colors.shine, 0.9f), 4, {0, 3});
    d.stroke(sign, width + 5, colors.edge);
    d.stroke(sign, width, rgb(0xFFFFFF));
}

const Chapter bubbles([](Book& book) {
    const std::string sheet = "build_common";
    book.add(sheet, "qipao_big.png",
             {{80, 88}, [](Drawing& d) { bubble(d, rgb(0xFFFBEC), rgb(0xF2DDB0), rgb(0xFFF3D2)); }});
    book.add(sheet, "qipao_big_red.png",
             {{80, 88}, [](Drawing& d) { bubble(d, rgb(0xFFD9CC), rgb(0xF08F7C), theme::red.top); }});
    book.draw(sheet, [](Sheet& all) {
        speech(all, "common_qipao_state.png", 90);
        speech(all, "common_qipao_state_big.png", 180);
    });
    book.add(sheet, "com_build_laodingbar_bg.png", {{112, 24}, progressBar});
    const std::pair<const char*, const theme::Steps*> bars[] = {{"com_build_bar.png", &theme::golden},
                                                                {"com_build_bar_1.png", &theme::red},
                                                                {"com_build_bar_2.png", &theme::green}};
    for (const auto& [name, colors] : bars)
        book.add(sheet, name, {{102, 14}, [colors = colors](Drawing& d) { progress(d, *colors); }});
    book.add(sheet, "build_sure.png",
             {{72, 74}, [](Drawing& d) {
                  roundSign(d, theme::green, line({{24, 35}, {33, 44}, {49, 24}}), 7.5f);
              }});
    book.add(
        sheet, "build_cancel.png",
        {{72, 74}, [](Drawing& d) {
             roundSign(d, theme::red, both(line({{26, 24}, {46, 44}}), line({{46, 24}, {26, 44}})), 7.5f);
         }});
    book.add("common", "commom_btn_help.png", {{72, 74}, [](Drawing& d) {
                                                   const Lettering mark("?", "Quorvale Display", 46);
                                                   const Path path = mark.centred({36, 50});
                                                   roundSign(d, theme::blue, path, 1.5f);
                                                   d.fill(path, rgb(0xFFFFFF));
                                               }});
});

} // namespace

} // namespace qv

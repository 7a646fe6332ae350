/*
 * Shows the theme's text styles as two columns of sample lines, dark ones on a paper-coloured left
 * half and light ones on the right. One helper writes a column from the top down and returns the
 * height at which it ended. Below the left column, three boxes show how text that is too long is
 * made to fit.
 */
#include "app/gallery/pages.h"
#include "base/text.h"
#include "client/tables/config_help.h"
#include "engine/draw/shapes.h"
#include "engine/text/label.h"
#include "engine/ui/panel.h"
#include "engine/ui/theme.h"

namespace qv
{

namespace
{

/// Words that are longer than their box: they end after two lines, become smaller, or both.
void addBoxes(Node& page, float top)
{
    const float width = page.width() / 2 - 60;
    const std::string words = concat(ConfigHelp::getTipStr("hero_list_1003"), " ",
                                     ConfigHelp::getTipStr("shop_1023"), " 25 Quorvale");
    // Each call lowers `top` by the box and a gap of 10: from 300, the boxes of 76, 44 and 44
    // start at 300, 214 and 160.
    const auto add = [&](float height) -> Label& {
        auto& box = page.add(create<Panel>("inner"));
        box.setSize(width, height);
        box.setAnchor(0, 1);
        box.setPosition(30, top);
        top -= height + 10;
        auto& text = box.add(create<Label>(words));
        text.apply(theTheme().text("body"));
        text.setPosition(box.area().center());
        return text;
    };
    Label& lines = add(76);
    // Only the width is given; the number of lines is limited separately.
    lines.setArea({width - 30, 0});
    lines.setMaxLines(2);
    Label& smaller = add(44);
    smaller.setBold(true);
    // Replaces the long text from `add` with a shorter one, which is then limited in width alone.
    smaller.setText(ConfigHelp::getTipStr("hero_list_1003") + " 25");
    smaller.setMaxWidth(width - 30);
    // Here the full text stays and has only the width limit.
    add(44).setMaxWidth(width - 30);
}

} // namespace

std::unique_ptr<Node> textsPage(Size size)
{
    auto page = std::make_unique<Node>();
    page->setSize(size);
    // Added before the texts, so that they are drawn on top of it.
    auto& paper =
        page->add(std::make_unique<ColorBox>(Color{240, 220, 174}, Size{size.width / 2, size.height}));
    paper.setAnchor(0, 0);

    // Dark writing stands on paper, light writing on the sky.
    const auto column = [&](float x, std::initializer_list<std::string_view> styles) {
        float y = size.height - 16;
        for (const std::string_view style : styles) {
            auto& text = page->add(
                std::make_unique<Label>(concat(ConfigHelp::getTipStr(1104), " 25 + 1,300  ", style)));
            text.apply(theTheme().text(style));
            text.setAnchor(0, 1);
            text.setPosition(x, y);
            // The height is read after the style is applied, since styles differ in size.
            y -= text.height() + 10;
        }
        return y;
    };
    // Only the left column's end is used, as the boxes stand below it; the value returned for the
    // right one is dropped.
    const float free = column(
        30, {"heading", "body", "message", "hint", "b22", "t22", "t20", "t18", "t16", "t2_16", "r2_25"});
    addBoxes(*page, free - 10);
    column(size.width / 2 + 30, {"title", "button_green", "button_red", "w16", "w18", "w20", "w22", "w24",
                                 "w28", "w30", "w34", "w2_40", "g40", "bl2_16", "small_print"});
    return page;
}

} // namespace qv

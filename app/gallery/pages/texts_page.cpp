#include "app/gallery/pages.h"
#include "base/text.h"
#include "client/tables/config_help.h"
#include "engine/draw/shapes.h"
#include "engine/text/label.h"
#include "engine/ui/theme.h"

namespace qv
{

std::unique_ptr<Node> textsPage(Size size)
{
    auto page = std::make_unique<Node>();
    page->setSize(size);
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
            y -= text.height() + 10;
        }
    };
    column(30, {"heading", "body", "message", "hint", "b22", "t22", "t20", "t18", "t16", "t2_16", "r2_25"});
    column(size.width / 2 + 30, {"title", "button_green", "button_red", "w16", "w18", "w20", "w22", "w24",
                                 "w28", "w30", "w34", "w2_40", "g40", "bl2_16", "small_print"});
    return page;
}

} // namespace qv

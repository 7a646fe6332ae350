#include "app/gallery/pages.h"
#include "client/tables/config_help.h"
#include "engine/text/rich_label.h"
#include "engine/ui/panel.h"
#include "engine/ui/progress_bar.h"
#include "engine/ui/theme.h"

namespace qv
{

namespace
{

RichElement words(std::string text, std::string_view style)
{
    RichElement element;
    element.text = std::move(text);
    element.apply(theTheme().text(style));
    return element;
}

/// What may stand in one text: colours, sizes, a picture, a bar, and words to tap.
void fill(RichLabel& text, std::string_view style, std::string_view strong)
{
    text.append(words("Ömer 长弓手 ", strong));
    text.append(words(ConfigHelp::getTipStr("shop_1023") + " ", style));
    text.append(RichElement::picture("check_box_on.png", 28));
    text.append(words(" 86 / 120 ", strong));
    auto groove = create<Panel>("bar_back");
    groove->setSize(120, 30);
    auto& bar = groove->add(create<ProgressBar>("bar_fill.png", Size{112, 22}));
    bar.setPosition(groove->area().center() + Point{0, 0.5f});
    bar.setPercent(72);
    text.append({.node = std::move(groove)});
    text.append(words(" " + ConfigHelp::getTipStr("hero_list_1003") + " ", style));
    RichElement link = words(ConfigHelp::getTipStr("shop_1022"), strong);
    link.look.underlined = true;
    link.name = "shop";
    text.append(std::move(link));
    text.onTap([&text](const std::string&) { text.replace(0, words("Ömer 长弓手 ★ ", "r2_25")); });
}

} // namespace

std::unique_ptr<Node> richTextsPage(Size size)
{
    auto page = std::make_unique<Node>();
    page->setSize(size);
    float x = size.width / 4;
    for (const Align align : {Align::Start, Align::Center}) {
        auto& paper = page->add(std::make_unique<Panel>("parchment"));
        paper.setSize(size.width / 2 - 40, 300);
        paper.setPosition(x, size.height - 170);
        auto& text = paper.add(create<RichLabel>());
        fill(text, "body", "heading");
        text.setAlign(align, AlignV::Center);
        text.setArea({paper.width() - 60, paper.height() - 60});
        text.setPosition(paper.area().center());

        auto& title = page->add(create<RichLabel>());
        fill(title, "w18", "shop_item_coin");
        title.setAlign(align);
        title.setArea({size.width / 2 - 60, 0});
        title.setPosition(x, size.height - 430);
        x += size.width / 2;
    }
    return page;
}

} // namespace qv

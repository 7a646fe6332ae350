#include "app/gallery/pages.h"
#include "base/text.h"
#include "client/runtime/click.h"
#include "client/tables/config_help.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/list_view.h"
#include "engine/ui/panel.h"

namespace qv
{

namespace
{

Label& addText(Node& parent, std::string_view style, Point at)
{
    auto& text = parent.add(create<Label>());
    text.apply(theTheme().text(style));
    text.setPosition(at);
    return text;
}

/// Its button takes a row away.
void fillWithRows(ListView& list)
{
    const float width = list.width();
    list.setGap(6);
    list.setRows(
        {.make =
             [&list, width](int) {
                 auto row = create<Panel>("row");
                 row->setSize(width, 76);
                 addText(*row, "heading", {50, 38}).setName("ttf_number");
                 Label& name = addText(*row, "body", {90, 38});
                 name.setAnchor(0, 0.5f);
                 name.setText(ConfigHelp::getTipStr(1104));
                 auto& button = row->add(create<Button>("common_btn_new_single_4.png", "x"));
                 button.setSize(56, 46);
                 button.setPosition(width - 46, 38);
                 addClickEventListenerAndMoveCancel(
                     button, [&list](Node& clicked) { list.removed(list.indexOf(clicked)); });
                 return row;
             },
         .fill =
             [](Node& row, int index) {
                 static_cast<Label*>(row.childByName("ttf_number"))->setText(std::to_string(index + 1));
             },
         .length = [](int) { return 76.0f; }},
        1000);
}

void fillWithTiles(ListView& list, float tile)
{
    list.setGap(8);
    list.setRows(
        {.make =
             [tile](int) {
                 auto row = create<Panel>("inner");
                 row->setSize(tile, tile);
                 addText(*row, "message", {tile / 2, tile / 2}).setName("ttf_number");
                 return row;
             },
         .fill =
             [](Node& row, int index) {
                 static_cast<Label*>(row.childByName("ttf_number"))->setText(std::to_string(index + 1));
             },
         .length = [tile](int) { return tile; }},
        300);
}

/// Each row is a list that goes sideways.
void fillWithStrips(ListView& list)
{
    const Size strip{list.width(), 90};
    list.setGap(14);
    list.setRows({.make =
                      [strip](int) {
                          auto row = create<ListView>(ScrollWays::Horizontal, strip);
                          row->setBar(false);
                          fillWithTiles(*row, strip.height);
                          return row;
                      },
                  .fill = [](Node& row, int) { static_cast<ListView&>(row).scrollTo({}); },
                  .length = [strip](int) { return strip.height; }},
                 50);
}

} // namespace

/// A long list, a grid, and a list in a list.
std::unique_ptr<Node> listsPage(Size size)
{
    auto page = create<Node>();
    page->setSize(size);
    const float width = size.width / 3;
    const auto addList = [&](int column) -> ListView& {
        auto& paper = page->add(create<Panel>("parchment"));
        paper.setSize(width - 30, size.height - 50);
        paper.setPosition((static_cast<float>(column) + 0.5f) * width, size.height / 2);
        auto& list = paper.add(create<ListView>());
        list.setSize(paper.width() - 44, paper.height() - 44);
        list.setPosition(paper.area().center());
        return list;
    };
    ListView& rows = addList(0);
    rows.setName("rows");
    fillWithRows(rows);
    ListView& grid = addList(1);
    grid.setName("grid");
    grid.setColumns(3);
    fillWithTiles(grid, (grid.width() - 16) / 3);
    ListView& strips = addList(2);
    strips.setName("strips");
    fillWithStrips(strips);
    return page;
}

} // namespace qv

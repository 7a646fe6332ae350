/*
 * Puts together pieces of the game's look for gallery pages, the larger ones from the smaller:
 * `board` from panels and words, `hudButton` from pictures and words. Each of them hands its node
 * to the parent and returns a reference, which is good only while the node exists. `country` alone
 * returns a page that the caller owns and has to add.
 */
#include "app/gallery/city_props.h"

#include "base/text.h"
#include "client/runtime/assets/global_fun.h"
#include "engine/ui/panel.h"
#include "engine/ui/theme.h"

#include <algorithm>

namespace qv::props
{

std::unique_ptr<Node> country(Size size)
{
    auto page = create<Node>();
    page->setSize(size);
    for (const char* sheet : {"item", "com_btn_icon", "build_exland"})
        GlobalFun::load(page, sheet);
    const Point seam{size.width / 2, 0};
    // The left half ends 1 beyond the seam where the right half begins, so the two overlap and no
    // gap shows.
    picture(*page, "commonbg/bg_top_left.jpg", seam + Point{1, 0}).setAnchor(1, 0);
    picture(*page, "commonbg/bg_top_right.jpg", seam).setAnchor(0, 0);
    int grove = 0;
    // The places take the pictures 1 to 4 in turn; a fifth place would need a fifth picture.
    for (const Point at : {Point{-760, 250}, Point{790, 200}, Point{-640, 120}, Point{620, 110}})
        picture(*page, concat("build_exland_ext_tree", ++grove, ".png"), seam + at).setScale(0.45f);
    return page;
}

Sprite& building(Node& page, std::string_view name, Point at)
{
    Sprite& house = page.add(create<Sprite>(concat("build_human/", name, ".png")));
    house.setScale(0.45f);
    house.setPosition(at);
    return house;
}

Sprite& picture(Node& parent, std::string_view name, Point at, Size size)
{
    Sprite& sprite = parent.add(create<Sprite>(name));
    sprite.setAnchor(0.5f, 0.5f);
    sprite.setPosition(at);
    if (size != Size{})
        sprite.setSize(size);
    return sprite;
}

Label& words(Node& parent, std::string text, Point at, std::string_view style, float size, float maxWidth)
{
    Label& label = parent.add(create<Label>(std::move(text)));
    // The style comes first, so that the size given here wins over its own.
    label.apply(theTheme().text(style));
    label.setFontSize(size);
    label.setMaxWidth(maxWidth);
    label.setPosition(at);
    return label;
}

Node& panel(Node& parent, std::string look, Point at, Size size)
{
    Node& made = parent.add(create<Panel>(std::move(look)));
    made.setSize(size);
    made.setPosition(at);
    return made;
}

Node& board(Node& parent, std::string title, Point at, Size size)
{
    Node& parchment = panel(parent, "parchment", at, size);
    // Leaves 110 of the board free, up to a width of 340: a board of 400 gets a ribbon of 290, one
    // of 600 gets 340.
    const float width = std::min(size.width - 110, 340.0f);
    // Its middle lies on the upper edge, so half of its height of 68 stands out above the board.
    Node& ribbon = panel(parchment, "ribbon", {size.width / 2, size.height}, {width, 68});
    ribbon.setName("ribbon");
    words(ribbon, std::move(title), ribbon.area().center(), "title", 32, width - 40);
    return parchment;
}

Node& hudButton(Node& parent, std::string_view colour, std::string_view sign, std::string text, Point at)
{
    Node& button = picture(parent, concat("hud_btn_", colour, ".png"), at, {104, 108});
    // Places count from the button's lower left corner: 52 is the middle of its width of 104, with
    // the sign above the title.
    picture(button, sign, {52, 66}, {70, 70});
    words(button, std::move(text), {52, 23}, concat("button_", colour), 21, 92);
    return button;
}

} // namespace qv::props

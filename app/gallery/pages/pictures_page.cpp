/*
 * Builds a page of specimens from a table in which each entry pairs a name with a function that
 * fills the box it gets. The entries share card(), which adds a panel with a picture and a button
 * and returns the panel, so that an entry can go on to grey, tint or animate the whole of it. The
 * copies take a longer way: showCopy() has a card drawn into a bitmap and adds only a sprite of
 * that bitmap to the box.
 */
#include "app/gallery/pages.h"
#include "app/gallery/specimens.h"
#include "engine/draw/bitmap.h"
#include "engine/draw/screen.h"
#include "engine/draw/sprite.h"
#include "engine/scene/stage.h"
#include "engine/ui/button.h"
#include "engine/ui/panel.h"

namespace qv
{

namespace
{

constexpr Point middle{specimenSide / 2, specimenSide / 2};

/// Something made of several parts.
Node& card(Node& box)
{
    auto& card = box.add(std::make_unique<Panel>("inner"));
    card.setSize(specimenSide, specimenSide);
    card.setPosition(middle);
    auto& view = card.add(std::make_unique<Sprite>("commonbg/account_bg.png"));
    view.setSize(110, 62);
    view.setPosition(middle.x, 90);
    auto& button = card.add(std::make_unique<Button>("common_btn_new_single_1.png", "120"));
    button.setSize(90, 40);
    button.setPosition(middle.x, 32);
    return card;
}

void showCopy(Node& box, Point place, float scale, float rotation)
{
    // This node is never added to the page and ends with the call; only the drawn bitmap outlives
    // it, inside the sprite.
    Node original;
    // Without a picture nothing is added, and the box just lacks that copy.
    if (const Result<Bitmap> picture = theScreen().pictureOf(card(original))) {
        auto& copy = box.add(std::make_unique<Sprite>());
        copy.show(makePicture(*picture, theStage().pixelsPerUnit()));
        copy.setPosition(place);
        copy.setScale(scale);
        copy.setRotation(rotation);
    }
}

constexpr Specimen pictures[] = {
    {"sample_node", [](Node& box) { card(box); }},
    {"sample_grey_tree", [](Node& box) { card(box).setGrey(Grey::Tree); }},
    {"sample_grey_alone", [](Node& box) { card(box).setGrey(Grey::Alone); }},
    {"sample_grey_and_back",
     [](Node& box) {
         Node& changing = card(box);
         // The timer runs on the very card that its function refers to.
         changing.every(
             1, [&changing] { changing.setGrey(changing.grey() == Grey::None ? Grey::Tree : Grey::None); });
     }},
    {"sample_tinted",
     [](Node& box) {
         card(box).setColor({150, 150, 150});
     }},
    {"sample_copies",
     [](Node& box) {
         showCopy(box, middle + Point{-20, 15}, 0.6f, -12);
         showCopy(box, middle + Point{25, -15}, 0.6f, 9);
     }},
};

} // namespace

std::unique_ptr<Node> picturesPage(Size size) { return pageOf(pictures, size); }

} // namespace qv

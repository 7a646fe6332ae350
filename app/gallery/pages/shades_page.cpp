/*
 * Builds a gallery page of three cards, each with a hero behind a different veil: a grey setting,
 * a grey effect or a blur. The page builder lays the cards in a row and draws each one veiled. A
 * tap on a card's button flips a flag that the click handler keeps, and draws the card again. Each
 * drawing empties the window and fills it anew, so a veil is never taken off picture by picture.
 */
#include "app/gallery/captions.h"
#include "app/gallery/pages.h"
#include "base/text.h"
#include "client/kit/layout_format.h"
#include "client/runtime/assets/shader_effect.h"
#include "client/runtime/assets/skeleton.h"
#include "client/runtime/screen/click.h"
#include "client/runtime/screen/layout.h"
#include "client/tables/config_items.h"
#include "engine/ui/button.h"

#include <algorithm>

namespace qv
{

namespace
{

/// A hero who is kept from the player in some way, until the button is tapped.
struct Card {
    const char *hero, *state, *button, *code;
    // A plain function pointer is enough because the lambdas in the table capture nothing, and it
    // lets the table be constexpr.
    void (*veil)(Node& window);
    bool isSecret = false;
};

constexpr Card cards[] = {
    {"101", "locked", "recruit", "setGrey", [](Node& window) { window.setGrey(Grey::Tree); }},
    {"201", "fallen", "revive", "setGrayAndChild",
     [](Node& window) { ShaderEffect::setGrayAndChild(window); }},
    {"301", "secret", "reveal", "AddBlur",
     [](Node& window) {
         // The cast to Sprite holds only because `isSecret` makes showHero put in a still picture;
         // the other child is the background, also a Sprite. Both get blurred.
         for (const auto& picture : window.children())
             ShaderEffect::AddBlur(NodeRef(picture).as<Sprite>());
     },
     true},
};

/// `still`: as one picture, which is what a blur takes.
void showHero(Node& window, const std::string& figure, bool still)
{
    // Grey is set on the window itself, so emptying the window does not clear it, and it is reset
    // by hand.
    window.removeChildren();
    window.setGrey(Grey::None);
    Node& meadow = window.add(create<Sprite>("commonbg/account_bg.png"));
    meadow.setAnchor(0.5f, 0.04f);
    meadow.setPosition(window.width() / 2, 0);
    // The larger ratio wins, so that a 500 by 440 part covers the window: at 250 by 330 the ratios
    // are 0.5 and 0.75, and 0.75 is taken.
    meadow.setScale(std::max(window.width() / 500, window.height() / 440)); // its middle, where nobody stands

    auto moving = Skeleton_getAvatar(figure);
    moving->play("stop", Loop::Yes);
    // Measured before `moving` is given away below, as the pointer is empty after that. The still
    // picture uses the same scale.
    const float scale =
        0.84f * std::min(window.height() / moving->height(), window.width() / moving->width());
    std::unique_ptr<Node> hero = std::move(moving);
    // The first frame of the first clip takes the skeleton's place.
    if (still)
        hero = create<Sprite>(getSkeleton(window, figure)["clips"][0]["frames"][0].textView());
    hero->setPosition(window.width() / 2, 0.12f * window.height());
    hero->setScale(scale);
    window.add(std::move(hero));
}

void show(LoadedLayout& layout, const Card& card, bool veiled)
{
    Node& window = layout.child("window");
    // The name is hidden under the same condition as the blur, so both go when the veil does.
    const bool isSecret = veiled && card.isSecret;
    showHero(window, concat("Hero", card.hero, "_lihui"), isSecret);
    if (veiled)
        card.veil(window);
    else
        playEffect(window, "anim_rewards", window.area().center());
    layout.child<Label>("ttf_name")
        .setText(isSecret ? "? ? ?" : ConfigHelp::getConfigName(concat("40", card.hero)));
    layout.child<Label>("ttf_state").setText(galleryText(concat("shades_", veiled ? card.state : "ready")));
    layout.child<Button>("btn").title().setText(
        galleryText(concat("shades_", veiled ? card.button : "undo")));
}

} // namespace

std::unique_ptr<Node> shadesPage(Size size)
{
    auto page = std::make_unique<Node>();
    page->setSize(size);
    LoadedLayout hall = Layout::loadLayer("gallery/shades", size);
    hall.addTo(*page);
    hall.child<Label>("ttf_title").setText(galleryText("shades_title"));
    auto& land = hall.child<Sprite>("land");
    LayoutFormat::cover(land);
    ShaderEffect::AddBlur(land);

    Node& row = hall.child("cards");
    // Equal shares of the row: a width of 900 gives three cards of 300, at x = 0, 300 and 600.
    const Size room{row.width() / std::size(cards), row.height()};
    float x = 0;
    for (const Card& card : cards) {
        const auto layout = std::make_shared<LoadedLayout>(Layout::loadLayer("gallery/shades_card", room));
        layout->addTo(row).setPosition(std::exchange(x, x + room.width), 0);
        layout->child<Label>("code_name").setText(card.code);
        show(*layout, card, true);
        // The handler shares ownership of the layout, which would otherwise end with this turn of
        // the loop. `card` may be held by reference because the table is static, and `mutable`
        // lets the flag change from tap to tap.
        addClickEventListenerNew(layout->child("btn"), [layout, &card, veiled = true](Node&) mutable {
            show(*layout, card, veiled = !veiled);
        });
    }
    return page;
}

} // namespace qv

/*
 * Lets each way of listening for a tap be tried next to the others, on tiles with a count below.
 * Every tile has the same inner names, "thing" for what is tapped and "ttf_count" for its count,
 * so the helpers need only the tile's name. The troop cards at the end count in their data
 * instead, and the list is refreshed from that.
 */
#include "app/gallery/board_page.h"
#include "app/gallery/captions.h"
#include "app/gallery/pages.h"
#include "app/gallery/troop_card.h"
#include "client/kit/layout_format_widgets.h"
#include "client/runtime/screen/click.h"
#include "client/runtime/text/language_text.h"
#include "engine/ui/button.h"
#include "engine/ui/check_box.h"

namespace qv
{

namespace
{

class ClicksPage : public BoardPage
{
public:
    explicit ClicksPage(Size size) : BoardPage("clicks", size, {"item", "com_btn_icon", "icon_soldier_head"})
    {
        addClickEventListenerNew(thing("standard"), counter("standard"));
        GlobalLanguageHandle(thing("standard"), galleryText("clicks_tap"));
        show("darken", "shop_gold_5.png");
        addClickEventListenerNew(thing("darken"), counter("darken"), {.sound = 27, .darkenOwnColour = true});
        show("plain", "btn_harvest.png");
        addClickEventListener(thing("plain"), counter("plain"), {.pressScale = 0.85f});
        addCloseButtonListener(thing("tint"), counter("tint"));
        addSwitchedOff();
        addCards();
    }

private:
    Node& thing(std::string_view tile) { return layout_.child(concat(tile, "/thing")); }
    void show(std::string_view tile, std::string_view picture)
    {
        layout_.child<Sprite>(concat(tile, "/thing")).setPicture(picture, true);
    }
    // The label's text is itself the count: it is read as a number, raised by one and written
    // back, so there is no second value to keep in step. The handler refers to a label in layout_
    // and is good only while the page lives.
    ClickHandler counter(std::string_view tile)
    {
        return [&label = layout_.child<Label>(concat(tile, "/ttf_count"))](Node&) {
            label.setText(concat(Value(label.text()).toInt() + 1));
            bump(*label.parent());
        };
    }

    void addSwitchedOff()
    {
        auto& button = layout_.child<Button>("off/thing");
        GlobalLanguageHandle(button, galleryText("clicks_tap"));
        addClickEventListenerNew(button, counter("off"));
        // Whether taps count and how the button looks are separate settings, so both are changed
        // here together.
        const auto allow = [&button](bool allowed) {
            button.data<ClickFields>().isTouched = allowed;
            button.setLook(allowed ? Button::Look::Normal : Button::Look::Disabled);
        };
        // Brings the button to its first state, switched off, until the check box reports a
        // change.
        allow(false);
        layout_.child<CheckBox>("allow").onChange(allow);
    }

    void addCards()
    {
        troops_ = someTroops(33);
        // Locks the fourth troop and each fifth after it: indices 3, 8, 13 and so on.
        for (size_t i = 3; i < troops_.size(); i += 5)
            troops_[i].locked = true;
        // Cards count from 1, the vector from 0, so card 1 raises troops_[0]. cards_ is still
        // empty when this lambda is made; it is reached through `this` at the tap, when
        // autoScroll() has filled it.
        const auto count = [this](int index) {
            ++troops_[static_cast<size_t>(index - 1)].count;
            cards_->dataChangeRefreshItem(troops_);
        };
        cards_ =
            LayoutFormat::autoScroll({.scroll = layout_.child<ListView>("cards"),
                                      .scroll_dir = ScrollWays::Horizontal,
                                      .item_width = TroopCard::cardWidth,
                                      .spacingXY = 8,
                                      .offsetY = -6},
                                     troops_, [count](const Troop&) { return create<TroopCard>(count); });
    }

    std::vector<Troop> troops_;
    std::shared_ptr<ComAutoScrollView<Troop>> cards_;
};

} // namespace

/// Each way to take a tap, with a count of those that it took.
std::unique_ptr<Node> clicksPage(Size size) { return create<ClicksPage>(size); }

} // namespace qv

/*
 * Shows the basic widgets in four rows: buttons, check boxes, progress bars and pictures.
 * widgetsPage() gives each row function the height at which its row begins, and the function
 * places its widgets below that and spreads them over the width of the page. The page must
 * therefore have its size before the rows are added. Handlers keep references to widgets that the
 * page owns.
 */
#include "app/gallery/pages.h"
#include "base/text.h"
#include "base/value.h"
#include "client/runtime/screen/click.h"
#include "client/tables/config_help.h"
#include "engine/input/hold.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/check_box.h"
#include "engine/ui/light_up.h"
#include "engine/ui/panel.h"
#include "engine/ui/progress_bar.h"
#include "engine/ui/theme.h"

namespace qv
{

namespace
{

using ConfigHelp::getTipStr;

Label& addText(Node& page, std::string text, Point at, std::string_view style)
{
    auto& label = page.add(create<Label>(std::move(text)));
    label.apply(theTheme().text(style));
    label.setPosition(at);
    return label;
}

/// Each look of a button, and one that counts while a finger stays on it.
void addButtons(Node& page, float top)
{
    const float step = page.width() / 5;
    float x = step / 2;
    // Each call takes the next of five slots by moving `x`, so the order of the calls is the order
    // on the page. For a page 1000 wide the slots are 200 wide with centres at 100, 300 and so on,
    // a button is 176 wide and its title at most 150.
    const auto add = [&](std::string_view picture, const std::string& title) -> Button& {
        auto& button = page.add(create<Button>(picture, title));
        button.title().apply(theTheme().text("button"));
        button.title().setMaxWidth(step - 50);
        button.setSize(step - 24, 60);
        button.setPosition(x, top - 40);
        x += step;
        return button;
    };
    addClickEventListenerNew(add("common_btn_new_single_1.png", getTipStr("btn_login")), {});
    auto& disabled = add("common_btn_new_single_1.png", getTipStr("btn_register"));
    disabled.setLook(Button::Look::Disabled);
    addClickEventListenerNew(disabled, {});

    auto& tab = add("common_btn_new_single_4.png", getTipStr("1104"));
    tab.setLookPicture(Button::Look::Chosen, "common_btn_new_single_3.png");
    tab.setLookPicture(Button::Look::Pressed, "common_btn_new_single_2.png");
    tab.setLook(Button::Look::Chosen);
    // Taps switch between Chosen and Normal; the current look is itself the state, so no flag is
    // kept beside it.
    addClickEventListenerNew(tab, [&tab](Node&) {
        tab.setLook(tab.look() == Button::Look::Chosen ? Button::Look::Normal : Button::Look::Chosen);
    });

    auto& wordsOnly = add("", getTipStr("btn_return"));
    addClickEventListenerNew(wordsOnly, {});

    auto& counter = add("common_btn_new_single_3.png", "0");
    counter.setName("counter");
    // The title is the only store of the count: its text is read as a number, raised by one and
    // written back, "0" becoming "1".
    const auto count = [&counter] {
        counter.title().setText(concat(Value(counter.title().text()).toInt() + 1));
    };
    lightUp(counter);
    listenForHold(counter, {.tapped = count, .held = count, .every = 0.1});
}

void addCheckBoxes(Node& page, float top)
{
    float x = 50;
    // Every combination except a box that is both unticked and disabled.
    for (const auto& [ticked, enabled] : {std::pair{false, true}, {true, true}, {true, false}}) {
        auto& box = page.add(create<CheckBox>());
        box.setTicked(ticked);
        box.setEnabled(enabled);
        box.setPosition(x, top - 30);
        auto& words = addText(page, getTipStr("cage_1017"), {x + 30, top - 30}, "w18");
        // Anchored at the left middle, the words grow rightwards from 30 beside the box's centre.
        // On a page 900 wide they may reach from 80 to 300, short of the next box at 350.
        words.setAnchor(0, 0.5f);
        words.setMaxWidth(page.width() / 3 - 80);
        box.setWords(words);
        x += page.width() / 3;
    }
}

void addBars(Node& page, float top)
{
    float x = page.width() / 6;
    for (const bool fromRight : {false, true}) {
        auto& groove = page.add(create<Panel>("bar_back"));
        groove.setSize(page.width() / 3 - 40, 30);
        groove.setPosition(x, top - 30);
        // The fill is 8 narrower and 8 lower than the groove, which leaves a rim of 4 on each
        // side.
        auto& bar = groove.add(create<ProgressBar>("bar_fill.png", Size{groove.width() - 8, 22}));
        bar.setPosition(groove.area().center() + Point{0, 0.5f});
        bar.setFromRight(fromRight);
        bar.setPercent(30);
        // Runs from 30 to about 71.7 percent, the share that the fixed words "86 / 120" tell.
        bar.runTo(86.0f / 120 * 100, 1.5);
        addText(groove, "86 / 120", groove.area().center(), "w16");
        x += page.width() / 3;
    }
    // After two bars `x` stands at the middle of the last third, which this text fills.
    addText(page, getTipStr("city_loading"), {x, top - 30}, "w18").setMaxWidth(page.width() / 3 - 40);
}

/// One picture as it is, larger, mirrored, without colours and tinted; and one that is missing.
void addPictures(Node& page, float top)
{
    const float step = page.width() / 7;
    float x = step / 2;
    // Works like the slots of the buttons, with seven to a row.
    const auto add = [&](std::string_view picture) -> Sprite& {
        auto& sprite = page.add(create<Sprite>(picture));
        sprite.setPosition(x, top - 50);
        x += step;
        return sprite;
    };
    add("list_row_chosen.png");
    add("list_row_chosen.png").setSize(step - 30, 90);
    add("ribbon_tail_left.png");
    add("ribbon_tail_left.png").setScale(-1, 1);
    add("ribbon_tail_left.png").setGrey(Grey::Alone);
    add("ribbon_tail_left.png").setColor({120, 200, 255});
    add("nobody_drew_this.png");
}

} // namespace

std::unique_ptr<Node> widgetsPage(Size size)
{
    auto page = std::make_unique<Node>();
    page->setSize(size);
    // Heights count upwards from the bottom: on a page 600 high the rows begin at 580, 470, 390
    // and 310.
    addButtons(*page, size.height - 20);
    addCheckBoxes(*page, size.height - 130);
    addBars(*page, size.height - 210);
    addPictures(*page, size.height - 290);
    return page;
}

} // namespace qv

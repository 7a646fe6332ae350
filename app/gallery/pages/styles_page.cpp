/*
 * Shows the text styles on a board, in three columns of samples with the name of each style beside
 * it, and a row of buttons for the button styles. Each column is filled in two passes: the samples
 * are made first to learn their heights, then the height left over is shared out between them. A
 * tap on one of the buttons shows the name of its style as a tip.
 */
#include "app/gallery/board_page.h"
#include "app/gallery/captions.h"
#include "app/gallery/pages.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/runtime/text/language_text.h"

namespace qv
{

namespace
{

struct Style {
    const char* name;
    // The end of a caption key: "guard" is looked up as "styles_guard".
    const char* words;
};

/// One under another, each with its name in small print, spread over the column.
void fill(Node& column, std::initializer_list<Style> styles, Color nameColor)
{
    constexpr float names = 104;
    std::vector<Label*> samples;
    float spare = column.height();
    for (const Style& style : styles) {
        Label& sample = column.add(create<Label>());
        GlobalLanguageHandle(sample, galleryText(concat("styles_", style.words)), {.style = style.name});
        sample.setMaxWidth(column.width() - names - 14);
        // Measured only after the text, style and width limit are set, since each of them can
        // change the height.
        spare -= sample.height();
        samples.push_back(&sample);
    }
    // With a column of 600 and ten samples that take 400 together, each gets 20 more. The list
    // must not be empty, and samples higher than the column make the gap negative, so they
    // overlap.
    const float gap = spare / static_cast<float>(samples.size());
    float y = column.height();
    auto sample = samples.begin();
    for (const Style& style : styles) {
        // `samples` has the order of `styles`, so the iterator moves along with the loop. Half of
        // the gap falls above each sample and half below.
        const float room = (*sample)->height() + gap;
        Label& name = column.add(codeName(style.name, 16));
        name.setTextColor(nameColor);
        name.setMaxWidth(names);
        // Names end at x = 104 and samples begin at 116, so the two line up along a narrow gutter.
        name.setAnchor(1, 0.5f);
        name.setPosition(names, y - room / 2);
        (*sample)->setAnchor(0, 0.5f);
        (*sample++)->setPosition(names + 12, y - room / 2);
        y -= room;
    }
}

/// Those with an outline stand on the world, the dark ones on parchment.
class StylesPage : public BoardPage
{
public:
    explicit StylesPage(Size size) : BoardPage("styles", size, {})
    {
        // The colours are for the small names only; the samples take theirs from their style.
        constexpr Color light{225, 235, 250}, faded{138, 96, 56};
        fill(layout_.child("small"),
             {{"small_print", "guard"},
              {"bl2_16", "guard"},
              {"w16", "guard"},
              {"w18", "guard"},
              {"default", "guard"},
              {"w20", "guard"},
              {"w22", "guard"},
              {"w24", "guard"},
              {"button", "go"},
              {"shop_item_coin", "coins"},
              {"shop_item_wood", "wood"}},
             light);
        fill(layout_.child("large"),
             {{"w28", "level_up"},
              {"w30", "level_up"},
              {"w34", "level_up"},
              {"title", "level_up"},
              {"g40", "level_up"},
              {"w2_40", "victory"},
              {"w50", "victory"},
              {"w60", "victory"}},
             light);
        fill(layout_.child("ink"),
             {{"heading", "guard"},
              {"r2_25", "full"},
              {"b22", "guard"},
              {"t22", "guard"},
              {"t20", "guard"},
              {"t18", "holds"},
              {"t16", "holds"},
              {"t2_16", "holds"},
              {"message", "holds"},
              {"body", "holds"},
              {"hint", "holds"}},
             faded);
        // The pointer is copied into the handler; it points to a string literal, so it is still
        // good when the tap comes.
        for (const char* name : {"button_green", "button_gold", "button_blue", "button_red", "button_grey"})
            onButton(name, "styles_go", [name] { TipLayer::play2(name); });
    }
};

} // namespace

std::unique_ptr<Node> stylesPage(Size size) { return create<StylesPage>(size); }

} // namespace qv

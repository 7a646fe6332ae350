/*
 * Shows the button colours in a row at the top and the panel styles below in two rows of four,
 * each with its code name underneath. Both parts are plain loops over lists of names, and the page
 * owns all that they add.
 */
#include "app/gallery/captions.h"
#include "app/gallery/pages.h"
#include "base/text.h"
#include "engine/layout/loaded_layout.h"
#include "engine/text/label.h"
#include "engine/ui/panel.h"

#include <array>

namespace qv
{

std::unique_ptr<Node> colorsPage(Size size)
{
    auto page = std::make_unique<Node>();
    page->setSize(size);

    const std::array colors{"green", "gold", "blue", "red", "grey"};
    // Centres five buttons that are 215 apart: on a width of 1280 they run from 210 to 1070.
    float x = size.width / 2 - 2 * 215;
    for (const std::string color : colors) {
        LoadedLayout button = loadLayout("pieces/button_" + color);
        button.addTo(*page).setPosition(x, size.height - 60);
        button.child<Label>("ttf").setText(galleryText("sample_" + color));
        x += 215;
    }

    const std::array panels{"parchment",        "inner", "row",   "row_chosen", "text_field",
                            "text_field_focus", "tip",   "ribbon"};
    const Size place{size.width / 4, 220};
    for (size_t i = 0; i < panels.size(); ++i) {
        auto& panel = page->add(std::make_unique<Panel>(panels[i]));
        // Compared as a string_view, since comparing two plain char pointers would test addresses
        // and not the text.
        panel.setSize(place.width - 110, std::string_view(panels[i]) == "ribbon" ? 68 : 130);
        panel.setPosition((static_cast<float>(i % 4) + 0.5f) * place.width,
                          size.height - 240 - static_cast<float>(i / 4) * place.height);
        auto& name = page->add(codeName(panels[i]));
        name.setPosition(panel.position().x, panel.position().y - panel.height() / 2 - 36);
    }
    return page;
}

} // namespace qv

/*
 * Lists the pages of the gallery, each with its name and the function that makes it. The order
 * here is the order in which the bar turns them, and the first one is shown when an unknown page
 * is asked for. The name is also part of a key: the language tables need a text "gallery_page_" +
 * name, or turning to the page fails.
 */
#include "app/gallery/pages.h"

namespace qv
{

std::span<const GalleryPage> galleryPages()
{
    // Static, because the span that is returned only points to it.
    static constexpr GalleryPage pages[] = {
        // clang-format off
        {"colors", colorsPage},
        {"styles", stylesPage},
        {"rich_texts", richTextsPage},
        {"long_texts", longTextsPage},
        {"fields", fieldsPage},
        {"widgets", widgetsPage},
        {"clicks", clicksPage},
        {"prices", pricesPage},
        {"progress", progressPage},
        {"alerts", alertsPage},
        {"prompts", promptsPage},
        {"toasts", toastsPage},
        {"tips", tipsPage},
        {"shapes", shapesPage},
        {"gauges", gaugesPage},
        {"lists", listsPage},
        {"sliders", slidersPage},
        {"map", mapPage},
        {"pictures", picturesPage},
        {"shades", shadesPage},
        {"soldiers", soldiersPage},
        {"heroes", heroesPage},
        {"buildings", buildingsPage},
        {"actions", actionsPage},
        {"figures", figuresPage},
        {"timelines", timelinesPage},
        {"effects", effectsPage},
        {"battle_effects", battleEffectsPage},
        {"shines", shinesPage},
        {"guide", guidePage},
        {"badges", badgesPage},
        {"items", itemsPage},
        {"nature", naturePage},
        {"scenes", scenesPage},
        {"signs", signsPage},
        {"theme", themePage},
        {"sounds", soundsPage},
        // clang-format on
    };
    return pages;
}

} // namespace qv

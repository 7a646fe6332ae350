#include "app/gallery/pages.h"

namespace qv
{

std::span<const GalleryPage> galleryPages()
{
    static constexpr GalleryPage pages[] = {
        {"colors", colorsPage}, {"texts", textsPage},   {"rich_texts", richTextsPage},
        {"alerts", alertsPage}, {"shapes", shapesPage}, {"gauges", gaugesPage},
        {"lists", listsPage},   {"map", mapPage},       {"pictures", picturesPage},
    };
    return pages;
}

} // namespace qv

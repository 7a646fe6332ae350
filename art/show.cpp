/*
 * Searches the whole book for recipes by a piece of text, renders the hits in parallel and lays
 * them out in rows on one PNG. The search keeps pointers to the recipes, so the book has to live
 * until the last one is made. The layout comes after the rendering because it goes by the sizes of
 * the finished drawings.
 */
#include "art/show.h"

#include "art/book.h"
#include "art/cores.h"
#include "art/lettering.h"

#include <optional>
#include <stdexcept>

namespace qv
{

bool showArt(const std::string& word, const std::string& file, bool draft)
{
    offerFonts();
    const Cache cache("");
    const Book book = wholeBook();
    std::vector<const Recipe*> recipes;
    for (const auto& [sheet, plan] : book.sheets())
        for (const auto& [picture, recipe] : plan.recipes)
            if ((sheet + "/" + picture).find(word) != std::string::npos)
                recipes.push_back(&recipe);
    if (recipes.empty())
        return false;
    const float scale = draft ? 0.5f : 1;
    // Sized beforehand, so that each task fills a slot of its own and the pictures keep the order
    // of the recipes.
    std::vector<std::optional<Rendering>> made(recipes.size());
    onAllCores(static_cast<int>(made.size()), [&](int i) {
        made[static_cast<size_t>(i)] = recipes[static_cast<size_t>(i)]->make(scale, false, cache);
    });

    constexpr float gap = 8;
    // In design units: a draft has 1280 / 0.5 = 2560 of them, which again makes 1280 pixels.
    float width = 1280 / scale;
    for (const auto& one : made)
        width = std::max(width, one->drawing.size().width + 2 * gap);
    std::vector<Point> places;
    Point at{gap, gap};
    float row = 0;
    for (const auto& one : made) {
        const Size size = one->drawing.size();
        // A row breaks only after its first picture, or a very wide one would leave an empty row
        // above it.
        if (at.x > gap && at.x + size.width + gap > width) {
            at = {gap, at.y + row + gap};
            row = 0;
        }
        places.push_back(at);
        at.x += size.width + gap;
        row = std::max(row, size.height);
    }
    Drawing all({width, at.y + row + gap}, scale);
    all.fill(box({0, 0, width, all.size().height}), rgb(0x8FBF49)); // grass
    for (size_t i = 0; i < made.size(); ++i)
        all.draw(made[i]->drawing, places[i]);
    if (cairo_surface_write_to_png(all.surface(), file.c_str()) != CAIRO_STATUS_SUCCESS)
        throw std::runtime_error("cannot write " + file);
    return true;
}

} // namespace qv

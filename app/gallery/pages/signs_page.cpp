/*
 * Lays the pictures of six sheets out in one grid that fills the page. The names come from the
 * manifest, and only from sheets that could be held; the grid is then fitted to their number.
 */
#include "app/gallery/pages.h"
#include "base/value.h"
#include "engine/draw/sprite.h"
#include "engine/store/files.h"

#include <algorithm>
#include <cmath>

namespace qv
{

/// All pictures of the sheets that hold nothing but signs.
std::unique_ptr<Node> signsPage(Size size)
{
    auto page = std::make_unique<Node>();
    page->setSize(size);
    std::vector<std::string> names;
    // A manifest that cannot be read or parsed becomes an empty value instead of stopping the
    // page.
    const Value manifest = parseJson(theFiles().read("quorvale_sd/manifest").valueOr("")).valueOr({});
    for (const char* sheet : {"icon_skill", "com_btn_icon", "common_home", "insufficient_resources",
                              "edit_city", "fight_buff_icon"})
        if (thePictures().hold(*page, sheet))
            for (const auto& [name, picture] : manifest["sheets"][sheet]["pictures"].entries())
                names.push_back(name);

    const float count = static_cast<float>(names.size());
    // Aims at square cells: 100 names on 1600 by 900 give ceil(13.3) = 14 columns and 8 rows, so
    // `side` is min(114.3, 112.5) = 112.5.
    const float columns = std::ceil(std::sqrt(count * size.width / size.height));
    const float side = std::min(size.width / columns, size.height / std::ceil(count / columns));
    for (size_t i = 0; i < names.size(); ++i) {
        auto& sign = page->add(std::make_unique<Sprite>(names[i]));
        const float at = static_cast<float>(i), row = std::floor(at / columns);
        sign.setPosition((at - row * columns + 0.5f) * size.width / columns,
                         size.height - (row + 0.5f) * side);
        // Large pictures shrink to leave 6 free in the cell; small ones keep their size.
        sign.setScale(std::min(1.0f, (side - 6) / std::max(sign.width(), sign.height())));
    }
    return page;
}

} // namespace qv

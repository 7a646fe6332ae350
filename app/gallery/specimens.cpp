/*
 * Arranges specimens in rows of equal cells; each fills its own box, and its caption is centred 20
 * beneath the box.
 */
#include "app/gallery/specimens.h"

#include "app/gallery/captions.h"

namespace qv
{

std::unique_ptr<Node> pageOf(std::span<const Specimen> specimens, Size size)
{
    constexpr float column = 190, row = 200;
    auto page = std::make_unique<Node>();
    page->setSize(size);
    // Whole columns only, with the rest split between both sides: 1000 gives 5 columns and 25 at
    // each side. A width below 190 would leave no column to divide by.
    const auto columns = static_cast<size_t>(size.width / column);
    const float left = (size.width - static_cast<float>(columns) * column) / 2;
    for (size_t i = 0; i < specimens.size(); ++i) {
        const Point middle{left + (static_cast<float>(i % columns) + 0.5f) * column,
                           size.height - 90 - static_cast<float>(i / columns) * row};
        auto& box = page->add(std::make_unique<Node>());
        box.setSize(specimenSide, specimenSide);
        box.setAnchor(0.5f, 0.5f);
        box.setPosition(middle);
        specimens[i].fill(box);
        auto& name = page->add(caption(specimens[i].caption));
        name.setPosition(middle.x, middle.y - specimenSide / 2 - 20);
    }
    return page;
}

} // namespace qv

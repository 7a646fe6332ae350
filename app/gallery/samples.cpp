/*
 * Lays samples out in a centred grid, row by row from the top, each in a square box with its
 * caption below.
 */
#include "app/gallery/samples.h"

#include "app/gallery/captions.h"

namespace qv
{

std::unique_ptr<Node> pageOf(std::span<const Sample> samples, Size size)
{
    constexpr float column = 190, row = 200;
    auto page = std::make_unique<Node>();
    page->setSize(size);
    // A page 800 wide holds 4 columns and starts 20 from the left. It must be at least 190 wide,
    // because the indexes are divided by `columns`.
    const auto columns = static_cast<size_t>(size.width / column);
    const float left = (size.width - static_cast<float>(columns) * column) / 2;
    for (size_t i = 0; i < samples.size(); ++i) {
        const Point middle{left + (static_cast<float>(i % columns) + 0.5f) * column,
                           size.height - 90 - static_cast<float>(i / columns) * row};
        auto& box = page->add(std::make_unique<Node>());
        box.setSize(sampleSide, sampleSide);
        box.setAnchor(0.5f, 0.5f);
        box.setPosition(middle);
        samples[i].fill(box);
        auto& name = page->add(caption(samples[i].caption));
        name.setPosition(middle.x, middle.y - sampleSide / 2 - 20);
    }
    return page;
}

} // namespace qv

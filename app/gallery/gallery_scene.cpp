/*
 * Shows one gallery page below its bar. The constructor only settles the index; `onEnter` lays the
 * ground and makes the first page, and from then on the bar calls `turnTo`, which makes both bar
 * and page anew, even for the same index.
 */
#include "app/gallery/gallery_scene.h"

#include "app/gallery/captions.h"
#include "app/gallery/gallery_bar.h"
#include "base/text.h"
#include "client/runtime/screen/node_tool.h"
#include "engine/guard.h"

#include <algorithm>

namespace qv
{

GalleryScene::GalleryScene(std::string_view page) : SceneBase("Gallery")
{
    const auto pages = galleryPages();
    const auto found =
        std::find_if(pages.begin(), pages.end(), [&](const auto& one) { return one.name == page; });
    page_ = found == pages.end() ? 0 : static_cast<size_t>(found - pages.begin());
}

void GalleryScene::onEnter()
{
    auto& ground = add(std::make_unique<ColorBox>(Color{70, 98, 120}, size()), -1);
    ground.setPosition(area().center());
    turnTo(page_);
}

void GalleryScene::turnTo(size_t page)
{
    page_ = page;
    const auto pages = galleryPages();
    const std::string name(pages[page].name);
    const GalleryBar::Page shown{galleryText("page_" + name), name, page, pages.size()};
    NodeTool::remove(bar_);
    bar_ = add(create<GalleryBar>(width(), shown, [this](size_t other) { turnTo(other); }), 1);
    bar_->setAnchor(0, 1);
    bar_->setPosition(0, height());

    NodeTool::remove(content_);
    // What the bar leaves free: 664 of a height of 720.
    const Size room{width(), height() - GalleryBar::barHeight};
    // The bar is already in place by now, so when a page fails, one can still turn on or save its
    // layout again.
    guard("gallery page", [&] { content_ = add(pages[page].make(room)); }); // a layout may be half written
}

} // namespace qv

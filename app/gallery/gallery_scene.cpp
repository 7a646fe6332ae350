#include "app/gallery/gallery_scene.h"

#include "app/gallery/captions.h"
#include "base/text.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/screen/click.h"
#include "client/runtime/screen/node_tool.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/text/labels.h"
#include "engine/draw/shapes.h"
#include "engine/engine.h"
#include "engine/guard.h"
#include "engine/store/files.h"
#include "engine/ui/button.h"

#include <algorithm>

namespace qv
{

namespace
{
constexpr float barHeight = 56;

std::filesystem::file_time_type newestChange(const std::filesystem::path& folder)
{
    std::filesystem::file_time_type newest{};
    for (const auto& file : std::filesystem::recursive_directory_iterator(folder))
        newest = std::max(newest, file.last_write_time());
    return newest;
}
} // namespace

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
    showPage();
    newest_ = newestChange(theFiles().roots().data);
    every(0.5, [this] { lookForChanges(); });
}

void GalleryScene::buildBar()
{
    NodeTool::remove(bar_);
    auto bar = std::make_unique<ColorBox>(Color{28, 40, 52}, Size{width(), barHeight});
    bar->setAnchor(0, 1);
    bar->setPosition(0, height());
    bar_ = add(std::move(bar), 10);

    const auto pages = galleryPages();
    addButton("btn_previous", "◀", 40, 60,
              [this, count = pages.size()] { turnTo((page_ + count - 1) % count); });
    addButton("btn_next", "▶", 110, 60, [this, count = pages.size()] { turnTo((page_ + 1) % count); });
    auto& title = bar_->add(LabelTTF(galleryText(concat("page_", pages[page_].name)), 24));
    title.setAnchor(0, 0.5f);
    title.setPosition(160, barHeight / 2);
    auto& name = bar_->add(codeName(concat(pages[page_].name, "  ", page_ + 1, " / ", pages.size())));
    name.setOpacity(150);
    name.setAnchor(0, 0.5f);
    name.setPosition(title.box().right() + 20, barHeight / 2);

    float x = width() - 45;
    for (const std::string code : {"ar", "tw", "cn", "en"}) {
        const NodeRef button = addButton("btn_" + code, code, x, 70, [this, code] { changeLanguage(code); });
        button->setOpacity(code == LANGUAGE() ? 255 : 130);
        x -= 80;
    }
}

NodeRef GalleryScene::addButton(std::string_view name, std::string_view title, float x, float width,
                                std::function<void()> onClick)
{
    auto& button = bar_->add(std::make_unique<Button>("common_btn_new_single_1.png", std::string(title)));
    button.setName(std::string(name));
    button.setSize(width, 40);
    button.setPosition(x, barHeight / 2);
    button.title().setFontSize(20);
    addClickEventListenerNew(button, [onClick = std::move(onClick)](Node&) { onClick(); });
    return button;
}

void GalleryScene::turnTo(size_t page)
{
    page_ = page;
    showPage();
}

void GalleryScene::showPage()
{
    buildBar();
    NodeTool::remove(content_);
    const Size room{width(), height() - barHeight};
    guard("gallery page",
          [&] { content_ = add(galleryPages()[page_].make(room)); }); // a layout may be half written
}

void GalleryScene::changeLanguage(const std::string& code)
{
    setLANGUAGE(code);
    GameEvent::dispatchEvent(GameEvent::EVENT_QV_CHANGE_LANGUAGE);
    showPage();
}

void GalleryScene::lookForChanges()
{
    const auto now = newestChange(theFiles().roots().data);
    if (now == newest_)
        return;
    newest_ = now;
    theEngine().reloadLooks();
    showPage();
}

} // namespace qv

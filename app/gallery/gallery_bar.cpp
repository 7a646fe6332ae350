/*
 * Gives the gallery its controls for turning pages, changing the language and noticing saved
 * files. The bar never changes its own index: each of these ends in a call of `show_`, which makes
 * the page and a new bar with a new index and file time. `browseSamples` puts such a bar above
 * each sample that opens.
 */
#include "app/gallery/gallery_bar.h"

#include "app/gallery/captions.h"
#include "app/samples/sample.h"
#include "app/samples/sample_show.h"
#include "base/text.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/screen/click.h"
#include "client/runtime/screen/layers.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/start/app.h"
#include "client/runtime/text/labels.h"
#include "engine/engine.h"
#include "engine/store/files.h"
#include "engine/ui/button.h"

#include <algorithm>

namespace qv
{

namespace
{
// Looks at everything below the data folder, folders included; when it is empty, the answer is the
// least time there is.
std::filesystem::file_time_type newestChange()
{
    std::filesystem::file_time_type newest = std::filesystem::file_time_type::min();
    for (const auto& file : std::filesystem::recursive_directory_iterator(theFiles().roots().data))
        newest = std::max(newest, file.last_write_time());
    return newest;
}
} // namespace

GalleryBar::GalleryBar(float width, const Page& page, std::function<void(size_t)> show)
    : ColorBox(Color{28, 40, 52}, Size{width, barHeight}),
      index_(page.index),
      show_(std::move(show)),
      newest_(newestChange())
{
    const size_t count = page.count;
    // Adding `count` first keeps the unsigned index from falling below 0: from page 0 of 37, (0 +
    // 37 - 1) % 37 = 36 is the last page. `count` must not be 0.
    addButton("btn_previous", "◀", 40, 60, [this, count] { show_((index_ + count - 1) % count); });
    addButton("btn_next", "▶", 110, 60, [this, count] { show_((index_ + 1) % count); });
    auto& title = add(LabelTTF(page.title, 24));
    title.setAnchor(0, 0.5f);
    title.setPosition(160, barHeight / 2);
    auto& name = add(codeName(concat(page.name, "  ", page.index + 1, " / ", count)));
    name.setOpacity(150);
    name.setAnchor(0, 0.5f);
    // Read once the title has its place, so that the name follows it however long it is in this
    // language.
    name.setPosition(title.box().right() + 20, barHeight / 2);

    float x = width - 45;
    // Set from right to left: on a bar 900 wide, "ar" stands at 855 and "en" at 615.
    for (const std::string code : {"ar", "tw", "cn", "en"}) {
        Node& button = addButton("btn_" + code, code, x, 70, [this, code] {
            // The language is set before the event, so that those who hear it already find the new
            // one.
            setLANGUAGE(code);
            GameEvent::dispatchEvent(GameEvent::EVENT_QV_CHANGE_LANGUAGE);
            show_(index_);
        });
        button.setOpacity(code == LANGUAGE() ? 255 : 130);
        x -= 80;
    }
    every(0.5, [this] { lookForChanges(); });
}

Node& GalleryBar::addButton(std::string_view name, std::string_view title, float x, float width,
                            std::function<void()> onClick)
{
    auto& button = add(std::make_unique<Button>("common_btn_new_single_1.png", std::string(title)));
    button.setName(std::string(name));
    button.setSize(width, 40);
    button.setPosition(x, barHeight / 2);
    button.title().setFontSize(20);
    addClickEventListenerNew(button, [onClick = std::move(onClick)](Node&) { onClick(); });
    return button;
}

void GalleryBar::lookForChanges()
{
    if (newestChange() == newest_)
        return;
    theEngine().reloadLooks();
    // Comes last, since it may replace this bar. `newest_` is left as it was, because the new bar
    // takes its own time.
    show_(index_);
}

void browseSamples(SampleShow& show, std::string_view first)
{
    const std::vector<const Sample*> samples = allSamples();
    // Set before the first `show`, so that the first sample gets its bar too. The list is copied
    // because the function outlives this call; `show` is held by reference and must live as long.
    show.onOpened = [&show, samples](const Sample& sample) {
        // Compares addresses, so the sample must be one of those in the list.
        const auto index = static_cast<size_t>(std::ranges::find(samples, &sample) - samples.begin());
        const NodeRef scene = getRunningScene();
        const auto turnTo = [&show, samples](size_t other) { show.show(*samples[other]); };
        Node& bar = scene->add(
            create<GalleryBar>(900, GalleryBar::Page{"", sample.name, index, samples.size()}, turnTo),
            Layer::developer);
        bar.setScale(0.6f); // in a corner: windows fill the screen
        bar.setAnchor(0, 0);
    };
    const Sample* named = findSample(first);
    // `at` throws if there are no samples at all.
    show.show(named ? *named : *samples.at(0));
}

} // namespace qv

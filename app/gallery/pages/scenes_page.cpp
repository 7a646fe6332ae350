#include "app/gallery/pages.h"
#include "base/text.h"
#include "engine/anim/figure.h"
#include "engine/draw/sprite.h"

#include <algorithm>

namespace qv
{

namespace
{

/// Side by side, each as large as its share of the row allows. `top` and `bottom`: in parts of the page's
/// height.
void fillRow(Node& page, float top, float bottom, const std::vector<std::string>& pictures)
{
    const Size cell{page.width() / static_cast<float>(pictures.size()), page.height() * (top - bottom)};
    float x = cell.width / 2;
    for (const std::string& name : pictures) {
        auto& picture = page.add(create<Sprite>(name));
        picture.setAnchor(0.5f, 0.5f);
        picture.setScale(std::min((cell.width - 8) / picture.width(), (cell.height - 8) / picture.height()));
        picture.setPosition(x, page.height() * (top + bottom) / 2);
        x += cell.width;
    }
}

/// From 1 on, in the place of "#".
void addNumbered(std::vector<std::string>& names, const std::string& pattern, int count)
{
    for (int number = 1; number <= count; ++number)
        names.push_back(replaceAll(pattern, "#", concat(number)));
}

/// It hops, opens, gives a reward, and begins again.
void show(Figure& chest)
{
    chest.play("click", Loop::Yes);
    chest.after(2, [&chest] { chest.play("OPEN"); });
    chest.after(3.2, [&chest] { chest.play("continuous"); });
    chest.after(4.2, [&chest] { show(chest); });
}

void addChests(Node& page, float top)
{
    const int items[] = {59948, 59949, 59950, 59951, 59952, 59953, 59954, 59032};
    const float step = page.width() / static_cast<float>(std::size(items));
    float x = step / 2;
    for (const int item : items) {
        auto& chest = page.add(create<Figure>(concat("box_", item)));
        chest.setScale(std::min(step, page.height() * top) / 330);
        chest.setPosition(x, page.height() * top * 0.38f);
        chest.after(x / page.width(), [&chest] { show(chest); });
        x += step;
    }
}

} // namespace

/// What lies behind screens, with banners, gates, the badges of a season and chests that open.
std::unique_ptr<Node> scenesPage(Size size)
{
    auto page = create<Node>();
    page->setSize(size);
    for (const char* sheet : {"activity_banner", "reg", "task_saiji"})
        thePictures().hold(*page, sheet);
    std::vector<std::string> lands, banners, badges;
    addNumbered(lands, "commonbg/guide/rigister_bg_#.png", 4);
    lands.emplace_back("commonbg/hero_bg_2.png");
    addNumbered(banners, "activity_banner_#.png", 3);
    addNumbered(badges, "task_saiji_new_level_#.png", 7);
    addNumbered(badges, "task_saiji_hero_badge#.png", 6);
    fillRow(*page, 1, 0.77f, lands);
    fillRow(*page, 0.77f, 0.54f,
            {"commonbg/hero_bg_1.jpg", "commonbg/hero_bg_12.jpg", "commonbg/hero_bg_13.jpg",
             "commonbg/hero_bg.png", "mc_fight0_2.png", "mc_fight1_3.png",
             "reg_btn_nation_human_select_0.png"});
    fillRow(*page, 0.54f, 0.38f, banners);
    fillRow(*page, 0.38f, 0.22f, badges);
    addChests(*page, 0.22f);
    return page;
}

} // namespace qv

/*
 * Builds two pages of portraits, one of soldiers and one of heroes with other heads. Each page
 * first lists its rows, with a picture sheet, file names and perhaps captions, and a shared
 * function then turns the rows into sprites and labels. File names and name keys are both put
 * together from the same short numbers, so a picture and its caption belong together.
 */
#include "app/gallery/pages.h"
#include "base/text.h"
#include "client/tables/config_items.h"
#include "engine/draw/sprite.h"
#include "engine/text/label.h"

#include <vector>

namespace qv
{

namespace
{

// names is either empty or has an entry for each picture, because both are read with the same
// index.
struct Row {
    std::string_view sheet;
    std::vector<std::string> pictures, names;
};

/// Each row as high as the next; its pictures as large as the room allows.
std::unique_ptr<Node> pageOf(const std::vector<Row>& rows, Size size)
{
    auto page = std::make_unique<Node>();
    page->setSize(size);
    const float high = size.height / static_cast<float>(rows.size());
    for (size_t i = 0; i < rows.size(); ++i) {
        const Row& row = rows[i];
        thePictures().hold(*page, row.sheet);
        const float wide = size.width / static_cast<float>(row.pictures.size());
        // Keeps 26 free under the pictures for names; a row without names uses its full height.
        const float below = row.names.empty() ? 0 : 26;
        for (size_t k = 0; k < row.pictures.size(); ++k) {
            auto& picture = page->add(std::make_unique<Sprite>(row.pictures[k]));
            // Row 0 is the top one. With three named rows on a height of 600, its middle is at
            // 500, its pictures at 513 and its names at 414.
            const Point middle{(static_cast<float>(k) + 0.5f) * wide,
                               size.height - (static_cast<float>(i) + 0.5f) * high};
            picture.setAnchor(0.5f, 0.5f);
            picture.setPosition(middle + Point{0, below / 2});
            // The smaller ratio wins, so the picture fits in both directions and keeps its
            // proportions.
            picture.setScale(std::min((wide - 6) / picture.width(), (high - below - 8) / picture.height()));
            if (row.names.empty())
                continue;
            auto& name = page->add(std::make_unique<Label>(row.names[k], 16));
            name.setMaxWidth(wide - 6);
            name.setPosition(middle.x, middle.y - high / 2 + 14);
        }
    }
    return page;
}

} // namespace

std::unique_ptr<Node> soldiersPage(Size size)
{
    std::vector<Row> rows;
    for (const int nation : {0, 1, 2}) {
        // This reference holds only until the next emplace_back, so the row is filled within the
        // same turn of the loop.
        Row& row = rows.emplace_back(Row{"icon_soldier_big", {}, {}});
        for (int i = 1; i <= 11; ++i) {
            // Nation 1 and soldier 7 give "107", hence icon_Soldier107n.png and the name key
            // "20107".
            const std::string number = concat(nation, i < 10 ? "0" : "", i);
            row.pictures.push_back("icon_Soldier" + number + "n.png");
            row.names.push_back(ConfigHelp::getConfigName("20" + number));
        }
    }
    return pageOf(rows, size);
}

std::unique_ptr<Node> heroesPage(Size size)
{
    Row avatars{"icon_avatar", {}, {}}, heads{"icon_hero_head", {}, {}},
        soldiers{"icon_soldier_head", {}, {}}, players{"head", {}, {}};
    for (const char* number : {"001", "003", "101", "102", "201", "202", "203", "301", "302", "303", "306"}) {
        avatars.pictures.push_back(concat("icon_avatar_40", number, ".png"));
        avatars.names.push_back(ConfigHelp::getConfigName(concat("40", number)));
        heads.pictures.push_back(concat("icon_hero_head_Hero", number, ".png"));
    }
    // Gives the heads twelve pictures against eleven avatars. That is fine, as each row divides
    // the width by its own count and the heads have no names.
    heads.pictures.emplace_back("icon_hero_head_SoldierBoss.png");
    for (const int nation : {0, 1, 2})
        for (const char* kind : {"01", "05", "07", "08", "11"})
            soldiers.pictures.push_back(concat("icon_soldier_head_Soldier", nation, kind, ".png"));
    for (int i = 0; i < 23; ++i)
        players.pictures.push_back(concat("head", i, ".png"));
    return pageOf({avatars, heads, soldiers, players}, size);
}

} // namespace qv

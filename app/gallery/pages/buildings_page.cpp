/*
 * Shows a scrolling list of buildings, with one row for each pair of kind and nation. A row's
 * number alone tells what it holds: fillRow() splits it into kind and nation, looks the kind up in
 * kinds() and lets pictureOf() turn its name patterns into picture files. The nations' names,
 * their texts and the digit in the picture names all follow the same order, 0 to 2, so they can
 * only be changed together.
 */
#include "app/gallery/pages.h"
#include "base/text.h"
#include "client/tables/config_help.h"
#include "client/tables/config_items.h"
#include "engine/draw/shapes.h"
#include "engine/draw/sprite.h"
#include "engine/text/label.h"
#include "engine/ui/list_view.h"

#include <array>

namespace qv
{

namespace
{

/// In the names "#" stands for the number of the nation and "@" for its name.
struct Kind {
    // Each type adds a line to the title, below the name of the nation.
    std::vector<int> types; // the title names them as the humans do
    std::vector<std::string> pictures;
};

// The usual five stages: "02" gives "build#02_1" to "build#02_5". The "#" stays in, to be filled
// in for each nation.
std::vector<std::string> stagesOf(const char* number)
{
    std::vector<std::string> stages;
    for (int stage = 1; stage <= 5; ++stage)
        stages.push_back(concat("build#", number, "_", stage));
    return stages;
}

// The order here is the order in the list. The table is built once, on the first call, and lives
// on, so references into it stay good.
const std::vector<Kind>& kinds()
{
    static const std::vector<Kind> all{
        {{10009}, {"build#09_1", "build#09_5", "build#09_6"}},
        {{10001, 10013}, {"build#01_1", "build013"}},
        {{10002}, stagesOf("02")},
        {{10003}, stagesOf("03")},
        {{10017}, stagesOf("17")},
        {{10018}, stagesOf("18")},
        {{10004}, stagesOf("04")},
        {{10005}, {"build#05", "@_hero_1", "@_hero_2", "@_hero_3", "@_hero_5"}},
        {{10012}, stagesOf("12")},
        {{10019}, stagesOf("19")},
        {{10020}, stagesOf("20")},
        {{10021}, stagesOf("21")},
        {{10022}, stagesOf("22")},
        {{10023}, stagesOf("23")},
        {{10024}, stagesOf("24")},
        {{10025}, stagesOf("25")},
        {{10026, 10027, 10028, 11001}, {"build#26_1", "build#27_1", "build#28_1", "build#29", "build#29_2"}},
        {{10030}, stagesOf("30")},
    };
    return all;
}

constexpr std::array nations{"human", "elf", "orc"};
// The text of the first nation; those of the other two follow it directly.
constexpr int firstNationText = 1109;
constexpr float rowHeight = 275, shrunk = 0.34f;

// For nation 1, "build#02_3" becomes "build_elf/build102_3.png" and "@_hero_1" becomes
// "build_elf/elf_hero_1.png".
std::string pictureOf(size_t nation, const std::string& pattern)
{
    std::string name = concat("build_", nations[nation], "/");
    for (const char letter : pattern)
        name += letter == '#'   ? std::to_string(nation)
                : letter == '@' ? nations[nation]
                                : std::string(1, letter);
    return name + ".png";
}

void fillRow(Node& row, int index)
{
    // Clears the row first, so that filling it again for another index leaves nothing of the old
    // content behind.
    row.removeChildren();
    // The nation changes fastest. Index 20 is kind 20 / 3 = 6, type 10004, and nation 20 % 3 = 2,
    // the orcs.
    const Kind& kind = kinds()[static_cast<size_t>(index) / nations.size()];
    const size_t nation = static_cast<size_t>(index) % nations.size();
    std::string names = ConfigHelp::getTipStr(firstNationText + nation);
    for (const int type : kind.types)
        names += "\n" + ConfigHelp::getConfigName(type);
    auto& title = row.add(create<Label>(names, 20, "fonts/display.ttf"));
    title.setOutline({38, 64, 20}, 2);
    title.setAlign(Align::Center);
    title.setPosition(90, rowHeight / 2);
    for (size_t i = 0; i < kind.pictures.size(); ++i) {
        auto& picture = row.add(create<Sprite>(pictureOf(nation, kind.pictures[i])));
        picture.setScale(shrunk);
        // Divides by 5 whatever the number of pictures, so stages line up from row to row, and a
        // kind with more than five would run over the edge. A row of 1280 has columns of 220, with
        // centres from 290 to 1170.
        picture.setPosition(180 + (static_cast<float>(i) + 0.5f) * (row.width() - 180) / 5, 70);
    }
}

} // namespace

/// Each kind of building in its stages, for one nation below the other.
std::unique_ptr<Node> buildingsPage(Size size)
{
    auto page = create<Node>();
    page->setSize(size);
    page->add(create<ColorBox>(Color{143, 191, 73, 255}, size)).setPosition(page->area().center());
    auto& list = page->add(create<ListView>());
    list.setName("buildings");
    list.setSize(size);
    list.setPosition(page->area().center());
    list.setRows({.make =
                      [width = size.width](int) {
                          // Takes the width by copy, as it may be called when this function is
                          // done. The size has to be set here, because fillRow() places the
                          // pictures by the row's width.
                          auto row = create<Node>();
                          row->setSize(width, rowHeight);
                          return row;
                      },
                  .fill = fillRow,
                  .length = [](int) { return rowHeight; }},
                 static_cast<int>(kinds().size() * nations.size()));
    return page;
}

} // namespace qv

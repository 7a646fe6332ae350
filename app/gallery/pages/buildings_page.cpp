#include "app/gallery/pages.h"
#include "base/text.h"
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
    const char* name;
    std::vector<std::string> pictures;
};

std::vector<std::string> stagesOf(const char* number)
{
    std::vector<std::string> stages;
    for (int stage = 1; stage <= 5; ++stage)
        stages.push_back(concat("build#", number, "_", stage));
    return stages;
}

const std::vector<Kind>& kinds()
{
    static const std::vector<Kind> all{
        {"main city", {"build#09_1", "build#09_5", "build#09_6"}},
        {"house, wall", {"build#01_1", "build013"}},
        {"woodcutter", stagesOf("02")},
        {"gold mine", stagesOf("03")},
        {"coin store", stagesOf("17")},
        {"wood store", stagesOf("18")},
        {"barracks", stagesOf("04")},
        {"hero altar", {"build#05", "@_hero_1", "@_hero_2", "@_hero_3", "@_hero_5"}},
        {"academy", stagesOf("12")},
        {"battle items", stagesOf("19")},
        {"soldier items", stagesOf("20")},
        {"infirmary", stagesOf("21")},
        {"guards", stagesOf("22")},
        {"archers", stagesOf("23")},
        {"riders", stagesOf("24")},
        {"mages", stagesOf("25")},
        {"drum, shield,\nforge, cage", {"build#26_1", "build#27_1", "build#28_1", "build#29", "build#29_2"}},
        {"guild hall", stagesOf("30")},
    };
    return all;
}

constexpr std::array nations{"human", "elf", "orc"};
constexpr float rowHeight = 250, shrunk = 0.36f;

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
    row.removeChildren();
    const Kind& kind = kinds()[static_cast<size_t>(index) / nations.size()];
    const size_t nation = static_cast<size_t>(index) % nations.size();
    row.add(create<Label>(concat(nations[nation], "\n", kind.name), 20)).setPosition(90, rowHeight / 2);
    for (size_t i = 0; i < kind.pictures.size(); ++i) {
        auto& picture = row.add(create<Sprite>(pictureOf(nation, kind.pictures[i])));
        picture.setScale(shrunk);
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

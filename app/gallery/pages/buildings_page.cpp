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

struct Kind {
    const char* name;
    int number; // last digits of the building's id
    std::array<int, 5> stages;
};

constexpr std::array<int, 5> all{1, 2, 3, 4, 5}, one{1};
constexpr std::array kinds{
    Kind{"main city", 9, {1, 5, 6}}, Kind{"house", 1, one},       Kind{"woodcutter", 2, all},
    Kind{"gold mine", 3, all},       Kind{"coin store", 17, all}, Kind{"wood store", 18, all},
    Kind{"barracks", 4, all},        Kind{"academy", 12, all},    Kind{"battle items", 19, all},
    Kind{"soldier items", 20, all},  Kind{"infirmary", 21, all},  Kind{"guard tower", 22, all},
    Kind{"archers", 23, all},        Kind{"riders", 24, all},     Kind{"mages", 25, all},
    Kind{"drum", 26, one},           Kind{"shield", 27, one},     Kind{"forge", 28, one},
    Kind{"guild hall", 30, all},
};
constexpr std::array nations{"human", "elf", "orc"};
constexpr float rowHeight = 250, shrunk = 0.36f;

void fillRow(Node& row, int index)
{
    row.removeChildren();
    const Kind& kind = kinds[static_cast<size_t>(index) / nations.size()];
    const size_t nation = static_cast<size_t>(index) % nations.size();
    auto& name = row.add(create<Label>(concat(nations[nation], "\n", kind.name), 20));
    name.setPosition(90, rowHeight / 2);
    for (size_t i = 0; i < kind.stages.size() && kind.stages[i]; ++i) {
        const std::string id = std::to_string(1000 + static_cast<int>(nation) * 100 + kind.number).substr(1);
        auto& picture = row.add(
            create<Sprite>(concat("build_", nations[nation], "/build", id, "_", kind.stages[i], ".png")));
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
                 static_cast<int>(kinds.size() * nations.size()));
    return page;
}

} // namespace qv

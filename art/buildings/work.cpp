#include "art/buildings/props.h"

#include "art/items/kit.h"
#include "art/noise.h"
#include "base/text.h"

#include <cmath>

namespace qv
{

namespace
{

// What moves on a building while it works. 0, 0, 0 is the place that the tables give it.

/// Two swords meet above the yard.
void drill(Scene& s, float moment)
{
    const float apart = std::abs(1 - 2 * moment);
    for (const int side : {-1, 1})
        s.group(Place(0, 0, 1).turn(-45).tilt(-35), [&] { // leaning back, the blades catch the sky
            const Place hand(side * (0.24 + 0.14 * apart), side * 0.04, 0);
            items::sword(s, Place(hand).lean(side * (38 * apart - 42)), 0.8, items::silver, gold);
        });
    if (apart > 0.3f)
        return;
    for (int i = 0; i < 7; ++i)
        s.group(Place(0.1, 0.1, 1.3).turn(-45).lean(static_cast<float>(i) * 51), [&] {
            s.limb({0, 0, 0.12 + apart * 0.6}, {0, 0, 0.26 + apart * 0.6}, 0.035f, 0.012f,
                   glow(rgb(0xFFE27A)));
        });
}

/// Bubbles rise, swell and burst.
void brew(Scene& s, float moment, Color color)
{
    constexpr int count = 5;
    for (int i = 0; i < count; ++i) {
        const float age = std::fmod(moment + static_cast<float>(i) / count, 1.0f);
        const float aside = (hashed(i, 3) - 0.5f) * 0.7f + 0.07f * std::sin(age * 9);
        s.ball({aside, -aside, 0.5f + age * 1.3f}, 0.03f + 0.11f * std::sin(age * age * 3.1f),
               smooth(color, 0.9f));
    }
}

Camera onBuilding()
{
    Camera camera = cityCamera();
    camera.shadow = 0;
    return camera;
}

void addWork(Book& book, const std::string& name, const std::function<void(Scene&, float moment)>& pose)
{
    std::vector<Clip> stages; // all alike
    for (int stage = 1; stage <= 5; ++stage)
        stages.push_back({concat("Level0", stage), 8, 0.11f, {}});
    for (const char* nation : {"_r", "_jl", "_s"})
        book.add(concat("anim_qv_", name, nation),
                 FigureRecipe{onBuilding(), stages,
                              [pose](Scene& s, const std::string&, float moment) { pose(s, moment); }});
}

const Chapter work([](Book& book) {
    addWork(book, "by", drill);
    addWork(book, "zdj", [](Scene& s, float moment) { brew(s, moment, rgb(0xC05CF0)); });
    addWork(book, "bhj", [](Scene& s, float moment) { brew(s, moment, rgb(0x6FD84A)); });
    book.add(
        "human_famuchang_juzi",
        FigureRecipe{onBuilding(), {{"saw", 4, 0.06f, {}}}, [](Scene& s, const std::string&, float moment) {
                         sawBench(s, {0, 0, -0.76}, moment); // down on the yard
                     }});
});

} // namespace

} // namespace qv

/*
 * Adds five blades to the book: four swords of one shape, told apart by the materials in makes,
 * and a shorter blade built part by part.
 */
#include "art/items/kit.h"

#include <array>

namespace qv::items
{

namespace
{

/// From worn to precious.
struct Make {
    Material blade, hilt;
};
const std::array<Make, 4> makes{{{metal(rgb(0xA08A78)), iron},
                                 {silver, bronze},
                                 {metal(rgb(0xA8C8F0)), gold},
                                 {metal(rgb(0xFFE08A)), metal(rgb(0xD2452F))}}};

const Chapter equipment([](Book& book) {
    // Index 0 becomes 123001 and index 3 becomes 123004. A fifth make would take the name 123005,
    // which the blade below already has.
    for (size_t i = 0; i < makes.size(); ++i)
        addItem(book, std::to_string(123001 + i), [i](Scene& s) {
            const auto& [blade, hilt] = makes[i];
            sword(s, Place(-0.3, 0, -0.3).lean(45), 1.1, blade, hilt);
            // Placed outside the sword's group, so in scene coordinates: 0.03 left of and below
            // the guard's place, and in front of it.
            if (i >= 2) // the finer ones have a stone
                s.ball({-0.33, 0.08, -0.33}, {0.09, 0.05, 0.09}, gem(i == 2 ? rgb(0x3FA2F2) : rgb(0xFF3050)));
        });
    addItem(book, "123005", [](Scene& s) {
        s.group(Place(-0.1, 0, -0.1).lean(45), [&] {
            s.block({0, 0, 0}, {0.24, 0.06, 0.72}, {0.02f, 0.02f}, makes[0].blade);
            s.box({0, 0, -0.06}, {0.42, 0.11, 0.08}, bronze).round(0.03f);
            s.limb({0, 0, -0.08}, {0, 0, -0.34}, 0.055f, 0.05f, leather);
            s.ball({0, 0, -0.38}, 0.075f, bronze);
        });
    });
});

} // namespace

} // namespace qv::items

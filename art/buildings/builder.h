#pragma once

#include "art/book.h"
#include "art/buildings/style.h"

#include <array>

namespace qv
{

/// On a circle, `angle` degrees from x towards y.
Vec around(double radius, double angle, double height = 0);
/// The same place, turned so that what faces y looks outward.
Place outward(double radius, double angle, double height = 0);
/// For signs: what faces y looks at the viewer, and a little towards the sun.
Place facing(Vec at);
/// A curved thing that ends in a tip: from `from` it sets out towards `bend` and arrives at `tip`.
void horn(Scene& s, Vec from, Vec bend, Vec tip, double radius, const Material& material);

/// Builds the parts of which all buildings are put together, in the shape that their nation gives them and
/// of what their stage can afford: people have gables and battlements, elves pointed arches and bells, orcs
/// vaults of hide over ribs. What hangs on a wall faces y; `Place` turns it to another one.
class Builder
{
public:
    Builder(Scene& scene, Nation nation, int stage = 4);

    Scene& s;
    const Nation nation;
    const int stage;
    Style style;

    template <class T>
    const T& pick(const T& human, const T& elf, const T& orc) const
    {
        return nation == Nation::Human ? human : nation == Nation::Elf ? elf : orc;
    }

    /// The colour of this kind's roofs, from the stage on that has tiles.
    void dye(uint32_t human, uint32_t elf, uint32_t orc);
    /// What `add` builds around 0, 0, 0 stands at `at`, the smaller the earlier the stage.
    void grown(const Place& at, const std::function<void()>& add);

    // Houses, see walls.cpp and roofs.cpp.

    struct House {
        double wide = 1.7, deep = 1.9, high = 1.1; // of the walls, along x, y and z
        double roof = 0.95;                        // its height; the gable faces y
        double upper = 0;                          // the height of a second floor
        bool open = false;                         // without a door
        bool strong = false;
    };
    void house(const Place& at, const House& house);
    /// One floor with its corner posts.
    void walls(Vec at, Vec size, bool strong = false);
    /// One round floor with windows.
    void drum(Vec at, double radius, double high, bool strong = false);
    /// One floor with a flat top and battlements.
    void fort(Vec at, Vec size);
    /// The same, round.
    void turret(Vec at, double radius, double high);
    /// Round, with a pointed roof.
    void tower(Vec at, double radius, double high);
    /// Thick, with battlements, from one point to another.
    void rampart(Vec from, Vec to, double high, double thick = 0.3);
    void merlon(const Place& at, double size = 1);
    void pillar(Vec at, double radius, double high);
    void chimney(Vec at, double high, double wide = 0.36);

    /// Covers a rectangle, with its ridge along y; `size.z` is its own height.
    void roof(Vec at, Vec size);
    /// The same on four posts that are `high`.
    void shed(const Place& at, Vec size, double high);
    /// The pointed roof of something round.
    void cap(Vec at, double radius, double high);
    void dome(Vec at, double radius);
    /// The tip of a roof.
    void finial(Vec at, double size = 1);

    // What hangs on them and stands beside them, see fittings.cpp.

    void door(const Place& at, double width = 0.52, double height = 0.8);
    void window(const Place& at, double width = 0.36, double height = 0.44);
    /// Hangs down from `at`.
    void banner(const Place& at, double height = 0.7);
    void flag(Vec at, double height = 0.9);
    /// Four of them turn in the wind, around `at`.
    void sails(const Place& at, double length);
    /// Stands on the ground and gives light.
    void lamp(Vec at, double height = 0.7);

private:
    void gableEnd(Vec at, double height, int end);
};

} // namespace qv

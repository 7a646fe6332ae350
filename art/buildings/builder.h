#pragma once

#include "art/book.h"

#include <array>

namespace qv
{

enum class Nation { Human, Elf, Orc };
inline constexpr Nation allNations[] = {Nation::Human, Nation::Elf, Nation::Orc};

/// What a nation builds with.
struct Style {
    Material wall, stone, beam, roof, ridge, door, trim, cloth, light, paving;
};

/// Builds the parts of which all buildings are put together, each in the shape
/// that its nation gives it: people have gables and round towers, elves bells
/// and spires of ivory, orcs tents of hide with crossed poles. What hangs on a
/// wall faces y; `Place` turns it to another one.
class Builder
{
public:
    Builder(Scene& scene, Nation nation);

    Scene& s;
    const Nation nation;
    Style style;

    template <class T>
    const T& pick(const T& human, const T& elf, const T& orc) const
    {
        return nation == Nation::Human ? human : nation == Nation::Elf ? elf : orc;
    }

    /// The paved ground of a building, for a footprint of so many tiles.
    void yard(double tiles);

    struct House {
        double wide = 1.7, deep = 1.9, high = 1.1; // of the walls, along x, y and z
        double roof = 0.95;                        // its height
        bool open = false;                         // without door and windows
        bool stone = false;                        // for soldiers and gold
    };
    void house(const Place& at, const House& house);
    /// Covers a rectangle; `size.z` is its own height.
    void roof(Vec at, Vec size);
    void tower(Vec at, double radius, double high);
    /// The pointed roof of something round.
    void cap(Vec at, double radius, double high);
    /// A round hall, twice its radius wide.
    void rotunda(Vec at, double radius, double high, double roof);
    /// Thick, with battlements, from one point to another.
    void rampart(Vec from, Vec to, double high, double thick = 0.3);
    void pillar(Vec at, double radius, double high);
    void chimney(Vec at, double high);

    void door(const Place& at, double width = 0.46, double height = 0.8);
    void window(const Place& at, double width = 0.34, double height = 0.42);
    /// Hangs down from `at`.
    void banner(const Place& at, double height = 0.7);
    /// A striped cloth over a door or a counter.
    void awning(const Place& at, double width, double depth = 0.45);
    void flag(Vec at, double height = 0.9);
    /// Four of them turn in the wind, around `at`.
    void sails(const Place& at, double length);
    /// Stands on the ground and gives light.
    void lamp(Vec at, double height = 0.7);

private:
    void humanHouse(const House& house);
    void elfHouse(const House& house);
    void orcHouse(const House& house);
    void slabs(Vec at, Vec size, double eaves, const Material& cover);
    void tusk(Vec from, Vec out, double size);
};

/// One picture for each nation, in the folders "build_human" and so on; `name`
/// is told which.
void addForNations(Book& book, const std::function<std::string(int nation)>& name, const Camera& camera,
                   const std::function<void(Builder&)>& build);
/// What the building store shows: "build002_icon.png", "build102_icon.png", "build202_icon.png".
void addIcon(Book& book, int number, const std::function<void(Builder&)>& build);
/// "build_human/build002_5.png", "build_elf/build102_5.png",
/// "build_orc/build202_5.png": the last digits of the building's id, and its
/// stage.
void addBuilding(Book& book, int number, double tiles, const std::vector<int>& stages,
                 const std::function<void(Builder&, int stage)>& build);
/// What addBuilding() calls it.
std::string pictureOf(Nation nation, int number, int stage);

} // namespace qv

#pragma once

#include "art/buildings/builder.h"

namespace qv
{

/// What stands in a landscape, from back to front: most of it is what other chapters have made, seen from the
/// side. `foot` is a place of the drawing, `unit` the size of a tile there.
class Inhabitants
{
public:
    explicit Inhabitants(const Book& book) : book_(book) {}

    /// By its number and stage, see buildings/README.md.
    void building(Nation nation, int number, int stage, Point foot, float unit);
    /// The kind that grows in this nation's land.
    void tree(Nation nation, Point foot, float unit);
    /// "Hero003"; with a `turn` above 0 it looks to the right.
    void figure(const std::string& name, Point foot, float unit, float turn);
    /// Seen from the front: x runs to the right, y towards the viewer.
    void thing(std::function<void(Scene&)> build, Point foot, float unit);

    const std::vector<Recipe>& all() const { return all_; }

private:
    const Book& book_;
    std::vector<Recipe> all_;
};

} // namespace qv

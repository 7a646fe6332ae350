#pragma once

#include "art/book.h"
#include "art/figures/beasts.h"

namespace qv
{

/// Somebody of the game, with all pictures that show it.
struct Unit {
    std::string name; // "Soldier001"
    Look look;
    /// For what is no lone person.
    Build build = nullptr;
    float scale = 1;
    Vec face;        // the middle of its portrait
    float width = 0; // how much of it the portrait shows
};

/// Humans, elves and orcs, each by their numbers.
std::vector<Unit> soldiersOfNations();
/// At a moment of a clip, on 0, 0, 0.
void stand(Scene& s, const Unit& unit, const std::string& clip, float moment);
/// What it is known by: the head of a person, all of a beast or machine. About 1 high, around 0, 0, 0.
void likeness(Scene& s, const Unit& unit);

/// Its figure, its head and its large picture.
void addSoldier(Book& book, const Unit& unit);
/// "Hero001" also has a large figure for the screens of heroes and a statue for the city.
void addHero(Book& book, const Unit& unit);
void addFigure(Book& book, const Unit& unit, const Camera& camera, const std::vector<Clip>& clips);
/// For screens that show one figure in large; `unit` as in `Camera`.
Camera showCamera(float unit);
/// A portrait that players choose for themselves, before a ground of this colour.
void addHead(Book& book, const std::string& name, const Look& look, Color ground);

} // namespace qv

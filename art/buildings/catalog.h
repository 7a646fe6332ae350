#pragma once

#include "art/buildings/builder.h"
#include "art/nature/daylight.h"

namespace qv
{

// Puts buildings into the book, by the names that README.md explains.

using BuildingRecipe = std::function<void(Builder&)>;
inline constexpr std::array allStages{1, 2, 3, 4, 5};

/// "build002", "build102", "build202".
std::string nameOf(Nation nation, int number);
/// "build_elf/build102_5.png".
std::string pictureOf(Nation nation, int number, int stage);

/// In the nation's folder, such as "build_human". `name` is without its ending.
void addPicture(Book& book, Nation nation, const std::string& name, const Camera& camera, int stage,
                const BuildingRecipe& build);
/// The same for each nation.
void addForNations(Book& book, const std::function<std::string(Nation)>& name, const Camera& camera,
                   int stage, const BuildingRecipe& build);
/// What the building store shows: "build002_icon.png".
void addIcon(Book& book, int number, int stage, const BuildingRecipe& build);
/// Five stages for each nation, and the icon.
void addGrowing(Book& book, int number, double tiles, const BuildingRecipe& build);
/// For what is never upgraded: only picture 1, which looks like this stage.
void addFinished(Book& book, int number, double tiles, int stage, const BuildingRecipe& build);

} // namespace qv

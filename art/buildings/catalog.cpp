/*
 * Turns building recipes into entries of the book, with the folder, file name, camera and stage
 * that each kind of picture needs. The chapters call the add functions, which store recipes
 * without drawing anything. Folders are looked up by the value of the nation, so their order has
 * to match it.
 */
#include "art/buildings/catalog.h"

#include "base/text.h"

namespace qv
{

namespace
{

std::string folderOf(Nation nation)
{
    static constexpr std::array folders{"build_human/", "build_elf/", "build_orc/"};
    return folders[static_cast<size_t>(nation)];
}

Recipe recipeOf(const Camera& camera, Nation nation, int stage, const BuildingRecipe& build)
{
    // Copies all it needs, as it runs after this call has returned. Each run makes a new Builder,
    // so a recipe that changes the style leaves no trace in the next picture.
    return {camera, [=](Scene& s) {
                Builder builder(s, nation, stage);
                build(builder);
            }};
}

} // namespace

std::string nameOf(Nation nation, int number)
{
    // The added 1000 keeps the leading zeros and substr drops its 1: number 4 gives build004 for
    // the first nation and build204 for the third. Numbers from 100 on would run into the next
    // nation's.
    return concat("build", std::to_string(1000 + static_cast<int>(nation) * 100 + number).substr(1));
}

std::string pictureOf(Nation nation, int number, int stage)
{
    return concat(folderOf(nation), nameOf(nation, number), "_", stage, ".png");
}

void addPicture(Book& book, Nation nation, const std::string& name, const Camera& camera, int stage,
                const BuildingRecipe& build)
{
    book.add(folderOf(nation) + name + ".png", recipeOf(camera, nation, stage, build));
}

void addForNations(Book& book, const std::function<std::string(Nation)>& name, const Camera& camera,
                   int stage, const BuildingRecipe& build)
{
    for (const Nation nation : allNations)
        addPicture(book, nation, name(nation), camera, stage, build);
}

void addIcon(Book& book, int number, int stage, const BuildingRecipe& build)
{
    Camera camera = itemCamera({100, 100});
    camera.turn = 45; // where its sign looks
    camera.exposure = 1.2f;
    for (const Nation nation : allNations)
        book.add("new_build_icon", nameOf(nation, number) + "_icon.png",
                 recipeOf(camera, nation, stage, build));
}

void addGrowing(Book& book, int number, double tiles, const BuildingRecipe& build)
{
    for (const Nation nation : allNations)
        for (const int stage : allStages)
            book.add(pictureOf(nation, number, stage),
                     recipeOf(inDaylight(plotCamera(tiles)), nation, stage, build));
    addIcon(book, number, 3, build);
}

void addFinished(Book& book, int number, double tiles, int stage, const BuildingRecipe& build)
{
    // The file name ends in _1 whatever stage is drawn, since there is just one picture.
    for (const Nation nation : allNations)
        book.add(pictureOf(nation, number, 1), recipeOf(inDaylight(plotCamera(tiles)), nation, stage, build));
    addIcon(book, number, stage, build);
}

} // namespace qv

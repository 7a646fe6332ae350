/*
 * Turns wishes for buildings, trees, figures and free models into recipes seen from the side, and
 * appends each to one list, so the order of the calls is the order from back to front. The kinds
 * share one camera helper and differ in elevation, turn and shadow.
 */
#include "art/scenes/inhabitants.h"

#include "art/buildings/catalog.h"
#include "art/nature/trees.h"

namespace qv
{

namespace
{

// The outline grows with the scale, but slowly: a unit of 90 gives 1.7, a unit of 45 gives 1.2.
Camera sideCamera(float unit, float elevation, float turn, float shadow)
{
    return {.turn = turn,
            .elevation = elevation,
            .unit = unit,
            .outline = unit / 90 + 0.7f,
            .shadow = shadow,
            .sun = {-0.42, 0.72, 0.55},
            .exposure = 1.12f};
}

} // namespace

void Inhabitants::building(Nation nation, int number, int stage, Point foot, float unit)
{
    const std::string picture = pictureOf(nation, number, stage);
    all_.push_back(book_.recipe(picture, picture).standing(sideCamera(unit, 17, 45, 0.2f), foot));
}

void Inhabitants::tree(Nation nation, Point foot, float unit)
{
    const Recipe one({}, [nation](Scene& s) {
        if (nation == Nation::Orc) {
            deadTree(s, {0, 0, 0});
            boulder(s, {0.35, 0.2, 0}, 0.25);
        } else {
            leafTree(s, {0, 0, 0}, 1.5, nation == Nation::Elf ? rgb(0x8ED08A) : rgb(0x7DBB45));
        }
    });
    // The place adds to the turn, so trees that stand apart show different sides of the same
    // model.
    all_.push_back(one.standing(sideCamera(unit, 14, 45 + foot.x, 0.25f), foot));
}

void Inhabitants::figure(const std::string& name, Point foot, float unit, float turn)
{
    Camera camera = sideCamera(unit, 9, turn, 0.34f);
    camera.sun = {-0.25, 0.6, 0.8}; // on the face
    camera.backlight = 1;
    all_.push_back(book_.recipe("hs/" + name, name + "_stop_0.png").standing(camera, foot));
}

void Inhabitants::thing(std::function<void(Scene&)> build, Point foot, float unit)
{
    all_.push_back(Recipe({}, std::move(build)).standing(sideCamera(unit, 12, 90, 0.3f), foot));
}

} // namespace qv

/*
 * Turns a `Unit` into the pictures that show it: battle figures, icons, portraits, large figures
 * and statues. Standing figures go through `stand`, which calls `build` if there is one and
 * otherwise poses a person by the look. Where a picture needs other proportions, a copy of the
 * unit is changed first; the recipes made here then keep copies of their own, so later changes
 * don't reach them.
 */
#include "art/figures/unit.h"

#include "art/figures/fighter.h"
#include "art/figures/wardrobe.h"
#include "art/nature/daylight.h"

namespace qv
{

namespace
{

const Clip stands{"stop", 4, 0.25f, {}};

/// Without weapons, which would hide the face.
void showFace(Scene& s, const Unit& unit)
{
    Unit plain = unit;
    plain.look.right = plain.look.left = nullptr;
    if (plain.build)
        return stand(s, plain, "portrait", 0);
    // Persons get this one pose and the usual stance, so how they stand in battle does not change
    // their portrait.
    Pose pose;
    pose.arms[0] = pose.arms[1] = -12;
    pose.turn = -8;
    pose.look = 14;
    pose.cocked = -3;
    plain.look.stance = Stance::Usual;
    person(s, plain.look, pose);
}

/// `shown` is the width of the picture in the measures of the head, which is 0.4 wide.
Camera headCamera(const Unit& unit, Size size, float shown)
{
    const Look& l = unit.look;
    // `face` and `width` are in the measures of `build`, which `stand` enlarges by `scale`, so
    // they must be enlarged alike. `shown` plays no part here.
    if (unit.build)
        return portraitCamera(size, unit.face * unit.scale, unit.width * unit.scale);
    // Cut by the face, so that all are equally large: a tall hat loses its tip.
    const float head = l.head * l.size;
    return portraitCamera(size, {0.03, 0, faceHeight(l) + 0.07 * shown * head}, shown * head);
}

Recipe head(const Unit& unit, Size size, float shown = 0.66f)
{
    return {headCamera(unit, size, shown), [unit](Scene& s) { showFace(s, unit); }};
}

Recipe whole(const Unit& unit, Size size)
{
    Camera camera = itemCamera(size);
    camera.turn = 30;
    camera.backlight = 1;
    camera.elevation = 12;
    camera.outline = 3;
    camera.sun = {-0.25, 0.6, 0.85};
    return {camera, [unit](Scene& s) { stand(s, unit, "stop", 0); }};
}

Camera statueCamera() { return asLayer(cityCamera()); }

/// Where the altar has its pedestal, seen from the place that the table "action" gives a statue.
Place onPedestal() { return Place(0.163, -0.163, -1.263).turn(28).scale(2.1f); }

void statue(Scene& s, const Unit& unit, int stage)
{
    // Indexed by stage, so there must be an entry for each `lv_` clip of `addHero`.
    const Material made[] = {rock(rgb(0xA9A29E)).withSize(0.5f),
                             smooth(rgb(0xE9E2D6), 0.5f),
                             metal(rgb(0xB5713A)),
                             metal(rgb(0xAEB9C6)),
                             metal(rgb(0xF2B632)),
                             metal(rgb(0xFFC93A))};
    const Material& material = made[stage];
    s.cone({0, 0, 0}, 0.3f, 0.27f, 0.09f, smooth(rgb(0xB9B3B0), 0.2f)).round(0.02f);
    if (stage > 0)
        s.cone({0, 0, 0.08}, 0.25f, 0.23f, 0.08f, material).round(0.02f);
    if (stage > 2)
        s.ring({0, 0, 0.05}, 0.29f, 0.022f, material);
    if (stage > 4)
        for (int i = 0; i < 8; ++i)
            s.group(Place(0, 0, 0.05).turn(45.0f * static_cast<float>(i)), [&] {
                s.ball({0.31, 0, 0}, 0.03f, glow(unit.look.light));
            });
    // The second step ends at 0.08 + 0.08 = 0.16 and carries the figure; at stage 0 the lower one
    // does, at 0.09. The figure also grows with the stage, from 0.68 to 0.78.
    s.group(Place(0, 0, stage > 0 ? 0.16 : 0.09).scale(0.68f + 0.02f * static_cast<float>(stage)),
            [&] { s.cast(material, [&] { stand(s, unit, "stop", 0); }); });
}

} // namespace

void stand(Scene& s, const Unit& unit, const std::string& clip, float moment)
{
    // `scale` acts on builds only; a person's size comes from the look.
    if (unit.build)
        s.group(Place(0, 0, 0).scale(unit.scale), [&] { unit.build(s, unit.look, clip, moment); });
    else
        person(s, unit.look, poseOf(unit.look, clip, moment));
}

void likeness(Scene& s, const Unit& unit)
{
    if (!unit.build) {
        Look look = unit.look; // without a body, long hair would hang in the air
        look.hairdo = look.hairdo == longHair ? shortHair : look.hairdo == longFringe ? fringe : look.hairdo;
        look.beard = look.beard == longBeard ? fullBeard : look.beard;
        return s.group(Place(0, 0, -0.46).scale(2.05f), [&] { headOf(s, look); });
    }
    const bool machine = unit.width > 1.3f; // long and low, and known from its side
    const bool flies = hasWings(unit.build);
    // `build` is called here without `unit.scale`, so a unit's size in battle does not show in its
    // likeness. The balloon is asked for first, so its 0.8 holds whether or not it counts as
    // winged.
    const float scale = unit.build == balloon ? 0.8f : flies ? 1.25f : 1.1f;
    s.group(Place(0, 0,
                  flies     ? -1.05
                  : machine ? -0.45
                            : -0.72)
                .turn(machine ? -34 : -22)
                .scale(scale),
            [&] { unit.build(s, unit.look, flies ? "stop" : "portrait", 0); });
}

Camera showCamera(float unit)
{
    // The outline grows with `unit` and so keeps its share of the figure: 215 gives about 1.65.
    return {.turn = 26,
            .elevation = 8,
            .unit = unit,
            .outline = unit / 130,
            .shadow = 0.3f,
            .sun = {-0.14, 0.62, 0.8},
            .exposure = 1.12f,
            .backlight = 1};
}

void addFigure(Book& book, const Unit& unit, const Camera& camera, const std::vector<Clip>& clips)
{
    book.add(unit.name, FigureRecipe{camera, clips, [unit](Scene& s, const std::string& clip, float moment) {
                                         stand(s, unit, clip, moment);
                                     }});
}

void addSoldier(Book& book, const Unit& plain)
{
    Unit unit = plain;
    unit.look.held = 1.2f; // in a crowd the weapon tells the kind
    unit.look.reach = 1.15f;
    std::vector<Clip> clips = {stands};
    if (unit.name == "Soldier001") // a city in chains shows it walking
        clips.insert(clips.end(), {{"walk", 8, 0.09f, {}}, {"attack", 8, 0.08f, {{4, "hit"}}}});
    addFigure(book, unit, battleCamera(), clips);
    addFighter(book, unit);
    book.add("icon_soldier_head", "icon_soldier_head_" + unit.name + ".png", head(unit, {250, 250}));
    book.add("icon_soldier_big", "icon_" + unit.name + "n.png", whole(unit, {260, 300}));
}

void addHero(Book& book, const Unit& plain)
{
    Unit unit = plain;
    // Meant for the battle figure, the fighter and the icons; the large figure and the statue
    // start again from `plain`.
    unit.look.size *= 1.1f;
    addFigure(book, unit, battleCamera(), {stands});
    addFighter(book, unit);
    book.add("icon_hero_head", "icon_hero_head_" + unit.name + ".png", head(unit, {250, 250}));

    // The last three characters are the number: "Hero002" gives "002" and the avatar 40002. A name
    // shorter than that would make `substr` throw.
    const std::string number = unit.name.substr(unit.name.size() - 3);
    const bool boss = !unit.name.starts_with("Hero");
    book.add("icon_avatar", "icon_avatar_" + (boss ? "41001" : "40" + number) + ".png",
             head(unit, {320, 320}, 0.9f));
    // A boss, which is anyone whose name does not begin with "Hero", gets no large figure and no
    // statue.
    if (boss)
        return;
    Unit large = plain;
    large.name = number == "001" ? "zhs" : unit.name + "_lihui";
    addFigure(book, large, showCamera(215), {{"stop", 6, 0.24f, {}}});

    // With each stage the statue gets nobler.
    std::vector<Clip> stages;
    // `statue` gets its stage from the last character, 0 for "lv_1" and 5 for "lv_6", so these
    // names must end in a single digit from 1 up.
    for (const char* stage : {"lv_1", "lv_2", "lv_3", "lv_4", "lv_5", "lv_6"})
        stages.push_back({stage, 1, 1, {}});
    book.add(unit.name + "_dx",
             FigureRecipe{statueCamera(), stages, [plain](Scene& s, const std::string& stage, float) {
                              s.group(onPedestal(), [&] { statue(s, plain, stage.back() - '1'); });
                          }});
}

void addHead(Book& book, const std::string& name, const Look& look, Color ground)
{
    // `{name, look}` leaves `build` null, so this is always drawn as a person.
    book.add("head", name + ".png",
             {headCamera({name, look}, {100, 100}, 0.62f),
              [look](Scene& s) {
                  showFace(s, {"", look});
              },
              [ground](Drawing& d) {
                  // Has to match the 100 by 100 given to the camera, or the ground would not fit
                  // the picture.
                  const Rect all{0, 0, 100, 100};
                  d.fill(box(all, 12), Brush::round({42, 36}, 80,
                                                    {mix(ground, rgb(0xFFFFFF), 0.45f), ground,
                                                     mix(ground, rgb(0x1A1020), 0.45f)}));
              }});
}

} // namespace qv

// What every battle shows: things that fly, what they do where they land, dust and ruin.

#include "art/effects/layer.h"

namespace qv
{

namespace
{

using namespace shapes;
using namespace palettes;

// Objects in one file are made from top to bottom, so these are ready before any chapter below.
const Material iron = metal(rgb(0x9AA8BA)), shaft = wood(rgb(0xC08A50));

/// It points along x, and 0, 0, 0 is the middle of its picture.
Recipe missile(Size size, float unit, std::function<void(Scene&)> build)
{
    // Seen level from the side, x runs across the picture. `unit` turns lengths into picture
    // measure: at 30 the spear, from -0.92 to 0.97, takes about 57 of its 64.
    const Camera fromTheSide{.turn = 90,
                             .elevation = 0,
                             .unit = unit,
                             .size = size,
                             .outline = 1.2f,
                             .shadow = 0,
                             .exposure = 1.2f};
    return {fromTheSide, std::move(build)};
}

// The head grows with the shaft: a thickness of 0.055 gives it a radius of 0.143, and 0.08 gives
// 0.208. It starts at 0.5 while the shaft goes on to 0.6, so no gap opens between them.
void dart(Scene& s, float thick, const Material& head, Color feather)
{
    s.limb({-0.85, 0, 0}, {0.6, 0, 0}, thick, thick, shaft);
    s.group(Place(0.5, 0, 0).lean(90), [&] { s.cone({0, 0, 0}, thick * 2.6f, 0, 0.45, head); });
    for (const float side : {-1.0f, 1.0f})
        s.plate({0, 0, 0}, {{-0.45f, 0}, {-0.68f, 0.17f * side}, {-0.95f, 0.17f * side}, {-0.8f, 0}}, 0.04,
                0.01, smooth(feather));
}

// The blade begins at 0.42, before the shaft ends at 0.5. The red binding stops just there and is
// thicker than the shaft, 0.065 against 0.04, or the wood would hide it.
void spear(Scene& s)
{
    s.limb({-0.92, 0, 0}, {0.5, 0, 0}, 0.04, 0.04, shaft);
    s.plate({0, 0, 0}, {{0.42f, 0}, {0.58f, 0.13f}, {0.97f, 0}, {0.58f, -0.13f}}, 0.06, 0.05, iron);
    s.limb({0.3, 0, 0}, {0.42, 0, 0}, 0.065, 0.065, cloth(rgb(0xD23B2A)));
}

// It flies along x, so the burning end trails: the ball reaches back to -0.47, the collar pokes
// out behind it, and the spark follows at -0.78.
void bomb(Scene& s)
{
    s.ball({0.15, 0, 0}, 0.62, smooth(rgb(0x3A3C4E), 0.8f));
    s.limb({-0.4, 0, 0}, {-0.52, 0, 0}, 0.2, 0.2, metal(rgb(0xF2B632)));
    s.ball({-0.78, 0, 0.1}, 0.17, glow(rgb(0xFFB030)));
}

void boulder(Scene& s)
{
    // Ball and tilted box lie off centre to opposite sides, which keeps the lump uneven.
    s.melt(0.1f, [&] {
        s.ball({0.1, 0, 0}, {0.75, 0.7, 0.68}, rock(rgb(0xA89C90)));
        s.box({-0.2, 0, -0.5}, {1, 1, 1.05}, rock(rgb(0x9A8E84))).lean(24).round(0.2f);
    });
}

const Chapter missiles([](Book& book) {
    const std::string sheet = "fight_skill";
    // Captures by value, because the scene function runs after `arrow` has returned.
    const auto arrow = [](float thick, Material head, Color feather) {
        return [=](Scene& s) { dart(s, thick, head, feather); };
    };
    book.add(sheet, "soldierjian.png", missile({44, 14}, 20, arrow(0.055f, iron, rgb(0xFFFFFF))));
    book.add(sheet, "herojian.png",
             missile({60, 18}, 28, arrow(0.055f, metal(rgb(0xFFD24A)), rgb(0x7CF0C0))));
    book.add(sheet, "bolt.png", missile({68, 22}, 32, arrow(0.08f, iron, rgb(0x8E5BD0))));
    book.add(sheet, "fight_skill_stt023.png",
             missile({76, 22}, 36, arrow(0.05f, glow(rgb(0xB8FFE8)), rgb(0x58E8C0))));
    book.add(sheet, "mao.png", missile({64, 14}, 30, spear));
    book.add(sheet, "bomb.png", missile({30, 24}, 13, bomb));
    book.add(sheet, "boulder.png", missile({36, 36}, 16, boulder));
    // A flat drawing instead of a scene; the emblem of 48 leaves 4 free on each side of the 56.
    book.add(sheet, "fight_skill_def_add.png", {{56, 56}, [](Drawing& d) {
                                                    cast(d, "checked-shield", {4, 4, 48, 48}, alloys::ice);
                                                }});
});

const Chapter blows([](Book& book) {
    EffectSheet sheet(book, "fight_skill");
    // in flight
    sheet.add("stt083", 0.3, {Layer(comet, volt, 20)});
    // Turns count whole rounds, so 0.25 lays the flames on their side, to trail in flight.
    sheet.add("orb_fire", 0.3, {Layer(flames, fire, 17).turned(0.25f).at(8, 0)});
    sheet.add("orb_moon", 0.3, {Layer(comet, ice, 13), Layer(swirl, steel, 13).bold(1.6f)});
    sheet.add("orb_curse", 0.3, {Layer(comet, shadow, 13), Layer(crackle, poison, 13).bold(1.4f)});
    sheet.add("orb_heal", 0.3, {Layer(comet, life, 10), Layer(glints, holy, 12).turned(0.25f).at(-6, 0)});
    sheet.add("sttwuqi", {{"Maneuver", 0.3, {Layer(swirl, steel, 34).bold(1.8f)}}});

    // where they land
    const Layer flash = Layer(burst, fire, 17).during(0.15f, 1);
    sheet.add("hit_slash", 0.3, {Layer(slash, steel, 27).turned(-0.04f), flash});
    sheet.add("hit_cleave", 0.3,
              {Layer(slash, steel, 36).turned(0.06f).bold(1.1f), Layer(sparks, holy, 30).bold(1.3f)});
    sheet.add("hit_thrust", 0.3, {Layer(thrust, steel, 28), Layer(burst, holy, 15).during(0.1f, 0.9f)});
    sheet.add("hit_arrow", 0.25, {Layer(burst, holy, 15), Layer(sparks, steel, 20).bold(1.3f)});
    sheet.add("hit_smash", 0.4, {Layer(puffs, dust, 34).at(0, -18), Layer(burst, fire, 27).during(0, 0.7f)});
    // Three parallel cuts, each 9 across and 4 along from the next; the middle one is the largest,
    // 25 against 22.
    sheet.add("hit_claw", 0.3,
              {Layer(slash, blood, 22).at(-9, 4).bold(0.8f), Layer(slash, blood, 25).bold(0.8f),
               Layer(slash, blood, 22).at(9, -4).bold(0.8f)});
    // The windows, not the order in the list, set the sequence: fire from the start, smoke from
    // 0.25, both until 0.75, then smoke alone.
    sheet.add("hit_bomb", 0.45,
              {Layer(explosion, smoke, 27).at(0, -8).during(0.25f, 1),
               Layer(explosion, fire, 30).at(0, -14).during(0, 0.75f)});
    sheet.add("hit_boulder", 0.45, {Layer(puffs, dust, 42).at(0, -18), Layer(rubble, stone, 40).at(0, -14)});
    sheet.add("hit_fire", 0.35, {Layer(explosion, fire, 21).at(0, -8)});
    sheet.add("hit_moon", 0.35, {Layer(ring, ice, 23).bold(1.5f), Layer(burst, ice, 18)});
    sheet.add("hit_curse", 0.35, {Layer(swirl, shadow, 23).bold(1.6f).once(2)});
    sheet.add("hit_heal", 0.5, {Layer(crosses, life, 18).once()});
    sheet.add("stt084", 0.35, {Layer(ring, volt, 32), Layer(burst, volt, 27)});
    sheet.add("hit_critical", 0.35, {Layer(sparks, holy, 52), Layer(burst, fire, 40)});
    sheet.add("fall_dust", 0.45, {Layer(puffs, dust, 30)});
});

const Chapter ruins([](Book& book) {
    EffectSheet own(book);
    own.add("anim_qv_fight_dust", 0.5,
            {Layer(puffs, dust, 44), Layer(rubble, stone, 44).turned(0.1f).at(-8, 0)});
    // Smoke begins at 0.15 and fire ends at 0.5, so one passes into the other; dust and rubble
    // have no window of their own.
    own.add("anim_qv_jianzhu_destroy", 0.8,
            {Layer(explosion, smoke, 62).during(0.15f, 1), Layer(explosion, fire, 60).during(0, 0.5f),
             Layer(puffs, dust, 88), Layer(rubble, stone, 92).bold(0.8f)});
    // Two named clips: an explosion to begin with, then flames of nearly the same size, 34 and 30,
    // to go on with.
    own.add("fs_huoyan", {{"begin", 0.3, {Layer(explosion, fire, 34)}},
                          {"loop", 0.6, {Layer(bubbles, smoke, 24).at(0, 44), Layer(flames, fire, 30)}}});
    // One figure in two palettes; a change of its size or flatness belongs in both.
    own.add("whirl", {{"yellow", 0.5, {Layer(seal, holy, 66).flat(0.55f)}},
                      {"green", 0.5, {Layer(seal, life, 66).flat(0.55f)}}});
});

} // namespace

} // namespace qv

// Small figures that any battle may show: statuses on units, and what fills the area of a skill.

#include "art/effects/layer.h"

namespace qv
{

namespace
{

using namespace shapes;
using namespace palettes;
using enum Motion;

// The small shapes climb from their own place. Turned by this they sink from it instead, so the
// place given with `at` is where the fall begins, not where it ends.
constexpr float falling = 0.5f; // half a turn

/// Their place is the health bar, unless the game moves them. Signs that may show together stand apart.
void addStatuses(EffectSheet& sheet)
{
    sheet.add("dizziness", 0.5, {Layer(orbit, holy, 28).at(0, 0)});
    // Unlike its neighbours this one names its movement, so the number and the layers sit one
    // level deeper.
    sheet.add("poisoning",
              {{"gape",
                0.7,
                {Layer(bubbles, poison, 17).at(0, -26), Layer("death-skull", alloys::jade, 17).at(0, 14)}}});
    sheet.add("stt085", 0.5, {Layer(flames, fire, 13).at(0, -36)});
    // A drop is thick at its leading end and thins out behind, so the half turn lets it fall with
    // the heavy end first.
    sheet.add("anim_bleed", 0.6, {Layer(drops, blood, 30).turned(falling).at(0, -44)});
    sheet.add("stt118", 0.7, {Layer(crosses, life, 17).at(0, -36)});
    sheet.add("skl015", 0.5, {Layer(thorns, steel, 54).flat(0.5f).at(0, 4)});
    sheet.add("stt104", 0.5, {Layer("cracked-shield", alloys::amethyst, 19).at(0, 14)});
    sheet.add("stt069", 0.5, {Layer(chevrons, fire, 13).at(19, 58)});
    sheet.add("anim_plus", 0.6, {Layer("crossed-swords", alloys::ember, 44, Rise).at(0, 100)});
    sheet.add("anim_decline", 0.6, {Layer(chevrons, shadow, 22).turned(falling).at(38, 34)});
    sheet.add("anim_Reduce", 0.4, {Layer("broken-shield", alloys::steel, 40).at(0, 26)});
    sheet.add("anim_smash", 0.6, {Layer(burst, steel, 24), Layer("broken-shield", alloys::ember, 24, Pop)});
    sheet.add("animqvB_chaofeng", 0.4, {Layer("bull-horns", alloys::ember, 22).at(0, 14)});
    // Three tones of its own, but the rim is borrowed from `rose`: a change of that palette's rim
    // shows here too.
    sheet.add("anim_Charm", 0.4,
              {Layer("hearts", {rgb(0xFFE8F4), rgb(0xFF78C4), rgb(0xD0288C), rose.rim}, 38).at(0, 24)});
    sheet.add("stt318", 0.4, {Layer("wingfoot", alloys::gold, 38).at(-40, -14)});
    // Shares the column at -40 with stt318 and stands 44 above it. Move or enlarge one only with
    // an eye on the other.
    sheet.add("anim_retard", 2.4, {Layer("snowflake-2", alloys::ice, 42, Pop).at(-40, 30)});
    sheet.add("stt101", 0.5, {Layer(thorns, ice, 30).flat().at(0, 22).bold(1.3f)});
    sheet.add("stt330", 0.5, {Layer("fire-ring", alloys::ember, 22).at(0, 14)});
    sheet.add("stt333", 0.4, {Layer("magic-shield", alloys::gold, 22).at(0, 14)});
    sheet.add("stt066", 0.7, {Layer(glints, volt, 20).at(0, -44)});
    // The counterpart of stt066 with the same shape and size. Glints travel 1.6 times their size,
    // here 32: those climb from -44 to -12, these sink from 10 to -22.
    sheet.add("stt067", 0.7, {Layer(glints, holy, 20).turned(falling).at(0, 10)});
    sheet.add("starfall", 0.5,
              {Layer(sleet, volt, 26).bold(2).at(0, -24), Layer("staryu", alloys::ice, 20).at(0, 14)});
    sheet.add("wild_rage", 0.5,
              {Layer(flames, blood, 30).at(0, 120), Layer("bear-head", alloys::bone, 56).at(0, 150)});
    sheet.add("stt068", 0.5, {Layer(rays, ice, 26).bold(1.4f).at(0, -30)});
    sheet.add("stt114", 0.6, {Layer(flames, shadow, 16).at(0, -50).once(2)});
    sheet.add("stt113", 0.5, {Layer(burst, blood, 40).at(0, -60)});
    sheet.add("stt113_1", 0.6,
              {Layer(swirl, shadow, 26).bold(1.5f).once(2), Layer("evil-wings", alloys::amethyst, 28, Pop)});
    // A bolt is three times as high as its size, here 78, so it comes down from about -92 and
    // strikes at -170, far below the health bar.
    sheet.add("stt329", 0.4, {Layer(bolt, holy, 26).at(0, -170)});
    sheet.add("stt110", 0.6, {Layer(ring, blood, 32).flat().at(0, -66)});
    sheet.add("stt111", 0.6, {Layer(bubbles, blood, 22).at(0, -46).once()});

    // of scrolls; the first four are placed at the feet
    sheet.add("anim_qv_zl_cure", 0.6,
              {Layer(ring, life, 42).flat().at(-10, -25), Layer(glints, holy, 30).at(-10, 0).once()});
    sheet.add("anim_qv_zl_Fpoint", 0.7, {Layer(crosses, life, 17).at(0, 22).once()});
    sheet.add("anim_qv_xr_xhd", 0.5, {Layer(swirl, shadow, 42).flat(0.55f).bold(1.4f)});
    // The fall is 1.6 times 30, so the drops start 50 above the feet and vanish about 2 above
    // them.
    sheet.add("anim_qv_xr_xhp", 0.7, {Layer(drops, shadow, 30).turned(falling).at(0, 50)});
    sheet.add("anim_qv_kb_buff", 0.5, {Layer(crackle, blood, 36).bold(1.5f).at(0, -36)});
    sheet.add("anim_qv_sx_hy", 0.6, {Layer(drops, blood, 17).at(0, -34).once()});
}

/// Their place is the ground.
void addBits(EffectSheet& sheet)
{
    // In this list each shape that loops has `once`, and each that comes and goes, such as spikes,
    // puffs or ring, does without: those already play from beginning to end while t runs from 0 to
    // 1. Keep to that when a bit gets another shape.
    sheet.add("bit_fire", 0.45, {Layer(flames, fire, 22).once(1.5f)});
    sheet.add("bit_ice", 0.45, {Layer(spikes, ice, 24)});
    sheet.add("bit_light", 0.45, {Layer(column, holy, 18)});
    sheet.add("bit_life", 0.5, {Layer(crosses, life, 24).at(0, 10).once()});
    sheet.add("bit_rock", 0.45, {Layer(spikes, stone, 28).bold(1.25f), Layer(puffs, dust, 26)});
    sheet.add("bit_dust", 0.45, {Layer(puffs, dust, 32)});
    sheet.add("bit_rage", 0.45, {Layer(chevrons, blood, 22).at(0, 14).once()});
    sheet.add("bit_blood", 0.45, {Layer(drops, blood, 26).turned(falling).at(0, 56).once()});
    // The mirror image of bit_rage. The tips lie 11 to 42 from the foot of the shape, so from 14
    // they climb from 25 to 56, and turned, from 64, they sink from 53 to 22: nearly the same band
    // above the ground.
    sheet.add("bit_gloom", 0.45, {Layer(chevrons, shadow, 22).turned(falling).at(0, 64).once()});
    sheet.add("bit_poison", 0.5, {Layer(bubbles, poison, 26).once()});
    sheet.add("bit_volt", 0.3, {Layer(crackle, volt, 28).bold(1.4f).at(0, 22).once()});
    sheet.add("bit_spark", 0.4, {Layer(sparks, fire, 34).bold(1.3f).at(0, 22)});
    sheet.add("bit_charm", 0.5, {Layer(glints, rose, 24).at(0, 14).once()});
    sheet.add("bit_wind", 0.4, {Layer(swirl, wind, 28).flat(0.5f).bold(1.3f).at(0, 16).once(2)});
    sheet.add("bit_splash", 0.45, {Layer(ring, ice, 26).flat().bold(1.4f), Layer(bubbles, ice, 20).once()});
}

/// Around a hero while he casts, and on those whom a skill heals.
void addCasting(EffectSheet& sheet)
{
    sheet.add("stt073", 1, {Layer(glints, holy, 54).at(0, 16).once(2)});
    sheet.add("stt077", 1.1, {Layer(seal, holy, 78).flat().once(3)});
    // From 60 the crosses climb another 90, 1.6 times their size, to about 150.
    sheet.add("skl023", 0.6, {Layer(crosses, life, 56).at(0, 60).once()});
    sheet.add("stt006", 0.5, {Layer(ring, life, 70).flat().bold(1.5f)});
}

// Nothing refers to this object by name; its construction at program start is what hands the
// function to `Chapter`. The file must therefore be linked in as it is, since a linker may drop it
// from a static library.
const Chapter marks([](Book& book) {
    // All three helpers fill this one sheet by reference, so their names end up side by side in
    // it.
    EffectSheet sheet(book, "effect/marks");
    addStatuses(sheet);
    addBits(sheet);
    addCasting(sheet);
});

} // namespace

} // namespace qv

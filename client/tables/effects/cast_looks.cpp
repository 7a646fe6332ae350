/*
 * Describes what a cast looks like: a name, a colour with its effect, a small extra figure and a
 * list of parts with place, time and movement. Simple looks list their parts directly, while
 * others have a function that composes them from the caster's place, side and random source. The
 * looks of heroes and scrolls are joined into one table at the first request and then stay
 * unchanged. A caller finds a look by name and asks it for its parts.
 */
#include "client/tables/effects/cast_looks.h"

#include "base/random.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace qv
{

namespace
{

using Parts = std::vector<EffectPart>;
using enum EffectPart::On;

// Distances to the far edge are measured against this width, so it has to match the coordinates in
// CastPlace.
constexpr float fieldWidth = 1280;

// A colour and the effect that goes with it. Two elements may share an effect, as gloom and pink
// do, and then differ by colour alone.
constexpr Element gold{{255, 214, 80}, "effect/light"};
constexpr Element flame{{255, 120, 40}, "effect/fire"};
constexpr Element frost{{130, 215, 255}, "effect/ice"};
constexpr Element sea{{60, 150, 255}, "effect/water"};
constexpr Element leaf{{110, 255, 160}, "effect/stars"};
constexpr Element venom{{190, 110, 255}, "effect/swamp"};
constexpr Element gloom{{150, 90, 235}, "effect/shadow"};
constexpr Element crimson{{255, 70, 70}, "effect/roar"};
constexpr Element pink{{255, 130, 205}, "effect/shadow"};
constexpr Element earth{{255, 170, 70}, "effect/earth"};
constexpr Element spark{{170, 180, 255}, "effect/thunder"};
constexpr Element silver{{235, 242, 255}, "effect/storm"};

// Attackers face the right edge and the others the left one, with 80 kept free. An attacker at 200
// and a defender at 1080 both get 1000. Close to the far edge the result is negative, so callers
// have to bound it.
float widthAhead(const CastPlace& place) { return (place.isAttacker ? fieldWidth - place.x : place.x) - 80; }

/// One bolt after another, up to the far edge.
Parts rowOfBolts(const CastPlace& place)
{
    // For an attacker at 200 this is 1280 - 200 - 180 = 900, which gives nine bolts at 130 to 930,
    // a tenth of a second apart. If the way is too short for a bolt, the opening figure remains
    // alone.
    const float way = place.isAttacker ? fieldWidth - place.x - 180 : place.x + 200;
    Parts parts{{.figure = "stt015", .at = {22, 45}, .z = 1}};
    for (int i = 1; i <= std::lround(way / 100); ++i)
        parts.push_back({"skl012a", {100 * static_cast<float>(i) + 30, 0}, 0.1 * i});
    return parts;
}

// Sends 40 arrows from above to random points ahead, with a hit figure where each lands. They
// start 0.025 seconds apart, so the last leaves after 1 second, lands at 1.3 and is gone at 1.43.
Parts rainOfArrows(const CastPlace& place)
{
    // The arrow glides for the first time and then stays stuck for the second; its life is the sum
    // of both.
    constexpr double flight = 0.3, sticks = 0.13;
    constexpr float halfArrow = 38;
    // Draws a whole number. The upper bound is lifted to the lower one because widthAhead can fall
    // below 100 near the far edge, which would turn the range round.
    const auto between = [&](float low, float high) {
        return static_cast<float>(place.random.whole(std::lround(low), std::lround(std::max(low, high))));
    };
    Parts parts;
    for (int i = 1; i <= 40; ++i) {
        // The braces fix the order of the draws, x before y. Adding or moving a draw changes the
        // rest of the rain for the same random sequence.
        const Point to{between(100, widthAhead(place)), between(10, 90) - 45};
        // Starts at height 600 while targets lie between -35 and 45, so the distance divided by
        // below cannot be 0.
        const Point from{200 + between(-50, 50), 600}, way = to - from;
        const float scale = between(80, 130) / 100;
        // Half the arrow's length along its flight. Taking it off the start makes the tip, not the
        // middle, arrive at the target. For a way of (450, -600), 750 long, and scale 1 it is
        // (22.8, -30.4).
        const Point tip = way * (halfArrow * scale / from.distance(to));
        // The angle comes from the negated height, so a falling arrow has a positive rotation:
        // straight down would be 90.
        parts.push_back({.figure = "fight_skill_stt023.png",
                         .at = from - tip,
                         .after = 0.025 * i,
                         .scale = scale,
                         .rotation = std::atan2(-way.y, way.x) * 180 / std::numbers::pi_v<float>,
                         .lasts = flight + sticks,
                         .glides = {{way, flight}}});
        // Appears when the glide ends. Small arrows still get a hit figure of full size.
        parts.push_back({"stt023_2", to, 0.025 * i + flight, std::max(scale, 1.0f)});
    }
    return parts;
}

// One row of a hand-set layout, before the shift that the functions below add. The poison clouds
// leave the frame at 0 and draw their delays instead.
struct Spot {
    float x, y, scale;
    int frame = 0; // of 24 in a second
};

Parts poisonClouds(const CastPlace& place)
{
    constexpr Spot spots[] = {{-57.9f, -129.1f, 1}, {74.7f, -125.1f, 1},  {10.9f, -104, 0.7f},
                              {-53.8f, -55.8f, 1},  {61, -48.6f, 1},      {3, -15.8f, 0.8f},
                              {-62.9f, 16.3f, 1},   {61, 19, 0.7f},       {6, 52.3f, 0.7f},
                              {-49.8f, 91, 0.7f},   {53.1f, 108.8f, 0.7f}};
    // One delay for each spot, 0 to 0.2 seconds in steps of 0.02.
    std::vector<double> delays;
    for (size_t i = 0; i < std::size(spots); ++i)
        delays.push_back(0.02 * static_cast<double>(i));
    Parts parts;
    for (const Spot& spot : spots) {
        // Draws without putting back: the clouds rise in random order but at even steps, and no
        // two share a delay. The list has as many delays as there are spots, so it cannot run
        // empty early.
        const auto drawn = delays.begin() + place.random.whole(0, std::ssize(delays) - 1);
        // The lower a cloud, the higher its z, so it covers those behind it: -129.1 gives 129 and
        // 108.8 gives -108.
        parts.push_back({.figure = "skl022",
                         .at = {spot.x, spot.y - 90},
                         .after = *drawn,
                         .scale = spot.scale,
                         .z = -static_cast<int>(spot.y)});
        // Has to follow the use of the delay above, since erasing makes the iterator invalid.
        delays.erase(drawn);
    }
    return parts;
}

// Drops a shard for each row of the layout and breaks it in two figures, one of them on the
// ground. The rows are not sorted by time; their order sets which shard lies on top.
Parts hailOfShards(const CastPlace&)
{
    constexpr Spot spots[] = {
        {52.2f, 72, 1, 1},          {16, 68.3f, 0.8f, 5},       {-38.2f, 55.2f, 1.2f, 2},
        {48.4f, 1.4f, 1.4f, 4},     {52.2f, 72, 1, 6},          {16, 68.3f, 0.8f, 10},
        {-38.2f, 55.2f, 1.2f, 7},   {63, 47.6f, 0.5f, 12},      {23.2f, 18.6f, 1, 12},
        {-18.5f, -50.9f, 1.2f, 11}, {52.2f, 72, 1, 13},         {-38.2f, 55.2f, 1.2f, 14},
        {63, 47.6f, 0.5f, 19},      {-18.5f, -50.9f, 1.2f, 18}, {52.5f, -63.6f, 0.9f, 17},
        {-62.1f, -71.6f, 0.8f, 16}, {52.2f, 72, 1, 13}};
    constexpr double fall = 0.6;
    Parts parts;
    int z = 0;
    for (const auto& [x, y, scale, frame] : spots) {
        // Frame 12 means a start at 0.5 seconds and a burst at 1.1, after the fall of 0.6.
        const double after = frame / 24.0;
        // The glide of (340, -625) slopes at about 61 degrees, which the rotation of 60 nearly
        // follows. A change of one calls for the other.
        parts.push_back({.figure = "stt080",
                         .at = {x - 370, y + 580},
                         .after = after,
                         .scale = 0.75f * scale,
                         .z = ++z,
                         .rotation = 60,
                         .lasts = fall,
                         .glides = {{{340, -625}, fall}}});
        // Shares the z of its shard, so bursts overlap in the same order as the shards did.
        parts.push_back({"stt081", {x, y - 90}, after + fall, 0.75f * scale, 1, z});
        parts.push_back({"stt081_1", {x, y - 90}, after + fall, scale, 1, z, ground});
    }
    return parts;
}

Parts threeHammers(const CastPlace&)
{
    struct Strike {
        Point at;
        double after;
    };
    Parts parts;
    for (const auto& [at, after] :
         {Strike{{80, -130}, 0.2}, Strike{{140, 70}, 0.4}, Strike{{200, -30}, 0.8}}) {
        // The blow lands on the level of the units, while the flash that follows 0.05 seconds
        // later covers the screen and shakes it, at 0.25, 0.45 and 0.85 seconds.
        parts.push_back({.figure = "stt039", .at = at, .after = after, .scale = 2, .on = units});
        parts.push_back({.figure = "stt071", .after = after + 0.05, .on = screen, .shake = 4});
    }
    return parts;
}

/// Stags gallop over all who stand there.
Parts herd(const CastPlace&)
{
    constexpr Point starts[] = {{-210, 62}, {-250, 20}, {-190, -26}, {-270, -70},
                                {-320, 48}, {-330, -8}, {-350, -54}};
    // The life of a stag, 0.66 seconds, is the sum of its three glides: 0.08 to appear, 0.5 to run
    // and 0.08 to go. Change them together, or it vanishes early or stands still at the end.
    constexpr double appears = 0.08, runs = 0.5;
    // Stags start at half size. The first glide doubles that to full size and the last halves it
    // again, as the scale of a glide is a factor on the current one.
    constexpr float small = 0.5f;
    Parts parts{{"stampede", {120, 0}}};
    // The three glides add up to 530, so a stag that starts at -210 ends at 320.
    for (const Point start : starts)
        parts.push_back(
            {.figure = "stag",
             .at = start,
             .scale = small,
             .on = units,
             .lasts = 2 * appears + runs,
             .glides = {{{50, 0}, appears, 1 / small}, {{430, 0}, runs}, {{50, 0}, appears, small}}});
    return parts;
}

/// Five waves roll over the field, and all end together.
Parts tide(const CastPlace& place)
{
    // The ground figure and the waves share this end, about 1.57 seconds after the start.
    constexpr double end = 47.0 / 30;
    Parts parts{{.figure = "fs_sj_s2d_40306", .at = {0, 19}, .on = ground, .lasts = end}};
    for (int row = 0; row < 5; ++row) {
        // A wave that starts later gets less time for the same way and so rolls faster: the fifth
        // has about 1.17 seconds.
        const double after = 0.1 * row;
        // Squash times scale is 1, which widens the wave without making it larger in the other
        // direction. The glide ends at widthAhead, as the wave starts at 50, and is kept from
        // running backwards when there is no room.
        parts.push_back({.figure = "fs_sj_s2_40306",
                         .at = {50, -115 + 67 * static_cast<float>(row)},
                         .after = after,
                         .scale = 1.8f,
                         .squash = 1 / 1.8f,
                         .on = units,
                         .lasts = end - after,
                         .glides = {{{std::max(0.0f, widthAhead(place) - 50), 0}, end - after}}});
    }
    return parts;
}

// Looks found by the name of a skill or figure. Where a composing function is given, the list of
// parts is left empty, because allParts would not read it.
std::vector<CastLook> ofHeroes()
{
    // When a part glides, its life has to cover the glides. For skl011 they take 0.5 + 1.2 + 0.5 =
    // 2.2 seconds, and the factor 1 / 0.9 brings its scale of 0.9 to full size.
    return {
        {"skl011",
         silver,
         "bit_light",
         {{.figure = "skl011",
           .at = {100, -20},
           .after = 1.2,
           .scale = 0.9f,
           .lasts = 2.2,
           .glides = {{{100, 0}, 0.5, 1 / 0.9f}, {{}, 1.2}, {{-100, 0}, 0.5}}}}},
        {"skl012", gold, "bit_volt", {}, rowOfBolts},
        {"skl019",
         silver,
         "",
         {{.figure = "stt025", .at = {30, 175}, .lasts = 3},
          {.figure = "stt025_1", .at = {62, 125}, .lasts = 3},
          {.figure = "stt025", .at = {30, 75}, .lasts = 3}}},
        {"skl020", leaf, "", {}, rainOfArrows},
        {"skl022", venom, "bit_poison", {}, poisonClouds},
        {"skl024", gold, "bit_light", {{"skl024"}}},
        {"skl028", crimson, "bit_rage", {{"skl028", {180, 80}}}},
        {"skl029", flame, "", {{"skl029", {0, 50}, 0, 0.65f}}},
        {"skl030", silver, "", {{"skl030", {220, 60}}}},
        {"skl034", leaf, "bit_life", {{"skl034", {0, 30}}}},
        {"skl035", leaf, "bit_wind", {{.figure = "skl035", .at = {150, 5}, .on = caster}}},
        {"skl043",
         gloom,
         "",
         {{.figure = "skl043", .at = {130, 150}, .after = 0.21, .z = 1, .rotation = -45},
          {.figure = "skl043", .at = {230, 0}, .after = 0.06, .z = 2},
          {.figure = "skl043", .at = {130, -150}, .after = 0.3375, .z = 3, .rotation = 53}}},
        {"skl045",
         pink,
         "bit_charm",
         {{.figure = "skl045", .at = {0, 450}, .after = 0.6, .z = 1},
          {.figure = "skl045", .at = {0, 300}, .after = 0.225, .z = 2},
          {.figure = "skl045", .at = {0, 150}, .after = 0.15, .z = 3},
          {.figure = "skl045", .z = 4}}},
        {"sklBenNiaoZhiJiao", earth, "bit_dust", {}, herd},
        {"sklLieDiJiGuang", flame, "", {{"skl036", {0, -10}}, {.figure = "stt341", .on = ground}}},
        {"sklbaofengxue",
         frost,
         "bit_ice",
         {{.figure = "stt078", .at = {11, -8}, .scale = 1.1f},
          {.figure = "stt078", .at = {11, -8}, .scale = 1.1f, .rounds = 2}}},
        {"sklfenghuangchongji",
         flame,
         "bit_spark",
         {{"skl032", {205, 20}, 0, 2}, {.figure = "stt331", .at = {205, 20}, .on = ground}}},
        {"skllieyanfengbao", flame, "bit_fire", {{"skl033", {}, 0, 2}}},
        {"sklshuangdongzhihuan", frost, "", {}, hailOfShards},
        {"sklyanlong",
         flame,
         "bit_fire",
         {{.figure = "stt342", .at = {100, 40}, .scale = 2, .speed = 0.4f},
          {.figure = "stt342_1", .at = {100, 40}, .after = 0.8, .scale = 1.2f, .speed = 2.5f, .lasts = 2.2}}},
        {"stt029",
         flame,
         "bit_spark",
         {{"stt029", {20, 10}},
          {.figure = "stt030", .at = {20, 2}, .scale = 0.55f, .squash = 0.35f / 0.55f, .on = ground}}},
        {"stt039", spark, "bit_volt", {}, threeHammers},
        {"xkhaixiao", sea, "bit_splash", {}, tide},
        {"fs_sj_s2_40101", leaf, "bit_wind", {{"fs_sj_s2_40101", {0, 50}}}},

        // These have no figure of their own: only their area shows.
        {.name = "sklActiveBoss", .element = crimson, .bit = "bit_rock", .hold = 1},
        {.name = "skl_niuqichongtian", .element = earth, .bit = "bit_rage", .hold = 1},
        {.name = "sklkuangbaozn", .element = crimson, .bit = "bit_fire", .hold = 1},
        {.name = "szshouhu", .element = gold, .bit = "bit_life", .hold = 1},
        {"skljianrenfb", silver, "bit_wind"},
        {"hsqianjun", silver, "bit_dust"},
        {"zjjianta", earth, "bit_rock"},
        {"range1", silver},

        {"herojian", gold, "", {{.figure = "herojian.png", .lasts = 1}}},
        {"mao", earth, "", {{.figure = "mao.png", .lasts = 1}}},
        {"soldierjian", silver, "", {{.figure = "soldierjian.png", .lasts = 1}}},
    };
}

// Looks of thrown scrolls. Most have a figure for the strike and a second one that marks the area;
// a z of -1 puts such a mark beneath the rest.
std::vector<CastLook> ofScrolls()
{
    // A scroll is felt half a second after it was thrown; what strikes waits for that.
    constexpr double strikes = 0.4;
    // The delay of 0.4 goes to what hits. For ItemDiZhenJuanZhou the floor shows at once and the
    // strike follows, while for ItemLuoLeiJuanZhou both wait.
    return {
        {"ItemDiZhenJuanZhou",
         earth,
         "bit_rock",
         {{.figure = "dizhenjuanzhou", .after = strikes, .shake = 5},
          {.figure = "dizhenjuanzhou_floor", .z = -1, .on = area}}},
        {"ItemDianJiJuanZhou", spark, "bit_volt", {{"dianjijuanzhou", {}, strikes}}},
        {"ItemKuangBaoJuanZhou",
         crimson,
         "bit_rage",
         {{.figure = "anim_qv_kb_dg", .squash = 0.9f, .shake = 2},
          {.figure = "anim_qv_kb_dig", .squash = 0.9f, .z = -1, .on = area}}},
        {"ItemLongJuanFengJuanZhou",
         silver,
         "bit_wind",
         {{"anim_ljf_wind"}, {.figure = "anim_ljf_floor", .z = -1, .on = area}}},
        {"ItemLuoLeiJuanZhou",
         spark,
         "bit_spark",
         {{.figure = "luoleijuanzhou", .after = strikes, .shake = 3},
          {.figure = "luoleijuanzhou_floor", .after = strikes, .z = -1, .on = area}}},
        {"ItemQXShiXueJuanZhou",
         crimson,
         "bit_blood",
         {{"anim_qv_sx_Tlight"}, {.figure = "anim_qv_sx_fight", .on = area}}},
        {"ItemXuRuoJuanZhou",
         gloom,
         "bit_gloom",
         {{"xuruojuanzhou"}, {.figure = "xuruojuanzhou_floor", .on = area}}},
        {"ItemZhiLiaoJuanZhou", leaf, "bit_life", {{.figure = "anim_qv_zl_dig", .on = area}}},
    };
}

} // namespace

// The function wins over the fixed list. With a random composer two calls give different parts, so
// call it once for a cast and keep the result.
std::vector<EffectPart> CastLook::allParts(const CastPlace& place) const
{
    return compose ? compose(place) : parts;
}

std::span<const CastLook> castLooks()
{
    // Built at the first call and kept until the program ends. Nothing changes the vector
    // afterwards, so spans and pointers into it stay valid.
    static const std::vector<CastLook> all = [] {
        std::vector<CastLook> looks = ofHeroes();
        std::ranges::move(ofScrolls(), std::back_inserter(looks));
        return looks;
    }();
    return all;
}

// Needs the exact name and gives nullptr if there is none. The result points into the shared
// table, so the caller must not delete it.
const CastLook* findCastLook(std::string_view name)
{
    const std::span<const CastLook> all = castLooks();
    const auto found = std::ranges::find(all, name, &CastLook::name);
    return found == all.end() ? nullptr : &*found;
}

} // namespace qv

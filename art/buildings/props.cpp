#include "art/buildings/props.h"

#include "art/items/kit.h"
#include "art/noise.h"

#include <numbers>

namespace qv
{

namespace
{

const Material boards = plank(rgb(0xA8673A)).withSize(0.5f), cut = smooth(rgb(0xE7BE84)),
               iron = metal(rgb(0x6F7785)), straw = fur(rgb(0xE6C25C)), rope = smooth(rgb(0xCFAE76));

void log(Scene& s, Vec from, Vec to, double radius)
{
    const Vec way = normal(to - from) * 0.012f;
    s.limb(from, to, radius, radius, bark);
    s.limb(to - way, to + way * (static_cast<float>(radius) / 0.012f + 0.4f), radius * 0.8, radius * 0.78,
           cut);
}

void wheel(Scene& s, const Place& at, double radius, const Material& material)
{
    s.group(at, [&] {
        s.group(Place(0, 0, 0).tilt(90), [&] {
            s.ring({0, 0, 0}, radius, radius * 0.16, material);
            for (const double angle : {0, 60, 120})
                s.limb(around(radius, angle), around(-radius, angle), radius * 0.09, radius * 0.09, material);
            s.ball({0, 0, 0}, radius * 0.22, iron);
        });
    });
}

} // namespace

Vec around(double radius, double angle, double height)
{
    const float a = static_cast<float>(angle) * std::numbers::pi_v<float> / 180;
    return {radius * std::cos(a), radius * std::sin(a), height};
}

void barrel(Scene& s, Vec at, double size)
{
    s.cone(at, 0.12 * size, 0.12 * size, 0.3 * size, boards).round(0.03f);
    for (const double height : {0.07, 0.23})
        s.ring(at + Vec(0, 0, height * size), 0.12 * size, 0.016 * size, iron);
}

void crate(Scene& s, const Place& at, double size)
{
    s.group(at, [&] {
        s.box({0, 0, 0}, {size, size, size}, plank(rgb(0xB5743F)).withSize(0.45f).lying());
        for (const int x : {-1, 1})
            for (const int y : {-1, 1})
                s.box({x * size * 0.46, y * size * 0.46, 0}, {size * 0.16, size * 0.16, size * 1.04}, bark);
    });
}

void sack(Scene& s, Vec at, double size)
{
    s.melt(0.05f, [&] {
        s.ball(at + Vec(0, 0, size * 0.8), {size, size, size * 0.95}, cloth(rgb(0xD9BC8A)));
        s.cone(at + Vec(0, 0, size * 1.6), size * 0.3, size * 0.45, size * 0.35, cloth(rgb(0xD9BC8A)));
    });
    s.ring(at + Vec(0, 0, size * 1.65), size * 0.33, size * 0.08, rope);
}

void logPile(Scene& s, const Place& at, int lowest, int rows, double length)
{
    constexpr double radius = 0.125;
    s.group(at, [&] {
        for (int row = 0; row < rows; ++row)
            for (int i = 0; i < lowest - row; ++i) {
                const double x = (i - (lowest - row - 1) * 0.5) * 2 * radius,
                             z = radius + row * radius * 1.74;
                const double shift = 0.08 * (hashed(i, row, 3) - 0.5);
                log(s, {x, shift - length / 2, z}, {x, shift + length / 2, z},
                    radius * (0.9 + 0.12 * hashed(i, row)));
            }
    });
}

void stumpWithAxe(Scene& s, Vec at)
{
    s.cone(at, 0.2, 0.17, 0.24, bark).round(0.02f);
    s.cone(at + Vec(0, 0, 0.23), 0.15, 0.15, 0.03, cut);
    s.limb(at + Vec(0.0, 0.02, 0.3), at + Vec(0.26, 0.1, 0.62), 0.025, 0.022, wood(rgb(0xC48A50)));
    s.block(at + Vec(-0.02, 0, 0.2), {0.07, 0.2, 0.17}, {0.05f, 0.1f}, steel).turn(20).lean(35);
}

void sawBench(Scene& s, const Place& at, float spin)
{
    s.group(at, [&] {
        s.box({0, 0, 0.28}, {0.42, 0.9, 0.07}, boards);
        for (const int x : {-1, 1})
            for (const int y : {-1, 1})
                s.limb({x * 0.17, y * 0.38, 0}, {x * 0.13, y * 0.36, 0.3}, 0.035, 0.035, bark);
        s.group(Place(0, 0.05, 0.36).lean(90), [&] {
            s.cone({0, 0, -0.012}, 0.25, 0.25, 0.024, steel);
            for (int i = 0; i < 12; ++i)
                s.block(around(0.25, (i + spin) * 30.0, -0.01), {0.07, 0.07, 0.02}, {0.05f, 0.05f}, steel)
                    .turn((static_cast<float>(i) + spin) * 30 + 20);
        });
        log(s, {0.15, -0.4, 0.42}, {0.15, 0.3, 0.42}, 0.08);
    });
}

void crane(Scene& s, const Place& at, double height)
{
    s.group(at, [&] {
        s.box({0, 0, 0}, {0.4, 0.4, 0.09}, boards);
        s.limb({0, 0, 0}, {0, 0, height}, 0.075, 0.06, bark);
        s.limb({0, -0.35, height * 0.86}, {0, 0.8, height * 1.02}, 0.055, 0.045, bark);
        s.limb({0, 0, height * 0.55}, {0, 0.42, height * 0.95}, 0.04, 0.04, bark);
        s.limb({0, 0.75, height}, {0, 0.75, height * 0.52}, 0.016, 0.016, rope);
        s.ball({0, -0.36, height * 0.82}, 0.12, rock(rgb(0x9A938E)));
        log(s, {0.32, 0.75, height * 0.46}, {-0.32, 0.75, height * 0.46}, 0.1);
    });
}

void cart(Scene& s, const Place& at, const Material& load)
{
    s.group(at, [&] {
        s.block({0, 0, 0.14}, {0.36, 0.52, 0.26}, {0.5f, 0.66f}, boards.lying());
        for (const int x : {-1, 1})
            for (const int y : {-1, 1})
                wheel(s, Place(x * 0.22, y * 0.17, 0.11).turn(90), 0.095, iron);
        for (int i = 0; i < 9; ++i)
            s.ball({(i % 3 - 1) * 0.13, (i / 3 - 1) * 0.17, 0.4 + 0.07 * hashed(i, 4) + (i == 4 ? 0.08 : 0)},
                   0.1 + 0.02 * hashed(i, 5), load);
    });
}

void coinHeap(Scene& s, Vec at, double radius)
{
    s.ball(at, {radius, radius, radius * 0.55}, gold);
    const int coins = static_cast<int>(26 + radius * 60);
    for (int i = 0; i < coins; ++i) {
        const double far = std::sqrt(hashed(i, 1, 9)) * 1.08, angle = i * 137.5;
        const double height = radius * 0.55 * std::sqrt(std::max(0.0, 1 - far * far));
        s.cone(at + around(radius * far, angle, height), 0.062, 0.062, 0.022, gold)
            .lean(static_cast<float>(far * 50 + 20 * hashed(i, 2)))
            .turn(static_cast<float>(angle))
            .round(0.006f);
    }
}

void anvil(Scene& s, const Place& at, double size)
{
    s.group(Place(at).scale(static_cast<float>(size)), [&] {
        s.cone({0, 0, 0}, 0.17, 0.15, 0.2, bark);
        s.block({0, 0, 0.2}, {0.2, 0.24, 0.1}, {0.12f, 0.14f}, iron);
        s.block({0, 0, 0.3}, {0.12, 0.16, 0.06}, {0.17f, 0.3f}, iron);
        s.box({0, 0, 0.36}, {0.18, 0.32, 0.09}, iron).round(0.02f);
        s.limb({0, 0.14, 0.41}, {0, 0.32, 0.43}, 0.05, 0.012, iron);
        s.box({0, -0.03, 0.45}, {0.05, 0.2, 0.03}, glow(rgb(0xFF9A3A)));
    });
}

void furnace(Builder& b, const Place& at)
{
    Scene& s = b.s;
    s.group(at, [&] {
        s.block({0, 0, 0}, {0.8, 0.7, 0.75}, {0.62f, 0.55f}, b.style.stone);
        s.block({0, -0.05, 0.73}, {0.6, 0.5, 0.45}, {0.3f, 0.3f}, b.style.stone);
        s.box({0, 0.3, 0.1}, {0.42, 0.12, 0.34}, dark).round(0.05f);
        s.ball({0, 0.34, 0.18}, {0.15, 0.06, 0.1}, glow(rgb(0xFF7A22)));
        s.ball({0.02, 0.36, 0.24}, {0.07, 0.05, 0.09}, glow(rgb(0xFFD04A)));
        b.chimney({0, -0.05, 1.1}, 0.4);
    });
}

void cauldron(Scene& s, Vec at, const Material& brew)
{
    for (const double angle : {20, 140, 260})
        s.limb(at + around(0.2, angle), at + around(0.14, angle, 0.16), 0.035, 0.03, iron);
    s.ball(at + Vec(0, 0, 0.3), {0.25, 0.25, 0.2}, metal(rgb(0x55525E)));
    s.ring(at + Vec(0, 0, 0.42), 0.2, 0.035, metal(rgb(0x55525E)));
    s.cone(at + Vec(0, 0, 0.38), 0.18, 0.18, 0.05, brew);
    for (const auto& [angle, size] : {std::pair{30, 0.06}, {160, 0.045}, {280, 0.05}})
        s.ball(at + around(0.09, angle, 0.45), size, brew);
    for (int i = 0; i < 5; ++i)
        s.ball(at + around(0.13, i * 72.0, 0.04), 0.06, glow(rgb(i & 1 ? 0xFF7A22 : 0xFFB83A)));
}

void potion(Scene& s, Vec at, double size, const Material& brew)
{
    s.ball(at + Vec(0, 0, size * 0.5), size * 0.5, brew);
    s.cone(at + Vec(0, 0, size * 0.85), size * 0.17, size * 0.17, size * 0.4, smooth(rgb(0xD7ECF2), 0.8f));
    s.ring(at + Vec(0, 0, size * 1.22), size * 0.17, size * 0.05, gold);
    s.cone(at + Vec(0, 0, size * 1.2), size * 0.13, size * 0.15, size * 0.2, bark);
    s.ball(at + Vec(size * 0.12, size * 0.36, size * 0.68), size * 0.1, glow(rgb(0xFFFFFF)));
}

void scroll(Scene& s, const Place& at, double size)
{
    const Material paper = cloth(rgb(0xF7E7BE));
    s.group(Place(at).scale(static_cast<float>(size)), [&] {
        s.box({0, 0, 0.08}, {0.62, 0.03, 0.84}, paper);
        for (const double z : {0.06, 0.94}) {
            s.limb({-0.34, 0.03, z}, {0.34, 0.03, z}, 0.075, 0.075, paper);
            for (const int end : {-1, 1})
                s.limb({end * 0.36, 0.03, z}, {end * 0.46, 0.03, z}, 0.05, 0.05, gold);
        }
        s.group(Place(0, 0.03, 0.56).tilt(-90), [&] {
            s.ring({0, 0, 0}, 0.16, 0.025, cloth(rgb(0xB33A8E)));
        });
        s.ball({0, 0.03, 0.56}, {0.07, 0.03, 0.1}, cloth(rgb(0xB33A8E)));
        for (const double z : {0.22, 0.3})
            s.box({0, 0.02, z}, {0.4, 0.02, 0.025}, bark);
    });
}

void crystal(Scene& s, Vec at, double size, const Material& material)
{
    const float wide = static_cast<float>(size * 0.42);
    s.block(at, {wide * 0.6, wide * 0.6, size * 0.55}, {wide, wide}, material).turn(20).round(0.01f);
    s.block(at + Vec(0, 0, size * 0.55), {wide, wide, size * 0.45}, {0.01f, 0.01f}, material)
        .turn(20)
        .round(0.01f);
}

void trough(Scene& s, const Place& at)
{
    s.group(at, [&] {
        s.block({0, 0, 0.08}, {0.6, 0.2, 0.2}, {0.72f, 0.3f}, boards.lying());
        s.box({0, 0, 0.22}, {0.62, 0.22, 0.07}, smooth(rgb(0x5FC3DB), 0.8f));
        for (const int x : {-1, 1})
            s.box({x * 0.24, 0, 0}, {0.08, 0.3, 0.12}, bark);
    });
}

void fence(Builder& b, Vec from, Vec to, double height)
{
    Scene& s = b.s;
    const Vec way = to - from;
    const int posts = std::max(1, static_cast<int>(length(way) / 0.42f));
    for (int i = 0; i <= posts; ++i) {
        const Vec at = from + way * (static_cast<float>(i) / static_cast<float>(posts));
        s.limb(at, at + Vec(0, 0, height), 0.045, 0.04, b.style.beam);
        if (b.nation == Nation::Elf)
            s.ball(at + Vec(0, 0, height + 0.03), 0.055, b.style.trim);
        if (b.nation == Nation::Orc)
            s.cone(at + Vec(0, 0, height), 0.045, 0, 0.13, b.style.trim);
    }
    for (const double part : {0.4, 0.78})
        s.limb(from + Vec(0, 0, height * part), to + Vec(0, 0, height * part), 0.028, 0.028, b.style.beam);
}

void herbBed(Scene& s, const Place& at)
{
    s.group(at, [&] {
        s.box({0, 0, 0}, {0.9, 0.42, 0.12}, boards.lying());
        s.box({0, 0, 0.06}, {0.8, 0.33, 0.09}, rock(rgb(0x6B4A34)).withSize(0.3f));
        static constexpr std::array colors{0x7DBB45u, 0xE9649Cu, 0x9BD25Au, 0xF6D04Eu};
        for (int i = 0; i < 10; ++i) {
            const Vec spot((i % 5 - 2) * 0.16, i / 5 ? 0.08 : -0.08, 0.17);
            s.ball(spot, {0.07, 0.07, 0.08}, leaf(rgb(0x6AA83A)).withSize(0.4f));
            s.ball(spot + Vec(0.01, 0.02, 0.08), 0.035, smooth(rgb(colors[static_cast<size_t>(i) % 4])));
        }
    });
}

void well(Builder& b, Vec at)
{
    Scene& s = b.s;
    s.cone(at, 0.3, 0.28, 0.3, b.style.stone.withSize(0.7f));
    s.ring(at + Vec(0, 0, 0.3), 0.26, 0.05, smooth(rgb(0xC9C2BB)));
    s.cone(at + Vec(0, 0, 0.26), 0.22, 0.22, 0.03, smooth(rgb(0x4FB4D6), 0.9f));
    for (const int side : {-1, 1})
        s.limb(at + Vec(side * 0.27, 0, 0.2), at + Vec(side * 0.27, 0, 0.85), 0.035, 0.035, b.style.beam);
    b.cap(at + Vec(0, 0, 0.8), 0.42, 0.34);
    s.limb(at + Vec(0, 0, 0.8), at + Vec(0, 0, 0.56), 0.012, 0.012, rope);
    s.cone(at + Vec(0, 0, 0.46), 0.06, 0.08, 0.12, boards);
}

void bench(Builder& b, const Place& at)
{
    b.s.group(at, [&] {
        for (const int side : {-1, 1})
            b.s.box({side * 0.24, 0, 0}, {0.08, 0.2, 0.18}, b.style.stone.withSize(0.5f));
        b.s.box({0, 0, 0.17}, {0.66, 0.24, 0.06}, b.style.beam.lying()).round(0.02f);
        b.s.box({0, -0.11, 0.28}, {0.66, 0.05, 0.16}, b.style.beam.lying()).round(0.02f);
    });
}

void signpost(Builder& b, const Place& at)
{
    b.s.group(at, [&] {
        b.s.limb({0, 0, 0}, {0, 0, 0.85}, 0.045, 0.04, b.style.beam);
        b.s.box({0.1, 0.03, 0.58}, {0.46, 0.06, 0.15}, boards.lying()).turn(10).round(0.02f);
        b.s.box({-0.08, 0.03, 0.38}, {0.4, 0.06, 0.14}, boards.lying()).turn(-14).round(0.02f);
        b.s.ball({0, 0, 0.88}, 0.06, b.style.trim);
    });
}

void swordUp(Scene& s, const Place& at, double length, const Material& blade, const Material& hilt)
{
    s.group(Place(at).scale(static_cast<float>(length)), [&] { // its point is at 0, 0, 0
        s.block({0, 0, 0}, {0.02, 0.02, 0.12}, {0.15f, 0.05f}, blade).round(0.01f);
        s.box({0, 0, 0.11}, {0.15, 0.05, 0.53}, blade).round(0.012f);
        s.box({0, 0, 0.11}, {0.035, 0.065, 0.5}, blade);
        s.limb({-0.2, 0, 0.67}, {0.2, 0, 0.67}, 0.045, 0.045, hilt);
        s.limb({0, 0, 0.67}, {0, 0, 0.88}, 0.035, 0.035, bark);
        s.ball({0, 0, 0.93}, 0.06, hilt);
    });
}

void shieldWith(Builder& b, const Place& at, double size)
{
    Scene& s = b.s;
    s.group(Place(at).scale(static_cast<float>(size)), [&] {
        if (b.nation == Nation::Human) {
            s.box({0, 0, 0.35}, {0.8, 0.1, 0.55}, b.style.cloth.withGloss(0.4f)).round(0.06f);
            s.block({0, 0, 0.37}, {0.8, 0.1, 0.42}, {0.08f, 0.1f}, b.style.cloth.withGloss(0.4f)).tilt(180);
            s.box({0, 0.05, 0.82}, {0.84, 0.09, 0.1}, b.style.trim).round(0.03f);
            s.box({0, 0.06, 0.27}, {0.3, 0.06, 0.3}, b.style.trim).lean(45).round(0.02f);
            return;
        }
        s.group(Place(0, 0, 0.45).tilt(90), [&] {
            const float high = b.nation == Nation::Elf ? 1.25f : 1;
            s.ball({0, 0, 0}, {0.42, 0.42 * high, 0.1}, b.style.cloth.withGloss(0.4f));
            if (b.nation == Nation::Orc)
                s.ring({0, 0, 0.02}, 0.4, 0.06, b.style.trim);
        });
        s.ball({0, 0.1, 0.45}, {0.13, 0.06, b.nation == Nation::Elf ? 0.3 : 0.13}, b.style.trim);
    });
}

void weaponRack(Builder& b, const Place& at)
{
    Scene& s = b.s;
    s.group(at, [&] {
        for (const int side : {-1, 1})
            s.limb({side * 0.42, 0, 0}, {side * 0.42, 0, 0.62}, 0.04, 0.04, b.style.beam);
        for (const double z : {0.2, 0.5})
            s.limb({-0.46, 0, z}, {0.46, 0, z}, 0.032, 0.032, b.style.beam);
        for (int i = 0; i < 4; ++i) {
            const double x = -0.3 + 0.2 * i;
            s.limb({x, 0.14, 0}, {x, 0.02, 0.8}, 0.02, 0.02, wood(rgb(0xB5804A)));
            s.block({x, 0, 0.78}, {0.08, 0.03, 0.2}, {0.01f, 0.01f}, steel);
        }
        shieldWith(b, Place(0.1, 0.15, 0.02).tilt(-12), 0.42);
    });
}

void target(Scene& s, const Place& at, double size)
{
    s.group(at, [&] {
        for (const int side : {-1, 1})
            s.limb({side * size * 0.8, -0.1, 0}, {side * size * 0.3, -0.04, size * 2.4}, 0.03, 0.03, bark);
        s.group(Place(0, 0, size * 1.5).tilt(80), [&] {
            static constexpr std::array colors{0xF3E6C6u, 0xD23B2Au, 0xF3E6C6u, 0xD23B2Au};
            for (size_t i = 0; i < colors.size(); ++i)
                s.cone({0, 0, 0.02 * static_cast<double>(i)}, size * (1 - 0.25 * static_cast<double>(i)),
                       size * (1 - 0.25 * static_cast<double>(i)), 0.06, smooth(rgb(colors[i])));
        });
        s.limb({0.05, 0.05, size * 1.55}, {0.14, 0.42, size * 1.75}, 0.015, 0.015, bark);
        s.ball({0.14, 0.42, size * 1.75}, 0.035, smooth(rgb(0xF3E6C6)));
    });
}

void dummy(Scene& s, const Place& at)
{
    s.group(at, [&] {
        s.limb({0, 0, 0}, {0, 0, 0.6}, 0.04, 0.04, bark);
        s.limb({-0.3, 0, 0.5}, {0.3, 0, 0.5}, 0.045, 0.045, straw);
        s.ball({0, 0, 0.46}, {0.13, 0.11, 0.19}, straw);
        s.ball({0, 0, 0.76}, 0.12, cloth(rgb(0xE0C08A)));
        s.ring({0, 0, 0.64}, 0.07, 0.025, cloth(rgb(0xD23B2A)));
        s.ring({0, 0, 0.4}, 0.13, 0.02, rope);
    });
}

void plant(Builder& b, Vec at, double size)
{
    Scene& s = b.s;
    const Material green = leaf(b.pick(rgb(0x79B13C), rgb(0x58B06A), rgb(0x93993A)));
    s.melt(0.08f, [&] {
        s.ball(at + Vec(0, 0, size * 0.6), size, green);
        s.ball(at + Vec(size, size * 0.4, size * 0.4), size * 0.7, green);
        s.ball(at + Vec(-size * 0.3, size * 0.9, size * 0.35), size * 0.6, green);
    });
    if (b.nation == Nation::Orc)
        return;
    for (int i = 0; i < 6; ++i)
        s.ball(at + around(size * 0.85, i * 60.0 + 10, size * (0.8 + 0.5 * hashed(i, 6))), size * 0.17,
               smooth(b.nation == Nation::Elf ? rgb(0xC98BF2) : rgb(0xF6E36A)));
}

void treasureChest(Scene& s, const Material& boards, const Material& bands, float open, double squeezed,
                   double raised)
{
    s.group(Place(0, 0, raised).turn(22), [&] {
        items::chest(s, {boards, bands, bands}, open, squeezed);
        if (open > 0.05f)
            for (const double y : {-0.2, 0.2})
                items::coinHeap(s, {0, y, 0.42}, 0.25, 0.25, 12);
    });
}

} // namespace qv

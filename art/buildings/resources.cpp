/*
 * Draws the buildings that gather or keep wood and gold, and enters their pictures in the Book
 * through the Chapter object at the end. The camp and the mine are drawn whole for each stage. The
 * treasury and the lumber yard are split up: the near wall, the heap of coins and the stored logs
 * are also drawn as pictures of their own, so places must agree between functions. floorOfVault()
 * ties the treasury's parts together, while lumberYard() and storedWood() repeat the same
 * coordinates.
 */
#include "art/buildings/catalog.h"
#include "art/buildings/props.h"
#include "art/buildings/signs.h"
#include "art/buildings/work.h"
#include "art/nature/trees.h"
#include "art/noise.h"
#include "base/text.h"

namespace qv
{

namespace
{

/// A saw and an axe at the edge of a wood.
void lumberCamp(Builder& b)
{
    Scene& s = b.s;
    b.dye(0x3E7C2C, 0xC8761E, 0x8A6A2A);
    if (b.nation == Nation::Elf) {
        birch(s, {-1.4, 0.1, 0}, 2.4, 1);
        leafTree(s, {-1.2, -1.2, 0}, 2.8, rgb(0x3AA060), 2);
    } else {
        pine(s, {-1.4, 0.1, 0}, 2.3, 1);
        b.pick(&pine, &pine, &deadTree)(s, {-1.25, -1.25, 0}, 2.9, 2);
    }
    b.grown({0, -0.95, 0}, [&] {
        // An upper height of 0 means no second storey. From stage 4 the ridge is at about 1 + 0.7
        // + 0.8 = 2.5, which is where the flag stands at stage 5.
        b.house({0, 0, 0},
                {.wide = 1.5, .deep = 1.4, .high = 1, .roof = 0.8, .upper = b.stage >= 4 ? 0.7 : 0});
        if (b.stage == 5)
            b.flag({0, -0.3, 2.5}, 1);
    });
    sawBench(s, sawPlace(b.stage));
    stump(s, {1.5, -0.45, 0}, 0.36);
    // greatAxe() has its blade at the origin, so this is the point where it bites. It shares x and
    // y with the stump, and the two must move together.
    greatAxe(s, Place(1.5, -0.45, 0.45).turn(-40).lean(-38).scale(1.5f));
}

void crag(Scene& s, Vec at, double wide, double high, const Material& stone)
{
    // The top is 42 percent of the foot: a crag 2.1 wide ends about 0.88 across. The turn is drawn
    // from the width, so crags of unlike width need not line up.
    const float top = static_cast<float>(wide * 0.42);
    s.block(at, {wide, wide * 0.9, high}, {top, top}, stone)
        .turn(90 * hashed(static_cast<int>(wide * 100), 5))
        .round(0.14f);
}

void nugget(Scene& s, Vec at, double size)
{
    const float turn = 90 * hashed(static_cast<int>(at.z * 100), static_cast<int>(at.x * 100));
    s.group(Place(at).turn(turn).lean(25).scale(static_cast<float>(size)), [&] {
        s.block({0, 0, 0}, {1.1, 0.95, 0.5}, {0.55f, 0.4f}, gold).round(0.06f);
        // This half widens from 0.6 by 0.5 to the foot of the half above and reaches 0.01 into it,
        // which leaves no seam. The origin is at the widest part, so a nugget set on a rock face
        // is partly sunk in it.
        s.block({0, 0, -0.45}, {0.6, 0.5, 0.46}, {1.1f, 0.95f}, gold).round(0.06f);
    });
}

void mineEntrance(Builder& b)
{
    Scene& s = b.s;
    // wood() makes a new Material, so the whole choice is a temporary; the const reference keeps
    // it alive to the end of the function.
    const Material& frame = b.stage == 5 ? gold : b.stage >= 3 ? b.style.strong : wood(rgb(0xC88A44));
    s.group(mineMouth, [&] {
        s.box({0, -0.35, 0}, {0.95, 0.8, 1.05}, dark).round(0.05f);
        for (const int side : {-1, 1}) {
            s.box({side * 0.56, -0.3, 0}, {0.24, 0.85, 1.1}, frame).round(0.04f);
            s.box({side * 0.26, 0.75, 0.03}, {0.06, 1.7, 0.06}, steel);
        }
        s.box({0, -0.28, 1.02}, {1.55, 0.9, 0.24}, frame.lying()).round(0.05f);
        for (int i = 0; i < 5; ++i)
            s.box({0, 0.2 + i * 0.32, 0}, {0.78, 0.14, 0.05}, bark.lying());
        // The lintel ends at 1.02 + 0.24 = 1.26, and the roof rests there. The skull is for orcs
        // below stage 4, who have no such roof yet.
        if (b.stage >= 4)
            b.roof({0, -0.3, 1.26}, {1.35, 0.7, 0.5});
        else if (b.nation == Nation::Orc)
            hornedSkull(s, Place(0, 0.2, 1.0).scale(0.55f));
    });
}

void hoist(Builder& b, Vec at, double high)
{
    for (const int x : {-1, 1})
        for (const int y : {-1, 1})
            b.s.limb(at + Vec(x * 0.36, y * 0.36, 0), at + Vec(x * 0.12, y * 0.14, high), 0.075, 0.06, bark);
    b.s.box(at + Vec(0, 0, high * 0.5), {0.7, 0.7, 0.1}, plank(rgb(0xD9A35C)));
    wheel(b.s, Place(at + Vec(0, 0, high + 0.1)).turn(-25), 0.46, b.stage == 5 ? gold : b.style.cloth);
}

/// A crag with gold in it.
void mine(Builder& b)
{
    Scene& s = b.s;
    const Material stone = rock(b.pick(rgb(0x9690A0), rgb(0x8EA4AC), rgb(0xA87458))).withSize(1.3f);
    const double high = 1.35 + 0.25 * b.stage;
    crag(s, {-0.6, -0.8, 0}, 2.1, high, stone);
    crag(s, {0.5, -0.75, 0}, 1.5, high * 0.66, stone);
    crag(s, {-1.35, 0.05, 0}, 1.0, high * 0.55, stone);
    crag(s, {0.72, 0.05, 0}, 0.8, 0.6, stone);
    // Most heights follow `high`, so the gold rises with the crags. Stage 1 uses the first 3
    // entries and stage 5 all 7; a further stage would read past the end.
    const std::array veins{Vec(-0.5, -0.6, high),       Vec(0.6, -0.55, high * 0.66),
                           Vec(0.78, 0.15, 0.62),       Vec(-1.3, 0.12, high * 0.56),
                           Vec(0.0, -0.5, high * 0.78), Vec(-0.85, -0.7, high + 0.1),
                           Vec(-0.45, -1.0, high + 0.2)};
    for (int i = 0; i < b.stage + 2; ++i)
        nugget(s, veins[static_cast<size_t>(i)], 0.36 + 0.03 * b.stage);
    mineEntrance(b);
    // Steps of 137.5 degrees with a radius growing as the square root spread the heap evenly, like
    // seeds in a sunflower. Stage 5 has 13 nuggets, and the last lies at 0.45 - 0.035 * 12 = 0.03.
    for (int i = 0; i < 3 + b.stage * 2; ++i) // what has been dug
        nugget(s, Vec(1.1, 1.1, 0.45 - 0.035 * i) + around(0.16 * std::sqrt(i), i * 137.5), 0.32);
    greatPick(s, facing({-1.3, 1.15, 0}).lean(12));
    if (b.stage >= 2)
        b.lamp({0.35, 0.7, 0}, 0.75);
    if (b.stage >= 2)
        hoist(b, {1.35, -0.95, 0}, 0.7 + 0.35 * b.stage);
}

/// Where the game puts the heap of coins, in units above the ground. The heap is a picture of its own.
double floorOfVault(const Builder& b)
{
    // Rows follow the order of Nation, columns are stages 1 to 5: an elf vault at stage 2 has its
    // floor at 0.66. A stage outside that range would read outside the table.
    static constexpr double floors[3][5] = {
        {0.48, 0.36, 0.52, 0.52, 0.92}, {0.82, 0.66, 0.76, 0.82, 0.92}, {0.54, 0.43, 0.51, 0.49, 0.64}};
    return floors[static_cast<int>(b.nation)][b.stage - 1];
}

// Twenty pieces of wall stand about 0.40 apart at this radius and are 0.45 wide, so they overlap.
// A larger radius needs wider pieces, or gaps open.
constexpr double vaultHeight = 490, vaultRadius = 1.28;

/// A part of the round wall around the coins, in twentieths of the circle.
void vaultWall(Builder& b, int first, int last)
{
    Scene& s = b.s;
    const double rim = floorOfVault(b) + 0.24;
    const Material& band = b.stage >= 4 ? gold : b.stage == 3 ? b.style.cloth : iron;
    // Piece 0 stands at 45 degrees. Pieces -4 to 4 and 5 to 15 together close the circle; 16 would
    // fall on -4 again, since 45 + 16 * 18 = 333 = 360 - 27.
    for (int i = first; i <= last; ++i)
        s.group(outward(vaultRadius, 45 + i * 18.0), [&] {
            s.box({0, 0, 0}, {0.45, 0.24, rim}, b.style.strong);
            s.box({0, 0, rim - 0.06}, {0.48, 0.32, 0.13}, b.stage == 1 ? b.style.beam : band).round(0.03f);
            if (b.stage >= 2)
                s.box({0, 0.02, 0}, {0.48, 0.3, 0.18}, b.style.stone);
            // For a negative odd i the remainder is -1, which still counts as true, so ribs
            // alternate on both sides of piece 0.
            if (b.stage >= 3 && i % 2)
                s.box({0, 0.1, 0}, {0.14, 0.16, rim}, band).round(0.03f);
        });
}

/// What hides the lower part of the coins: the near wall, with its lock.
void vaultFront(Builder& b)
{
    Scene& s = b.s;
    vaultWall(b, -4, 4);
    // The lock reaches up to floor / 2 + 0.4 and the wall to floor + 0.24. It stays below the rim
    // while the floor is at least 0.32; the lowest in the table is 0.36.
    s.group(outward(vaultRadius + 0.17, 50, floorOfVault(b) / 2 - 0.1), [&] {
        s.box({0, 0, 0}, {0.52, 0.14, 0.5}, gold).round(0.06f);
        s.ball({0, 0.06, 0.31}, {0.08, 0.03, 0.08}, dark);
        s.box({0, 0.06, 0.1}, {0.07, 0.05, 0.2}, dark);
    });
}

/// An open vault, in which the coins are seen to pile up.
void treasury(Builder& b)
{
    Scene& s = b.s;
    b.dye(0xE8A424, 0xE8A424, 0xE09420);
    const double floor = floorOfVault(b);
    vaultFront(b);
    vaultWall(b, 5, 15);
    // With equal radii the cone is a plain drum, and its top is the floor on which the coins lie.
    s.cone({0, 0, 0}, vaultRadius, vaultRadius, floor, cloth(rgb(0x8A2438)));
    coinHeap(s, {-0.1, -0.1, floor}, 0.5);
    const double high = 0.9 + 0.2 * b.stage;
    b.turret({-1.2, -1.2, 0}, 0.5, high);
    // Not a coin: those float over mines, to be collected.
    s.group(Place(-1.1, -1.1, high * 0.9).turn(45).scale(0.6f + 0.04f * static_cast<float>(b.stage)),
            [&] { treasureChest(s, plank(rgb(0x9A5A30)), gold, 0.8); });
    // Towers replace the sacks from stage 4. That also keeps the index below within its three
    // angles, as there is one sack for each stage up to 3.
    if (b.stage >= 4)
        for (const int side : {-1, 1})
            b.tower({side * 1.25 - 0.2, -side * 1.25 - 0.2, 0}, 0.3, b.stage == 5 ? 2.0 : 1.45);
    else
        for (int i = 0; i < b.stage; ++i)
            sack(s, around(1.72, std::array{-30, 122, -52}[static_cast<size_t>(i)]), 0.25);
}

/// Its logs are pictures of their own, see storedWood().
void lumberYard(Builder& b)
{
    Scene& s = b.s;
    b.dye(0x3A6E78, 0x2E8C6A, 0xA83420);
    b.grown({-0.1, -1.25, 0}, [&] {
        const double high = 0.95 + 0.17 * b.stage;
        // A shed's ridge runs along its own y, so the quarter turn lays it along x.
        b.shed(Place(0, 0, 0).turn(90), {1.05, b.stage == 1 ? 2.2 : 3.1, 0.55}, high);
        if (b.stage >= 4) // a loft
            b.house({0, 0.1, high + 0.1}, {.wide = 1.1, .deep = 1.2, .high = 0.9, .roof = 0.6});
        for (const double x : {-0.72, 0.72})
            logPile(s, Place(x, 0, 0).scale(1.25f), 4, b.stage >= 4 ? 4 : 3, 0.75);
    });
    // storedWood() puts its end posts at the same two y and its logs at the height of these beams.
    // Change both together.
    for (const double y : {0.1, 1.2}) { // the cradle
        s.box({0.3, y, 0}, {2.75, 0.2, 0.12}, b.style.beam.lying());
        b.pillar({-1.1, y, 0}, 0.09, 1.1);
    }
    if (b.stage >= 2)
        crane(s, Place(-1.45, 0.6, 0).turn(-100).scale(1.35f), 0.75 + 0.25 * b.stage);
    if (b.stage == 5)
        b.flag({1.5, -1.25, 2.2}, 1);
}

void storedWood(Builder& b, int fill)
{
    // Fills 1, 2 and 3 become 1, 2 and 4, so the last step is the biggest. Other fills would read
    // outside the array.
    logPile(b.s, Place(0.3, 0.7, 0.1).scale(2.0f), 5, std::array{1, 2, 4}[static_cast<size_t>(fill - 1)],
            0.9);
    for (const double y : {0.1, 1.2})
        b.s.limb({1.62, y, 0}, {1.66, y, 0.8}, 0.09, 0.08, b.style.beam);
}

void addTreasury(Book& book)
{
    const Camera camera = plotCamera(4, vaultHeight);
    for (const int stage : allStages) {
        const auto name = [&](Nation nation) { return concat(nameOf(nation, 17), "_", stage); };
        const auto front = [&](Nation nation) { return name(nation) + "_front"; };
        // Both pictures are taken with the same camera, so the front fits over the near wall of
        // the full picture.
        addForNations(book, name, inDaylight(camera), stage, treasury);
        addForNations(book, front, asLayer(camera), stage, vaultFront);
    }
    // An icon is a single picture, so the heap that is otherwise drawn apart is added here.
    addIcon(book, 17, 3, [](Builder& b) {
        treasury(b);
        coinHeap(b.s, {0, 0, floorOfVault(b)}, 1.1);
    });
    // The drawing gets its own copy of the radius, as the binding ends with each turn of the loop.
    for (const auto& [name, radius] : {std::pair{"build_coin_1.png", 0.85}, {"build_coin_2.png", 1.12}})
        book.add("build_common", name, {asLayer(cityCamera()), [radius = radius](Scene& s) {
                                            coinHeap(s, {0, 0, 0}, radius);
                                        }});
}

void addLumberYard(Book& book)
{
    const Camera camera = inDaylight(plotCamera(4));
    for (const int stage : allStages) {
        const auto name = [&](Nation nation) { return concat(nameOf(nation, 18), "_", stage); };
        addForNations(book, name, camera, stage, lumberYard);
    }
    for (const int fill : {1, 2, 3}) {
        const auto name = [&](Nation nation) { return concat(nameOf(nation, 18), "_wood_", fill); };
        // The name holds no stage: one set of wood, drawn in the style of stage 3, is made for
        // each nation.
        addForNations(book, name, camera, 3, [=](Builder& b) { storedWood(b, fill); });
    }
    addIcon(book, 18, 3, [](Builder& b) {
        lumberYard(b);
        storedWood(b, 3);
    });
}

const Chapter resources([](Book& book) {
    addGrowing(book, 2, 4, lumberCamp);
    addGrowing(book, 3, 4, mine);
    addTreasury(book);
    addLumberYard(book);
});

} // namespace

} // namespace qv

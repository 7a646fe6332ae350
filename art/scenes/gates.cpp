// The two cities at the ends of a battlefield.

#include "art/buildings/props.h"
#include "art/scenes/inhabitants.h"
#include "base/text.h"

namespace qv
{

namespace
{

// Of the picture, whose lower left lies at 1000, -140 of the field for the defender. The attacker's is laid
// out as its mirror image.
constexpr Size whole{480, 800};
constexpr Point fieldCorner{280, 660};
constexpr float unit = 62, elevation = 30;

/// Builds in pixels of the field: `out` from its end away from the fight, `up` from its lower edge.
class Site
{
public:
    Site(Scene& s, Nation nation, bool defends) : b_(s, nation), way_(defends ? 1 : -1) {}

    /// Zigzag, so that its face is seen although it runs straight into the picture.
    void build()
    {
        const Point corners[] = {{-44, 372}, {44, 292}, {-28, 238}, {62, 112}, {-24, 52}, {60, -64}};
        for (const int i : {0, 1, 3, 4})
            wall(corners[i], corners[i + 1]);
        wall({110, 420}, corners[0]);
        wall({200, -90}, corners[5]);
        b_.tower(at(corners[0]), 0.5, 1.9);
        b_.tower(at(corners[2]), 0.46, 1.75);
        b_.tower(at(corners[3]), 0.46, 1.75);
        b_.tower(at(corners[5]), 0.5, 1.5);
        b_.turret(at(corners[1]), 0.4, 1.2);
        b_.turret(at(corners[4]), 0.44, 0.85);
        gatehouse({-2, 170});
        b_.s.group(Place(at(corners[4])), [&] { b_.flag({0, 0, 0.85}, 0.7); });
        b_.house(Place(at({150, 290})).turn(way_ * 30).scale(0.75f), {});
        b_.house(Place(at({165, 90})).turn(way_ * 50).scale(0.7f), {});
        barrel(b_.s, at({105, 20}));
        crate(b_.s, Place(at({124, 8})).turn(20));
    }

private:
    Vec at(Point place) const { return {way_ * place.x / unit, -place.y / unit * 2, 0}; }

    void wall(Point from, Point to)
    {
        const bool swapped = (at(to) - at(from)).x < 0; // the battlements stand on the near side
        b_.rampart(at(swapped ? to : from), at(swapped ? from : to), 0.8, 0.36);
    }

    void gatehouse(Point place)
    {
        b_.s.group(Place(at(place)).turn(way_ * 52), [&] {
            b_.fort({0, -0.3, 0}, {2.7, 0.7, 1.45});
            b_.door(Place(0, 0.05, 0), 1.05, 1.2);
            for (const double side : {-1, 1})
                b_.banner(Place(side * 0.98, 0.08, 1.3), 0.75);
        });
    }

    Builder b_;
    float way_;
};

Recipe gate(const Book& book, Nation nation, bool defends)
{
    const auto placed = [defends](Point p) { return Point{defends ? p.x : whole.width - p.x, p.y}; };
    Inhabitants far(book);
    far.building(nation, 1, 1, placed({62, 232}), 26);
    far.building(nation, 9, 6, placed({190, 236}), 34);
    far.building(nation, 4, 5, placed({380, 226}), 30);
    const Camera camera{.turn = 90,
                        .elevation = elevation,
                        .unit = unit,
                        .outline = 1.4f,
                        .shadow = 0.34f,
                        .sun = {defends ? -0.4 : 0.4, 0.7, 0.6}, // on the side that faces the field
                        .exposure = 1.12f};
    std::vector<Recipe> things = far.all();
    const Recipe walls({}, [=](Scene& s) { Site(s, nation, defends).build(); });
    things.push_back(walls.standing(camera, placed(fieldCorner)));
    return {whole, [](Drawing&) {}, things};
}

/// Loose, since a battle needs only two of them.
void addGates(Book& book)
{
    for (const Nation nation : allNations)
        for (const int defends : {0, 1})
            book.add(concat("mc_fight", defends, "_", static_cast<int>(nation) + 1, ".png"),
                     gate(book, nation, defends));
}

const Chapter gates([](Book& book) { book.whenWritten(addGates); });

} // namespace

} // namespace qv

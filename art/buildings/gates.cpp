/*
 * Draws one city gate for each nation, twice: the camera is turned 68 degrees to one side or the
 * other, which gives both ends of a battlefield. The file name carries the side and the nation's
 * number plus one.
 */
#include "art/buildings/builder.h"

#include "base/text.h"

namespace qv
{

namespace
{

/// A city's wall at the end of a battlefield. It runs along y and faces x.
void gate(Builder& b)
{
    // Mirrored about y = 0, so towers at 1.45 flank a gatehouse that ends at 1.
    for (const double side : {-1, 1}) {
        b.rampart({0, side * 1.3, 0}, {0, side * 4.6, 0}, 1.2, 0.45);
        b.tower({0, side * 1.45, 0}, 0.58, 2.2);
        b.tower({0, side * 4.8, 0}, 0.48, 1.6);
        b.banner(Place(0.22, side * 3.1, 1.15).turn(-90), 0.85);
        b.lamp({1.05, side * 1.0, 0}, 0.85);
    }
    b.s.box({0.15, 0, 0}, {0.8, 2, 1.7}, b.style.strong);
    b.rampart({0.3, -0.9, 1.66}, {0.3, 0.9, 1.66}, 0.1, 0.45);
    b.door(Place(0.55, 0, 0).turn(-90), 1.15, 1.4);
}

const Chapter gates([](Book& book) {
    for (const Nation nation : allNations)
        for (const int defends : {0, 1}) {
            Camera camera = battleCamera();
            camera.turn = defends ? -68 : 68;
            camera.elevation = 34;
            camera.unit = 64;
            book.add("fight", concat("mc_fight", defends, "_", static_cast<int>(nation) + 1, ".png"),
                     {camera, [nation](Scene& s) {
                          Builder builder(s, nation);
                          gate(builder);
                      }});
        }
    book.repeatInLanguages("fight", "fight");
});

} // namespace

} // namespace qv

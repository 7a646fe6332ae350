// What guilds research: a medal for each technology, in the colour of its branch.
#include "art/book.h"
#include "art/signs/glyph.h"
#include "art/theme/colors.h"

namespace qv
{

namespace
{

struct Medal {
    int id; // of the table "sociatyTechnology"
    const char* glyph;
    const Alloy& alloy;
    const theme::Steps& branch;
};

// The id goes into the file name, so a change of it renames the picture. One medal is golden, 102
// to 104 are blue, 105 to 108 green and 109 to 112 red.
constexpr Medal medals[] = {
    {101, "guarded-tower", alloys::gold, theme::golden}, {102, "spartan-helmet", alloys::steel, theme::blue},
    {103, "anvil-impact", alloys::steel, theme::blue},   {104, "shaking-hands", alloys::bone, theme::blue},
    {105, "two-coins", alloys::gold, theme::green},      {106, "hunting-horn", alloys::bone, theme::green},
    {107, "tower-flag", alloys::bone, theme::green},     {108, "winged-emblem", alloys::gold, theme::green},
    {109, "crossed-swords", alloys::steel, theme::red},  {110, "chained-heart", alloys::gold, theme::red},
    {111, "healing-shield", alloys::jade, theme::red},   {112, "grab", alloys::bone, theme::red},
};

void drawMedal(Drawing& d, const Medal& medal)
{
    // One unit above the centre of the 96 by 96, as the shadow falls 3 downwards and needs the
    // room.
    const Point middle{48, 47};
    d.shadow(circle(middle, 43), rgb(0x140810, 0.5f), 4, {0, 3});
    // Discs laid on each other leave rings: 45 to 43 is dark, 43 to 37 gold, 37 to 35 dark again,
    // and the rest shows the branch.
    d.fill(circle(middle, 45), theme::woodEdge);
    d.fill(circle(middle, 43), Brush::down(4, 90, {theme::gold[0], theme::gold[1], theme::gold[3]}));
    d.fill(circle(middle, 37), theme::woodEdge);
    d.fill(circle(middle, 35),
           Brush::down(12, 82, {medal.branch.top, medal.branch.bottom, medal.branch.lip}));
    // Centred on the same middle. The corners of the square are about 34 away from it, so a sign
    // stays within the face of 35.
    cast(d, medal.glyph, {24, 23, 48, 48}, medal.alloy);
}

const Chapter guildTechnology([](Book& book) {
    for (const Medal& medal : medals)
        book.add("country_new", "country_new_technology_icon_" + std::to_string(medal.id) + ".png",
                 {{96, 96}, [medal](Drawing& d) { drawMedal(d, medal); }});
    book.add("country_new", "country_new_recommended.png",
             {{44, 44}, [](Drawing& d) {
                  cast(d, "thumb-up", {6, 6, 32, 32}, alloys::gold);
              }});
});

} // namespace

} // namespace qv

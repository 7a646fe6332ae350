/*
 * Draws, for each of three nations, a panel for its description and a button in two states. Both
 * buttons come from nationButton, and a Form holds the measures in which they differ. The plates
 * and panels are filled with the nation's own cloth colour, darkened by forWhiteWriting.
 */
#include "art/book.h"
#include "art/sheet.h"
#include "art/signs/emblems.h"
#include "art/theme/gold_frame.h"
#include "base/text.h"

namespace qv
{

namespace
{

Color forWhiteWriting(const Heraldry& nation, float dark) { return mix(nation.cloth, rgb(0x0C0818), dark); }

struct Form {
    float zoom;
    // The idle plate ends exactly at the lower edge (98 - 15 - 15 = 68, and 30 high); the chosen
    // one floats at 102 to 142 of 190.
    float name; // its middle, above the lower edge
    float plate, rim;
};
constexpr Form idle{.zoom = 1, .name = 15, .plate = 30, .rim = 3};
constexpr Form chosen{.zoom = 1.6f, .name = 68, .plate = 40, .rim = 6};

/// Its coat of arms above a plate for its name.
void nationButton(Drawing& d, const Heraldry& nation, const Form& form)
{
    const auto [width, height] = d.size();
    // The zoom must end before the plate, whose measures are in units of the picture.
    cairo_save(d.cairo());
    // Half of 64 units, zoomed, to the left of the centre.
    cairo_translate(d.cairo(), width / 2 - 32 * form.zoom, 0);
    cairo_scale(d.cairo(), form.zoom, form.zoom);
    drawCoatOfArms(d, nation);
    cairo_restore(d.cairo());
    const Rect plate{4, height - form.name - form.plate / 2, width - 8, form.plate};
    const Brush dark =
        Brush::down(plate.y, plate.top(), {forWhiteWriting(nation, 0.35f), forWhiteWriting(nation, 0.6f)});
    drawGoldFrame(
        d, plate, 13, [&](const Path& field) { d.fill(field, dark); }, form.rim);
}

void drawChoice(Sheet& sheet)
{
    // The index picks the nation and also ends the file names, so the order of heraldries decides
    // which picture gets which number.
    for (int index = 0; index < 3; ++index) {
        const Heraldry& nation = heraldries[index];
        Drawing& panel =
            sheet.addSlice(concat("reg_nation_info_", index, ".png"), {96, 96}, {30, 30, 30, 30});
        drawGoldFrame(panel, {0, 0, 96, 96}, 22,
                      [&](const Path& field) { panel.fill(field, forWhiteWriting(nation, 0.7f)); });
        const std::string button = concat("reg_btn_nation_", nation.name);
        nationButton(sheet.add(concat(button, "_normal_", index, ".png"), {133, 98}), nation, idle);
        nationButton(sheet.add(concat(button, "_select_", index, ".png"), {160, 190}), nation, chosen);
    }
}

const Chapter choice([](Book& book) { book.draw("reg", drawChoice); });

} // namespace

} // namespace qv

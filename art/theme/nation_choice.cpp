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

/// Its coat of arms above a plate for its name, whose middle is `name` above the lower edge.
void nationButton(Drawing& d, const Heraldry& nation, float zoom, float name)
{
    const auto [width, height] = d.size();
    cairo_save(d.cairo());
    cairo_translate(d.cairo(), width / 2 - 32 * zoom, 0);
    cairo_scale(d.cairo(), zoom, zoom);
    drawCoatOfArms(d, nation);
    cairo_restore(d.cairo());
    const Rect plate{4, height - name - 20, width - 8, 35 + (zoom - 1) * 8};
    drawGoldFrame(d, plate, 13, [&](const Path& field) {
        d.fill(field, Brush::down(plate.y, plate.top(),
                                  {forWhiteWriting(nation, 0.35f), forWhiteWriting(nation, 0.6f)}));
    });
}

void drawChoice(Sheet& sheet)
{
    for (int index = 0; index < 3; ++index) {
        const Heraldry& nation = heraldries[index];
        Drawing& panel =
            sheet.addSlice(concat("reg_nation_info_", index, ".png"), {96, 96}, {30, 30, 30, 30});
        drawGoldFrame(panel, {0, 0, 96, 96}, 22,
                      [&](const Path& field) { panel.fill(field, forWhiteWriting(nation, 0.7f)); });
        const std::string button = concat("reg_btn_nation_", nation.name);
        nationButton(sheet.add(concat(button, "_normal_", index, ".png"), {133, 98}), nation, 1, 15);
        nationButton(sheet.add(concat(button, "_select_", index, ".png"), {160, 190}), nation, 1.6f, 68);
    }
}

const Chapter choice([](Book& book) { book.draw("reg", drawChoice); });

} // namespace

} // namespace qv

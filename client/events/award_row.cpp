#include "client/events/award_row.h"

#include "client/kit/items/item_popup_view.h"
#include "client/kit/ui.h"
#include "client/runtime/navigation/item_icons.h"
#include "client/runtime/screen/layout.h"
#include "client/runtime/values/number_format.h"

#include <algorithm>

namespace qv
{

void showAwardRow(Node& place, const Awards& awards)
{
    constexpr float gap = 8;
    place.removeChildren();
    if (awards.empty())
        return;
    Node& all = place.add(create<Node>());
    std::vector<Node*> cells;
    for (const Award& award : awards) {
        Ui cell = Layout::loadNode("activity/Node_Activity_Grids");
        cell.put("award/cont", createItemIcon(award.thing).node);
        setCommonQualityBg(cell.child("award/img_quality"), award.thing);
        cell.setText("award/ttf_num", shopNum(award.count));
        cell.onTap("award", [thing = award.thing] { ItemPopupView::show(thing); });
        cells.push_back(&cell.addTo(all));
    }

    const Size step = {cells[0]->width() + gap, cells[0]->height() + gap};
    const auto columnsOf = [&](int rows) { return (std::ssize(cells) + rows - 1) / rows; };
    const auto sizeOf = [&](int rows) {
        return Size{static_cast<float>(columnsOf(rows)) * step.width - gap,
                    static_cast<float>(rows) * step.height - gap};
    };
    const auto scaleOf = [&](int rows) {
        const Size size = sizeOf(rows);
        return std::min({1.0f, place.width() / size.width, place.height() / size.height});
    };
    const int rows = scaleOf(2) > scaleOf(1) ? 2 : 1; // whichever shows them larger
    for (int i = 0; i < std::ssize(cells); ++i)
        cells[i]->setPosition(static_cast<float>(i % columnsOf(rows)) * step.width,
                              static_cast<float>(rows - 1 - i / columnsOf(rows)) * step.height);
    all.setSize(sizeOf(rows));
    all.setAnchor(0.5f, 0.5f);
    all.setPosition(place.width() / 2, place.height() / 2);
    all.setScale(scaleOf(rows));
}

} // namespace qv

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
    float x = 0;
    Node& row = place.add(create<Node>());
    for (const Award& award : awards) {
        Ui cell = Layout::loadNode("activity/Node_Activity_Grids");
        cell.put("award/cont", createItemIcon(award.thing).node);
        setCommonQualityBg(cell.child("award/img_quality"), award.thing);
        cell.setText("award/ttf_num", shopNum(award.count));
        cell.onTap("award", [thing = award.thing] { ItemPopupView::show(thing); });
        cell.root().setPosition(x, 0);
        x += cell.root().width() + gap;
        row.setSize({x - gap, cell.root().height()});
        cell.addTo(row);
    }
    if (awards.empty())
        return;
    row.setAnchor(0.5f, 0.5f);
    row.setPosition(place.width() / 2, place.height() / 2);
    row.setScale(std::min({1.0f, place.width() / row.width(), place.height() / row.height()}));
}

} // namespace qv

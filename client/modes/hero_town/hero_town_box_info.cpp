/*
 * Lists a chest's awards, one row each with icon, quality and count; a tap on a row opens the
 * item's own popup.
 */
#include "client/modes/hero_town/hero_town_box_info.h"

#include "client/kit/items/item_popup_view.h"
#include "client/runtime/navigation/item_icons.h"
#include "client/runtime/values/number_format.h"
#include "client/tables/config_help.h"
#include "client/tables/config_items.h"

namespace qv
{

HeroTownBoxInfo::HeroTownBoxInfo(Awards contents)
    : Dialog("shilianta/Layer_HeroTown_Box_Info"),
      rows_(ui, {.row = "shilianta/Node_HeroTown_Box_item"}, [](Ui& row, const Award& award) {
          row.put("cont", createItemIcon(award.thing).node);
          setCommonQualityBg(row.child("img_quality"), award.thing);
          row.setText("ttf_num", shopNum(award.count));
          // The thing is copied into the tap handler, so it does not hang on the award passed in
          // here.
          row.onTap("bg", [thing = award.thing] { ItemPopupView::show(thing); });
      })
{
    rows_.show(std::move(contents));
}

} // namespace qv

// Choosing what an idle workshop is to make, and how many.

#include "client/works/crafting/make_material_view.h"

#include "base/text.h"
#include "client/channel/rpc_city.h"
#include "client/kit/items/item_popup_view.h"
#include "client/kit/layout_format_prices.h"
#include "client/kit/price_label.h"
#include "client/player/build_item_model.h"
#include "client/rules/prices.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/runtime/values/number_format.h"
#include "client/tables/config_help.h"
#include "client/works/crafting/craft_looks.h"
#include "client/works/crafting/craft_needs.h"
#include "engine/text/label.h"

namespace qv
{

namespace
{
constexpr size_t materialCells = 3; // "need_0" and so on in the layout
}

// One step of a press on a card. It starts or continues a choice: another item than the chosen one
// begins again from 0 units. False, at the limit or for lack of material, ends the hold.
bool MakeMaterialView::chooseMore(int64_t itemId)
{
    const bool isFree = state_ == State::Idle || state_ == State::Choosing;
    if (!isFree || jobLimitOf(itemId) == 0)
        return false;
    if (state_ == State::Idle || itemId != selection_id) {
        selection_id = itemId;
        item_num = 0;
        setMakeState(State::Choosing);
    }
    // item_num is still the count before this step: with a limit of 5, the step from 4 to 5 passes
    // and the next is refused.
    if (item_num >= jobLimitOf(itemId)) {
        TipLayer::code(2953);
        return false;
    }
    // Asks about the count after this step, so item_num grows only when the whole new count can be
    // paid for.
    const std::optional<CraftNeed> shortage = firstShortage(itemId, item_num + 1);
    if (!shortage)
        ++item_num;
    showChoice();
    // showChoice() has just drawn the count that he can afford. The cells are drawn again for the
    // one that failed, so that the lack is visible: with 2 chosen, they show the totals for 3.
    if (shortage) {
        showMaterials(item_num + 1);
        offerMissing(*shortage, {this, [this, itemId] { chooseMore(itemId); }});
    }
    return !shortage;
}

// Going below one unit gives up the choice, and setMakeStateFac() goes back to what the record
// says.
bool MakeMaterialView::chooseLess()
{
    if (item_num <= 1) {
        setMakeStateFac();
        return false;
    }
    --item_num;
    showChoice();
    return true;
}

void MakeMaterialView::showChoice()
{
    // The last need in the list is the price on the button, so the list must not be empty.
    const CraftNeed cost = getNeedMaterial(selection_id, item_num).back();
    ui.setText("nums_bg", shopNum(item_num));
    // With 0 units chosen, the cells still show what one would take, while the time is that of 0.
    showMaterials(std::max<int64_t>(item_num, 1));
    showCraftTime(ui, "time_bg", craftingOf(selection_id).value().seconds * item_num);
    LayoutFormat::ButtonPayCoin({.target = ui.child("btn_addspeed"),
                                 .isEnough = cost.isEnough(),
                                 .num = cost.total,
                                 .ttf = ConfigHelp::getTipStr("make_1000"),
                                 .icon = cost.thing.toText() + ".png",
                                 .click = [this](Node&) { startProduction(); }});
    showStock();
}

void MakeMaterialView::showMaterials(int64_t count)
{
    std::vector<CraftNeed> materials = getNeedMaterial(selection_id, count);
    // Resources have no cell of their own here; the text for "no material" appears when nothing
    // else is needed.
    std::erase_if(materials, std::mem_fn(&CraftNeed::isResource));
    ui.setVisible("ttf_no_material", materials.empty());
    // Goes through all the cells, not just the needs, to hide those that an item with more
    // materials left behind.
    for (size_t index = 0; index < materialCells; ++index) {
        const std::string cell = concat("need_", index);
        ui.setVisible(cell, index < materials.size());
        if (index >= materials.size())
            continue;
        const CraftNeed& need = materials[index];
        showCraftItem(ui, cell, need.thing.toInt());
        ui.setText(cell + "/ttf_share", concat(need.held, "/", need.total));
        showAffordable(ui.child<Label>(cell + "/ttf_share"), need.isEnough());
        ui.onTap(cell, [id = need.thing] { ItemPopupView::show(id); });
    }
}

// Also the callback of a purchase, which may end after the choice was given up; hence the check of
// the state. Coming back here repeats every check with the count of that moment.
void MakeMaterialView::startProduction()
{
    if (state_ != State::Choosing)
        return;
    if (item_num == 0)
        return TipLayer::code("3136");
    if (const auto shortage = firstShortage(selection_id, item_num))
        return offerMissing(*shortage, {this, &MakeMaterialView::startProduction});
    // The window leaves the choice only on this reply, so until then the item and the count stay
    // as they were.
    const auto started = [this] {
        TipLayer::play2(ConfigHelp::getTipStr(2951));
        setMakeStateFac();
    };
    RpcCode::onItemMakeStart(build_->mapId(), selection_id, item_num, {this, started});
}

} // namespace qv

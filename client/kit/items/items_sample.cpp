/*
 * Registers named samples that open the item windows with fixed items and amounts, so that each
 * state can be looked at without playing up to it.
 */
#include "app/samples/sample.h"
#include "client/kit/items/insufficient_resources_view.h"
#include "client/kit/items/item_count_view.h"
#include "client/kit/items/item_popup_view.h"

namespace qv
{

namespace
{

std::function<void()> lacking(InsufficientResourcesView::Lack lack)
{
    // The lack is copied into the function, since the argument is gone by the time the sample is
    // opened.
    return [lack] { InsufficientResourcesView::show(lack); };
}

std::function<void()> fromPack(int64_t item)
{
    // Both flags are switched on here; the samples that pass an id alone get the defaults, both
    // false.
    return [item] { ItemPopupView::show(item, {.isUse = true, .isCanGet = true}); };
}

const Sample samples[] = {
    {"lack_hero_emblems", lacking({51001, 12})},
    {"lack_soldier_emblems", lacking({59200, 140})},
    {"lack_material", lacking({50017, 3, true})},
    {"lack_sweep_tickets", lacking({50106, 1})},
    {"lack_without_source", lacking({50068, 2})},
    {"item_material", [] { ItemPopupView::show(50017); }},
    {"item_coins", [] { ItemPopupView::show("coin"); }},
    {"item_hero", [] { ItemPopupView::show(40001); }},
    {"item_pack", fromPack(50068)},
    {"item_card", fromPack(50077)},
    {"item_hourglass", fromPack(50000)},
    {"buy_boxes", [] { AlertBoxesBuyView::show(59951, 3, 60, {}); }},
};

} // namespace

} // namespace qv

/*
 * Registers samples that open the pack, once in a "new" state, and the fragment dialog for two
 * different items.
 */
#include "app/samples/sample.h"
#include "client/shop/pack/item_fragment_popup_view.h"
#include "client/shop/shop.h"

namespace qv
{

namespace
{

const Sample full("pack", openPack);
const Sample nothing("pack_empty", "new", openPack);
const Sample some("pack_fragments", [] { ItemFragmentPopupView::show(58002); });
const Sample tooFew("pack_fragments_too_few", [] { ItemFragmentPopupView::show(58000); });

} // namespace

} // namespace qv

#pragma once

#include "client/kit/items/item_count_view.h"

namespace qv
{

/// Makes fragments into whole items.
class ItemFragmentPopupView : public ItemCountView
{
public:
    /// `onUsedUp`: the player has none left.
    static Ref<ItemFragmentPopupView> show(int64_t itemId, Callback<> onUsedUp = {});
    ItemFragmentPopupView(int64_t itemId, Callback<> onUsedUp);

private:
    void btnClickBuy() override;
    /// Also when the answer was lost and a refresh brings what was made.
    void closeWhenMade();

    Callback<> func_;
};

} // namespace qv

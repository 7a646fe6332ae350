#pragma once

#include "client/kit/dialog.h"
#include "client/rules/item_model.h"

namespace qv
{

/// What an item is and where it is found; from the pack also its use.
///     row.onTap("icon", [id] { ItemPopupView::show(id); });
class ItemPopupView : public Dialog
{
public:
    struct FromPack {
        Callback<> func; // it was used
        bool isUse = false;
        bool isCanGet = false; // with the ways to its sources
    };
    /// `item`: an id, or the word of a resource. It goes with the stack of windows.
    static Ref<ItemPopupView> show(const Value& item) { return show(item, {}); }
    static Ref<ItemPopupView> show(const Value& item, FromPack options);
    ItemPopupView(const Value& item, FromPack options);

private:
    int64_t id() const { return item_.getId().toInt(); }
    void describe();
    void showOwned();
    void offerSources();
    void offerUse();
    void use(int64_t count);
    void useHourglass();
    void used(const Value& answer);

    ItemModel item_;
    FromPack options_;
};

} // namespace qv

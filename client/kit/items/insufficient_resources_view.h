#pragma once

#include "client/kit/dialog.h"

namespace qv
{

struct ItemSource;

/// Tells how many of an item the player lacks, and leads to two places that have it. For coins and wood
/// there is goShopBuy.
class InsufficientResourcesView : public Dialog
{
public:
    struct Lack {
        int64_t itemId = 0;
        int64_t needNum = 0;     // missing
        bool ismaterial = false; // for a workshop
        Callback<> func;         // he leaves for a workshop
    };
    static Ref<InsufficientResourcesView> show(Lack lack);
    explicit InsufficientResourcesView(Lack lack);

private:
    void showWords();
    void showSources();
    void fillSlot(const std::string& slot, const ItemSource& source);

    Lack lack_;
};

} // namespace qv

#pragma once

#include "client/city/menu/menu_button.h"
#include "client/kit/dialog.h"

namespace qv
{

/// Offers a plot of land: what it costs, how long a worker needs to clear it, and how many more the main city
/// allows.
class ExtendLandView : public Dialog
{
public:
    explicit ExtendLandView(int64_t landId);

private:
    void showPrice();
    void extendNow();

    int64_t landId_;
    MenuPrice price_;
    int64_t plotsLeft_ = 0;
};

} // namespace qv

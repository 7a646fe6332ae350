#pragma once

#include "client/hud/hud_part.h"

namespace qv::hud
{

/// The row under the purses: activities, shop, gift offers, the first tasks and the festival. Those that have
/// something to offer stand side by side.
class OfferRow : Part
{
public:
    explicit OfferRow(HomeView& home);

private:
    void show();
    void showGiftBag();
    void showDots(int64_t count);

    int64_t offers_ = 0;
};

} // namespace qv::hud

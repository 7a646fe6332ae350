#pragma once

#include "client/festival/festival_page.h"

namespace qv
{

/// Each day on which the player recharges brings an award, the sixth the grand one.
class FestivalRechargeContinuousView : public FestivalPage
{
public:
    explicit FestivalRechargeContinuousView(Size size);
    std::string_view className() const override { return "FestivalRechargeContinuousView"; }

private:
    void refresh() override;
    void claim(size_t step) const;
};

} // namespace qv

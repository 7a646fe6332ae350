#pragma once

#include "client/festival/festival_page.h"

namespace qv
{

/// Signing in: the first five days, and how it goes.
class ActivityFestivalFiveOneView : public FestivalPage
{
public:
    explicit ActivityFestivalFiveOneView(Size size);
    std::string_view className() const override { return "ActivityFestivalFiveOneView"; }

private:
    void refresh() override;
};

} // namespace qv

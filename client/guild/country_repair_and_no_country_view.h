#pragma once

#include "client/kit/ui.h"

namespace qv
{

/// What the guild's window shows who is in none: a ruin to repair, or why and how to join one.
class CountryRepairAndNoCuntryView : public Node
{
public:
    CountryRepairAndNoCuntryView(Size size, bool isRepair);
    std::string_view className() const override { return "CountryRepairAndNoCuntryView"; }

private:
    void setCountryRepair();
    void setNoCountry();
    void setGiftTip();
    void pay();
    void repair();
    void followCity();
    void onRepairCallback();

    Ui ui_;
};

} // namespace qv

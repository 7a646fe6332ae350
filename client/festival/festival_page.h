#pragma once

#include "client/festival/models/festival_model.h"
#include "client/kit/ui.h"

namespace qv
{

/// What the festival's centre shows beside its menu: a group of the festival, before its landscape.
class FestivalPage : public Node
{
protected:
    /// `herald`: the hero who presents it.
    FestivalPage(std::string_view layout, int group, int64_t herald, Size size);

    const FestivalFiveOneDailyModel& model() const { return *page_; }
    /// Row 1 is the first; nothing when the server has sent fewer.
    Value row(size_t number) const;
    /// After every change of the festival; subclasses also begin with it.
    virtual void refresh() = 0;

    Ui ui;

private:
    void showEnd();

    int group_;
    FestivalModel::Page page_;
};

} // namespace qv

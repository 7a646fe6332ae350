#pragma once

#include "client/hud/work_suggestions.h"
#include "client/kit/lists/row_list.h"
#include "client/kit/tips/common_tip_base.h"

namespace qv
{

/// Hangs under the HUD's builders: what they work on, and what they could. A row leads to its building.
class HomeViewWorkLine : public CommonTipBase
{
public:
    explicit HomeViewWorkLine(NodeRef target);

    std::string_view className() const override { return "HomeViewWorkLine"; }

private:
    void createView();
    void fillRow(Ui& row, const WorkRow& work);
    void goTo(const WorkRow& work);

    Ui ui_;
    RowList<WorkRow> rows_;
    std::map<MapId, size_t> turns_; // of a group, by its first building
};

} // namespace qv

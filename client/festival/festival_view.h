#pragma once

#include "client/festival/turntable_page.h"
#include "client/kit/common_bg_view.h"
#include "client/kit/lists/row_list.h"

#include <map>

namespace qv
{

/// The centre of the festival: a menu of its groups, and the page of the one that is chosen. A page is made
/// when it is first seen, and stays as it was left.
class FestivalView : public CommonBgView
{
public:
    /// One of FestivalGroup.
    explicit FestivalView(int group = FestivalGroup::signIn);

private:
    void fillEntry(Ui& row, const FestivalModel::Page& page);
    void onClickMenuItems(const std::string& group);
    std::unique_ptr<Node> makePage(int64_t group);

    std::string shown_;
    std::map<std::string, NodeRef> pages_;
    RowList<FestivalModel::Page> menu_;
};

} // namespace qv

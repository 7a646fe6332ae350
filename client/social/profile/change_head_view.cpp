#include "client/social/profile/change_head_view.h"

#include "client/channel/rpc_profile.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/tables/current.h"
#include "client/tables/rows/head_row.h"

#include <algorithm>

namespace qv
{

namespace
{

std::vector<std::string> openHeads()
{
    std::vector<const HeadRow*> open;
    for (const HeadRow& head : tableOf<HeadRow>())
        if (head.isOpen)
            open.push_back(&head);
    std::ranges::stable_sort(open, {}, &HeadRow::serial_number);
    std::vector<std::string> names;
    for (const HeadRow* head : open)
        names.push_back(head->name);
    return names;
}

} // namespace

ChangeHeadView::ChangeHeadView(std::string current, Callback<const std::string&> onChanged)
    : Dialog("Layer_Change_Icon", {.dim = 0.6f}),
      current_(std::move(current)),
      onChanged_(std::move(onChanged)),
      heads_(ui, {.row = "playInfo/Node_Change_Head_Item"}, std::bind_front(&ChangeHeadView::fillCell, this))
{
    heads_.show(openHeads());
}

void ChangeHeadView::fillCell(Ui& cell, const std::string& head)
{
    cell.setPicture("head", head + ".png");
    cell.setVisible("select", head == current_);
    cell.onTap("card", [this, head] { choose(head); });
}

void ChangeHeadView::choose(const std::string& head)
{
    constexpr double patience = 3;
    if (isAsking_)
        return TipLayer::code(1446);
    isAsking_ = true;
    patience_ = after(patience, [this] { isAsking_ = false; });
    RpcCode::onChangeHeadClickHandle(head, {this, [this, head] { chosen(head); }});
}

void ChangeHeadView::chosen(const std::string& head)
{
    stop(patience_);
    isAsking_ = false;
    current_ = head;
    heads_.refresh();
    onChanged_(head);
}

} // namespace qv

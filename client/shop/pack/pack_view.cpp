/*
 * Shows the pack as tabs over a list of recycled rows. Turning a tab, switching the sorting or an
 * item event leads to loadPackListView(), which lays the groups of packGroups() out into rows_;
 * the list then asks for nodes through makeRow() and fills them from rows_ by index. Hence rows_
 * and the list's length have to change together, and both follow columns(). A tap opens the item
 * and, if it was new, reports that to the server.
 */
#include "client/shop/pack/pack_view.h"

#include "client/channel/rpc_city.h"
#include "client/kit/items/item_popup_view.h"
#include "client/player/game_user.h"
#include "client/runtime/builders/tip_num.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/navigation/item_icons.h"
#include "client/runtime/screen/layout.h"
#include "client/runtime/values/number_format.h"
#include "client/shop/pack/item_fragment_popup_view.h"
#include "client/shop/shop.h"
#include "client/tables/config_help.h"
#include "client/tables/config_items.h"
#include "engine/ui/list_view.h"
#include "engine/ui/progress_bar.h"

namespace qv
{

using ConfigHelp::getTipStr;
using namespace GameEvent;

namespace
{

constexpr Size cellSize{172, 178};
constexpr float titleHeight = 46, gap = 8;

/// What a row of the list can show.
struct RowParts {
    std::vector<Ui> titles, cells; // one of each for every column
};

} // namespace

void openPack() { showWindow<PackView>(); }

PackView::PackView() : CommonBgView({.layout = "pack/Layer_Pack", .title = getTipStr(1530)})
{
    for (size_t tab = 0; tab < std::size(packPages); ++tab) {
        const std::string button = concat("btn_", tab + 1);
        ui.setText(button + "/ttf_tab", getTipStr(packPages[tab].label));
        ui.setPicture(button + "/icon", packPages[tab].picture);
    }
    ui.onTap("btn_sort", [this] { show(!byKind_); });
    // The list has to exist before a tab is chosen, because turned() leads to loadPackListView(),
    // which uses list_.
    listRows();
    isShowNewTip();
    // Finds the first page with anything to show, so the pack does not open on an empty one; if
    // all are empty, the first page is passed.
    const auto full = std::ranges::find_if(
        packPages, [](const PackPage& page) { return !packGroups(page, false).empty(); });
    tabs_.chooseNews(full == std::end(packPages) ? 0 : static_cast<size_t>(full - std::begin(packPages)));
    addEventListener(EVENT_UPDATE_NEW_SIGN, {this, &PackView::isShowNewTip});
    // These reload the rows directly and not through show(), so the chosen sorting stays and no
    // scrolling to the start is asked for.
    for (const std::string_view change : {EVENT_QV_BUY_NEW, EVENT_QV_ITEM_CHANGE, EVENT_SHOP_BUY_SUCCESS})
        addEventListener(change, {this, &PackView::loadPackListView});
}

// Every page starts grouped by quality, also when the last one was shown by kind, since not every
// page has kinds to switch to.
void PackView::turned(size_t tab)
{
    ui.setVisible("sort", packPages[tab].hasKinds);
    show(false);
}

void PackView::show(bool byKind)
{
    byKind_ = byKind;
    ui.setText("ttf_show", getTipStr(byKind ? 3102 : 3101));
    loadPackListView();
    list_->scrollTo({});
}

void PackView::isShowNewTip()
{
    for (size_t tab = 0; tab < std::size(packPages); ++tab)
        tabs_.setBadge(tab, ownPlayer().getNewPackSignNumByType(packPages[tab].name));
}

// --- the list --------------------------------------------------------------------------------------------

size_t PackView::columns() const
{
    // The last cell needs no gap after it, so one gap is added to the width: 900 gives 908 / 180,
    // which is 5 columns. At least 1 is returned, as makeRow() divides by it.
    return static_cast<size_t>(std::max(1.f, (list_->width() + gap) / (cellSize.width + gap)));
}

void PackView::listRows()
{
    list_ = ui.child<ListView>("list");
    // Looks the row up at the time of the call, so the callbacks stay valid when rows_ is rebuilt.
    const auto rowAt = [this](int index) -> const Row& { return rows_[static_cast<size_t>(index)]; };
    list_->setRows(
        {.make = [this](int) { return makeRow(); },
         .fill = [this, rowAt](Node& node, int index) { fillRow(node, rowAt(index)); },
         .length =
             [rowAt](int index) { return rowAt(index).titles.empty() ? cellSize.height : titleHeight; }},
        0);
}

/// Small groups share a line.
void PackView::loadPackListView()
{
    rows_.clear();
    const size_t full = columns();
    // Starting as a full line makes the first group open a pair of rows by the same test as later
    // ones.
    size_t taken = full;
    for (const PackGroup& group : packGroups(packPages[tabs_.chosen()], byKind_)) {
        // A quality strip fits one column, while the title of a kind needs two, even above a
        // single item.
        const size_t forTitle = group.quality > 0 ? 1 : 2;
        const size_t wide = std::max(group.items.size(), forTitle);
        // With 5 columns, groups of 2, 2 and 4 items start at columns 0, 2 and again 0: the third
        // would end at 8, so it opens a new row of titles and a row of items below it.
        if (taken + wide > full) {
            rows_.resize(rows_.size() + 2);
            taken = 0;
        }
        // The title row is the last but one. That holds here because a group longer than a line
        // leaves it full, so the next group opens a new pair.
        rows_[rows_.size() - 2].titles.push_back({taken, group.title, group.quality});
        for (size_t i = 0; i < group.items.size(); ++i) {
            // Only a group wider than the line gets here, and such a group starts at column 0.
            // With 5 columns and 7 items, the sixth opens a further row without a title.
            if (i > 0 && i % full == 0)
                rows_.emplace_back();
            rows_.back().items.emplace_back(taken + i % full, group.items[i]);
        }
        taken += wide;
    }
    list_->reload(static_cast<int>(rows_.size()));
    ui.setVisible("ttf_empty", rows_.empty());
}

// Builds a row that can serve either purpose, with a title and a cell at each column, because the
// list may reuse it for any index. fillRow() then shows what is needed.
std::unique_ptr<Node> PackView::makeRow() const
{
    auto row = create<Node>();
    auto& parts = row->data<RowParts>();
    const size_t count = columns();
    const float free = list_->width() - static_cast<float>(count) * cellSize.width;
    // The width left over is shared out, half of each share on either side of a cell: at 900 with
    // 5 columns 40 are free, so the cells start at 4, 184, 364 and so on.
    const float between = free / static_cast<float>(count);
    for (size_t i = 0; i < count; ++i) {
        const float left = between / 2 + static_cast<float>(i) * (cellSize.width + between);
        Ui& title = parts.titles.emplace_back(Layout::loadNode("pack/Node_Pack_Title"));
        title.addTo(*row);
        title.root().setPosition(left, 0);
        Ui& cell = parts.cells.emplace_back(Layout::loadNode("pack/Node_Pack_Item_1"));
        cell.addTo(*row);
        cell.root().setAnchor(0, 0);
        cell.root().setPosition(left, 0);
    }
    return row;
}

void PackView::fillRow(Node& node, const Row& row)
{
    auto& [titles, cells] = node.data<RowParts>();
    node.setSize({list_->width(), row.titles.empty() ? cellSize.height : titleHeight});
    // A reused row still shows its former contents, so everything is hidden before the parts in
    // use are shown again.
    for (auto* parts : {&titles, &cells})
        for (Ui& part : *parts)
            part.root().setVisible(false);
    for (const Row::Title& title : row.titles)
        fillTitle(titles[title.column], title);
    for (const auto& [column, item] : row.items) {
        cells[column].root().setVisible(true);
        fillItem(cells[column], item);
    }
}

void PackView::fillTitle(Ui& title, const Row::Title& shown)
{
    const bool hasStrip = shown.quality > 0;
    title.root().setVisible(true);
    title.setVisible("strip", hasStrip);
    title.setVisible("ttf_kind", !hasStrip);
    title.setText(hasStrip ? "strip/ttf" : "ttf_kind", shown.text);
    if (hasStrip)
        title.setPicture("strip", concat("insufficient_resources_bg_quality_strip_", shown.quality, ".png"));
}

void PackView::fillItem(Ui& cell, const ItemModel& item)
{
    const int64_t id = item.getId().toInt(), count = item.getItemNum();
    setCommonQualityBg(cell.child("img_quality"), id);
    cell.put("icon_node", createItemIcon(id).node);
    cell.setText("ttf_title", item.getNameStr());

    // Zero stands for an item that is not made from fragments. It selects the plain count over the
    // progress bar and guards the division below.
    const int64_t need = isFragment(id) ? ConfigHelp::getFragmentNeedNum(id) : 0;
    cell.setVisible("num_bg", need == 0);
    cell.setVisible("bar_bg", need > 0);
    cell.setText("ttf_item_num", shopNum(count));
    if (need > 0) {
        cell.setShare("loading_bar", count, need);
        cell.child<ProgressBar>("loading_bar")
            .setPicture(count >= need ? "common_progress_finish.png" : "common_progress_unfinish.png");
        cell.setText("ttf_num", concat(count, "/", need));
    }
    // The number of whole items that can be made now: 120 fragments at 50 each show 2.
    createTipNum(need > 0 ? count / need : 0, cell.child("tip_num"));
    // A fragment that already suffices for an item shows that number instead of the new sign.
    cell.setVisible("new_sign", ownPlayer().getIsItemsNew(id) > 0 && (need == 0 || count < need));
    cell.onTap("card", [this, id, sign = NodeRef(cell.child("new_sign"))] {
        // Hidden at once, without waiting for the server's answer to reload the list.
        sign->setVisible(false);
        open(id);
    });
}

void PackView::open(int64_t item)
{
    if (isFragment(item))
        ItemFragmentPopupView::show(item);
    else
        ItemPopupView::show(item, {.isUse = true, .isCanGet = true});
    // Only items still marked as new are reported, so opening others sends nothing from here. The
    // list is reloaded when the callback comes.
    if (ownPlayer().getIsItemsNew(item) > 0)
        RpcCode::openPackItem(item, {this, &PackView::loadPackListView});
}

} // namespace qv

#pragma once

#include "client/kit/common_bg_view.h"
#include "client/kit/tabs.h"
#include "client/shop/pack/pack_groups.h"

namespace qv
{

class ListView;

/// All that the player has in his pack. A tap on an item opens it.
class PackView : public CommonBgView
{
public:
    PackView();

private:
    /// The title of a group, or up to a line of its items.
    struct Row {
        std::string title;
        int quality = 0;
        std::vector<ItemModel> items;
    };
    void listRows();
    std::unique_ptr<Node> makeRow() const;
    void fillRow(Node& node, const Row& row);
    void fillItem(Ui& cell, const ItemModel& item);
    void open(int64_t item);

    void turned(size_t tab);
    void show(bool byKind);
    void loadPackListView();
    void isShowNewTip();
    size_t columns() const;

    Ref<ListView> list_;
    Tabs tabs_{ui,
               {{"btn_1"}, {"btn_2"}, {"btn_3"}, {"btn_4"}, {"btn_5"}},
               std::bind_front(&PackView::turned, this)};
    bool byKind_ = false;
    std::vector<Row> rows_;
};

} // namespace qv

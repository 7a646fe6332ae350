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
    /// The titles of one or more groups, or a line of their items; each at its column.
    struct Row {
        struct Title {
            size_t column;
            std::string text;
            int quality;
        };
        std::vector<Title> titles;
        std::vector<std::pair<size_t, ItemModel>> items;
    };
    void listRows();
    std::unique_ptr<Node> makeRow() const;
    void fillRow(Node& node, const Row& row);
    static void fillTitle(Ui& title, const Row::Title& shown);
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

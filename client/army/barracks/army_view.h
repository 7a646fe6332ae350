#pragma once

#include "client/kit/lists/row_list.h"

#include <map>

namespace qv
{

class NodeIconView;

/// All troops of the city in seven sections. Here soldiers are dismissed and heroes revived.
class ArmyView : public Node
{
public:
    ArmyView();

private:
    /// In the order of the layout's "inner_bg1" and so on.
    enum Section { Idle, Heroes, GuildStock, Defence, Occupying, BattleItems, GuildDefence, sectionCount };
    struct Unit {
        int64_t id = 0; // 0: an empty cell
        int64_t count = 0, level = 1;
        bool isDead = false;

        bool operator==(const Unit&) const = default;
    };
    using Marks = std::map<std::pair<int64_t, int64_t>, int64_t>; // how many shall go, by id and level

    static std::vector<Unit> unitsOf(Section section);
    void refresh();
    void fillCell(Section section, Ui& cell, const Unit& unit);
    void fillItem(Ui& cell, const Unit& item);
    void showKept(Section section, const Unit& unit, NodeIconView& card);
    void showCounters();
    void showRequest();
    void requestSoldiers();

    void setEditing(bool isEdit);
    bool mark(Section section, const Unit& unit);
    void dismiss();

    Ui ui_;
    std::vector<RowList<Unit>> lists_;
    bool isEdit_ = false;
    std::map<Section, Marks> marks_;
};

} // namespace qv

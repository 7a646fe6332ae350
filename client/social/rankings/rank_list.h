#pragma once

#include "client/kit/lists/row_list.h"
#include "client/runtime/screen/layout.h"
#include "client/social/rankings/ranking.h"

#include <algorithm>

namespace qv
{

/// A ranking as a list. The own entry never leaves sight: where its row would, it stays at that edge.
template <class Entry>
class RankList
{
public:
    using Fill = std::function<void(Ui& row, const Entry&)>;

    /// `names.list` and `names.empty` are nodes of `ui`.
    RankList(Ui& ui, const RowListNames& names, Fill fill)
        : fill_(fill), rows_(ui, names, fill), ownRow_(Layout::loadNode(names.row))
    {
        ownRow_.resize({view().width(), ownRow_.root().height()});
        ownRow_.root().setAnchor(0.5f, 0.5f);
        ownRow_.root().setVisible(false);
        ownRow_.addTo(view());
        view().onScroll([this](ScrollNotice) { placeOwn(); });
    }

    void show(const Ranking<Entry>& ranking)
    {
        const auto own = std::ranges::find_if(
            ranking.entries, [&](const Entry& entry) { return ranking.own && isSame(entry, *ranking.own); });
        ownIndex_ = static_cast<int>(own - ranking.entries.begin());
        hasOwn_ = ranking.own.has_value();
        if (hasOwn_)
            fill_(ownRow_, *ranking.own);
        const bool standsBehind = hasOwn_ && own == ranking.entries.end();
        view().setPadding(edge, standsBehind ? ownRow_.root().height() + 2 * edge : edge);
        rows_.show(ranking.entries);
        view().scrollTo({});
        placeOwn();
    }
    void setVisible(bool visible) { view().setVisible(visible); }

private:
    static constexpr float edge = 2;

    ListView& view() { return rows_.view(); }
    void placeOwn()
    {
        Node& row = ownRow_.root();
        const float lowest = view().height() - row.height() + 1; // or the row behind it looks out
        const float place = ownIndex_ < view().count() ? view().startOf(ownIndex_) : lowest + 1;
        const float seen = std::clamp(place, 0.f, lowest);
        row.setPosition(view().width() / 2, view().height() - seen - row.height() / 2);
        row.setVisible(hasOwn_ && seen != place);
    }

    Fill fill_;
    RowList<Entry> rows_;
    Ui ownRow_;
    bool hasOwn_ = false;
    int ownIndex_ = 0; // behind the last row for who is not among them
};

} // namespace qv

#pragma once

#include "client/kit/lists/row_list.h"
#include "client/runtime/screen/layout.h"
#include "client/social/rankings/ranking.h"

namespace qv
{

/// A ranking as a list, with the own entry below it.
template <class Entry>
class RankList
{
public:
    using Fill = std::function<void(Ui& row, const Entry&)>;

    /// `names.list` and `names.empty` are nodes of `ui`, and so is `place`, where the own entry stands.
    RankList(Ui& ui, const RowListNames& names, std::string_view place, Fill fill)
        : fill_(fill), rows_(ui, names, fill), place_(ui.child(place)), ownRow_(Layout::loadNode(names.row))
    {
        ownRow_.resize({place_->width(), ownRow_.root().height()});
        ownRow_.root().setAnchor(0, 0);
        ownRow_.root().setPosition(0, 0);
        ownRow_.addTo(*place_);
        place_->setVisible(false);
    }

    void show(const Ranking<Entry>& ranking)
    {
        own_ = ranking.own;
        if (own_)
            fill_(ownRow_, *own_);
        rows_.show(ranking.entries);
        rows_.view().scrollTo({});
        showOwn();
    }
    void setVisible(bool visible)
    {
        rows_.view().setVisible(visible);
        isVisible_ = visible;
        showOwn();
    }

private:
    void showOwn() { place_->setVisible(isVisible_ && own_.has_value()); }

    Fill fill_;
    RowList<Entry> rows_;
    NodeRef place_;
    Ui ownRow_;
    std::optional<Entry> own_;
    bool isVisible_ = true;
};

} // namespace qv

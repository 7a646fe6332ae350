#pragma once

#include "client/kit/lists/row_list.h"
#include "client/social/friends/friend.h"
#include "client/social/social.h"

namespace qv
{

struct Event;

/// The friends at the right edge of a visited city: from there to the next one, or home. One serves a whole
/// trip.
class FriendListView : public FriendPanel
{
public:
    FriendListView();

    void showView();
    void hideView() override;
    bool isShow() const override { return isShow_; }
    /// Called when it has left.
    void setHideFunc(Callback<> onHidden) { onHidden_ = std::move(onHidden); }

    std::string_view className() const override { return "FriendListView"; }

private:
    void fill(bool isNewDay);
    void show(const Value& rows);
    void fillRow(Ui& row, const Friend& player);
    void forget(const Value& uid, bool Friend::*mark);
    void goTo(const std::string& uid);
    void slide(bool isIn);

    Ui ui_;
    RowList<Friend> rows_;
    Callback<> onHidden_;
    bool isKnown_ = false; // whom the rows show; without an answer nobody says that he has no friends
    bool isShow_ = false;
};

} // namespace qv

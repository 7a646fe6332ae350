#pragma once

#include "client/kit/lists/row_list.h"
#include "client/social/friends/friend.h"

namespace qv
{

/// The page of those who ask to be friends, in a layout's `applications`. It changes when the server says so.
class FriendsApplyView
{
public:
    explicit FriendsApplyView(Ui& ui);
    FriendsApplyView(const FriendsApplyView&) = delete; // callbacks of `ui` use it

    void show(Friends applicants);

private:
    void refuseAll();

    Ui& ui_;
    RowList<Friend> rows_;
};

} // namespace qv

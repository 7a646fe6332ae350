#pragma once

#include "client/kit/lists/row_list.h"
#include "client/social/friends/friend.h"

namespace qv
{

/// The page of the friends with their chests, in a layout's `my_friends`.
class MyFriendsView
{
public:
    explicit MyFriendsView(Ui& ui);
    MyFriendsView(const MyFriendsView&) = delete; // callbacks of `ui` use it

    void show(Friends friends);
    /// Of one friend, that he has something no longer.
    void forget(const Value& uid, bool Friend::*mark);
    void dropStrangers();
    void setResetTime(int64_t time);

private:
    void showTime();

    Ui& ui_;
    int64_t resetTime_ = 0;
    RowList<Friend> rows_;
};

} // namespace qv

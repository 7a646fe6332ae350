#pragma once

#include "client/kit/lists/row_list.h"
#include "client/social/friends/friend.h"

namespace qv
{

/// The page of those who may be asked, in a layout's `recommendations`: whom the server proposes, or whom the
/// player has looked for.
class FriendsRecommendView
{
public:
    explicit FriendsRecommendView(Ui& ui);
    FriendsRecommendView(const FriendsRecommendView&) = delete; // callbacks of `ui` use it

    /// Also ends a search.
    void show(Friends recommended);
    /// Somebody has become a friend, or is one no longer.
    void refresh();
    void setResetTime(int64_t time);

private:
    using Rows = RowList<Friend>;

    Rows makeRows(bool isSearch);
    void search();
    void showSearch(bool isSearch);
    void showTime();
    void ask(const Friend& player, bool isSearch);

    Ui& ui_;
    bool isSearch_ = false;
    int64_t resetTime_ = 0;
    Rows recommended_, found_;
};

} // namespace qv

#pragma once

#include "client/kit/common_bg_view.h"
#include "client/kit/tabs.h"
#include "client/social/friends/friends_apply_view.h"
#include "client/social/friends/friends_recommend_view.h"
#include "client/social/friends/my_friends_view.h"

namespace qv
{

struct Event;

/// The window of the friends, with pages for them, for those who ask, and for those who may be asked.
class FirendsView : public CommonBgView
{
public:
    enum Page : size_t { friends, applications, recommendations, pageCount };

    /// `isLevel`: a hand points at the recommendations until they are chosen.
    FirendsView(bool isLevel, bool isGoRecommend);

    void changePage(Page page) { tabs_.choose(page); }

private:
    void turned(size_t page);
    void pointAtRecommendations();
    void listenToFriends();
    void fetch();
    void take(const Value& answer);
    void friendsChanged(const Event& event);
    void showCount();
    void showBadge();

    MyFriendsView friends_;
    FriendsApplyView applications_;
    FriendsRecommendView recommendations_;
    NodeRef guide_;
    Tabs tabs_{ui,
               {{"btn_1", "my_friends"}, {"btn_2", "applications"}, {"btn_3", "recommendations"}},
               std::bind_front(&FirendsView::turned, this)};
};

} // namespace qv

#include "app/samples/sample.h"
#include "client/city/city.h"
#include "client/social/friends/friend_list_view.h"
#include "client/social/friends/friends_view.h"

namespace qv
{

namespace
{

const Sample friends("friends", [] { openFriendsView(); });
const Sample none("friends_none", "new", [] { openFriendsView(); });
const Sample hint("friends_hint", [] { openFriendsView(true); });
const Sample requests("friends_requests",
                      [] { showWindow<FirendsView>(false, false)->changePage(FirendsView::applications); });
const Sample noRequests("friends_requests_none", "new",
                        [] { showWindow<FirendsView>(false, false)->changePage(FirendsView::applications); });
const Sample recommended("friends_recommended", [] { openFriendsView(false, true); });
const Sample panel("friends_panel", [] { showDialog<FriendListView>()->showView(); });

} // namespace

} // namespace qv

#pragma once

#include "client/rules/map_id.h"
#include "client/social/models/chat_model.h"
#include "client/social/models/mail_box_model.h"
#include "client/social/player_actions.h"
#include "client/social/profile/name_change.h"
#include "client/social/rankings/rank_list.h"
#include "client/social/rankings/ranked_row.h"
#include "engine/scene/node.h"

namespace qv
{

/// Lets the record and the server's pushes fill chat and mailbox.
void startSocial();

/// The list of friends that slides in during a visit, a child of the main scene.
class FriendPanel : public Node
{
public:
    virtual bool isShow() const = 0;
    virtual void hideView() = 0;
};
/// nullptr while the running scene has none.
FriendPanel* friendPanel();

/// Asks the guild for soldiers: when there is room for them, and after an offer to skip the time until he
/// may. `menuOf`: the building whose menu comes back afterwards. The dialog closes when `ownRequest` ends.
void openRequestSoldierView(const MapId& menuOf = {}, int64_t ownRequest = 0);

/// The population of guild soldiers for which his hall has room left.
int64_t roomForGuildSoldiers();

/// `isLevel`: a hand points at the page where friends can be found; `isGoRecommend` opens that page.
void openFriendsView(bool isLevel = false, bool isGoRecommend = false);
void openMail();
void openRankings();
/// When the server has told of him.
void openProfile(std::string_view uid);
/// For the guild, too.
void openNameChange(NameChange change);

} // namespace qv

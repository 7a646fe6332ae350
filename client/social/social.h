#pragma once

#include "client/social/models/chat_model.h"
#include "client/social/models/mail_box_model.h"
#include "client/social/player_actions.h"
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

// --- not open yet: each says so in a toast
void openFriendsView(bool isLevel = false, bool isGoRecommend = false);
void openMail();
void openRankings();
void openProfile(std::string_view uid);

} // namespace qv

#pragma once

#include "client/social/models/chat_model.h"
#include "client/social/models/mail_box_model.h"

namespace qv
{

/// Lets the record and the server's pushes fill chat and mailbox.
void startSocial();

// --- not open yet: each says so in a toast
void openFriendsView(bool isLevel = false, bool isGoRecommend = false);
void openMail();
void openRankings();
void openProfile(std::string_view uid);

} // namespace qv

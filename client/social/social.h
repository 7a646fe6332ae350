#pragma once

#include "client/social/models/chat_model.h"
#include "client/social/models/mail_box_model.h"

namespace qv
{

/// Lets the record and the server's pushes fill chat and mailbox.
void startSocial();

} // namespace qv

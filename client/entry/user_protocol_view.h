#pragma once

#include "client/kit/dialog.h"
#include "client/runtime/events/event_emitter.h"

namespace qv
{

/// The user agreement. It is left by agreeing, which raises "agree", or with the application.
class UserProtocolView : public Dialog, public EventEmitter
{
public:
    UserProtocolView();

private:
    void agree();
    void askAboutRefusal();
};

Ref<UserProtocolView> showUserProtocol();

/// The same consent as a line with a box to tick; no screen has one at present. Raises "isAgreePro"
/// {isAgree}.
class AgreementStrip : public Node, public EventEmitter
{
public:
    AgreementStrip();
};

} // namespace qv

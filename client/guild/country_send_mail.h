#pragma once

#include "client/kit/dialog.h"

namespace qv
{

/// Where the leaders write a mail to all members.
class CountrySendMail : public Dialog
{
public:
    CountrySendMail();

private:
    void send();
};

} // namespace qv

#pragma once

#include "client/kit/dialog.h"

namespace qv
{

/// Sound, battle display, language and the account's buttons of this build.
class SetView : public Dialog
{
public:
    SetView();

private:
    void addSwitches();
    void addAccountButtons();
    void label();
    void chooseLanguage();
    void changeLanguage(const std::string& code);
};

} // namespace qv

#pragma once

#include "client/kit/dialog.h"

#include <string>

namespace qv
{

/// The tutorial asks for the name of the city. It stays until the server has taken one.
class GuideSetNameView : public Dialog
{
public:
    explicit GuideSetNameView(Callback<> onNamed);

private:
    void propose();
    void send();
    void named();

    Callback<> onNamed_;
    std::string proposal_;
    int proposals_ = 0;
};

} // namespace qv

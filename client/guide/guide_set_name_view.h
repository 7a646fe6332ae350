#pragma once

#include "client/kit/dialog.h"

namespace qv
{

/// The tutorial asks for the name of the city. It stays until the server has taken one.
class GuideSetNameView : public Dialog
{
public:
    explicit GuideSetNameView(Callback<> onNamed);

private:
    void send();
    void named();

    Callback<> onNamed_;
};

} // namespace qv

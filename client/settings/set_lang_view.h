#pragma once

#include "client/kit/dialog.h"

namespace qv
{

/// The choice of language, above the settings. It goes with each of its buttons.
class SetLangView : public Dialog
{
public:
    /// `onCloseAll`: the close button was pressed, not the one that leads back.
    SetLangView(Callback<const std::string& /*code*/> onSelect, Callback<> onCloseAll);

protected:
    void onTouchEndedHandle(bool, Point) override {}
    void onBackKey() override { remove(); }
};

} // namespace qv

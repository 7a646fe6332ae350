#pragma once

#include "client/kit/dialog.h"
#include "client/kit/tips/common_tip_view.h"

namespace qv
{

/// Who attacked the city while the player was away, and what that cost and brought him.
class BeAttackedView : public Dialog
{
public:
    /// `reports`: as the server sends them, in any order.
    BeAttackedView(const Value& reports, Callback<> onClosed);

private:
    void showChest();

    Ref<CommonTipView> tipTopComView_;
};

} // namespace qv

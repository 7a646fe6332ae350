#pragma once

#include "client/kit/dialog.h"
#include "client/kit/tips/common_tip_view.h"

#include <utility>

namespace qv
{

/// When and by whom: the server may tell of the same attack again, in any order, and of two in one second.
using AttackId = std::pair<int64_t, std::string>;
AttackId attackId(const Value& report);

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

/// Opens it, but leaves out what the player has confirmed on this device: until the server knows that he has
/// read them, it tells of attacks again. With nothing left, `onClosed` runs at once.
void showAttacks(const Value& reports, Callback<> onClosed);

} // namespace qv

#pragma once

#include "client/hud/hud_part.h"

namespace qv::hud
{

/// The small signs that time can change: those under the head, the play time, sped-up builders, and the keys
/// of the defence.
class StatusIcons : Part
{
public:
    explicit StatusIcons(HomeView& home);

    void onGetKeyCartoon(int64_t count);

private:
    void onUpdateUnderHeadStatus();
    void showVipEnding();
    void setBtnCm();
    void showWorkerSpeed();
    void tickYieldKey();
    void setPicture(std::string_view name, std::string_view picture);

    Ui keyBadge_;
    NodeRef speedMark_;
};

} // namespace qv::hud

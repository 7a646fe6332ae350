#pragma once

#include "client/kit/dialog.h"

namespace qv
{

/// The rules of one group of the festival. Only its close button closes it.
class ActivityFestivalAlertView : public Dialog
{
public:
    /// One of FestivalGroup.
    explicit ActivityFestivalAlertView(int group);
};

} // namespace qv

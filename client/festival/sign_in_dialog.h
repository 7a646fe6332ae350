#pragma once

#include "client/kit/dialog.h"

namespace qv
{

/// The seven days of signing in, and the way to the rest of the festival.
class ActivityFestivalView : public Dialog
{
public:
    ActivityFestivalView();

private:
    void refresh();
};

} // namespace qv

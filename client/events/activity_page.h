#pragma once

#include "client/kit/ui.h"

namespace qv
{

/// What the centre of activities shows beside its menu.
class ActivityPage : public Node
{
protected:
    ActivityPage(std::string_view layout, Size size);

    Ui ui;
};

} // namespace qv

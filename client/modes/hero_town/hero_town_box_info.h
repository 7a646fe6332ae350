#pragma once

#include "client/kit/dialog.h"
#include "client/kit/lists/row_list.h"
#include "client/tables/award.h"

namespace qv
{

/// What the chest of a floor holds.
class HeroTownBoxInfo : public Dialog
{
public:
    explicit HeroTownBoxInfo(Awards contents);

private:
    RowList<Award> rows_;
};

} // namespace qv

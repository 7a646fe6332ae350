#pragma once

#include "client/kit/dialog.h"
#include "client/player/record/slavery.h"

namespace qv
{

/// The soldiers who guard a slave's city.
class SlaveCheckGarrison : public Dialog
{
public:
    explicit SlaveCheckGarrison(const record::SlaveSlot& slave);
    void onClose() override;
};

} // namespace qv

#pragma once

#include "client/kit/dialog.h"

namespace qv
{

class BuildItemModel;

/// Lets a defence building send out its other kind of soldiers.
class SoldierChangeView : public Dialog
{
public:
    explicit SoldierChangeView(std::shared_ptr<BuildItemModel> building);

private:
    void initBtn();
    void btnClickBuy();
    void changed();
    void reloaded();

    std::shared_ptr<BuildItemModel> building_;
    int64_t disId_; // its choice when the dialog opened
};

} // namespace qv

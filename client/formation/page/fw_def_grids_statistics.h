#pragma once

#include "client/kit/ui.h"

namespace qv
{
class CommonTipView;
}

namespace qv::formation
{

/// Counts the cells that a defence fills against those that it takes to earn keys. Works on "def_save_cont".
class FWDefGridsStatistics
{
public:
    /// `page` gets the tip that explains the rule.
    FWDefGridsStatistics(Ui& ui, Node& page);

    void onUpdate(int cellsInUse);
    bool getIsFull() const { return isFull_; }

private:
    void onCreateTipMsgHandle();

    Ui& ui_;
    Node& page_;
    int64_t cellsNeeded_ = 0;
    int64_t keys_ = 0;
    bool isFull_ = false;
    Ref<CommonTipView> tip_;
};

} // namespace qv::formation

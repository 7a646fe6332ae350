#pragma once

#include "engine/scene/node.h"

namespace qv
{

/// Over everything. It keeps all touches away for the moment in which a guide's hole is made, and never
/// longer than a second: whoever was to free them may be gone.
class GuideTopMaskView : public Node
{
public:
    GuideTopMaskView();
    void init() override;
    void setIsSwallow(bool isOn);
    bool covers(Point) const override { return true; }
    std::string_view className() const override { return "GuideTopMaskView"; }

private:
    ActionId freeAgain_;
};

} // namespace qv

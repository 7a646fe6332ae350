#pragma once

#include "engine/text/label.h"

namespace qv
{

/// For developers: how many pictures a second the player gets, in the corner of the screen.
class FrameStatistics : public Label
{
public:
    void init() override;
    void draw(Canvas& canvas) override;

private:
    int drawn_ = 0;
};

} // namespace qv

#pragma once

#include "engine/text/number_label.h"

namespace qv
{

/// A number that goes with a unit. In a crowd these stand on each other, which no text of a window may.
class UnitNumber : public NumberLabel
{
public:
    using NumberLabel::NumberLabel;
    std::string_view kind() const override { return "number"; }
    bool covers(Point) const override { return false; }
};

} // namespace qv

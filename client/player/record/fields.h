#pragma once

#include "base/value.h"

namespace qv
{
class GameUser;
}

namespace qv::record
{

/// The roads on which the server's fields come. Most are taken only from some of them.
enum Road : unsigned {
    Load = 1,   // a whole record
    Update = 2, // `updateData`
    Base = 4,   // `baseData`
};

/// Hands each field that `message` has, and that is taken from that road, to its part of the record.
void takeFields(GameUser& player, const Value& message, Road road);

} // namespace qv::record

#pragma once

#include "base/value.h"

#include <vector>

namespace qv
{

/// So many of a thing, as a cost or a reward. The thing is an item id or the word of a resource ("coin"), as
/// the lookups of ConfigHelp take it.
struct Award {
    Value thing;
    int64_t count = 0;
};
using Awards = std::vector<Award>;

} // namespace qv

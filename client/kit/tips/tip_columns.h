#pragma once

#include "engine/scene/node.h"

namespace qv
{

struct TipRow {
    std::string left, right; // a name and its value
};

/// Names and their values, which meet at one line; in Arabic the names stand on the right. As large as they
/// are.
class TipColumns : public Node
{
public:
    explicit TipColumns(const std::vector<TipRow>& rows);
};

} // namespace qv

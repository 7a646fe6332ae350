#pragma once

#include <optional>

namespace qv
{

class Node;

struct Shake {
    int etype = 0;                 // 1 to 6; any other only ends a shake that runs
    std::optional<double> dipOnce; // pattern 4: a single dip after so many seconds, in place of six
};

/// A shake that still runs on the node ends first. Each leaves the node where it stood.
void shake(Node& node, const Shake& how);

} // namespace qv

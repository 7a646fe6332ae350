#pragma once

#include <cstddef>

namespace qv
{

/// What must not grow in number however long the game runs.
enum class Living { Node, Listener, Action, Timer, Texture };

/// A member that has its owner counted, for tests of leaks: also what nobody can reach any more.
template <Living>
class Counted
{
public:
    Counted() { ++count_; }
    Counted(const Counted&) noexcept { ++count_; }
    Counted& operator=(const Counted&) = default;
    ~Counted() { --count_; }

    /// How many there are now.
    static size_t count() { return count_; }

private:
    friend class Node; // which counts itself, to spare its header this one
    static inline size_t count_ = 0;
};

} // namespace qv

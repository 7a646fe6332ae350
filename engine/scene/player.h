#pragma once

namespace qv
{

class ActionRunner;
class Node;

enum class Loop { No, Yes };

/// What plays by itself on a node, beside its actions: the clips of a figure, the timeline of a layout.
class Player
{
public:
    explicit Player(Node& node);
    virtual ~Player();
    Player(const Player&) = delete;
    Player& operator=(const Player&) = delete;

protected:
    /// At the very start of each step while the node is part of the running scene and its time passes, so
    /// that whatever stops or replaces something finds it played up to that moment.
    virtual void advance(double seconds) = 0;

private:
    friend class ActionRunner;
    Node& node_;
    ActionRunner* runner_; // nullptr after the end of the engine, which nodes may outlive
};

} // namespace qv

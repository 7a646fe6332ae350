#pragma once

#include "engine/census.h"
#include "engine/scene/action.h"
#include "engine/scene/player.h"

#include <cstddef>
#include <memory>
#include <vector>

namespace qv
{

/// Runs the actions, the players and the update() calls of all nodes. They lie in one flat list each, in the
/// order in which they began. Callbacks may start and stop anything: what is stopped leaves the list after
/// the step only.
class ActionRunner
{
public:
    ActionRunner() = default;
    ~ActionRunner();
    ActionRunner(const ActionRunner&) = delete;
    ActionRunner& operator=(const ActionRunner&) = delete;

    ActionId run(Node& node, Action action, int tag);
    void stop(uint64_t number);
    void setUpdating(Node& node, bool updating);
    void add(Player& player);
    void drop(const Player& player);

    void stepPlayers(double seconds);
    /// `now`: the clock's time at the end of the step. What began at this very moment waits for the next
    /// step.
    void stepActions(double now, double seconds);
    void callUpdates(double seconds);
    /// Destroys what has ended.
    void sweep();

    /// For actions made of others, after each of them: false when a callback stopped the whole, or took its
    /// node out of the running scene.
    bool goesOn() const;

private:
    struct Entry {
        uint64_t number; // ascending
        Node* node;      // nullptr: ended
        std::unique_ptr<ActionStep> step;
        double since; // when it was started; waits while the node is not on the screen
        bool begun = false;
        Counted<Living::Action> counted;
    };
    void stepCurrent(double seconds);

    std::vector<Entry> entries_;
    size_t current_ = 0; // the entry whose step runs
    uint64_t lastNumber_ = 0;
    bool someEnded_ = false;
    std::vector<Node*> updating_;  // nullptr: ended
    std::vector<Player*> players_; // likewise
};

ActionRunner& theActionRunner();

} // namespace qv

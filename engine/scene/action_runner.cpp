/*
 * Moves players, actions and update() calls forward in time and keeps the lists of them. Callbacks
 * may start or stop others during a walk, so additions go to the end, removals only leave a
 * nullptr, and sweep() closes the gaps afterwards. The walks go by index up to a count taken
 * beforehand, which leaves new arrivals for a later step. Action numbers ascend with the order of
 * the list, and stop() relies on that for its binary search.
 */
#include "engine/scene/action_runner.h"

#include "engine/engine.h"
#include "engine/guard.h"
#include "engine/scene/node_extras.h"

#include <algorithm>
#include <iterator>
#include <utility>

namespace qv
{

Player::Player(Node& node) : node_(node), runner_(&theActionRunner()) { runner_->add(*this); }

Player::~Player()
{
    // The runner may have gone first; its destructor then set runner_ to nullptr.
    if (runner_)
        runner_->drop(*this);
}

ActionRunner::~ActionRunner()
{
    // Nodes may outlive the engine.
    for (Entry& entry : entries_)
        if (Node* node = std::exchange(entry.node, nullptr))
            node->extras_->actions.clear();
    for (Node* node : updating_)
        if (node)
            node->extras_->updating = false;
    for (Player* player : players_)
        if (player)
            player->runner_ = nullptr;
    // The loop above emptied the entries without stop(), so sweep() has to be told that there is
    // work.
    someEnded_ = true;
    sweep();
}

ActionId ActionRunner::run(Node& node, Action action, int tag)
{
    // The first number is 1, so that 0 can stand for no action in an ActionId.
    const uint64_t number = ++lastNumber_;
    entries_.push_back({number, &node, std::move(action).release(), theClock().now()});
    node.extras().actions.push_back({number, tag});
    return {number};
}

void ActionRunner::stop(uint64_t number)
{
    const auto entry = std::lower_bound(entries_.begin(), entries_.end(), number,
                                        [](const Entry& e, uint64_t wanted) { return e.number < wanted; });
    // A number that was never given out, has ended or is already swept does nothing.
    if (entry == entries_.end() || entry->number != number || !entry->node)
        return;
    auto& actions = entry->node->extras_->actions;
    // The node forgets the action at once, while the step object stays until sweep(), as it may be
    // the one that is running.
    std::erase_if(actions, [number](const auto& action) { return action.number == number; });
    entry->node = nullptr;
    someEnded_ = true;
}

void ActionRunner::add(Player& player) { players_.push_back(&player); }

void ActionRunner::drop(const Player& player)
{
    *std::find(players_.begin(), players_.end(), &player) = nullptr;
}

void ActionRunner::stepPlayers(double seconds)
{
    const size_t count = players_.size();
    for (size_t i = 0; i < count; ++i) {
        Player* player = players_[i];
        if (player && player->node_.running() && player->node_.pace_ > 0)
            guard("player", [=] { player->advance(seconds * player->node_.pace_); });
    }
}

void ActionRunner::stepActions(double now, double seconds)
{
    const size_t count = entries_.size();
    // The index is a member because stepCurrent() and goesOn() find the running entry through it.
    for (current_ = 0; current_ < count; ++current_) {
        const Entry& entry = entries_[current_];
        if (!entry.node || !entry.node->running() || entry.node->pace_ <= 0 ||
            (!entry.begun && entry.since >= now))
            continue;
        // At a pace of 2, a step of 0.1 s counts as 0.2 s for this node's actions.
        const double passed = seconds * entry.node->pace_;
        // Callbacks are guarded where they are called. What fails here would fail in every step.
        if (!guard("action", [this, passed] { stepCurrent(passed); }))
            stop(entries_[current_].number);
    }
}

void ActionRunner::stepCurrent(double seconds)
{
    Entry& entry = entries_[current_]; // moves when callbacks start actions
    // Step and node are taken out before any callback runs; unlike the entry, they do not move
    // when the list grows.
    ActionStep& step = *entry.step;
    Node& node = *entry.node;
    if (!entry.begun) {
        entry.begun = true;
        step.start(node);
    }
    // Looked up by index again, since `entry` may no longer be valid here.
    if (step.step(node, seconds) >= 0)
        stop(entries_[current_].number);
}

bool ActionRunner::goesOn() const
{
    const Node* node = entries_[current_].node;
    return node && node->running();
}

void ActionRunner::setUpdating(Node& node, bool updating)
{
    if (updating == node.extras().updating)
        return;
    node.extras().updating = updating;
    if (updating)
        updating_.push_back(&node);
    else
        *std::find(updating_.begin(), updating_.end(), &node) = nullptr;
}

void ActionRunner::callUpdates(double seconds)
{
    const size_t count = updating_.size();
    for (size_t i = 0; i < count; ++i) {
        Node* node = updating_[i];
        if (node && node->running() && node->pace_ > 0)
            guard("update", [node, seconds] { node->update(seconds * node->pace_); });
    }
}

void ActionRunner::sweep()
{
    std::erase(updating_, nullptr);
    std::erase(players_, nullptr);
    if (!someEnded_)
        return;
    // Reset before anything is destroyed, so that a stop() from a dying callback is kept for the
    // next sweep. The partition must be stable, or the numbers would no longer ascend.
    someEnded_ = false;
    // What the callbacks hold dies only when the list is in order again: it may stop further actions.
    const auto firstEnded =
        std::stable_partition(entries_.begin(), entries_.end(), [](const Entry& e) { return e.node; });
    const std::vector<Entry> ended(std::make_move_iterator(firstEnded),
                                   std::make_move_iterator(entries_.end()));
    entries_.erase(firstEnded, entries_.end());
}

} // namespace qv

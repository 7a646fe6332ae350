#pragma once

#include "base/geometry.h"
#include "base/value.h"
#include "engine/scene/ref.h"

#include <string>
#include <string_view>
#include <vector>

namespace qv
{

/// A node of the running scene as a player meets it.
struct SeenNode {
    Node* node = nullptr;
    /// What of it lies on the screen, in design units; empty when a player cannot see it.
    Rect box;
    bool visible() const { return box.width > 0 && box.height > 0; }
};

/// Looks through the running scene for what a player can see. Good until the next step.
class ScreenSearch
{
public:
    ScreenSearch();
    /// Only through these and what is in them.
    explicit ScreenSearch(const std::vector<NodeRef>& roots);

    /// `query`: a node's name ("btn_login"), a path of names ("bg/btn_sure"), or a text in double quotes.
    /// "#2" behind it takes the second match only. The front-most comes first, hidden ones last.
    std::vector<SeenNode> find(std::string_view query) const;
    /// All that can be seen, in drawing order.
    const std::vector<SeenNode>& seen() const { return seen_; }
    struct Aim {
        Point at;
        const Node* inTheWay = nullptr; // what hides all of it
    };
    /// Where a player would touch it: its middle, or another place where it can be seen.
    Aim aimAt(const SeenNode& wanted) const;
    /// Names words that a player cannot read, since they leave the screen or stand on each other; else empty.
    /// At both sides, the screen ends so much earlier.
    std::string unreadable(float cutout = 0) const;

private:
    const Node* inTheWay(const Node& wanted, Point at) const;
    void add(Node& node, const Rect& clip, float opacity, bool shown);

    std::vector<SeenNode> seen_;
    std::vector<Node*> hidden_;
};

/// Whether a player can see one that `ScreenSearch::find` would answer: much quicker, for each step of a
/// wait.
bool isOnScreen(std::string_view query);

/// "LoginScene/bg/btn_login"
std::string pathOf(const Node& node);

} // namespace qv

#pragma once

#include "base/geometry.h"

#include <memory>
#include <optional>
#include <vector>

namespace qv
{

class Node;
struct HoverListener;
template <class Listener>
struct HeldListener;

/// Tells nodes that the mouse pointer came over them and went, and that its wheel turned.
class Hover
{
public:
    /// On the screen, in design units.
    void pointAt(Point at) { at_ = at; }
    /// It left the window, or there is none.
    void leave() { at_.reset(); }
    /// By so many notches, to the right and away from the player. What cannot move up and down takes such a
    /// turn as one to the side, if nobody else wants it.
    void turnWheel(Point by);

    /// Whether it stands where a player can write, and should look like that.
    void setOverText(bool over) { overText_ = over; }
    bool overText() const { return overText_; }

    /// Nodes also come and go under a pointer that rests.
    void step();
    void nodeLeft(Node& node);

private:
    using Listener = std::shared_ptr<HeldListener<HoverListener>>;

    static const Node* frontMost(const Node& node, Point at);
    /// Front-most first; nullptr for a pointer that is over nothing.
    const Node* underPointer() const;
    std::vector<Listener> listenersNow() const;
    bool offerTurn(Point by) const;

    std::optional<Point> at_;
    bool overText_ = false;
    std::vector<Listener> under_; // those that heard it come
};

} // namespace qv

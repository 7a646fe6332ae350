#pragma once

#include "base/geometry.h"

#include <cstdint>
#include <functional>

namespace qv
{

/// A finger or the mouse, in screen coordinates (design units).
struct Touch {
    int finger = 0;
    Point start;
    Point previous;
    Point at;
};

struct TouchListener {
    /// Answers whether it takes the touch; only then the rest is called.
    std::function<bool(const Touch&)> began;
    std::function<void(const Touch&)> moved;
    std::function<void(const Touch&)> ended;
    /// The platform or a view that scrolls took the touch away, or the listener's node left the screen in the
    /// middle of it.
    std::function<void(const Touch&)> cancelled;
    /// A touch that it takes does not reach the nodes behind; further listeners of its own node hear of it
    /// all the same. false lets what lies behind have it too.
    bool swallow = true;
    /// Nodes that are hidden, or clipped away under the finger, hear of no touch, unless this is set.
    bool whenHidden = false;
    /// Follows every finger, for pinching. Else one touch at a time: further fingers pass it by.
    bool allFingers = false;
    /// Hears of touches that nodes within its own take, too: views that scroll under a finger, whatever it
    /// pressed. See Input::claim.
    bool overhears = false;
};

/// The mouse pointer over a node, its children included. Phones have none.
struct HoverListener {
    std::function<void()> came;
    /// Also when the node left the screen, or something came to lie in front of it.
    std::function<void()> went;
};

/// Calls answer whether they take the turn; else the nodes around hear of it.
struct WheelListener {
    /// `by`: notches to the right and away from the player, fractions among them.
    std::function<bool(Point by, Point at)> turned;
};

enum class Key {
    Back,
    Enter,
    Tab,
    Backspace,
    Delete,
    Left,
    Right,
    Up,
    Down,
    Home,
    End,
    SelectAll, // this and the following: a letter with Ctrl
    Copy,
    Cut,
    Paste
};

/// Keys that change what others do, as long as they are down.
struct HeldKeys {
    bool shift = false;
    bool control = false;
};

struct KeyListener {
    /// Called on release. Answers whether it took the key; others do not hear of it then.
    std::function<bool(Key)> released;
};

struct ListenerId {
    uint64_t number = 0;
    explicit operator bool() const { return number != 0; }
};

} // namespace qv

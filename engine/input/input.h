#pragma once

#include "engine/input/hover.h"
#include "engine/input/touch.h"
#include "engine/scene/ref.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace qv
{

/// Who gets the keyboard: text fields implement it.
class TextInput
{
public:
    virtual ~TextInput() = default;
    virtual void typed(std::string_view text) = 0;
    /// Text that an input method is still composing; empty when done.
    virtual void composing(std::string_view text) = 0;
    virtual bool key(Key key) = 0;
    virtual void focusLost() = 0;
    /// Where the text stands on the screen, for the input method's own window.
    virtual Rect caretBox() const = 0;
};

/// Hands touches, keys and typed text to the nodes of the running scene. The window, the driver and tests
/// feed it.
class Input
{
public:
    Input();
    ~Input();

    void press(int finger, Point at);
    void move(int finger, Point at);
    void release(int finger, Point at);
    void cancel(int finger);
    void cancelAll();
    /// The touch becomes a drag of `node`, such as a list that scrolls: false when another node drags
    /// already. What else took it goes on hearing of it.
    bool claim(int finger, Node& node);
    /// All touches that `node` and those below it took are cancelled for them.
    void cancelWithin(const Node& node);
    /// The node whose listener took the finger's touch and swallows it; empty when nobody did.
    NodeRef takenBy(int finger) const;
    /// Those of the running scene that listen for touches, seen or not.
    std::vector<const Node*> listeningNodes() const;
    /// Whether any finger is down.
    bool touched() const;
    /// Another number for each press and each release.
    uint64_t turn() const { return turn_; }

    /// The mouse pointer, pressed or not.
    Hover& hover();

    void hold(HeldKeys held) { held_ = held; }
    HeldKeys held() const { return held_; }
    void key(Key key);
    void type(std::string_view text);
    void compose(std::string_view text);

    /// `node` is the TextInput's own node: the focus ends with it, and with a touch that it does not take.
    void focus(TextInput& input, Node& node);
    void dropFocus();
    /// nullptr when no text field has the focus.
    TextInput* focused() const;

private:
    friend class Node;
    /// Its touches are cancelled, its focus ends.
    void nodeLeft(Node& node);

    struct State;
    std::unique_ptr<State> state_;
    HeldKeys held_;
    uint64_t turn_ = 0;
};

Input& theInput();

} // namespace qv

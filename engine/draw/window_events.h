#pragma once

#include "base/geometry.h"

#include <cstdint>
#include <memory>
#include <utility>
#include <vector>

struct SDL_Cursor;
struct SDL_Window;
union SDL_Event;

namespace qv
{

class TextInput;

/// What happens to the window, handed on: fingers, mouse, keys and text to theInput(), its size to
/// theStage(), its coming, going and closing to theEngine().
class WindowEvents
{
public:
    explicit WindowEvents(SDL_Window* window);

    /// Everything since the last call.
    void take();
    /// Nobody can see the window.
    bool hidden() const { return away_ || hidden_; }
    /// Whether the window may have lost its picture since the last call.
    bool takeDamage() { return std::exchange(damaged_, false); }

private:
    void handle(const SDL_Event& event);
    void press(int64_t pointer, Point share);
    void move(int64_t pointer, Point share);
    void release(int64_t pointer, Point share);
    void letGo();
    void compose(const char* text);
    void setAway(bool away);
    void fitStage();
    void serveTextInput();
    void servePointer();

    SDL_Window* window_;
    std::vector<int64_t> pointers_; // what presses now; its place is the finger's number
    bool away_ = false, hidden_ = false, damaged_ = false;
    std::shared_ptr<SDL_Cursor> textPointer_;
    bool overText_ = false;             // what the pointer looks like
    const TextInput* served_ = nullptr; // what the input method writes into
    bool composes_ = false;             // it has begun a word
};

} // namespace qv

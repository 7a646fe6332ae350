#pragma once

#include "base/geometry.h"

#include <cstdint>
#include <vector>

struct SDL_Window;
union SDL_Event;

namespace qv
{

/// What happens to the window, handed on: fingers, mouse, keys and text to theInput(), its size to
/// theStage(), its coming, going and closing to theEngine().
class WindowEvents
{
public:
    explicit WindowEvents(SDL_Window* window) : window_(window) {}

    /// Everything since the last call.
    void take();

private:
    void handle(const SDL_Event& event);
    void press(int64_t pointer, Point share);
    void move(int64_t pointer, Point share);
    void release(int64_t pointer, Point share);
    void setAway(bool away);
    void fitStage();
    void serveTextInput();

    SDL_Window* window_;
    std::vector<int64_t> pointers_; // what presses now; its place is the finger's number
    bool away_ = false;
};

} // namespace qv

#pragma once

#include "base/geometry.h"

#include <cstdint>
#include <memory>
#include <vector>

struct SDL_Cursor;
struct SDL_Window;
union SDL_Event;

namespace qv
{

/// What happens to the window, handed on: fingers, mouse, keys and text to theInput(), its size to
/// theStage(), its coming, going and closing to theEngine().
class WindowEvents
{
public:
    explicit WindowEvents(SDL_Window* window);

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
    void servePointer();

    SDL_Window* window_;
    std::vector<int64_t> pointers_; // what presses now; its place is the finger's number
    bool away_ = false;
    std::shared_ptr<SDL_Cursor> textPointer_;
    bool overText_ = false; // what the pointer looks like
};

} // namespace qv

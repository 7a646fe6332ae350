#pragma once

#include "base/geometry.h"
#include "base/result.h"

#include <memory>
#include <string>

namespace qv
{

class Stage;

/// The window with its graphics context, or, in driven runs, a picture in its place.
/// Without a window the context is made when something is drawn first: runs without a picture need none.
class Screen
{
public:
    Screen(Size frame, bool window);
    ~Screen();

    /// Draws the running scene, if there is one, and shows it.
    void draw(Stage& stage);
    /// Draws into a PNG file.
    Result<void> savePicture(Stage& stage, const std::string& file);

    /// Hands the window's events to theInput(), theStage() and theEngine(). Nothing to do without a window.
    void takeEvents();

private:
    struct State;
    std::unique_ptr<State> state_;
};

} // namespace qv

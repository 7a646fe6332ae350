#pragma once

#include "engine/draw/picture_file.h"

#include <memory>

namespace qv
{

/// Reads picture files before they must be shown, on the only thread beside the game's. That one touches
/// nothing but files and what it reads of them.
class ReadAhead
{
public:
    ReadAhead();
    ~ReadAhead();

    /// Whether it is read by now. Else it will be, as long as somebody wants it in each frame.
    bool want(const PictureWish& wish);
    /// Reads it here if its turn has not come.
    Result<PictureFile> take(const PictureWish& wish);
    /// What nobody wanted lately is forgotten.
    void nextFrame();
    /// After files have changed.
    void forget();

private:
    struct State;
    std::unique_ptr<State> state_;
};

} // namespace qv

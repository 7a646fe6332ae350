#pragma once

namespace qv
{

/// What a window tells the main scene's stack about itself: window.data<PopWindow>().isHideMainScene = false
struct PopWindow {
    bool isHideMainScene = true; // false: what lies below is seen as well
};

} // namespace qv

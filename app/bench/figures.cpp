#include "app/bench/figures.h"

namespace qv
{

std::span<const Figure> allFigures()
{
    static const Figure figures[] = {
        {"scene_sprites_ratio", sceneSpritesRatio}, // at most 2.5
        {"labels_changed_ms", labelsChangedMs},     // at most 1
        {"actions_frame_ms", actionsFrameMs},       // at most 1
    };
    return figures;
}

} // namespace qv

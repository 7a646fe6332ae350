/*
 * Picks the design's height and the side it is fitted by from the window's width divided by its
 * height.
 */
#include "client/runtime/device/screen_fit.h"

#include "client/runtime/start/start_up.h"
#include "client/runtime/values/constants.h"
#include "engine/scene/stage.h"

namespace qv
{

void fitScreen(float tallest)
{
    const Size frame = theStage().frameSize();
    const float aspect = frame.width / frame.height;
    startUp().IS_TABLET = aspect <= tallest;
    // 1024 by 768 (1.33) fits by width, 1400 by 1000 (1.4) by height.
    theStage().setDesign({DEVICE_DEFAULT_WIDTH, IS_TABLET() ? 960 : DEVICE_DEFAULT_HEIGHT},
                         aspect <= 1.34f ? Fit::Width : Fit::Height);
}

} // namespace qv

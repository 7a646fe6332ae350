/*
 * Swallows the touches of all fingers while it is visible, which setIsSwallow() switches and a
 * timer ends.
 */
#include "client/guide/overlay/guide_top_mask_view.h"

#include "engine/scene/stage.h"

namespace qv
{

GuideTopMaskView::GuideTopMaskView()
{
    setSize(theStage().size());
    setVisible(false); // and so it hears of no touch
}

void GuideTopMaskView::init()
{
    listen(TouchListener{.began = [](const Touch&) { return true; }, .allFingers = true});
}

void GuideTopMaskView::setIsSwallow(bool isOn)
{
    setVisible(isOn);
    // Without this, switching on at 0 s and again at 0.8 s would free the touches at 1 s instead
    // of 1.8 s.
    stop(freeAgain_);
    if (isOn)
        freeAgain_ = after(1, [this] { setVisible(false); });
}

} // namespace qv

/*
 * Shows the loading picture with its progress bar and holds back touches and hovering from what
 * lies beneath; its owner reports progress through setPercentage() and removes it.
 */
#include "client/city/loading_view.h"

#include "base/text.h"
#include "client/kit/layout_format.h"
#include "client/runtime/screen/layout.h"
#include "client/runtime/sound/sound_type.h"
#include "client/tables/config_help.h"
#include "engine/scene/map_layer.h"
#include "engine/scene/stage.h"

namespace qv
{

LoadingView::LoadingView(bool isOwnCity) : ui_(Layout::loadLayerAuto("update/Layer_Update_View"))
{
    setSize(theStage().size());
    ui_.addTo(*this);
    makeMap(ui_.root()); // only the bar changes, so the picture is worth keeping
    LayoutFormat::logo(ui_.child("logo"));
    LayoutFormat::welcome(ui_, isOwnCity);
    ui_.setText("ttf_status", isOwnCity ? ConfigHelp::getTipStr("city_loading") : "");
    // `of` is a divisor and must not be 0, so the empty bar is 0 of 1.
    setPercentage(0, 1);
    listen(TouchListener{.began = [](const Touch&) { return true; }, .allFingers = true});
    listen(HoverListener{});
}

void LoadingView::onEnter()
{
    constexpr int loadingMusic = 2;
    SoundTypeQV::QUORVALE_MUSIC(loadingMusic);
}

void LoadingView::setPercentage(int step, int of)
{
    // Bar and text share one fraction: 3 of 4 gives 75%.
    ui_.setShare("bar", step, of);
    ui_.setText("ttf_progress", concat(checkint(100.0 * step / of), "%"));
}

} // namespace qv

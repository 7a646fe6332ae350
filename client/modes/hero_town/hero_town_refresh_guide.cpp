/*
 * Dims the stage, lets the tutor say one text and goes at a touch, at the back key or after five
 * seconds. Each of these ways out leads to close().
 */
#include "client/modes/hero_town/hero_town_refresh_guide.h"

#include "client/guide/models/hole_signs.h"
#include "client/runtime/screen/back_key.h"
#include "client/runtime/sound/sound_type.h"
#include "client/tables/config_help.h"
#include "engine/draw/shapes.h"
#include "engine/scene/stage.h"

namespace qv
{

HeroTownRefreshGuide::HeroTownRefreshGuide(Callback<> onClosed, std::string text)
    : onClosed_(std::move(onClosed)), text_(std::move(text))
{
    setSize(theStage().size());
    listen(TouchListener{.began = [](const Touch&) { return true; },
                         .ended =
                             [this](const Touch&) {
                                 SoundTypeQV::QUORVALE_EFFECT(SoundTypeQV::sec6);
                                 close();
                             }});
    onBackKey(*this, [this] { close(); });
}

void HeroTownRefreshGuide::onEnter()
{
    // An alpha of 153 out of 255 makes the black 60 percent opaque.
    constexpr Color dim{0, 0, 0, 153};
    constexpr double patience = 5;
    add(create<ColorBox>(dim, size())).setAnchor(0, 0);
    letTutorSpeak(*this, {.text = text_.empty() ? ConfigHelp::getTipStr("trial_1028") : text_});
    after(patience, [this] { close(); });
}

void HeroTownRefreshGuide::close()
{
    // Copied first, because remove() may destroy this node and onClosed_ with it. The callback
    // comes last, so that whatever it opens finds the notice already gone.
    const Callback<> closed = onClosed_;
    remove();
    closed();
}

} // namespace qv

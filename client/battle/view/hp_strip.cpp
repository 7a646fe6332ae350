/*
 * Draws a bar whose coloured part follows the share at once, while a pale trail behind it lags.
 * setShare() starts the trail, update() lets it run out, and updating is switched on just while
 * the trail is longer than the share.
 */
#include "client/battle/view/hp_strip.h"

#include "engine/draw/draw_picture.h"

namespace qv
{

namespace
{

constexpr float barHeight = 7, rim = 1.25f;
constexpr float shortestBar = 3;   // so that whoever lives shows some colour
constexpr double trailStays = 0.3; // seconds
constexpr float trailSpeed = 0.9f; // bars a second

} // namespace

HpStrip::HpStrip(float width, bool isMine)
    : frame_(thePictures().get("qv_fight_hp_bar_bg.png")),
      lost_(thePictures().get("qv_fight_hp_bar_lost.png")),
      filling_(thePictures().get(isMine ? "qv_fight_hp_bar.png" : "qv_fight_hp_bar_red.png"))
{
    setSize(width, barHeight);
    setAnchor(0.5f, 0.5f);
}

void HpStrip::setShare(float share)
{
    // Compared with the old share, so it must come before the change. Further blows while a trail
    // still shows do not renew the wait. From 1 to 0.6 the trail waits 0.3 seconds and then needs
    // about 0.44 for the rest.
    if (trail_ <= share_)
        trailWaits_ = trailStays;
    share_ = std::clamp(share, 0.0f, 1.0f);
    trail_ = std::max(trail_, share_);
    setUpdating(trail_ > share_);
}

void HpStrip::update(double seconds)
{
    trailWaits_ -= seconds;
    if (trailWaits_ > 0)
        return;
    trail_ = std::max(share_, trail_ - trailSpeed * static_cast<float>(seconds));
    setUpdating(trail_ > share_);
}

void HpStrip::draw(Canvas& canvas)
{
    const auto fill = [&](const Picture& picture, float share) {
        const float length = std::max(shortestBar, share * (width() - 2 * rim));
        drawPicture(canvas, picture, {rim, rim, length, height() - 2 * rim});
    };
    // The order matters: the filling covers the trail, and what sticks out is the loss.
    drawPicture(canvas, *frame_, area());
    if (trail_ > share_)
        fill(*lost_, trail_);
    if (share_ > 0)
        fill(*filling_, share_);
}

} // namespace qv

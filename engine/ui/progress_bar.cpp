/*
 * Shows a percentage as a filled length and can run evenly to a new one. runTo() sets the goal and
 * the time, and update() is switched on just for the run.
 */
#include "engine/ui/progress_bar.h"

#include "engine/draw/draw_picture.h"

#include <algorithm>

namespace qv
{

ProgressBar::ProgressBar(std::string_view picture, Size size)
{
    setAnchor(0.5f, 0.5f);
    setPicture(picture);
    setSize(size);
}

void ProgressBar::setPercent(float percent) { runTo(percent, 0); }

void ProgressBar::runTo(float percent, double seconds)
{
    goal_ = std::clamp(percent, 0.0f, 100.0f);
    timeLeft_ = seconds;
    setUpdating(seconds > 0);
    if (seconds <= 0)
        percent_ = goal_;
}

void ProgressBar::update(double seconds)
{
    // A share of what is left, over the time left, gives an even pace: 0 to 100 in 1 second with
    // steps of 0.25 goes to 25, then a third of 75 to 50.
    const double share = std::min(seconds / timeLeft_, 1.0);
    percent_ += (goal_ - percent_) * static_cast<float>(share);
    timeLeft_ -= seconds;
    if (timeLeft_ <= 0)
        setPercent(goal_);
}

void ProgressBar::setPicture(std::string_view picture)
{
    picture_ = thePictures().get(picture);
    name_ = picture;
}

void ProgressBar::draw(Canvas& canvas)
{
    drawBar(canvas, *picture_, area(), width() * percent_ / 100, fromRight_);
}

} // namespace qv

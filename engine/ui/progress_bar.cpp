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

void ProgressBar::setPercent(float percent) { percent_ = std::clamp(percent, 0.0f, 100.0f); }

void ProgressBar::setPicture(std::string_view picture) { picture_ = thePictures().get(picture); }

void ProgressBar::draw(Canvas& canvas) { drawBar(canvas, *picture_, area(), width() * percent_ / 100); }

} // namespace qv

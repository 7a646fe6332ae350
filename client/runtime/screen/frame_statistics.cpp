/*
 * Counts its own draw() calls and once a second shows that count as its text, then starts again
 * from zero.
 */
#include "client/runtime/screen/frame_statistics.h"

#include "base/text.h"

namespace qv
{

void FrameStatistics::init()
{
    setAnchor(0, 0);
    setPosition(8, 8);
    setOutline({0, 0, 0}, 1);
    every(1, [this] {
        setText(concat(drawn_, " fps"));
        drawn_ = 0;
    });
    setText("- fps");
}

void FrameStatistics::draw(Canvas& canvas)
{
    ++drawn_;
    Label::draw(canvas);
}

} // namespace qv

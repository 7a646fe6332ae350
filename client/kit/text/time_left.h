#pragma once

#include "client/kit/text/rich_text_count_down.h"
#include "client/kit/ui.h"
#include "client/runtime/session/globals.h"

namespace qv
{

/// Lets the node "time" of a card count down beside its clock, or hides it.
inline void showTimeLeft(Ui& ui, int64_t endTime)
{
    const int64_t left = endTime - SERVERTIME();
    ui.setVisible("time", left > 0);
    Node& place = ui.child("time/ttf");
    place.removeChildren();
    if (left <= 0)
        return;
    constexpr Color brown{92, 54, 30};
    RichTextCountDown& text = place.add(createCountDownRichText(
        left, {.isOnlyTwo = true, .fontSize = 19, .fontColor = brown, .numFontColor = brown}));
    text.setAnchor(0, 0.5f);
    text.openScheduler();
}

} // namespace qv

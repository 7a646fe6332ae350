#pragma once

#include "client/kit/text/rich_text_count_down.h"
#include "client/kit/ui.h"
#include "client/runtime/session/globals.h"

namespace qv
{

/// Lets the node "time" of a card count down beside its clock, or hides it. Brown is for parchment.
inline void showTimeLeft(Ui& ui, int64_t endTime, Color color = {92, 54, 30})
{
    const int64_t left = endTime - SERVERTIME();
    ui.setVisible("time", left > 0);
    Node& place = ui.child("time/ttf");
    place.removeChildren();
    if (left <= 0)
        return;
    RichTextCountDown& text = place.add(createCountDownRichText(
        left, {.isOnlyTwo = true, .fontSize = 19, .fontColor = color, .numFontColor = color}));
    text.setAnchor(0, 0.5f);
    text.openScheduler();
}

} // namespace qv

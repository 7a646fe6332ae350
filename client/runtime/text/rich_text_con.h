#pragma once

#include "client/runtime/text/script_runs.h"
#include "engine/text/rich_label.h"

#include <optional>

namespace qv
{

struct RichTextConLook {
    float fontSize = 22;
    Color color;
    std::optional<Color> outlineColor;
    float outlineSize = 2;
    std::optional<Color> shadowColor; // only with an outline
    Point shadowOffset;
    float shadowBlur = 1;
};

/// Shows what a player typed, each script in its font; brackets are no markup here. Lines may end within
/// words. It is empty until onShow().
class RichTextCon : public RichLabel
{
public:
    /// Lines break at the width of `area`; a height of 0 grows with the text.
    explicit RichTextCon(std::vector<ScriptRun> runs = {}, const RichTextConLook& look = {}, Size area = {});

    /// These three show at the next onShow().
    RichTextCon& setTextColor(Color color);
    RichTextCon& enableOutline(Color color, float size);
    RichTextCon& enableShadow(Color color, Point offset, float blur);

    void onShow() { updateText(look_); }
    /// Shows the runs in this look, in place of what it showed; the stored look stays.
    void updateText(const RichTextConLook& look);

private:
    std::vector<ScriptRun> runs_;
    RichTextConLook look_;
};

} // namespace qv

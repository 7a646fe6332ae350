#pragma once

#include "engine/text/label.h"
#include "engine/ui/scroll_view.h"

namespace qv
{

/// One text that wraps, and scrolls when it is taller than the view. What lies behind hears its touches too.
class AutoScrollView : public ScrollView
{
public:
    struct Params {
        float width = 0, height = 0;
        float size = 20; // of the font
        Color color;
    };
    explicit AutoScrollView(const Params& params);

    /// Shows its beginning.
    AutoScrollView& setString(std::string text);
    Label& label() { return label_; }

private:
    Label& label_;
};

} // namespace qv

#pragma once

#include "client/kit/ui.h"
#include "client/runtime/events/callback.h"

#include <optional>

namespace qv
{

/// A button that shares a picture, with its middle at its position. Builds for a store channel show nothing.
class ShareNodeView : public Node
{
public:
    using Target = std::optional<int>; // the entry of the menu, for the owner and the host to make sense of

    struct Params {
        std::function<NodeRef()> getShowView; // makes the picture
        Callback<Target> func;                // before it is captured
        Callback<> callBack;                  // it was shared
        bool isDelayFunc = false;             // the owner captures later, by onScreenShotHandle() with a node
    };
    explicit ShareNodeView(Params params);

    void onScreenShotHandle(Target target, NodeRef node = {});
    /// The button offers diamonds, or none again.
    void setShareAwards(int64_t gold);
    void setShareNormal();

    std::string_view className() const override { return "ShareNodeView"; }

private:
    void closeMenuOnOtherTouches();
    void setLabel(std::string_view text, bool withDiamond);

    Params params_;
    Ui ui_;
};

} // namespace qv

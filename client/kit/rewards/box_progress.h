#pragma once

#include "client/kit/ui.h"
#include "client/runtime/events/callback.h"

namespace qv
{

/// Shows for a moment how far the keys for a chest, or the score of the week's tasks, have come. A scene has
/// one, which each flight of keys takes over.
class BoxProgress : public Node
{
public:
    struct Showing {
        NodeRef keyIcon;                          // where they fly
        Callback<> first_callback, last_callback; // they do nothing once a later flight has taken over
    };
    /// `id`: a chest, or "taskScore". With `guide` it stays, for the tutorial to point at.
    static Showing onDrawAwardsBox(Node& scene, const Value& id, std::string_view keyPicture, bool guide);

    /// While a window is open whose buttons it would cover. Keys fly there all the same.
    static void setHidden(Node& scene, bool hidden);

    BoxProgress();
    std::string_view className() const override { return "BoxProgress"; }

private:
    Showing show(const Value& id, std::string_view keyPicture, bool guide);
    void showCount();

    Ui ui_;
    Value id_;
    Lifetime showing_;
};

} // namespace qv

#pragma once

#include "client/runtime/events/callback.h"
#include "engine/scene/node.h"

#include <string_view>

namespace qv
{

/// Whether the player has yet to take on his first bounty.
bool isGuidedBounty();

/// One step of the way to a player's first bounty. With the tutor only `target` can be touched, or without
/// one any touch leads on; an arrow alone keeps nothing from being touched.
class RewardOfferGuideView : public Node
{
public:
    struct Step {
        NodeRef target;
        std::string_view text; // its key; empty: an arrow says enough
        bool hasTutor = false;
        Callback<> onTouched;
    };
    explicit RewardOfferGuideView(Step step);

    void onEnter() override;
    std::string_view className() const override { return "RewardOfferGuideView"; }

private:
    Rect frame() const;
    void listenAsTutor();
    void addTutor();
    void pointAtTarget();
    void leave();

    Step step_;
};

} // namespace qv

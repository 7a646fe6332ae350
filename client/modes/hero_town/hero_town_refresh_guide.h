#pragma once

#include "client/runtime/events/callback.h"
#include "engine/scene/node.h"

#include <string>

namespace qv
{

/// The tutor tells of a new season, or says what she is given. She goes at a touch or after a while.
class HeroTownRefreshGuide : public Node
{
public:
    explicit HeroTownRefreshGuide(Callback<> onClosed, std::string text = {});

    void onEnter() override;
    std::string_view className() const override { return "HeroTownRefreshGuide"; }

private:
    void close();

    Callback<> onClosed_;
    std::string text_;
};

} // namespace qv

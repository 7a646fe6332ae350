#pragma once

#include "client/runtime/screen/scene_base.h"

namespace qv
{

class WelcomeView;

/// Where an account without a city arrives: the agreement, the tutor's welcome, the choice of a nation.
class GuideWelcomeScene : public SceneBase
{
public:
    explicit GuideWelcomeScene(const Value& /*args*/ = {}) : SceneBase("GuideWelcomeScene") {}

    std::string_view className() const override { return "GuideWelcomeScene"; }
    void onEnter() override;

private:
    void openNationChoice();

    Ref<WelcomeView> welcome_;
};

} // namespace qv

/*
 * Checks the guide signs, hands the tutorial its step and works out how many soldiers were trained
 * in it.
 */
#include "client/player/record/guidance.h"

#include "client/player/game_user.h"
#include "client/runtime/navigation/tutorial_state.h"
#include "client/tables/guide_type.h"

namespace qv::record
{

namespace
{
constexpr int64_t lastLevelOfTutorial = 4;
constexpr int64_t firstSoldier = 20001;
} // namespace

// A sign that was never set does not match any value, not even 0.
bool Guidance::isGuideSignComplete(const Value& id, int64_t value) const
{
    return !getGuideSign(id).isNone() && checkint(getGuideSign(id)) == value;
}

void Guidance::setGuideStepHandle(int64_t step)
{
    guide = step;
    tutorial().setStep(step, user().getMainCityBuildLevel() >= 2);
}

// Level 4 still keeps the tutorial; level 5 ends it.
void Guidance::changeGuideStep() const
{
    if (user().getLevel() > lastLevelOfTutorial)
        tutorial().setToMaxStep();
}

void Guidance::setGuideSoldiers()
{
    if (const Value& trained = getGuideSign(GuideType::trainSoldiers); !trained.isNone())
        setGuideSoldiers(trained);
}

void Guidance::setGuideSoldiers(const Value& trained)
{
    // Each nation's soldier ids lie 100 apart, so nation_id 2 reads the key "20201".
    guideHaveSoldierNum = checkint(trained[std::to_string(firstSoldier + 100 * user().nation_id)]);
}

} // namespace qv::record

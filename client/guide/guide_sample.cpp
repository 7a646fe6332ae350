/*
 * Registers samples that show single tutorial views above the running scene. talk, mask and
 * pointer each return a function that builds a view for one step through the guide controller's
 * factories, so these must be set before a sample runs. The controller's own step isn't moved.
 */
#include "app/samples/sample.h"
#include "client/guide/models/guide_controller.h"
#include "client/runtime/screen/scene_base.h"
#include "client/runtime/start/app.h"

namespace qv
{

namespace
{

constexpr int aboveWindows = 20;

std::function<void()> talk(int64_t step)
{
    return [step] {
        // The empty callback stands for onClose, so closing this dialog leads to no next step.
        runningView()->add(guideController().views.dialog(GuideItemModel(step), {}), aboveWindows);
    };
}
std::function<void()> mask(int64_t step)
{
    return [step] { runningView()->add(guideController().views.mask(GuideItemModel(step)), aboveWindows); };
}
std::function<void()> pointer(int64_t step)
{
    return
        [step] { runningView()->add(guideController().views.pointer(GuideItemModel(step)), aboveWindows); };
}

const Sample samples[] = {
    {"guide_first_city", talk(GuideType::firstRun)},
    {"guide_greeting", talk(GuideType::greeting)},
    {"guide_to_arms", talk(GuideType::toArms)},
    {"guide_pointer", pointer(GuideType::pointToTreasury)},
    {"guide_mask", mask(GuideType::returnToTasks)},
    {"guide_mask_without_control", mask(GuideType::pressUpgrade - 1)},
};

} // namespace

} // namespace qv

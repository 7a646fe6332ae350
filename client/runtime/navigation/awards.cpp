#include "client/runtime/navigation/awards.h"

#include "client/runtime/navigation/screens.h"
#include "client/runtime/screen/layers.h"
#include "client/runtime/screen/node_tool.h"
#include "client/runtime/values/records.h"

namespace qv
{

namespace
{
constexpr ScenePlace amongDialogs{.z = Layer::dialog};
}

void openBoxShowAwards(const Value& answer, Callback<> onDone, bool allReturn)
{
    const auto view = std::make_shared<NodeRef>();
    const auto done = [view, onDone = std::move(onDone)] {
        onDone();
        NodeTool::remove(*view);
    };
    Screens::View chests;
    if (isTableAndNums(answer["boxAwards"]))
        chests = screens().chestOpening(answer, allReturn, withSession(done));
    *view = chests;
    if (chests)
        showOnScene(std::move(chests), amongDialogs);
    else
        done();
}

void showAwardsAndBoxAwards(const Value& answer)
{
    const auto openChests = [answer] { openBoxShowAwards(answer); };
    if (!isTableAndNums(answer["awards"]))
        openChests();
    else if (isTableAndNums(answer["vipAwards"]))
        showOnScene(screens().rewards(answer, {}, {}), amongDialogs); // which goes on to them by itself
    else
        showOnScene(screens().rewards(answer, answer["awardLimit"], withSession(openChests)), amongDialogs);
}

} // namespace qv

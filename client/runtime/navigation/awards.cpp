/*
 * Shows granted rewards as views on the running scene, one after the other: the rewards window
 * first, and the chests when it closes. Answers that arrive during a battle wait in a queue kept
 * in the session, which a timer looks through.
 */
#include "client/runtime/navigation/awards.h"

#include "client/runtime/navigation/screens.h"
#include "client/runtime/screen/layers.h"
#include "client/runtime/screen/node_tool.h"
#include "client/runtime/screen/scene_base.h"
#include "client/runtime/session/session.h"
#include "client/runtime/start/app.h"
#include "client/runtime/values/records.h"
#include "engine/scene/timer.h"

#include <utility>
#include <vector>

namespace qv
{

namespace
{
constexpr ScenePlace amongDialogs{.z = Layer::dialog};

/// They outlast every scene.
class LateAwards
{
public:
    void add(const Value& answer)
    {
        answers_.push_back(answer);
        look_ = after(0, [this] { look(); }); // whoever tells of them may be leaving the screen
    }

private:
    void look()
    {
        // During a battle it looks again every second and keeps the answers.
        if (runningView() && runningView()->isInFightView())
            look_ = after(1, [this] { look(); });
        else
            for (const Value& answer : std::exchange(answers_, {}))
                showAwardsAndBoxAwards(answer);
    }

    std::vector<Value> answers_;
    Timer look_;
};
} // namespace

void openBoxShowAwards(const Value& answer, Callback<> onDone, bool allReturn)
{
    // The callback has to exist before the view that it removes, so both share this reference,
    // which is filled in once the view is made.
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
    // Holds its own copy of the answer, because it may run only when the rewards window closes,
    // after this function has returned.
    const auto openChests = [answer] { openBoxShowAwards(answer); };
    if (!isTableAndNums(answer["awards"]))
        openChests();
    else if (isTableAndNums(answer["vipAwards"]))
        showOnScene(screens().rewards(answer, {}, {}), amongDialogs); // which goes on to them by itself
    else
        showOnScene(screens().rewards(answer, answer["awardLimit"], withSession(openChests)), amongDialogs);
}

void showAwardsAfterBattle(const Value& answer) { session().get<LateAwards>().add(answer); }

} // namespace qv

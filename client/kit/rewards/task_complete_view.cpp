/*
 * Announces finished tasks one at a time from a queue in the player's record. showNext() shows a
 * toast for the front id and starts a timer on the scene that later takes the id off; while that
 * timer runs, further calls do nothing. The toast knows nothing of the queue and just lives as
 * long as the timer.
 */
#include "client/kit/rewards/task_complete_view.h"

#include "client/kit/dialog.h"
#include "client/player/game_user.h"
#include "client/player/task_model.h"
#include "client/runtime/screen/layout.h"
#include "client/runtime/start/app.h"
#include "engine/draw/sprite.h"
#include "engine/scene/stage.h"

namespace qv
{

using namespace action;

namespace
{

constexpr int aboveDialogs = 110;

struct Turn {
    ActionId ends;
};

// With 3 phases the stars stand at x = -35, 0 and 35. With 2 stars, the first has its final
// picture at once, the second gets it by a star that drops from 80 above, and the third keeps the
// other picture. With 0 stars none drops.
void showStars(Node& row, int phases, int stars)
{
    for (int i = 1; i <= phases; ++i) {
        const Point at{(static_cast<float>(i) - static_cast<float>(phases + 1) / 2) * 35, 0};
        row.add(create<Sprite>(i < stars ? "common_star_11.png" : "common_star_12.png")).setPosition(at);
        if (i != stars)
            continue;
        Node& won = row.add(create<Sprite>("common_star_11.png"), 1);
        won.setPosition(at + Point{0, 80});
        won.setVisible(false);
        won.run(sequence(delay(0.2), show(), moveTo(0.12, at)));
    }
}

} // namespace

void TaskCompleteView::showNext()
{
    const NodeRef scene = getRunningScene();
    const std::optional<int64_t> id = ownPlayer().getTaskCompleteListFristId();
    if (!scene || !id || scene->hasAction(scene->data<Turn>().ends))
        return;
    const TaskModel* model = ownPlayer().getCurTaskById(*id);
    if (!model)
        model = ownPlayer().getAchievementById(*id);
    if (model) {
        const Deed deed{model->getNameTaskName(), static_cast<int>(model->getPhaseNum()),
                        static_cast<int>(model->getStarNum())};
        showDialog(create<TaskCompleteView>(deed), aboveDialogs);
    }
    // Also set when no model was found, so that an unknown id leaves the queue and does not block
    // those behind it.
    scene->data<Turn>().ends = scene->after(2, [] { ownPlayer().removeTaskCompleteListFristId(); });
}

TaskCompleteView::TaskCompleteView(const Deed& deed) : PopUpBaseMask({.alpha = 0})
{
    Ui ui = Layout::loadLayer("home/Layer_Home_Task_Complete");
    ui.addTo(*this);
    const std::string_view name = deed.phases > 0 ? "bg_1" : "bg";
    Node& plate = ui.child(name);
    const std::string title = concat(name, "/task_title");
    ui.setText(title, deed.title);
    constexpr float besideTitle = 124; // the icon and the margins
    // Needs the title's text to be set already. A title 80 wide with 3 phases gives max(80, 105) +
    // 124 = 229.
    const float words = std::max(ui.child(title).width(), 35 * static_cast<float>(deed.phases));
    ui.resize(plate, {std::max(plate.width(), words + besideTitle), plate.height()});
    showStars(ui.child("node_star"), deed.phases, deed.stars);

    const Size screen = theStage().size();
    const Point shown{0.97f * screen.width, 0.3f * screen.height},
        away{screen.width + plate.width() + 20, shown.y};
    plate.setVisible(true);
    plate.setPosition(away);
    // These steps add up to 2 s, the same as the removal below and the timer in showNext(): change
    // them together.
    plate.run(sequence(moveTo(0.1, shown, ease::sineOut), delay(1.8), moveTo(0.1, away)));
    run(sequence(delay(2), removeSelf()));
}

} // namespace qv

#include "client/guide/guide.h"

#include "client/channel/socket_model.h"
#include "client/guide/camp/new_player_task_view.h"
#include "client/guide/models/trained_soldiers.h"
#include "client/guide/new_player_hints.h"
#include "client/player/game_user.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/navigation/tutorial_state.h"

namespace qv
{

void tutorialSoldiersTrained()
{
    if (!guideController().isInGuide() || !guideController().isInStep(GuideType::trainSoldiers) ||
        ownPlayer().guideHaveSoldierNum < GuideType::soldiersToTrain)
        return;
    GameEvent::dispatchEvent(GameEvent::GAME_QV_CLOSE_SOLDIER_VIEW);
    guideController().stepManage(GuideType::trainSoldiers);
}

void startGuide()
{
    tutorial().isInGuide = [] { return guideController().isInGuide(); };
    tutorial().setStep = [](int64_t step, bool checkUsed) { guideController().setStep(step, checkUsed); };
    tutorial().setToMaxStep = [] { guideController().setToMaxStep(); };
    hintAtRewards();
    socketModel().registerViewCallback(PushId::tutorialSoldiers, withSession(tutorialSoldiersTrained));
}

void openNewPlayerTasks(CampGuide guide) { showWindow<NewPlayerTaskView>(guide); }

} // namespace qv

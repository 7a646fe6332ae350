/*
 * Connects the tutorial to the rest of the client. startGuide gives the guide controller the
 * factories for its views and fills the hooks through which lower code asks about the tutorial or
 * moves it. It also subscribes to the event that starts the guild guide and to the server's push
 * about trained soldiers. The hooks call guideController() anew each time, so they hold no state
 * of their own.
 */
#include "client/guide/guide.h"

#include "client/channel/socket_model.h"
#include "client/guide/camp/new_player_task_view.h"
#include "client/guide/guide_set_name_view.h"
#include "client/guide/models/trained_soldiers.h"
#include "client/guide/new_player_hints.h"
#include "client/guide/overlay/guide_mask_view.h"
#include "client/guide/overlay/guide_top_mask_view.h"
#include "client/guide/side/army_masks.h"
#include "client/guide/side/chest_guide.h"
#include "client/guide/side/guild_guide.h"
#include "client/guide/talk/guide_dialog_new_view.h"
#include "client/player/game_user.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/navigation/tutorial_state.h"

namespace qv
{

void tutorialSoldiersTrained()
{
    // The number is a minimum: a push that finds one soldier fewer than soldiersToTrain changes
    // nothing, and the tutorial waits for the next.
    if (!guideController().isInGuide() || ownPlayer().guideHaveSoldierNum < GuideType::soldiersToTrain)
        return;
    // Asked before stepManage, which moves the step on; afterwards this test would fail and the
    // soldier view would stay open.
    if (guideController().isInStep(GuideType::trainSoldiers))
        GameEvent::dispatchEvent(GameEvent::GAME_QV_CLOSE_SOLDIER_VIEW);
    // The last one may be ready while he is still on his way to the barracks.
    guideController().stepManage({GuideType::openBarracks, GuideType::pressTrain, GuideType::trainSoldiers});
}

namespace
{

GuideViews::View dialogOf(const GuideItemModel& step, Callback<> onClose)
{
    // FirstCityView isn't told its step, for it serves this one alone. Both views get onClose,
    // which leads the tutorial on.
    if (step.getStep() == GuideType::firstRun)
        return create<FirstCityView>(onClose);
    return create<GuideDialogNewView>(step, onClose);
}

GuideViews tutorialViews()
{
    return {.dialog = dialogOf,
            .fightDialog = [](const GuideItemModel& step) { return create<GuideFightDialogNewView>(step); },
            .mask = [](const GuideItemModel& step) { return create<GuideMaskView>(step); },
            .pointer = [](const GuideItemModel& step) { return create<GuideDialogSelectView>(step); },
            .topMask = [] { return create<GuideTopMaskView>(); }};
}

} // namespace

void startGuide()
{
    guideController().views = tutorialViews();
    tutorial().isInGuide = [] { return guideController().isInGuide(); };
    tutorial().setStep = [](int64_t step, bool checkUsed) { guideController().setStep(step, checkUsed); };
    tutorial().setToMaxStep = [] { guideController().setToMaxStep(); };
    hintAtRewards();
    newPlayerViews() = {.purpleBox = chestComment,
                        .heroMask = heroGuideMask,
                        .soldierMask = soldierGuideMask,
                        .heroSkill = heroSkillMask};
    tutorial().pointAtChest = pointAtChest;
    GameEvent::addEventListener(GameEvent::GAME_QV_COUNTRY_GUIDE, withSession(startGuildGuide));
    socketModel().registerViewCallback(PushId::tutorialSoldiers, withSession(tutorialSoldiersTrained));
}

void askForCityName(Callback<> onNamed) { showDialog<GuideSetNameView>(onNamed); }

void openNewPlayerTasks(CampGuide guide) { showWindow<NewPlayerTaskView>(guide); }

} // namespace qv

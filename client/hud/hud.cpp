/*
 * Takes the server's pushes about tasks and signs and writes them into the player's record and the
 * mail and activity models. startHud registers both handlers and fills in the attack window, so it
 * has to run before such pushes can be heard. The handlers touch no view: they go through setters,
 * and changed tasks are also announced by an event.
 */
#include "client/hud/hud.h"

#include "client/channel/socket_model.h"
#include "client/events/models/activity_model.h"
#include "client/hud/be_attacked_view.h"
#include "client/hud/level_up_view.h"
#include "client/player/game_user.h"
#include "client/player/record/reading.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/session/session.h"
#include "client/social/models/mail_box_model.h"

namespace qv
{
namespace
{

// These numbers are the first element of a task push, so they must match what the server sends.
enum TaskKind { achievements = 0, daily = 1, ofLevels = 2, ofCamp = 3 };

void takeTask(int64_t kind, int64_t id, const Value& progress)
{
    GameUser& player = ownPlayer();
    // A kind outside these four falls through and sets nothing.
    switch (kind) {
    case achievements:
        return player.setAchievementById(id, progress);
    case daily:
        return player.setCurTaskById(id, progress);
    case ofLevels:
        return player.setLevelTaskById(id, progress);
    case ofCamp:
        return player.setTrainingCampTaskById(id, progress);
    }
}

/// [kind, progress by id]; for daily tasks [kind, [1 when these are all, progress by id]].
void takeTasks(const Value& change)
{
    if (!change.isList())
        return;
    const int64_t kind = change[0].toInt();
    const Value& byId = kind == daily ? change[1][1] : change[1];
    // A push of [1, [1, {...}]] replaces the whole daily list, while [1, [0, {...}]] changes only
    // the tasks it names and then tells the listeners.
    if (kind == daily && change[1][0].toInt() == 1) {
        ownPlayer().setCurTask(byId);
    } else {
        for (const auto& [id, progress] : record::entriesOf(byId))
            takeTask(kind, checkint(id), progress);
        if (kind != ofCamp)
            GameEvent::dispatchEvent(GameEvent::EVENT_TASK_CHANGE_NUM, Value::map({{"data", byId}}));
    }
    // The list gets the whole push with its kind, whichever branch was taken.
    ownPlayer().addToTaskCompleteList(change);
}

void takeSigns(const Value& signs)
{
    GameUser& player = ownPlayer();
    MailBoxModel::getInstance().setMailSign(signs["mail_sign"]);
    player.setMailReportSign(signs);
    // A sign that is absent leaves the old figure alone, and one that is 0 sets it to 0. Without
    // these checks, a push about friends would also wipe the other badges.
    if (signs.has("sociaty_applicant"))
        player.setNewCountryApply(figureOf(signs["sociaty_applicant"]));
    if (signs.has("friend_sign"))
        player.setNewfriendSign(figureOf(signs["friend_sign"]));
    if (signs.has("pack_sign"))
        player.setMainPackSignApply(figureOf(signs["pack_sign"]));
    if (signs.has("shop_sign"))
        player.setShopSignApply(GameUser::readShopSign(signs["shop_sign"]));
    if (signs.has("activity_common"))
        ActivityModel::getInstance().setRed(figureOf(signs["activity_common"]), signs["activity_type"]);
}

} // namespace

HudWindows& hudWindows() { return session().get<HudWindows>(); }

void startHud()
{
    globals().IS_BEATTACKED = false; // earlier attacks come with the login
    hudWindows().attackReport = showAttacks;
    socketModel().registerDataCallback(PushId::tasks, withSession(takeTasks));
    socketModel().registerDataCallback(PushId::newSigns, withSession(takeSigns));
}

void celebrateBountyLevel(int64_t level) { showDialog<LevelUpView>(level, LevelUpView::Type::reward); }

} // namespace qv

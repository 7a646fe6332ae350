/*
 * Opens battles in full or in a small window, and hooks up what has to happen when a battle's
 * result arrives late. At most one battle host is meant to exist: openBattle makes a running one
 * leave, while openAutoBattle gives way to it. Call startBattles once before late answers are
 * expected.
 */
#include "client/battle/battle.h"

#include "client/battle/host/fighter_view_base.h"
#include "client/battle/models/set_fight_world.h"
#include "client/battle/result/late_results.h"
#include "client/battle/rpc_fight.h"
#include "client/channel/codec/command_codes.h"
#include "client/channel/outbox.h"
#include "client/channel/rpc_change.h"
#include "client/formation/page/formation_page.h"
#include "client/hud/hud.h"
#include "client/player/record_readers.h"
#include "client/runtime/screen/layers.h"
#include "client/runtime/screen/scene_child.h"
#include "client/runtime/session/session.h"

namespace qv
{

namespace
{

void pushHost(const FightEntry& entry)
{
    // Two answers may have been on their way.
    if (SceneBase* scene = runningView(); scene && !battleHost())
        scene->addToPopList(create<FighterViewBase>(entry));
}

} // namespace

void startBattles()
{
    // Keeps the result for showing later and also saves the replay under the id from the original
    // request.
    outbox().onLateAnswer(RpcCode::ACT_END, [](const Value& about, const Value& answer) {
        session().get<LateResults>().take(about, answer);
        RpcCode::saveLateReplay(about["replay"], answer);
    });
    addRecordReader({.loaded = RpcCode::takeFreeSearch, .updated = RpcCode::takeFreeSearch});
    hudWindows().lateResult = [] { session().get<LateResults>().showNext(); };
}

BattleScreen* battleScreen() { return sceneChildOfType<BattleScreen>(); }

void openBattle(const FightEntry& entry)
{
    if (!entry.setup)
        return;
    // Has to come first, because pushHost drops the entry while a host is still there.
    if (FighterViewBase* small = battleHost())
        small->leave();
    if (!entry.setup->isCountryHelpOpen())
        return pushHost(entry);
    // Soldiers of the guild may have come meanwhile. The opponent is paid for, with or without them.
    RpcCode::tryRefresh({getRunningScene(), [entry] { pushHost(entry); }});
}

void openAutoBattle(const FightEntry& entry)
{
    // Unlike openBattle, never interrupts a battle that is already running.
    if (!entry.setup || battleHost())
        return;
    Node& host = getRunningScene()->add(create<FighterViewBase>(entry, true), Layer::toast);
    host.setScale(0.2f);
    // Placed by the host's own unscaled size, so the small window keeps its proportions of
    // distance on any size.
    host.setPosition(0.35f * host.width(), 0.2f * host.height());
}

void openFormations() { gotoBeforQvEmbattle(); }
void openDefenceEditor() { gotoQvEmbattle({.isAward = false, .isMineCity = true}); }

} // namespace qv

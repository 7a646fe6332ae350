/*
 * Sends the requests of the formation phase: storing a defence, telling the server that the player
 * enters or leaves, and reviving a hero of the hero town. A defence reaches the player's record
 * only through takeDefence, once the answer has been accepted. A revival is posted only from the
 * callback of a dialog that first shows its price.
 */
#include "client/formation/rpc_formation.h"

#include "client/channel/codec/command_codes.h"
#include "client/channel/question.h"
#include "client/channel/rpc_change.h"
#include "client/formation/models/formation_codec.h"
#include "client/kit/training_troops_tip.h"
#include "client/modes/modes.h"
#include "client/player/game_user.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/tables/diamond_prices.h"

namespace qv
{

using formation::StoredFormation;
using formation::FormationCodec::listOf;

namespace
{
// Brings the record in line with a defence that the server has accepted, and works out which guild
// soldiers remain idle.
void takeDefence(const StoredFormation& defence, bool autoReplenish)
{
    GameUser& me = ownPlayer();
    std::vector<GuildGroup> idle = me.getCountryHelperList();
    // Each occupied cell takes one soldier from its group. A group of 3 with 2 on the board keeps
    // 1; with all 3 placed it drops to 0 and is erased below. A soldier without a group is passed
    // over.
    for (const auto& [cell, soldier] : defence.sociaty_army)
        if (const auto group = std::ranges::find(idle, soldier, &GuildGroup::soldier); group != idle.end())
            --group->count;
    std::erase_if(idle, [](const GuildGroup& group) { return group.count <= 0; });

    me.setDefArmyCountryHandle(std::move(idle));
    me.setDefArmyHandle(defence.army, defence.sociaty_army, autoReplenish);
    me.setBuildDefArmy(GlobalDefBuildData(listOf(defence.build)));
    me.setIsAutoReplenish(autoReplenish);
    // Raised last, so that listeners find the army, the buildings and the replenish flag already
    // renewed.
    GameEvent::dispatchEvent(GameEvent::EVENT_QV_UPDATE_EMBATTLE);
}

/// They come with the army of the next floor.
void renewRevivals(RpcCode::OnEnd onEnd)
{
    const auto tell = [](const Value& answer) {
        GameEvent::dispatchEvent(GameEvent::EVENT_REVIVALS_RENEWED, answer);
    };
    Http::ask(RpcCode::ACT_HERO_TOWN_GET_ARMY,
              Value::map({{"id", HeroTownModel::getInstance().getCurrentFloor()}}),
              {.apply = tell, .onEnd = std::move(onEnd), .showLoading = false});
}
} // namespace

void RpcCode::onSetDefArmy(const StoredFormation& defence, bool autoReplenish, Reply done, OnEnd onEnd)
{
    // Shared between the two callbacks, which each hold their own copy of the pointer. It keeps a
    // refusal that was already told by its error code from being followed by the general
    // "defence_not_saved" toast.
    const auto isExplained = std::make_shared<bool>(false);
    const auto refused = [isExplained](const std::string& code) {
        *isExplained = true;
        TipLayer::playErrorCode(code);
        GameEvent::dispatchEvent(GameEvent::EVENT_QV_BATTLE_ERROR_UPDATE_USERDATA);
    };
    const auto ended = [isExplained, onEnd](Http::End end) {
        if (end != Http::End::Result && !*isExplained)
            TipLayer::playTipCode("defence_not_saved");
        onEnd(end);
    };
    // The one flag fills both replenish fields, as 1 or 0. `apply` captures the defence by value,
    // because the caller's object may be gone when the answer arrives.
    Http::post(ACT_SETUPDEFARMY,
               Value::map({{"defence_army", listOf(defence.army)},
                           {"defence_building", listOf(defence.build)},
                           {"sociaty_army", listOf(defence.sociaty_army)},
                           {"auto_replenish", autoReplenish ? 1 : 0},
                           {"is_sociaty_auto_replenish", autoReplenish ? 1 : 0}}),
               {.onlyIf = [](const Value& answer) { return answer == Value(true) || succeeded(answer); },
                .apply = [defence, autoReplenish](const Value&) { takeDefence(defence, autoReplenish); },
                .changes = {renewCity},
                .reply = done,
                .onError = withSession(refused),
                .onEnd = withSession(ended),
                .tellsLoss = false});
}

void RpcCode::onEmbattleStatus(bool entering)
{
    Http::post(ACT_EMBATTLE_STATUS_CODE, Value::map({{"player_state", entering ? 1 : 0}}),
               {.showLoading = false, .isAlertPiao = true});
}

void RpcCode::onHeroTownRebornHandle(int64_t hid, int64_t secondsLeft, Reply done)
{
    constexpr int byDiamonds = 1, byHourglass = 2;
    const auto revive = [hid, done] {
        // Chosen when he confirms, not when the dialog opens, so it goes by the hourglasses he has
        // at that moment. With 0 of them rtype is 1, with 1 or more it is 2.
        const int rtype = ownPlayer().getResurrectionHourglassNum() > 0 ? byHourglass : byDiamonds;
        Http::post(ACT_HERO_TOWN_REBORN_CODE, Value::map({{"hid", hid}, {"rtype", rtype}}),
                   {.onlyIf = succeeded, .changes = {renewRevivals}, .reply = done});
    };
    // The price is worked out once, from the seconds left when the dialog is opened.
    showDialog<TrainingTroopsTip>(TrainingTroopsTip::Offer{
        .kind = TrainingTroopsTip::ReviveHero,
        .diamonds = getDiamondsByNeedTime(static_cast<double>(secondsLeft), "resurrection"),
        .func = {done.owner(), revive}});
}

} // namespace qv

/*
 * Shows the two sides of a battle next to each other and then hands over to the next screen. The
 * constructor describes each side in a `Side` and lets showSide fill the half of the layout that
 * bears its name; onEnter starts the layout's timeline. The go-on button and the back key both end
 * in goOn, which closes the view and then calls the callback.
 */
#include "client/battle/result/fight_result_slave_first_view.h"

#include "base/text.h"
#include "client/battle/models/set_fight_world.h"
#include "client/battle/result/result_pieces.h"
#include "client/player/game_user.h"

#include "client/tables/config_help.h"
#include "engine/layout/timeline.h"

namespace qv
{

struct FightResultSlaveFirstView::Side {
    std::string_view node, fallenText;
    Fighter fighter;
    bool hasWon;
    std::span<const battle::Loss> losses;
    HeadsFrom headsFrom;
    int64_t trophies;
};

FightResultSlaveFirstView::FightResultSlaveFirstView(const BattleResult& result, Callback<> onGoOn)
    : PopUpBaseMask({.swallow = true, .alpha = 0}),
      ui_(loadResultLayout(*this, "fight_world/result/Layer_FightResult_Slave")),
      onGoOn_(std::move(onGoOn))
{
    ui_.child("title").add(create<ResultCrest>(result.isWin, resultTitle(result.isWin))).play();
    showSide({"atk",
              "fight_atk_dying_person",
              {result.atkName, result.atkNation.value_or(ownPlayer().getNationId())},
              result.isWin,
              result.lossAtt,
              HeadsFrom::right,
              result.answer["awards"]["trophy"].toInt()});
    // Takes the opposite of `isWin`, which is the attacker's outcome here, so exactly one side is
    // drawn as beaten.
    showSide({"def",
              "fight_def_dying_person",
              {result.defName, result.world->getNationId()},
              !result.isWin,
              result.lossDef,
              HeadsFrom::left,
              result.answer["def_trophy_num"].toInt()});
    // An empty text from whyNoSlave means that nothing stood in the way, so the slave shows only
    // after a win without an obstacle.
    ui_.setVisible("slave", result.isWin && whyNoSlave(result).empty());
    ui_.onTap("btn_goon", [this] { goOn(); });
}

void FightResultSlaveFirstView::onEnter() { ui_.timeline().play(); }

void FightResultSlaveFirstView::showSide(const Side& side)
{
    // Makes a path below this side's node: for the attacker "hero" becomes "atk/hero".
    const auto part = [&](std::string_view name) { return concat(side.node, "/", name); };
    Node& hero = ui_.child(part("hero")).add(createNationHero(side.fighter.nation));
    if (!side.hasWon) {
        hero.setScale(0.85f);
        hero.setColor({165, 165, 180});
        ui_.child(part("banner")).setGrey(Grey::Alone);
    }
    ui_.setTyped(part("ttf_name"), side.fighter.name);
    ui_.setVisible(part("ttf_none"), side.losses.empty());
    // Fills the list of the fallen and also returns the number that the message below needs.
    const int64_t population = loadArmy(ui_, part("sv"), side.losses, side.headsFrom);
    ui_.setText(part("ttf_msg"), formatText(ConfigHelp::getTipStr(side.fallenText), population));
    countGain(ui_, part("ttf_cup"), side.trophies);
}

void FightResultSlaveFirstView::goOn()
{
    // A copy, because onClose may destroy the view and `onGoOn_` with it before the callback runs.
    const Callback<> onGoOn = onGoOn_;
    onClose();
    onGoOn();
}

} // namespace qv

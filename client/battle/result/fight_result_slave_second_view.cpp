/*
 * Shows what a battle brought and, after a win, what became of the prisoner. The constructor keeps
 * the awards and sets the fixed texts, while the numbers wait for onPlayCompleteHandle, when the
 * panel has grown. If a win has a bonus, the content's timeline then plays, and its event runs
 * addBonus and offers sharing. Without a bonus sharing is offered at once, and after a loss not at
 * all.
 */
#include "client/battle/result/fight_result_slave_second_view.h"

#include "base/text.h"
#include "client/battle/models/set_fight_world.h"
#include "client/battle/result/fight_result_slave_share.h"
#include "client/battle/result/result_pieces.h"
#include "client/runtime/effects/count.h"
#include "client/runtime/sound/sound_type.h"

#include "client/tables/config_help.h"
#include "engine/layout/timeline.h"

namespace qv
{

namespace
{

using ConfigHelp::getTipStr;
using Loot = FightResultSlaveSecondView::Loot;

/// By stars.
constexpr int64_t slaveHours[] = {0, 2, 3, 4};

// Splits the award of one kind into base and bonus, where the answer gives the total and the added
// part. A win with `coin` 120 and `coin_add` 20 has a base of 100. After a loss no bonus is read,
// and a `gold` above 0 takes the place of the coin total. A negative total counts as 0, and so
// does the base if the bonus exceeds the total.
Loot lootOf(const BattleResult& result, const std::string& kind)
{
    const Value& awards = result.answer["awards"];
    Loot loot{.total = std::max<int64_t>(awards[kind].toInt(), 0),
              .isLimited = result.answer["awardLimit"][kind].toInt() == 1};
    if (result.isWin)
        loot.bonus = awards[kind + "_add"].toInt();
    else if (kind == "coin" && awards["gold"].toInt() > 0)
        loot.total = awards["gold"].toInt();
    loot.base = std::max<int64_t>(loot.total - loot.bonus, 0);
    return loot;
}

} // namespace

FightResultSlaveSecondView::FightResultSlaveSecondView(const BattleResult& result)
    : FightResultBase({.content = "fight_world/result/Node_Result_Slave_Award",
                       .isWin = result.isWin,
                       .starNum = starsOf(result.answer["starNum"]),
                       .nation = result.atkNation}),
      awards_(result.answer["awards"]),
      coin_(lootOf(result, "coin")),
      wood_(lootOf(result, "wood")),
      name_(result.atkName),
      opponentNation_(result.world->getNationId()),
      isReplay_(result.world->isReplay())
{
    const int64_t stars = starsOf(result.answer["starNum"]);
    constexpr double wholePercent = 1e-6; // 0.29 * 100 is a little less than 29
    // The cast cuts off the fraction, so 0.125 becomes 12 percent. The clamp bounds the value
    // before the cast, which then yields at most 100000.
    const auto rate =
        static_cast<int64_t>(std::clamp(awards_["trainingRate"].toReal(), 0.0, 1e3) * 100 + wholePercent);
    content.setText("ttf_desc", formatText(getTipStr("3417"), stars));
    content.setText("ttf_add_percent", formatText(getTipStr("3418"), rate));
    content.setVisible("ttf_key_full", result.answer["awardLimit"]["box_key"].toInt() == 1);
    content.setVisible("coin/ttf_status", coin_.isLimited);
    content.setVisible("wood/ttf_status", wood_.isLimited);
    if (!isWin)
        return;
    // Reached only after a win; a loss has returned above with neither the slave's work nor the
    // uses of the bonus filled in.
    showSlaveWork(stars, whyNoSlave(result));
    const std::string uses =
        concat(awards_["addition_num"].toInt(), "/", awards_["max_addition_num"].toInt());
    content.setText("ttf_add_nums", formatText(getTipStr("3419"), uses));
}

// `stars` is an index into `slaveHours` and must lie between 0 and 3: 2 stars give 3. If there is
// an obstacle, its text is shown instead of the time.
void FightResultSlaveSecondView::showSlaveWork(int64_t stars, const std::string& obstacle)
{
    // A replay does not know what stood in the winner's way.
    content.setVisible("slave_work", !isReplay_ || obstacle.empty());
    content.setVisible("ttf_no_slave", false);
    const char* taken = isReplay_ ? "fight_replay_prisoner" : "3416";
    content.setText("ttf_slave_time_desc",
                    obstacle.empty() ? formatText(getTipStr(taken), slaveHours[stars]) : obstacle);
}

void FightResultSlaveSecondView::onPlayCompleteHandle()
{
    countGain(content, "cup/ttf_num", awards_["trophy"].toInt());
    countGain(content, "key/ttf_num", awards_["box_key"].toInt());
    countGain(content, "exp/ttf_num", awards_["exp"].toInt());
    // The total starts at the base as well and gets its bonus later, in addBonus: with a base of
    // 100 and a bonus of 20 it first shows 100 and then goes to 120.
    for (const auto& [row, loot] : {std::pair{"coin", coin_}, std::pair{"wood", wood_}}) {
        countGain(content, concat(row, "/ttf_base"), loot.base);
        countGain(content, concat(row, "/ttf_total"), loot.base);
    }
    if (!isWin)
        return;
    SoundTypeQV::QUORVALE_EFFECT_BY_STR("award/get_coin");
    if (coin_.bonus <= 0 && wood_.bonus <= 0)
        return offerSharing();
    // Set before the timeline starts half a second later, so that its event finds a handler. The
    // event's name is not looked at: each event of this timeline would add the bonus and the share
    // button again, so the layout should hold just one.
    content.timeline().onEvent = [this](const std::string&) {
        addBonus();
        offerSharing();
    };
    after(0.5, [this] { content.timeline().play(); });
}

void FightResultSlaveSecondView::addBonus()
{
    SoundTypeQV::QUORVALE_EFFECT_BY_STR("award/add_resource");
    // Runs over both kinds even if only one has a bonus; the total of the other is then set to the
    // number it already shows.
    for (const auto& [row, loot] : {std::pair{"coin", coin_}, std::pair{"wood", wood_}}) {
        countGain(content, concat(row, "/ttf_bonus"), loot.bonus);
        numChangeEffect(content.child<Label>(concat(row, "/ttf_total")), loot.total, {.prefix = "+"});
    }
}

void FightResultSlaveSecondView::offerSharing()
{
    if (!isReplay_) // sharing would pass it off as the viewer's victory, and reward him
        panel.child("share").add(createResultShare(name_, opponentNation_));
}

} // namespace qv

/*
 * Lets the player choose a number of sweeps for a training stage, sends them as one request and
 * shows the result. Each change goes through choose(), which reads the training record anew and
 * keeps the count within what is left for today. On confirming, tickets are checked first, then
 * the room for the loot, and then sweep() sends the request. The result is put on the phase node
 * that held the dialog, so it doesn't depend on the dialog still being open.
 */
#include "client/battle/models/set_fight_world.h"
#include "client/battle/result/fight_result_slave.h"
#include "client/fight/training/rpc_training.h"
#include "client/fight/training/training_results.h"
#include "client/kit/dialog.h"
#include "client/kit/items/insufficient_resources_view.h"
#include "client/kit/press_and_hold.h"
#include "client/kit/rewards/claim.h"
#include "client/player/game_user.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/navigation/item_icons.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/runtime/values/number_format.h"
#include "client/tables/config_help.h"
#include "client/tables/current.h"
#include "client/tables/rows/train_row.h"

namespace qv
{

namespace
{

constexpr int64_t sweepTicket = 50106;

int64_t fieldOf(std::string_view name) { return ownPlayer().getTraining()[name].toInt(); }

/// How many sweeps, each for a ticket?
class FightSaoDangAlert : public Dialog
{
public:
    explicit FightSaoDangAlert(std::shared_ptr<const setFightWorld> setup)
        : Dialog("interface/training/Layer_Alert_SaoDang"), setup_(std::move(setup))
    {
        // The same item id is used for this icon and for the dialog about missing tickets.
        ui.put("ticket", createItemIcon(sweepTicket).node);
        onStep(ui.child("btn_add"), [this] { choose(count_ + 1); });
        onStep(ui.child("btn_reduce"), [this] { choose(count_ - 1); });
        ui.onTap("btn_sure", [this] { onSureHandle(); });
        // Also fills in the texts and colours for the first time, which happens nowhere else in
        // the constructor.
        choose(1);
        // A sweep whose answer was lost shows in these numbers.
        GameEvent::addEventListener(GameEvent::EVENT_TRAINING_REFRESH, {this, [this] { choose(count_); }});
    }

private:
    void choose(int64_t count)
    {
        const int64_t left = fieldOf("mop_up_num_max") - fieldOf("mop_up_num");
        // With 10 allowed and 7 done 3 are left, so 5 becomes 3 and 0 becomes 1. When nothing is
        // left the count is 0; this case must stay apart, because std::clamp needs a lower bound
        // that is not above the upper one.
        count_ = left > 0 ? std::clamp<int64_t>(count, 1, left) : 0;
        ui.setText("ttf_count", shopNum(fieldOf("mop_up_ticket")));
        ui.setText("ttf_today", formatText(ConfigHelp::getTipStr("saodang_today"),
                                           concat(fieldOf("mop_up_num"), "/", fieldOf("mop_up_num_max"))));
        ui.setNumber("ttf_ticket", count_);
        // Too few tickets only turn the number red. The count may still be chosen, and
        // onSureHandle() then deals with the lack.
        ui.child("ttf_ticket")
            .setColor(count_ > fieldOf("mop_up_ticket") ? Color{255, 0, 0} : Color{255, 255, 255});
        ui.setText("ttf_desc",
                   ConfigHelp::getTipStr(count_ >= left ? "saodang_max_nums" : "saodang_ask_nums"));
        ui.child("btn_add").setGrey(count_ < left ? Grey::None : Grey::Tree);
        ui.child("btn_reduce").setGrey(count_ > 1 ? Grey::None : Grey::Tree);
        ui.child("btn_sure").setGrey(count_ > 0 ? Grey::None : Grey::Tree);
    }

    void onSureHandle()
    {
        // choose() gives 0 only when today's sweeps are used up, so this is the daily limit and
        // not a lack of tickets.
        if (count_ == 0)
            return TipLayer::playTipCode("fcec0310");
        // Only the shortfall is asked for: 5 sweeps with 3 tickets need 2 more. The dialog closes
        // before the other one opens, so the count has to be chosen again afterwards.
        if (const int64_t missing = count_ - fieldOf("mop_up_ticket"); missing > 0) {
            onClose();
            InsufficientResourcesView::show({.itemId = sweepTicket, .needNum = missing});
            return;
        }
        const TrainRow& stage = tableOf<TrainRow>().at(checkint(setup_->get_fightId()));
        // The most that luck can bring is a fifth above the base: 100 coins and 3 sweeps give 100
        // * 3 * 6 / 5 = 360. Multiplying before dividing keeps the integer result from being cut
        // too early.
        const auto atMost = [this](int64_t base) { return base * count_ * 6 / 5; }; // by luck
        claimWithRoom({{"coin", atMost(stage.mu_base_coin)}, {"wood", atMost(stage.mu_base_wood)}},
                      {this, &FightSaoDangAlert::sweep});
    }

    void sweep()
    {
        // The phase hears the answer: the tickets are gone also when he closes this meanwhile.
        Node& phase = *parent();
        // The callback holds its own copy of setup_, which keeps the world alive without the
        // dialog, and a NodeRef to the dialog, which is tested before use.
        RpcCode::onStartSaoDang(
            checkint(setup_->get_fightId()), count_,
            {NodeRef(phase), [&phase, self = NodeRef(*this), setup = setup_](const Value& answer) {
                 if (self)
                     self->remove();
                 showResult(phase, setup, answer);
             }});
    }

    // Static because the dialog may be gone by the time it runs: everything it needs comes in as
    // arguments.
    static void showResult(Node& phase, std::shared_ptr<const setFightWorld> setup, const Value& answer)
    {
        // The end of the battle is announced only when the result closes, so the lambda keeps its
        // own copy of the answer until then.
        const auto announce = [answer] {
            GameEvent::delayDispatchEvent(
                GameEvent::EVENT_QV_BATTLE_GAME_END,
                Value::map({{"isWin", true}, {"data", answer}, {"fightStatus", TYPE_TRAIN}}));
        };
        const BattleResult result{
            .world = std::move(setup), .isWin = true, .answer = answer, .onClosing = withSession(announce)};
        phase.add(create<FightResultSlave>(result), 100)
            .showPanel(create<FightResultTrainingSaoDangView>(answer));
    }

    std::shared_ptr<const setFightWorld> setup_;
    int64_t count_ = 1;
};

} // namespace

void offerSweep(Node& phase, std::shared_ptr<const setFightWorld> setup)
{
    // The dialog must hang directly on phase, because sweep() later takes parent() as the node for
    // the result.
    phase.add(create<FightSaoDangAlert>(std::move(setup)), 100);
}

} // namespace qv

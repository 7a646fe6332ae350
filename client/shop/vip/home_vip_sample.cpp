/*
 * Lists samples of the benefits dialogs, each opened with a made-up state of the player. pretend()
 * creates a Pretence, which copies the real record, and only then overwrites that record. The
 * Pretence becomes a child of the dialog, so its onExit() puts the record back when the dialog
 * goes.
 */
#include "app/samples/sample.h"
#include "client/player/game_user.h"
#include "client/runtime/session/globals.h"
#include "client/shop/vip/home_vip_view.h"

namespace qv
{

namespace
{

Value cardUntil(int64_t end) { return Value::map({{"vip_end", end}}); }
// The start lies two hours before the end, so with 5000 seconds left 2200 have passed.
Value servitudeUntil(int64_t end) { return Value::map({{"begin_time", end - 7200}, {"end_time", end}}); }

/// Puts the record back as it was when the sample goes.
class Pretence : public Node
{
public:
    // Copies buffs and slaves into lists of the form that initBuff() and setSlave() take back in
    // onExit().
    Pretence()
    {
        for (const auto& [id, buff] : ownPlayer().getBuffs())
            buffs_.push(Value::list({id, buff.level, buff.time}));
        for (const record::SlaveSlot& slave : ownPlayer().getSlave())
            cages_.push(slave.row);
    }
    void onExit() override
    {
        GameUser& me = ownPlayer();
        me.setVipData(cardUntil(vip_));
        me.setVip1Data(cardUntil(vip1_));
        me.setMySlave(servitudeUntil(servitude_));
        me.setSlave(cages_);
        me.initBuff(buffs_);
    }

private:
    // Initialised with the object, and so read before pretend() changes anything.
    int64_t vip_ = ownPlayer().getVipTime(), vip1_ = ownPlayer().getVip1Time();
    int64_t servitude_ = ownPlayer().getMySlave().end_time;
    Value buffs_ = Value::list(), cages_ = Value::list();
};

struct State {
    int64_t vip = 0, vip1 = 0, servitude = 0; // seconds left
    bool hasSlaves = false, hasExpCards = false;
};

std::unique_ptr<Pretence> pretend(const State& state)
{
    // Must come before the setters below, or it would keep the made-up values as the real ones.
    auto pretence = create<Pretence>();
    GameUser& me = ownPlayer();
    // Zero stays zero and stands for none. Other values count from the server's present time, so
    // -60 is a card that ended a minute ago.
    const auto end = [](int64_t left) { return left == 0 ? 0 : SERVERTIME() + left; };
    me.setVipData(cardUntil(end(state.vip)));
    me.setVip1Data(cardUntil(end(state.vip1)));
    me.setMySlave(servitudeUntil(end(state.servitude)));
    if (state.hasSlaves) {
        Value slave = servitudeUntil(end(5000));
        slave.set("uid", 1007);
        // One cage is taken and three are empty.
        me.setSlave(Value::list({slave, Value::map(), Value::map(), Value::map()}));
        me.checkBuff();
    }
    if (state.hasExpCards) {
        me.addBuff(62006, 1, end(5000));
        me.addBuff(62007, 1, end(90'000));
    }
    return pretence;
}

std::function<void()> benefits(std::string_view page, State state)
{
    // The page is kept as a view, so its text has to outlive the sample, as a literal does.
    return [page, state] {
        // The state has to be in place before the dialog is made, because HomeVipView picks its
        // pages in its constructor.
        auto pretence = pretend(state);
        showDialog<HomeVipView>(page)->add(std::move(pretence));
    };
}

const Sample samples[] = {
    {"benefits_shield", benefits("time", {})},
    {"benefits_vip", benefits("vip", {.vip = 2'591'999, .vip1 = 86'000})},
    {"benefits_vip_one", benefits("vip", {.vip = 86'000})},
    {"benefits_slaves", benefits("slave", {.hasSlaves = true})},
    {"benefits_servitude", benefits("slave", {.servitude = 5000})},
    {"benefits_exp", benefits("exp", {.hasExpCards = true})},
    {"benefits_vip_ends",
     [] {
         auto pretence = pretend({.vip = 500, .vip1 = -60});
         showDialog<HomeVipDisView>(Callback<>())->add(std::move(pretence));
     }},
};

} // namespace

} // namespace qv

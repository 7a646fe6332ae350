/*
 * Opens the hub and its windows, and asks before a ransom is paid or a slave released. Both
 * questions only act on the answer, through callbacks wrapped in withSession(), and callers learn
 * the outcome from the callbacks they pass in.
 */
#include "client/fight/fight.h"

#include "client/fight/play_interface_view.h"
#include "client/fight/rpc_cages.h"
#include "client/fight/slave_looks.h"
#include "client/fight/training/training_box.h"
#include "client/kit/alert_yes_no.h"
#include "client/kit/ways/paying.h"
#include "client/player/game_user.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/tables/config_help.h"

namespace qv
{

using ConfigHelp::getTipStr;

namespace
{

void payRansom(const Callback<>& onFree, const Callback<>& onDeclined)
{
    if (!hasDiamonds(ownPlayer().getRedeem()))
        return;
    // The callbacks are captured by copy, as the references are gone when the answer arrives.
    RpcCode::onRequestSlaveRansomHandle(withSession([=](const Value& answer) {
        // A refused or too expensive ransom only shows its message and runs neither callback. Any
        // other result that isn't a payment counts as declined.
        switch (checkint(answer["ret"])) {
        case RpcCode::ransomPaid:
            TipLayer::play2(getTipStr(1420));
            return onFree();
        case RpcCode::ransomRefused:
            return TipLayer::code(1419);
        case RpcCode::ransomTooDear:
            return GlobalAlertGold();
        default:
            onDeclined();
        }
    }));
}

} // namespace

void openPlayHub(PlayTab tab, bool force) { showWindow<PlayInterfaceView>(tab, force); }

void openTrainingChestsForHelp() { showDialog<TrainingHallBoxView>(true); }

void offerRansom(Callback<> onFree, Callback<> onDeclined, Callback<> onOver)
{
    // Agreeing doesn't yet mean being free: onFree waits for the server's answer to the payment.
    const auto answered = [=](int isSure) { isSure ? payRansom(onFree, onDeclined) : onDeclined(); };
    if (const Ref<AlertYesNo> question =
            AlertYesNo::create({.msg = formatText(getTipStr(1416), ownPlayer().getRedeem()),
                                .callBackFunc = withSession(answered),
                                .ttf_title = getTipStr(3172)}))
        question->onDouBi2Handle(onOver);
}

void offerSlaveRelease(std::string_view uid, Callback<> onReleased)
{
    // A uid that is no longer among the slaves ends it here without a question.
    const record::SlaveSlot* slave = ownPlayer().getSlaveInfo(uid);
    if (!slave)
        return;
    // Keeps the uid instead of the slot pointer, since the player's slaves can be replaced while
    // the question is open.
    const auto release = [uid = slave->uid, onReleased] {
        RpcCode::onRequestSlaveReleaseHandle(uid, onReleased);
    };
    if (const Ref<AlertYesNo> question = AlertYesNo::confirm(
            {.msg = formatText(getTipStr(3204), slaveName(*slave)), .ttf_title = getTipStr(3205)},
            withSession(release)))
        closeWhenServed(*question, slave->uid);
}

} // namespace qv

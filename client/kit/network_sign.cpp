#include "client/kit/network_sign.h"

#include "client/kit/alert_yes_no.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/screen/node_tool.h"
#include "client/runtime/session/session.h"
#include "client/tables/config_help.h"
#include "engine/draw/sprite.h"
#include "engine/scene/stage.h"

namespace qv
{

using namespace action;

namespace
{
struct Network {
    bool isOnline = true;
};
} // namespace

bool getConnect() { return session().get<Network>().isOnline; }

NetworkSign::NetworkSign()
{
    const auto reported = [this](const Event& event) {
        const int64_t state = checkint(event["params"]["networkState"]);
        stop(report_); // a network that flickers shows nothing
        if (state == 0 || state == 1)
            report_ = after(1, [this, state] { show(state == 1); });
    };
    GameEvent::addEventListener(GameEvent::NETWORK_STATE_UPDATE, {this, reported});
}

void NetworkSign::show(bool isOnline)
{
    session().get<Network>().isOnline = isOnline;
    NodeTool::remove(wifi_);
    NodeTool::remove(alert_);
    if (isOnline)
        return;
    wifi_ = add(create<Sprite>("com_home_wifi.png"));
    wifi_->setPosition(theStage().size().width / 2, theStage().size().height / 2);
    wifi_->setScale(2);
    wifi_->setOpacity(128);
    wifi_->run(forever(sequence(fadeTo(0.5, 64), fadeTo(0.5, 128))));
    wifi_->after(15, [this] {
        alert_ =
            AlertYesNo::create({.msg = ConfigHelp::getTipStr("network_error_reconnect"), .isOnlySure = true});
    });
}

} // namespace qv

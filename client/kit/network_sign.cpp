/*
 * Turns reports about the device's network and the server's answers into one blinking sign. Events
 * reach hear(), which lets a report settle for a second before show() puts up or removes the sign;
 * it stays away only while both voices are good. A watch on the socket asks the server by itself
 * when the connection stays cut. The state is kept in the session, where the free functions read
 * it without the node.
 */
#include "client/kit/network_sign.h"

#include "client/channel/http.h"
#include "client/channel/request.h"
#include "client/channel/rpc_account.h"
#include "client/kit/alert_yes_no.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/screen/node_tool.h"
#include "client/runtime/session/globals.h"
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
    bool isSignShown = false;
};

constexpr double secondsBetweenTries = 5;
} // namespace

bool isNetworkSignShown() { return session().get<Network>().isSignShown; }

bool getConnect() { return session().get<Network>().isOnline; }

NetworkSign::NetworkSign()
{
    GameEvent::addEventListener(GameEvent::NETWORK_STATE_UPDATE,
                                {this, [this](const Event& event) {
                                     const int64_t state = checkint(event["params"]["networkState"]);
                                     // Other values leave the last report standing.
                                     if (state == 0 || state == 1)
                                         hear(device, state == 1);
                                 }});
    GameEvent::addEventListener(
        GameEvent::EVENT_SERVER_ANSWERS,
        {this, [this](const Event& event) { hear(server, event["isAnswering"].toBool()); }});
    every(1, [this] { watchSocket(); });
}

/// Where he sends no commands, as before a battle, only the socket notices that the server is gone.
void NetworkSign::watchSocket()
{
    constexpr int usualReconnect = 2; // seconds
    const bool isCut = !AUTH_KEY().empty() && Request::isAuthenticated() && !Request::getIsConnected();
    secondsCut_ = isCut ? secondsCut_ + 1 : 0;
    // Equality makes this ask once for each cut; the count starts again from 0 when the socket is
    // back.
    if (secondsCut_ == usualReconnect)
        RpcCode::catchUpUserdata();
}

void NetworkSign::hear(Voice voice, bool isGood)
{
    // Each voice has its own wait, so a report about the server does not cancel one about the
    // device.
    Report& report = reports_[voice];
    stop(report.wait); // a network that flickers shows nothing
    report.wait = after(1, [this, voice, isGood] {
        reports_[voice].isGood = isGood;
        if (voice == device)
            session().get<Network>().isOnline = isGood;
        show(reports_[device].isGood && reports_[server].isGood);
    });
}

void NetworkSign::show(bool isGood)
{
    // A second bad report also comes through here, so the sign is made anew and the 15 s to the
    // notice start over.
    NodeTool::remove(wifi_);
    NodeTool::remove(alert_);
    session().get<Network>().isSignShown = !isGood;
    if (isGood)
        return;
    wifi_ = add(create<Sprite>("com_home_wifi.png"));
    wifi_->setPosition(theStage().size().width / 2, theStage().size().height / 2);
    wifi_->setScale(2);
    wifi_->setOpacity(128);
    wifi_->run(forever(sequence(fadeTo(0.5, 64), fadeTo(0.5, 128))));
    wifi_->every(secondsBetweenTries, [] { RpcCode::catchUpUserdata(); }); // any answer ends it
    wifi_->after(15, [this] {
        alert_ =
            AlertYesNo::create({.msg = ConfigHelp::getTipStr("network_error_reconnect"), .isOnlySure = true});
    });
}

} // namespace qv

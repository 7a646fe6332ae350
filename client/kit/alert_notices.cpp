/*
 * Shows the notices that stop play: maintenance, a lost login and the notice for minors.
 * Maintenance and minors borrow an AlertYesNo with a single button, while AlertNewLogin loads its
 * own layout and is placed above the scene by create(). What follows a notice is a restart, the
 * opener's callback or the end of the application.
 */
#include "client/kit/alert_notices.h"

#include "base/text.h"
#include "client/kit/alert_yes_no.h"
#include "client/runtime/screen/click.h"
#include "client/runtime/screen/display.h"
#include "client/runtime/screen/layers.h"
#include "client/runtime/screen/layout.h"
#include "client/runtime/screen/scene_base.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/start/app.h"
#include "client/runtime/start/restart.h"
#include "client/runtime/text/language_text.h"
#include "client/runtime/values/time_format.h"
#include "client/tables/config_help.h"
#include "engine/host/host.h"
#include "engine/text/label.h"

namespace qv
{

using ConfigHelp::getTipStr;

AlertMaintainView::AlertMaintainView(const Value& data, Callback<> removeFunc)
    : PopUpBaseMask({.swallow = true, .alpha = 0}), data_(data.has("data") ? data["data"] : data)
{
    // The parameter hides the member of the same name, so this-> is needed.
    this->removeFunc = std::move(removeFunc);
}

void AlertMaintainView::onEnter()
{
    const int64_t end = checkint(data_["end_time"]);
    // Once the end time has passed, the state counts as 0 whatever the data says: the text is then
    // the general one and the button restarts the game.
    const int64_t state = end > SERVERTIME() ? checkint(data_["state"]) : 0;
    std::string text = getTipStr("maintain_1003");
    if (state == 2)
        text = formatText(getTipStr("maintain_1001"), GlobalTimeFormat(end));
    else if (state == 1)
        text = formatText(getTipStr("maintain_1005"), GlobalTimeFormat(end));
    // The answer's number is not looked at, so cancelling does the same as the button. In state 2
    // with the end still ahead the notice just closes; otherwise the game restarts.
    const auto read = [self = Ref<AlertMaintainView>(this), end, state] {
        // It may have begun while the notice was open.
        if (state != 2 || end <= SERVERTIME())
            reStartGame();
        else if (self)
            self->onClose();
    };
    const auto notice =
        AlertYesNo::create({.msg = text,
                            .callBackFunc = withSession(read),
                            .isOnlySure = true,
                            .ttf_title = getTipStr(state == 2 ? "maintain_1000" : "maintain_1002")});
    // In state 2 the button keeps its usual text, since it only closes the notice.
    if (notice && state != 2)
        notice->setSureText(getTipStr("maintain_1004"));
}

Ref<AlertNewLogin> AlertNewLogin::create(std::string msg, Callback<int> callBackFunc)
{
    // Without a scene there is nowhere to show it, and the caller gets an empty Ref.
    const NodeRef scene = getRunningScene();
    if (!scene)
        return {};
    auto notice = qv::create<AlertNewLogin>(std::move(msg), std::move(callBackFunc));
    if (SceneBase* view = runningView()) {
        // The alert that the view still holds goes first, so the new one doesn't lie on top of it.
        if (view->alertView)
            view->alertView->remove();
        view->alertView = notice;
    }
    return scene->add(std::move(notice), Layer::endOfLogin);
}

AlertNewLogin::AlertNewLogin(std::string msg, Callback<int> callBackFunc)
    : PopUpBaseMask(modal), msg_(std::move(msg)), callBackFunc_(std::move(callBackFunc))
{
}

void AlertNewLogin::onEnter()
{
    layout_ = Layout::loadLayer("Layer_new_Login");
    layout_.addTo(*this);
    GlobalLanguageHandle(layout_.child("ttf_title"), msg_, {.keepAlign = true, .style = "message"});
    Node& login = layout_.child("btn_login");
    GlobalLanguageHandle(login, getTipStr(3176));
    addClickEventListenerNew(login, [this](Node&) { onSureHandle(); });
    GlobalPopViewActionQv(layout_.root());
}

void AlertNewLogin::onSureHandle()
{
    // The callback moves into a local before remove(), so the call afterwards needs no member of a
    // notice that may be gone.
    const auto callBack = std::exchange(callBackFunc_, {});
    remove();
    callBack(1);
}

Ref<AlertYesNo> showMinorsNotice()
{
    // The callback takes no answer, so whichever way the notice is answered the application ends.
    const auto notice = AlertYesNo::create({.msg = getTipStr("minors_notice"),
                                            .callBackFunc = withSession([] { theHost().endApplication(); }),
                                            .isOnlySure = true,
                                            .ttf_title = getTipStr("minors_notice_title"),
                                            .sureText = getTipStr(3275)});
    // The notice is empty when no scene is running.
    if (notice)
        notice->isFreeClose(false);
    return notice;
}

} // namespace qv

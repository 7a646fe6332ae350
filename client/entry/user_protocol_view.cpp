#include "client/entry/user_protocol_view.h"

#include "client/kit/alert_yes_no.h"
#include "client/kit/function_info_view.h"
#include "client/runtime/screen/layout.h"
#include "client/tables/config_help.h"
#include "engine/host/host.h"
#include "engine/ui/check_box.h"
#include "engine/ui/scroll_view.h"

namespace qv
{

using ConfigHelp::getTipStr;

UserProtocolView::UserProtocolView() : Dialog("guide/Layer_Protocol", {.closesEasily = false})
{
    auto& scroll = ui.child<ScrollView>("scroll");
    Node& words = ui.child("ttf_agreement");
    constexpr float margin = 14;
    const float length = std::max(words.height() + 2 * margin, scroll.height());
    scroll.setContentSize({scroll.width(), length});
    scroll.scrollTo({});
    words.setPosition(words.position().x, length - margin);

    ui.onTap("btn_privacy", openPrivacyPolicy);
    ui.onTap("btn_refuse", [this] { askAboutRefusal(); });
    ui.onTap("btn_agree", [this] { agree(); });
}

void UserProtocolView::agree()
{
    dispatchEvent("agree");
    remove();
}

void UserProtocolView::askAboutRefusal()
{
    const auto answered = [this](int answer) {
        if (answer == 1)
            theHost().endApplication();
        else
            ui.setVisible("bg", true);
    };
    ui.setVisible("bg", false);
    AlertYesNo::create({.msg = getTipStr("agreement_refusal"),
                        .callBackFunc = {this, answered},
                        .ttf_title = getTipStr("enter_set_1000")})
        ->isFreeClose(false);
}

Ref<UserProtocolView> showUserProtocol()
{
    constexpr int belowLoading = 20;
    return showDialog(create<UserProtocolView>(), belowLoading).as<UserProtocolView>();
}

AgreementStrip::AgreementStrip()
{
    Ui ui = Layout::loadNode("guide/Node_Protocol_Strip");
    ui.addTo(*this);
    ui.child<CheckBox>("check_box").onChange([this](bool isTicked) {
        dispatchEvent("isAgreePro", Value::map({{"isAgree", isTicked}}));
    });
}

} // namespace qv

/*
 * Chooses one of three ways to log in when the view is entered, by the channel id. Without an id
 * it offers its own buttons, "YYB" gets a pair of account buttons, and other ids go through
 * passAgreement() to the store's login. Consent is remembered in the key-value store, while
 * isOffered_ and hasOpened_ keep the automatic login from being set up or opened twice within one
 * view.
 */
#include "client/entry/store_login_view.h"

#include "client/channel/rpc_account.h"
#include "client/entry/user_protocol_view.h"
#include "client/kit/alert_yes_no.h"
#include "client/platform/platform.h"
#include "client/runtime/device/jni_util.h"
#include "client/runtime/screen/layout.h"
#include "client/runtime/start/restart.h"
#include "client/runtime/start/start_up.h"
#include "client/tables/config_help.h"
#include "engine/engine.h"
#include "engine/host/host.h"
#include "engine/store/files.h"
#include "engine/store/key_value_store.h"

#include <algorithm>
#include <filesystem>

namespace qv
{

using ConfigHelp::getTipStr;

namespace
{

constexpr const char* hasAgreed = "is_agree_protocal"; // key in the store

/// What a store asks of the login; most ask nothing.
struct StoreRules {
    std::string_view channel;
    bool needsAgreement = false;
    bool hearsOfAgreement = false;
    double loginAfter = 0; // seconds
};

// A channel that is not in the table gets a default StoreRules: no agreement, nothing to tell the
// host, no delay. "UC" asks for all three, "HUAWEI" just for the 1 second.
StoreRules rulesOfStore()
{
    constexpr StoreRules all[] = {
        {.channel = "MI", .needsAgreement = true, .hearsOfAgreement = true},
        {.channel = "OPPO", .needsAgreement = true},
        {.channel = "UC", .needsAgreement = true, .hearsOfAgreement = true, .loginAfter = 1},
        {.channel = "HUAWEI", .loginAfter = 1},
    };
    const auto found = std::ranges::find(all, CHANNEL_ID(), &StoreRules::channel);
    return found == std::end(all) ? StoreRules() : *found;
}

void clearCache()
{
    if (theHost().isDesktop())
        return;
    // With an error code remove_all does not throw, so the restart follows even when a file could
    // not be removed.
    std::error_code failed;
    std::filesystem::remove_all(theFiles().updatesFolder(), failed);
    theFiles().refresh();
    theEngine().reloadLooks();
    reStartGame(false);
}

// With user data already at hand the tap goes straight on to the server login and opens no store
// window.
void startOwnLogin()
{
    if (!startUp().SDK_INIT_SUCCESS)
        return;
    if (JniUtil::userData().isNone())
        JniUtil::showLogin(false);
    else
        RpcCode::onSdkLogin(JniUtil::userData());
}

void changeUser()
{
    if (JniUtil::userData().isNone())
        JniUtil::showLogin(false);
    else
        JniUtil::showUserCentre();
}

} // namespace

// "YYB" counts even where IS_SDK() is false.
bool StoreLoginView::isUsed() { return IS_SDK() || CHANNEL_ID() == "YYB"; }

void StoreLoginView::onEnter()
{
    ui_ = Layout::loadLayer("login/Layer_Login_Store");
    ui_.addTo(*this);
    if (CHANNEL_ID().empty())
        offerOwnLogin();
    else if (CHANNEL_ID() == "YYB")
        offerTwoAccounts();
    else
        passAgreement();
}

// The SDK is initialised here on a first start, and also after a restart that came before it was
// ready.
void StoreLoginView::offerOwnLogin()
{
    for (const char* button : {"btn_ios_login", "btn_set", "btn_user"})
        ui_.setVisible(button, true);
    ui_.onTap("btn_ios_login", startOwnLogin);
    ui_.onTap("btn_user", changeUser);
    ui_.onTap("btn_set", [this] {
        AlertYesNo::confirm({.msg = getTipStr("enter_set_1001"), .ttf_title = getTipStr("enter_set_1000")},
                            {this, clearCache});
    });
    // After a restart the player may want another account, so nobody is signed in automatically.
    if (isAfterRestart_ && startUp().SDK_INIT_SUCCESS)
        JniUtil::showLogin(false);
    else
        after(0.1, [] { JniUtil::initSDK(); });
}

// Can run twice: the first pass shows the agreement and ends, and the "agree" event comes back
// here with the flag set. "OPPO" then goes straight to the login, while "MI" and "UC" first tell
// the host and go on when it answers.
void StoreLoginView::passAgreement()
{
    const StoreRules rules = rulesOfStore();
    if (rules.needsAgreement && !theStore().flag(hasAgreed)) {
        const auto agreed = [this] {
            theStore().setFlag(hasAgreed, true);
            // The flag has to be stored before this call, or the agreement would be shown again.
            passAgreement();
        };
        showUserProtocol()->addEventListener("agree", {this, agreed});
    } else if (rules.hearsOfAgreement) {
        const auto tell = [this] { JniUtil::onUserAgreed({this, &StoreLoginView::offerChannelLogin}); };
        ui_.setVisible("btn_ios_login", true);
        ui_.onTap("btn_ios_login", tell); // until the host has heard it
        tell();
    } else {
        offerChannelLogin();
    }
}

void StoreLoginView::offerChannelLogin()
{
    if (std::exchange(isOffered_, true)) // the host has answered twice
        return;
    // Shared by button and timer. A tap is not held back by hasOpened_, so the player can open the
    // login as often as he likes.
    const auto logIn = [this] {
        hasOpened_ = true;
        JniUtil::showLogin(false);
    };
    ui_.setVisible("btn_ios_login", true);
    ui_.onTap("btn_ios_login", logIn);
    // With "HUAWEI" a tap after half a second sets hasOpened_, and the timer then finds nothing to
    // do at 1 second.
    after(rulesOfStore().loginAfter, [this, logIn] {
        if (!hasOpened_) // a second login would end his first
            logIn();
    });
}

void StoreLoginView::offerTwoAccounts()
{
    ui_.setVisible("bg_wxqq", true);
    ui_.onTap("btn_wx", [] { JniUtil::showLoginWith("WX"); });
    ui_.onTap("btn_qq", [] { JniUtil::showLoginWith("QQ"); });
}

} // namespace qv

/*
 * Builds the login scene: either the view of a store, or two forms that slide in and out, one to
 * log in and one to register. Both forms go through send, which numbers the requests, so that a
 * late answer can be told from the newest, and offers a retry when the connection fails. An
 * answered login passes on what is needed to remember the account and password; a successful
 * registration fills the login form and slides back to it.
 */
#include "client/entry/login_scene.h"

#include "base/text.h"
#include "client/channel/codec/command_codes.h"
#include "client/channel/rpc_account.h"
#include "client/entry/store_login_view.h"
#include "client/kit/alert_yes_no.h"
#include "client/kit/layout_format.h"
#include "client/kit/quorvale_animate.h"
#include "client/runtime/assets/global_fun.h"
#include "client/runtime/effects/shine.h"
#include "client/runtime/screen/click.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/start/start_up.h"
#include "client/runtime/text/language_text.h"
#include "client/runtime/text/reading_side.h"
#include "client/runtime/values/number_format.h"
#include "client/tables/config_help.h"
#include "engine/engine.h"
#include "engine/host/host.h"
#include "engine/store/credential_store.h"
#include "engine/store/key_value_store.h"
#include "engine/ui/text_field.h"

#include <algorithm>
#include <utility>

namespace qv
{

using namespace action;
using ConfigHelp::getTipStr;

namespace
{

constexpr const char* lastAccount = "openid"; // key in the store
constexpr int longestToRegister = 20;

/// Earlier versions kept the password in plain storage.
void movePlainPassword()
{
    constexpr const char* plain = "password";
    if (!theStore().has(plain))
        return;
    // Without a last account there is no name to keep the password under, so it is only erased.
    // Erasing it in both cases means that there is nothing left to move the next time.
    if (const std::string account = theStore().text(lastAccount); !account.empty())
        theCredentials().keep(account, theStore().text(plain));
    theStore().erase(plain);
}

/// No key writes these, and an input method may choose others the next time.
bool isOfInputMethod(const std::string& password)
{
    // Compares code points, not bytes: é is 0xe9 and passes, 中 is 0x4e2d and is found. One such
    // sign is enough.
    constexpr char32_t first = 0x2e80;
    return std::ranges::any_of(codePoints(password), [](char32_t sign) { return sign >= first; });
}

// Used only for a password that isOfInputMethod has found. The code for a wrong password then
// becomes a hint at the likely cause; other codes are shown as they are.
void refusedAsTyped(const std::string& code)
{
    constexpr std::string_view wrongPassword = "fcec0001";
    TipLayer::playErrorCode(code == wrongPassword ? "password_by_input_method" : code);
}

/// Whatever is typed next replaces what is there. On a phone the keyboard would cover the scene.
void focus(TextField& field)
{
    if (!theHost().isDesktop())
        return;
    field.focus();
    field.key(Key::SelectAll);
}

} // namespace

void LoginScene::Form::fill(std::string_view accountName, std::string_view secret)
{
    account->setText(std::string(accountName));
    password->setText(std::string(secret));
}

LoginScene::LoginScene(const Value& params) : SceneBase("LoginScene"), args_(params) {}

void LoginScene::onEnter()
{
    // The exchange empties the notice, so it is shown once even if the scene is entered again.
    if (const std::string notice = std::exchange(startUp().storageNotice, {}); !notice.empty())
        after(0, [notice] { AlertYesNo::create({.msg = getTipStr(notice), .isOnlySure = true}); });
    GlobalFun::load(this, "account");
    GlobalFun::loadLang(this, "logo");
    createLayoutNode("Layer_Login");
    TipLayer::keepAt(*this, 0.68f); // between the title and the form
    createComView();
    layoutNode_.child("age_tips").setVisible(!CHANNEL_ID().empty());
    // login_ and register_ stay empty on this path, so loginHandle and loginRegisterHandle, which
    // read their fields, belong to the other one only.
    if (StoreLoginView::isUsed()) {
        layoutNode_.child("bg").setVisible(false);
        add(create<StoreLoginView>(args_["isRestart"] == false));
        return;
    }
    createAccountLoginView();
    createRegisterView();
    if (login_.account->text().empty())
        focus(*login_.account);
    else
        focus(*login_.password);
}

void LoginScene::createComView()
{
    Node& title = layoutNode_.child("title");
    LayoutFormat::logo(title);
    title.setOpacity(0);
    title.run(fadeIn(1));
    LayoutFormat::welcome(layoutNode_);
    const Node& notice = layoutNode_.child("ttf_healthy");
    layoutNode_.child("notice_band").setVisible(notice.visible() && !notice.shownText().empty());
    Node& background = layoutNode_.child("bg_");
    LayoutFormat::cover(background);
    QuorvaleAnimate::playLoginStar(background);
}

void LoginScene::createAccountLoginView()
{
    // Must come before the read below, or a password still in plain storage would be missed.
    movePlainPassword();
    login_ = createForm("bg_login", "btn_login", 40, [this] { loginHandle(); });
    const std::string account = theStore().text(lastAccount);
    login_.fill(account, "");
    // The password may arrive late. It is dropped when the form has gone, when something has been
    // typed already, or when the account name is no longer the one it was read for. Selecting it
    // in a focused field lets typing replace it, as focus could only select an empty field before.
    theCredentials().read(account, [form = login_, account](const std::string& password) {
        if (!form.password || !form.password->text().empty() || form.account->text() != account)
            return;
        form.password->setText(password);
        if (form.password->focused())
            form.password->key(Key::SelectAll);
    });

    Node& login = layoutNode_.child("bg_login/btn_login");
    GlobalLanguageHandle(login, getTipStr("btn_login"));
    addClickEventListenerNew(login, [this](Node&) { loginHandle(); });
    Node& toRegister = layoutNode_.child("bg_login/btn_register");
    GlobalLanguageHandle(toRegister, getTipStr("btn_register"));
    addClickEventListenerNew(toRegister, [this](Node&) {
        // A newcomer fills in the form that he sees before he looks for the button.
        const std::string name = login_.account->text(), password = login_.password->text();
        // The login form takes 40, the register form only 20, so a longer name or password is not
        // carried over. Neither is the last account, which has logged in before.
        const bool fits = std::ssize(name) <= longestToRegister && std::ssize(password) <= longestToRegister;
        if (fits && !name.empty() && name != theStore().text(lastAccount))
            register_.fill(name, password);
        showRegister(true);
    });
}

void LoginScene::createRegisterView()
{
    register_ =
        createForm("bg_register", "btn_register", longestToRegister, [this] { loginRegisterHandle(); });
    Node& send = layoutNode_.child("bg_register/btn_register");
    GlobalLanguageHandle(send, getTipStr("btn_register"));
    addClickEventListenerNew(send, [this](Node&) { loginRegisterHandle(); });
    Node& back = layoutNode_.child("bg_register/btn_return");
    GlobalLanguageHandle(back, getTipStr("btn_return"));
    addClickEventListenerNew(back, [this](Node&) { showRegister(false); });
}

// Sets up one panel and returns its two fields; both panels must use the same child names. The
// listeners capture account and password by reference, which binds them to the fields themselves
// and not to variables of this call, so they can run after it has returned.
LoginScene::Form LoginScene::createForm(std::string_view panel, std::string_view title, int longest,
                                        const std::function<void()>& onDone)
{
    GlobalLanguageHandle(layoutNode_.child(concat(panel, "/ttf_title")), getTipStr(title),
                         {.keepAlign = true});
    const auto line = [&](std::string_view name, std::string_view box, int words,
                          int placeholder) -> TextField& {
        Node& label = layoutNode_.child(concat(panel, "/", name));
        GlobalLanguageHandle(label, colonLink(getTipStr(words)), {.keepAlign = true});
        auto& field = layoutNode_.child<TextField>(concat(panel, "/", box));
        GlobalLanguageHandle(field, getTipStr(placeholder));
        field.setMaxLength(longest);
        mirrorForReading(label);
        mirrorForReading(field);
        return field;
    };
    TextField& account = line("ttf_login_name", "account_box", 1104, 3335);
    TextField& password = line("ttf_login_pw", "password_box", 1105, 3336);
    password.setPassword(true);
    account.onReturn([&password, onDone] {
        if (password.text().empty())
            password.focus();
        else
            onDone(); // as after a registration, which leaves both filled
    });
    // Each form adds such a listener. Returning false when neither of its own fields has the focus
    // leaves Tab to the other form's.
    listen(KeyListener{[&account, &password](Key key) {
        if (key != Key::Tab || !(account.focused() || password.focused()))
            return false;
        (account.focused() ? password : account).focus();
        return true;
    }});
    password.onReturn(onDone);
    return {account, password};
}

// At a width of 1280, showing the registration sends the login panel to 1280 and brings the
// register panel to 0; going back sends that one to -1280. Stopping the old actions keeps a quick
// change of mind from leaving two moves at work on one panel.
void LoginScene::showRegister(bool show)
{
    const float width = theStage().size().width;
    const auto slide = [&](Node& panel, float to) {
        panel.stopAllActions();
        panel.run(moveTo(0.2, {to, panel.position().y}, ease::sineOut));
    };
    slide(layoutNode_.child("bg"), show ? width : 0);
    slide(layoutNode_.child("bg_1"), show ? 0 : -width);
    focus(*(show ? register_ : login_).account);
}

// Each request remembers its own number. If a login goes out as 1 and another as 2, the answer to
// 1 arrives with isNewest false, and its loss brings up no question.
void LoginScene::send(int action, const Value& data,
                      std::function<void(const Value& answer, bool isNewest)> onAnswer,
                      const std::function<void()>& again, Http::OnError refused)
{
    const int number = ++sent_;
    const double start = theClock().now();
    const auto answered = [this, number, onAnswer = std::move(onAnswer)](const Value& answer) {
        onAnswer(answer, number == sent_);
    };
    const auto ended = [this, action, number, start, again](Http::End end) {
        if (end == Http::End::Refused && action == ACT_LOGIN_CODE)
            focus(*login_.password); // most likely it is wrong
        if (end != Http::End::NoConnection || number != sent_)
            return;
        // A failure after 31 seconds is told as a missing answer, one after 2 seconds as a missing
        // connection. The retry reads the fields anew, so corrections made meanwhile are sent.
        const bool waited = theClock().now() - start > 30;
        AlertYesNo::confirm({.msg = getTipStr(waited ? "login_no_answer" : "login_no_connection"),
                             .sureText = getTipStr("retry")},
                            {this, again});
    };
    Http::post(action, data, {.reply = {this, answered}, .onError = refused, .onEnd = {this, ended}});
}

void LoginScene::loginHandle()
{
    const std::string account = login_.account->text();
    const std::string password = login_.password->text();
    if (account.empty()) {
        TipLayer::code(3337);
        return;
    }
    Value data = Value::map({{"isPlatform", 0},
                             {"account_name", account},
                             {"password", password},
                             {"imei", theHost().deviceId()}});
    if (theHost().isDesktop() && !PRODUCT_MODE()) { // a developer is of age
        data.set("adult", 1);
        data.set("auth", 1);
    }
    // Captures the texts as they were sent, since the fields may have changed when the answer
    // comes. It is handed to onLoginCallback and not run here, as an answer can still mean a
    // failed login.
    const auto loggedIn = [account, password] {
        theStore().setText(lastAccount, account);
        theCredentials().keep(account, password);
    };
    send(
        ACT_LOGIN_CODE, data,
        [this, loggedIn](const Value& answer, bool isNewest) {
            if (!isNewest) // a later login has ended this one
                return;
            if (alert)
                alert->remove();
            // An empty answer is a failed login.
            RpcCode::onLoginCallback(answer.isNone() ? Value::map() : answer, withSession(loggedIn));
        },
        [this] { loginHandle(); },
        isOfInputMethod(password) ? Http::OnError{this, refusedAsTyped} : Http::OnError());
}

void LoginScene::loginRegisterHandle(bool isRepeated)
{
    const std::string account = register_.account->text();
    const std::string password = register_.password->text();
    if (account.empty()) {
        TipLayer::code(3337);
        return;
    }
    if (password.empty() || isOfInputMethod(password)) {
        // A password from an input method is refused before an account exists that its owner might
        // not be able to open again.
        TipLayer::code(password.empty() ? Value(3336) : Value("password_by_input_method"));
        return focus(*register_.password);
    }
    // Only a repeated try gets this handler. If the first one did make the account, the second is
    // told that the name is taken, and a login with the same pair settles it: it succeeds if the
    // account is his, and if the login is refused the password gets the focus.
    const auto refused = [this, account, password](const std::string& code) {
        constexpr std::string_view nameTaken = "fcec0003";
        if (code != nameTaken)
            return TipLayer::playErrorCode(code);
        login_.fill(account, password); // most likely by himself
        showRegister(false);
        loginHandle();
    };
    send(
        ACT_REGISTER_NEW_CODE,
        Value::map({{"account_name", account}, {"password1", password}, {"password2", password}}),
        [this, account, password](const Value& answer, bool /*isNewest*/) {
            if (checkint(answer["ret"]) != 1) {
                TipLayer::code("register_failed");
                return;
            }
            TipLayer::play2(getTipStr(1103));
            login_.fill(account, password);
            showRegister(false);
            CreateBtnGuang(layoutNode_.child("bg_login/btn_login")); // all that is left to do
        },
        [this] { loginRegisterHandle(true); }, isRepeated ? Http::OnError{this, refused} : Http::OnError());
}

} // namespace qv

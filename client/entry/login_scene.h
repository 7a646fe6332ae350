#pragma once

#include "base/value.h"
#include "client/channel/http.h"
#include "client/runtime/screen/scene_base.h"

#include <functional>

namespace qv
{

class TextField;

/// The first scene of the game: logs the player in with an account, or makes one; or by a store.
class LoginScene : public SceneBase
{
public:
    /// `params`: `isRestart` false after a restart.
    explicit LoginScene(const Value& params = {});

    std::string_view className() const override { return "LoginScene"; }
    void onEnter() override;

    void loginHandle();
    /// `isRepeated`: the answer to the first try was lost, and it may have succeeded.
    void loginRegisterHandle(bool isRepeated = false);

private:
    /// Two lines to type into. Enter leads to the next one, and from the last one on.
    struct Form {
        Ref<TextField> account;
        Ref<TextField> password;
        void fill(std::string_view accountName, std::string_view secret);
    };

    void createComView();
    void createAccountLoginView();
    void createRegisterView();
    Form createForm(std::string_view panel, std::string_view title, int longest,
                    const std::function<void()>& onDone);
    void showRegister(bool show);
    /// Sends a request of a form. Whenever no answer comes the player hears of it and can try again.
    /// `onAnswer` is not called once the scene has gone; `isNewest`: no other request was sent since.
    void send(int action, const Value& data, std::function<void(const Value& answer, bool isNewest)> onAnswer,
              const std::function<void()>& again, Http::OnError refused = {});

    Value args_;
    Form login_;
    Form register_;
    int sent_ = 0; // requests so far
};

} // namespace qv

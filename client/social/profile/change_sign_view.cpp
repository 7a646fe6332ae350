#include "client/social/profile/change_sign_view.h"

#include "client/channel/rpc_profile.h"
#include "client/rules/profile.h"
#include "engine/ui/text_field.h"

namespace qv
{

ChangeSignView::ChangeSignView(const std::string& current, Callback<const Value&> onChanged)
    : Dialog("playInfo/Layer_Change_Sign", {.dim = 0.6f}), onChanged_(std::move(onChanged))
{
    auto& field = ui.child<TextField>("input_bg");
    field.setMaxLength(longestSignature);
    field.setText(current);
    ui.onTap("btn_sure", [this] { send(); });
}

void ChangeSignView::send()
{
    const auto changed = [this](const Value& answer) {
        const Callback<const Value&> onChanged = onChanged_;
        onClose();
        onChanged(answer);
    };
    RpcCode::onChangeSignClickHandle(ui.child<TextField>("input_bg").text(), {this, changed});
}

} // namespace qv

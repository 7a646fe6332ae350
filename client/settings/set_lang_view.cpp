#include "client/settings/set_lang_view.h"

#include "client/runtime/session/globals.h"

namespace qv
{

SetLangView::SetLangView(Callback<const std::string&> onSelect, Callback<> onCloseAll)
    : Dialog("alert/setting/setting_select_language", {.dim = 0.3f})
{
    // Each in its own words, for whoever cannot read the current one.
    for (const auto& [code, name] : {std::pair<std::string, const char*>{"cn", "中文"}, {"en", "English"}}) {
        const std::string button = "btn_" + code;
        ui.setTyped(button + "/ttf", name);
        ui.setVisible(button + "/tick", code == LANGUAGE());
        ui.child(button).setGrey(code == LANGUAGE() ? Grey::None : Grey::Alone);
        ui.onTap(button, [this, onSelect, code = code] {
            remove();
            onSelect(code);
        });
    }
    ui.onTap("btn_back", [this] { remove(); });
    removeFunc = std::move(onCloseAll);
}

} // namespace qv

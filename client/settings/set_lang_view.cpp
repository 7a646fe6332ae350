/*
 * Offers Chinese, English and, where there is one, the player's own other language. The current
 * language is ticked, and the choice goes to the caller's callback, which does the actual change.
 * Before that the dialog stores a current language that is not offered to all, so its button can
 * come back later.
 */
#include "client/settings/set_lang_view.h"

#include "client/runtime/session/globals.h"
#include "client/runtime/text/reading_side.h"
#include "client/tables/config_help.h"
#include "engine/store/key_value_store.h"

namespace qv
{

namespace
{
constexpr const char* ownLanguageKey = "own_lang"; // that he had before he tried one of those for all
bool isOfferedToAll(std::string_view code) { return code == "cn" || code == "en"; }
} // namespace

SetLangView::SetLangView(Callback<const std::string&> onSelect, Callback<> onCloseAll)
    : Dialog("alert/setting/setting_select_language", {.dim = 0.3f})
{
    // Each in its own words, for whoever cannot read the current one.
    const std::string own = isOfferedToAll(LANGUAGE()) ? theStore().text(ownLanguageKey) : LANGUAGE();
    // The own language is the current one unless that is Chinese or English; then it is what was
    // stored, perhaps nothing.
    for (const auto& [button, code] :
         {std::pair<std::string, std::string>{"btn_cn", "cn"}, {"btn_own", own}, {"btn_en", "en"}}) {
        // An empty code means that no own language is known, and its button stays hidden.
        ui.setVisible(button, !code.empty());
        ui.setTyped(button + "/ttf", ConfigHelp::getTipStr("language_" + code));
        ui.setVisible(button + "/tick", code == LANGUAGE());
        if (code != LANGUAGE())
            ui.setPicture(button, "common_btn_new_single_4.png");
        // The code is copied into the handler because the list that the loop runs over is gone by
        // the time of a tap.
        ui.onTap(button, [this, onSelect, code = code] {
            // Must come before onSelect, which may change LANGUAGE(). Going from "ar" to "en"
            // stores "ar"; going on from "en" to "cn" leaves that untouched.
            if (!isOfferedToAll(LANGUAGE()))
                theStore().setText(ownLanguageKey, LANGUAGE());
            remove();
            onSelect(code);
        });
    }
    lineUp({ui.child("btn_cn"), ui.child("btn_own"), ui.child("btn_en")}, ui.child("btn_own").position(), 14);
    ui.onTap("btn_back", [this] { remove(); });
    removeFunc = std::move(onCloseAll);
}

} // namespace qv

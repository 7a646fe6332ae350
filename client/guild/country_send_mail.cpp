/*
 * Sends the text of one input field to the guild. The dialog closes when the request calls back,
 * or when the player leaves the guild.
 */
#include "client/guild/country_send_mail.h"

#include "client/guild/guild_page.h"
#include "client/guild/rpc_guild.h"
#include "client/runtime/screen/tip_layer.h"
#include "engine/ui/text_field.h"

namespace qv
{

CountrySendMail::CountrySendMail() : Dialog("country_new/Layer_Country_SendMail", {.dim = 0.6f})
{
    onGuildLeft({this, &CountrySendMail::onClose});
    ui.onTap("btn_sure", [this] { send(); });
}

/// What was not sent stays to be sent again.
void CountrySendMail::send()
{
    const std::string text = ui.child<TextField>("input").text();
    // An empty text shows a tip and leaves the dialog open.
    if (text.empty())
        return TipLayer::code(3251);
    RpcCode::onSendCountryMessageHandle(text, {this, &CountrySendMail::onClose});
}

} // namespace qv

#include "client/guild/country_create_view.h"

#include "client/guild/country_choose_head.h"
#include "client/guild/guild_page.h"
#include "client/guild/models/own_guild.h"
#include "client/guild/rpc_guild.h"
#include "client/guild/step_buttons.h"
#include "client/kit/icons/guild_flag.h"
#include "client/kit/layout_format_prices.h"
#include "client/kit/ways/city_ways.h"
#include "client/kit/ways/paying.h"
#include "client/player/game_user.h"
#include "client/rules/profile.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/social/social.h"
#include "client/tables/config_help.h"
#include "engine/ui/text_field.h"

namespace qv
{

using ConfigHelp::getTipStr;

namespace
{

GuildSettings settingsOf(const GuildRecord& guild)
{
    return {.emblem = guild.emblem,
            .shield = guild.shield,
            .applyType = guild.applyType,
            .minTrophies = guild.minTrophies,
            .notice = guild.notice};
}

} // namespace

CountryCreateView::CountryCreateView() : CountryCreateView(GuildSettings{})
{
    onGuildJoined({this, &CountryCreateView::onClose});
    ui.setVisible("btn_save", false);
    ui.setVisible("name", false);
    LayoutFormat::ButtonPayCoin({.target = ui.child("btn_create"),
                                 .isEnough = ownPlayer().getCoin() >= guildPrice,
                                 .num = guildPrice,
                                 .ttf = getTipStr(1646),
                                 .icon = "coin.png",
                                 .click = [this](Node&) { createCountry(); },
                                 .is_default_rect = false});
}

CountryCreateView::CountryCreateView(const GuildRecord& guild) : CountryCreateView(settingsOf(guild))
{
    onGuildLeft({this, &CountryCreateView::onClose});
    ui.setVisible("btn_create", false);
    ui.setVisible("input_name", false);
    ui.setTyped("ttf_name", guild.name);
    ui.onTap("btn_save", [this] { saveCountry(); });
    const auto priceNow = [] { return renamePrice(GuildRecord::of(qv::guild().getSociatyInfo()).renames); };
    ui.onTap("name", [this, name = guild.name, priceNow] {
        openNameChange({.current = name,
                        .price = priceNow,
                        .prompt = 3250,
                        .send = RpcCode::onChangeCountyNameClickHandle,
                        .onChanged = {this, &CountryCreateView::onClose}});
    });
}

CountryCreateView::CountryCreateView(GuildSettings settings)
    : Dialog("country_new/Layer_Country_Create_Country_View", {.dim = 0.6f}),
      opened_(settings),
      settings_(std::move(settings))
{
    setCountryIcon();
    ui.onTap("btn_edit_flag", [this] { chooseFlag(); });
    ui.onTap("flag", [this] { chooseFlag(); });
    ui.child<TextField>("input_notice").setText(settings_.notice);
    ui.onTap("btn_left", [this] { changeApplyLimit(-1); });
    ui.onTap("btn_right", [this] { changeApplyLimit(1); });
    changeApplyLimit(0);
    setSteps(ui, "trophies", settings_.minTrophies, {.size = 500, .most = mostGuildTrophies});
}

void CountryCreateView::setCountryIcon() { showGuildFlag(ui, "flag", settings_.emblem, settings_.shield); }

/// Round and round through the three rules.
void CountryCreateView::changeApplyLimit(int by)
{
    settings_.applyType = (settings_.applyType - 1 + by + 3) % 3 + 1;
    ui.setText("ttf_apply", GuildRecord{.applyType = settings_.applyType}.applyText());
}

void CountryCreateView::chooseFlag()
{
    const auto chosen = [this](const std::string& emblem, const std::string& shield) {
        settings_.emblem = emblem;
        settings_.shield = shield;
        setCountryIcon();
    };
    showDialog<CountryChooseHead>(settings_.emblem, settings_.shield,
                                  Callback<const std::string&, const std::string&>{this, chosen});
}

GuildSettings CountryCreateView::settings()
{
    GuildSettings settings = settings_;
    settings.notice = ui.child<TextField>("input_notice").text();
    return settings;
}

void CountryCreateView::createCountry()
{
    if (ui.child<TextField>("input_name").text().empty())
        return TipLayer::code(3250);
    if (ownPlayer().getCoin() >= guildPrice)
        return sendName();
    goShopBuy({.kind = "coin",
               .need = guildPrice,
               .onDone = {this, &CountryCreateView::sendName},
               .onStorageFull = clearTheCityLater()});
}

void CountryCreateView::sendName()
{
    RpcCode::onCreateCountryHandle(ui.child<TextField>("input_name").text(), settings(),
                                   {this, &CountryCreateView::onClose});
}

/// What she has not changed stays as another leader may have saved it meanwhile.
void CountryCreateView::saveCountry()
{
    GuildSettings saved = settings();
    const Value& info = guild().getSociatyInfo();
    const GuildSettings now = info.empty() ? opened_ : settingsOf(GuildRecord::of(info));
    const auto keep = [&](auto field) {
        if (saved.*field == opened_.*field)
            saved.*field = now.*field;
    };
    keep(&GuildSettings::emblem);
    keep(&GuildSettings::shield);
    keep(&GuildSettings::applyType);
    keep(&GuildSettings::minTrophies);
    keep(&GuildSettings::notice);
    RpcCode::onAnnounceCountryHandle(saved, {this, &CountryCreateView::onClose});
}

} // namespace qv

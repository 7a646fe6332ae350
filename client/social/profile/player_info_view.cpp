#include "client/social/profile/player_info_view.h"

#include "base/text.h"
#include "client/battle/battle.h"
#include "client/channel/rpc_profile.h"
#include "client/city/city.h"
#include "client/kit/icons/guild_flag.h"
#include "client/kit/icons/node_icon_view.h"
#include "client/kit/icons/player_head.h"
#include "client/kit/ways/social_ways.h"
#include "client/player/game_user.h"
#include "client/rules/profile.h"
#include "client/runtime/builders/icons.h"
#include "client/runtime/navigation/city_commands.h"
#include "client/runtime/session/globals.h"
#include "client/social/profile/change_head_view.h"
#include "client/social/profile/change_name_view.h"
#include "client/social/profile/change_sign_view.h"
#include "client/tables/config_help.h"

namespace qv
{

using ConfigHelp::getTipStr;

namespace
{

void fillHero(Ui& cell, const PlayerInfo::Hero& hero)
{
    cell.put(
        "card",
        create<NodeIconView>(NodeIconView::Params{
            .type = NodeIconView::h_n_1, .id = hero.id, .level = hero.level, .hero_trophy = hero.trophies}));
}

void fillSoldier(Ui& cell, const PlayerInfo::Soldier& soldier)
{
    cell.put("card", create<NodeIconView>(NodeIconView::Params{
                         .type = NodeIconView::s_n_2, .id = soldier.id, .level = soldier.level}));
}

} // namespace

PlayerInfoView::PlayerInfoView(PlayerInfo info)
    : CommonBgView({.layout = "playInfo/Layer_PlayerInfoView",
                    .title = info.uid == UID() ? getTipStr(3054) : "",
                    .purses = Purses::None}),
      info_(std::move(info)),
      heroes_(ui, {.row = "playInfo/Node_Hero", .list = "heroes"}, fillHero),
      soldiers_(ui, {.row = "playInfo/Node_Soldier", .list = "soldiers"}, fillSoldier)
{
    if (!isOwn())
        setTitle(info_.name);
    showPerson();
    showLevel();
    showSignature();
    showTotals();
    showGuild();
    showActions();

    heroes_.show(info_.heroes);
    soldiers_.show(info_.soldiers);
    Node& field = ui.child("field");
    field.add(createDefencePicture(info_.defence, info_.defenceBuildings, field.size()));
    tabs_.choose(heroes);
}

bool PlayerInfoView::isOwn() const { return info_.uid == UID(); }

void PlayerInfoView::showPerson()
{
    ui.put("head", create<PlayerHead>(info_.portrait));
    ui.setTyped("ttf_name", info_.name);
    ui.setText("ttf_id", concat("ID ", info_.uid));
    setNationNodeIcon(ui.child("nation"), info_.nation);
    for (const std::string_view pencil : {"edit_head", "edit_name", "edit_sign"})
        ui.setVisible(pencil, isOwn());
    if (!isOwn())
        return;
    ui.onTap("head", [this] { changePortrait(); });
    ui.onTap("name_bg", [this] { changeName(); });
    ui.onTap("sign_bg", [this] { changeSignature(); });
}

void PlayerInfoView::showLevel()
{
    const auto bar = GameUser::getExpStr(info_.exp, info_.level);
    ui.setNumber("ttf_level", info_.level);
    ui.setText("exp_bg/ttf",
               concat(withThousands(std::min(bar.gained, bar.needed)), "/", withThousands(bar.needed)));
    ui.setShare("exp_bg/bar", bar.gained, bar.needed);
}

void PlayerInfoView::showSignature()
{
    ui.setTyped("ttf_sign", info_.signature.empty() ? getTipStr(3072) : info_.signature);
}

void PlayerInfoView::showTotals()
{
    ui.setNumber("total_1/ttf_num", info_.trainingStars);
    ui.setNumber("total_2/ttf_num", info_.attacksWon);
    ui.setNumber("total_3/ttf_num", info_.defencesWon);
    ui.setNumber("total_4/ttf_num", info_.mostTrophies);
}

void PlayerInfoView::showGuild()
{
    constexpr int jobs[] = {3269, 3270, 3271, 3272};
    ui.setVisible("no_guild", !info_.guild);
    ui.setVisible("flag", info_.guild.has_value());
    ui.setVisible("btn_guild", isOwn());
    if (isOwn())
        ui.onTap("guild",
                 [guild = info_.guild] { guild ? GlobalCheckCountryView(guild->id) : openGuildOf({}); });
    if (!info_.guild) {
        ui.setText("ttf_guild", getTipStr("intro_1000"));
        ui.setText("ttf_job", getTipStr("country_enjoy_to_join"));
        return;
    }
    const PlayerInfo::Guild& guild = *info_.guild;
    ui.setTyped("ttf_guild", guild.name);
    ui.setText("ttf_job", getTipStr(jobs[std::clamp<int64_t>(guild.job, 1, 4) - 1]));
    showGuildFlag(ui, "flag", guild.emblem, guild.shield);
}

void PlayerInfoView::showActions()
{
    const bool isHost = isInVisitCity() && info_.uid == VISIT_UID();
    ui.setVisible("trophies", !isOwn());
    ui.setNumber("trophies/ttf", info_.trophies);
    ui.setVisible("btn_add", !isOwn() && !ownPlayer().isMyFriend(info_.uid));
    ui.setVisible("btn_visit", !isOwn() && !isHost);
    ui.onTap("btn_add", [uid = info_.uid, name = info_.name] {
        GlobalAddFriends(Value::map({{"uid", uid}, {"name", name}}));
    });
    ui.onTap("btn_visit", [uid = info_.uid] { visit(uid); });
    Node& lower = ui.child("lower");
    if (isOwn()) // there are no buttons below it
        lower.setPosition(lower.position() - Point{0, ui.child("btn_add").height() + 10});
    Node& sign = ui.child("sign_bg"); // has all the room above it
    const float aboveAnchor = 1 - sign.anchor().y,
                gap = 14; // a node that can be pressed has it in its middle
    const float top = sign.position().y + aboveAnchor * sign.height();
    const float height = top - lower.position().y - lower.height() - gap;
    ui.resize(sign, {sign.width(), height});
    sign.setPosition(sign.position().x, top - aboveAnchor * height);
}

void PlayerInfoView::turned(size_t tab)
{
    const bool isEmpty =
        (tab == heroes && info_.heroes.empty()) || (tab == soldiers && info_.soldiers.empty());
    ui.setVisible("ttf_tip", isEmpty);
    ui.setText("ttf_tip",
               tab == heroes ? concat(getTipStr(3073), "\n", getTipStr("info_1000")) : getTipStr(3074));
    ui.setPicture("empty_sign", tab == heroes ? "hud_icon_hero.png" : "btn_train.png");
}

// --- his own changes -------------------------------------------------------------------------------------

void PlayerInfoView::changePortrait()
{
    const auto changed = [this](const std::string& portrait) {
        info_.portrait = portrait;
        ui.put("head", create<PlayerHead>(portrait));
    };
    showDialog<ChangeHeadView>(info_.portrait, Callback<const std::string&>{this, changed});
}

void PlayerInfoView::changeName()
{
    const auto changed = [this](const Value& answer) {
        info_.name = answer["name"].toText();
        info_.renames = checkint(answer["name_change_num"]);
        ui.setTyped("ttf_name", info_.name);
    };
    showDialog<ChangeNameView>(NameChange{.current = info_.name,
                                          .price = [price = renamePrice(info_.renames)] { return price; },
                                          .prompt = 1107,
                                          .send = RpcCode::onChangeNameClickHandle,
                                          .onChanged = {this, changed}});
}

void PlayerInfoView::changeSignature()
{
    const auto changed = [this](const Value& answer) {
        info_.signature = answer["signature"].toText();
        showSignature();
    };
    showDialog<ChangeSignView>(info_.signature, Callback<const Value&>{this, changed});
}

} // namespace qv

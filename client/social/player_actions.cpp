#include "client/social/player_actions.h"

#include "client/channel/rpc_friends.h"
#include "client/city/city.h"
#include "client/kit/alert_yes_no.h"
#include "client/kit/ways/social_ways.h"
#include "client/player/game_user.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/social/social.h"
#include "client/tables/config_help.h"

namespace qv
{

using ConfigHelp::getTipStr;

namespace
{

void lookAt(const std::string& uid)
{
    if (uid.starts_with("npc"))
        TipLayer::play(getTipStr(3313));
    else
        openProfile(uid);
}

void askToUnfriend(const OtherPlayer& player)
{
    const auto answered = [uid = player.uid](int answer) {
        if (answer == 1)
            RpcCode::onSocialDeleteFirendCode(uid);
    };
    AlertYesNo::create(
        {.msg = formatText(getTipStr(3424), player.name.empty() ? getTipStr(1211) : player.name),
         .callBackFunc = withSession(answered),
         .ttf_title = getTipStr(3423)});
}

} // namespace

PlayerActions& PlayerActions::look()
{
    return add(getTipStr(3283), [uid = player_.uid] { lookAt(uid); });
}

PlayerActions& PlayerActions::visit()
{
    return add(getTipStr(1631), [uid = player_.uid] { qv::visit(uid); });
}

PlayerActions& PlayerActions::guild()
{
    if (player_.guildId <= 0)
        return *this;
    return add(getTipStr(3349), [id = player_.guildId] { GlobalCheckCountryView(id); });
}

PlayerActions& PlayerActions::befriend()
{
    if (ownPlayer().isMyFriend(player_.uid))
        return *this;
    return add(getTipStr(2122), [player = player_] {
        GlobalAddFriends(Value::map({{"uid", player.uid}, {"name", player.name}}));
    });
}

PlayerActions& PlayerActions::unfriend()
{
    if (!ownPlayer().isMyFriend(player_.uid))
        return *this;
    return add(getTipStr(3423), [player = player_] { askToUnfriend(player); });
}

PlayerActions& PlayerActions::add(std::string title, std::function<void()> run)
{
    entries_.push_back({std::move(title), std::move(run)});
    return *this;
}

void PlayerActions::showAt(const NodeRef& node) const { showDialog<CountryButtonTip>(node, entries_); }

} // namespace qv

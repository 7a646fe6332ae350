#include "client/kit/ways/social_ways.h"

#include "client/channel/rpc_friends.h"
#include "client/channel/rpc_guild.h"
#include "client/kit/alert_yes_no.h"
#include "client/player/game_user.h"
#include "client/runtime/screen/layers.h"
#include "client/runtime/screen/node_tool.h"
#include "client/runtime/screen/scene_base.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/runtime/session/setting_model.h"
#include "client/tables/config_help.h"

namespace qv
{

using ConfigHelp::getTipStr;

namespace
{

void openGuildScreen(const GuildParams& params)
{
    SceneBase* scene = runningView();
    if (!scene)
        return;
    if (const NodeRef open = sceneChild(guildScreenTag); open && !scene->removePopList(open))
        open->remove();
    if (Screens::View view = screens().guild(params)) {
        view->setName("countryNewMainView");
        view->setTag(guildScreenTag);
        scene->addToPopList(std::move(view));
    }
}

} // namespace

void addChatView(std::string_view guideType)
{
    const NodeRef chat = sceneChild(chatViewTag);
    if (!chat) {
        constexpr int guildTab = 2;
        ownPlayer().setChatindex(guildTab);
        showOnScene(screens().chat(guideType), {.tag = chatViewTag});
        return;
    }
    chat->setZ(Layer::dialog);
    if (chat->visible())
        return;
    chat->setVisible(true);
    screens().reopenChat(*chat, guideType);
    if (SceneBase* scene = runningView())
        scene->addSmallPopList("ChatView");
}

void GlobalCheckCountryView(const Value& guildId)
{
    NodeTool::remove(sceneChild(guildCardTag));
    const auto show = [](const Value& answer) {
        NodeTool::remove(sceneChild(guildCardTag)); // of a question that was still on its way
        showOnScene(screens().guildCard(answer), {.tag = guildCardTag});
    };
    RpcCode::onOtherCountryInfoHandle(guildId, withSession(show));
}

void GlobalReserchCountryInfo(GuildParams params)
{
    if (params.etype != GuildParams::otherGuild) {
        params.data = {};
        openGuildScreen(params);
        return;
    }
    params.isOther = true;
    const auto open = [params](const Value& answer) mutable {
        params.data = answer;
        openGuildScreen(params);
    };
    RpcCode::onOtherCountryInfoHandle(params.sid, withSession(open));
}

void openGuildOf(const MapId& building)
{
    const auto hall = ownPlayer().getCountryBuild();
    if (hall && hall->isCountryOpened())
        GlobalReserchCountryInfo(
            {.etype = GuildParams::ownGuild, .isNoCountry = !ownPlayer().isInSociaty(), .bid = building});
    else
        GlobalReserchCountryInfo(
            {.etype = GuildParams::ownGuild, .isRepair = true, .bid = hall ? hall->mapId() : MapId()});
}

void askAboutFriendRequest(const Value& player)
{
    const auto answered = [uid = player["uid"]](int answer) {
        if (answer == 1)
            RpcCode::onSocialAgreeCode(uid);
        else
            RpcCode::onSocialRefuseCode({uid});
    };
    AlertYesNo::create({.msg = formatText(getTipStr(3445), player["name"]),
                        .callBackFunc = withSession(answered),
                        .ttf_title = getTipStr(3446)});
}

void GlobalAddFriends(const Value& player, Callback<> onAsked)
{
    const auto asked = [player, onAsked](const Value& answer) {
        const Value& state = answer["state"];
        constexpr int refusals[] = {3443, 3444}; // of the states 2 and 3
        const int64_t number = checkint(state);
        if (number == 1)
            TipLayer::play2(getTipStr(3442));
        else if (number == 2 || number == 3)
            TipLayer::play(getTipStr(refusals[number - 2]));
        else if (number == 0 && !state.isNone())
            askAboutFriendRequest(player);
        onAsked();
    };
    RpcCode::onSocialApplyFriendCode(player["uid"], withSession(asked));
}

void feedbackChannels()
{
    AlertYesNo::create(
        {.msg = SettingModel::getService(), .isOnlySure = true, .ttf_title = getTipStr("feedback_channels")});
}

} // namespace qv

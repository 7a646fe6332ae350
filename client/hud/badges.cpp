/*
 * Keeps the badges, marks and locks of the home screen in step with the game's records. The
 * constructor ties events to small functions that read the counts again from the player and the
 * models, so a badge needs no count of its own here. Lines of the guild chat differ: the event
 * itself raises the player's counter before the badge is drawn. Whether the group of buttons is
 * unfolded also decides if its button carries a mark.
 */
#include "client/hud/badges.h"

#include "client/city/models/build_store_model.h"
#include "client/events/models/activity_model.h"
#include "client/guide/guide.h"
#include "client/guild/models/country_new_need_model.h"
#include "client/kit/ways/social_ways.h"
#include "client/modes/modes.h"
#include "client/modes/rpc_modes.h"
#include "client/player/game_user.h"
#include "client/runtime/builders/tip_num.h"
#include "client/runtime/navigation/screens.h"
#include "client/runtime/screen/back_key.h"
#include "client/runtime/values/constants.h"
#include "client/social/models/mail_box_model.h"
#include "client/tables/config_help.h"

namespace qv::hud
{
namespace
{

using namespace GameEvent;

int64_t tasksToClaim()
{
    const GameUser& player = ownPlayer();
    return player.geLevelTaskAndPlayerLevelAwardNum() + player.geCurTaskCanRewardNum() +
           player.getAchievementCanRewardNum();
}

int64_t guildHelpAndGifts()
{
    const CountryNewNeedModel& guild = CountryNewNeedModel::getInstance();
    return guild.getCanCountryHelpNum() + guild.getCanGetGiftNum().all;
}

bool isGuildChatOpen()
{
    constexpr int guildTab = 2;
    // The chat may be missing, hidden or on another tab; in all three cases a guild line goes
    // unseen and has to be counted.
    const NodeRef chat = sceneChild(chatViewTag);
    return chat && chat->visible() && ownPlayer().getChatindex() == guildTab;
}

/// Only the board of bounties tells what has been finished while he was away.
void askForBounties()
{
    // An end time of 0 means that the board has not been loaded. Once it has one, a further
    // loading of the city asks for nothing.
    const bool isKnown = RewardOfferModel::getInstance().getEndTime() > 0;
    if (!isKnown && ownPlayer().isOpenRewardTask().isOpen)
        RpcCode::renewBounties({});
}

} // namespace

Badges::Badges(HomeView& view) : Part(view)
{
    Node& group = ui.child("scroll");
    // Folded, the group waits at two widths, one beyond its open place; onGroupControlHandle()
    // moves it between the two.
    group.setPosition(2 * group.width(), 0);
    group.setVisible(false);
    // The handler toggles, so without the check the back key would unfold a folded group.
    onBackKey(group, [this] {
        if (isUnfolded_)
            onGroupControlHandle();
    });

    follow({EVENT_TASK_CHANGE, EVENT_TASK_CHANGE_NUM, EVENT_QV_LEVEL_UPGRADE},
           [this] { badge("btn_task", tasksToClaim()); });
    follow({EVENT_BUILD_NEW, EVENT_BUILD_BUILD_OR_UP_COMPLETE, Event_QV_CITY_LOADING_COMPLETE, EVENT_GUIDE},
           [this] {
               // During the guide this badge stays as it was, except in the step claimTask.
               // EVENT_GUIDE is followed so that it can catch up.
               if (!guideController().isInGuide() || guideController().isInStep(GuideType::claimTask))
                   badge("btn_build", BuildStoreModel::getBuildCanBuildNum());
           });
    // The shop's badge may hold words instead of a number, so a new language has to draw it again.
    follow({EVENT_UPDATE_NEW_SIGN, EVENT_QV_SHOP_SIGN_CHANGE, EVENT_QV_CHANGE_LANGUAGE},
           [this] { showSigns(); });
    follow({EVENT_UPDATE_NEW_SIGN, EVENT_REMOVE_COUNTRY_APPLY_POINT_CHANGE, REFRESH_COUNTRY_GIFT_TIP_NUM,
            REFRESH_COUNTRY_HELP_TIP_NUM},
           [this] { showGroup(); });
    follow({EVENT_REMOVE_COUNTRY_CHAT_POINT_CHANGE},
           [this] { badge("btn_chat", ownPlayer().getNewCountryChat()); });
    on(EVENT_COUNTRY_CHAT_CHANGE, [this](const Event& line) { countGuildChat(line); });
    on(Event_QV_CITY_LOADING_COMPLETE, askForBounties);
    follow({UPDATE_SERVERTIME},
           [this] { badge("btn_battle", RewardOfferModel::getInstance().countFinished()); });
    follow({EVENT_CLEAN_ONE_WORK_LINE, EVENT_BUILD_BUILD_OR_UP_COMPLETE}, [this] { showLevelGates(); });
}

void Badges::badge(std::string_view button, int64_t count)
{
    createTipNum(count, ui.child(concat(button, "/tip_num")));
}

void Badges::showSigns()
{
    const GameUser& player = ownPlayer();
    badge("btn_mail", MailBoxModel::getInstance().getMailSign() + player.report_sign + player.treat_sign);
    badge("btn_activity", ActivityModel::getInstance().getRed());

    const record::ShopSign& shop = player.getShopSignApply();
    // There is room for one badge: a free offer goes before "new", and "new" before the count.
    if (shop.isFree)
        createTipNum(ConfigHelp::getTipStr("shop_1005"), ui.child("btn_shop/tip_num"), BadgeStyle::Free);
    else if (shop.isNew)
        createTipNum(ConfigHelp::getTipStr("shop_1004"), ui.child("btn_shop/tip_num"), BadgeStyle::New);
    else
        badge("btn_shop", shop.num);
}

void Badges::showGroup()
{
    const GameUser& player = ownPlayer();
    // Applications replace help and gifts instead of adding to them: 2 applications and 5 others
    // show 2, and without applications the badge shows 5.
    const int64_t guild = player.getNewCountryApply() > 0 ? player.getNewCountryApply() : guildHelpAndGifts();
    badge("btn_contact", guild);
    badge("btn_friends", player.getNewfriendSign());
    ui.setVisible("btn_pack/tip", player.getMainPackSignApply() > 0);
    const bool anythingWaits =
        guild > 0 || player.getNewfriendSign() > 0 || player.getMainPackSignApply() > 0;
    // Stands in for the badges inside while the group is folded; once unfolded they show
    // themselves.
    ui.setVisible("btn_group/tip", !isUnfolded_ && anythingWaits);
}

void Badges::onGroupControlHandle()
{
    using namespace action;
    isUnfolded_ = !isUnfolded_;
    Node& group = ui.child("scroll");
    // After a quick second tap the hide() at the end of the first movement would otherwise still
    // run and take away the group just opened.
    group.stopAllActions();
    if (isUnfolded_)
        group.run(sequence(show(), moveTo(0.2, {group.width(), 0}, ease::backOut)));
    else
        group.run(sequence(moveTo(0.2, {2 * group.width(), 0}), hide()));
    // The mark on the group's button depends on isUnfolded_, which has just changed.
    showGroup();
}

void Badges::countGuildChat(const Event& line)
{
    // A line counts as news if it carries country_list and its "value" is false.
    const bool isNews = line.fields.has("country_list") && !line["value"].toBool();
    if (isNews && !isGuildChatOpen())
        ownPlayer().addNewCountryChat();
    // With the chat open the badge shows 0, but the player's counter is not reset here.
    badge("btn_chat", isGuildChatOpen() ? 0 : ownPlayer().getNewCountryChat());
}

void Badges::showLevelGates()
{
    // Reaching the level exactly is enough. Below it btn_hero stays in place with a lock and a
    // grey icon, while btn_array and btn_battle_country go through showControl().
    const int64_t level = ownPlayer().getMainCityBuildLevel();
    showControl("btn_array", level >= mainCityForHeroes);
    showControl("btn_battle_country", level >= mainCityForTraining);
    ui.setVisible("btn_hero/img_lock", level < mainCityForHeroes);
    ui.child("btn_hero/icon").setColor(level < mainCityForHeroes ? COLOR_GARY_3 : COLOR_WHITE);
}

} // namespace qv::hud

/*
 * Holds the counts behind the badges and announces changes to them, so that whoever draws a badge
 * can follow. initSigns fills them in one go. The shop's badge has two sources: the list last
 * given to setShopSign, and the keys that the player holds. onUpdateShopSignHandle lets the keys
 * win and falls back on the kept list.
 */
#include "client/player/record/signs.h"

#include "client/player/game_user.h"
#include "client/player/record/reading.h"
#include "client/runtime/events/game_event_names.h"
#include "client/tables/current.h"
#include "client/tables/item_ids.h"
#include "client/tables/rows/item_row.h"

namespace qv::record
{

namespace
{
// Whole chests only: 7 keys at 3 a chest make 2. An unknown chest, or one that needs no keys,
// gives 0, which also avoids dividing by zero.
int64_t chestsFor(int64_t keys, int64_t chest)
{
    const ItemRow* row = tableOf<ItemRow>().find(chest);
    return row && row->need_key_num > 0 ? keys / row->need_key_num : 0;
}

// The order is the priority: a number of boxes hides the free gift, and that hides a new one.
ShopSign foremost(const Value& signs)
{
    if (signs["boxes"].isNumber()) // false when there are none
        return {.num = figureOf(signs["boxes"])};
    if (signs["dailyGift"] == "free")
        return {.isFree = true};
    return {.isNew = signs["gift"] == "new"};
}
} // namespace

void Signs::initSigns(const Value& newSign)
{
    setMailReportSign(newSign);
    setNewCountryChat(figureOf(newSign["sociaty_chat"]));
    setNewCountryApply(figureOf(newSign["sociaty_applicant"]));
    setNewfriendSign(figureOf(newSign["friend_sign"]));
    pack_sign_ = figureOf(newSign["pack_sign"]);
    // Without the key the earlier sign stays. signList_ is not touched here.
    if (newSign.has("shop_sign"))
        shop_sign_ = readShopSign(newSign["shop_sign"]);
}

ShopSign Signs::readShopSign(const Value& sign)
{
    return {.num = figureOf(sign["num"]), .isFree = readFlag(sign["free"]), .isNew = readFlag(sign["new"])};
}

void Signs::setShopSign(const Value& signs)
{
    signList_ = signs;
    shop_sign_ = foremost(signs);
    announce(GameEvent::EVENT_QV_SHOP_SIGN_CHANGE);
}

void Signs::onUpdateShopSignHandle()
{
    // Each kind is divided by its own need before adding, since left-over gold and purple keys
    // cannot open a chest together.
    const int64_t chests =
        chestsFor(user().getGoldBoxKey(), BoxOfGoldId) + chestsFor(user().getPurpleBoxKey(), BoxOfPurpleId);
    if (chests > 0) {
        shop_sign_ = {.num = chests};
    } else if (signList_.isNone()) {
        // With no list to fall back on, only the number goes; the flags that initSigns read stay.
        shop_sign_.num = 0;
    } else {
        Value others = signList_;
        // This must be false and not 0, because foremost stops at any number and would never reach
        // the gifts.
        others.set("boxes", false);
        shop_sign_ = foremost(others);
    }
    announce(GameEvent::EVENT_QV_SHOP_SIGN_CHANGE);
}

void Signs::setNewCountryChat(int64_t lines)
{
    new_country_chat_ = lines;
    // Only a count of 0 is announced; unread lines above that are stored silently.
    if (lines == 0)
        announce(GameEvent::EVENT_REMOVE_COUNTRY_CHAT_POINT_CHANGE);
}

void Signs::setNewCountryApply(int64_t count)
{
    new_sociaty_apply_ = count;
    announce(GameEvent::EVENT_REMOVE_COUNTRY_APPLY_POINT_CHANGE);
}

void Signs::setNewfriendSign(int64_t count)
{
    new_friend_apply_ = count;
    // The same event as for the guild's applicants, so a listener cannot tell from it which of the
    // two counts has changed.
    announce(GameEvent::EVENT_REMOVE_COUNTRY_APPLY_POINT_CHANGE);
}

void Signs::setNewMailNum(int64_t count)
{
    newMailNum = count;
    announceWithUid(GameEvent::EVENT_QV_MESSAGE_NUM_CHANGE);
}

void Signs::setNewReportCount(int64_t count)
{
    newReportNum = count;
    announceWithUid(GameEvent::EVENT_QV_SYSTEM_NUM_CHANGE);
}

void Signs::setMailReportSign(const Value& newSign)
{
    if (newSign.has("report_sign"))
        report_sign = figureOf(newSign["report_sign"]);
    if (newSign.has("treat_sign"))
        treat_sign = figureOf(newSign["treat_sign"]);
}

} // namespace qv::record

/*
 * Keeps what the server tells of the player's guild and sends events when its help requests, gifts
 * or daily trophies are set. `guild_` holds all that ends with the membership and is replaced as a
 * whole; the counters beside it outlive that. Gifts are stored as they came and filtered by
 * lifetime on each read, so the lifetime has to be known before the lists are announced.
 */
#include "client/guild/models/country_new_need_model.h"

#include "client/channel/rpc_account.h"
#include "client/rules/figure.h"
#include "client/rules/guild.h"
#include "client/rules/technology.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/session/session.h"

#include <algorithm>
#include <set>

namespace qv
{

using namespace GameEvent;

CountryNewNeedModel& CountryNewNeedModel::getInstance() { return session().get<CountryNewNeedModel>(); }

void CountryNewNeedModel::setSociatyInfo(const Value& guild)
{
    guild_.info = guild;
    if (guild.has("join_sociaty_time"))
        setjoinSociatyTime(guild["join_sociaty_time"].toInt());
    if (guild.has("memberList"))
        setSociatyMemberList(guild["memberList"]);
    setTotalGiftData(guild["sociaty_gift"]);
    // Needs the members and gifts set above: a giver counts as a stranger when no member has his
    // uid, so without a list members would be asked for too. Only common gifts are looked up here.
    if (guild.has("memberList"))
        setNoMemberListName(getSociatyGiftData(), GiftKind::common);
}

void CountryNewNeedModel::changeSociatyInfo(const Value& changes)
{
    for (const char* field : {"sFlag", "sFlag1", "announcement", "applyType", "minTrophyNum", "nameChangeNum",
                              "applyList", "memberList", "memberNum", "maxMemberNum", "sociatyReport",
                              "sociatyMemberState", "sociatyMailTime", "trophyNum", "sociatyRanking"})
        if (changes.has(field))
            guild_.info.set(field, changes[field]);
    if (changes.has("countryName"))
        guild_.info.set("sName", changes["countryName"]);
    if (changes.has("memberList")) {
        // The size of the list wins over a `memberNum` sent along with it, so the count and the
        // rows agree.
        guild_.info.set("memberNum", changes["memberList"].size());
        setSociatyMemberList(changes["memberList"]);
    }
}

// His job comes from his own row, found by uid as text; when the list lacks that row, the old job
// stays.
void CountryNewNeedModel::setSociatyMemberList(const Value& rows)
{
    guild_.members = rows.items();
    for (const Value& member : guild_.members)
        if (member["uid"].toText() == UID())
            setJob(static_cast<int>(checkint(member["job"])));
}

void CountryNewNeedModel::forgetGuild()
{
    guild_ = {};
    endCallbacks();
    dispatchEvent(REFRESH_COUNTRY_HELP_TIP_NUM);
    dispatchEvent(REFRESH_COUNTRY_GIFT_TIP_NUM);
}

void CountryNewNeedModel::setTechnologyData(const Value& byId)
{
    // Read before the new data replaces the old, as only a changed level other than 0 touches
    // `maxMemberNum`. When the level is the same, a limit told by the server stays.
    const int64_t before = getTechnologyIdLevel(moreMembersTechnology).level;
    guild_.technology = byId;
    const Technology room = getTechnologyIdLevel(moreMembersTechnology);
    if (room.level != 0 && room.level != before && !guild_.info.isNone())
        guild_.info.set("maxMemberNum", mostGuildMembers(room.level));
}

CountryNewNeedModel::Technology CountryNewNeedModel::getTechnologyIdLevel(std::string_view id) const
{
    const int64_t level = guild_.technology[id]["level"].toInt();
    return {level, technologyEffectAt(id, level)};
}

void CountryNewNeedModel::setSociatyHelpData(const Value& requests)
{
    guild_.help = requests.items();
    dispatchEvent(REFRESH_COUNTRY_HELP_TIP_NUM);
}

int CountryNewNeedModel::getCanCountryHelpNum() const
{
    const auto isMe = [](const Value& uid) { return uid.toInt() == checkint(UID()); };
    return static_cast<int>(std::ranges::count_if(guild_.help, [&](const Value& request) {
        const Value::Items& helpers = request["list"].items();
        // With `maxNum` 5, a request with four helpers counts and one with five does not; nor does
        // his own or one he has already helped.
        return !isMe(request["uid"]) && request["maxNum"].toInt() > std::ssize(helpers) &&
               std::ranges::none_of(helpers, isMe);
    }));
}

void CountryNewNeedModel::setTotalGiftData(const Value& bundle)
{
    // These first: whoever hears of the lists counts by the lifetime.
    if (bundle.has("sociaty_gift_cd"))
        setSociatyGiftCd(figureOf(bundle["sociaty_gift_cd"]));
    if (bundle.has("next_refresh_time"))
        setNextRefreshTime(bundle["next_refresh_time"].toInt());
    if (bundle.has("sociaty_gift_max_num"))
        setSociatyGiftMaxNum(bundle["sociaty_gift_max_num"].toInt());
    const auto isGiven = [](const Value& gifts) {
        // An empty value that is no list still counts as given and clears the gifts; a missing one
        // leaves them alone.
        return gifts.isList() || (!gifts.isNone() && gifts.empty());
    };
    if (isGiven(bundle["sociaty_gift"]))
        setSociatyGiftData(bundle["sociaty_gift"]);
    if (isGiven(bundle["sociaty_gift_rare"]))
        setSociatyGiftRareData(bundle["sociaty_gift_rare"]);
}

void CountryNewNeedModel::setGifts(GiftKind kind, Value::Items rows)
{
    gifts(kind).rows = std::move(rows);
    dispatchEvent(REFRESH_COUNTRY_GIFT_DATA, Value::map({{"index", kind}}));
    dispatchEvent(REFRESH_COUNTRY_GIFT_TIP_NUM);
}

Value::Items CountryNewNeedModel::validGifts(GiftKind kind) const
{
    Value::Items rows = (kind == GiftKind::rare ? guild_.rare : guild_.common).rows;
    // Works on a copy. With time 1000 and a lifetime of 500 a gift is there at 1499 and gone at
    // 1500.
    std::erase_if(rows, [&](const Value& gift) { return figureOf(gift["time"]) + giftCd_ <= SERVERTIME(); });
    return rows;
}

CountryNewNeedModel::GiftCount CountryNewNeedModel::getCanGetGiftNum() const
{
    const auto common = static_cast<int>(getSociatyGiftData().size());
    const auto rare = static_cast<int>(getSociatyGiftRareData().size());
    return {common + rare, common, rare};
}

void CountryNewNeedModel::refreshGiftData(GiftKind kind, const Value& guid)
{
    // Starting from the valid ones drops the expired as well, even if `guid` is itself expired and
    // no longer found.
    Value::Items rows = validGifts(kind);
    const auto claimed = std::ranges::find_if(rows, [&](const Value& gift) { return gift["guid"] == guid; });
    if (claimed != rows.end())
        rows.erase(claimed);
    setGifts(kind, std::move(rows));
}

void CountryNewNeedModel::setNoMemberListName(const Value::Items& rows, GiftKind kind)
{
    std::set<std::string> strangers;
    for (const Value& gift : rows)
        if (gift.has("uid"))
            strangers.insert(gift["uid"].toText());
    for (const Value& member : guild_.members)
        strangers.erase(member["uid"].toText());
    if (strangers.empty())
        return;
    constexpr int namesByUid = 5;
    const auto named = [this, kind](const Value& byUid) {
        // The names replace the earlier ones as a whole; the same event as for new rows makes the
        // lists draw again with them.
        gifts(kind).givers = byUid;
        dispatchEvent(REFRESH_COUNTRY_GIFT_DATA, Value::map({{"index", kind}}));
    };
    RpcCode_getUsersInfo({strangers.begin(), strangers.end()}, namesByUid,
                         {.reply = {this, named}, .showLoading = false});
}

int64_t CountryNewNeedModel::getLoginDayNum() const
{
    // The bar starts over after ten days: 13 in a row give 3, while 10 and 20 have remainder 0 and
    // give 10.
    const int64_t day = loginDays_ % TOTAL_LOGIN_NUM;
    return day > 0 ? day : TOTAL_LOGIN_NUM;
}

void CountryNewNeedModel::setDailyTrophy(int64_t trophies)
{
    dailyTrophy_ = std::max<int64_t>(trophies, 0);
    dispatchEvent(REFRESH_COUNTRY_GIFT_TROPHY_NUM);
}

} // namespace qv

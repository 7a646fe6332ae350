/*
 * Passes gifts from one guild member to the others. A giver only adds a numbered gift to the
 * guild's document; each receiver copies what is new to him into his own record when keepGifts
 * runs for him, and remembers the last number he has seen. openGifts takes gifts from that copy.
 * keepGifts also clears out expired gifts and resets the daily counts, so it has to run before
 * gifts are opened.
 */
#include "server/guild/gifts.h"

#include "base/time_spans.h"
#include "server/city/chests.h"
#include "server/goals/deeds.h"
#include "server/guild/guild_refusals.h"
#include "server/guild/technology.h"
#include "server/players/residents.h"

#include <algorithm>

namespace qv::server
{

namespace
{

constexpr int64_t lifetime = day, newcomersWait = day;
constexpr int64_t mostInADay = 20;
constexpr int64_t trophiesForGift = 30, loginDaysForGift = 10;
constexpr int64_t pictures[] = {50099, 50087};  // items, by kind
constexpr std::string_view fullerGifts = "110"; // a technology: percent

const std::string bundle = "sociaty_gift";
const std::string lists[] = {"sociaty_gift", "sociaty_gift_rare"}; // in it, by kind

const std::string& listOf(GiftKind kind) { return lists[static_cast<size_t>(kind)]; }

Value::Items giftsOf(const Player& player, GiftKind kind) { return player[bundle][listOf(kind)].items(); }

void addGift(Guild& guild, const std::string& giver, GiftKind kind, int64_t time)
{
    // The count goes on rising when expired gifts drop out, as receive tells new gifts from old by
    // their number.
    const int64_t number = guild["giftCount"].toInt() + 1;
    Value gifts = Value::list();
    for (const Value& gift : guild["gifts"].items())
        if (gift["time"].toInt() + lifetime > time)
            gifts.push(gift);
    gifts.push(Value::map({{"guid", number},
                           {"id", pictures[static_cast<size_t>(kind)]},
                           {"uid", Value(giver).toInt()},
                           {"time", time},
                           {"kind", kind}}));
    guild.set("giftCount", number);
    guild.set("gifts", gifts);
}

/// Every hour one or two of them have done something.
void letResidentsGive(Guild& guild, int64_t now)
{
    const int64_t turn = now / hour;
    // After a long pause only the last 24 hours are made up for: with giftTurn 900 and turn 1000
    // it goes from 977 to 1000. The draw depends on uid and hour alone: uid 100 in hour 11 gives
    // 1377, which 17 divides and 5 does not, so a common gift.
    for (int64_t past = std::max(guild["giftTurn"].toInt(), turn - lifetime / hour) + 1; past <= turn; ++past)
        for (const std::string& uid : guild.members())
            if (const int64_t draw = Value(uid).toInt() * 13 + past * 7; isResident(uid) && draw % 17 == 0)
                addGift(guild, uid, draw % 5 == 0 ? GiftKind::rare : GiftKind::common, past * hour);
    guild.set("giftTurn", turn);
}

void beginDay(Player& player)
{
    player.setIn({bundle, "next_refresh_time"}, (player.now() / day + 1) * day);
    player.setIn({bundle, "sociaty_gift_cd"}, lifetime);
    player.setIn({bundle, "sociaty_gift_max_num"}, mostInADay);
    player.set("sociaty_gift_open_num", 0);
    player.set("sociaty_gift_trophy_num", 0);
    player.set("sociaty_help_num", 0);
}

void receive(Player& player, const Guild& guild)
{
    // Numbers are counted by each guild for itself, so one seen in another guild means nothing
    // here.
    const int64_t known =
        player.secret("giftsSeen")["sid"] == guild.sid() ? player.secret("giftsSeen")["number"].toInt() : 0;
    const int64_t joined = guild.member(player.uid())["joined"].toInt();
    for (const Value& gift : guild["gifts"].items()) {
        // His own gifts and those from before he joined are passed over for good, as the number
        // seen moves past them.
        if (gift["guid"].toInt() <= known || gift["uid"].toText() == player.uid() ||
            gift["time"].toInt() < joined)
            continue;
        const auto kind = static_cast<GiftKind>(gift["kind"].toInt());
        Value::Items own = giftsOf(player, kind);
        own.push_back(gift);
        player.setIn({bundle, listOf(kind)}, Value::list(own));
    }
    if (known != guild["giftCount"].toInt())
        player.setSecret("giftsSeen", Value::map({{"sid", guild.sid()}, {"number", guild["giftCount"]}}));
}

Awards contentsOf(Call& call, GiftKind kind)
{
    Player& me = call.me();
    Awards contents = awardsIn(findings(me, call.random().whole(0, 99)));
    const int64_t share = kind == GiftKind::rare ? 3 : 1;
    // A fraction of the effect is dropped before the share: at 5 percent a rare gift has 3 * 105 =
    // 315 percent, which makes 2 things 630 / 100 = 6.
    const auto percent = share * static_cast<int64_t>(100 + technologyEffect(me, fullerGifts));
    for (Award& award : contents)
        award.count = std::max<int64_t>(award.count * percent / 100, 1);
    return contents;
}

} // namespace

void bringGift(Call& call, const Player& giver, GiftKind kind)
{
    // Without this check the constructor of Guild would refuse a player who is in no guild.
    if (!hasGuild(call, giver))
        return;
    Guild guild(call, giver["mySociatyID"].toInt());
    addGift(guild, giver.uid(), kind, call.now());
}

void countLoginDay(Call& call, Player& player, bool isInARow)
{
    const int64_t days = isInARow ? player["con_login_num"].toInt() + 1 : 1;
    player.set("con_login_num", days);
    if (days % loginDaysForGift == 0)
        bringGift(call, player, GiftKind::common);
}

void countTrophies(Call& call, Player& player, int64_t won)
{
    const int64_t before = player["sociaty_gift_trophy_num"].toInt(),
                  now = before + std::max<int64_t>(won, 0);
    player.set("sociaty_gift_trophy_num", now);
    // Only the step over the mark counts: from 25 to 35 brings a gift, from 35 to 45 none, until
    // beginDay sets the count to 0.
    if (before < trophiesForGift && now >= trophiesForGift)
        bringGift(call, player, GiftKind::common);
}

Gain openGifts(Call& call, GiftKind kind, const Value& guid)
{
    Player& me = call.me();
    const bool isCommon = kind == GiftKind::common;
    // Refuses a player without a guild, even for gifts he has brought along.
    const int64_t joined = Guild(call).member(me.uid())["joined"].toInt();
    const bool isNew =
        isCommon && joined + newcomersWait > call.now(); // he opens only what he has brought along
    const int64_t opened = me["sociaty_gift_open_num"].toInt();
    // Rare gifts have no daily limit. With 18 common ones opened, 2 more are allowed, and of 5
    // waiting 3 are left.
    int64_t allowed = isCommon ? mostInADay - opened : std::numeric_limits<int64_t>::max();
    require(allowed > 0, Refused::noMoreGiftsToday);

    Awards contents;
    Value left = Value::list();
    int64_t count = 0;
    for (const Value& gift : giftsOf(me, kind)) {
        if ((guid.isNone() || gift["guid"] == guid) && count < allowed &&
            !(isNew && gift["time"].toInt() >= joined)) {
            const Awards found = contentsOf(call, kind);
            contents.insert(contents.end(), found.begin(), found.end());
            ++count;
        } else {
            left.push(gift);
        }
    }
    require(count > 0, isNew ? Refused::tooNewForGifts : Refused::outOfDate);
    did(me, "guild_gift", count);
    me.setIn({bundle, listOf(kind)}, left);
    if (isCommon)
        me.set("sociaty_gift_open_num", opened + count);
    return me.give(contents);
}

void keepGifts(Call& call, Player& player)
{
    if (isResident(player.uid()))
        return;
    if (player[bundle]["next_refresh_time"].toInt() <= player.now())
        beginDay(player);

    if (hasGuild(call, player)) {
        Guild guild(call, player["mySociatyID"].toInt());
        // Residents give before he receives, so that he gets their newest gifts in the same call.
        letResidentsGive(guild, call.now());
        receive(player, guild);
    }
    for (const GiftKind kind : {GiftKind::common, GiftKind::rare}) {
        Value::Items gifts = giftsOf(player, kind);
        const auto isOver = [&](const Value& gift) {
            return gift["time"].toInt() + lifetime <= player.now();
        };
        // Gifts stay his after he leaves the guild, until they expire. The list is written only
        // when it has changed or is not there yet.
        if (std::erase_if(gifts, isOver) > 0 || !player[bundle].has(listOf(kind)))
            player.setIn({bundle, listOf(kind)}, Value::list(gifts));
    }
}

} // namespace qv::server

/*
 * Brings a player from account to city: an account is registered or comes from a store, the login
 * finds or makes a record, the choice of a nation fills it, and `getUserInfo` hands it out. Two
 * secret marks steer this path. `has_no_role` stands from the first login until a nation is
 * chosen, and `is_unseen` from that choice until the own city is first loaded. Other players'
 * records go out only in their public or defence form. Handlers also leave requests in
 * `call.wishes` for what shall happen besides the answer.
 */
#include "base/log.h"
#include "client/channel/codec/command_codes.h"
#include "client/channel/codec/secrets.h"
#include "server/accounts.h"
#include "server/battle/cages.h"
#include "server/battle/conquest.h"
#include "server/battle/raids.h"
#include "server/chat/guild_chat.h"
#include "server/deltas.h"
#include "server/events/activity_shop.h"
#include "server/events/festival.h"
#include "server/goals/deeds.h"
#include "server/guild/guild_views.h"
#include "server/guild/help.h"
#include "server/guild/resident_guilds.h"
#include "server/people/friends.h"
#include "server/people/history.h"
#include "server/people/stealing.h"
#include "server/players/make_player.h"
#include "server/players/presence.h"
#include "server/shop/goods.h"
#include "server/shop/vip_cards.h"

#include <memory>

namespace qv::server
{

namespace
{

constexpr size_t mostPlayersAsked = 100;
// Secrets of the record.
constexpr const char* hasNoRole = "has_no_role";
constexpr const char* isUnseen = "is_unseen"; // the city was never loaded

/// What ACT_GET_USER_INFO_CODE is asked for.
enum Purpose { loadOwn = 0, guildArmy = 3, battle = 4, names = 5 };

/// With `sample`, {"player": "full", "nation": "elf"}, the account gets that sample player.
Value registerAccount(Call& call)
{
    const std::string name = call["account_name"].toText();
    require(call["password1"] == call["password2"], "fcec0001");
    const std::string uid = Accounts::create(call, name, call["password1"].toText());
    if (const Value& sample = call["sample"]; sample.isMap()) {
        const std::optional<Profile> profile =
            sampleProfile(sample["player"].textView(), sample["nation"].textView());
        // The sample must exist and stand at a step that has a place in the tutorial.
        require(profile && placeInTutorial(profile->step) > 0);
        Player& player = call.addPlayer(makePlayer(uid, *profile, call.now()));
        settleInGuild(call, player);
        // A sample with a larger main city gets a past to match it; one at level 1 is welcomed
        // like any newcomer.
        if (profile->mainLevel > 1)
            inventHistory(call, player, *profile);
        else
            welcome(call, player);
    }
    return done();
}

Value logIn(Call& call, Accounts& accounts, const std::string& name, const Value& password)
{
    const std::string uid = accounts.check(call, name, password.toText());
    if (call.lookAt(uid).isNone()) // a login needs a record; the choice of a nation replaces this one
        call.addPlayer(makePlayer(uid, {.name = name}, call.now())).setSecret(hasNoRole, true);
    Player& player = call.player(uid);
    raidWhileAway(call, player);
    if (hasGuild(call, player))
        Guild(call, player["mySociatyID"].toInt()).showPresence(player);
    call.wishes.logIn = uid;
    // `have_role` stays 0 until `chooseNation` clears the mark, so someone who leaves before
    // choosing gets the same answer at his next login.
    return Value::map(
        {{"result", 1}, {"uid", uid}, {"have_role", call.player(uid).secret(hasNoRole).toBool() ? 0 : 1}});
}

/// After an answer that was lost he may choose once more, another one too, until he has seen his city.
Value chooseNation(Call& call)
{
    Player& me = call.me();
    const auto nation = static_cast<int>(call.number("nation", 0, 2));
    require(call["uid"].toText() == me.uid());
    const bool isFirstChoice = me.secret(hasNoRole).toBool();
    // Asking again for the same nation changes nothing and still answers 1. Another nation
    // rebuilds the record as long as the city is unseen; after that, the request is answered but
    // has no effect.
    if (isFirstChoice || (me.secret(isUnseen).toBool() && me["nation_id"] != nation)) {
        const Profile newcomer{.name = me["name"].toText(), .nation = nation, .step = GuideType::firstRun};
        // The store is read before the loop lays the new record over the old one, and is put back
        // after it, because `logInByStore` had set it on the earlier record.
        const Value record = makePlayer(me.uid(), newcomer, call.now()), store = me.secret("store");
        for (const auto& [field, value] : record.entries())
            me.set(field, value);
        me.setSecret("store", store);
        me.setSecret(hasNoRole, {});
        me.setSecret(isUnseen, true);
        me.setIn({"new_sign", "mail_sign"}, 0); // the letter of an earlier choice is gone
        welcome(call, me);
    }
    return Value::map({{"result", 1}});
}

/// There is no store to ask: the `uid` of its reply names the account, and its first `token` is the password.
Value logInByStore(Call& call, Accounts& accounts, int store)
{
    const Value &id = call["data"]["uid"], &token = call["data"]["token"];
    // A reply without id or token gets result 0 as an ordinary answer, and no account is made.
    if (id.isNone() || token.isNone())
        return Value::map({{"result", 0}});
    // The store's number goes in front, so the same id at two stores makes two accounts: id 77 at
    // store 5 becomes `5#77`.
    const std::string name = concat(store, "#", id);
    if (!Accounts::exists(call, name))
        Accounts::create(call, name, token.toText());
    Value answer = logIn(call, accounts, name, token);
    // Set after `logIn`, since a first login only makes the record there.
    call.player(answer["uid"].toText()).setSecret("store", store);
    answer.set("accountId", answer["uid"]);
    return answer;
}

/// The diamonds come once.
Value certifyName(Call& call)
{
    require(checkint(call["data"]["result"]) == 1);
    // A repeated request is answered as done but without awards, so a client that lost the first
    // answer does not see an error.
    if (call.me().secret("certified").toBool())
        return done();
    call.me().setSecret("certified", true);
    return done({{"awards", call.me().give("credits", 10).awards}});
}

Value changeLanguage(Call& call)
{
    const std::string language = call.text("lan", 2);
    require(language == "en" || language == "cn" || language == "tw" || language == "ar");
    call.me().set("language", language);
    return done();
}

/// As a visitor sees him.
Value cityOf(Call& call, const Player& host)
{
    Value seen = publicRecord(host.record());
    // True only if the two are friends, a chest is waiting, and the visitor has not yet used up
    // his friend chests for the day.
    seen.set("is_friend_box", isFriend(call.me(), host.uid()) && hasChestFor(call.me(), host.uid()) &&
                                  friendChests(call.me())["cur_num"].toInt() < friendChestsInADay);
    showLoot(call, seen);
    return seen;
}

/// With what lies outside his record.
Value wholeOwnRecord(Call& call)
{
    // Loading the city ends the time in which `chooseNation` may still replace it.
    call.me().setSecret(isUnseen, {});
    // Comes before the record is read, so that what the cards change is already in it; the awards
    // are added as fields of their own further down.
    const Value vipAwards = giveVipDays(call);
    Value own = ownRecord(call.me().record());
    own.set("friendBoxData", friendChests(call.me()));
    // The signs are gathered apart because shop, guild and chat each add one, and they go back
    // into the answer after the guild's part. The applicants are counted from `sociaty_info`,
    // which therefore has to be set first.
    Value signs = own["new_sign"];
    signs.set("shop_sign", shopSign(call.me()));
    if (hasGuild(call, call.me())) {
        Guild guild(call);
        own.set("sociaty_help", Value::map({{"data", openHelpRequests(call, guild)}}));
        own.set("sociaty_info", guildInfo(call, guild));
        signs.set("sociaty_applicant", own["sociaty_info"]["applyList"].size());
        own.set("mySociaty", guildBond(guild));
        signs.set("sociaty_chat", unreadLines(GuildChat(call, guild), call.me()));
    }
    own.set("new_sign", signs);
    for (const auto& [field, awards] : vipAwards.entries())
        own.set(field, awards);
    own.set("newReports", takeUnseenAttacks(call.me()));
    own.set("anti_addiction", timePlayed(call.me()));
    Value activity = Value::map({{"is_open", 1}, {"activity_shop", activityShop(call.me())}});
    activity.set("holiday_activity", festivalFor(call.me()));
    own.set("activity", activity);
    return own;
}

/// Each friend counts once a day.
void noteVisit(Call& call, const std::string& uid)
{
    Player& me = call.me();
    const std::vector<std::string> seen{"secret", "visited", uid};
    const bool isFriend =
        std::ranges::any_of(me["friends"].items(), [&](const Value& other) { return other.toText() == uid; });
    // The mark is tested first and set together with the deed, so ten visits to one friend count
    // as one. Strangers leave no mark.
    if (!isFriend || !me.at(seen).isNone())
        return;
    me.setIn(seen, 1);
    did(me, "friend");
}

Value getUserInfo(Call& call)
{
    const int64_t purpose = call["type"].toInt();
    // Without `visit` this purpose gets an empty army at once; with it, the ids are answered like
    // ordinary visits.
    if (purpose == guildArmy && !call.data().has("visit"))
        return Value::map({{"mySociatyArmy", Value::map()}});
    require(call["userId"].size() <= mostPlayersAsked);

    // Names come as a map by uid, everything else as a list in the order asked. Ids that yield
    // nothing are passed over, so the list can be shorter than the question and its places need
    // not match.
    Value records = purpose == names ? Value::map() : Value::list();
    for (const Value& id : call["userId"].items()) {
        const std::string uid = id.toText();
        // Looked at before `call.player` is used. An id without a record may still be one of the
        // asking player's robots, which is shown only on a visit, through a passing `Player` made
        // from its city.
        if (call.lookAt(uid).isNone()) {
            if (const Value robot = cityOfRobot(call.me(), uid); robot.isMap() && call.data().has("visit"))
                records.push(cityOf(call, Player(robot, call.now())));
            continue;
        }
        const Value& record = call.player(uid).record();
        const bool isOwn = uid == call.me().uid();
        if (!isOwn && call.data().has("visit"))
            noteVisit(call, uid);
        if (purpose == names)
            records.set(uid, publicRecord(record));
        else if (purpose == battle)
            records.push(defenceOf(call.player(uid)));
        else if (isOwn && purpose == loadOwn)
            records.push(wholeOwnRecord(call));
        else
            records.push(cityOf(call, call.player(uid)));
        // One load of the own city among the ids is enough; the ids after it do not take the wish
        // back.
        call.wishes.loads |= isOwn && purpose == loadOwn;
    }
    return records;
}

Value refreshRecord(Call& call)
{
    // After finished work nothing was missed, and all the rest would only stir the screens up.
    const int64_t type = call["type"].toInt();
    call.wishes.refresh = type != 1 && type != 9;
    return Value::map({{"friendBoxData", friendChests(call.me())}});
}

Value changeSettings(Call& call)
{
    // Only the values that were sent are written, so one slider can be changed without the other.
    for (const char* loudness : {"music_value", "sound_value"})
        if (call.data().has(loudness))
            call.me().setIn({"setting", loudness}, call.number(loudness, 0, 100));
    if (call.data().has("gift_prompt"))
        call.me().setIn({"setting", "gift_prompt"}, call.text("gift_prompt", 2000));
    return done();
}

Value collectError(Call& call)
{
    // The text comes from the client and may carry secrets, so it is masked before it reaches the
    // log.
    logInfo("error report: " + maskSecrets(call["msg"]).toText());
    return done();
}

/// For commands that only want the clock and the deltas, which each answer has.
Value nothingMore(Call&) { return Value::map(); }

} // namespace

void addAccount(Handlers& handlers)
{
    // Shared by the login handlers, which capture it by value and so keep it alive after this
    // function returns.
    const auto accounts = std::make_shared<Accounts>();
    // Each code in the range gets a handler with its own copy of `store`, which later becomes the
    // front of the account name.
    for (int store = ACT_WX_LAND_CODE; store <= ACT_CHANNEL_LOGIN_CALLBACK_CODE; ++store)
        handlers.commands[store] = [=](Call& call) { return logInByStore(call, *accounts, store); };
    handlers.commands.insert({
        {ACT_LOGIN_CODE,
         [=](Call& call) { return logIn(call, *accounts, call["account_name"].toText(), call["password"]); }},
        {ACT_REGISTER_NEW_CODE, registerAccount},
        {ACT_REGISTER_CODE, chooseNation},
        {ACT_GET_USER_INFO_CODE, getUserInfo},
        {ACT_REQUEST_UPDATE_USERDATA_CODE, refreshRecord},
        {ACT_CHANGE_SET, changeSettings},
        {ACT_CHANGE_LANGUAGE_CODE, changeLanguage},
        {ACT_REAL_NAME_CERTIFICATION_CODE, certifyName},
        {ACT_ERROR_COLLECT_CODE, collectError},
        {RpcCode::ACT_GET_USER_INFO_RESIME_CODE, nothingMore},
        {ACT_UPDATE_CURRENCY_CODE, nothingMore},
        {ACT_REFRESH_SERVER_TIME, nothingMore},
    });
}

} // namespace qv::server
